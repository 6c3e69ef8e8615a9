import { valueKey, valueOf } from '@/shared/records/entry';
import type { InGrid } from '../FieldType';

export const checkboxInGrid: InGrid = {
  copy: () => '',

  /** Space ticks the box. Other keys do nothing. */
  async takeInput({ input, listEntry, listElement, save }) {
    const isBlank = input.kind !== 'cleared' && input.text === ' ';
    const isChecked = valueOf(listEntry, listElement, 'checked') === true;
    if (isBlank) await save({ [valueKey(listElement, 'checked')]: !isChecked });
    else if (input.kind === 'pasted') await save(input.values);
    return true;
  },
};
