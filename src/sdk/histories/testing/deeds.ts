/*
 * Offers everything that a seat can do in one step, based on what its host holds at that moment.
 * Building the table draws a list, an entry and other objects; calling one of its functions then
 * sends the action. All of them go through `send`, which notes the action in the shared promises
 * at once and adds a promise only when the dispatch is answered. The history later compares these
 * promises with what the server kept.
 */
import { DAY } from '@/shared/dates/zonedTime';
import { entryIdOf } from '@/shared/entries/entryIdOf';
import { compareBySortOrder } from '@/shared/entries/entryOrder';
import { valueKey, type Entry } from '@/shared/records/entry';
import { entryBaseFor } from '../../core/objects/edits';
import type { ActionName, DispatchRequest } from '../../core/protocol/actions';
import { arrangingDeeds } from './arrangingDeeds';
import type { Chance } from './BadNetwork';
import { editDeeds, type EditKind } from './editDeeds';
import type { Household, Seat } from './Household';

/** Something that must be on the server in the end, because its dispatch was answered. */
export interface Promised {
  kind: 'task' | 'title' | 'comment' | 'file' | 'reminder' | EditKind;
  /**
   * The name held in the notes field, not the title, since renaming changes the title.
   */
  task: string;
  /**
   * What the history looks for: by default the task and the step, for a file its name and for a
   * reminder its uuid. A 'task' promise merely carries the mark of whichever entry was drawn.
   */
  mark: string;
  person: Seat['person'];
  /**
   * Links the promise to `lasting`, to `moved` and to the household's dropped actions.
   */
  actionUuid: string;
}

export class Promises {
  readonly given: Promised[] = [];
  /** The uuids of all actions that no return to a backup has undone. */
  readonly lasting = new Set<string>();
  /** Tasks that somebody has tried to delete for good, and the uuids of such reminders. */
  readonly deleted = new Set<string>();
  /** The marks of the subtasks that somebody has tried to reword or to remove. */
  readonly disturbed = { reworded: new Set<string>(), removed: new Set<string>() };
  /** The tasks by the uuids of the actions that move them. */
  readonly moved = new Map<string, string>();
}

export type Deed = keyof ReturnType<typeof deeds>;

