import { delay } from 'es-toolkit';
import { expect, onTestFinished, test, vi } from 'vitest';
import { signInWith } from '@/localization/testing/signInWith';
import { loadLaterTexts } from '@/localization/textTables';
import { openAccount } from '@/sdk/actions/testing/openAccount';
import { forwardEvents } from '@/sdk/core/facade/forwardEvents';
import { elementCategoryByName } from '@/shared/constants/elementCategories';
import type { Element } from '@/shared/records/element';
import { eventBus } from '@/shared/eventBus';
import { newUuid } from '@/shared/uuid';
import { Scope } from '@/shell/Scope';
import { ownAccesses$ } from '@/shell/ownAccesses';
import {
  ApiRestClient,
  BulkOperationService,
  CollectionDialogs,
  CollectionService,
  CollectionServiceSelectedEntries,
  ToastService,
  VoxnikConfirmService,
  VoxnikStore,
  WorkspacesAndListsLiveCache,
} from '@/shell/services';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { Toasts } from '@/ui/toasts/Toasts';
import { keepCountsCurrent } from '../page/keepCountsCurrent';
import { ListFilter } from '../filter/ListFilter';
import { createSelections } from '../state/createSelections';
import { OpenList } from '../state/OpenList';
import { createBulkOperations } from './createBulkOperations';
import { createMoveEntries, type EntriesToMove } from './createMoveEntries';
import { SelectedEntriesLogic } from './SelectedEntriesLogic';

/** Ada's Inbox is open, with three tasks. `whileAsked` runs while a question or a dialog stands. */
async function openInbox() {
  const account = await openAccount();
  const { ada, inbox, work, voxnik, data } = account;
  const { listId } = inbox;
  const scope = new Scope();
  onTestFinished(() => scope.destroy());
  await loadLaterTexts();
  signInWith(ada.user.settings);
  forwardEvents(voxnik);

  const questions: string[] = [];
  const asked = { whileAsked: async (): Promise<unknown> => null };
  async function confirm({ title }: { title: string }) {
    questions.push(title);
    await asked.whileAsked();
    return true;
  }
  async function moveToWork(input: EntriesToMove) {
    const move = createMoveEntries(scope, { ...input, targetList: data.lists.get(work.listId)! });
    await expect.poll(move.canSubmit).toBe(true);
    await asked.whileAsked();
    return move.submit();
  }
  const openList = new OpenList();
  VoxnikStore.provide(() => voxnik);
  ApiRestClient.provide(() => ada.call as never);
  ToastService.provide(() => new Toasts());
  VoxnikConfirmService.provide(() => ({ confirm }) as never);
  WorkspacesAndListsLiveCache.provide(
    () => ({ peekList: () => undefined, getWorkspacesWithLists: async () => [{ lists: data.lists.all() }] }) as never,
  );
  CollectionService.provide(() => openList);
  CollectionServiceSelectedEntries.provide(() => createSelections(scope, openList));
  CollectionDialogs.provide(
    () => ({ MoveEntriesDialog: (input: EntriesToMove) => ({ open: () => moveToWork(input) }) }) as never,
  );
  BulkOperationService.provide(createBulkOperations);
  openList.setList(ada.inbox);
  openList.setElements(data.elements(listId).all());
  openList.setFilter(new ListFilter({ listId }));
  openList.setFilteredEntriesCount(3);
  for (const title of ['Bread', 'Milk', 'Tea']) await inbox.add(title);
  await account.context.flush();
  await expect.poll(() => ownAccesses$().getValue()).not.toBeNull();

  const params = { listAllId: listId };
  /** The page hears of what has changed elsewhere a moment after the data layer. */
  async function synchronize() {
    const heard = new Promise<void>(resolve => {
      for (const event of ['added', 'changed'] as const)
        onTestFinished(eventBus.on(`voxnik-collection-listentries-${event}`, () => resolve()));
    });
    await account.synchronize();
    await heard;
  }
  return {
    ...account,
    scope,
    synchronize,
    asked,
    questions,
    selected: SelectedEntriesLogic(scope),
    selections: CollectionServiceSelectedEntries(),
    async addElsewhere(title: string) {
      const body = { ...inbox.titled(title), uuid: newUuid() };
      await ada.call('POST lists/:listAllId/entries', { params, body });
      await synchronize();
    },
    async onServer(id = listId) {
      const live = await ada.call('POST lists/:listAllId/entries/filter', { params: { listAllId: id }, body: {} });
      return live.map(entry => entry.displayString).toSorted();
    },
  };
}

