/*
 * Answers which organization holds a workspace or list, or belongs to the user, from one cached
 * load shared by all look-ups. A change event starts a fresh load, and listeners are told once its
 * answer is stored. The remaining methods send requests straight to the REST client and leave the
 * cache alone.
 */
import { t } from '@/localization/t';
import { ChangeCallbackMixin } from '@/shared/ChangeCallbackMixin';
import { eventBus } from '@/shared/eventBus';
import type {
  Organization,
  OrganizationFlags,
  OrganizationGroup,
  Organizations,
  SamlSettings,
} from '@/shared/records/access';
import type { Scope } from '@/shell/Scope';
import { ApiRestClient, AuthenticationService, VoxnikStore } from '@/shell/services';

export type OrganizationLookups = ReturnType<typeof createOrganizations>;

interface InOrganization {
  organizationId: number;
}

/**
 * Which organization holds what. No look-up fails: after a failed load it answers from what was known, or null.
 * A setting that is changed here shows once the server has told every member's devices to read it.
 */
export function createOrganizations(scope: Scope) {
  const { onChange, triggerChange } = ChangeCallbackMixin();
  const begin = scope.newestOnly();
  let known: Organizations | undefined;
  let request: Promise<void> | undefined;

  // Failures are turned into undefined, so look-ups awaiting the request do not reject.
  async function load() {
    const isNewest = begin();
    const answer = await VoxnikStore()
      .getOrganizations()
      .catch(() => undefined);
    // An overtaken load waits for the newer one, so its callers get the newer data. After
    // destruction it must not wait, as request may be this very load, which would then never
    // settle.
    if (!isNewest()) return void (scope.isDestroyed || (await request));
    // Forgetting the request lets the next look-up try again, while known keeps its former value.
    if (!answer) return void (request = undefined);
    // Sorted by id so that find picks the same organization each time: with 7 and 3 both matching,
    // it is 3.
    known = { ...answer, organizations: answer.organizations.toSorted((a, b) => a.id - b.id) };
    triggerChange();
  }

  scope.add(eventBus.on('voxnik-organization-changed', () => void (request = load())));

  async function find(test: (organization: Organization) => boolean): Promise<Organization | null> {
    // Simultaneous look-ups share one request, and a successful one is kept until the next change
    // event. Guests never start a load here.
    if (!AuthenticationService().isGuest()) await (request ??= load());
    return known?.organizations.find(test) ?? null;
  }

  // The test runs after the load, so it compares with the id that came with the same answer.
  const getOrganizationOfCurrentUser = () => find(({ id }) => id === known?.myOrganizationId);

  return {
    onChange,
    stateIsLoaded: () => known !== undefined,
    getOrganizationOfCurrentUser,
    getOrganizationForWorkspace: ({ workspaceId }: { workspaceId: number }) =>
      find(({ volumeDetails }) => volumeDetails.workspaceIds.includes(workspaceId)),
    getOrganizationForList: ({ listId }: { listId: number }) =>
      find(({ volumeDetails }) => volumeDetails.listIds.includes(listId)),
    // Null is answered without a look-up. If the user has no organization, the comparison is with
    // undefined and gives false.
    doesCurrentUserOwnOrganization: async (organization: Organization | null) =>
      organization !== null && organization.id === (await getOrganizationOfCurrentUser())?.id,
    getGroupName: (group: Pick<OrganizationGroup, 'name' | 'isAllUsers'> | null) =>
      group?.isAllUsers ? t('ALL_USERS_GROUP') : (group?.name ?? ''),

    // Fetched anew on each call. Unlike the look-ups, this and the updates below pass a failure on
    // to the caller.
    getOrganizationDetails: () => ApiRestClient()('GET users/me/organization-details'),
    updateOrganization: ({ organizationId, organization }: InOrganization & { organization: { name: string } }) =>
      ApiRestClient()('PUT organizations/:organizationId', { params: { organizationId }, body: organization }),
    updatePermissions: ({
      organizationId,
      permissions,
    }: InOrganization & { permissions: Partial<OrganizationFlags> }) =>
      ApiRestClient()('PUT organizations/:organizationId/permissions', {
        params: { organizationId },
        body: permissions,
      }),
    updateSAMLConfig: ({ organizationId, config }: InOrganization & { config: Partial<SamlSettings> }) =>
      ApiRestClient()('PUT organizations/:organizationId/saml', { params: { organizationId }, body: config }),
    updateSCIMConfig: ({ organizationId, config }: InOrganization & { config: { scimIsEnabled: boolean } }) =>
      ApiRestClient()('PUT organizations/:organizationId/scim', { params: { organizationId }, body: config }),
    generateSCIMSecret: ({ organizationId }: InOrganization) =>
      ApiRestClient()('PUT organizations/:organizationId/scim/secret', { params: { organizationId }, body: {} }),
  };
}
