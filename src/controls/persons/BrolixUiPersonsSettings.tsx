import { t } from '@/localization/t';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import type { SettingsProps } from '../FieldType';
import { SwitchRow } from '../settings/SwitchRow';

export const BrolixUiPersonsSettings = ({ listElement, onChange }: SettingsProps) => (
  <VoxnikUiListSection>
    <SwitchRow
      title={t('CONTROLS.PERSONS.ALLOW_MULTIPLE_PERSONS')}
      value={listElement.elementData.multiple}
      onChange={multiple => onChange({ elementData: { multiple } })}
    />
  </VoxnikUiListSection>
);
