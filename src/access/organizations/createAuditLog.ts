import { uniqBy } from 'es-toolkit';
import type { Activity } from '@/shared/records/activity';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';

const PAGE_SIZE = 25;

/** What happened in an organization, the newest first, page by page. */
export function createAuditLog(scope: Scope, organizationId: number) {
  const activities$ = new ObservableValue<Activity[]>([]);
  const isLoading$ = new ObservableValue(false);
  const hasMore$ = new ObservableValue(false);
  const error$ = new ObservableValue<unknown>(null);
  // New events move known entries to the next page, where they are received again. So the next page begins at the
  // number of entries received, and not of those kept.
  let received = 0;

  async function loadMore(): Promise<void> {
    if (isLoading$.getValue()) return;
    isLoading$.setValue(true);
    error$.setValue(null);
    try {
      const { loadActivities } = VoxnikStore().organization({ id: organizationId });
      const { total, activities } = await loadActivities({ skip: received, limit: PAGE_SIZE });
      if (scope.isDestroyed) return;
      received += activities.length;
      hasMore$.setValue(activities.length > 0 && received < total);
      activities$.setValue(uniqBy([...activities$.getValue(), ...activities], ({ uuid }) => uuid));
    } catch (error) {
      error$.setValue(error);
    } finally {
      isLoading$.setValue(false);
    }
  }

  void loadMore();
  return { activities$, isLoading$, hasMore$, error$, loadMore };
}
