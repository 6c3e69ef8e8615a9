import type { ComponentChildren } from 'preact';
import type { InsertContext, TextApi } from '@/controls/richText/editorApis';
import { RichTextEditor } from '@/controls/richText/RichTextEditor';
import { t } from '@/localization/t';
import { Button } from '@/ui/buttons/Button';
import type { PageEdit } from './createPageEdit';

interface Props {
  edit: PageEdit;
  label: string;
  insertContext?: InsertContext;
  notice?: ComponentChildren;
}

/** Shown in place of a page while its text is edited. */
export function PageEditor({ edit, label, insertContext, notice }: Props) {
  const textApi: TextApi = {
    getText: () => edit.copy$.getValue()!.text,
    getTextType: () => edit.copy$.getValue()!.textType,
    setText: edit.setText,
    setTextType: edit.setTextType,
  };
  return (
    <div class="voxnik-wiki-view__editor">
      <header>
        <Button class="voxnik-textbutton" onClick={edit.reset}>
          {t('BUTTONS.CANCEL')}
        </Button>
        <Button kind="primary" onClick={() => void edit.accept()}>
          {t('BUTTONS.SAVE')}
        </Button>
      </header>
      {notice}
      <RichTextEditor showButtons {...{ label, textApi, insertContext }} />
    </div>
  );
}
