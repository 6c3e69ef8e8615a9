import { t } from '@/localization/t';
import type { SetValueProps } from '../FieldType';
import { SwitchRow } from '../settings/SwitchRow';

export const BrolixUiSubentriesSetValue = ({ value, onChange }: SetValueProps<boolean>) => (
  <SwitchRow title={t('CONNECTED_ENTRIES')} value={value} onChange={onChange} />
);
