import { t } from '@/localization/t';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import type { SettingsProps } from '../FieldType';
import { SwitchRow } from '../settings/SwitchRow';

export const BrolixUiSubentriesSettings = ({ listElement: { elementData }, onChange }: SettingsProps) => (
  <VoxnikUiListSection>
    <SwitchRow
      title={t('CONTROLS.SUBENTRIES.SHOW_PATH')}
      value={elementData.showPath}
      onChange={showPath => onChange({ elementData: { showPath } })}
    />
    <SwitchRow
      title={t('CONTROLS.REFERENCES.ALLOW_SELECTION')}
      value={elementData.allowSearch}
      onChange={allowSearch => onChange({ elementData: { allowSearch } })}
    />
  </VoxnikUiListSection>
);
