/*
 * Builds the random edits of shared records, and the check at the end that none of them got lost.
 * An edit sends the new value together with the state it started from, and where its outcome can
 * be looked up later, a promise goes along that names a kind and a mark. Deeds that reword or
 * remove a subtask also note its mark in `promises.disturbed`. The check searches the server's
 * picture for the promised marks and skips those that such a deed may rightly have overridden.
 */
import { uniq } from 'es-toolkit';
import { expect } from 'vitest';
import { textTypes } from '@/shared/constants/formats';
import { homeTextIn } from '@/shared/edits/changesToStore';
import { valueKey, valueOf, type Checklist, type Entry } from '@/shared/records/entry';
import { entryBaseFor, updateBuilder, userSettingsBaseFor } from '../../core/objects/edits';
import type { ActionName } from '../../core/protocol/actions';
import type { Data } from '../../core/resources/Data';
import type { Chance } from './BadNetwork';
import type { Promised, Promises } from './deeds';
import type { Picture } from './expectAllEqual';
import type { Household, SharedList } from './Household';

/**
 * Decides what a promise's mark is compared with: a subtask's first word for `subtask` and `tick`,
 * its whole text for `removal`, a key for `setting` and `ownSetting`, a whole line for `line`, and
 * a label's uuid for `label` and `labelName`.
 */
export type EditKind = 'subtask' | 'tick' | 'removal' | 'setting' | 'line' | 'ownSetting' | 'label' | 'labelName';

type Item = Checklist['items'][number];

interface Scene extends Pick<Chance, 'pick'> {
  data: Data;
  list: SharedList;
  entry: Entry | undefined;
  mark: string;
  step: number;
  newUuid(): string;
  promises: Promises;
  send(action: ActionName, identifiers: object, payload: object, promised?: Partial<Promised>): void;
  /**
   * By its type, the deed receives a value that is there. That is why the deeds below may use
   * `entry!` and `field!` without a test of their own.
   */
  needing<Found>(found: Found | undefined, deed: (found: Found) => unknown): () => unknown;
}

/** Rewording only adds to a subtask's text. */
const markOf = (item: Item) => item.text.split(' ')[0]!;

