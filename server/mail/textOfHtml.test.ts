import { expect, test } from 'vitest';
import { textOfHtml } from './textOfHtml';

test('a long text holds nobody up, and one that no program could read is refused', async () => {
  let turns = 0;
  const others = setInterval(() => turns++, 1);
  const text = await textOfHtml('<p>Lemon &amp; sugar</p>'.repeat(60_000)).finally(() => clearInterval(others));
  expect(text.split('\n\n')).toEqual(Array(60_000).fill('Lemon & sugar'));
  expect(turns).toBeGreaterThan(10);

  expect(await textOfHtml('<p>See <a href="https://a.example">this</a></p>')).toBe('See this [https://a.example]');
  expect(await textOfHtml('<H1 class="a">Müller & <i>Söhne</i></H1><p>Hi</p><h6>End</h6>')).toBe(
    'Müller & Söhne\n\nHi\n\nEnd',
  );
  for (const length of [2000, 20_000]) await expect(textOfHtml('<b>a'.repeat(length))).rejects.toThrow('complicated');
});
