import { dateLocale, dateLocaleHumanized } from '@/localization/dateLocale';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import { today$ } from '@/shell/timing/clock';
import { CellLine } from '../cells/CellLine';
import type { CellProps, ValueProps } from '../FieldType';

type Field = Pick<ValueProps, 'listEntry' | 'listElement'>;

/** The time or the person's name, according to the type of field. */
export function staticValueOf({ listEntry, listElement }: Field): string | null | undefined {
  const key = elementCategoryOf(listElement)!.name.toLowerCase();
  return listEntry[key.endsWith('_by') ? `${key}_displayname` : key] as string | null | undefined;
}

export const AuthorCell = ({ searchWords, ...cell }: CellProps) => (
  <CellLine text={staticValueOf(cell)} searchWords={searchWords} />
);

export function MomentCell(cell: CellProps) {
  // Read so that the cell is drawn again at midnight, when "today" becomes "yesterday".
  today$.getValue();
  return <CellLine text={dateLocaleHumanized(staticValueOf(cell))} />;
}

export const copyOfAuthor = (cell: ValueProps): string => staticValueOf(cell) ?? '';
export const copyOfMoment = (cell: ValueProps): string => dateLocale(staticValueOf(cell), false);