type Inbox = Awaited<ReturnType<typeof openInbox>>;

const three = ['Bread', 'Milk', 'Tea'];
const changes: [string, (of: Inbox) => Promise<unknown>, string[], string[]][] = [
  ['archive', ({ selected }) => selected.deprecateSelectedListEntries(), ['Salary'], []],
  ['duplicate', ({ selected }) => selected.copySelectedListEntries(), [...three, ...three, 'Salary'].sort(), []],
  ['move', ({ selected }) => selected.getMoveEntriesDialog()!.open(), ['Salary'], three],
];

test.each(changes)('%s all: what others add while the person is asked is left alone', async (_, act, left, moved) => {
  const inbox = await openInbox();
  const {
    inbox: { listId },
    selections,
  } = inbox;
  selections.setSelectAllFlag({ listId, selectAll: true });
  inbox.asked.whileAsked = () => inbox.addElsewhere('Salary');
  await act(inbox);
  expect(await inbox.onServer()).toEqual(left);
  expect(await inbox.onServer(inbox.work.listId)).toEqual(moved);
});

test.each(changes.slice(0, 2))(
  '%s all: what fails without a connection cannot be tried again later',
  async (_, act) => {
    const inbox = await openInbox();
    const { device, voxnik } = inbox;
    inbox.selections.setSelectAllFlag({ listId: inbox.inbox.listId, selectAll: true });
    inbox.asked.whileAsked = async () => {
      device.setOnline(false);
      await voxnik.checkConnection();
    };
    await act(inbox);
    expect(
      ToastService()
        .getAll()
        .map(toast => toast.content$.getValue().message),
    ).toEqual([expect.stringContaining('not available offline')]);
  },
);

test('archive all: what others change so that the filter shows it is left alone', async () => {
  const { ada, inbox, data, asked, selected, selections, synchronize, onServer } = await openInbox();
  const { listId } = inbox;
  CollectionService().setNarrowerFilter({ AND: { TERMS: [{ elementId: inbox.field('title').id, text: 'tea' }] } });
  CollectionService().setShownCount(1);
  selections.setSelectAllFlag({ listId, selectAll: true });
  const milk = data
    .entries(listId)
    .all()
    .find(({ displayString }) => displayString === 'Milk')!;
  asked.whileAsked = async () => {
    const params = { listAllId: listId, entryAllId: milk.uuid };
    await ada.call('PUT lists/:listAllId/entries/:entryAllId', { params, body: inbox.titled('Tea') });
    await synchronize();
  };
  await selected.deprecateSelectedListEntries();
  expect(await onServer()).toEqual(['Bread', 'Tea']);
});

test('exceptions from "all" are spared even if the selection ends while the question stands', async () => {
  const inbox = await openInbox();
  const {
    inbox: { listId },
    selections,
    data,
  } = inbox;
  selections.setSelectAllFlag({ listId, selectAll: true });
  const { uuid: listEntryUuid } = data
    .entries(listId)
    .all()
    .find(({ displayString }) => displayString === 'Milk')!;
  selections.toggleListEntrySelected({ listId, listEntryUuid });
  inbox.asked.whileAsked = async () => selections.resetSelection({ listId });
  await inbox.selected.deprecateSelectedListEntries();
  expect(await inbox.onServer()).toEqual(['Milk']);
});

test('after a change of the filter, a question about "all" waits for the new number, but not for who moves on', async () => {
  const { scope, inbox, questions, selected, selections, onServer } = await openInbox();
  const [openList, { listId }] = [CollectionService(), inbox];
  const onlyMilk = { AND: { TERMS: [{ elementId: inbox.field('title').id, text: 'milk' }] } };
  keepCountsCurrent(scope, listId);
  async function clearFilterAndSelectAll() {
    openList.setFilter(
      ListFilter.deserializeFromJSON({ listId, name: 'Milk', filterTree: onlyMilk }, openList.getElements()),
    );
    await expect.poll(openList.countFilteredEntries).toBe(1);
    openList.setFilter(new ListFilter({ listId }));
    selections.setSelectAllFlag({ listId, selectAll: true });
  }

  await clearFilterAndSelectAll();
  const archived = selected.deprecateSelectedListEntries();
  selections.resetSelection({ listId });
  await archived;
  expect(questions).toEqual([]);

  await clearFilterAndSelectAll();
  await Promise.all([selected.deprecateSelectedListEntries(), selected.deprecateSelectedListEntries()]);
  expect(questions).toEqual(['Archive 3 Tasks']);
  expect(await onServer()).toEqual([]);
});

