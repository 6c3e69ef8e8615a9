import { valueKey, valueOf } from '@/shared/records/entry';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import type { ValueProps } from '../FieldType';
import { saveValues } from '../values/saveValues';

export function toggleCheckboxValue(field: Pick<ValueProps, 'listEntry' | 'listElement'>): void {
  const isChecked = valueOf(field.listEntry, field.listElement, 'checked') === true;
  saveValues(field, { [valueKey(field.listElement, 'checked')]: !isChecked }).catch(reportDialogFailure);
}
