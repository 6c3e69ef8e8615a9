import { getDisplayStringContainer } from '@/localization/getDisplayStringContainer';
import { t } from '@/localization/t';
import { valueOf } from '@/shared/records/entry';
import { CellLine } from '../cells/CellLine';
import type { CellProps } from '../FieldType';

/** The entries that an entry refers to, or waits for. */
export function ReferencesCell({ list: ownList, listEntry, listElement }: CellProps) {
  const list = listElement.elementData.childList ?? ownList;
  return (
    <>
      {valueOf(listEntry, listElement, 'references_sort')?.map(({ uuid, id, displayString, ACCESS_DENIED }) => (
        <CellLine
          key={uuid}
          class="voxnik-entry-cell-content__reference"
          text={
            ACCESS_DENIED
              ? t('ERRORS.FORBIDDEN.NAME')
              : getDisplayStringContainer(displayString, id, { list }).displayString
          }
        />
      ))}
    </>
  );
}
