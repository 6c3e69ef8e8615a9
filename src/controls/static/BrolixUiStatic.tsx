import { dateLocaleHumanized } from '@/localization/dateLocale';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import type { DetailProps } from '../FieldType';
import { staticValueOf } from './staticCells';

/** When or by whom an entry was created, changed or archived. */
export function BrolixUiStatic({ listEntry$, listElement }: DetailProps) {
  const value = staticValueOf({ listEntry: listEntry$.getValue(), listElement });
  const isAuthor = elementCategoryOf(listElement)!.name.endsWith('_by');
  return <VoxnikUiListRow class="voxnik-control" title={isAuthor ? (value ?? '') : dateLocaleHumanized(value)} />;
}
