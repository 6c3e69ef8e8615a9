import { compact, groupBy } from 'es-toolkit';
import { moveEntries } from '@/shared/entries/moveEntries';
import { leaveBehind, pairFields } from '@/shared/entries/pairFields';
import { trashEntries } from '@/shared/entries/trashEntries';
import { putEntry } from '@/shared/entries/WriteContext';
import { shorten } from '@/shared/text/shorten';
import type { Element } from '@/shared/records/element';
import type { Entry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import { actionHandler, type PreparedAction } from '../../core/engine/ActionHandler';
import type { BuildConstants } from '../../core/protocol/BuildConstants';
import type { Data, Draft } from '../../core/resources/Data';
import { presentEntry } from '../../core/resources/presentEntry';
import { failure } from '../failure';
import { flag, list, number, orElse, orNull, record } from '../parameters';
import { carryBelongings, type Succession } from './carryBelongings';
import { entryNames } from './entryNames';
import { fetchBelongings, takeInBelongings } from './movedBelongings';
import { redirectToSource } from './redirectToSource';
import { isSchemaCached, writeContext } from './writeContext';

/** The target as it was at dispatch: a move is mostly refused because that list is gone, and its fields with it. */
type Target = { list: List; elements: Element[] } | null;

export type MoveAction = PreparedAction<'MOVE_LIST_ENTRIES_TO_LIST', Target>;

function showMove(draft: Draft, { identifiers, payload, timestamp }: MoveAction, { appType }: BuildConstants): void {
  const { targetListId, deprecateSourceEntries } = payload;
  const contextOf = (listId: number) => writeContext(draft, listId, timestamp, appType);
  const target = contextOf(targetListId);
  const pairs = Object.entries(payload.listEntryUuidMap ?? {});
  const hasArrived = (uuid: string) => presentEntry(draft, targetListId, uuid) !== undefined;

  // The push with the new entries may arrive before the one that trashes their sources, which are then trashed here.
  const leftBehind = pairs.flatMap(([source, uuid]) => (deprecateSourceEntries && hasArrived(uuid) ? [source] : []));
  trashEntries(contextOf(identifiers.listId), leftBehind);

  const moves = pairs.flatMap(([source, uuid]) => {
    const from = hasArrived(uuid) ? undefined : presentEntry(draft, identifiers.listId, source);
    return from ? [{ from, uuid }] : [];
  });
  for (const [listId, group] of Object.entries(groupBy(moves, ({ from }) => from.listId))) {
    const source = contextOf(Number(listId));
    const chosen = Number(listId) === identifiers.listId ? payload.suggestionsMap : undefined;
    const { elements } = source.schema;
    const closed = elements.filter(({ elementData }) => elementData.childList?.ACCESS_DENIED);
    const suggestionsMap = {
      ...pairFields(elements, target.schema.elements, chosen),
      ...(!deprecateSourceEntries && leaveBehind(closed)),
    };
    const listEntryUuidMap = Object.fromEntries(group.map(({ from, uuid }) => [from.uuid, uuid]));
    moveEntries(source, target, { listEntryUuidMap, suggestionsMap, deprecateSourceEntries });
    const successions = group.map(({ from, uuid }) => ({ from, to: target.entries.get(uuid)! }));
    if (deprecateSourceEntries) carryBelongings(draft, successions, suggestionsMap);
    for (const { from, to } of successions) {
      if (!deprecateSourceEntries) target.entries.set({ ...to, comment_count: 0 });
      else {
        const { occurrence } = from;
        if (occurrence && draft.recurrenceRules(targetListId).get(occurrence.ruleId))
          target.entries.set({ ...to, occurrence });
        putEntry(source, source.entries.get(from.uuid)!, { occurrence: null, comment_count: 0 });
      }
    }
  }
}

const successionsIn = (data: Data, listId: number, created: Entry[]): Succession[] =>
  created.flatMap(to => {
    const from = to.originData?.isListEntryDeprecated && data.entries(listId).get(to.originData.uuid ?? '');
    return from ? { from, to } : [];
  });

export const moveAction = actionHandler('MOVE_LIST_ENTRIES_TO_LIST', {
  resource: 'LIST_ENTRIES',
  changesManyEntries: true,
  payloadValidation: {
    targetListId: number,
    listEntryUuids: list,
    suggestionsMap: orElse(record, {}),
    deprecateSourceEntries: orElse(flag, true),
    shouldMoveAll: orElse(flag, false),
    filter: orNull(record),
    listEntryUuidMap: orNull(record),
  },
  prepare(data, { payload: { targetListId } }): Target {
    const list = data.lists.get(targetListId);
    return list ? { list, elements: data.elements(targetListId).all() } : null;
  },
  creates: ({ payload }) => Object.values(payload.listEntryUuidMap ?? {}),
  redirectFollower: redirectToSource,
  isOptimisticUpdatePossible: (data, { identifiers, payload }) =>
    !payload.shouldMoveAll &&
    Boolean(payload.listEntryUuidMap) &&
    [identifiers.listId, payload.targetListId].every(listId => isSchemaCached(data, listId)),
  optimistic: showMove,
  optimisticServerResponse: (data, { payload }) =>
    Object.values(payload.listEntryUuidMap ?? {}).flatMap(uuid => data.entries(payload.targetListId).get(uuid) ?? []),
  async save(context, { identifiers: { listId }, payload: { targetListId, ...body } }) {
    const params = { listAllId: listId, targetListAllId: targetListId };
    const created = (await context.rest('PUT lists/:listAllId/moveToList/:targetListAllId', { params, body })) ?? [];
    return { created, belongings: await fetchBelongings(context, successionsIn(context.serverData, listId, created)) };
  },
  applyAnswer(draft, { created, belongings }, { identifiers: { listId } }) {
    for (const entry of created) draft.entries(entry.listId).set(entry);
    takeInBelongings(draft, successionsIn(draft, listId, created), belongings);
  },
  directResponse: (_, { created }) => created,
  getErrorMessage(data, { identifiers, payload }) {
    const verb = payload.deprecateSourceEntries ? 'MOVING' : 'COPYING';
    const amount = payload.shouldMoveAll || payload.listEntryUuids.length > 1 ? 'MULTIPLE_ENTRIES' : 'ONE_ENTRY';
    const titles = payload.listEntryUuids.map(uuid => data.entries(identifiers.listId).get(uuid)?.displayString);
    return failure(`LIST_ENTRIES.ERRORS.${verb}_${amount}_FAILED`, {
      ...entryNames(data, identifiers.listId),
      displayString: shorten(compact(titles).join(', '), 100),
    });
  },
});
