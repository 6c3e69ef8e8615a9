import { t } from '@/localization/t';
import { urlOfApp } from '@/platform/url/hosts';
import { openInApp } from '@/platform/url/openInApp';
import { getListHref } from '@/platform/url/routeTargets';
import { apps, type App } from '@/shared/constants/apps';
import type { List } from '@/shared/records/list';
import { RouterService } from '@/shell/services';
import { Button } from '@/ui/buttons/Button';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { mayInList } from '@/ui/permissions/mayInList';
import { currentApp, nameOfApp, tagsOfApp } from '../actions/currentApp';
import { ListActionsService } from '../actions/ListActionsService';
import { useLiveList } from '../data/useLiveRecord';

type Connection = { list: List; app: App };

/** The other app asks by itself whether to connect a list that it does not know. */
const openListInApp = ({ list, app }: Connection) =>
  openInApp(getListHref({ listShortId: list.shortId, listName: list.name, absolute: true }), app);

const removeListFromApp = (connection: Connection) =>
  ListActionsService.removeListFromApp(connection)
    .then(() => RouterService().go('index'))
    .catch(reportDialogFailure);

function AppRow({ list, app }: Connection) {
  const tags = tagsOfApp(list, app);
  const isConnected = tags.length > 0;
  const isOwner = tags.some(tag => tag.isOwner);
  const state = isOwner ? 'OWNER' : isConnected ? 'IS_CONNECTED' : 'IS_NOT_CONNECTED';
  const isRunning = app === currentApp();
  return (
    <VoxnikUiListRow
      role="group"
      aria-label={nameOfApp(app)}
      icon={app.iconClassNames}
      title={nameOfApp(app)}
      subTitle={t(`UNIVERSE.RESOURCE_${state}`)}
      right={
        isRunning
          ? isConnected &&
            !isOwner &&
            mayInList(list, 'updateList') && (
              <Button kind="danger" size="small" onClick={() => removeListFromApp({ list, app })}>
                {t('BUTTONS.DISCONNECT')}
              </Button>
            )
          : urlOfApp(app) && (
              <Button kind="primary" size="small" onClick={() => openListInApp({ list, app })}>
                {t(isConnected ? 'BUTTONS.OPEN' : 'BUTTONS.CONNECT')}
              </Button>
            )
      }
    />
  );
}

function ListApps({ dialog, list: initial }: { dialog: DialogHandle; list: List }) {
  const list = useLiveList(dialog, initial);
  return (
    <DialogContent>
      <VoxnikUiList>
        <VoxnikUiListSection>
          <VoxnikUiListRow kind="information" multiline title={t('UNIVERSE.CONNECT_RESOURCE_EXPLANATION')} />
        </VoxnikUiListSection>
        <VoxnikUiListSection>
          <AppRow list={list} app={apps.base} />
          <AppRow list={list} app={apps.todos} />
        </VoxnikUiListSection>
      </VoxnikUiList>
    </DialogContent>
  );
}

/** Which apps show a list, with the way into the other one and out of this one. */
export const ListAppsDialog = ({ list }: { list: List }) =>
  createDialog({ title: t('UNIVERSE.TITLE'), body: ({ dialog }) => <ListApps dialog={dialog} list={list} /> });
