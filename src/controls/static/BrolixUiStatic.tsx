import { dateLocaleHumanized } from '@/localization/dateLocale';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import type { DetailProps } from '../FieldType';

/** When or by whom an entry was created, changed or archived. */
export function BrolixUiStatic({ listEntry$, listElement }: DetailProps) {
  const entry = listEntry$.getValue();
  const key = elementCategoryOf(listElement)!.name.toLowerCase();
  const title = key.endsWith('_by')
    ? (entry[`${key}_displayname`] as string | null)
    : dateLocaleHumanized(entry[key] as string | null);
  return <VoxnikUiListRow class="voxnik-control" title={title ?? ''} />;
}
