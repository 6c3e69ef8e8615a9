import { mailOrganizationInvitation, mailSingleSignOnInvitation } from '../accounts/accountMails';
import { primaryEmailOf } from '../accounts/users';
import type { Change } from '../core/change';
import { isInDomains } from './membership';
import { organizations } from './tables';

/** Mails somebody who has not joined yet how to: with a password, or where those are off through the provider. */
export function inviteMember(c: Change, organizationId: number, userId: number): void {
  const email = primaryEmailOf(c, userId)!;
  const organization = organizations(c).get(organizationId);
  // An address of another domain has to be confirmed before it counts at the provider.
  const joinsBySaml =
    organization.samlIsEnabled && !organization.canUsersLoginWithPassword && isInDomains(organization, email.email);
  (joinsBySaml ? mailSingleSignOnInvitation : mailOrganizationInvitation)(c, organization, email);
}
