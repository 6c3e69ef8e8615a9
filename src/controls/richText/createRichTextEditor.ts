import { t } from '@/localization/t';
import { textTypes, type TextType } from '@/shared/constants/formats';
import { loader } from '@/shell/loader';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikConfirmService } from '@/shell/services';
import { getTextTypeOptions } from '../text/textTypeOptions';
import type { ButtonApi, TextApi } from './editorApis';

const loadConversion = loader(() => import('../text/convertRichText'));

function confirmSwitch(...types: [from: TextType, to: TextType]) {
  const [fromMode, toMode] = types.map(type => getTextTypeOptions().find(each => each.type === type)?.displayString);
  return VoxnikConfirmService().confirm({
    title: t('RICH_TEXT_EDITOR.CONFIRM_MODE_SWITCH.TITLE'),
    text: t('RICH_TEXT_EDITOR.CONFIRM_MODE_SWITCH.INSTRUCTIONS', { fromMode, toMode }),
    okButtonText: t('RICH_TEXT_EDITOR.CONFIRM_MODE_SWITCH.CONFIRM_BUTTON'),
    okButtonClass: 'voxnik-button-danger',
  });
}

/**
 * Knows the type of the text, and so which editor is shown, and converts the text when the person chooses another type.
 */
export function createRichTextEditor(scope: Scope, textApi: TextApi) {
  let text = textApi.getText();
  const textType$ = new ObservableValue(textApi.getTextType());
  const buttonApi$ = new ObservableValue<ButtonApi | undefined>(undefined);
  const isSourceModeShown$ = new ObservableValue(false);

  function setText(changed: string) {
    if (changed !== text) textApi.setText((text = changed));
  }

  return {
    textType$: textType$.readOnly(),
    isSourceModeShown$: isSourceModeShown$.readOnly(),
    buttonApi$,
    getText: () => text,
    setText,

    /** Rejects with `DialogClosed` when the person declines the conversion. */
    async switchTextType(to: TextType) {
      const from = textType$.getValue();
      if (to === from) return;
      if (from !== textTypes.PLAIN && text) await confirmSwitch(from, to);
      const { convertRichText } = await loadConversion();
      if (scope.isDestroyed || textType$.getValue() !== from) return;
      setText(convertRichText(text, from, to));
      textApi.setTextType(to);
      buttonApi$.setValue(undefined);
      isSourceModeShown$.setValue(false);
      textType$.setValue(to);
    },

    toggleSourceMode() {
      const api = buttonApi$.getValue();
      if (!api?.source) return;
      api.source();
      isSourceModeShown$.setValue(!isSourceModeShown$.getValue());
    },
  };
}

export type RichTextEditorController = ReturnType<typeof createRichTextEditor>;
