/*
 * Wraps the REST calls behind the organization dialogs. The two organization reads return the
 * client's promise as it is, so a failure there reaches the caller without a toast from here. The
 * other three methods raise a toast and then throw, so their callers must still catch the
 * rejection but need not report it again. For a transfer they build on each other: an address
 * gives a user, the user's id gives the workspaces, and a workspace's id goes into the transfer.
 */
import { describeError } from '@/localization/describeError';
import { VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import type { Workspace } from '@/shared/records/list';
import type { AccountRecord } from '@/shared/records/user';
import type { TransferableWorkspace } from '@/shared/requests/internalRequests';
import type { AnswerOf } from '@/shared/requests/requests';
import { ApiRestClient, InternalApiRestClient, ToastService } from '@/shell/services';

export type FoundOrganization = AnswerOf<'GET admin/organizations'>['organizations'][number];
export type OrganizationWithUsers = AnswerOf<'GET admin/organizations/:organizationId'>;

/** The back office's calls about organizations. What fails is told in a toast, and passed on. */
export const AdminOrganizationService = {
  getOrganizations: (query: { skip: number; email?: string }) =>
    InternalApiRestClient()('GET admin/organizations', { query }),

  getOrganization: (organizationId: number | string): Promise<OrganizationWithUsers> =>
    InternalApiRestClient()('GET admin/organizations/:organizationId', { params: { organizationId } }),

  async getUserByEmail(email: string): Promise<AccountRecord> {
    // Typed as never because it always throws. That lets it stand in the catch and after the ??
    // below without widening the result beyond AccountRecord.
    const fail = (message: string, error: unknown): never => {
      ToastService().create({ type: 'error', message, showOkayButton: true, timeout: 3000 });
      throw error;
    };
    const user = await ApiRestClient()('GET users/find-user-by-email', { query: { email } }).catch((error: unknown) =>
      fail(describeError(error), error),
    );
    // A lookup can succeed and still bring no user. That case becomes a rejection too, with
    // VoxnikErrorCodes.NOT_FOUND itself as the thrown value.
    return user ?? fail(`Could not find user with email "${email}".`, VoxnikErrorCodes.NOT_FOUND);
  },

  async getWorkspacesForUser(userId: number): Promise<TransferableWorkspace[]> {
    try {
      return await ApiRestClient()('GET users/:userId/workspaces', { params: { userId } });
    } catch (error) {
      ToastService().create({ type: 'error', message: 'Could not get workspaces for user.', showOkayButton: true });
      throw error;
    }
  },

  async transferWorkspaceToOrganization(params: { workspaceId: number; organizationId: number }): Promise<Workspace> {
    const message = 'Transferring workspace to organization';
    const toast = ToastService().create({ message, showSpinner: true, onClick: false });
    // Shared by both outcomes: it ends the spinner, brings the okay button and takes back the
    // onClick: false from the creation.
    const settle = { showSpinner: false, showOkayButton: true, onClick: undefined };
    try {
      const workspace = await ApiRestClient()('PUT workspaces/:workspaceId/organizations/:organizationId', { params });
      toast.update({ ...settle, type: 'success', message: 'Transfer completed.' });
      // Only success gets a timeout here; the error toast is given none.
      toast.setToastTimeout(1500);
      return workspace;
    } catch (error) {
      toast.update({ ...settle, type: 'error', message: 'Could not transfer team.' });
      throw error;
    }
  },
};
