import { SelectedEntriesLogic, type SelectedEntries } from '@/collection/bulk/SelectedEntriesLogic';
import { VoxnikSelectedEntriesActionSheet } from '@/collection/bulk/VoxnikSelectedEntriesActionSheet';
import { t } from '@/localization/t';
import type { List } from '@/shared/records/list';
import { NavigationBarParameterService, VoxnikMobileService } from '@/shell/services';
import { useBodyClass } from '@/shell/dom/useBodyClass';
import { useController } from '@/shell/useController';
import { Button } from '@/ui/buttons/Button';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { MenuButton } from '@/ui/menus/MenuButton';
import { hasMenuRow, isMenuRowAnswered } from '@/ui/menus/menuRows';
import { mayInList } from '@/ui/permissions/mayInList';
import { VoxnikTodosSortActionSheet } from './VoxnikTodosSortActionSheet';
import './VoxnikTodosMobileFooter.css';

interface Props {
  list: List;
  selection: SelectedEntries;
}

/** It keeps its place under a list that cannot be shared. */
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
  // Only hidden: the keyboard may be that of a dialog which one of its buttons has opened.
  const isKeyboardOpen = VoxnikMobileService.isProvided() && VoxnikMobileService().keyboardIsOpen$.getValue();
  useBodyClass(!!list && !isKeyboardOpen && 'voxnik-mobile-footer-is-visible');
  if (!list) return null;
  const Buttons = selection.selectionModeActive$.getValue() ? SelectionButtons : ListButtons;
  return (
    <footer class="voxnik-mobile-footer voxnik-panel" hidden={isKeyboardOpen}>
      <Buttons list={list} selection={selection} />
    </footer>
  );
}
