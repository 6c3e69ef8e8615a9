import { expect, onTestFinished, test } from 'vitest';
import { loadLaterTexts } from '@/localization/textTables';
import { openAccount } from '@/sdk/actions/testing/openAccount';
import type { FilterTerm, FilterTree } from '@/shared/records/view';
import { Scope } from '@/shell/Scope';
import {
  BulkOperationService,
  CollectionServiceSelectedEntries,
  ToastService,
  VoxnikConfirmService,
  VoxnikStore,
} from '@/shell/services';
import type { Confirmations } from '@/ui/menus/Confirmations';
import { Toasts } from '@/ui/toasts/Toasts';
import { createBulkOperations } from '../bulk/createBulkOperations';
import { ListFilter } from '../filter/ListFilter';
import { Selections } from '../state/Selections';
import { createListArchive } from './createListArchive';

/** Ada's Inbox holds "Live milk", has given "Moved milk" to another list, and has four tasks in its archive. */
async function openArchive() {
  const account = await openAccount();
  const { ada, inbox, work, voxnik, data, context } = account;
  const { listId } = inbox;
  const params = { listAllId: listId };
  const live = await inbox.add('Live milk', inbox.ticked);
  await account.move(await inbox.add('Moved milk', inbox.ticked), work);
  const archived = [
    await inbox.add('Milk', inbox.ticked),
    await inbox.add('Oat milk', inbox.due('2027-01-05T14:00:00.000Z')),
    await inbox.add('Bread', { ...inbox.ticked, [`${inbox.field('assignments').uuid}_persons`]: [ada.id] }),
    await inbox.add('Eggs'),
  ];
  await context.flush();
  const archiveOnServer = (...entries: { uuid: string }[]) =>
    ada.call('POST lists/:listAllId/entries/delete/filter', {
      params,
      body: { listEntryUuids: entries.map(({ uuid }) => uuid) },
    });
  await archiveOnServer(...archived);
  await account.synchronize();

  const question = { whileItStands: async (): Promise<unknown> => null };
  /** Runs after the last look at the archive, before the server is asked to change it. */
  const road = { whileItLasts: async (): Promise<unknown> => null };
  const dispatch: typeof voxnik.dispatch = (...action) => road.whileItLasts().then(() => voxnik.dispatch(...action));
  const confirm = () => question.whileItStands().then(() => true as const);
  await loadLaterTexts();
  VoxnikStore.provide(() => ({ ...voxnik, dispatch }));
  ToastService.provide(() => new Toasts());
  VoxnikConfirmService.provide(() => ({ confirm, confirmDelete: confirm }) as Partial<Confirmations> as Confirmations);
  BulkOperationService.provide(createBulkOperations);
  CollectionServiceSelectedEntries.provide(() => new Selections(() => 0));
  const scope = new Scope();
  onTestFinished(() => scope.destroy());
  const c = createListArchive(scope, { list: ada.inbox });
  await expect.poll(c.total).toBe(4);

  const rows = () => c.shown$.getValue().entries.entries$.getValue()!;
  return {
    ...account,
    c,
    question,
    road,
    rows,
    term: (tag: string, values: FilterTerm): FilterTerm => ({ elementId: inbox.field(tag).id, ...values }),
    archiveLiveMilk: () => archiveOnServer(live),
    restore: (uuid: string) =>
      ada.call('POST lists/:listAllId/deprecated-entries/restore/filter', { params, body: { listEntryUuids: [uuid] } }),
    shown: () =>
      rows()
        .map(entry => entry!.displayString)
        .sort(),
    async filterBy(filterTree: FilterTree) {
      const filter = ListFilter.deserializeFromJSON({ listId, filterTree }, data.elements(listId).all());
      c.setFilter(filter);
      c.applyFilterNow();
      await expect.poll(() => c.isBehindFilter$.getValue()).toBe(false);
      return filter;
    },
    /** Entries that were moved to another list stay in this one as archived entries. */
    async onServer() {
      const all = await ada.call('POST lists/:listAllId/entries/filter', { params, body: { allowDeprecated: true } });
      const titles = (isTrash: boolean) =>
        all.flatMap(entry => (!!entry.deprecated_at === isTrash ? entry.displayString : [])).sort();
      return { live: titles(false), trash: titles(true) };
    },
  };
}

type Archive = Awaited<ReturnType<typeof openArchive>>;

const trash = ['Bread', 'Eggs', 'Milk', 'Moved milk', 'Oat milk'];
const milk = ({ term }: Archive) => term('title', { text: 'milk' });
const done = ({ term, inbox }: Archive) => term('stage', { filterCategories: inbox.doneColumn.valuesX });

const cases: [string, (archive: Archive) => FilterTree, string[]][] = [
  ['a text', a => ({ AND: { TERMS: [milk(a)] } }), ['Milk', 'Oat milk']],
  ['a text and no label', a => ({ AND: { TERMS: [milk(a), { ...done(a), negated: true }] } }), ['Oat milk']],
  [
    'a person or a date, beside a term without a value',
    ({ term, ada }) => ({
      OR: {
        TERMS: [term('notes', {}), term('assignments', { filterPersons: [ada.id] }), term('dueDate', { dateType: 15 })],
      },
    }),
    ['Bread', 'Oat milk'],
  ],
  ['an empty field', a => ({ AND: { TERMS: [a.term('assignments', { modus: 'isEmpty' }), done(a)] } }), ['Milk']],
];

