import { listAddons } from '@/shared/constants/addons';
import type { List } from '@/shared/records/list';
import { ApiRestClient, VoxnikStore, WorkspacesAndListsLiveCache } from '@/shell/services';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';
import { requireConnection } from '@/ui/dialogs/requireConnection';
import type { ListAddon } from '../getListAddon';

type Stored = Pick<ListAddon, 'key'>;

const newest = (list: List) => WorkspacesAndListsLiveCache().peekList({ id: list.id }) ?? list;

/** Null while the add-on is off. */
export const storedListAddonSettings = <Settings extends object>(list: List, { key }: Stored) =>
  (newest(list).settings[key] ?? null) as Settings | null;

/**
 * Any record under its key switches an add-on on, and null switches it off. Only this add-on's settings travel, so what
 * others have changed meanwhile stays. `from` is what an edit began with; without it, the settings as they stand.
 */
export async function saveListAddon(
  list: List,
  addon: Stored,
  settings: object | null,
  from: object | null = storedListAddonSettings(list, addon),
): Promise<void> {
  const of = (value: object | null) => ({ settings: { [addon.key]: value } });
  await dispatchAndExplain(
    VoxnikStore()
      .list(list)
      .update(of(settings), { from: of(from) }),
  );
}

/** Fails when it does not work. The task add-on and publishing are switched off by their own dialogs. */
export async function disableListAddon(list: List, addon: ListAddon): Promise<void> {
  if (addon.id === listAddons.THEMES.id) {
    await dispatchAndExplain(VoxnikStore().list(list).updateBackground({ backgroundId: null }));
  } else if (addon.id === listAddons.CALENDAR_SYNC.id) {
    requireConnection();
    await ApiRestClient()('DELETE lists/:listAllId/connections/calendar', { params: { listAllId: list.id } });
  } else await saveListAddon(list, addon, null);
}
