import { staticValueOf } from '@/controls/static/staticCells';
import { dateLocaleHumanized } from '@/localization/dateLocale';
import { t } from '@/localization/t';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import type { Element } from '@/shared/records/element';
import type { Entry } from '@/shared/records/entry';

/** Texts about who created and last changed a page, and when, as far as the view shows these fields. */
export function infoOf(listEntry: Entry, visibleElements: readonly Element[]): string[] {
  const valueOf = (name: string) => {
    const listElement = visibleElements.find(field => elementCategoryOf(field)?.name === name);
    return listElement && staticValueOf({ listEntry, listElement });
  };
  return (['Created', 'Updated'] as const).flatMap(what => {
    const [date, name] = [valueOf(`${what}_at`), valueOf(`${what}_by`)];
    const parts = [date && 'DATE', name && 'PERSON'].filter(Boolean).join('_AND_') as '' | 'DATE' | 'PERSON';
    if (!parts) return [];
    const verb = what.toUpperCase() as 'CREATED' | 'UPDATED';
    return t(`WIKI_VIEW.ENTRY_VIEW.INFO.${verb}_${parts}`, {
      relative_date: dateLocaleHumanized(date),
      name: name ?? '',
    });
  });
}
