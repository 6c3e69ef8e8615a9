import type { Organization, OrganizationVolume } from '@/shared/records/access';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { ApiRestClient } from '@/shell/services';

export interface VolumeParams {
  organization: Organization;
  appType: string;
}

export type VolumeDetails = ReturnType<typeof createVolumeDetails>;

/** What an organization holds, as it was when the dialog opened or the user last changed it. */
export function createVolumeDetails(scope: Scope, { organization, appType }: VolumeParams) {
  const volume$ = new ObservableValue<OrganizationVolume | null>(null);
  const error$ = new ObservableValue<unknown>(null);
  const begin = scope.newestOnly();

  async function load(): Promise<void> {
    const isNewest = begin();
    error$.setValue(null);
    try {
      const params = { organizationId: organization.id };
      const answer = await ApiRestClient()('GET organizations/:organizationId/volume-details', {
        params,
        query: { appType },
      });
      if (isNewest()) volume$.setValue(answer);
    } catch (error) {
      if (isNewest()) error$.setValue(error);
    }
  }

  void load();
  return { volume$: volume$.readOnly(), error$: error$.readOnly(), load };
}
