import { formatSettings } from '@/localization/formatSettings';
import { t } from '@/localization/t';
import { getFormattedNumberText } from '@/shared/numbers/numberText';
import type { Element } from '@/shared/records/element';
import type { Figures } from './BoardFigures';

interface Shown {
  figures: Figures;
  /** "COUNT" or a field's short id, as the view stores it. */
  aggregateBy: string | undefined;
  listElements: readonly Element[];
  isFiltered: boolean;
}

/** The count or sum in a header, and its tooltip. Nothing when the board shows none, or the field is gone. */
export function describeFigures({ figures, aggregateBy, listElements, isFiltered }: Shown) {
  const join = (filtered: string, all: string) => (isFiltered ? `${filtered} / ${all}` : all);
  if (aggregateBy === 'COUNT') {
    const text = join(String(figures.filteredTotal), String(figures.total));
    return { text, title: `${t('KANBAN_VIEW.VIEW_SETTINGS.COUNT_OPTION')}: ${text}` };
  }
  const listElement = aggregateBy ? listElements.find(({ shortId }) => shortId === aggregateBy) : undefined;
  if (!listElement) return undefined;
  const { decimalFormat } = formatSettings();
  const format = (sum: number) => getFormattedNumberText({ decimalFormat, number: Number(sum), listElement });
  const text = join(format(figures.filteredAggregation), format(figures.aggregation));
  return { text, title: `${listElement.name}: ${text}` };
}
