import { expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { ToastService } from '@/shell/services';
import { mount } from '@/testing/mount';
import { SavedInput } from './SavedInput';

const textbox = page.getByRole('textbox');

async function show(onSave: (text: string) => Promise<unknown>) {
  const row = (value: string) => (
    <SavedInput label="Name" value={value} maxLength={100} errorWhenEmpty="No name" onSave={onSave} />
  );
  const { rerender } = await mount(row('Firm'));
  return { rename: (name: string) => rerender(row(name)) };
}

test('an untouched field follows the record, and leaving it undoes no rename', async () => {
  const onSave = vi.fn(async () => {});
  const { rename } = await show(onSave);
  await textbox.click();
  await rename('Firm & Co');
  await userEvent.tab();
  await expect.element(textbox).toHaveValue('Firm & Co');

  await textbox.click();
  await userEvent.keyboard('x{Backspace}');
  await rename('Firm & Sons');
  await userEvent.tab();
  await expect.element(textbox).toHaveValue('Firm & Sons');

  await textbox.fill(' ');
  await userEvent.tab();
  await expect.element(page.getByRole('alert')).toHaveTextContent('No name');
  expect(onSave).not.toHaveBeenCalled();
});

test('a failure is told, and the stored text returns', async () => {
  const create = vi.fn();
  ToastService.provide(() => ({ create }) as never);
  await show(() => Promise.reject(new Error('refused')));
  await textbox.fill('Company');
  await userEvent.keyboard('{Enter}');
  await expect.element(textbox).toHaveValue('Firm');
  expect(create).toHaveBeenCalledOnce();
});
