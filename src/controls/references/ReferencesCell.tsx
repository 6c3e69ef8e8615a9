import { getDisplayStringContainer } from '@/localization/getDisplayStringContainer';
import { t } from '@/localization/t';
import { valueOf } from '@/shared/records/entry';
import { Icon } from '@/ui/icons/Icon';
import { CellLine } from '../cells/CellLine';
import type { CellProps } from '../FieldType';

const LONGEST_TITLE = 30;

/** The entries that an entry refers to, waits for or consists of. */
export function ReferencesCell({ list: ownList, listEntry, listElement }: CellProps) {
  const entries = valueOf(listEntry, listElement, 'references_sort') ?? [];
  const list = listElement.elementData.childList ?? ownList;
  if (entries[0]?.ACCESS_DENIED) {
    return (
      <span class="voxnik-entry-cell-content__denied" title={t('CONTROLS.REFERENCES.ERRORS.ACCESS_DENIED')}>
        <Icon name="vx vx-private" /> {entries.length}
      </span>
    );
  }
  return (
    <>
      {entries.map(({ uuid, id, displayString, deprecated_at }) => (
        <CellLine
          key={uuid}
          class={`voxnik-entry-cell-content__reference ${deprecated_at ? 'voxnik-entry-cell-content__error' : ''}`}
          text={getDisplayStringContainer(displayString, id, { list, maxLength: LONGEST_TITLE }).displayString}
        />
      ))}
    </>
  );
}
