import type { ViewModel } from '@/collection/viewModel/ViewModel';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import type { Element } from '@/shared/records/element';
import { voxnikIsOnMobile } from '@/shell/device/device';
import type { GridColumn } from '@/ui/scroll/placeColumns';

/** In px. */
export const rowHeight = (): number => (voxnikIsOnMobile ? 42 : 32);

export interface TableColumn extends GridColumn {
  /** Undefined for the columns with row numbers, with details buttons, and with the button that adds a field. */
  field?: Element;
  /** What the filter looks for in this field. */
  searchWords?: readonly string[];
}

export const numberColumn: TableColumn = { key: 'number', width: 40 };
export const detailsColumn: TableColumn = { key: 'details', width: 35 };
export const addFieldColumn: TableColumn = { key: 'add-field', width: 160 };

/** In px. */
export function widthOfField(view: ViewModel, field: Element): number {
  const [stored, usual] = [view.getWidthOfElement(field), elementCategoryOf(field)?.width];
  return Number.parseInt(stored ?? '', 10) || Number.parseInt(usual ?? '', 10) || 150;
}

export const leastWidthOfField = (field: Element): number =>
  Number.parseInt(elementCategoryOf(field)?.minWidth ?? '', 10) || 75;
