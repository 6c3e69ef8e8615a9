import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { DimensionsService } from '@/shell/device/DimensionsService';
import { ToastService } from '@/shell/services';
import { createDialog } from './createDialog';
import type { DialogClosed } from './DialogClosed';
import { stayOpen } from './DialogHandle';
import type { DialogOptions } from './DialogOptions';
import { createDocks, DockService } from './docks/DockService';
import {
  closeDialogsForRouteChange,
  findDialogContainer,
  handleBackButtonInDialogs,
  openDialogContainers$,
  shownDialogContainers$,
} from './openDialogContainers';

let log: string[];
const toast = vi.fn();
const settle = () => new Promise(resolve => setImmediate(resolve));
const titles = () => openDialogContainers$.getValue().flatMap(({ pages }) => pages.map(page => page.config.title));

function open(title: string, options: DialogOptions = {}) {
  const config = { title, containerKey: 'key', ...options };
  const outcome = createDialog<unknown>({ body: () => null }).open(config);
  outcome.then(
    result => log.push(`${title} gave ${result}`),
    (closed: DialogClosed) => log.push(`${title} ${closed.reason}`),
  );
  const page = findDialogContainer(config.containerKey)!.pages.find(each => each.config.title === title);
  return Object.assign({ outcome }, page?.handle);
}

beforeEach(() => {
  log = [];
  toast.mockClear();
  ToastService.provide(() => ({ create: toast }) as never);
  DockService.provide(() => createDocks({ remembersSettings: false }));
  vi.spyOn(DimensionsService.app$, 'getValue').mockReturnValue({ width: 1280, height: 800 });
  vi.spyOn(console, 'error').mockImplementation(() => {});
});

afterEach(async () => {
  shownDialogContainers$.getValue().forEach(container => container.destroy());
  await settle();
  vi.restoreAllMocks();
});

test('closing a page cancels those above it first, from the top, with its reason', async () => {
  const [a] = [open('a'), open('b'), open('c')];
  await a.submit('submitButtonClicked');
  await settle();
  expect(log).toEqual(['c submitButtonClicked', 'b submitButtonClicked', 'a gave null']);
  expect(titles()).toEqual([]);
});

test('a page that stays open keeps the pages below it', async () => {
  const [a, b] = [open('a'), open('b'), open('c')];
  b.setCloseHandler(() => {});
  await a.cancel('clickOutside');
  expect(titles()).toEqual(['a', 'b']);
});

test('a running close takes no second one; when it fails, it is reported and can be tried again', async () => {
  const a = open('a');
  let fail!: (error: Error) => void;
  const save = vi.fn<() => unknown>(() => new Promise((_, reject) => (fail = reject)));
  a.onSubmit(save);
  const first = a.submit();
  await a.submit();
  await a.cancel();
  expect(save).toHaveBeenCalledOnce();

  fail(new Error('offline'));
  await first;
  expect(toast).toHaveBeenCalledOnce();
  expect(titles()).toEqual(['a']);

  save.mockReturnValue('saved');
  await a.submit();
  expect(await a.outcome).toBe('saved');
});

test('whoever waits for a page can close the one below it, though the handler is not done yet', async () => {
  const [a, b] = [open('a'), open('b')];
  b.setCloseHandler(({ resolve }) => new Promise(() => resolve('red')));
  void b.submit();
  await a.submitWith(await b.outcome);
  expect(await a.outcome).toBe('red');
});

test('a wizard ends with its submitted page, but not while that page stays open', async () => {
  open('sign in');
  const reset = open('reset', { isWizard: true });
  reset.onSubmit(() => stayOpen);
  await reset.submit();
  expect(titles()).toEqual(['sign in', 'reset']);

  reset.onSubmit(() => 'mail');
  await reset.submit();
  await settle();
  expect(log).toEqual(['reset gave mail', 'sign in wizardHasBeenSubmitted']);
});

test('a master has its details replaced in the order of asking, and closes with the last of them', async () => {
  open('master', { useAsMaster: true });
  open('one', { parentDialogIsMaster: true });
  open('deeper');
  open('two', { parentDialogIsMaster: true });
  open('three', { parentDialogIsMaster: true });
  await settle();
  expect(titles()).toEqual(['master', 'three']);
  expect(log).toEqual(['deeper', 'one', 'two'].map(title => `${title} replacedDetailsDialogs`));

  await findDialogContainer('key')!.closeTop('cancel', 'escKeyPress');
  await settle();
  expect(log.slice(3)).toEqual(['three escKeyPress', 'master escKeyPress']);
});

test('details with unsaved work are not replaced', async () => {
  open('master', { useAsMaster: true });
  open('editing', { parentDialogIsMaster: true }).setCloseHandler(() => {});
  open('other', { parentDialogIsMaster: true });
  await settle();
  expect(titles()).toEqual(['master', 'editing']);
  expect(log).toEqual(['other replacedDetailsDialogs']);
});

test.each([
  [651, 501, true],
  [650, 800, false],
  [1280, 500, false],
])('at %i × %i a master has a column of its own: %s', (width, height, isMaster) => {
  vi.spyOn(DimensionsService.app$, 'getValue').mockReturnValue({ width, height });
  expect(open('master', { useAsMaster: true }).isMaster).toBe(isMaster);
});

test('a further page takes the mode of its container; a key that is being left makes a new container', async () => {
  const toggleElement = { getBoundingClientRect: vi.fn() };
  const a = open('a', { mode: 'dropdown', toggleElement });
  expect(open('b', { mode: 'modal' }).mode).toBe('dropdown');
  await a.cancel();
  expect(open('c').mode).toBe('modal');
  expect(titles()).toEqual(['c']);
});

test.each<[string, DialogOptions[], string[]]>([
  ['cancels a single page', [{}], ['0 cancelButtonClicked']],
  ['submits a further page', [{}, {}], ['1 gave null']],
  ['cancels a page of a wizard', [{}, { isWizard: true }], ['1 backButtonClicked']],
  ['leaves an alert, and what lies under it', [{}, { mode: 'alert', containerKey: 'other' }], []],
])('the back button %s', async (_, pages, expected) => {
  pages.forEach((options, index) => open(`${index}`, options));
  expect(handleBackButtonInDialogs()).toBe(true);
  await settle();
  expect(log).toEqual(expected);
});

test.each([
  ['cancelButtonClicked', false],
  ['toggleButtonDestroyed', true],
])('a panel outlasts a change of route; closed by %s it comes back: %s', async (reason, comesBack) => {
  const panel = open('panel', { dockableAs: 'entryDetails' });
  open('modal', { containerKey: 'other' });
  closeDialogsForRouteChange();
  expect(titles()).toEqual(['panel']);
  expect(handleBackButtonInDialogs()).toBe(false);
  await panel.cancel(reason);
  expect(DockService().getDockSettingsForKey('entryDetails').isOpen).toBe(comesBack);
});

test('a failed load shows nothing, nor does one that was called off', async () => {
  const onToggle = vi.fn();
  const failing = createDialog({ load: () => Promise.reject(new Error('gone')), body: () => null, onToggle });
  await expect(failing.open()).rejects.toThrow('gone');

  const slow = createDialog({ load: settle, body: () => null, onToggle });
  const outcome = slow.open();
  await slow.cancel('toggleButtonDestroyed');
  await expect(outcome).rejects.toMatchObject({ reason: 'toggleButtonDestroyed' });
  await settle();
  expect(onToggle).not.toHaveBeenCalled();
  expect(titles()).toEqual([]);
});
