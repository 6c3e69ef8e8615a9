import { createContext } from 'preact';
import { useContext } from 'preact/hooks';
import { ListActionsService } from '@/lists/actions/ListActionsService';
import { LinkToList, type ListRowProps } from '@/lists/navigation/NavigationRow';
import { t } from '@/localization/t';
import { FormattedText } from '@/platform/FormattedText';
import { goToListState } from '@/platform/url/routeTargets';
import type { List } from '@/shared/records/list';
import { appConfig } from '@/shell/appConfig';
import { NavigationBarParameterService } from '@/shell/services';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { SwipeButton, VoxnikUiSwipeMenu } from '@/ui/drag/VoxnikUiSwipeMenu';
import { Spinner } from '@/ui/icons/Spinner';
import { VoxnikListIcon } from '@/ui/icons/VoxnikListIcon';
import { chooseMenuRow, hasMenuRow, menuRows } from '@/ui/menus/menuRows';
import { NotificationCount } from '@/ui/notifications/NotificationCount';
import { mayInList } from '@/ui/permissions/mayInList';

/** What is typed in the panel's search. */
export const Query = createContext('');

function MenuSwipeButton({ name, list }: { name: 'listSettings' | 'addEntry' | 'listAccess'; list: List }) {
  if (!hasMenuRow(name, { list })) return null;
  const { icon, text } = menuRows[name];
  return (
    <DialogToggle useAsMaster={name === 'listSettings'} open={() => chooseMenuRow(name, { list })}>
      {toggle => (
        <SwipeButton icon={icon} label={t(text)} kind={name === 'addEntry' ? 'action' : undefined} {...toggle} />
      )}
    </DialogToggle>
  );
}

const ListSwipeMenu = ({ list }: { list: List }) => (
  <VoxnikUiSwipeMenu
    left={
      <>
        <MenuSwipeButton name="listSettings" list={list} />
        {mayInList(list, 'createListEntries') && <MenuSwipeButton name="addEntry" list={list} />}
      </>
    }
    right={
      appConfig.get('canListBeDeprecated')({ list }) && mayInList(list, 'deprecateList') ? (
        <SwipeButton
          kind="destructive-action"
          icon="vx vx-archive"
          label={t('BUTTONS.DEPRECATE')}
          onClick={() => ListActionsService.deprecateList(list).catch(reportDialogFailure)}
        />
      ) : (
        <MenuSwipeButton name="listAccess" list={list} />
      )
    }
  />
);

/** A list with its new notifications. A click on the open one loads it anew. */
export function GeneralListRow(row: ListRowProps) {
  const { list } = row;

  function reloadIfOpen(event: MouseEvent) {
    if (NavigationBarParameterService().getParams().selectedList?.id !== list.id) return;
    event.preventDefault();
    void goToListState({ listShortId: list.shortId, listName: list.name, options: { reload: true } });
  }

  return (
    <LinkToList
      left={list.isBuilding ? <Spinner /> : <VoxnikListIcon list={list} />}
      title={<FormattedText text={list.name} searchWords={useContext(Query)} />}
      right={list.id ? <NotificationCount listId={list.id} /> : undefined}
      swipe={!list.isBuilding && <ListSwipeMenu list={list} />}
      onClick={list.shortId ? reloadIfOpen : undefined}
      {...row}
    />
  );
}
