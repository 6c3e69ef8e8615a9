import { valueOf } from '@/shared/records/entry';
import { getDisplayStringForHierarchyValue } from '@/shared/text/outlineNumbers';
import { CellLine } from '../cells/CellLine';
import type { CellProps } from '../FieldType';

/** Its place in the mind map, which alone changes it. */
export const HierarchyCell = ({ listEntry, listElement }: CellProps) => (
  <CellLine text={getDisplayStringForHierarchyValue(valueOf(listEntry, listElement, 'value')?.toString())} />
);
