import type { ListFilterTerm } from '@/collection/filter/ListFilterTerm';
import { t } from '@/localization/t';
import { filterTermModi, type FilterTermModus } from '@/shared/constants/filters';
import { VoxnikUiSelectDialog } from '@/ui/menus/VoxnikUiSelectDialog';

const { CONTAINS, STARTS_WITH, ENDS_WITH, EQUALS, EMPTY, GREATER_OR_EQUAL, LESS_OR_EQUAL } = filterTermModi;

/** For each comparison its text and icon, followed by those of its negation. */
const looks = {
  [CONTAINS]: ['CONTAINS', 'vx vx-contains', 'DOES_NOT_CONTAIN', 'vx vx-does-not-contain'],
  [STARTS_WITH]: ['STARTS_WITH', 'vx vx-starts-with', 'DOES_NOT_START_WITH', 'vx vx-does-not-start-with'],
  [ENDS_WITH]: ['ENDS_WITH', 'vx vx-ends-with', 'DOES_NOT_END_WITH', 'vx vx-does-not-end-with'],
  [EQUALS]: ['IS_EQUAL', 'vx vx-is-equal', 'IS_NOT_EQUAL', 'vx vx-is-not-equal'],
  [EMPTY]: ['IS_EMPTY', 'vx vx-is-empty', 'IS_NOT_EMPTY', 'vx vx-is-not-empty'],
  [GREATER_OR_EQUAL]: ['IS_GREATER_OR_EQUAL', 'vx vx-is-greater-or-equal', 'IS_LESS_THAN', 'vx vx-is-less'],
  [LESS_OR_EQUAL]: ['IS_LESS_OR_EQUAL', 'vx vx-is-less-or-equal', 'IS_GREATER_THAN', 'vx vx-is-greater'],
} as const;

export function modusOption(modus: FilterTermModus, negated: boolean) {
  const [text, icon, negatedText, negatedIcon] = looks[modus as keyof typeof looks];
  return {
    key: negated ? `${modus}Negated` : modus,
    name: t(`FILTERS.TERM_MODI.${negated ? negatedText : text}`),
    icon: negated ? negatedIcon : icon,
    modus,
    negated,
  };
}

export function SelectFilterModusDialog({ filterTerm }: { filterTerm: ListFilterTerm }) {
  const { modus, negated } = filterTerm.condition$.getValue();
  return VoxnikUiSelectDialog({
    titleTranslateId: 'CONTROLS.FILTER_CONTROL_HEADER.DROPDOWN_HEADING',
    key: 'key',
    displayKey: 'name',
    groupBy: 'negated',
    options: [false, true].flatMap(isNegated => filterTerm.MODI.map(offered => modusOption(offered, isNegated))),
    initialOption: modus && modusOption(modus, negated),
    getIconClassNamesForOption: option => option.icon,
  });
}
