import { t } from '@/localization/t';
import { VoxnikUiDynamicInput } from '@/ui/fields/VoxnikUiDynamicInput';
import type { TitleEdit } from './createTitleEdit';

/** The title of a card, in place of its text. */
export function BadgeTitleEditor({ edit, onBlur }: { edit: TitleEdit; onBlur?: () => void }) {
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
