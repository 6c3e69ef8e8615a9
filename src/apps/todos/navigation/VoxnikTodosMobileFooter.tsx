import { SelectedEntriesLogic, type SelectedEntries } from '@/collection/bulk/SelectedEntriesLogic';
import { VoxnikSelectedEntriesActionSheet } from '@/collection/bulk/VoxnikSelectedEntriesActionSheet';
import { MobileFooter } from '@/lists/navigation/MobileFooter';
import { t } from '@/localization/t';
import type { List } from '@/shared/records/list';
import { NavigationBarParameterService } from '@/shell/services';
import { useController } from '@/shell/useController';
import { Button } from '@/ui/buttons/Button';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { MenuButton } from '@/ui/menus/MenuButton';
import { hasMenuRow, isMenuRowAnswered } from '@/ui/menus/menuRows';
import { mayInList } from '@/ui/permissions/mayInList';
import { VoxnikTodosSortActionSheet } from './VoxnikTodosSortActionSheet';

interface Props {
  list: List;
  selection: SelectedEntries;
}

/** For a list that cannot be shared it is disabled, so that the other buttons keep their places. */
function ShareButton({ list }: { list: List }) {
  if (!isMenuRowAnswered('listAccess')) return null;
  const look = { icon: 'vx vx-members', children: t('USER_DROPDOWN.SHARE') };
  return hasMenuRow('listAccess', { list }) ? (
    <MenuButton name="listAccess" context={{ list }} {...look} />
  ) : (
    <Button disabled {...look} />
  );
}

function ListButtons({ list, selection }: Props) {
  return (
    <>
      <ShareButton list={list} />
      <VoxnikTodosSortActionSheet list={list} />
      <Button icon="vx vx-edit" onClick={() => selection.setSelectionModeActive(true)}>
        {t('ACTIVITIES.EDIT')}
      </Button>
    </>
  );
}

function SelectionButtons({ list, selection }: Props) {
  const disabled = selection.count$.getValue() === 0;
  const move = () => selection.getMoveEntriesDialog()?.open().catch(reportDialogFailure);
  return (
    <>
      {mayInList(list, 'deprecateListEntries') && (
        <>
          <Button icon="vx vx-move" disabled={disabled} aria-haspopup="dialog" onClick={move}>
            {t('WORKSPACES.MOVE_LIST_CONFIRM.MOVE')}
          </Button>
          <Button icon="vx vx-archive" disabled={disabled} onClick={selection.deprecateSelectedListEntries}>
            {t('BUTTONS.DEPRECATE')}
          </Button>
        </>
      )}
      <VoxnikSelectedEntriesActionSheet logic={selection}>
        {toggle => (
          <Button icon="vx vx-options6" disabled={disabled} {...toggle}>
            {t('MORE')}
          </Button>
        )}
      </VoxnikSelectedEntriesActionSheet>
      <Button icon="vx vx-check-ios" onClick={() => selection.setSelectionModeActive(false)}>
        {t('BUTTONS.DONE')}
      </Button>
    </>
  );
}

/** The buttons under an open list, where a thumb reaches them. */
export function VoxnikTodosMobileFooter() {
  const selection = useController(SelectedEntriesLogic);
  const { selectedList: list } = NavigationBarParameterService().getParams();
  if (!list) return null;
  const Buttons = selection.selectionModeActive$.getValue() ? SelectionButtons : ListButtons;
  return (
    <MobileFooter>
      <Buttons list={list} selection={selection} />
    </MobileFooter>
  );
}