for (const operation of ['restoreSelectedEntries', 'deleteSelectedEntries'] as const) {
  test.each(cases)(`${operation} takes just the rows on show: %s`, async (_, treeOf, titles) => {
    const archive = await openArchive();
    await archive.filterBy(treeOf(archive));
    expect([archive.shown(), archive.c.actionCount(), archive.c.total()]).toEqual([titles, titles.length, 4]);

    await archive.c[operation]();
    expect(await archive.onServer()).toEqual({
      live: ['Live milk', ...(operation === 'restoreSelectedEntries' ? titles : [])].sort(),
      trash: trash.filter(title => !titles.includes(title)),
    });
  });
}

test('exceptions are spared, and an edit that the rows do not show yet changes nothing', async () => {
  const archive = await openArchive();
  const { c } = archive;
  c.selectAll();
  const filter = await archive.filterBy({ AND: { TERMS: [milk(archive)] } });
  expect(c.isSelectionActive()).toBe(false);

  c.selectAll();
  const { uuid: listEntryUuid, listId } = archive.rows().find(entry => entry!.displayString === 'Milk')!;
  CollectionServiceSelectedEntries().toggleListEntrySelected({ listId, listEntryUuid, isDeprecated: true });
  filter.changeTerm(filter.getActiveTerms()[0]!, { values: {} });
  c.setFilter(filter);
  expect(c.isBehindFilter$.getValue()).toBe(true);
  await c.deleteSelectedEntries();
  expect((await archive.onServer()).trash).toEqual(['Bread', 'Eggs', 'Milk', 'Moved milk']);
});

test('what is archived while the question stands is not deleted unseen, even if as much was restored', async () => {
  const archive = await openArchive();
  await archive.filterBy({ AND: { TERMS: [milk(archive)] } });
  const { uuid } = archive.rows().find(entry => entry!.displayString === 'Milk')!;
  archive.question.whileItStands = async () => {
    await archive.restore(uuid);
    await archive.archiveLiveMilk();
  };
  await expect(archive.c.deleteSelectedEntries()).rejects.toMatchObject({ reason: 'archiveChanged' });
  expect((await archive.onServer()).trash).toHaveLength(trash.length);
  await expect.poll(archive.shown).toEqual(['Live milk', 'Oat milk']);
});

test.each([
  ['deleteSelectedEntries', '1999-01-01T00:00:00.000Z'],
  ['deleteSelectedEntries', '2999-01-01T00:00:00.000Z'],
  ['restoreSelectedEntries', '2999-01-01T00:00:00.000Z'],
] as const)(
  'what comes into the archive after the last look at it is spared by %s, also if the clock of this device is at %s',
  async (operation, deprecatedAt) => {
    const { inbox, voxnik, c, road, archiveLiveMilk, onServer } = await openArchive();
    const { uuid, listId } = await inbox.add('Tea');
    await voxnik.dispatch(voxnik.entries({ listId }).deprecate({ listEntryUuids: [uuid], deprecatedAt }));
    await expect.poll(c.total).toBe(5);

    road.whileItLasts = archiveLiveMilk;
    await c[operation]();
    expect(await onServer()).toEqual(
      operation === 'deleteSelectedEntries'
        ? { live: [], trash: ['Live milk'] }
        : { live: ['Bread', 'Eggs', 'Milk', 'Oat milk', 'Tea'], trash: ['Live milk', 'Moved milk'] },
    );
  },
);

/** What is pressed before the deletion and while it lasts, and what is selected after it. */
const selections: [string, string[], string[], string[]][] = [
  ['others', ['Milk'], ['Bread', 'Eggs'], ['Bread', 'Eggs']],
  ['all but one', ['Milk'], ['Select all', 'Eggs'], ['Bread', 'Oat milk']],
  ['one that was spared', ['Select all', 'Bread', 'Eggs'], ['Eggs'], ['Eggs']],
  ['nothing', ['Select all', 'Bread', 'Eggs'], [], []],
];

test.each(selections)('who selects %s during a deletion finds just that selected', async (_, before, during, after) => {
  const { c, road, rows, shown } = await openArchive();
  const keyOf = (title: string) => {
    const { listId, uuid } = rows().find(entry => entry!.displayString === title)!;
    return { listId, listEntryUuid: uuid, isDeprecated: true };
  };
  const press = (name: string) =>
    name === 'Select all' ? c.selectAll() : CollectionServiceSelectedEntries().toggleListEntrySelected(keyOf(name));
  before.forEach(press);
  const left = 4 - c.actionCount();
  road.whileItLasts = async () => during.forEach(press);
  await c.deleteSelectedEntries();
  await expect.poll(() => rows().length).toBe(left);
  expect(shown().filter(title => CollectionServiceSelectedEntries().isListEntrySelected(keyOf(title)))).toEqual(after);
  expect(c.selectedCount()).toBe(after.length);
});

test('without a connection the copy is filtered alike', async () => {
  const archive = await openArchive();
  await archive.goOffline();
  await archive.filterBy({ AND: { TERMS: [milk(archive)] } });
  expect([archive.shown(), archive.c.total()]).toEqual([['Milk', 'Oat milk'], 4]);
});
