import { FoldingSection, HeaderButton, HeaderButtons } from '@/lists/navigation/FoldingSection';
import { MOVE_TARGET } from '@/lists/navigation/moveTarget';
import { t } from '@/localization/t';
import type { List } from '@/shared/records/list';
import { VoxnikRecentListsService, WorkspacesAndListsLiveCache } from '@/shell/services';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { chooseMenuRow } from '@/ui/menus/menuRows';
import { GeneralListRow } from './GeneralListRow';

const buttons = (
  <HeaderButtons>
    <DialogToggle open={() => chooseMenuRow('recentListsSettings', {})}>
      {toggle => <HeaderButton icon="vx vx-options3" label={t('BUTTONS.SETTINGS')} {...toggle} />}
    </DialogToggle>
  </HeaderButtons>
);

export function RecentListsSection() {
  const { workspaces$, titleOf } = WorkspacesAndListsLiveCache();
  const lists = VoxnikRecentListsService().getRecentLists();
  if (lists.length === 0) return null;

  function nameFolderOf({ workspaceId }: List) {
    const folder = workspaces$.getValue().find(({ id }) => id === workspaceId);
    return folder ? titleOf(folder) : t('ERRORS.NOT_FOUND.NAME');
  }
  return (
    <FoldingSection
      sectionId="recent-lists"
      class="voxnik-navigation__recent-lists"
      header={t('USER_ADD_ONS.RECENT_LISTS.NAME')}
      headerRight={buttons}
    >
      {lists.map(list => (
        <GeneralListRow
          key={list.uuid}
          list={list}
          subTitle={nameFolderOf(list)}
          class={MOVE_TARGET}
          list-uuid={list.uuid}
        />
      ))}
    </FoldingSection>
  );
}
