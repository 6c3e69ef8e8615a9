/*
 * Builds a table of functions, each of which sends one change to the surroundings of the tasks or
 * to several tasks at once. The objects are mostly drawn while the table is built, from what the
 * host holds at that moment; anchors and selections are drawn when a deed runs. Where an object is
 * needed but absent, `needing` runs its substitute instead. The table is spread into the one in
 * deeds.ts, from which a history picks by name.
 */
import type { Entry } from '@/shared/records/entry';
import type { ActionName } from '../../core/protocol/actions';
import type { Data } from '../../core/resources/Data';
import type { Chance } from './BadNetwork';
import type { Promises } from './deeds';
import type { SharedList } from './Household';

/**
 * The `send` here takes no promise, so the history never demands these changes from the server.
 * They serve to disturb the changes that it does demand.
 */
interface Scene extends Pick<Chance, 'pick'> {
  data: Data;
  list: SharedList;
  live: Entry[];
  trashed: Entry[];
  step: number;
  newUuid(): string;
  promises: Promises;
  send(action: ActionName, identifiers: object, payload: object): void;
  needing<Found>(found: Found | undefined, deed: (found: Found) => unknown): () => unknown;
}

/**
 * What stands around the tasks: views, filters, orders, notes on the list, tags. And changes of several tasks at once.
 */
