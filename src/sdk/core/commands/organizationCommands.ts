import { validateParameters } from '@/shared/validateParameters';
import type { HostContext } from '../HostContext';
import type { Commands } from '../protocol/commands';

const number = { type: 'number' } as const;
const text = { type: 'string' } as const;

export function organizationCommands({ rest, write, data }: HostContext) {
  return {
    async getOrganizations() {
      try {
        const answer = await rest('GET users/me/organizations');
        write(
          draft => {
            draft.myOrganizationId.set(answer.myOrganizationId ?? null);
            draft.organizations.replace(answer.organizations);
          },
          { publish: 'known' },
        ).catch(console.error);
        return answer;
      } catch (error) {
        if (!data.organizations.isKnown) throw error;
        return { myOrganizationId: data.myOrganizationId.get(), organizations: data.organizations.all() };
      }
    },
    async getOrganizationUsers(given) {
      const params = validateParameters(given, { organizationId: number });
      return (await rest('GET organizations/:organizationId/users', { params })).users;
    },
    createOrganizationUser(given) {
      const { organizationId, name, email } = validateParameters(given, {
        organizationId: number,
        name: text,
        email: text,
      });
      return rest('POST organizations/:organizationId/users', { params: { organizationId }, body: { name, email } });
    },
    deleteOrganizationUser: given =>
      rest('DELETE organizations/:organizationId/users/:userId', {
        params: validateParameters(given, { organizationId: number, userId: number }),
      }),
    confirmOrganizationInvite: body => rest('POST organization-invites/confirm', { body }),
    getOrganizationAcquisition: ({ organizationId, hash }) =>
      rest('GET users/me/organization-acquisition/:acquiringOrganizationId/:hash', {
        params: { acquiringOrganizationId: organizationId, hash },
      }),
    confirmOrganizationAcquisition: body => rest('POST users/me/organization-acquisition/confirm', { body }),
  } satisfies Partial<Commands>;
}