/** Edits of records that several people write in. Each hands over the whole as its screen shows it. */
export function editDeeds({ data, list, entry, mark, step, pick, newUuid, promises, send, needing }: Scene) {
  const { listId } = list;
  // The uuid is undefined when there is no entry. A deed that sends `on` either goes through
  // `needing(entry, …)` or has a subtask in hand, which only an entry can supply.
  const on = { listId, uuid: entry?.uuid };
  const items = entry?.checklists[0]?.items ?? [];
  const key = `setting${step}`;

  // Replaces the whole checklist and sends the entry's checklists from before as `mergeBase`, so
  // the difference between the two is exactly this edit.
  function saveItems(items: Item[], promised?: Partial<Promised>) {
    const checklists = [{ uuid: 'first', name: 'Checklist', items }];
    send('UPDATE_CHECKLISTS_OF_LIST_ENTRY', on, { checklists, mergeBase: { checklists: entry!.checklists } }, promised);
  }
  // The subtask is picked when the deed runs, not when it is built. An empty checklist gets a new
  // subtask instead. `addSubtask` is defined further down, which works because it is read only
  // when the deed runs.
  const onSubtask = (deed: (item: Item) => void) => () => (items.length ? deed(pick(items)) : addSubtask());
  // Makes a new array and a new object, because the old items are still needed unchanged as the
  // merge base. The item is found by identity, so a second one with equal text would stay as it
  // is.
  const changing = (item: Item, changes: Partial<Item>) =>
    items.map(each => (each === item ? { ...item, ...changes } : each));
  // The text is the mark alone. The mark must hold no space, since the check knows a subtask by
  // what stands before the first space.
  const addSubtask = needing(entry, () => saveItems([...items, { text: mark, checked: false }], { kind: 'subtask' }));

  /** A new key, and a new key in a map. */
  const extended = (settings: Record<string, unknown>) => ({
    ...settings,
    [key]: step,
    positions: { ...(settings.positions as object), [`${key}-position`]: { x: step } },
  });

  const field = data.elements(listId).get(list.stageField.uuid);
  // Hands over all of `elementData` with only the labels changed. `from` is the field before the
  // edit, so `change` must return a new array and leave the old one alone.
  function saveLabels(change: (labels: object[]) => object[], promised: Partial<Promised>) {
    const elementData = {
      ...field!.elementData,
      predefinedCategories: change(field!.elementData.predefinedCategories!),
    };
    const update = updateBuilder('UPDATE_LIST_ELEMENT', { listId, uuid: field!.uuid }, 'elementData');
    const { action, identifiers, payload } = update({ elementData }, { from: field! });
    send(action, identifiers, payload, promised);
  }

  return {
    addSubtask,
    tickSubtask: onSubtask(item => saveItems(changing(item, { checked: true }), { kind: 'tick', mark: markOf(item) })),
    rewordSubtask: onSubtask(item => {
      // The first word survives: `a` reworded in step 9 becomes `a 9`, and `markOf` still gives
      // `a`. So the check keeps expecting the subtask itself, but no longer its tick or its
      // removal.
      promises.disturbed.reworded.add(markOf(item));
      saveItems(changing(item, { text: `${item.text} ${step}` }));
    }),
    removeSubtask: onSubtask(item => {
      // Once a mark is in here, the check asks neither for the subtask nor for its tick, since the
      // removal may rightly win over both.
      promises.disturbed.removed.add(markOf(item));
      saveItems(
        items.filter(each => each !== item),
        { kind: 'removal', mark: markOf(item) },
      );
    }),
    reverseFiles: needing(entry, entry => {
      // `toReversed` copies, so the entry handed to `entryBaseFor` keeps the old order. No promise
      // goes along, as a changed order leaves no mark to look for.
      const values = {
        [valueKey(list.filesField, 'files')]: (valueOf(entry, list.filesField, 'files') ?? []).toReversed(),
      };
      send('UPDATE_LIST_ENTRY', on, { ...values, mergeBase: entryBaseFor(values, entry) });
    }),
    setUpView: needing(data.views(listId).all()[0], view => {
      const update = updateBuilder('UPDATE_LIST_VIEW', { listId, uuid: view.uuid }, 'settings');
      const { action, identifiers, payload } = update({ settings: extended(view.settings) }, { from: view });
      send(action, identifiers, payload, { kind: 'setting', mark: key });
    }),
    /** In the text of the view's home page, anywhere between its lines. */
    writeLine: needing(data.views(listId).all()[0], view => {
      const lines = homeTextIn(view.settings)?.text.split('\n') ?? [];
      // Before the first line, after it, or at the end. With the lines `a` and `b`, step 5 gives
      // `line5` at index 0, 1 or 2. Without lines all three choices give the same text, as
      // `toSpliced` limits the start to the length.
      const text = lines.toSpliced(pick([0, 1, lines.length]), 0, `line${step}`).join('\n');
      const update = updateBuilder('UPDATE_LIST_VIEW', { listId, uuid: view.uuid }, 'settings');
      const { action, identifiers, payload } = update(
        { settings: { mainTextData: { text, textType: textTypes.PLAIN } } },
        { from: view },
      );
      send(action, identifiers, payload, { kind: 'line', mark: `line${step}` });
    }),
    setUpList: needing(data.lists.get(listId), from => {
      const update = updateBuilder('UPDATE_LIST', { id: listId }, 'settings');
      const { action, identifiers, payload } = update({ settings: extended(from.settings) }, { from });
      send(action, identifiers, payload, { kind: 'setting', mark: key });
    }),
    setUpAccount: needing(data.currentUser.get()?.settings, settings => {
      // Starts from `positions` alone, so that the changes hold the new key and the extended map,
      // but none of the account's other settings.
      const changes = extended({ positions: settings.positions });
      const mergeBase = userSettingsBaseFor(changes, settings);
      send('UPDATE_USER_SETTINGS', {}, { ...changes, mergeBase }, { kind: 'ownSetting', mark: key });
    }),
    addLabel: needing(field, () => {
      // Labels added here share the name `New`, so only the uuid can serve as the mark.
      const uuid = newUuid();
      saveLabels(labels => [...labels, { uuid, name: 'New' }], { kind: 'label', mark: uuid });
    }),
    renameLabel: needing(field, ({ elementData }) => {
      const label = pick(elementData.predefinedCategories!);
      // Compares by identity, so the label has to come from the very array that `saveLabels`
      // passes to `change`; a copy of it would match nothing.
      const renamed = (each: object) => (each === label ? { ...label, name: `renamed ${step}` } : each);
      saveLabels(labels => labels.map(renamed), { kind: 'labelName', mark: label.uuid });
    }),
  };
}

