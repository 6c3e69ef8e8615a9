import { expect, onTestFinished, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { listenForKeys } from '@/shell/input/listenForKeys';
import { ObservableValue } from '@/shell/ObservableValue';
import { ToastService } from '@/shell/services';
import { mount } from '@/testing/mount';
import { copyWithToast } from './copyWithToast';
import { VoxnikForm } from './VoxnikForm';
import { VoxnikUiAlert } from './VoxnikUiAlert';
import { VoxnikUiDynamicInput } from './VoxnikUiDynamicInput';
import { VoxnikUiInput } from './VoxnikUiInput';
import { VoxnikUiListRowInput } from './VoxnikUiListRowInput';
import { VoxnikUiSearch } from './VoxnikUiSearch';
import { VoxnikUiTextarea } from './VoxnikUiTextarea';

const textbox = page.getByRole('textbox');

test('an input sends what stood before Enter, keeps keys from the shortcuts and leaves them an unused Esc', async () => {
  const sent: string[] = [];
  const shortcuts: string[] = [];
  const { scope, unmount } = await mount(
    <VoxnikUiInput resetOnEnter onEnter={text => sent.push(text)} onBlur={text => sent.push(`left: ${text}`)} />,
  );
  listenForKeys(scope, { onKey: event => shortcuts.push(event.key) });

  await textbox.click();
  await userEvent.keyboard('one{Enter}two{Enter}thr{Escape}');
  unmount();
  await userEvent.keyboard('x');

  expect(sent).toEqual(['one', 'two', 'left: thr']);
  expect(shortcuts).toEqual(['Escape', 'x']);
});

test('Esc empties a growing box, and an empty one leaves it to the dialog around it', async () => {
  const { scope } = await mount(<VoxnikUiDynamicInput />);
  const texts: (string | null)[] = [];
  listenForKeys(scope, { onKey: ({ key }) => key === 'Escape' && texts.push(textbox.element().textContent) });
  await textbox.click();
  await userEvent.keyboard('Milk{Escape}');
  expect(texts).toEqual([]);
  await userEvent.keyboard('{Escape}');
  expect(texts).toEqual(['']);
});

test.each([
  ['an input', <VoxnikUiInput />, <VoxnikUiInput blurOnEnter />],
  ['a text area', <VoxnikUiTextarea />, <VoxnikUiTextarea onEnter={() => {}} />],
  ['a growing box', <VoxnikUiDynamicInput />, <VoxnikUiDynamicInput resetOnEnter />],
  ['an input, but no search field,', <VoxnikUiInput />, <VoxnikUiSearch autofocus={false} />],
])(
  '%s leaves Ctrl+Enter and Cmd+Enter to the dialog around it, unless it has a use for Enter',
  async (_, ...fields) => {
    const left: number[] = [];
    for (const field of fields) {
      const { scope, unmount } = await mount(field);
      const keys: string[] = [];
      listenForKeys(scope, { onKey: ({ key }) => keys.push(key) });
      for (const press of ['{Enter}', '{Control>}{Enter}{/Control}', '{Meta>}{Enter}{/Meta}']) {
        await textbox.or(page.getByRole('searchbox')).click();
        await userEvent.keyboard(press);
      }
      left.push(keys.filter(key => key === 'Enter').length);
      unmount();
    }
    expect(left).toEqual([2, 0]);
  },
);

test.each([
  ['desktop', true, true],
  ['desktop', { onDesktop: false }, false],
  ['phone', true, false],
  ['phone', { onMobile: true, timeout: 60_000, timeoutOnMobile: 0 }, true],
] as const)('on a %s, autofocus %j focuses: %s', async (device, autofocus, isFocused) => {
  await mount(<VoxnikUiInput autofocus={autofocus} />, device);
  expect(document.activeElement === textbox.element()).toBe(isFocused);
});

test.each([
  ['desktop', ['a\nb']],
  ['phone', ['a', 'b']],
] as const)('on a %s, Shift+Enter and Enter in a growing box send %j', async (device, expected) => {
  const sent: string[] = [];
  await mount(<VoxnikUiDynamicInput resetOnEnter onEnter={text => sent.push(text)} />, device);
  await textbox.click();
  await userEvent.keyboard('a{Shift>}{Enter}{/Shift}b {Enter}');
  expect(sent).toEqual(expected);
  expect(textbox.element().matches(':empty')).toBe(true);
});

test('a growing box takes a paste literally, and its draft outlives it', async () => {
  onTestFinished(() => sessionStorage.removeItem('draft'));
  const pasted = '<b>&lt;</b>\n\n  second';
  const text$ = new ObservableValue('');
  const { rerender } = await mount(<VoxnikUiDynamicInput autofocus storageKey="draft" initialValue="Hi:" />);

  const clipboardData = new DataTransfer();
  clipboardData.setData('text/plain', pasted);
  textbox.element().dispatchEvent(new ClipboardEvent('paste', { clipboardData, cancelable: true }));
  rerender(<VoxnikUiDynamicInput key="again" autofocus storageKey="draft" initialValue="Hi:" model={text$} />);
  await userEvent.keyboard('!');
  expect(text$.getValue()).toBe(`Hi:${pasted}!`);

  await userEvent.keyboard('{Escape}');
  expect(sessionStorage.getItem('draft')).toBe('');
});

test('a form is valid once every row that is still shown is', async () => {
  const isValid$ = new ObservableValue(true);
  const form = (hasCode: boolean) => (
    <VoxnikForm isValid={isValid$}>
      <VoxnikUiListRowInput placeholder="Name" required clearable />
      {hasCode && <VoxnikUiListRowInput placeholder="Code" errorMessage="Too short" showErrors={false} />}
    </VoxnikForm>
  );
  const { container, rerender } = await mount(form(true));
  const name = page.getByRole('textbox', { name: 'Name' });
  await expect.element(name).toHaveAccessibleDescription('Value is required');
  expect(container.textContent).not.toContain('Too short');

  await name.fill('Anna');
  expect(isValid$.getValue()).toBe(false);
  rerender(form(false));
  expect(isValid$.getValue()).toBe(true);

  await page.getByRole('button', { name: 'Clear' }).click();
  await expect.element(name).toHaveValue('');
  expect(isValid$.getValue()).toBe(false);
});

test('a closed alert comes back with the next message', async () => {
  const { container, rerender } = await mount(<VoxnikUiAlert message="Wrong password" />);
  await page.getByRole('button', { name: 'Close' }).click();
  expect(container.textContent).toBe('');
  rerender(<VoxnikUiAlert message={null} />);
  rerender(<VoxnikUiAlert message="Wrong password" />);
  await expect.element(page.getByRole('alert')).toHaveTextContent('Wrong password');
});

test('a copy that the browser refuses is not reported as done', async () => {
  const create = vi.fn();
  ToastService.provide(() => ({ create }) as never);
  const write = vi.spyOn(navigator.clipboard, 'writeText').mockResolvedValueOnce().mockRejectedValueOnce(new Error());
  onTestFinished(() => write.mockRestore());
  for (const text of ['', 'copied', 'refused']) await copyWithToast(text);
  expect(create.mock.calls.map(([toast]) => toast.type)).toEqual(['success', 'error']);
});
