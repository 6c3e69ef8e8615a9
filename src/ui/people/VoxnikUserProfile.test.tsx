import { expect, test } from 'vitest';
import { page } from 'vitest/browser';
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

test('a picture is fetched at twice its size; one that fails does not keep the next one out', async () => {
  const profile = (imageLink: string) => <VoxnikUserProfile user={{ ...anna, imageLink, isImagePreferred: true }} />;
  const { container, rerender } = await mount(null);
  const source = () => container.querySelector('img')?.src;

  rerender(profile('abc'));
  expect(source()).toMatch(/\/api\/v1\/files\/abc\/convert\?w=40&h=40$/);
  await expect.poll(source, { timeout: 10_000 }).toBeUndefined();
  rerender(profile('def'));
  expect(source()).toContain('/files/def/');
});
