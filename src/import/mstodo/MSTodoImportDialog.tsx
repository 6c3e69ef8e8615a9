import { popupSize } from '@/accounts/connections/outsideAccess';
import { ListModelService } from '@/lists/data/ListModelService';
import { t } from '@/localization/t';
import { parseUrl } from '@/platform/url/parseUrl';
import { getAbsolutePath } from '@/platform/url/serverUrls';
import { describedError } from '@/shared/constants/errorCodes';
import type { List, Workspace } from '@/shared/records/list';
import type { MsTodoGroup } from '@/shared/requests/integrationRequests';
import { newUuid } from '@/shared/uuid';
import { globals } from '@/shell/globals';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { ApiRestClient, VoxnikMobileService, VoxnikStore } from '@/shell/services';
import { useController } from '@/shell/useController';
import { Button } from '@/ui/buttons/Button';
import { createDialog, type DialogOpener } from '@/ui/dialogs/createDialog';
import { DialogClosed } from '@/ui/dialogs/DialogClosed';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { stayOpen, type DialogProps } from '@/ui/dialogs/DialogHandle';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { requireConnection } from '@/ui/dialogs/requireConnection';
import { Spinner } from '@/ui/icons/Spinner';
import { ContentPlaceholder } from '@/ui/lists/ContentPlaceholder';
import { LoadFailure } from '@/ui/lists/LoadFailure';
import { openPostMessagePopup } from '@/ui/popups/openPostMessagePopup';
import { ListChoice } from '../ListChoice';
import { VoxnikListImporters } from '../listImporters';

type Into = { workspace?: Workspace };
type Imported = List[] | Workspace[];

const connectingFailed = () => describedError('BAD_REQUEST', t('MS_TODO_IMPORT.CONNECTING_FAILED'));

const signInInPopup = () =>
  openPostMessagePopup({
    ...popupSize,
    url: getAbsolutePath('/api/v1/users/me/oauth/mstodo'),
    popupName: 'Microsoft To Do',
    origin: new URL(globals.serverUrl).origin,
  });

/** Another app could read the link that leads back into ours. What it contains is of use to this session only. */
async function signInOnPhone(): Promise<string> {
  const phone = VoxnikMobileService();
  const returnUrl = `${phone.getCustomUrlScheme()}:///integrations/mstodo`;
  const { url } = await ApiRestClient()('POST imports/mstodo/sign-ins', { body: { returnUrl } });
  const { state = '', code = '' } = parseUrl(await phone.openReturningPage(url, returnUrl)).params;
  return (await ApiRestClient()('POST imports/mstodo/tokens', { body: { state, code } })).token;
}

/** The server signs the person in, and gives this page a substitute for the token, which works for an hour. */
async function getAccessToken(): Promise<string> {
  requireConnection();
  const token = await (globals.isMobileApp ? signInOnPhone() : signInInPopup()).catch(console.warn);
  if (typeof token === 'string' && token) return token;
  reportDialogFailure(connectingFailed());
  throw new DialogClosed();
}

function createMicrosoftImport(scope: Scope, { workspace, token }: Into & { token: string }) {
  const groups$ = new ObservableValue<readonly MsTodoGroup[] | null>(null);
  const error$ = new ObservableValue<unknown>(null);
  const selectedFolders$ = new ObservableValue<ReadonlySet<string | number>>(new Set());
  const excludeCompletedTasks$ = new ObservableValue(true);
  const begin = scope.newestOnly();

  async function load() {
    const isNewest = begin();
    error$.setValue(null);
    try {
      const groups = await ApiRestClient()('GET imports/mstodo/data', { query: { token } });
      if (isNewest()) groups$.setValue(groups);
    } catch (error) {
      console.warn(error);
      if (isNewest()) error$.setValue(connectingFailed());
    }
  }
  void load();

  function send(): Promise<Imported> {
    const groups = groups$.getValue() ?? [];
    const selected = selectedFolders$.getValue();
    const options = { token, includeCompletedTasks: !excludeCompletedTasks$.getValue() };
    if (workspace) {
      const all = groups.flatMap(({ folders }) => folders);
      const folders = [...selected].flatMap(id => all.filter(folder => folder.id === id));
      return ListModelService.importMSTodoFolders(workspace.shortId, {
        ...options,
        folders: folders.map(folder => ({ ...folder, uuid: newUuid() })),
      });
    }
    const chosen = groups
      .map(group => ({ ...group, uuid: newUuid(), folders: group.folders.filter(({ id }) => selected.has(id)) }))
      .filter(({ folders }) => folders.length > 0);
    return ListModelService.importMSTodoGroups({ ...options, groups: chosen });
  }

  return {
    groups$: groups$.readOnly(),
    error$: error$.readOnly(),
    selectedFolders$,
    excludeCompletedTasks$,
    load,
    async importFolders(): Promise<Imported> {
      requireConnection();
      const made = await send();
      await VoxnikStore().syncWorkspacesWithLists();
      return made;
    },
  };
}

function Import({ dialog, data: token, workspace }: DialogProps<Imported, string> & Into) {
  const c = useController(createMicrosoftImport, { workspace, token });
  const groups = c.groups$.getValue();
  const error = c.error$.getValue();
  const selected = c.selectedFolders$.getValue();
  dialog.onSubmit(() => (selected.size ? c.importFolders() : stayOpen));

  return (
    <>
      <DialogHeader
        submitButton={
          <Button kind="primary" disabled={!selected.size} onClick={() => void dialog.submit('voxnik-mstodo-import')}>
            {t('BUTTONS.IMPORT')}
          </Button>
        }
      />
      <DialogContent>
        {error ? (
          <LoadFailure error={error} onRetry={c.load} />
        ) : !groups ? (
          <Spinner block />
        ) : groups.length === 0 ? (
          <ContentPlaceholder icon="vx vx-favorites-o" title={t('MS_TODO_IMPORT.NO_LISTS')} />
        ) : (
          <ListChoice
            folders={groups.map(({ id, name, folders }) => ({
              id,
              name,
              lists: folders.map(folder => ({ ...folder, iconClassNames: 'vx vx-enumeration' })),
            }))}
            selected={selected}
            onSelect={folders => c.selectedFolders$.setValue(folders)}
            excludeCompletedTasks={c.excludeCompletedTasks$.getValue()}
            onExcludeCompletedTasks={isOn => c.excludeCompletedTasks$.setValue(isOn)}
          />
        )}
      </DialogContent>
    </>
  );
}

/** Opens once the person has signed in there. The lists go into the workspace or, without one, into a new folder. */
export const MSTodoImportDialog = ({ workspace }: Into): DialogOpener<Imported> =>
  createDialog<Imported, string>({
    title: VoxnikListImporters.MS_TODO.name,
    isWizard: true,
    load: getAccessToken,
    body: props => <Import {...props} workspace={workspace} />,
  });
