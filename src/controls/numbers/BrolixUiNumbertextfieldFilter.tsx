import { leadingNumber } from '@/shared/filters/matchesInModus';
import { boundOf, numberBounds } from '@/shared/filters/numberBounds';
import type { FilterControlProps } from '../FieldType';
import { useDoneFiltering } from '../filter/useDoneFiltering';
import { NumberRow } from './NumberRow';

/** The filter stores the number with a decimal point, because people with other notations use the filter too. */
export function BrolixUiNumbertextfieldFilter({ element, modus, values, onChange, autofocus }: FilterControlProps) {
  const bound = leadingNumber(boundOf(modus, values));
  return (
    <NumberRow
      label={element.name}
      autofocus={autofocus}
      value={Number.isNaN(bound) ? null : bound}
      onChange={number => Number.isNaN(number) || onChange(numberBounds(modus, String(number ?? '')))}
      onEnter={useDoneFiltering()}
    />
  );
}
