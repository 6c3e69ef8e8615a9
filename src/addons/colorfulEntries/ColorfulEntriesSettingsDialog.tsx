import { useState } from 'preact/hooks';
import { followFields } from '@/lists/elements/followFields';
import { t } from '@/localization/t';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import type { Element } from '@/shared/records/element';
import { VoxnikStore } from '@/shell/services';
import { useController } from '@/shell/useController';
import { createDialog } from '@/ui/dialogs/createDialog';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import type { ListAddonInput } from '../getSettingsDialogForListAddon';
import { AddonSettingsFrame, settingsDialogOptions, wantsKeeping } from '../settings/AddonSettingsFrame';
import { FieldChoiceRow } from '../settings/FieldChoiceRow';
import { saveListAddon, storedListAddonSettings } from '../settings/listAddonSettings';

function Settings({ dialog, list, addon, loaded }: ListAddonInput & { dialog: DialogHandle; loaded: Element[] }) {
  const fields$ = useController(followFields, { listId: list.id, loaded });
  const [stored] = useState(() => storedListAddonSettings<{ categoriesElementUuid?: string }>(list, addon));
  const [chosenUuid, setChosenUuid] = useState(stored?.categoriesElementUuid);
  const [isSaving, setSaving] = useState(false);
  const fields = fields$.getValue().filter(field => elementCategoryOf(field)?.name === 'Categories');
  const field = fields.find(({ uuid }) => uuid === chosenUuid) ?? fields[0];

  dialog.setCloseHandler(async request => {
    if (!wantsKeeping(request, addon, list)) return request.reject();
    if (!field && !addon.enabled) return;
    if (field && field.uuid !== stored?.categoriesElementUuid) {
      setSaving(true);
      await saveListAddon(list, addon, { categoriesElementUuid: field.uuid }, stored).finally(() => setSaving(false));
    }
    request.resolve();
  });

  return (
    <AddonSettingsFrame addon={addon} list={list} dialog={dialog} isSaving={isSaving} cannotSave={!field}>
      <VoxnikUiListSection>
        <VoxnikUiListRow kind="information" multiline title={t('LIST_ADD_ONS.COLORFUL_ENTRIES.DETAILS')} />
      </VoxnikUiListSection>
      <VoxnikUiListSection>
        <FieldChoiceRow
          title={t('ELEMENTCATEGORIES.CATEGORIES')}
          options={fields}
          field={field}
          onChange={chosen => setChosenUuid(chosen?.uuid)}
        />
      </VoxnikUiListSection>
    </AddonSettingsFrame>
  );
}

/** Which label gives an entry's card its colour. */
export const ColorfulEntriesSettingsDialog = ({ list, addon }: ListAddonInput) =>
  createDialog({
    ...settingsDialogOptions(addon),
    load: () => VoxnikStore().elements({ listId: list.id }).load(),
    body: ({ dialog, data }: { dialog: DialogHandle; data: Element[] }) => (
      <Settings dialog={dialog} list={list} addon={addon} loaded={data} />
    ),
  });