const askedLate: [string, (of: Inbox) => Promise<unknown>][] = [
  ['archive all', ({ selected }) => selected.deprecateSelectedListEntries()],
  ['duplicate all', ({ selected }) => selected.copySelectedListEntries()],
  ['change all', ({ selected }) => selected.openBulkActionModalForSelectedEntries()],
  [
    'archive a column',
    ({ ada }) =>
      BulkOperationService()
        .deprecateListEntriesViaFilter({ list: ada.inbox, listElements: [] })
        .catch(reportDialogFailure),
  ],
];

test.each(askedLate)(
  '%s: who has gone on to another text field before the question opens is not asked',
  async (_, act) => {
    const inbox = await openInbox();
    inbox.selections.setSelectAllFlag({ listId: inbox.inbox.listId, selectAll: true });
    const page = { activeElement: null as unknown };
    vi.stubGlobal('document', page);
    onTestFinished(() => void vi.unstubAllGlobals());
    const acting = act(inbox);
    page.activeElement = { matches: (selector: string) => selector === ':read-write' };
    await acting;
    expect(inbox.questions).toEqual([]);
    expect(await inbox.onServer()).toEqual(three);
  },
);

test('archiving all that pass a filter is asked again when there are more after the last answer', async () => {
  const { ada, asked, questions, addElsewhere, onServer } = await openInbox();
  asked.whileAsked = async () => questions.length === 2 && addElsewhere('Salary');
  const reference = { elementcategory: elementCategoryByName('References').id } as Element;
  await createBulkOperations().deprecateListEntriesViaFilter({ list: ada.inbox, listElements: [reference] });
  expect(questions).toEqual([
    'Archive 3 Tasks',
    'Do you want to remove the associated references as well?',
    'Archive 4 Tasks',
  ]);
  expect(await onServer()).toEqual([]);
});

test('what the person adds right after agreeing to archive a column stays, also if others have changed a task', async () => {
  const { ada, asked, context, data, inbox, onServer, synchronize, voxnik } = await openInbox();
  const entries = voxnik.entries({ listId: inbox.listId });
  let counts = 0;
  const count: typeof entries.count = question =>
    delay(20)
      .then(() => entries.count(question))
      .finally(() => counts++);
  VoxnikStore.provide(() => ({ ...voxnik, entries: () => ({ ...entries, count }) }));
  const params = { listAllId: inbox.listId, entryAllId: data.entries(inbox.listId).all()[0]!.uuid };
  let adding: Promise<unknown> | undefined;
  asked.whileAsked = async () => {
    await ada.call('PUT lists/:listAllId/entries/:entryAllId', { params, body: inbox.titled('Rent') });
    await synchronize();
    await expect.poll(() => counts).toBe(2);
    setTimeout(() => (adding ??= inbox.add('Salary')));
  };
  await createBulkOperations().deprecateListEntriesViaFilter({ list: ada.inbox, listElements: [] });
  await adding;
  await context.flush();
  expect(await onServer()).toEqual(['Salary']);
});

test('who agrees to archive a column does not wait for a count that is on its way; the one begun last holds', async () => {
  const { ada, asked, inbox, onServer, questions, voxnik } = await openInbox();
  const answers = [async () => 3, () => delay(50).then(() => 3), async () => 4, () => new Promise<never>(() => {})];
  const count = async () => ({ filteredTotal: await answers.shift()!() });
  let recount = () => {};
  const subscribe = (listener: () => void) => {
    recount = listener;
    return () => {};
  };
  const entries = { ...voxnik.entries({ listId: inbox.listId }), count, subscribe };
  VoxnikStore.provide(() => ({ ...voxnik, entries: () => entries }) as never);
  asked.whileAsked = async () => {
    if (questions.length === 1) for (let changes = 0; changes < 3; changes++) recount();
    await delay(100);
  };
  await createBulkOperations().deprecateListEntriesViaFilter({ list: ada.inbox, listElements: [] });
  expect(questions).toEqual(['Archive 3 Tasks', 'Archive 4 Tasks']);
  expect(await onServer()).toEqual([]);
});
