import { invert, mapKeys } from 'es-toolkit';
import { entryIdOf } from '@/shared/entries/entryIdOf';
import { listSchema } from '@/shared/entries/listSchema';
import { pairFields } from '@/shared/entries/pairFields';
import type { EntryValues } from '@/shared/records/entry';
import type { AnyAction } from '../../core/engine/ActionHandler';
import type { Data } from '../../core/resources/Data';
import type { MoveAction } from './moveAction';
import { isSchemaCached, schemaOf, translateValues } from './writeContext';

type Plain = Record<string, unknown>;

/** Replaces the values of the keys that are there and have a rule. */
const rewrite = (record: unknown, rules: Record<string, (value: never) => unknown>) =>
  record && typeof record === 'object' && !Array.isArray(record)
    ? Object.fromEntries(
        Object.entries(record).map(([key, value]) => [
          key,
          value != null && Object.hasOwn(rules, key) ? rules[key]!(value as never) : value,
        ]),
      )
    : record;

/** After a move that is given up: the action as it would have been written for the entry in its old list. */
export function redirectToSource(follower: AnyAction, move: MoveAction, data: Data): AnyAction {
  const { deprecateSourceEntries, listEntryUuidMap, suggestionsMap } = move.payload;
  const { listId } = move.identifiers;
  if (!deprecateSourceEntries || !move.prepared || !isSchemaCached(data, listId)) return follower;

  const oldUuids = invert(listEntryUuidMap ?? {});
  const { identifiers, payload, prepared } = follower as { identifiers: Plain; payload: Plain; prepared?: Plain };
  const subject = prepared?.listEntryUuid ?? identifiers.listEntryUuid ?? identifiers.uuid;
  const subjects = (payload.listEntryUuids as string[] | undefined) ?? [String(subject)];
  if (!subjects.length || !subjects.every(uuid => oldUuids[uuid])) return follower;

  const [source, target] = [schemaOf(data, listId), listSchema(move.prepared.list, move.prepared.elements)];
  const pairs = Object.entries(pairFields(source.elements, target.elements, suggestionsMap));
  const oldFields = Object.fromEntries(pairs.flatMap(([from, to]) => (to ? [[to, from]] : [])));
  const oldUuid = (uuid: string) => oldUuids[uuid] ?? uuid;
  const oldFieldUuid = (uuid: string) => oldFields[uuid] ?? uuid;
  const newField = (id: unknown) => target.elements.find(element => element.id === id);
  const oldFieldId = (id: number) => source.elementByUuid.get(oldFields[newField(id)?.uuid ?? ''] ?? '')?.id ?? id;
  const oldValues = (values: EntryValues) => translateValues(values, target, source, oldFields);
  const oldEntryId = () => entryIdOf(data.entries(listId).get(oldUuid(String(subject))) ?? { uuid: String(subject) });
  const oldIds = (elementId: unknown, ids: number[]) => {
    const uuid = newField(elementId)?.uuid ?? '';
    return oldValues({ [`${uuid}_categories`]: ids })[`${oldFieldUuid(uuid)}_categories`] ?? ids;
  };

  const rules = {
    listId: () => listId,
    uuid: oldUuid,
    listEntryUuid: oldUuid,
    beforeAnchorUuid: oldUuid,
    listEntryUuids: (uuids: string[]) => uuids.map(oldUuid),
    listEntryUuidMap: (map: Record<string, string>) => mapKeys(map, (_, uuid) => oldUuid(uuid)),
    suggestionsMap: () => ({}),
    listEntryId: oldEntryId,
    entryId: oldEntryId,
    elementUuid: oldFieldUuid,
    elementId: oldFieldId,
    elementIdX: oldFieldId,
    elementIdY: oldFieldId,
    listElementId: oldFieldId,
    valuesX: (ids: number[]) => oldIds(payload.elementIdX, ids),
    valuesY: (ids: number[]) => oldIds(payload.elementIdY, ids),
    value: (value: unknown) => (Array.isArray(value) ? oldIds(payload.listElementId, value) : value),
  };
  return {
    ...follower,
    identifiers: rewrite(identifiers, rules),
    payload:
      follower.action === 'UPDATE_LIST_ENTRY'
        ? rewrite(oldValues(payload), { mergeBase: oldValues })
        : rewrite(payload, rules),
    prepared: rewrite(prepared, rules),
  } as AnyAction;
}
