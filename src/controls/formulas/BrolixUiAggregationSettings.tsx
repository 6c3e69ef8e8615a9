import { useEffect, useLayoutEffect, useState } from 'preact/hooks';
import { t } from '@/localization/t';
import { elementCategoryIds } from '@/shared/constants/elementCategoryIds';
import type { Element } from '@/shared/records/element';
import { VoxnikStore } from '@/shell/services';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { ChoiceRow } from '@/ui/menus/ChoiceRow';
import type { SettingsProps } from '../FieldType';

const functions = [
  ['sum', 'AGGREGATION_WIZARD.OPERATORS.SUM'],
  ['avg', 'AGGREGATION_WIZARD.OPERATORS.AVERAGE'],
  ['count', 'AGGREGATION_WIZARD.OPERATORS.COUNT'],
] as const;

const isNumeric = ({ elementcategory }: Element) =>
  elementcategory === elementCategoryIds.Number || elementcategory === elementCategoryIds.Formula;

/** The number fields of the list to which a relation leads. Undefined until they are loaded. */
function useNumbersOf(listId: number | undefined): Element[] | undefined {
  const [loaded, setLoaded] = useState<Record<number, Element[]>>({});
  useEffect(() => {
    if (listId === undefined) return;
    VoxnikStore()
      .elements({ listId })
      .load()
      .then(fields => setLoaded(before => ({ ...before, [listId]: fields.filter(isNumeric) })), reportDialogFailure);
  }, [listId]);
  return listId === undefined ? [] : loaded[listId];
}

function useFieldAmong(fields: readonly Element[] = []) {
  const [value, onChange] = useState<string>();
  const options = fields.map(({ uuid, name }) => ({ value: uuid, displayString: name }));
  return [fields.find(({ uuid }) => uuid === value) ?? fields[0], { options, value, onChange }] as const;
}

/** Lets the person make three choices, from which a formula such as `sum({Tasks:Hours})` is written. */
export function BrolixUiAggregationSettings({ listElements, onChange, onError }: SettingsProps) {
  const [reference, referenceChoice] = useFieldAmong(
    listElements.filter(({ elementcategory }) => elementcategory === elementCategoryIds.References),
  );
  const numbers = useNumbersOf(reference?.elementData.childList?.id);
  const [number, numberChoice] = useFieldAmong(numbers);
  const [operation, setOperation] = useState<string>('sum');

  const formula = reference && number ? `${operation}({${reference.name}:${number.name}})` : undefined;
  useLayoutEffect(() => {
    onChange({ elementData: { formula } });
    onError(formula ? null : new Error('The aggregation is incomplete'));
  }, [formula]);

  const lack = !reference ? 'NO_REFERENCE_ELEMENT' : numbers?.length === 0 && 'NO_FOREIGN_ELEMENT';
  return (
    <VoxnikUiListSection>
      {reference && <ChoiceRow title={t('AGGREGATION_WIZARD.REFERENCE_ELEMENT')} {...referenceChoice} />}
      {lack && <VoxnikUiListRow kind="error" multiline title={t(`AGGREGATION_WIZARD.ERROR_MESSAGES.${lack}`)} />}
      {number && (
        <>
          <ChoiceRow title={t('AGGREGATION_WIZARD.FOREIGN_ELEMENT')} {...numberChoice} />
          <ChoiceRow
            title={t('AGGREGATION_WIZARD.FUNCTION')}
            options={functions.map(([value, text]) => ({ value, displayString: t(text) }))}
            value={operation}
            onChange={setOperation}
          />
        </>
      )}
    </VoxnikUiListSection>
  );
}
