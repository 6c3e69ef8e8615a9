import { ListModelService } from '@/lists/data/ListModelService';
import { pairFields } from '@/shared/entries/pairFields';
import type { List } from '@/shared/records/list';
import type { AnswerOf } from '@/shared/requests/requests';
import { VoxnikStore } from '@/shell/services';

type Suggestions = AnswerOf<'GET lists/:listAllId/elementMappingSuggestions/:targetListAllId'>;

/** Which field of the target list takes each field's values. */
export interface Mapping extends Suggestions {
  /** False for a mapping that the person has chosen before, and that still fits. */
  isVisible: boolean;
  /** The uuids of the source fields that want a look, and why. */
  inQuestion: string[];
  notice?: 'changed' | 'chosenTwice';
}

function mappingOf(suggestions: Suggestions): Mapping {
  const { suggestionsMap, suggestionsMap_updated_at: savedAt, sourceListElements, targetListElements } = suggestions;
  const isLost = (target?: string | null) => !!target && !targetListElements.some(({ uuid }) => uuid === target);
  const inQuestion = sourceListElements
    .filter(({ uuid, created_at }) => isLost(suggestionsMap[uuid]) || (savedAt && created_at > savedAt))
    .map(({ uuid }) => uuid);
  const choices = sourceListElements.map(({ uuid }) => [
    uuid,
    isLost(suggestionsMap[uuid]) ? null : (suggestionsMap[uuid] ?? null),
  ]);
  return {
    ...suggestions,
    suggestionsMap: Object.fromEntries(choices),
    inQuestion,
    isVisible: !savedAt || inQuestion.length > 0,
    notice: inQuestion.length ? 'changed' : undefined,
  };
}

async function loadSuggestions(source: List, target: List): Promise<Suggestions> {
  const voxnik = VoxnikStore();
  if (voxnik.isOnline())
    return ListModelService.getListElementMapSuggestions({
      sourceListAllId: source.uuid,
      targetListAllId: target.uuid,
    });
  const fieldsOf = ({ id }: List) => voxnik.elements({ listId: id }).load();
  const [sourceListElements, targetListElements] = await Promise.all([fieldsOf(source), fieldsOf(target)]);
  return { sourceListElements, targetListElements, suggestionsMap: pairFields(sourceListElements, targetListElements) };
}

export const loadMapping = (source: List, target: List): Promise<Mapping> =>
  loadSuggestions(source, target).then(mappingOf);
