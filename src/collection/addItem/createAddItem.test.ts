import { expect, onTestFinished, test, vi } from 'vitest';
import { loadLaterTexts } from '@/localization/textTables';
import { openAccount } from '@/sdk/actions/testing/openAccount';
import { filterTermModi as modi } from '@/shared/constants/filters';
import { entryIdOf } from '@/shared/entries/entryIdOf';
import { compareBySortOrder } from '@/shared/entries/entryOrder';
import type { FileRecord } from '@/shared/records/entry';
import type { FilterTerm, FilterTree } from '@/shared/records/view';
import { Scope } from '@/shell/Scope';
import { ToastService, VoxnikConfirmService, VoxnikStore } from '@/shell/services';
import { createAddItem, type AddItemInput } from './createAddItem';
import { createFileDrop } from './createFileDrop';

async function openBox(input: Partial<AddItemInput> = {}) {
  const account = await openAccount();
  const { voxnik, data, ada } = account;
  await Promise.all([loadLaterTexts(), account.goOffline()]);
  const [confirm, toast] = [vi.fn(async () => true), vi.fn()];
  VoxnikStore.provide(() => voxnik);
  VoxnikConfirmService.provide(() => ({ confirm }) as never);
  ToastService.provide(() => ({ create: toast }) as never);
  const scope = new Scope();
  onTestFinished(() => scope.destroy());
  const box = createAddItem(scope, { list: ada.inbox, ...input });
  const entries = () => data.entries(ada.inbox.id).all().toSorted(compareBySortOrder);

  return {
    ...account,
    box,
    confirm,
    toast,
    entries,
    titles: () => entries().map(entry => entry.displayString),
    enter(text: string) {
      box.text$.setValue(text);
      return box.save();
    },
    paste(text: string, typed = '') {
      box.text$.setValue(`${typed}${text}`.replaceAll('\r', '').trim());
      return box.offerLines(text);
    },
  };
}

test('tasks keep the order of their Enter even when an earlier one takes longer, and what is typed next stays', async () => {
  const getFilter = vi.fn().mockImplementationOnce(() => new Promise(resolve => setTimeout(resolve, 20)));
  const { box, enter, titles } = await openBox({ getFilter });
  const saves = [enter('first'), enter('   '), enter('second')];
  box.text$.setValue('thi');
  await Promise.all(saves);
  expect([titles(), box.text$.getValue()]).toEqual([['second', 'first'], 'thi']);
});

test('a sent text leaves the box with its card, or without one that is late, and is never sent twice', async () => {
  const getFilter = vi.fn();
  const { box, enter, titles } = await openBox({ getFilter });
  const saves = [enter('quick'), box.save()];
  await Promise.all(saves);
  await enter('next');
  expect([titles(), box.text$.getValue()]).toEqual([['next', 'quick'], '']);

  getFilter.mockReturnValue(new Promise(() => {}));
  void enter('late');
  await expect.poll(() => box.text$.getValue()).toBe('');
});

test('a text that became no task comes back, before what has been typed since', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const { box, enter, titles, toast } = await openBox({ getFilter: vi.fn().mockRejectedValueOnce(new Error('no')) });
  const saving = enter('Buy milk');
  box.text$.setValue('and bread');
  await saving;
  expect([titles(), box.text$.getValue(), toast.mock.calls.length]).toEqual([[], 'Buy milk\nand bread', 1]);
  await enter('again');
  expect(titles()).toEqual(['again']);
});

test.each(['lowest', 'highest'] as const)(
  'pasted lines keep their order when new tasks go to the %s place',
  async place => {
    const { voxnik, box, paste, titles, confirm } = await openBox();
    await voxnik.dispatch(voxnik.currentUser().updateSettings({ defaultSortOrderForNewEntries: place }));
    await paste('a\r\nb\r\n\r\n  \r\nc\r\n');
    expect(confirm).toHaveBeenCalledWith(expect.objectContaining({ okButtonText: 'Create 3 Tasks' }));
    await expect.poll(titles).toEqual(['a', 'b', 'c']);
    expect(box.text$.getValue()).toBe('');
  },
);

test('a task of files is called what stood in the box when they came, or after the file if typing has gone on', async () => {
  const { box, titles } = await openBox();
  const drop = createFileDrop(box);
  async function bring(name: string) {
    const files = [new File([], name)];
    await drop.getUploadUrl(files, box.getText());
    return () => drop.onUploadComplete([{ id: 1, fileName: name } as FileRecord], files);
  }
  const endFirst = await bring('1.png');
  box.text$.setValue('Ask');
  const endSecond = await bring('2.png');
  await endFirst();
  expect([titles(), box.text$.getValue()]).toEqual([['1.png'], 'Ask']);
  await endSecond();
  expect([titles(), box.text$.getValue()]).toEqual([['Ask', '1.png'], '']);
});

test('a paste stays text when it is one line, joins typed text, or the person says so', async () => {
  const { box, paste, confirm, titles } = await openBox();
  await paste('one line\n');
  await paste('a\nb', 'typed ');
  expect(confirm).not.toHaveBeenCalled();
  confirm.mockRejectedValueOnce(new Error('cancelled'));
  await paste('a\nb');
  expect([titles(), box.text$.getValue()]).toEqual([[], 'a\nb']);
});

test.each([
  [modi.CONTAINS, false, true],
  [modi.CONTAINS, true, false],
  [modi.EMPTY, true, true],
  [modi.EMPTY, false, false],
])(
  'under a tag filter %s, negated %s, a new task is starred without a connection: %s',
  async (modus, negated, isStarred) => {
    const getFilter = vi.fn<() => FilterTree>();
    const { enter, entries, data, star } = await openBox({ getFilter });
    getFilter.mockReturnValue({
      AND: { TERMS: [{ type: 'userTags', modus, negated, tagIds: [star.id] } as FilterTerm] },
    });
    await enter('task');
    const starred = () => data.userTagAssignments.all().map(({ listEntryId, tagIds }) => [listEntryId, tagIds]);
    await expect.poll(starred).toEqual(isStarred ? [[entryIdOf(entries()[0]!), [star.id]]] : []);
  },
);

test('the owner’s values place pasted lines in their order, and the owner hears of each entry', async () => {
  const heard: string[] = [];
  const { box, enter, paste, titles } = await openBox({
    createListEntryPrototype: () => ({ sortOrder: 'highest' }),
    onListEntriesCreated: ({ listEntries }) => heard.push(...listEntries.map(entry => entry.displayString)),
    showSpinner: true,
  });
  const saving = enter('first');
  expect(box.savesUnderWay$.getValue()).toBe(1);
  await saving;
  await paste('a\nb');
  await expect.poll(() => heard).toEqual(['first', 'a', 'b']);
  expect([titles(), box.savesUnderWay$.getValue()]).toEqual([['first', 'a', 'b'], 0]);
});
