import { t } from '@/localization/t';
import type { FilterControlProps } from '../FieldType';
import { SwitchRow } from '../settings/SwitchRow';

export const BrolixUiCheckboxFilter = ({ values, onChange }: FilterControlProps) => (
  <SwitchRow
    title={t('CONTROLS.CHECKBOX.FILTER_CHECKED')}
    value={values.checked === 'selected'}
    onChange={isOn => onChange({ checked: isOn ? 'selected' : 'notSelected' })}
  />
);
