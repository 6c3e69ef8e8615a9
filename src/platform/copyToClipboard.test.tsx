import { expect, onTestFinished, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { mount } from '@/testing/mount';
import { copyToClipboard } from './copyToClipboard';

test('without the clipboard interface it still copies, tells the truth and gives the focus back', async () => {
  onTestFinished(() => void vi.restoreAllMocks());
  vi.spyOn(navigator, 'clipboard', 'get').mockReturnValue(undefined as never);
  let copying: Promise<void> | undefined;
  const { container } = await mount(<input onClick={() => (copying = copyToClipboard('a link'))} />);
  const input = container.querySelector('input')!;

  await userEvent.click(input);
  await copying;
  await userEvent.paste();
  expect(input.value).toBe('a link');

  vi.spyOn(document, 'execCommand').mockReturnValue(false);
  await expect(copyToClipboard('a link')).rejects.toThrow('Copy to clipboard failed');
  expect(document.querySelector('textarea')).toBeNull();
});
