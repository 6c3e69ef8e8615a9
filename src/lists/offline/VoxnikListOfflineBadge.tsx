import { dateLocaleHumanized } from '@/localization/dateLocale';
import { t } from '@/localization/t';
import { appConfig } from '@/shell/appConfig';
import { useIsOnline } from '@/shell/device/useIsOnline';
import { useController } from '@/shell/useController';
import { Button } from '@/ui/buttons/Button';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { Spinner } from '@/ui/icons/Spinner';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { createOfflineCopy, type OfflineCopy } from './createOfflineCopy';
import './VoxnikListOfflineBadge.css';

function describe({ state$ }: OfflineCopy): string | undefined {
  const state = state$.getValue();
  if (state?.hasFailed) return t('LISTS.ERRORS.SYNC_FAILED');
  if (state?.isAvailableOffline) return t('LIST_OFFLINE_BADGE.AVAILABLE_OFFLINE');
  if (state?.isSynchronizing) return t('LIST_OFFLINE_BADGE.DOWNLOAD_IN_PORGRESS');
}

function Details({ copy }: { copy: OfflineCopy }) {
  const { hasFailed, isSynchronizing, lastCompletedAt } = copy.state$.getValue() ?? {};
  const isOnline = useIsOnline();
  const lastSync = lastCompletedAt && `${t('LIST_OFFLINE_BADGE.LAST_SYNC')} ${dateLocaleHumanized(lastCompletedAt)}`;
  return (
    <DialogContent>
      <VoxnikUiList>
        <VoxnikUiListSection footer={hasFailed && lastSync}>
          <VoxnikUiListRow role="status" kind={hasFailed ? 'error' : 'information'} multiline title={describe(copy)} />
          <VoxnikUiListRow
            kind="action"
            title={t(hasFailed ? 'BUTTONS.RETRY' : 'LIST_OFFLINE_BADGE.SYNC_NOW')}
            subTitle={!isOnline && t('ACTION_FAILED_DIALOG.FEATURE_NOT_AVAILABLE_OFFLINE')}
            disabled={!isOnline}
            right={isSynchronizing && <Spinner />}
            // A failure shows in the row above.
            onClick={() => isOnline && copy.triggerSync().catch(console.warn)}
          />
          {!hasFailed && (
            <VoxnikUiListRow
              kind="destructive-action"
              title={t('BUTTONS.DISABLE')}
              right={copy.isDeactivating$.getValue() && <Spinner />}
              onClick={() => copy.deactivateListSync().catch(reportDialogFailure)}
            />
          )}
        </VoxnikUiListSection>
      </VoxnikUiList>
    </DialogContent>
  );
}

function Badge({ listId }: { listId: number }) {
  const copy = useController(createOfflineCopy, listId);
  const description = describe(copy);
  if (!description) return null;
  const { hasFailed, isSynchronizing } = copy.state$.getValue()!;
  const title = t('LIST_OFFLINE_BADGE.HEADING');
  return (
    <DialogToggle mode="dropdown" title={title} body={() => <Details copy={copy} />}>
      {toggle => (
        <Button
          class={`voxnik-list-offline-badge--${hasFailed ? 'failed' : isSynchronizing ? 'running' : 'available'}`}
          icon="vx vx-download"
          label={title}
          aria-description={description}
          {...toggle}
        />
      )}
    </DialogToggle>
  );
}

/** The state of a list's offline copy, in a flavour that keeps only chosen lists offline. */
export const VoxnikListOfflineBadge = ({ listId }: { listId: number }) =>
  appConfig.get('offlineFirst') ? null : <Badge key={listId} listId={listId} />;
