import { t } from '@/localization/t';
import { useController } from '@/shell/useController';
import { useLatest } from '@/shell/components/useLatest';
import { VoxnikUiDynamicInput } from '@/ui/fields/VoxnikUiDynamicInput';
import type { EntryInList } from '../EntryInterfaces';
import { createTitleEdit, type TitleEdit } from './createTitleEdit';

export function TitleField({ edit, onBlur }: { edit: TitleEdit; onBlur?: () => void }) {
  return (
    <VoxnikUiDynamicInput
      class="voxnik-badge-element-heading voxnik-badge-title-input"
      aria-label={t('NEW_LIST_TEMPLATE.ELEMENTS.TITLE')}
      model={edit.text$}
      autofocus
      resetOnEsc={false}
      onEnter={edit.end}
      onEsc={edit.cancel}
      onBlur={onBlur}
    />
  );
}

/** The title, edited in the card where it lies. */
export function BadgeTitleEditor(props: EntryInList & { onEnd(): void }) {
  const edit = useController(createTitleEdit, useLatest(props));
  return <TitleField edit={edit} onBlur={edit.end} />;
}
