import { globals } from '@/shell/globals';
import { openAppUrlInNewTab } from '@/shell/dom/openInNewTab';
import { stringifyQuery } from './stringifyQuery';

interface Mail {
  email?: string;
  subject?: string;
  body?: string;
}

export function createMailLink({ email = '', subject = '', body = '' }: Mail): string {
  const fields = Object.entries({ subject: subject.trim(), body: body.trim().replace(/\r?\n/g, '\r\n') });
  // An address must not bring recipients or a text of its own.
  const recipient = email.trim().replace(/[?&#%]/g, encodeURIComponent);
  return `mailto:${recipient}${stringifyQuery(Object.fromEntries(fields.filter(([, value]) => value)))}`;
}

/** Opens a window, for people whose mail is a website. After a wait, WebKit opens none, but still the mail program. */
export function openMail(mail: Mail): void {
  const link = createMailLink(mail);
  if (globals.isMobileApp || !openAppUrlInNewTab(link)) location.assign(link);
}
