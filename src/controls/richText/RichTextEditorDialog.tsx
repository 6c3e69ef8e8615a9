import { useState } from 'preact/hooks';
import { t } from '@/localization/t';
import { textTypes, type TextType } from '@/shared/constants/formats';
import { Button } from '@/ui/buttons/Button';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import type { TypedText } from '@/shared/text/TypedText';
import type { InsertContext, TextApi } from './editorApis';
import { preloadEditor, RichTextEditor } from './RichTextEditor';

export interface RichTextEditorData {
  title: string;
  text?: string | null;
  textType?: TextType | null;
  /** Not used here, but returned with the result. */
  defaultTextType?: TextType;
  onlyAcceptSubmitMultilineShortcut?: boolean;
  allowSwitchingTextType?: boolean;
  insertContext?: InsertContext;
  onChange?(typed: TypedText): void;
  /** Called before the dialog closes with a result. If it resolves with false, the dialog stays open. */
  save?(typed: TypedText): Promise<boolean>;
}

export type RichTextEditorResult = TypedText & { defaultTextType: TextType | undefined };

function Editing({ dialog, data }: { dialog: DialogHandle<RichTextEditorResult>; data: RichTextEditorData }) {
  const { title, defaultTextType, allowSwitchingTextType, insertContext } = data;
  const [typed] = useState<TypedText>({ text: data.text ?? '', textType: data.textType ?? textTypes.PLAIN });
  function change(changes: Partial<TypedText>) {
    Object.assign(typed, changes);
    data.onChange?.({ ...typed });
  }
  const textApi: TextApi = {
    getText: () => typed.text,
    setText: text => change({ text }),
    getTextType: () => typed.textType,
    setTextType: textType => change({ textType }),
  };

  dialog.setCloseHandler(async ({ isSubmit, reasonToClose, resolve, reject }) => {
    if (!isSubmit && reasonToClose !== 'clickOutside' && reasonToClose !== 'stateChange') return reject();
    if (!data.save || (await data.save({ ...typed }))) resolve({ ...typed, defaultTextType });
  });

  return (
    <DialogContent withoutScrollbar class="rich-text-editor-dialog__content">
      <DialogHeader
        submitButton={
          <Button kind="primary" onClick={() => void dialog.submit('submitButtonClicked')}>
            {t('BUTTONS.SAVE')}
          </Button>
        }
      />
      <RichTextEditor label={title} showButtons {...{ textApi, allowSwitchingTextType, insertContext }} />
    </DialogContent>
  );
}

/**
 * Edits a copy of a text. Only Cancel and Esc drop the changes. A click outside, the Back button and a change of the
 * address accept them.
 */
export const RichTextEditorDialog = (data: RichTextEditorData) =>
  createDialog<RichTextEditorResult, unknown>({
    title: data.title,
    dialogClassNames: [
      'voxnik-rich-text-dialog',
      'voxnik-ui-dialog--large',
      'voxnik-ui-dialog--full-height',
      'unselectable',
    ],
    onlyAcceptSubmitMultilineShortcut: data.onlyAcceptSubmitMultilineShortcut ?? true,
    backSubmits: true,
    load: () => preloadEditor(data.textType ?? textTypes.PLAIN),
    body: ({ dialog }) => <Editing dialog={dialog} data={data} />,
  });
