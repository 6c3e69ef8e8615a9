import { expect, onTestFinished, test } from 'vitest';
import { page } from 'vitest/browser';
import { scriptedFacade } from '@/sdk/core/facade/testing/scriptedFacade';
import { VoxnikStore } from '@/shell/services';
import { mount } from '@/testing/mount';
import { VoxnikUserProfile } from './VoxnikUserProfile';

const anna = { id: 5, fullname: 'Anna Keller', username: 'anna', initials: 'AK', imageLink: 'abc' };

test('initials are sized by their number and spoken as the name', async () => {
  await mount(<VoxnikUserProfile user={{ ...anna, isImagePreferred: true }} imageWidth={21} forceInitials />);
  const picture = page.getByRole('img', { name: 'Anna Keller' }).element();
  expect([picture.textContent, picture.getAttribute('title'), picture.style.fontSize]).toEqual([
    'AK',
    'Anna Keller (anna)',
    '8px',
  ]);
});

test('initials stand where a picture does not load, and it is asked for again with the connection', async () => {
  const { voxnik, emit } = await scriptedFacade();
  VoxnikStore.provide(() => voxnik);
  const profile = (imageLink: string) => <VoxnikUserProfile user={{ ...anna, imageLink, isImagePreferred: true }} />;
  const { container, rerender } = await mount(null);
  const asked: string[] = [];
  const watcher = new MutationObserver(() => {
    const source = container.querySelector('img')?.src;
    if (source) asked.push(source.replace(/^.*files/, ''));
  });
  watcher.observe(container, { childList: true, subtree: true });
  onTestFinished(() => watcher.disconnect());

  for (const imageLink of ['abc', 'def']) {
    rerender(profile(imageLink));
    await expect.element(page.getByRole('img', { name: 'Anna Keller' })).toHaveTextContent('AK');
  }
  const twice = '/convert?w=40&h=40';
  expect(asked).toEqual([`/abc${twice}`, `/def${twice}`]);
  for (const onLine of [false, true]) await emit({ name: 'onlineStatusChanged', onLine, status: 200 });
  await expect.poll(() => asked).toHaveLength(3);
});
