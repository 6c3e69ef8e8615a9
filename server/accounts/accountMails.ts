import { apps } from '@/shared/constants/apps';
import type { Change, UserChange } from '../core/change';
import { Refusal } from '../core/Refusal';
import { inLanguage, t } from '../core/speech';
import { originOfApp } from '../http/sites';
import { lists, workspaces } from '../lists/tables';
import { countMail } from '../mail/hourlyMails';
import { type Mail, sendMail } from '../mail/sendMail';
import { appTypesOf } from '../notifications/notifications';
import type { Scope } from '../sharing/accessChanges';
import { linksOfLastDay, newLinkSecret } from './mailLinks';
import { type EmailRow, primaryEmailOf, type UserRow, users } from './users';

type Letter = (owner: UserRow) => Omit<Mail, 'to'>;

/** In the language of the caller, which is all that is known where the receiver has no account. */
function invite(c: Change, email: EmailRow, write: Letter) {
  const owner = users(c).get(email.userId);
  sendMail(c, { to: { name: owner.fullname, address: email.email }, ...write(owner) });
}

function mailTo(c: Change, email: EmailRow | undefined, write: Letter) {
  if (email) inLanguage(users(c).get(email.userId).locale, () => invite(c, email, write));
}

const mostPerHour = 10;

/** Anybody can ask for these mails, for any address. The links in those of the last hour still hold. */
function countRequestedMail(c: Change, { email }: EmailRow): void {
  if (!countMail(c, `requested for ${email.toLowerCase()}`, mostPerHour))
    throw new Refusal('API_LIMIT_EXCEEDED', 'REFUSALS.TOO_MANY_REQUESTS');
}

export function mailVerification(c: Change, email: EmailRow): void {
  countRequestedMail(c, email);
  const kind = email.isPrimary ? '_MODUS_REGISTER' : '';
  const link = `/emails/verify/${email.shortId}/${c.clock.now()}/${newLinkSecret(c, 'verification', email)}`;
  mailTo(c, email, owner => ({
    subject: t(`EMAILS.EMAIL_VERIFICATION.SUBJECT${kind}`, { user: owner.fullname }),
    paragraphs: [
      t(`EMAILS.EMAIL_VERIFICATION.WHY_CONFIRM${kind}`),
      t('EMAILS.EMAIL_VERIFICATION.HOW_TO_CONFIRM_IN_TEXT_VERSION'),
    ],
    button: { label: t('EMAILS.EMAIL_VERIFICATION.CONFIRM_BUTTON'), path: kind ? `${link}?didRegister=true` : link },
    footnote: t(`EMAILS.EMAIL_VERIFICATION.IGNORE_IF_UNEXPECTED${kind}`),
  }));
}

export function mailPasswordReset(c: Change, email: EmailRow): void {
  countRequestedMail(c, email);
  mailTo(c, email, owner => ({
    subject: t('EMAILS.PASSWORD_RESET.SUBJECT', { user: owner.fullname }),
    paragraphs: [t('EMAILS.PASSWORD_RESET.HOW_TO_RESET_IN_TEXT_VERSION')],
    button: {
      label: t('EMAILS.PASSWORD_RESET.RESET_PASSWORD_BUTTON'),
      path: `/passwordreset/finish/${owner.shortId}/${newLinkSecret(c, 'reset', email)}`,
    },
  }));
}

const invitationsPerDay = 3;

/**
 * False when nothing is sent. Further ones would tell nothing new: each link leads to everything that the address has
 * been invited to.
 */
export function mailInvitation(c: UserChange, email: EmailRow, shared: readonly Scope[]): boolean {
  if (linksOfLastDay(c, 'invitation', email) >= invitationsPerDay) return false;
  const sender = c.user.fullname;
  const query = `verify=${email.shortId}&timestamp=${c.clock.now()}&hash=${newLinkSecret(c, 'invitation', email)}`;
  const places = shared.map(scope =>
    'listId' in scope ? lists(c).get(scope.listId) : workspaces(c).get(scope.workspaceId),
  );
  const news = places.map(place =>
    'workspaceId' in place
      ? t('NOTIFICATIONS.TEXTS.LIST_SHARE', { sender, list: place.name })
      : t('NOTIFICATIONS.TEXTS.WORKSPACE_SHARE', { sender, workspace: place.name }),
  );
  // The general app shows every list. Programs name no app, and so count as the to-do app.
  const isShownHere = places.some(place => appTypesOf(place).includes(c.appType));
  invite(c, email, () => ({
    subject: t('EMAILS.REGISTER_INVITE.SUBJECT', { sender }),
    paragraphs: [...news, t('EMAILS.REGISTER_INVITE.TEXT', { sender })],
    button: {
      label: t('BUTTONS.REGISTER'),
      path: `/register?${query}`,
      appType: isShownHere ? c.appType : apps.base.type,
    },
  }));
  return true;
}

