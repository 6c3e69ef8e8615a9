import { expect, test, vi } from 'vitest';
import { provideTodosServices } from '@/apps/todos/testing/provideTodosServices';
import { clearedDate } from '@/controls/dates/createDateEdit';
import { filterTermModi } from '@/shared/constants/filters';
import { makeFilterTreeBuilder } from '@/shared/filters/makeFilterTreeBuilder';
import { valueKey, valueOf, type Entry } from '@/shared/records/entry';
import { hasTodoTag } from '@/shared/todoTags';
import { localStore } from '@/shell/device/storage';
import { ToastService, VoxnikMobileFileService } from '@/shell/services';
import { mayInList } from '@/ui/permissions/mayInList';
import { Toasts } from '@/ui/toasts/Toasts';
import { useTestServer } from '../../../server/testing/useTestServer';
import { createQuickAdd } from './createQuickAdd';
import { initialListOf } from './initialListOf';
import { sendWaitingFiles } from './phoneFiles';
import type { QuickAddOptions } from './QuickAddOptions';
import { WAITING_FILES_KEY } from '@/platform/phone/waitingFilesKey';

async function setUp() {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const services = await provideTodosServices(server, ann);
  const listElements = await services.voxnik.elements({ listId: ann.inbox.id }).load();
  ToastService.provide(() => new Toasts());

  function open(options: QuickAddOptions = {}) {
    const c = createQuickAdd(services.scope.child(), { ...options, selectedList: ann.inbox });
    /** Submits if no reason is given. Returns the new entry, or whether the dialog is still open. */
    async function close(reasonToClose?: string) {
      let outcome: Entry | 'open' | 'closed' = 'open';
      const [resolve, reject] = [(entry: Entry) => (outcome = entry), () => (outcome = 'closed')];
      await c.onClose({ reasonToClose, isSubmit: !reasonToClose, isCancel: !!reasonToClose, resolve, reject });
      return outcome as Entry | 'open' | 'closed';
    }
    return { ...c, close };
  }
  const field = (tag: string) => listElements.find(element => hasTodoTag(element, tag))!;
  const toasts = () => ToastService().getAll();
  return { ...services, server, ann, listElements, field, open, toasts };
}

test('the text wins over the defaults, the date goes to the due date, and the filter fills what is left', async () => {
  const { open, field, listElements, ann } = await setUp();
  const { term } = makeFilterTreeBuilder({ listElements });
  const assigned = term({ elementId: field('assignments').id, modus: filterTermModi.CONTAINS, value: [ann.id] });
  const date = '2040-03-25T00:00:00.000Z';
  const entry = (await open({
    text$: ' Pay rent ',
    date$: { date, hasTime: true, endDate: null, duration: null },
    getListEntryDefaults: () => ({ [valueKey(field('title'), 'text')]: 'a', [valueKey(field('notes'), 'text')]: 'b' }),
    getFilterForList: () => ({ AND: { TERMS: [assigned] } }),
  }).close()) as Entry;

  expect([
    entry.displayString,
    valueOf(entry, field('notes'), 'text'),
    valueOf(entry, field('dueDate'), 'date'),
    valueOf(entry, field('assignments'), 'persons'),
  ]).toEqual(['Pay rent', 'b', date, [ann.id]]);
});

test.each([
  ['clickOutside', {}, 'closed', 'Milk'],
  ['stateChange', {}, 'closed', 'Milk'],
  ['escKeyPress', {}, 'closed', ''],
  ['escKeyPress', { closeOnEscape: false }, 'open', 'Milk'],
  ['clickOutside', { closeOnClickOutside: false }, 'open', 'Milk'],
  ['cancelButtonClicked', { closeOnEscape: false }, 'closed', ''],
  [undefined, {}, expect.objectContaining({ displayString: 'Milk' }), ''],
])('after %s with %o, the dialog is %s and the next one shows "%s"', async (reason, options, outcome, kept) => {
  const { open } = await setUp();
  const dialog = open(options);
  dialog.entryText$.setValue('Milk');
  expect([await dialog.close(reason), open().entryText$.getValue()]).toEqual([outcome, kept]);
});

