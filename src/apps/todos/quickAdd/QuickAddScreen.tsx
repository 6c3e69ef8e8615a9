import type { QuickAddScreenProps } from '@/collection/quickAdd/QuickAddOptions';
import { DateRow, FileRows, ListRow, titleFocus } from '@/collection/quickAdd/quickAddRows';
import { dayOnly } from '@/controls/dates/dayOnly';
import { t } from '@/localization/t';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { VoxnikUiDynamicInput } from '@/ui/fields/VoxnikUiDynamicInput';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import './QuickAddScreen.css';

const block = 'voxnik-todos-global-add-entry-dialog';

export function QuickAddScreen({ c, submit }: QuickAddScreenProps) {
  return (
    <DialogContent class={`${block}__content`}>
      <VoxnikUiList>
        <VoxnikUiListSection class={`${block}__primary-control`}>
          <VoxnikUiDynamicInput
            model={c.entryText$}
            placeholder={t('GLOBAL_ADD_ENTRY_DIALOG.TITLE_PLACEHOLDER')}
            autofocus={titleFocus}
            exclusiveKeys={false}
            resetOnEsc={false}
            onEnter={submit}
          />
        </VoxnikUiListSection>
        <VoxnikUiListSection>
          <DateRow c={c} icon="vx vx-calendar" dialogParams={dayOnly} />
          {c.isFilesVisible && <FileRows c={c} icon="vx vx-attachment" />}
          <ListRow c={c} icon="vx vx-mode-list" />
        </VoxnikUiListSection>
      </VoxnikUiList>
    </DialogContent>
  );
}
