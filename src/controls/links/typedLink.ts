import { valueKey, valueOf } from '@/shared/records/entry';
import { textLimits } from '@/shared/text/textLimits';
import type { TypedValue } from '../values/TypedValue';

/** Any text is stored. Whether it is an address that is safe to open is checked where it is shown. */
export const typedLink: TypedValue = {
  placeholder: 'CONTROLS.LINK.ENTER_A_LINK',
  input: { inputMode: 'url', maxLength: textLimits.text },
  textOf: (entry, element) => valueOf(entry, element, 'link') ?? '',
  withInitialInput: (text, character) => text + character,
  valuesOf: (text, element) => ({ [valueKey(element, 'link')]: text || null }),
};