/** What the seat's screen offers on one of its lists. A deed that lacks its object adds a task instead. */
export function deeds(household: Household, promises: Promises, seat: Seat, { pick }: Chance, step: number) {
  const { host, person } = seat;
  const { data } = host.context;
  const { newUuid, clock, lists } = household;
  // Goes by the host's own data, which may still show Bo a list that he has lost. At least one
  // list must be there, or `pick` has nothing to give; the history checks that beforehand.
  const shown = lists.filter(({ listId }) => data.lists.get(listId));
  const list = pick(shown);
  const { listId } = list;
  const all = data.entries(listId).all().sort(compareBySortOrder);
  const live = all.filter(entry => !entry.deprecated_at);
  const isMovedAway = ({ uuid }: Entry) => lists.some(other => data.entries(other.listId).find('movedFrom', uuid));
  // The trashed original of a moved task is left out. Restoring it would put the task into two
  // lists, which the history counts as a duplicate.
  const trash = all.filter(entry => entry.deprecated_at && !isMovedAway(entry));
  const trashed = pick(trash) as Entry | undefined;
  const entry = pick(live) as Entry | undefined;
  const other = pick(live.filter(each => each !== entry)) as Entry | undefined;
  const task = String(entry?.[list.task]);
  // For task3 at step 12 this is `task3/12`. Without an entry it is meaningless, but the deeds
  // that use it then add a task instead.
  const mark = `${task}/${step}`;
  const on = { listId, uuid: entry?.uuid };
  const inDays = (days: number) => new Date(clock.now() + days * DAY).toISOString();

  function send(action: ActionName, identifiers: object, payload: object, promised?: Partial<Promised>) {
    const uuid = newUuid();
    // Noted before the dispatch, because an answer may come much later or not at all. A return to
    // a backup strikes out the actions that no device still holds.
    promises.lasting.add(uuid);
    if (action === 'MOVE_LIST_ENTRIES_TO_LIST') promises.moved.set(uuid, task);
    household.log.push(`  ${action} ${JSON.stringify([identifiers, payload]).slice(0, 300)}`);
    // Not awaited, so the history goes on while the action is under way. A failed dispatch leaves
    // no promise, and the fields in `promised` override the defaults before them.
    host.dispatch({ action, identifiers, payload, uuid } as DispatchRequest).then(
      () => promised && promises.given.push({ task, mark, person, actionUuid: uuid, ...promised } as Promised),
      () => {},
    );
  }

  function add(name = `task${step}`, values = {}) {
    const uuid = newUuid();
    // The name goes into both fields: the title may change later, while the other one identifies
    // the task. It comes after `values`, so these cannot replace it.
    const named = { ...values, [list.task]: name, [list.title]: name };
    send('CREATE_LIST_ENTRY', { listId, uuid }, named, { kind: 'task', task: name });
    return { uuid };
  }

  // Returns a function and does not run anything yet. With nothing found, the step still does
  // something useful by adding a task.
  const needing =
    <Found>(found: Found | undefined, deed: (found: Found) => unknown) =>
    () =>
      found ? deed(found) : add();

  // Relies on there being at least one tag, which the history checks before it asks for any deed.
  const star = (action: ActionName) =>
    needing(entry, entry =>
      send(action, {}, { listId, listEntryId: entryIdOf(entry), tagId: data.userTags.all()[0]!.id }),
    );

  return {
    ...editDeeds({ data, list, entry, mark, step, pick, newUuid, promises, send, needing }),
    ...arrangingDeeds({ data, list, live, trashed: trash, step, pick, newUuid, promises, send, needing }),
    add: () => add(),
    rename: needing(entry, entry => {
      // The history recognizes accepted titles by the word `title` and the mark, and reads their
      // merge base from the same request. A change of this wording has to be made there too.
      const values = { [list.title]: `title ${mark}` };
      send('UPDATE_LIST_ENTRY', on, { ...values, mergeBase: entryBaseFor(values, entry) }, { kind: 'title' });
    }),
    tick: needing(entry, () => send('UPDATE_LIST_ENTRY', on, { [list.stage]: [pick(list.stages)] })),
    trash: needing(entry, () => send('DEPRECATE_LIST_ENTRY', on, { deprecated_at: inDays(0) })),
    reorder: needing(other, ({ uuid }) => send('REORDER_LIST_ENTRY', on, { beforeAnchorUuid: uuid })),
    nest: needing(other, ({ uuid }) =>
      send('UPDATE_LIST_ENTRY', on, { [list.children]: [uuid], updateAction: 'append' }),
    ),
    restore: needing(trashed, ({ uuid }) => send('RESTORE_LIST_ENTRY', { listId, uuid }, {})),
    delete: needing(trashed, trashed => {
      promises.deleted.add(String(trashed[list.task]));
      send('DELETE_LIST_ENTRY', { listId, uuid: trashed.uuid }, {});
    }),
    move: needing(entry && shown.find(each => each !== list), ({ listId: targetListId }) => {
      // The entry gets a new uuid in the target list, so later deeds find the task by its name and
      // not by its uuid.
      const selection = { listEntryUuids: [entry!.uuid], listEntryUuidMap: { [entry!.uuid]: newUuid() } };
      send('MOVE_LIST_ENTRIES_TO_LIST', { listId }, { targetListId, ...selection });
    }),
    comment: needing(entry, entry => {
      const uuid = newUuid();
      const identifiers = { listId, uuid, listEntryUuid: entry.uuid };
      send('CREATE_LIST_ENTRY_COMMENT', identifiers, { uuid, message: mark }, { kind: 'comment' });
    }),
    attach: needing(household.listsOf(person).includes(list) ? entry : undefined, async () => {
      // This call is made as the person and not through the host, and the history awaits it. A
      // refusal would end the run, hence the check of the real access above and not just of what
      // the host shows.
      const files = await person.call('POST lists/:listAllId/elements/:elementAllId/fileLinks', {
        params: { listAllId: listId, elementAllId: list.filesField.id },
        body: { files: [{ fileUrl: 'https://example.com/', fileName: `file${step}` }] },
      });
      const promised = { kind: 'file', mark: `file${step}` } as const;
      send('ADD_FILES_TO_LIST_ENTRY', on, { elementUuid: list.filesField.uuid, files }, promised);
    }),
    star: star('ASSIGN_USER_TAG'),
    unstar: star('REMOVE_USER_TAG'),
    remind: needing(entry, entry => {
      const uuid = newUuid();
      // The first of these may well have passed when it reaches the server.
      const alarmDate = pick([new Date(clock.now() + 500).toISOString(), inDays(1)]);
      const payload = { listId, entryId: entryIdOf(entry), alarmDate };
      send('CREATE_REMINDER', { uuid }, payload, { kind: 'reminder', mark: uuid });
    }),
    forget: needing(pick(data.reminders.all()), ({ uuid }) => {
      // Shares the set with the names of deleted tasks; the history looks up reminders in it by
      // their uuid.
      promises.deleted.add(uuid);
      send('DEPRECATE_REMINDER', { uuid }, {});
    }),
    addChore() {
      const { dateField } = list;
      // The prefix `chore` tells the history to skip the checks of title and comment count, as a
      // chore can have several entries. The task is sent first because the rule refers to its
      // uuid.
      const chore = add(`chore${step}`, {
        [valueKey(dateField, 'date')]: inDays(1),
        [valueKey(dateField, 'hasTime')]: true,
      });
      const rule = { type: 'task', frequency: 'DAILY', interval: 1, dateTimeStart: inDays(1), timezone: 'UTC' };
      send('CREATE_RECURRENCE_RULE', { listId }, { elementId: dateField.id, entryId: entryIdOf(chore), rule });
    },
    endChore: needing(entry?.occurrence ?? undefined, ({ ruleId }) =>
      send('DEPRECATE_RECURRENCE_RULE', { listId, id: ruleId }, {}),
    ),
  };
}
