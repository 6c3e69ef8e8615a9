import { useLayoutEffect } from 'preact/hooks';
import { entryNameOf } from '@/localization/entryNameOf';
import { t } from '@/localization/t';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { useDialog } from '@/ui/dialogs/useDialog';
import { VoxnikUiListRowInput } from '@/ui/fields/VoxnikUiListRowInput';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import type { QuickAddScreenProps } from './QuickAddOptions';
import { DateRow, FileRows, ListRow, titleFocus } from './quickAddRows';

export function QuickAddScreen({ c }: QuickAddScreenProps) {
  const dialog = useDialog()!;
  const title = t('LIST_ENTRIES.ADD_ENTRY', { entryName: entryNameOf({ list: c.selectedList$.getValue() }) });
  useLayoutEffect(() => dialog.setTitle(title), [title]);

  return (
    <DialogContent>
      <VoxnikUiList>
        <VoxnikUiListSection footer={t('ENTRIES_EXPLANATION')}>
          <VoxnikUiListRowInput
            model={c.entryText$}
            placeholder={t('NEW_LIST_TEMPLATE.ELEMENTS.TITLE')}
            autocomplete="off"
            autofocus={titleFocus}
            exclusiveKeys={false}
          />
        </VoxnikUiListSection>
        <VoxnikUiListSection footer={t('SET_GENERIC_DATE_FOR_ENTRY')}>
          <DateRow c={c} />
        </VoxnikUiListSection>
        {c.isFilesVisible && (
          <VoxnikUiListSection>
            <FileRows c={c} />
          </VoxnikUiListSection>
        )}
        {c.showListSelection && (
          <VoxnikUiListSection footer={t('CHOOSE_LIST_FOR_ENTRY')}>
            <ListRow c={c} />
          </VoxnikUiListSection>
        )}
      </VoxnikUiList>
    </DialogContent>
  );
}
