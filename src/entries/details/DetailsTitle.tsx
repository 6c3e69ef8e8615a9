import { getDisplayStringContainer } from '@/localization/getDisplayStringContainer';
import { VoxnikInlineEdit } from '@/ui/fields/VoxnikInlineEdit';
import type { EntryInList } from '../EntryInterfaces';
import { inlineTitleEdit } from './inlineTitleEdit';

const fonts = [
  { upTo: 40, fontSize: '35px', lineHeight: '47px' },
  { upTo: 80, fontSize: '26px', lineHeight: '36px' },
  { upTo: 200, fontSize: '20px', lineHeight: '26px' },
  { upTo: 300, fontSize: '16px', lineHeight: '22px' },
  { upTo: Infinity, fontSize: '14px', lineHeight: '18px' },
];

/** Long titles are shown in smaller letters. */
export function DetailsTitle({ list, listEntry, canEdit }: EntryInList & { canEdit: boolean }) {
  const { id, displayString } = listEntry;
  const shown = getDisplayStringContainer(displayString, id, { list });
  const { fontSize, lineHeight } = fonts.find(({ upTo }) => displayString.length <= upTo)!;

  return (
    <h2 class="voxnik-entry-details__title" style={{ fontSize, lineHeight }}>
      <VoxnikInlineEdit {...inlineTitleEdit(listEntry, canEdit)}>
        <span class={shown.isDefault ? 'voxnik-displaystring-default' : undefined}>{shown.displayString}</span>
      </VoxnikInlineEdit>
    </h2>
  );
}
