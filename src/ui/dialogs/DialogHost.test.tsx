import { expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { ObservableValue } from '@/shell/ObservableValue';
import { useShortcuts } from '@/shell/input/useShortcuts';
import { createDialog } from './createDialog';
import type { DialogClosed } from './DialogClosed';
import { DialogContent } from './DialogContent';
import { DialogHeader } from './DialogHeader';
import type { DialogOptions } from './DialogOptions';
import { DialogToggle } from './DialogToggle';
import { InlineDialogContainer } from './InlineDialogContainer';
import { openDialogContainers$ } from './openDialogContainers';
import { mountWithDialogs } from './testing/mountWithDialogs';
import { guardLateQuestion } from './view/useDialogFocus';

const button = (name: string) => page.getByRole('button', { name, exact: true });
const dialog = (name: string) => page.getByRole('dialog', { name });
const header = () =>
  [...document.querySelectorAll('.voxnik-ui-dialog__header :is(button, h2)')].map(
    each => each.textContent || each.ariaLabel,
  );
const gone = () => expect.poll(() => document.querySelector('voxnik-ui-dialog')).toBeNull();
const untilClicksOutsideCount = () => expect.poll(() => openDialogContainers$.getValue()[0]?.isYoung).toBe(false);
const Empty = (options: DialogOptions) => createDialog({ body: () => <DialogContent />, ...options });

test('a modal takes the focus and the page, and gives both back', async () => {
  const onResult = vi.fn();
  const { container } = await mountWithDialogs(
    <DialogToggle title="Rename" onResult={onResult} body={() => <input aria-label="Name" />}>
      {toggle => <button {...toggle}>Open</button>}
    </DialogToggle>,
  );
  await button('Open').click();
  await expect.element(dialog('Rename')).toHaveFocus();
  expect(container.querySelector('button')!.closest('[inert]')).not.toBeNull();

  await userEvent.keyboard('{Shift>}{Tab}{/Shift}');
  await expect.element(page.getByRole('textbox')).toHaveFocus();
  await userEvent.keyboard('{Tab}');
  await expect.element(button('Cancel')).toHaveFocus();
  await userEvent.keyboard('{Enter}');
  await expect.element(button('Open')).toHaveFocus();
  expect(container.querySelector('[inert]')).toBeNull();
  expect(onResult).not.toHaveBeenCalled();

  await gone();
  await userEvent.keyboard('{Enter}');
  await expect.element(dialog('Rename')).toHaveFocus();
  await userEvent.keyboard('{Enter}');
  await expect.poll(() => onResult).toHaveBeenCalledOnce();
});

test('a screen that appears behind an open question leaves it the keys', async () => {
  const seen: string[] = [];
  function Screen() {
    useShortcuts('globalListScope', { CLEAR: () => seen.push('screen') });
    return null;
  }
  const { rerender } = await mountWithDialogs(null);
  const answer = Empty({ mode: 'alert' })
    .open()
    .catch((closed: DialogClosed) => seen.push(String(closed.reason)));
  await expect.element(page.getByRole('alertdialog')).toHaveFocus();
  rerender(<Screen />);
  await userEvent.keyboard('{Escape}');
  await answer;
  await userEvent.keyboard('{Escape}');
  expect(seen).toEqual(['escKeyPress', 'screen']);
});

test('toasts stay usable, and the page stays blocked until the last of two dialogs is gone', async () => {
  await mountWithDialogs(
    <div>
      <button id="page" />
      <button id="toast" keep-dialogs-open-on-click="" />
    </div>,
  );
  const blocked = () => ['page', 'toast'].filter(id => document.getElementById(id)!.closest('[inert]'));
  const [lower, upper] = [Empty({}), Empty({ mode: 'alert' })];
  void lower.open();
  void upper.open();
  await expect.element(page.getByRole('alertdialog')).toHaveFocus();
  await lower.cancel();
  await expect.poll(() => document.querySelectorAll('voxnik-ui-dialog').length).toBe(1);
  expect(blocked()).toEqual(['page']);
  await upper.cancel();
  await expect.poll(blocked).toEqual([]);
});

test.each<[string, DialogOptions[], string[]]>([
  ['a form', [{ title: 'A' }], ['Cancel', 'A', 'Done']],
  ['no form', [{ title: 'A', isForm: false }], ['A', 'Close']],
  ['no header', [{ title: 'A', showHeader: false }], []],
  ['a second page', [{ title: 'A' }, { title: 'B', showHeader: false }], ['A', 'B']],
  ['a wizard', [{ title: 'A' }, { title: 'B', isWizard: true }], ['A', 'B', 'Done']],
  ['a master', [{ title: 'A', useAsMaster: true }, { title: 'B' }], ['A', 'B', 'Done']],
  ['a dockable dialog', [{ title: 'A', isForm: false, dockableAs: 'search' }], ['Dock this panel', 'A', 'Close']],
])('the header of %s', async (_, pages, expected) => {
  await mountWithDialogs(null);
  for (const options of pages) void Empty(options).open({ containerKey: 'key' });
  await expect.element(page.getByRole('dialog')).toBeInTheDocument();
  expect(header()).toEqual(expected);
});

test('Esc leaves one page, whose predecessor has kept header, text and focus; a click beside leaves all', async () => {
  await mountWithDialogs(null);
  const outcome = createDialog({
    title: 'First',
    body: ({ dialog: { containerKey } }) => (
      <>
        <DialogHeader cancelButton={null} submitButton={<button>Save</button>} />
        <input aria-label="Name" />
        <DialogToggle containerKey={containerKey} title="Second" body={() => <DialogHeader title={<h2>Own</h2>} />}>
          {toggle => <button {...toggle}>More</button>}
        </DialogToggle>
      </>
    ),
  }).open();
  await page.getByRole('textbox').fill('Milk');
  await untilClicksOutsideCount();
  await button('More').click();
  await expect.poll(header).toEqual(['First', 'Own']);
  await expect.element(dialog('Second')).toHaveFocus();

  await userEvent.keyboard('{Escape}');
  await expect.poll(header).toEqual(['First', 'Save']);
  await expect.element(button('More')).toHaveFocus();
  await expect.element(page.getByRole('textbox')).toHaveValue('Milk');
  await expect.poll(() => document.querySelectorAll('.voxnik-ui-dialog__page').length).toBe(1);

  await button('More').click();
  await userEvent.click(document.querySelector('.voxnik-ui-dialog-backdrop')!, { position: { x: 5, y: 5 } });
  await expect(outcome).rejects.toMatchObject({ reason: 'clickOutside' });
  await gone();
});

test('a field hands over its text before the submit, and has the focus again when that is refused', async () => {
  await mountWithDialogs(null);
  const seen: string[] = [];
  let text = '';
  void createDialog({
    onlyAcceptSubmitMultilineShortcut: true,
    body({ dialog }) {
      dialog.setCloseHandler(() => seen.push(text));
      return <input onBlur={event => (text = event.currentTarget.value)} />;
    },
  }).open();
  await page.getByRole('textbox').fill('Milk');
  await userEvent.keyboard('{Enter}{Control>}{Enter}{/Control}');
  expect(seen).toEqual(['Milk']);
  await expect.element(page.getByRole('textbox')).toHaveFocus();
});

test('a dropdown lies at its toggle, whose second click submits it; isOpen works both ways', async () => {
  const onResult = vi.fn();
  const isOpen$ = new ObservableValue(false);
  const Colours = () => createDialog<string>({ body: ({ dialog }) => void dialog.onSubmit(() => 'red') });
  const { rerender } = await mountWithDialogs(
    <DialogToggle mode="dropdown" open={Colours} isOpen={isOpen$} onResult={onResult}>
      {toggle => (
        <button {...toggle} style="position:fixed;left:100px;top:100px;height:30px">
          Colour
        </button>
      )}
    </DialogToggle>,
  );
  await button('Colour').click();
  await expect.poll(() => page.getByRole('dialog').element().getBoundingClientRect()).toMatchObject({ x: 100, y: 145 });
  expect(isOpen$.getValue()).toBe(true);
  await button('Colour').click();
  await expect.poll(() => onResult).toHaveBeenCalledExactlyOnceWith('red');
  expect(isOpen$.getValue()).toBe(false);
  await gone();

  isOpen$.setValue(true);
  await expect.element(button('Colour')).toHaveAttribute('aria-expanded', 'true');
  rerender(null);
  await gone();
  expect(onResult).toHaveBeenCalledOnce();
  expect(isOpen$.getValue()).toBe(false);
});

test('what a menu opens outlives it, and gives the focus back to the button of the menu', async () => {
  await mountWithDialogs(
    <DialogToggle
      mode="dropdown"
      isMenu
      body={({ dialog }) => (
        <div onClick={() => void dialog.cancel()}>
          <DialogToggle open={() => Empty({ title: 'Rename' })}>{row => <button {...row}>Rename</button>}</DialogToggle>
        </div>
      )}
    >
      {toggle => <button {...toggle}>Menu</button>}
    </DialogToggle>,
  );
  await button('Menu').click();
  await button('Rename').click();
  await expect.poll(() => document.querySelector('.voxnik-ui-dialog-window--dropdown')).toBeNull();
  await expect.element(dialog('Rename')).toHaveFocus();
  await userEvent.keyboard('{Escape}');
  await expect.element(button('Menu')).toHaveFocus();
});

test('a late question still opens over the field from which its menu was called, but over no other', async () => {
  let assertWanted: (() => void) | undefined;
  const archive = () => void (assertWanted = guardLateQuestion());
  const keepFocus = (event: MouseEvent) => event.preventDefault();
  await mountWithDialogs(
    <>
      <input aria-label="Task" />
      <input aria-label="Search" />
      <DialogToggle mode="dropdown" body={() => <button onClick={archive}>Archive</button>}>
        {toggle => (
          <button {...toggle} onMouseDown={keepFocus}>
            Menu
          </button>
        )}
      </DialogToggle>
    </>,
  );
  const field = (name: string) => page.getByRole('textbox', { name });
  await field('Task').click();
  await button('Menu').click();
  await button('Archive').click();
  await userEvent.keyboard('{Escape}');
  await expect.element(field('Task')).toHaveFocus();
  expect(assertWanted).not.toThrow();
  await field('Search').click();
  expect(assertWanted).toThrow('turnedToTextField');
});

test('a toggle reports a dialog that cannot load, and works again afterwards', async () => {
  vi.spyOn(console, 'error').mockImplementationOnce(() => {});
  const load = vi.fn().mockRejectedValueOnce(new Error('offline'));
  await mountWithDialogs(
    <DialogToggle open={() => createDialog({ title: 'Members', load, body: () => null })}>
      {toggle => <button {...toggle}>Open</button>}
    </DialogToggle>,
  );
  await button('Open').click();
  await expect.element(page.getByRole('alert')).toBeVisible();
  await button('Open').click();
  await expect.element(dialog('Members')).toBeVisible();
});

test.each([
  ['desktop', ['Settings', 'Profile'], ['Settings', 'Themes']],
  ['phone', ['Settings', 'Close'], ['Settings', 'Themes']],
] as const)('master and details inside a page, on a %s', async (device, atFirst, afterClick) => {
  const Settings = () =>
    createDialog({
      title: 'Settings',
      isForm: false,
      useAsMaster: true,
      body: ({ dialog: { containerKey } }) => (
        <>
          {['Profile', 'Themes'].map((title, index) => (
            <DialogToggle key={title} {...{ containerKey }} initialDetailsDialog={!index} open={() => Empty({ title })}>
              {toggle => <button {...toggle}>{title}</button>}
            </DialogToggle>
          ))}
        </>
      ),
    });
  const { container, rerender } = await mountWithDialogs(<InlineDialogContainer dialog={Settings} />, device);
  await expect.poll(header).toEqual(atFirst);
  expect(!!container.querySelector('.voxnik-ui-dialog')).toBe(device === 'desktop');
  await button('Themes').click({ clickCount: device === 'desktop' ? 2 : 1 });
  await expect.poll(header).toEqual(afterClick);
  rerender(null);
  await gone();
});

test('an inline dialog that is replaced under the same key shows in the new element', async () => {
  const screen = (title: string) => (
    <InlineDialogContainer key={title} containerKey="key" dialog={() => Empty({ title })} />
  );
  const { rerender } = await mountWithDialogs(screen('Old'));
  void Empty({ title: 'Page' }).open({ containerKey: 'key' });
  rerender(screen('New'));
  await expect.element(page.getByRole('region', { name: 'New' })).toBeVisible();
});

test.each([
  ['desktop', true],
  ['phone', false],
] as const)('a right click on a %s opens a context menu: %s', async (device, opens) => {
  await mountWithDialogs(
    <DialogToggle contextMenu open={() => Empty({})}>
      {toggle => <div {...toggle} data-testid="card" style="position:fixed;inset:0" />}
    </DialogToggle>,
    device,
  );
  await page.getByTestId('card').click({ button: 'right', position: { x: 50, y: 60 } });
  expect(openDialogContainers$.getValue().length > 0).toBe(opens);
});
