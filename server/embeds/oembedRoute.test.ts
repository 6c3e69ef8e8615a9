import { expect, test, vi } from 'vitest';
import { fetchGivenAddress } from '../http/fetchGivenAddress';
import { useTestServer } from '../testing/useTestServer';

vi.mock('../http/fetchGivenAddress');

test('only a known provider is asked, and only its snippet is handed on', async () => {
  const ann = await (await useTestServer()).register('Ann');
  const ask = (url: string, answer = '{"html":"<iframe></iframe>","secret":1}', status = 200) => {
    vi.mocked(fetchGivenAddress).mockResolvedValue({ status, headers: {}, body: Buffer.from(answer) });
    return ann.call('POST oembed', { body: { url } }).catch(() => 'refused');
  };

  for (const url of ['http://127.0.0.1/', 'https://notvimeo.com/1', 'https://vimeo.com@a.example/', 'vimeo.com'])
    expect(await ask(url), url).toBe('refused');
  expect(fetchGivenAddress).not.toHaveBeenCalled();

  const video = 'https://player.vimeo.com/1?a=1&format=xml';
  expect(await ask(video)).toEqual({ html: '<iframe></iframe>' });
  const asked = new URL(vi.mocked(fetchGivenAddress).mock.calls[0]![1]);
  expect([asked.host, Object.fromEntries(asked.searchParams)]).toEqual(['vimeo.com', { url: video, format: 'json' }]);

  expect(await ask(video, '{"type":"photo","url":"a\\"b"}')).toEqual({ html: '<img src="a&quot;b" alt="">' });
  expect([await ask(video, 'null'), await ask(video, '<html>'), await ask(video, undefined, 404)]).toEqual(
    Array(3).fill('refused'),
  );
});
