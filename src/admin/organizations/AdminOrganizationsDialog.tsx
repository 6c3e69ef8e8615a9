/*
 * Shows the organizations with a search field above them and a footer that fetches more. One
 * controller from createOrganizationSearch holds the list, the total, the loading flag, the error
 * and the address, and both components read it while they render. A search empties the list and
 * loads from the start, while Load More adds to what is there. Each row links to the details route
 * of its organization.
 */
import { RouterService } from '@/shell/services';
import { useController } from '@/shell/useController';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { DialogFooter } from '@/ui/dialogs/DialogFooter';
import type { DialogProps } from '@/ui/dialogs/DialogHandle';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { Spinner } from '@/ui/icons/Spinner';
import { ContentPlaceholder } from '@/ui/lists/ContentPlaceholder';
import { LoadFailure } from '@/ui/lists/LoadFailure';
import { OfflineNotice } from '@/ui/dialogs/OfflineNotice';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { addressesOf } from './MemberRow';
import { createOrganizationSearch } from './createOrganizationSearch';
import { EmailSearch } from './EmailSearch';
import { staysUntil } from './staysUntil';

/**
 * The order of the checks decides what is seen. Loading comes first, so the spinner stands in for
 * the rows while a further page is fetched as well. The error is drawn only while the list is
 * empty; when a later page fails, the rows loaded before come back.
 */
function Found({ c }: { c: ReturnType<typeof createOrganizationSearch> }) {
  const organizations = c.organizations$.getValue();
  const error = c.error$.getValue();
  if (c.loading$.getValue()) return <Spinner block />;
  if (!organizations.length && error) return <LoadFailure error={error} onRetry={c.search} />;
  if (!organizations.length)
    return (
      <ContentPlaceholder
        title={c.email$.getValue() ? "Couldn't find any organization for that email." : 'No organizations'}
      />
    );
  return (
    <VoxnikUiListSection>
      {organizations.map(({ id, name, owner }) => (
        <VoxnikUiListRow
          key={id}
          title={name}
          subTitle={addressesOf(owner)}
          href={RouterService().href('admin.organizationDetails', { organizationId: String(id) })}
          disclosure
        />
      ))}
    </VoxnikUiListSection>
  );
}

function Organizations({ dialog }: DialogProps) {
  const c = useController(createOrganizationSearch);
  const { length } = c.organizations$.getValue();
  const total = c.total$.getValue();
  const isLoading = c.loading$.getValue();
  // With 40 of 95 organizations loaded the row can be clicked; at 95 of 95, or during a load, it
  // is disabled.
  const canLoadMore = !isLoading && length !== total;
  // The submit button leads to admin.summary, and a destroyed inline container rejects the dialog.
  // For other reasons this handler does nothing.
  dialog.setCloseHandler(staysUntil('admin.summary'));

  return (
    <>
      <DialogContent>
        <DialogHeader cancelButton={null} />
        <VoxnikUiList>
          <OfflineNotice />
          <EmailSearch email$={c.email$} isSearching={isLoading} onSearch={c.search} />
          <Found c={c} />
        </VoxnikUiList>
      </DialogContent>
      {length > 0 && (
        <DialogFooter>
          <VoxnikUiList look="plain">
            <VoxnikUiListSection>
              <VoxnikUiListRow
                kind="action"
                title="Load More"
                subTitle={`Loaded ${length} of ${total} organizations`}
                disabled={!canLoadMore}
                onClick={() => void (canLoadMore && c.loadMore())}
              />
            </VoxnikUiListSection>
          </VoxnikUiList>
        </DialogFooter>
      )}
    </>
  );
}

export const AdminOrganizationsDialog = () => createDialog({ title: 'Organizations', body: Organizations });
