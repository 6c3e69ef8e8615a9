import { t } from '@/localization/t';
import type { List } from '@/shared/records/list';
import { useController } from '@/shell/useController';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { Spinner } from '@/ui/icons/Spinner';
import { ContentPlaceholder } from '@/ui/lists/ContentPlaceholder';
import { LoadFailure } from '@/ui/lists/LoadFailure';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { createListWebhooks } from './createListWebhooks';
import { ProviderDetailsDialog } from './ProviderDetailsDialog';

function Providers({ listId, containerKey }: { listId: number; containerKey: string }) {
  const c = useController(createListWebhooks, listId);
  const groups = c.groups$.getValue();
  const error = c.loadError$.getValue();
  if (!groups) return error ? <LoadFailure error={error} onRetry={c.load} /> : <Spinner block />;
  if (groups.length === 0)
    return <ContentPlaceholder icon="vx vx-link" title={t('LIST_SETTINGS_DIALOG.WEBHOOKS.NO_AVAILABLE_PROVIDERS')} />;

  return (
    <VoxnikUiList>
      <VoxnikUiListSection header={t('LIST_SETTINGS_DIALOG.WEBHOOKS.AVAILABLE_PROVIDERS')}>
        {groups.map(group => (
          <DialogToggle key={group.id} containerKey={containerKey} open={() => ProviderDetailsDialog(group, c)}>
            {toggle => (
              <VoxnikUiListRow
                {...toggle}
                icon={group.iconClassNames}
                title={group.name}
                right={c.remainingOf(group).length}
                disclosure
              />
            )}
          </DialogToggle>
        ))}
      </VoxnikUiListSection>
    </VoxnikUiList>
  );
}

/** The outside services that are told of what happens in a list. */
export const ListWebhooksDialog = ({ list }: { list: List }) =>
  createDialog({
    title: t('LIST_SETTINGS_DIALOG.WEBHOOKS.TITLE'),
    body: ({ dialog }) => (
      <DialogContent>
        <Providers listId={list.id} containerKey={dialog.containerKey} />
      </DialogContent>
    ),
  });
