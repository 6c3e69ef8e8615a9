import type { SetValueProps } from '../FieldType';
import { NumberRow } from './NumberRow';

export const BrolixUiNumbertextfieldSetValue = ({ listElement, ...row }: SetValueProps<number | null>) => (
  <NumberRow {...row} elementData={listElement.elementData} />
);
