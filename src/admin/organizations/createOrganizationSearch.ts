import { uniqBy } from 'es-toolkit';
import { sessionStore } from '@/shell/device/storage';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { AdminOrganizationService, type FoundOrganization } from './AdminOrganizationService';

const KEY = 'voxnik-admin-email-query';

/**
 * Finds organizations by the address of a member, page by page. The window remembers the address for the next visit.
 */
export function createOrganizationSearch(scope: Scope) {
  const organizations$ = new ObservableValue<readonly FoundOrganization[]>([]);
  const total$ = new ObservableValue(0);
  const loading$ = new ObservableValue(false);
  const error$ = new ObservableValue<unknown>(undefined);
  const email$ = new ObservableValue(sessionStore.getItem(KEY) ?? '');
  scope.add(email$.onChange(email => sessionStore.setItem(KEY, email)));

  async function load() {
    if (loading$.getValue()) return;
    loading$.setValue(true);
    error$.setValue(undefined);
    const listed = organizations$.getValue();
    const email = email$.getValue();
    try {
      const answer = await AdminOrganizationService.getOrganizations({ skip: listed.length, ...(email && { email }) });
      total$.setValue(answer.total);
      // An organization that was founded meanwhile moves the others on by one place, so the next page may repeat one.
      organizations$.setValue(uniqBy([...listed, ...answer.organizations], ({ id }) => id));
    } catch (error) {
      console.error(error);
      error$.setValue(error);
    } finally {
      loading$.setValue(false);
    }
  }

  void load();
  return {
    organizations$: organizations$.readOnly(),
    total$: total$.readOnly(),
    loading$: loading$.readOnly(),
    error$: error$.readOnly(),
    email$,
    loadMore: load,
    search() {
      if (loading$.getValue()) return;
      organizations$.setValue([]);
      void load();
    },
  };
}
