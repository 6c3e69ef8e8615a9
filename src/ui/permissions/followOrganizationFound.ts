import type { Organization } from '@/shared/records/access';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikOrganizationService } from '@/shell/services';

/** What a look-up of the organization service finds, and finds again after each change. Null until it is known. */
export function followOrganizationFound(scope: Scope, find: () => Promise<Organization | null>) {
  const organization$ = new ObservableValue<Organization | null>(null);
  const begin = scope.newestOnly();
  async function read() {
    const isNewest = begin();
    const found = await find();
    if (isNewest()) organization$.setValue(found);
  }
  scope.add(VoxnikOrganizationService().onChange(read));
  void read();
  return organization$.readOnly();
}
