import { DimensionsService } from '../device/DimensionsService';

/** The class of the largest minimum width that the window reaches. Called in markup, it follows the window. */
export function responsiveClass(classByMinimumWidth: Record<number, string>): string | undefined {
  const { width } = DimensionsService.app$.getValue();
  // Whole-number keys come in ascending order.
  return Object.entries(classByMinimumWidth).findLast(([minimum]) => Number(minimum) <= width)?.[1];
}
