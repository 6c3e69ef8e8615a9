import type { ComponentChildren } from 'preact';
import { useLayoutEffect, useRef } from 'preact/hooks';
import { beforeEach, expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { mount } from '@/testing/mount';
import { AuthenticationService, GlobalSearchService } from '../services';
import { isExclusiveKeyListenerAccessRequested } from './keyListenerStack';
import { listenForGlobalShortcuts } from './listenForGlobalShortcuts';
import { listenForKeys } from './listenForKeys';
import { useKeysWhileFocused } from './useKeys';
import { useShortcuts } from './useShortcuts';

let log: string[];
beforeEach(() => void (log = []));
const note = (text: string) => () => void log.push(text);

async function press(keys: string) {
  window.focus();
  await userEvent.keyboard(keys);
  return log.splice(0);
}

function List({ children }: { children?: ComponentChildren }) {
  useShortcuts('globalListScope', {
    DELETE: note('archive'),
    CLEAR: note('clear'),
    INLINE_EDIT_OR_BULK_ACTION: note('edit'),
  });
  return children;
}

function Dialog({ children }: { children?: ComponentChildren }) {
  useShortcuts('modalScope', { CLOSE: note('close'), SUBMIT: note('submit') }, { shouldPropagateEventsFurther: false });
  return children;
}

function Details() {
  useShortcuts('detailsViewPopupOrModalScope', { SWITCH_ITEM: ({ direction }) => log.push(`switch ${direction}`) });
  return null;
}

function Field() {
  const input = useRef<HTMLInputElement>(null);
  useLayoutEffect(() => input.current!.focus(), []);
  return <input ref={input} {...useKeysWhileFocused()} />;
}

test('a dialog keeps every key from the list, and yields to what stands inside it', async () => {
  const { rerender, unmount } = await mount(
    <List>
      <Dialog>
        <Details />
      </Dialog>
    </List>,
  );
  expect(await press('{Delete}{ArrowLeft}{Escape}')).toEqual(['switch -1', 'close']);
  rerender(<List />);
  expect(await press('{Delete}{ArrowLeft}{Escape}')).toEqual(['archive', 'clear']);
  unmount();
  expect(isExclusiveKeyListenerAccessRequested()).toBe(false);
});

test('a field has the keys from its first moment until it is gone', async () => {
  const { rerender } = await mount(
    <List>
      <Dialog>
        <Field />
      </Dialog>
    </List>,
  );
  expect(await press('{Delete}{Enter}')).toEqual([]);
  rerender(
    <List>
      <Dialog />
    </List>,
  );
  expect(await press('{Enter}')).toEqual(['submit']);
});

test('a field that vanishes without a blur does not keep the keys', async () => {
  function Editor({ isEditing }: { isEditing: boolean }) {
    const { onFocus } = useKeysWhileFocused();
    return isEditing && <input onFocus={onFocus} />;
  }
  const { container, rerender } = await mount(
    <List>
      <Editor isEditing />
    </List>,
  );
  await userEvent.click(container.querySelector('input')!);
  expect(await press('{Escape}')).toEqual([]);
  rerender(
    <List>
      <Editor isEditing={false} />
    </List>,
  );
  expect(await press('{Escape}')).toEqual(['clear']);
});

test('Enter belongs to the focused button', async () => {
  const { container } = await mount(
    <List>
      <Dialog>
        <button onClick={note('cancel')} />
      </Dialog>
    </List>,
  );
  container.querySelector('button')!.focus();
  expect(await press('{Enter}{Escape}')).toEqual(['cancel', 'close']);
});

test('one press acts once, even when its handler uncovers the next listener', async () => {
  const { scope } = await mount(null);
  const upper = listenForKeys(scope, { onKey: () => upper.releaseExclusiveKeyAccess() });
  listenForKeys(scope, { onKey: note('lower') });
  upper.requestExclusiveKeyAccess();
  expect(await press('{Escape}')).toEqual([]);
  expect(await press('{Escape}')).toEqual(['lower']);
});

test('a view keeps the typing when shortcuts appear after it, until a dialog opens', async () => {
  const { scope, rerender } = await mount(null);
  const view = listenForKeys(scope, { accepts: () => false });
  rerender(<List />);
  expect(view.hasKeyListenerAccess()).toBe(true);
  rerender(<Dialog />);
  expect(view.hasKeyListenerAccess()).toBe(false);
});

test.each([
  ['desktop', <List />, ['search']],
  ['desktop', <Dialog />, []],
  ['phone', <List />, []],
  // A published list.
  ['desktop', <List />, [], 'guest'],
] as const)('the search key on a %s (%#)', async (device, screen, expected, who?: 'guest') => {
  AuthenticationService.provide(() => ({ isGuest: () => who === 'guest' }) as never);
  GlobalSearchService.provide(() => ({ handleShortcut: note('search') }) as never);
  const { scope, rerender } = await mount(null, device);
  listenForGlobalShortcuts(scope);
  rerender(screen);
  expect(await press('{ControlOrMeta>}{Shift>}F{/Shift}{/ControlOrMeta}')).toEqual(expected);
});
