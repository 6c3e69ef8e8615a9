import { valueKey, valueOf } from '@/shared/records/entry';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import type { CellProps } from '../FieldType';
import { saveValues } from '../values/saveValues';

type Field = Pick<CellProps, 'listEntry' | 'listElement' | 'save'>;

export function toggleCheckboxValue({ save = values => saveValues(field, values), ...field }: Field): void {
  const isChecked = valueOf(field.listEntry, field.listElement, 'checked') === true;
  save({ [valueKey(field.listElement, 'checked')]: !isChecked }).catch(reportDialogFailure);
}
