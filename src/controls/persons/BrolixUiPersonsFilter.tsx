import type { FilterControlProps } from '../FieldType';
import { idsIn } from '../filter/idsIn';
import { ChosenPersons } from './ChosenPersons';

export const BrolixUiPersonsFilter = ({ listId, values, onChange }: FilterControlProps) => (
  <ChosenPersons
    listId={listId}
    ids={idsIn(values.filterPersons)}
    onChange={(filterPersons, filterPersonsObjects) => onChange({ filterPersons, filterPersonsObjects })}
  />
);
