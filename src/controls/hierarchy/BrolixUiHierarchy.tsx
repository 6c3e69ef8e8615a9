import { valueOf } from '@/shared/records/entry';
import { getDisplayStringForHierarchyValue } from '@/shared/text/outlineNumbers';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import type { DetailProps } from '../FieldType';

export function BrolixUiHierarchy({ listEntry$, listElement }: DetailProps) {
  const value = valueOf(listEntry$.getValue(), listElement, 'value');
  return <VoxnikUiListRow class="voxnik-control" title={getDisplayStringForHierarchyValue(value?.toString())} />;
}
