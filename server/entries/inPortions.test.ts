/*
 * Checks that long changes to entries are cut into portions without harm to the outcome, and that
 * the portions shrink as the work for each entry grows. Every test starts its own server with a
 * user and lists, so none depends on another. They call the routes as a device would, but also go
 * straight to the data through `change` with a `caller`, to build large lists quickly or to see
 * how `inPortions` divides the ids.
 */
import { expect, test } from 'vitest';
import { addEntry } from '@/shared/entries/createEntry';
import { evaluateSubentryPathsForElement } from '@/shared/entries/evaluateSubentryPathsForElement';
import type { BulkChange } from '@/shared/entries/applyBulkAction';
import type { Element } from '@/shared/records/element';
import { valueKey, valueOf } from '@/shared/records/entry';
import { newUuid } from '@/shared/uuid';
import { users } from '../accounts/users';
import { change, type UserChange } from '../core/change';
import { lists } from '../lists/tables';
import { reminders } from '../reminders/reminders';
import { useTestServer } from '../testing/useTestServer';
import { editEntries } from './editEntries';
import { entriesOf } from './HeldEntries';
import { growthByBulkChange } from './growthByBulkChange';
import { inPortions } from './inPortions';
import { openList } from './testing/openList';

test('subtasks that are archived and restored in portions stand below their parents again, all in their order', async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const home = await openList(ann, 'Home');
  const steps = await home.addField('Subentries', 'Steps');
  const caller = { user: users(server.context).get(ann.id), appType: 'todos' };
  let place = 0;
  // Most families fit into a portion, one does not.
  change(server.context, caller, c =>
    editEntries(c, home.list.id, edit => {
      // Takes the uuids of the children, so these must exist before their parent. As arguments are
      // evaluated first, nested calls create the deepest entries first and give them the lower
      // places.
      const add = (...references: string[]) => {
        const values = { [valueKey(steps, 'references')]: references, [valueKey(steps, 'connected')]: true };
        return addEntry(edit, [], { ...values, uuid: newUuid(), sortOrder: ++place }).uuid;
      };
      // Every tenth child, beginning with the first, gets three children of its own. A size of 3
      // thus makes 7 entries: the parent, 3 children and 3 grandchildren. A size of 250 makes 326,
      // and a size of 0 a single entry without family.
      const child = (_: unknown, index: number) => (index % 10 ? add() : add(add(), add(), add()));
      for (const size of [3, 0, 250, 40, 0, 70, 5, 0, 30]) add(...Array.from({ length: size }, child));
      // The entries were added with references only, so paths and parents are worked out once,
      // when all are there.
      evaluateSubentryPathsForElement(edit, edit.schema.elementByUuid.get(steps.uuid)!);
    }),
  );
  // Includes archived entries, unlike `home.entries()`, which is empty once everything is
  // archived.
  const entries = () => entriesOf(server.context, home.list.id).all();
  // A snapshot of what defines the outline, by uuid. Comparing two of them shows any entry that
  // lost its parent, its children or its position.
  const outline = () =>
    new Map(
      entries().map(entry => [
        entry.uuid,
        (['path', 'parents', 'references', 'connected'] as const).map(name => entry[valueKey(steps, name)]),
      ]),
    );
  const { params } = home;
  const archive = (body: object) => ann.call('POST lists/:listAllId/entries/delete/filter', { params, body });
  const restoreAll = () =>
    ann.call('POST lists/:listAllId/deprecated-entries/restore/filter', {
      params,
      body: { listEntryUuids: entries().map(entry => entry.uuid) },
    });
  const before = outline();
  await archive({ shouldDeleteAll: true });
  expect(await home.entries()).toEqual([]);
  await restoreAll();
  expect(outline()).toEqual(before);

  // Each knows its parent also when that went to the trash later.
  const parentsOf = () => new Map(entries().map(entry => [entry.uuid, valueOf(entry, steps, 'parents')]));
  const parents = parentsOf();
  const subtasks = entries().flatMap(({ uuid }) => (parents.get(uuid)?.length ? [uuid] : []));
  // Every third subtask goes to the trash first and the rest follows in a second call, so some are
  // archived before their parents. Only the parents are compared afterwards, not the order.
  await archive({ listEntryUuids: subtasks.filter((_, index) => index % 3 === 0) });
  await archive({ shouldDeleteAll: true });
  await restoreAll();
  expect(parentsOf()).toEqual(parents);

  // Those of one parent, which stays, return among their siblings.
  const leaves = entries().filter(
    entry => parents.get(entry.uuid)?.length && !valueOf(entry, steps, 'references')?.length,
  );
  // These have a parent but no children, so no parent is among them. As the parents are never
  // archived here, the full outline has to come back.
  await archive({ listEntryUuids: leaves.map(entry => entry.uuid) });
  await restoreAll();
  expect(outline()).toEqual(before);

  // What stays moves up.
  const some = entries().flatMap(({ uuid }, index) => (index % 2 ? [uuid] : []));
  await archive({ listEntryUuids: some });
  const numbered = outline();
  // Works out all paths from scratch. If that changes nothing, archiving had already renumbered
  // what remained.
  change(server.context, caller, c =>
    editEntries(c, home.list.id, edit =>
      evaluateSubentryPathsForElement(edit, edit.schema.elementByUuid.get(steps.uuid)!),
    ),
  );
  expect(outline()).toEqual(numbered);
});

