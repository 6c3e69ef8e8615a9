import { useState } from 'preact/hooks';
import { t } from '@/localization/t';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import type { Element } from '@/shared/records/element';
import { textLimits } from '@/shared/text/textLimits';
import { Button } from '@/ui/buttons/Button';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { InputRow } from './InputRow';
import { SwitchRow } from './SwitchRow';

interface CopyOptions {
  newElementParams: { name: string };
  copyEntryValues: boolean;
}

function Options({ dialog, field }: { dialog: DialogHandle<CopyOptions>; field: Element }) {
  const [name, setName] = useState(field.name);
  const [copyEntryValues, setCopyEntryValues] = useState(false);
  const submit = () => void dialog.submit('submitButtonClicked');
  dialog.onSubmit(() => ({ newElementParams: { name }, copyEntryValues }));
  return (
    <DialogContent>
      <DialogHeader
        submitButton={
          <Button kind="primary" onClick={submit}>
            {t('DETAILS_VIEW.ELEMENT_ACTIONS.DUPLICATE')}
          </Button>
        }
      />
      <VoxnikUiList>
        <VoxnikUiListSection header={t('ELEMENT_SETTINGS.NAME')}>
          <InputRow
            aria-label={t('ELEMENT_SETTINGS.NAME')}
            placeholder={t('ELEMENT_SETTINGS.NAME_PLACEHOLDER')}
            maxLength={textLimits.name}
            autofocus={{ selectText: true }}
            value={name}
            onChange={setName}
            onEnter={submit}
          />
        </VoxnikUiListSection>
        <VoxnikUiListSection>
          <SwitchRow
            title={t('COPY_ELEMENT_DIALOG.COPY_ENTRY_VALUES')}
            value={copyEntryValues}
            disabled={['Formula', 'Files'].includes(elementCategoryOf(field)!.name)}
            onChange={setCopyEntryValues}
          />
        </VoxnikUiListSection>
      </VoxnikUiList>
    </DialogContent>
  );
}

export const CopyElementDialog = (field: Element) =>
  createDialog<CopyOptions>({
    title: t('COPY_ELEMENT_DIALOG.DUPLICATE_ELEMENT', { elementName: field.name }),
    dialogClassNames: ['voxnik-ui-dialog--small'],
    body: ({ dialog }) => <Options dialog={dialog} field={field} />,
  });
