import { recurrence } from '@/shared/constants/recurrence';
import { DAY } from '@/shared/dates/zonedTime';
import { entryIdOf, provisionalId } from '@/shared/entries/entryIdOf';
import { actionHandler } from '../../core/engine/ActionHandler';
import { presentEntry } from '../../core/resources/presentEntry';
import { failure } from '../failure';
import { unlessGone } from '../outdatedSaves';
import { number, record } from '../parameters';
import { referredEntry, referTo } from './entryReference';
import { entryParams } from './onEntry';

/** Until it is saved, a rule goes by the provisional number of the entry that it was made for. */
export const repetitionActions = {
  ...actionHandler('CREATE_RECURRENCE_RULE', {
    resource: 'RECURRENCE_RULE',
    identifierValidation: { listId: number },
    payloadValidation: { elementId: number, entryId: number, rule: record },
    prepare: (data, { identifiers, payload }) => referTo(data, identifiers.listId, payload.entryId),
    // The server may refuse a series from so long ago. Saved directly, it tells its caller of that.
    isOptimisticUpdatePossible: (data, { identifiers, payload: { entryId, rule }, timestamp }) =>
      (entryId < 0 || data.entries(identifiers.listId).find('id', entryId) !== undefined) &&
      !(Date.parse(rule.dateTimeStart) < Date.parse(timestamp) - recurrence.limits.past * DAY),
    optimistic(draft, { identifiers: { listId }, payload: { elementId, rule }, prepared, timestamp }) {
      const entry = referredEntry(draft, listId, prepared);
      if (entry?.listId !== listId) return;
      if (entry.occurrence) draft.recurrenceRules(listId).delete(entry.occurrence.ruleId);
      const id = provisionalId(entry.uuid);
      const place = { listId, elementId, entryId: entryIdOf(entry) };
      draft
        .recurrenceRules(listId)
        .set({ ...rule, ...place, id, template: entry, updated_at: timestamp, deprecated_at: null });
      draft.entries(listId).set({ ...entry, occurrence: { id, ruleId: id, sequence: 1 }, updated_at: timestamp });
    },
    optimisticServerResponse(data, { identifiers: { listId }, prepared }) {
      const occurrence = referredEntry(data, listId, prepared)?.occurrence;
      return occurrence ? data.recurrenceRules(listId).get(occurrence.ruleId) : undefined;
    },
    save: ({ rest }, { identifiers, payload: { elementId, entryId, rule }, prepared }) =>
      rest('POST lists/:listAllId/elements/:elementAllId/entries/:entryAllId/recurrence/rules', {
        params: {
          listAllId: identifiers.listId,
          elementAllId: elementId,
          entryAllId: prepared.listEntryUuid ?? entryId,
        },
        body: rule,
      }),
    applyAnswer: (draft, rule) => rule && draft.recurrenceRules(rule.listId).set(rule),
    getErrorMessage: () => failure('RECURRENCE.ERRORS.CREATING_RULE_FAILED'),
  }),

  ...actionHandler('DEPRECATE_RECURRENCE_RULE', {
    resource: 'RECURRENCE_RULE',
    prepare(data, { identifiers: { listId, id } }) {
      const members = [...data.entries(listId).values()].flatMap(({ uuid, occurrence }) =>
        occurrence?.ruleId === id ? [uuid] : [],
      );
      // A rule gets another id when it is saved or moved, so it is followed through its entry.
      const entryId = data.recurrenceRules(listId).get(id)?.entryId ?? (id < 0 ? id : undefined);
      return { ...(entryId !== undefined && referTo(data, listId, entryId)), members };
    },
    optimistic(draft, { identifiers: { listId, id }, prepared: { listEntryUuid, members }, timestamp }) {
      draft.recurrenceRules(listId).delete(id);
      for (const uuid of listEntryUuid ? [listEntryUuid, ...members] : members) {
        const entry = presentEntry(draft, listId, uuid);
        if (!entry?.occurrence) continue;
        draft.recurrenceRules(entry.listId).delete(entry.occurrence.ruleId);
        draft.entries(entry.listId).set({ ...entry, occurrence: null, updated_at: timestamp });
      }
    },
    async save({ rest, serverData }, { identifiers: { listId, id }, prepared }) {
      const uuid = prepared.listEntryUuid;
      const entry =
        uuid &&
        (presentEntry(serverData, listId, uuid) ??
          (await rest('GET lists/:listAllId/entries/:entryAllId', { params: entryParams({ listId, uuid }) })));
      const [listAllId, ruleId] = entry && entry.occurrence ? [entry.listId, entry.occurrence.ruleId] : [listId, id];
      if (ruleId < 0) return null;
      return unlessGone(rest('DELETE lists/:listAllId/recurrence/rules/:ruleId', { params: { listAllId, ruleId } }));
    },
    applyAnswer(draft, rule, { identifiers: { listId, id } }) {
      if (rule) draft.recurrenceRules(rule.listId).set(rule);
      else draft.recurrenceRules(listId).delete(id);
    },
    getErrorMessage: () => failure('RECURRENCE.ERRORS.DELETING_RULE_FAILED'),
  }),
};