/** Whatever somebody changed, no other edit has undone. */
export async function expectEditsKept({ ada, bo }: Household, { given, disturbed }: Promises, { lists }: Picture) {
  const { reworded, removed } = disturbed;
  const promised = (kind: EditKind) => given.flatMap(promise => (promise.kind === kind ? promise.mark : []));
  // Compares the list of missing marks with an empty one, so that a failure prints which marks are
  // missing.
  const expectAmong = (found: string[], wanted: string[], message: string) =>
    expect(
      wanted.filter(mark => !found.includes(mark)),
      message,
    ).toEqual([]);

  // Subtasks of an entry with `movedTo` count neither as found nor as doubles.
  const entries = lists.flatMap(list => list.entries).filter(entry => !entry.movedTo);
  const items = entries.flatMap(entry => entry.checklists.flatMap(checklist => checklist.items));
  const texts = items.map(item => item.text);
  expect(texts, 'no subtask is there twice').toEqual(uniq(texts));
  expectAmong(
    items.map(markOf),
    promised('subtask').filter(mark => !removed.has(mark)),
    'lost subtasks',
  );
  const ticked = items.filter(item => item.checked).map(markOf);
  expectAmong(
    ticked,
    promised('tick').filter(mark => !removed.has(mark) && !reworded.has(mark)),
    'lost ticks',
  );
  // A subtask counts as back when its whole text equals the mark. A reworded one is skipped,
  // because a rewording made elsewhere may rightly keep it.
  expect(
    promised('removal').filter(mark => texts.includes(mark) && !reworded.has(mark)),
    'subtasks that came back',
  ).toEqual([]);

  // Puts outer and nested keys into one list: `{ setting7: 7, positions: { 'setting7-position': …
  // } }` gives `setting7`, `positions` and `setting7-position`. A record without `positions` adds
  // nothing more.
  const keysIn = (records: Record<string, unknown>[]) =>
    records.flatMap(each => Object.keys({ ...each, ...(each.positions as object) }));
  const keysFor = (kind: EditKind) => promised(kind).flatMap(key => [key, `${key}-position`]);
  const settings = lists.flatMap(list => list.settings ?? []);
  // A `setting` promise does not tell whether the list or a view was set up, so the keys of both
  // are searched together.
  expectAmong(keysIn(settings.flatMap(({ list, views }) => [list, ...views])), keysFor('setting'), 'lost settings');
  // The picture holds no account settings, so both people are asked for theirs here.
  const users = [await ada.call('GET users/me'), await bo.call('GET users/me')];
  expectAmong(keysIn(users.map(user => user.settings)), keysFor('ownSetting'), 'lost settings of a person');

  const lines = settings.flatMap(({ views }) => views.flatMap(view => homeTextIn(view)?.text.split('\n') ?? []));
  expectAmong(lines, promised('line'), 'lost lines');
  expect(lines, 'no line is there twice').toEqual(uniq(lines));

  const labels = settings.flatMap(({ fields }) => fields.flatMap(field => field.predefinedCategories ?? []));
  expectAmong(
    labels.map(label => label.uuid),
    promised('label'),
    'lost labels',
  );
  // Another rename may have come later, so any name that starts with `renamed` will do, whatever
  // its step.
  const renamed = labels.filter(label => label.name.startsWith('renamed'));
  expectAmong(
    renamed.map(label => label.uuid),
    promised('labelName'),
    'labels with their old name',
  );
}
