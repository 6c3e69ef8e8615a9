import { t } from '@/localization/t';
import { type EmailField, emailFields } from '@/shared/constants/addons';
import type { Element } from '@/shared/records/element';
import type { TextKey } from '@/shared/texts/TextKey';
import type { ObservableValue } from '@/shell/ObservableValue';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { FieldChoiceRow } from '../settings/FieldChoiceRow';
import { type EmailSettings, getPossibleElementsForEmailField } from './emailSettings';

const { SUBJECT, BODY, SENDER, ATTACHMENTS, DATE, ASSIGN_TO } = emailFields;

const rows: [EmailField, TextKey][] = [
  [SUBJECT, 'LIST_ADD_ONS.EMAIL_TO_LIST.EMAIL_FIELDS.SUBJECT'],
  [BODY, 'LIST_ADD_ONS.EMAIL_TO_LIST.EMAIL_FIELDS.BODY'],
  [SENDER, 'LIST_ADD_ONS.EMAIL_TO_LIST.EMAIL_FIELDS.SENDER'],
  [ATTACHMENTS, 'LIST_ADD_ONS.EMAIL_TO_LIST.EMAIL_FIELDS.ATTACHMENTS'],
  [DATE, 'LIST_ADD_ONS.EMAIL_TO_LIST.EMAIL_FIELDS.SENT_DATE'],
  [ASSIGN_TO, 'LIST_ADD_ONS.EMAIL_TO_LIST.EMAIL_FIELDS.ASSIGNED_USER'],
];

interface Params {
  fields: readonly Element[];
  /** Changed here, and saved with the page before this one. */
  settings$: ObservableValue<EmailSettings>;
}

function Mappings({ fields, settings$ }: Params) {
  const settings = settings$.getValue();
  const { elementIds } = settings;
  return (
    <DialogContent>
      <VoxnikUiList>
        <VoxnikUiListSection>
          <VoxnikUiListRow
            kind="information"
            multiline
            title={t('LIST_ADD_ONS.EMAIL_TO_LIST.EMAIL_FIELDS_EXPLANATION')}
          />
        </VoxnikUiListSection>
        <VoxnikUiListSection>
          {rows.map(([part, text]) => (
            <FieldChoiceRow
              key={part}
              title={t(text)}
              options={getPossibleElementsForEmailField(part, fields, elementIds)}
              field={fields.find(({ id }) => id === elementIds[part])}
              onChange={field =>
                settings$.setValue({ ...settings, elementIds: { ...elementIds, [part]: field?.id ?? null } })
              }
              nullable
            />
          ))}
        </VoxnikUiListSection>
      </VoxnikUiList>
    </DialogContent>
  );
}

/** Which field takes which part of a mail. */
export const EmailMappingsDialog = (params: Params) =>
  createDialog({
    title: t('LIST_ADD_ONS.EMAIL_TO_LIST.ELEMENT_MAPPING_HEADING'),
    body: () => <Mappings {...params} />,
  });
