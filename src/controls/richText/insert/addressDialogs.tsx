import { useState } from 'preact/hooks';
import { t } from '@/localization/t';
import type { TextKey } from '@/shared/texts/TextKey';
import { ObservableValue } from '@/shell/ObservableValue';
import { Button } from '@/ui/buttons/Button';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { stayOpen, type DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { VoxnikUiInput, type VoxnikUiInputProps } from '@/ui/fields/VoxnikUiInput';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';

export interface InsertRecord {
  linkName: string;
  linkUrl: string;
  isImage?: boolean;
}

interface Form {
  urlLabel: TextKey;
  name?: { label: TextKey; placeholder: TextKey; initial: string; isAddressWhenEmpty?: boolean };
}

function AddressForm({ dialog, urlLabel, name }: Form & { dialog: DialogHandle<InsertRecord> }) {
  const [[linkUrl$, linkName$]] = useState(
    () => [new ObservableValue(''), new ObservableValue(name?.initial ?? '')] as const,
  );
  dialog.onSubmit(() => {
    const linkUrl = linkUrl$.getValue().trim();
    return linkUrl
      ? { linkUrl, linkName: linkName$.getValue() || (name?.isAddressWhenEmpty ? linkUrl : '') }
      : stayOpen;
  });

  const field = (label: TextKey, input: VoxnikUiInputProps) => (
    <VoxnikUiListSection header={t(label)}>
      <VoxnikUiListRow
        tag="label"
        title={
          <VoxnikUiInput
            aria-label={t(label)}
            spellcheck={false}
            autocomplete="off"
            onEnter={(_, event) => {
              // Submitting returns the focus to the text, where this Enter would otherwise insert a line break.
              event.preventDefault();
              void dialog.submit('submitShortcut');
            }}
            {...input}
          />
        }
      />
    </VoxnikUiListSection>
  );

  return (
    <DialogContent>
      <DialogHeader
        submitButton={
          <Button
            kind="primary"
            disabled={!linkUrl$.getValue().trim()}
            onClick={() => void dialog.submit('submitButtonClicked')}
          >
            {t('BUTTONS.INSERT')}
          </Button>
        }
      />
      <VoxnikUiList>
        {field(urlLabel, {
          model: linkUrl$,
          placeholder: t('RICH_TEXT_EDITOR.ADD_LINK.URL_PLACEHOLDER'),
          inputmode: 'url',
          autocapitalize: 'off',
          autofocus: { onMobile: true },
        })}
        {name && field(name.label, { model: linkName$, placeholder: t(name.placeholder) })}
      </VoxnikUiList>
    </DialogContent>
  );
}

const AddressDialog = (title: TextKey, form: Form) =>
  createDialog<InsertRecord>({
    title: t(title),
    dialogClassNames: ['rich-text-insert-dialog'],
    body: ({ dialog }) => <AddressForm dialog={dialog} {...form} />,
  });

export const RichTextAddLinkDialog = ({ selectedText }: { selectedText: string }) =>
  AddressDialog('RICH_TEXT_EDITOR.ADD_LINK.HEADING', {
    urlLabel: 'RICH_TEXT_EDITOR.ADD_LINK.URL_LABEL',
    name: {
      label: 'RICH_TEXT_EDITOR.ADD_LINK.NAME_LABEL',
      placeholder: 'RICH_TEXT_EDITOR.ADD_LINK.NAME_PLACEHOLDER',
      initial: selectedText,
      isAddressWhenEmpty: true,
    },
  });

export const RichTextAddImageDialog = ({ selectedText }: { selectedText: string }) =>
  AddressDialog('RICH_TEXT_EDITOR.ADD_IMAGE.HEADING', {
    urlLabel: 'RICH_TEXT_EDITOR.ADD_IMAGE.URL_LABEL',
    name: {
      label: 'RICH_TEXT_EDITOR.ADD_IMAGE.NAME_LABEL',
      placeholder: 'RICH_TEXT_EDITOR.ADD_IMAGE.NAME_PLACEHOLDER',
      initial: selectedText,
    },
  });

export const RichTextEmbedExternalLinkDialog = () =>
  AddressDialog('RICH_TEXT_EDITOR.EMBED_EXTERNAL_LINK.HEADING', { urlLabel: 'RICH_TEXT_EDITOR.ADD_LINK.URL_LABEL' });
