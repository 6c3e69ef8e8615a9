import type { ListFilterTerm } from '@/collection/filter/ListFilterTerm';
import { dateLocale } from '@/localization/dateLocale';
import { liveLabels } from '@/shared/fields/liveLabels';
import { textForm } from '@/shared/filters/matchesInModus';
import { getDateFilterOptions } from '../dates/getDateFilterOptions';
import { idsIn } from './idsIn';

const namesIn = (records: unknown, key: string): unknown[] =>
  Array.isArray(records) ? records.map(record => record?.[key]) : [];

/** The values of a term as texts, as they are shown in entries. */
export function getTermStringsForTerm({ element, elementcategory, condition$ }: ListFilterTerm): string[] {
  const { values } = condition$.getValue();
  function stringsOf(key: string): unknown[] {
    const value = values[key];
    if (!value) return [];
    switch (key) {
      case 'filterPersons':
        return namesIn(values.filterPersonsObjects, 'displayname');
      case 'filterReferences':
        return namesIn(values.filterReferencesObjects, 'displayString');
      case 'ancestorUuid':
        return namesIn([values.ancestor], 'displayString');
      case 'filterCategories':
        return idsIn(value).map(id => liveLabels(element).find(label => label.id === id)?.name);
      case 'dateType':
        return [getDateFilterOptions().find(({ dateType }) => dateType === value)?.name];
      case 'dateFrom':
      case 'dateTo':
        return [dateLocale(textForm(value))];
      default:
        return [value];
    }
  }
  return elementcategory.filterKeys.flatMap(stringsOf).map(textForm).filter(Boolean);
}
