import { t } from '@/localization/t';
import { textLimits } from '@/shared/text/textLimits';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { ChoiceRow } from '@/ui/menus/ChoiceRow';
import type { SettingsProps } from '../FieldType';
import { InputRow } from '../settings/InputRow';
import { getTextTypeOptions } from './textTypeOptions';

export const BrolixUiTextfieldSettings = ({ listElement: { businessData }, onChange }: SettingsProps) => (
  <VoxnikUiListSection header={t('DEFAULTS')}>
    <InputRow
      placeholder={t('CONTROLS.TEXTFIELD.DEFAULT_TEXT_PLACEHOLDER')}
      maxLength={textLimits.text}
      value={String(businessData.text ?? '')}
      onChange={text => onChange({ businessData: { text } })}
    />
    <ChoiceRow
      title={t('RICH_TEXT_EDITOR.EDITOR_TYPES.HEADING')}
      options={getTextTypeOptions().map(({ type, displayString }) => ({ value: type, displayString }))}
      value={businessData.textType}
      onChange={textType => onChange({ businessData: { textType } })}
    />
  </VoxnikUiListSection>
);
