import { mkdirSync, writeFileSync } from 'node:fs';
import path from 'node:path';
import { escapeHtml } from '@/shared/text/escapeHtml';
import type { Change } from '../core/change';
import { isoTime } from '../core/Clock';
import { perServer } from '../core/Context';
import { randomText } from '../core/secrets';
import { t } from '../core/speech';
import { originOfApp } from '../http/sites';
import type { Settings } from '../settings';
import { queueMail } from './waitingMails';

/** All of it is plain text. */
export interface Mail {
  to: { name: string; address: string };
  subject: string;
  paragraphs: string[];
  /** `path` is an address of the app, such as "/login"; of the one that the mail is sent from, unless another is named. */
  button?: { label: string; path: string; appType?: string };
  footnote?: string;
}

export const outboxOf = (settings: Settings): string => path.join(settings.dataDir, 'outbox');

const outbox = perServer(() => ({ written: 0 }));

function render({ to, paragraphs, button, footnote }: Mail, { settings, appType }: Change) {
  const before = [t('EMAILS.GREET_USER', { user: to.name }), ...paragraphs];
  const signature = `${t('EMAILS.SIGNATURE.TOP')}\n${t('EMAILS.SIGNATURE.BOTTOM')}`;
  const after = footnote ? [footnote, signature] : [signature];
  const link = button ? originOfApp(settings, button.appType ?? appType) + button.path : '';
  const asHtml = (text: string) => `<p>${escapeHtml(text).replaceAll('\n', '<br>')}</p>`;
  const buttonHtml = button ? `<p><a href="${escapeHtml(link)}">${escapeHtml(button.label)}</a></p>` : '';
  return {
    text: [...before, link, ...after].filter(Boolean).join('\n\n'),
    html: [...before.map(asHtml), buttonHtml, ...after.map(asHtml)].join(''),
  };
}

/** Once the change is saved: to the mail host, or without one to a folder that only the machine's owner can read. */
export function sendMail(c: Change, mail: Mail): void {
  const { settings } = c;
  const subject = mail.subject.replaceAll(/\s+/g, ' ');
  const { text, html } = render(mail, c);
  if (settings.smtpUrl) return queueMail(c, { to: mail.to, subject, text, html });
  c.afterCommit(() => {
    const time = isoTime(c.clock.now()).replaceAll(':', '-');
    const name = `${time}-${String(++outbox(c).written).padStart(4, '0')}-${randomText(4)}.txt`;
    mkdirSync(outboxOf(settings), { recursive: true, mode: 0o700 });
    const content = `To: ${mail.to.address}\nSubject: ${subject}\n\n${text}\n`;
    writeFileSync(path.join(outboxOf(settings), name), content, { mode: 0o600 });
  });
}
