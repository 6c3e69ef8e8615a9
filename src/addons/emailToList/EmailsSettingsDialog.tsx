import { isEqual } from 'es-toolkit';
import { useState } from 'preact/hooks';
import { currentApp } from '@/lists/actions/currentApp';
import { entryNameOf } from '@/localization/entryNameOf';
import { t } from '@/localization/t';
import { listEmailAddress } from '@/platform/listEmailAddress';
import type { Element } from '@/shared/records/element';
import { ObservableValue } from '@/shell/ObservableValue';
import { AuthenticationService, VoxnikConfirmService, VoxnikStore } from '@/shell/services';
import { createDialog } from '@/ui/dialogs/createDialog';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { mayChangeAddons } from '../getListAddon';
import type { ListAddonInput } from '../getSettingsDialogForListAddon';
import { AddonSettingsFrame, settingsDialogOptions, wantsKeeping } from '../settings/AddonSettingsFrame';
import { CopyableText } from '../settings/CopyableText';
import { saveListAddon, storedListAddonSettings } from '../settings/listAddonSettings';
import { EmailExamplesDialog } from './EmailExamplesDialog';
import { EmailMappingsDialog } from './EmailMappingsDialog';
import { emailAddon, type EmailSettings, newEmailHash, withDefaultFields } from './emailSettings';

type Props = ListAddonInput & { dialog: DialogHandle; fields: readonly Element[] };

function Settings({ dialog, list, addon, fields }: Props) {
  const [stored] = useState(() => storedListAddonSettings<Partial<EmailSettings>>(list, emailAddon));
  const [settings$] = useState(
    () =>
      new ObservableValue<EmailSettings>({
        hash: stored?.hash ?? newEmailHash(),
        position: stored?.position ?? 'top',
        elementIds: withDefaultFields(stored?.elementIds ?? {}, fields, currentApp()),
      }),
  );
  const [isSaving, setSaving] = useState(false);
  const settings = settings$.getValue();
  const { hash, position } = settings;
  const creator = AuthenticationService().currentUser$.getValue()?.username ?? '';
  const entryName = entryNameOf({ list });

  dialog.setCloseHandler(async request => {
    if (!wantsKeeping(request, addon, list)) return request.reject();
    if (!isEqual(settings$.getValue(), stored)) {
      setSaving(true);
      await saveListAddon(list, emailAddon, settings$.getValue(), stored).finally(() => setSaving(false));
    }
    request.resolve();
  });

  async function generateNewEmail() {
    await VoxnikConfirmService().confirm({
      title: t('LIST_ADD_ONS.EMAIL_TO_LIST.GENERATE_NEW_EMAIL'),
      text: t('LIST_ADD_ONS.EMAIL_TO_LIST.GENERATE_NEW_EMAIL_CONFIRMATION'),
    });
    settings$.setValue({ ...settings$.getValue(), hash: newEmailHash() });
  }

  const placeRow = (place: EmailSettings['position'], title: string) => (
    <VoxnikUiListRow
      title={title}
      checked={position === place}
      onClick={() => settings$.setValue({ ...settings, position: place })}
    />
  );
  const nextPage = { containerKey: dialog.containerKey };
  const mayChange = mayChangeAddons(list);

  return (
    <AddonSettingsFrame addon={addon} list={list} dialog={dialog} isSaving={isSaving}>
      <VoxnikUiListSection>
        <VoxnikUiListRow
          kind="information"
          multiline
          title={`${t('LIST_ADD_ONS.EMAIL_TO_LIST.DETAILS')} ${t('LIST_ADD_ONS.EMAIL_TO_LIST.CLICK_SHOW_ASSIGNMENT_EXAMPLES')}`}
        />
      </VoxnikUiListSection>
      <VoxnikUiListSection>
        <VoxnikUiListRow
          title={<CopyableText label={t(addon.name)} text={listEmailAddress({ creator, listId: list.id, hash })} />}
        />
        {mayChange && (
          <VoxnikUiListRow
            kind="action"
            multiline
            title={t('LIST_ADD_ONS.EMAIL_TO_LIST.GENERATE_NEW_EMAIL')}
            onClick={() => generateNewEmail().catch(reportDialogFailure)}
          />
        )}
        <DialogToggle {...nextPage} open={() => EmailExamplesDialog({ list, hash })}>
          {toggle => (
            <VoxnikUiListRow {...toggle} title={t('LIST_ADD_ONS.EMAIL_TO_LIST.SHOW_ASSIGNMENT_EXAMPLES')} disclosure />
          )}
        </DialogToggle>
      </VoxnikUiListSection>
      {mayChange && (
        <VoxnikUiListSection
          header={t('LIST_ADD_ONS.EMAIL_TO_LIST.POSITION_HEADING')}
          footer={t('LIST_ADD_ONS.EMAIL_TO_LIST.POSITION_EXPLANATION', { entryName })}
        >
          {placeRow('top', t('LIST_ADD_ONS.EMAIL_TO_LIST.POSITION_TOP', { entryName }))}
          {placeRow('bottom', t('LIST_ADD_ONS.EMAIL_TO_LIST.POSITION_BOTTOM', { entryName }))}
        </VoxnikUiListSection>
      )}
      {mayChange && !currentApp().interfaces?.emailToList && (
        <VoxnikUiListSection footer={t('LIST_ADD_ONS.EMAIL_TO_LIST.ELEMENT_MAPPING_EXPLANATION')}>
          <DialogToggle {...nextPage} open={() => EmailMappingsDialog({ fields, settings$ })}>
            {toggle => (
              <VoxnikUiListRow {...toggle} title={t('LIST_ADD_ONS.EMAIL_TO_LIST.ELEMENT_MAPPING_HEADING')} disclosure />
            )}
          </DialogToggle>
        </VoxnikUiListSection>
      )}
    </AddonSettingsFrame>
  );
}

/** The address whose mails become entries of the list. */
export const EmailsSettingsDialog = ({ list, addon }: ListAddonInput) =>
  createDialog({
    ...settingsDialogOptions(addon),
    load: () => VoxnikStore().elements({ listId: list.id }).load(),
    body: ({ dialog, data }: { dialog: DialogHandle; data: Element[] }) => (
      <Settings dialog={dialog} list={list} addon={addon} fields={data} />
    ),
  });
