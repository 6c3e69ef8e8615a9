/*
 * Checks the back button and the keyboard handling against fake services and a fake phone shell.
 * `startOn` installs the fakes, runs the code under test and returns the means to press the
 * button, move the keyboard and read what happened.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { ObservableValue } from '@/shell/ObservableValue';
import { RouterService, VoxnikMobileService } from '@/shell/services';
import { createDialog } from '@/ui/dialogs/createDialog';
import { mountWithDialogs } from '@/ui/dialogs/testing/mountWithDialogs';
import { followKeyboardAndBackButton } from './followKeyboardAndBackButton';

async function startOn(stateName: string) {
  const { scope } = await mountWithDialogs(null, 'phone');
  const done: string[] = [];
  const keyboardIsOpen$ = new ObservableValue(false);
  // `go` records the state's name, so being led home shows up as `index` in `done`.
  RouterService.provide(() => ({ stateName: () => stateName, go: (name: string) => done.push(name) }) as never);
  VoxnikMobileService.provide(
    () => ({ keyboardIsOpen$, isKeyboardOpen: () => false, exitApp: () => done.push('exit') }) as never,
  );
  // Filled when the code under test registers its listener with the stubbed shell, so it has a
  // value only after `followKeyboardAndBackButton` has run.
  let pressBack!: () => void;
  vi.stubGlobal('voxnikPhoneShell', { on: (_: 'backButton', listener: () => void) => (pressBack = listener) });
  onTestFinished(() => void vi.unstubAllGlobals());
  followKeyboardAndBackButton(scope);
  return { done, keyboardIsOpen$, pressBack };
}

// On `login` the first page is the sign-in itself, so one page means exit, and only a second one
// is closed. On `list` a single page is closed already.
test.each([
  ['list', 0, 'index'],
  ['list', 1, 'close 1'],
  ['index', 0, 'exit'],
  ['index', 2, 'close 2'],
  ['login', 1, 'exit'],
  ['login', 2, 'close 2'],
])('the back button on %s under %i pages: %s', async (stateName, pages, outcome) => {
  const { done, pressBack } = await startOn(stateName);
  // The shared container key stacks the pages in one container. `finally` records a closing
  // whether the dialog resolves or rejects.
  for (let page = 1; page <= pages; page++)
    createDialog({ body: () => null })
      .open({ containerKey: 'pages' })
      .catch(() => {})
      .finally(() => done.push(`close ${page}`));
  pressBack();
  // Closing settles later, hence the poll. The exact array also shows that nothing else happened.
  await expect.poll(() => done).toEqual([outcome]);
});

test('the body says whether the keyboard is open, and the background keeps its height meanwhile', async () => {
  const background = Object.assign(document.createElement('div'), { className: 'voxnik-background' });
  background.style.cssText = 'position: fixed; inset: 0 0 50px';
  document.body.append(background);
  onTestFinished(() => background.remove());
  const height = background.offsetHeight;
  const { keyboardIsOpen$ } = await startOn('list');
  for (const isOpen of [true, false]) {
    keyboardIsOpen$.setValue(isOpen);
    // Plays the keyboard taking room. In a window 600 high the picture has 550; it keeps them
    // while open, and shrinks to 300 once the fixed height is gone.
    background.style.bottom = '300px';
    expect(document.body.classList.contains('voxnik-mobile-keyboard-is-open')).toBe(isOpen);
    expect(background.offsetHeight).toBe(isOpen ? height : height - 250);
  }
});
