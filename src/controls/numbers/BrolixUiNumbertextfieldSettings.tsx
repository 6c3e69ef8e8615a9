import { useState } from 'preact/hooks';
import { formatSettings } from '@/localization/formatSettings';
import { t } from '@/localization/t';
import { currencies } from '@/shared/constants/currencies';
import { decimalFormats, numberFormats } from '@/shared/constants/formats';
import { getDecimalPattern, parseNumberFromInput } from '@/shared/numbers/numberText';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { ChoiceRow } from '@/ui/menus/ChoiceRow';
import type { SettingsProps } from '../FieldType';
import { InputRow } from '../settings/InputRow';

const fits = (text: string) => text.trim() === '' || getDecimalPattern().test(text.trim());

export function BrolixUiNumbertextfieldSettings({ listElement, onChange, onError }: SettingsProps) {
  const { businessData, elementData } = listElement;
  const { decimalFormat } = formatSettings();
  const mark = decimalFormat === decimalFormats.DECIMAL_COMMA ? ',' : '.';
  const [text, setText] = useState(String(businessData.number ?? '').replace('.', mark));
  // Kept here, so that the currency is not lost while the person tries another format.
  const [currency, setCurrency] = useState(elementData.currencyFormat ?? currencies[0]!);

  function type(numberInput: string) {
    setText(numberInput);
    onError(fits(numberInput) ? null : new Error('The default is no number'));
    if (!fits(numberInput)) return;
    const number = numberInput.trim() ? parseNumberFromInput({ decimalFormat, numberInput, listElement }) : null;
    onChange({ businessData: { number } });
  }

  function chooseCurrency(symbol: string | undefined) {
    const currencyFormat = currencies.find(each => each.symbol === symbol)!;
    setCurrency(currencyFormat);
    onChange({ elementData: { currencyFormat } });
  }

  return (
    <>
      <VoxnikUiListSection header={t('CONTROLS.NUMBER.ELEMENT_SETTINGS_DEFAULT_NUMBER')}>
        <InputRow
          name="defaultNumber"
          aria-label={t('CONTROLS.NUMBER.ELEMENT_SETTINGS_DEFAULT_NUMBER')}
          placeholder={t('CONTROLS.NUMBER.ENTER_A_NUMBER')}
          value={text}
          onChange={type}
          error={!fits(text) && t('CONTROLS.NUMBER.INVALID_NUMBER')}
        />
      </VoxnikUiListSection>
      <VoxnikUiListSection>
        <ChoiceRow<string>
          title={t('CONTROLS.NUMBER.ELEMENT_SETTINGS_FORMAT')}
          options={numberFormats.map(({ name, translateId }) => ({ value: name, displayString: t(translateId) }))}
          value={elementData.format?.name}
          onChange={name =>
            onChange({ elementData: { format: { name }, currencyFormat: name === 'currency' ? currency : null } })
          }
        />
        {elementData.format?.name === 'currency' && (
          <ChoiceRow
            title={t('NUMBER_FORMATS.CURRENCY')}
            options={currencies.map(({ symbol }) => ({ value: symbol, displayString: symbol }))}
            value={currency.symbol}
            onChange={chooseCurrency}
          />
        )}
      </VoxnikUiListSection>
    </>
  );
}
