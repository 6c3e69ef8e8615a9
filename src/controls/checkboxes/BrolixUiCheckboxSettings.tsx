import { t } from '@/localization/t';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import type { SettingsProps } from '../FieldType';
import { SwitchRow } from '../settings/SwitchRow';

export const BrolixUiCheckboxSettings = ({ listElement, onChange }: SettingsProps) => (
  <VoxnikUiListSection>
    <SwitchRow
      title={t('CONTROLS.CHECKBOX.CHECKED_BY_DEFAULT')}
      value={listElement.businessData.checked}
      onChange={checked => onChange({ businessData: { checked } })}
    />
  </VoxnikUiListSection>
);