export function arrangingDeeds({ data, list, live, trashed, step, pick, newUuid, promises, send, needing }: Scene) {
  const { listId, stageField } = list;
  const name = `name ${step}`;
  const [views, fields, tags] = [data.views(listId).all(), data.elements(listId).all(), data.userTags.all()];
  const filter = pick(data.filters(listId).all());
  // Comments on entries are left out, because those are promised and must not be reworded or
  // removed here.
  const note = pick(
    data
      .activities(listId)
      .all()
      .filter(comment => !comment.deprecated_at && !comment.listEntryUUID),
  );

  const { workspaceId } = data.lists.get(listId)!;
  // This includes the list itself, so `placeList` can name a list as its own anchor.
  const neighbours = data.lists.all().filter(each => each.workspaceId === workspaceId);
  const mayPlaceLists = data.accesses.get(`Workspace-${workspaceId}`);

  // Tosses a coin for each entry. The result may be empty, and the action is then sent with an
  // empty selection.
  const someOf = (entries: Entry[]) => entries.filter(() => pick([true, false]));
  const selectionOf = (entries: Entry[]) => ({ listEntryUuids: entries.map(entry => entry.uuid) });

  // `removeView` needs a second view on this host, so that it does not ask for the removal of the
  // last one it sees.
  return {
    addView: () => send('CREATE_LIST_VIEW', { listId, uuid: newUuid() }, { name, type: 2 }),
    renameView: needing(pick(views), ({ uuid }) => send('UPDATE_LIST_VIEW', { listId, uuid }, { name })),
    placeView: needing(pick(views), ({ uuid }) =>
      send('REORDER_LIST_VIEW', { listId }, { toSortUuid: uuid, beforeAnchorUuid: pick([null, pick(views).uuid]) }),
    ),
    removeView: needing(views.length > 1 ? pick(views) : undefined, ({ uuid }) =>
      send('DEPRECATE_LIST_VIEW', { listId, uuid }, {}),
    ),
    addFilter: () => send('CREATE_LIST_FILTER', { listId, uuid: newUuid() }, { name, filterTree: {} }),
    renameFilter: needing(filter, ({ uuid }) => send('UPDATE_LIST_FILTER', { listId, uuid }, { name })),
    removeFilter: needing(filter, ({ uuid }) => send('DEPRECATE_LIST_FILTER', { listId, uuid }, {})),
    placeField: needing(pick(fields), ({ id }) =>
      send('SORT_LIST_ELEMENT', { listId }, { toSortId: id, beforeAnchorId: pick([-1, pick(fields).id]) }),
    ),
    placeColumn() {
      // The anchor and the moved column are drawn independently and may be the same one.
      const beforeAnchorId = pick([-1, [pick(list.stages)]]);
      send('SORT_CATEGORIES', { listId, elementId: stageField.id }, { toSortId: [pick(list.stages)], beforeAnchorId });
    },
    placeList: needing(mayPlaceLists, () => {
      const beforeAnchorId = pick([-1, pick(neighbours).id]);
      send('REORDER_LISTS_OF_WORKSPACE', { id: workspaceId }, { toSortId: listId, beforeAnchorId });
    }),
    addNote() {
      const uuid = newUuid();
      // The step serves as milliseconds since 1970, so step 7 gives 00:00:00.007 on the first day.
      // The value depends on neither the real nor the manual clock.
      send('CREATE_LIST_COMMENT', { listId, uuid }, { uuid, message: name, created_at: new Date(step) });
    },
    rewordNote: needing(note, ({ uuid }) => send('UPDATE_LIST_COMMENT', { listId, uuid }, { message: name })),
    removeNote: needing(note, ({ uuid }) => send('DEPRECATE_LIST_COMMENT', { listId, uuid }, {})),
    addTag: () => send('CREATE_USER_TAG', {}, { name, colorHex: '#ffffff' }),
    renameTag: needing(pick(tags), tag => {
      const renamed = tags.map(each => (each === tag ? { ...tag, name } : each));
      // The whole set of tags is sent, with the set as this host saw it as the merge base. The two
      // differ in a single name.
      send('UPDATE_USER_TAGS', {}, { tags: renamed, mergeBase: { tags } });
    }),

    trashSome: () => send('DEPRECATE_LIST_ENTRIES', { listId }, selectionOf(someOf(live))),
    restoreSome: () => send('RESTORE_LIST_ENTRIES', { listId }, selectionOf(someOf(trashed))),
    deleteSome() {
      const chosen = someOf(trashed);
      // Noted before the answer is known, because even a deletion whose answer is lost may have
      // happened. From then on the history accepts that the task is gone.
      for (const entry of chosen) promises.deleted.add(String(entry[list.task]));
      send('DELETE_LIST_ENTRIES', { listId }, selectionOf(chosen));
    },
    tickSome() {
      // One drawn stage is set for the entire selection.
      const change = { listElementId: stageField.id, bulkAction: 'set', value: [pick(list.stages)] };
      // Of "all but these" only the server knows whom it means, so that is saved directly.
      const selection = { ...selectionOf(someOf(live)), selectAll: pick([true, false]), filter: null, returnLimit: 10 };
      send('BULK_ACTION_LIST_ENTRIES', { listId }, { ...selection, ...change });
    },
    sortAll: () =>
      send(
        'SAVE_VOLATILE_LIST_SORT_ORDER',
        { listId },
        { orderBy: { column: 'displayString', direction: pick(['asc', 'desc']) } },
      ),
    indent: needing(pick(live), ({ uuid }) => {
      // The anchor may be the entry itself, and the depth is drawn without regard to where the
      // entry stands.
      const place = { beforeAnchorAllId: pick([null, pick(live).uuid]), targetDepth: pick([0, 1, 2]) };
      const outline = { elementAllId: list.outline.uuid, connected: pick([true, false]) };
      send('UPDATE_PATH_OF_LIST_ENTRY', { listId, uuid }, { ...place, ...outline });
    }),
    addBelow: needing(pick(live), ({ uuid }) => {
      // The name follows the pattern of `add`, which is unique as long as a step does one deed. No
      // promise is made for this task, so the history does not look for it.
      const subentry = { listId, uuid: newUuid(), [list.task]: `task${step}`, [list.title]: `task${step}` };
      send('CREATE_SUBENTRY', { listId, uuid }, { listElementUuid: list.outline.uuid, subentry });
    }),
  };
}
