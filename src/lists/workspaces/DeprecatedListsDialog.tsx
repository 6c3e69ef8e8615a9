import { t } from '@/localization/t';
import type { List } from '@/shared/records/list';
import { AuthenticationService } from '@/shell/services';
import { useController } from '@/shell/useController';
import { Button } from '@/ui/buttons/Button';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { OfflineNotice } from '@/ui/dialogs/OfflineNotice';
import { Spinner } from '@/ui/icons/Spinner';
import { VoxnikListIcon } from '@/ui/icons/VoxnikListIcon';
import { ContentPlaceholder } from '@/ui/lists/ContentPlaceholder';
import { LoadFailure } from '@/ui/lists/LoadFailure';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { createArchivedLists } from './createArchivedLists';

const title = () => t('WORKSPACE_SETTINGS_DIALOG.TABS.DEPRECATED_LISTS');

function ArchivedLists({ workspaceId }: { workspaceId: number }) {
  const c = useController(createArchivedLists, { workspaceId });
  const lists = c.deprecatedLists$.getValue();
  /** Everybody in a shared folder sees its archive, but only a list's owner can restore or delete it. */
  const isOwn = (list: List) => list.created_by === AuthenticationService().requireUser().id;
  const error = c.loadError$.getValue();
  if (!lists) return error ? <LoadFailure error={error} onRetry={c.load} /> : <Spinner block />;
  if (lists.length === 0)
    return (
      <ContentPlaceholder icon="vx vx-archive" title={t('WORKSPACE_SETTINGS_DIALOG.DEPRECATED_LISTS_PLACEHOLDER')} />
    );

  return (
    <VoxnikUiList>
      <OfflineNotice />
      <VoxnikUiListSection>
        {lists.map(list => (
          <VoxnikUiListRow
            key={list.id}
            role="group"
            aria-label={list.name}
            left={<VoxnikListIcon list={list} />}
            title={list.name}
            right={
              c.listWithUpdateInProgress$.getValue()?.id === list.id ? (
                <Spinner />
              ) : (
                isOwn(list) && (
                  <>
                    <Button kind="link" size="small" onClick={() => c.restoreList(list)}>
                      {t('BUTTONS.RESTORE')}
                    </Button>
                    <Button size="small" class="voxnik-color-dangerzone" onClick={() => c.deleteList(list)}>
                      {t('BUTTONS.DELETE')}
                    </Button>
                  </>
                )
              )
            }
          />
        ))}
      </VoxnikUiListSection>
    </VoxnikUiList>
  );
}

export const DeprecatedListsDialog = ({ workspaceId }: { workspaceId: number }) =>
  createDialog({
    title: title(),
    body: () => (
      <DialogContent>
        <ArchivedLists workspaceId={workspaceId} />
      </DialogContent>
    ),
  });
