import type { Organization } from '@/shared/records/access';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikOrganizationService } from '@/shell/services';

/**
 * The user's own organization with its details, read again after each change. When that fails, the old details stay.
 */
export function followOrganization(scope: Scope, known: Organization) {
  const organizations = VoxnikOrganizationService();
  const organization$ = new ObservableValue(known);
  const begin = scope.newestOnly();
  function read() {
    const isNewest = begin();
    organizations
      .getOrganizationDetails()
      .then(details => isNewest() && organization$.setValue(details))
      .catch(console.warn);
  }
  scope.add(organizations.onChange(read));
  read();
  return organization$.readOnly();
}