export function mailPasswordChanged(c: Change, userId: number): void {
  mailTo(c, primaryEmailOf(c, userId), () => ({
    subject: t('EMAILS.PASSWORD_CHANGED.SUBJECT'),
    paragraphs: [
      t('EMAILS.PASSWORD_CHANGED.CHANGE_DETECTED'),
      t('EMAILS.PASSWORD_CHANGED.HOW_TO_RECOVER_NO_HTML', {
        link: `${originOfApp(c.settings, c.appType)}/passwordreset`,
      }),
    ],
    footnote: t('EMAILS.PASSWORD_CHANGED.DO_NOT_REPLY'),
  }));
}

export function mailSecondFactorDisabled(c: Change, userId: number): void {
  mailTo(c, primaryEmailOf(c, userId), () => ({
    subject: t('EMAILS.TWO_FACTOR_DISABLED.SUBJECT'),
    paragraphs: [t('EMAILS.TWO_FACTOR_DISABLED.TEXT'), t('EMAILS.TWO_FACTOR_DISABLED.IF_UNEXPECTED')],
  }));
}

export function mailFarewell(c: Change, userId: number): void {
  mailTo(c, primaryEmailOf(c, userId), () => ({
    subject: t('EMAILS.GOODBYE.SUBJECT'),
    paragraphs: [t('EMAILS.GOODBYE.THANK_YOU')],
  }));
}

type Named = { id: number; name: string };

/** Nobody in particular has invited a person who comes through an identity provider, so the organization is named. */
const inviterFor = (c: Change, organization: Named) => c.user?.fullname ?? organization.name;

/** To somebody who gets an account through their organization. */
export function mailOrganizationInvitation(c: Change, organization: Named, email: EmailRow): void {
  if (linksOfLastDay(c, 'organizationInvitation', email) >= invitationsPerDay) return;
  const sender = inviterFor(c, organization);
  const secret = newLinkSecret(c, 'organizationInvitation', email, organization.id);
  invite(c, email, owner => ({
    subject: t('EMAILS.ORGANIZATION_PASSWORD_INVITE.SUBJECT', { sender }),
    paragraphs: [t('EMAILS.ORGANIZATION_PASSWORD_INVITE.TEXT', { sender })],
    button: {
      label: t('EMAILS.ORGANIZATION_PASSWORD_INVITE.SET_PASSWORD'),
      path: `/organization-invite/${owner.shortId}/${secret}`,
    },
  }));
}

/** To somebody whom the organization's identity provider will sign in. */
export function mailSingleSignOnInvitation(c: Change, organization: Named, email: EmailRow): void {
  const sender = inviterFor(c, organization);
  invite(c, email, () => ({
    subject: t('EMAILS.ORGANIZATION_SAML_INVITE.SUBJECT', { sender }),
    paragraphs: [t('EMAILS.ORGANIZATION_SAML_INVITE.TEXT', { sender })],
    button: { label: t('BUTTONS.LOGIN'), path: `/login/sso?organizationId=${organization.id}` },
  }));
}

/** To somebody with an account, whom the organization would like to take over. */
export function mailAcquisition(c: UserChange, { id, name: organization }: Named, email: EmailRow): void {
  if (linksOfLastDay(c, 'acquisition', email) >= invitationsPerDay)
    throw new Refusal('API_LIMIT_EXCEEDED', 'REFUSALS.INVITED_TOO_OFTEN');
  const secret = newLinkSecret(c, 'acquisition', email, id);
  const sender = { name: c.user.fullname, email: primaryEmailOf(c, c.user.id)!.email };
  mailTo(c, email, () => ({
    subject: t('EMAILS.ORGANIZATION_ACQUISITION.SUBJECT', { organization }),
    paragraphs: [t('EMAILS.ORGANIZATION_ACQUISITION.TEXT', { organization })],
    button: {
      label: t('EMAILS.ORGANIZATION_ACQUISITION.JOIN_ORGANIZATION', { organization }),
      path: `/organization-acquisition/${id}/${secret}`,
    },
    footnote: t('EMAILS.ORGANIZATION_ACQUISITION.WARNING', sender),
  }));
}

export function mailRemovalFrom(c: Change, { name: organization }: Named, userId: number): void {
  mailTo(c, primaryEmailOf(c, userId), () => ({
    subject: t('EMAILS.ORGANIZATION_GOODBYE.SUBJECT', { organization }),
    paragraphs: [t('EMAILS.ORGANIZATION_GOODBYE.TEXT', { organization })],
  }));
}
