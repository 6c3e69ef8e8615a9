import { useLiveList } from '@/lists/data/useLiveRecord';
import { t } from '@/localization/t';
import type { List } from '@/shared/records/list';
import { createDialog } from '@/ui/dialogs/createDialog';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { getListAddons } from '../getListAddon';
import { getSettingsDialogForListAddon } from '../getSettingsDialogForListAddon';
import { AddonRows } from './AddonRows';

function ListAddons({ dialog, list: initial }: { dialog: DialogHandle; list: List }) {
  const list = useLiveList(dialog, initial);
  return (
    <AddonRows
      dialog={dialog}
      addons={getListAddons(list)}
      getSettingsDialog={addon => getSettingsDialogForListAddon(list, addon)}
    />
  );
}

/** What can be switched on for one list. */
export const VoxnikListAddonsDialog = ({ list }: { list: List }) =>
  createDialog({
    title: t('LIST_SETTINGS_DIALOG.TABS.ADDONS'),
    isForm: false,
    body: ({ dialog }) => <ListAddons dialog={dialog} list={list} />,
  });
