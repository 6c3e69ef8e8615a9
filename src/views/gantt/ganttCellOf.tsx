import type { ComponentType } from 'preact';
import { CellLine } from '@/controls/cells/CellLine';
import type { CellProps } from '@/controls/FieldType';
import { staticValueOf } from '@/controls/static/staticCells';
import { dateLocale } from '@/localization/dateLocale';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import type { Element, ElementCategoryName } from '@/shared/records/element';

const MomentCell = (cell: CellProps) => <CellLine text={dateLocale(staticValueOf(cell))} />;

const cells: Partial<Record<ElementCategoryName, ComponentType<CellProps>>> = {
  // Beside a timeline, a date says more than "yesterday".
  Created_at: MomentCell,
  Updated_at: MomentCell,
  // The chart has an outline of its own.
  Hierarchy: () => null,
};

/** For the fields that look different here than in a table. */
export function ganttCellOf(field: Element): ComponentType<CellProps> | undefined {
  const category = elementCategoryOf(field);
  return category && cells[category.name];
}
