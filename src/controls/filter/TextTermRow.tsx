import { textForm } from '@/shared/filters/matchesInModus';
import { ClearButton } from '@/ui/fields/ClearButton';
import { VoxnikUiInput } from '@/ui/fields/VoxnikUiInput';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import type { FilterControlProps } from '../FieldType';
import { useDoneFiltering } from './useDoneFiltering';

interface Props extends FilterControlProps {
  filterKey: 'text' | 'link';
  placeholder: string;
}

export function TextTermRow({ element, values, onChange, autofocus, filterKey, placeholder }: Props) {
  const text = textForm(values[filterKey]);
  const change = (typed: string) => onChange({ [filterKey]: typed });
  return (
    <VoxnikUiListRow
      tag="label"
      title={
        <VoxnikUiInput
          aria-label={element.name}
          placeholder={placeholder}
          autocomplete="off"
          enterkeyhint="done"
          autofocus={autofocus}
          value={text}
          onChange={change}
          onEnter={useDoneFiltering()}
        />
      }
      right={text !== '' && <ClearButton onClick={() => change('')} />}
      rightOnHover
    />
  );
}
