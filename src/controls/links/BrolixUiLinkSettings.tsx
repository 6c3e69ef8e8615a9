import { t } from '@/localization/t';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import type { SettingsProps } from '../FieldType';
import { InputRow } from '../settings/InputRow';

export const BrolixUiLinkSettings = ({ listElement, onChange }: SettingsProps) => (
  <VoxnikUiListSection header={t('CONTROLS.LINK.DEFAULT_LINK')}>
    <InputRow
      aria-label={t('CONTROLS.LINK.DEFAULT_LINK')}
      placeholder={t('CONTROLS.LINK.ENTER_A_LINK')}
      inputMode="url"
      value={String(listElement.businessData.link ?? '')}
      onChange={link => onChange({ businessData: { link } })}
    />
  </VoxnikUiListSection>
);
