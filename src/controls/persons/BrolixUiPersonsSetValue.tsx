import { t } from '@/localization/t';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import type { SetValueProps } from '../FieldType';
import { ChosenPersons } from './ChosenPersons';

export const BrolixUiPersonsSetValue = ({ listElement, value, onChange }: SetValueProps<number[]>) => (
  <>
    {value.length === 0 && <VoxnikUiListRow kind="information" title={t('NO_SELECTION')} />}
    <ChosenPersons
      listId={listElement.listId}
      ids={value}
      onChange={ids => onChange(listElement.elementData.multiple === false ? ids.slice(-1) : ids)}
    />
  </>
);
