import { valueOf } from '@/shared/records/entry';
import { getDisplayStringForHierarchyValue } from '@/shared/text/outlineNumbers';
import { CellLine } from '../cells/CellLine';
import type { CellProps } from '../FieldType';

/** The entry's place in the mind map. It can be changed only there. */
export const HierarchyCell = ({ listEntry, listElement }: CellProps) => (
  <CellLine text={getDisplayStringForHierarchyValue(valueOf(listEntry, listElement, 'value')?.toString())} />
);
