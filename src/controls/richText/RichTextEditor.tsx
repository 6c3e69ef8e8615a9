import { useEffect } from 'preact/hooks';
import { t } from '@/localization/t';
import type { TextType } from '@/shared/constants/formats';
import { lazyComponent } from '@/shell/components/lazyComponent';
import { loader } from '@/shell/loader';
import { useController } from '@/shell/useController';
import { Spinner } from '@/ui/icons/Spinner';
import { createRichTextEditor } from './createRichTextEditor';
import type { ButtonApi, InsertContext, TextApi } from './editorApis';
import { PlainEditor } from './PlainEditor';
import { RichTextToolbar } from './RichTextToolbar';
import './richText.css';
import './RichTextEditor.css';

const loaders = {
  plain: undefined,
  html: loader(() => import('./html/TextfieldHtml')),
  markdown: loader(() => import('./markdown/BrolixUiTextfieldMarkdown')),
};

const editors = {
  plain: PlainEditor,
  html: lazyComponent(loaders.html, module => module.TextfieldHtml, <Spinner block />),
  markdown: lazyComponent(loaders.markdown, module => module.BrolixUiTextfieldMarkdown, <Spinner block />),
};

/**
 * Loads the editor's code ahead of need, so that it is there when the person clicks and begins to type. Never rejects.
 */
export const preloadEditor = async (type: TextType): Promise<unknown> => loaders[type]?.quietly().catch(console.warn);

export interface RichTextEditorProps {
  /** Read only once. To edit another text, mount the editor anew. */
  textApi: TextApi;
  /** The label for screen readers. */
  label?: string;
  showButtons?: boolean;
  allowSwitchingTextType?: boolean;
  setButtonApi?(handed: { api: ButtonApi }): void;
  insertContext?: InsertContext;
}

/** Edits a text as plain text, HTML or Markdown. It stores nothing, and takes the focus when it is shown. */
export function RichTextEditor(props: RichTextEditorProps) {
  const { label = t('RICH_TEXT_EDITOR.INPUT_PLACEHOLDER'), allowSwitchingTextType = true } = props;
  const editor = useController(createRichTextEditor, props.textApi);
  const type = editor.textType$.getValue();
  const Editor = editors[type];
  // The person wants to type now, and is told if the code cannot come.
  useEffect(() => void loaders[type]?.().catch(() => {}), [type]);

  return (
    <div class="rich-text-editor">
      {props.showButtons && <RichTextToolbar {...{ editor, allowSwitchingTextType }} />}
      <div class="rich-text-editor__pane" voxnik-ui-drag-and-drop-scroll="y">
        <Editor
          key={type}
          label={label}
          initialValue={editor.getText()}
          onChange={editor.setText}
          insertContext={props.insertContext}
          initButtonApi={api => {
            editor.buttonApi$.setValue(api);
            props.setButtonApi?.({ api });
          }}
        />
      </div>
    </div>
  );
}
