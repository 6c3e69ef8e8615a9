import { dateLocale } from '@/localization/dateLocale';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import type { Entry } from '@/shared/records/entry';
import { CellLine } from '../cells/CellLine';
import type { CellProps } from '../FieldType';

/** Grids show no archived entries, so the archive's two fields have no text. */
const texts: Record<string, ((entry: Entry) => string | null | undefined) | undefined> = {
  Created_at: entry => dateLocale(entry.created_at),
  Updated_at: entry => dateLocale(entry.updated_at),
  Created_by: entry => entry.created_by_displayname,
  Updated_by: entry => entry.updated_by_displayname,
};

export const StaticCell = ({ listEntry, listElement }: CellProps) => (
  <CellLine text={texts[elementCategoryOf(listElement)!.name]?.(listEntry)} />
);
