import { t } from '@/localization/t';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import type { SetValueProps } from '../FieldType';
import { ChosenEntries } from './ChosenEntries';

export function BrolixUiReferencesSetValue({ listElement, value, onChange }: SetValueProps<string[]>) {
  const { childList, childListElements } = listElement.elementData;
  return (
    <>
      {value.length === 0 && <VoxnikUiListRow kind="information" title={t('NO_SELECTION')} />}
      <ChosenEntries {...{ childList, childListElements }} uuids={value} onChange={uuids => onChange(uuids)} />
    </>
  );
}
