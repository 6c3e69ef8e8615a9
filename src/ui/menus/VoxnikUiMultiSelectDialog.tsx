import { isEqual } from 'es-toolkit';
import { useState } from 'preact/hooks';
import { t } from '@/localization/t';
import { voxnikIsOnMobilePhone } from '@/shell/device/device';
import { ObservableValue } from '@/shell/ObservableValue';
import { createDialog, type DialogOpener } from '../dialogs/createDialog';
import type { DialogHandle } from '../dialogs/DialogHandle';
import { Choices, type OptionListParams } from './VoxnikUiSelectDialog';

export type MultiSelectDialogParams<Option> = OptionListParams<Option> & {
  initialOptions?: readonly NoInfer<Option>[];
  /** The last selected option may be deselected too. */
  allowEmptySelection?: boolean;
};

interface Props<Option> {
  dialog: DialogHandle<Option[]>;
  params: MultiSelectDialogParams<Option>;
  title: string;
}

/** A selected record may have more properties than its option, so only the option's properties are compared. */
const standsFor = <Option extends object>(selected: Option, option: Option) =>
  Object.entries(option).every(([key, value]) => isEqual(selected[key as keyof Option], value));

function SeveralChoices<Option extends object>({ dialog, params, title }: Props<Option>) {
  const [selectedOptions$] = useState(() => new ObservableValue([...(params.initialOptions ?? [])]));
  const selected = selectedOptions$.getValue();
  const isSelected = (option: Option) => selected.some(each => standsFor(each, option));

  dialog.setCloseHandler(({ isSubmit, reasonToClose, resolve, reject }) =>
    isSubmit || reasonToClose === 'clickOutside' ? resolve(selectedOptions$.getValue()) : reject(),
  );

  function onOptionClicked(option: Option) {
    if (!isSelected(option)) selectedOptions$.setValue([...selected, option]);
    else if (selected.length > 1 || params.allowEmptySelection)
      selectedOptions$.setValue(selected.filter(each => !standsFor(each, option)));
  }
  return (
    <Choices<Option>
      {...{ params, title }}
      isMultiple
      isSelected={option => isSelected(option!)}
      onClick={option => onOptionClicked(option!)}
      onEnter={() => void dialog.submit('submitShortcut')}
    />
  );
}

/** Several choices, in the order in which they were made. Enter or a click beside it confirms; only a cancel discards. */
export function VoxnikUiMultiSelectDialog<Option extends object>(
  params: MultiSelectDialogParams<Option>,
): DialogOpener<Option[]> {
  const title = params.titleTranslateId ? t(params.titleTranslateId) : (params.title ?? '');
  return createDialog<Option[]>({
    title,
    showHeader: voxnikIsOnMobilePhone,
    body: ({ dialog }) => <SeveralChoices dialog={dialog} params={params} title={title} />,
  });
}
