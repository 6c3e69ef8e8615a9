import { MAX_LENGTH_MEDIUM } from '@/lists/textLimits';
import { t } from '@/localization/t';
import { VoxnikUiInput, type VoxnikUiInputProps } from '@/ui/fields/VoxnikUiInput';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';

/** The name of somebody or something new. */
export const NameSection = (input: VoxnikUiInputProps) => (
  <VoxnikUiListSection header={t('NAME')}>
    <VoxnikUiListRow
      tag="label"
      title={<VoxnikUiInput placeholder={t('NAME')} autocomplete="off" maxLength={MAX_LENGTH_MEDIUM} {...input} />}
    />
  </VoxnikUiListSection>
);
