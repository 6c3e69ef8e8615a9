import type { ComponentChildren } from 'preact';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import type { SetValueProps } from './FieldType';

type Option = { id: number; name: ComponentChildren; left?: ComponentChildren };

/** Rows to choose labels or people from: one of them, or several where the field holds several. */
export function IdChoice({ options, listElement, value, onChange }: SetValueProps<number[]> & { options: Option[] }) {
  function toggle(id: number) {
    if (value.includes(id)) onChange(value.filter(other => other !== id));
    else onChange(listElement.elementData.multiple === false ? [id] : [...value, id]);
  }
  return options.map(({ id, name, left }) => (
    <VoxnikUiListRow key={id} left={left} title={name} checked={value.includes(id)} onClick={() => toggle(id)} />
  ));
}