test('after a date was cleared, the next one starts without a time', async () => {
  const { open } = await setUp();
  const { setEntryDate, entryDate$ } = open();
  setEntryDate(clearedDate);
  expect(entryDate$.getValue()).toMatchObject({ date: null, hasTime: false });
});

test('blanks create nothing, and a list that is out of reach says so and leaves the text', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const { open, setOnline, toasts, ann } = await setUp();
  expect([await open({ text$: '  ' }).close(), toasts()]).toEqual(['open', []]);

  const dialog = open({ text$: 'Milk' });
  dialog.setSelectedList(await ann.createList('Far'));
  await setOnline(false);
  expect([await dialog.close(), dialog.entryText$.getValue()]).toEqual(['open', 'Milk']);
  expect(toasts().map(toast => toast.content$.getValue().message)).toEqual([
    expect.stringContaining('not available offline'),
  ]);
});

test('of the files picked on a phone, each counts once, one that fails holds up no other, and a lost connection only delays them', async () => {
  // Uploads ask before the window is closed, and need one to listen to.
  vi.stubGlobal('window', new EventTarget());
  const { open, field, server, ann, voxnik, setOnline } = await setUp();
  const picks = ['a.txt', 'bad.txt', 'a.txt', null, 'gone.txt', 'b.txt'];
  async function openFilePicker() {
    const name = picks.shift();
    return name ? { uri: `file:///${name}`, name, type: 'text/plain' } : Promise.reject('cancelled');
  }
  async function send({ fileName, uploadUrl }: { fileName: string; uploadUrl: string }) {
    if (fileName === 'bad.txt') throw new Error('no');
    const body = new FormData();
    body.append('file', new File([fileName], fileName));
    const answer = await fetch(address + uploadUrl.slice(uploadUrl.indexOf('/api')), {
      method: 'POST',
      headers: { authorization: `Bearer ${ann.token}` },
      body,
    });
    return { data: await answer.json() };
  }
  const address = await server.listen();
  const uploadFile = (upload: Parameters<typeof send>[0]) => ({ promise: send(upload), onProgress() {} });
  const copies = { keepCopy: async ({ uri }: { uri: string }) => `${uri}-copy`, forgetCopies: async () => {} };
  VoxnikMobileFileService.provide(
    () => ({ canUploadFile: () => true, openFilePicker, uploadFile, ...copies }) as never,
  );

  const dialog = open({ text$: 'Scans' });
  while (picks.length > 0) await dialog.addFile(dialog.fileChoosers[0]!);
  dialog.removeFile(dialog.entryFiles$.getValue()[2]!);
  async function hasFiles(created: unknown, names: string[]) {
    const entry = voxnik.entry(created as Entry);
    const found = async () => valueOf(await entry.load(), field('files'), 'filesData')?.map(file => file.fileName);
    await expect.poll(found).toEqual(names);
  }
  await hasFiles(await dialog.close(), ['a.txt', 'b.txt']);

  await setOnline(false);
  const files$ = [{ uri: 'file:///photo.jpg', fileName: 'photo.jpg', mimetype: 'image/jpeg' }];
  const madeOffline = await open({ text$: 'Bill', files$ }).close();
  await expect.poll(() => JSON.stringify(localStore.getJson(WAITING_FILES_KEY))).toContain('photo.jpg-copy');
  await hasFiles(madeOffline, []);
  await setOnline(true);
  await sendWaitingFiles();
  await hasFiles(madeOffline, ['photo.jpg']);
  expect(localStore.getJson(WAITING_FILES_KEY)).toBe(null);
});

test('the first list is the one opened last that still takes entries', async () => {
  const server = await useTestServer();
  const [ann, bob] = [await server.register('Ann'), await server.register('Bob')];
  const [trip, readOnly] = [await ann.createList('Trip'), await bob.createList('Rules')];
  await bob.share(readOnly, ann, 'commentOnlyListUser');
  const { user$, context } = await provideTodosServices(server, ann);
  await context.userResources.syncAll();
  await expect.poll(() => mayInList(trip, 'createListEntries')).toBe(true);
  expect((await initialListOf({})).id).toBe(ann.inbox.id);

  const recentListShortIds = ['deleted', readOnly.shortId, trip.shortId];
  user$.setValue({ ...ann.user, settings: { ...ann.user.settings, recentListShortIds } });
  expect((await initialListOf({})).name).toBe('Trip');
});