test('a long change takes few tasks at a time where their notes are long or their reminders many', async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const home = await openList(ann, 'Home');
  const note = { [valueKey(home.tagged('notes'), 'text')]: 'x'.repeat(900_000) };
  const ids: number[] = [];
  // The order matters: three entries with long notes, with light ones between and after them.
  for (const values of [note, note, {}, note, {}, {}]) ids.push((await home.add('Tea', values)).id);

  const caller = { user: users(server.context).get(ann.id), appType: 'todos' };
  // Divides the ids anew at each call, so a later call sees what has been added since.
  const portions = () =>
    change(server.context, caller, (c: UserChange) =>
      inPortions({ ...c, list: lists(c).get(home.list.id), uncheckedBody: null }, ids),
    );
  // No id is lost, repeated or moved by the division.
  expect(portions().flat()).toEqual(ids);
  // No portion takes a second long note: the first note stands alone, the next takes the light
  // entry after it, and the third the last two.
  expect(portions().map(some => some.length)).toEqual([1, 2, 3]);

  const reminder = { userId: ann.id, listId: home.list.id, entryId: ids.at(-1)! };
  reminders(server.context).insertAll(Array.from({ length: 500 }, () => reminder));
  // The 500 reminders all belong to the last entry, which no longer fits beside the others and
  // gets a portion of its own.
  expect(portions().map(some => some.length)).toEqual([1, 2, 2, 1]);

  // Each comes once, however often it is named.
  const body = { listEntryIds: ids, listEntryUuids: (await home.entries()).map(entry => entry.uuid) };
  // Names each of the 6 entries twice, by id and by uuid. Copying once gives 12 in all, where
  // copying twice would give 18.
  await ann.call('POST lists/:listAllId/entries/copy/filter', { params: home.params, body });
  expect(await home.entries()).toHaveLength(2 * ids.length);
});

test('a bulk change takes few tasks at a time where it gives them long texts, or links to tasks with long titles', async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const [home, other] = [await openList(ann, 'Home'), await openList(ann, 'Other')];
  const links = await home.addField('References', 'Links', { elementData: { childListUUID: other.list.uuid } });
  const [short, long] = [await other.add('Tea'), await other.add('x'.repeat(60_000))];
  const ids: number[] = [];
  // Titles of 100 times "a", so that replacing each "a" below makes them grow a hundredfold as
  // often as the new text is long.
  for (let count = 0; count < 30; count++) ids.push((await home.add('a'.repeat(100))).id);

  const caller = { user: users(server.context).get(ann.id), appType: 'todos' };
  // Passes the expected growth to `inPortions`, as what the entries hold beforehand is small.
  // Nothing is written, so all cases start from the same 30 entries.
  const largestPortion = (field: Element, bulkChange: BulkChange) =>
    change(server.context, caller, (c: UserChange) => {
      const selecting = { ...c, list: lists(c).get(home.list.id), uncheckedBody: null };
      const portions = inPortions(selecting, ids, growthByBulkChange(selecting, ids, field, bulkChange));
      return Math.max(...portions.map(some => some.length));
    });
  const [title, notes] = [home.tagged('title'), home.tagged('notes')];
  const text = 'x'.repeat(500_000);
  // A portion of 30 means that all fit at once, as with a short text, a removal or a link to a
  // short title. Replacing gives 100 × 1000 = 100,000 letters for each entry, hence 10 at a time.
  // The two links count 60,003 letters of titles and 2 × 200 for the copies, so 60,403 for each
  // entry, hence 16.
  expect([
    largestPortion(notes, { bulkAction: 'set', value: 'Milk' }),
    largestPortion(notes, { bulkAction: 'set', value: text }),
    largestPortion(notes, { bulkAction: 'remove', value: text }),
    largestPortion(title, { bulkAction: 'replace', value: 'a', replaceWith: 'x'.repeat(1000) }),
    largestPortion(links, { bulkAction: 'add', value: [short.uuid] }),
    largestPortion(links, { bulkAction: 'add', value: [short.uuid, long.uuid] }),
  ]).toEqual([30, 2, 30, 10, 30, 16]);
});
