import { t } from '@/localization/t';
import type { Element } from '@/shared/records/element';
import type { VoxnikUiInputProps } from '@/ui/fields/VoxnikUiInput';
import { InputRow } from '../settings/InputRow';
import type { TypedValue } from './TypedValue';

interface Props extends Pick<VoxnikUiInputProps, 'onChange' | 'onEnter' | 'autofocus'> {
  kind: TypedValue;
  listElement: Element;
  value: string;
}

/** While only a sign or a decimal mark is typed, the text is not marked as wrong yet. */
const isBeginning = (text: string) => /^[-+]?[.,]?$/.test(text);

export const TypedValueRow = ({ kind, listElement, ...input }: Props) => (
  <InputRow
    {...kind.input}
    {...input}
    aria-label={listElement.name}
    placeholder={t(kind.placeholder)}
    autocomplete="off"
    autocapitalize="off"
    spellcheck={false}
    enterkeyhint="done"
    error={!isBeginning(input.value) && !kind.valuesOf(input.value, listElement) && kind.problem && t(kind.problem)}
  />
);
