import { t } from '@/localization/t';
import { textForm } from '@/shared/filters/matchesInModus';
import { useDialog } from '@/ui/dialogs/useDialog';
import { ClearButton } from '@/ui/fields/ClearButton';
import { VoxnikUiInput } from '@/ui/fields/VoxnikUiInput';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import type { FilterControlProps } from '../FieldType';

export function BrolixUiTextfieldFilter({ element, values, onChange, autofocus }: FilterControlProps) {
  const dialog = useDialog();
  const text = textForm(values.text);
  return (
    <VoxnikUiListRow
      tag="label"
      title={
        <VoxnikUiInput
          aria-label={element.name}
          placeholder={t('CONTROLS.TEXTFIELD.ENTER_A_TEXT')}
          autocomplete="off"
          enterkeyhint="done"
          autofocus={autofocus}
          value={text}
          onChange={text => onChange({ text })}
          onEnter={() => void dialog?.submit('submitShortcut')}
        />
      }
      right={text !== '' && <ClearButton onClick={() => onChange({ text: '' })} />}
      rightOnHover
    />
  );
}
