import { ListModelService } from '@/lists/data/ListModelService';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import { pairFields, shareTag } from '@/shared/entries/pairFields';
import type { List } from '@/shared/records/list';
import type { AnswerOf } from '@/shared/requests/requests';
import { appConfig } from '@/shell/appConfig';
import { VoxnikStore } from '@/shell/services';
import { type EntriesOfList, type LabelSets, loadLabelSets } from './lostLabels';

type Suggestions = AnswerOf<'GET lists/:listAllId/elementMappingSuggestions/:targetListAllId'>;

/** Which field of the target list takes each field's values. */
export interface Mapping extends Suggestions {
  /** All fields pair up by their tags, so the person need not be asked, and `suggestionsMap` is empty. */
  isPerfect?: boolean;
  /** Whether to show the mapping to the person. Not needed when they have chosen it before and it still fits. */
  isVisible: boolean;
  /** The uuids of source fields whose target the person should check. `notice` says why. */
  inQuestion: string[];
  notice?: 'changed' | 'chosenTwice';
  labelSets: LabelSets;
}

type Pairing = Omit<Mapping, 'labelSets'>;

function pairingOf(suggestions: Suggestions): Pairing {
  const { suggestionsMap, suggestionsMap_updated_at: savedAt, targetListElements } = suggestions;
  // Fields such as "Created" have no values that could move.
  const sourceListElements = suggestions.sourceListElements.filter(field => !elementCategoryOf(field)?.isStatic);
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
    sourceListElements,
    suggestionsMap: Object.fromEntries(choices),
    inQuestion,
    isVisible: !savedAt || inQuestion.length > 0,
    notice: inQuestion.length ? 'changed' : undefined,
  };
}

const fieldsOf = ({ id }: List) => VoxnikStore().elements({ listId: id }).load();

/**
 * Only if every field finds its counterpart by a tag. Fields that people have added have no tags. They could only be
 * paired by their order, or would lose their values without a warning.
 */
async function pairByTags(sourceList: List, targetList: List): Promise<Pairing | undefined> {
  if (!appConfig.getInContext('isElementMappingPerfect', { sourceList, targetList })) return undefined;
  const [sourceListElements, targetListElements] = await Promise.all([fieldsOf(sourceList), fieldsOf(targetList)]);
  const isPerfect = sourceListElements.every(
    source =>
      source.isPrimary ||
      elementCategoryOf(source)?.isStatic ||
      targetListElements.some(target => shareTag(source, target)),
  );
  const fields = { sourceListElements, targetListElements };
  return isPerfect ? { ...fields, isPerfect, suggestionsMap: {}, isVisible: false, inQuestion: [] } : undefined;
}

async function loadSuggestions(source: List, target: List): Promise<Suggestions> {
  if (VoxnikStore().isOnline())
    return ListModelService.getListElementMapSuggestions({
      sourceListAllId: source.uuid,
      targetListAllId: target.uuid,
    });
  const [sourceListElements, targetListElements] = await Promise.all([fieldsOf(source), fieldsOf(target)]);
  return { sourceListElements, targetListElements, suggestionsMap: pairFields(sourceListElements, targetListElements) };
}

export async function loadMapping(entries: EntriesOfList, target: List): Promise<Mapping> {
  const { list } = entries;
  const [pairing, labelSets] = await Promise.all([
    pairByTags(list, target).then(async pairing => pairing ?? pairingOf(await loadSuggestions(list, target))),
    fieldsOf(list).then(fields => loadLabelSets(entries, fields)),
  ]);
  return { ...pairing, labelSets };
}
