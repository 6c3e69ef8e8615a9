import type { NodemailerError } from 'nodemailer';
import { DAY, HOUR, MINUTE } from '@/shared/dates/zonedTime';
import type { Change } from '../core/change';
import { type Context, perServer } from '../core/Context';
import { onStart, onStop } from '../core/lifetime';
import { seal, unseal } from '../core/secrets';
import { table } from '../core/table';

interface Letter {
  to: { name: string; address: string };
  subject: string;
  text: string;
  html: string;
}

interface WaitingMail {
  id: number;
  sealed: string;
  failures: number;
  dueAt: number;
}

/** After each failure in turn; then the mail is given up. */
const pauses = [MINUTE, 5 * MINUTE, 15 * MINUTE, HOUR, 4 * HOUR, 12 * HOUR, DAY, DAY];

/** Mails leave one by one, so a host that says nothing must not be waited for long. */
const timeouts = { connectionTimeout: MINUTE / 2, socketTimeout: MINUTE };

const waitingMails = table<WaitingMail, 'failures'>('waitingMails');

const smtp = perServer(async ({ settings }) =>
  (await import('nodemailer')).createTransport({ url: settings.smtpUrl!, ...timeouts }),
);

const delivery = perServer(server => ({ server, isBusy: false, isStopped: false, callOff: () => {} }));

/** A wrong password is refused with such a code too, but the operator can mend it. */
const isRefusedForGood = ({ responseCode = 0, code }: NodemailerError) => responseCode >= 500 && code !== 'EAUTH';

/** Returns the pause before the next try, if there is to be one. */
async function tryToDeliver(server: Context, { sealed, failures }: WaitingMail): Promise<number | undefined> {
  try {
    const letter = unseal(server, sealed);
    if (!letter) throw new Error('The key that sealed it is lost.');
    await (await smtp(server)).sendMail({ from: server.settings.mailFrom, ...(JSON.parse(letter) as Letter) });
    return undefined;
  } catch (error) {
    const pause = isRefusedForGood(error as NodemailerError) ? undefined : pauses[failures];
    console.error(`A mail ${pause ? 'will be tried again' : 'was given up'}: ${(error as Error).message}`);
    return pause;
  }
}

async function deliverWhatIsDue(c: Context): Promise<void> {
  const state = delivery(c);
  const { server } = state;
  if (state.isBusy || state.isStopped || !server.settings.smtpUrl) return;
  const wakeAfter = (wait: number) => (state.callOff = server.clock.after(wait, () => void deliverWhatIsDue(server)));
  state.callOff();
  state.isBusy = true;
  try {
    for (;;) {
      const [mail] = waitingMails(server).select('ORDER BY dueAt, id LIMIT 1');
      if (!mail) return;
      if (mail.dueAt > server.clock.now()) return void wakeAfter(mail.dueAt - server.clock.now());
      const pause = await tryToDeliver(server, mail);
      if (state.isStopped) return;
      if (!pause) waitingMails(server).delete({ id: mail.id });
      else waitingMails(server).update(mail.id, { failures: mail.failures + 1, dueAt: server.clock.now() + pause });
    }
  } catch (error) {
    // The outcome could not be stored, so the same mail will be sent again, but not before a long pause.
    console.error(error);
    wakeAfter(HOUR);
  } finally {
    state.isBusy = false;
  }
}

/**
 * Stores a mail with the change that causes it, until the mail host takes it or refuses it for good. One that is under
 * way when the server stops may arrive twice.
 */
export function queueMail(c: Change, letter: Letter): void {
  waitingMails(c).insert({ sealed: seal(c, JSON.stringify(letter)), dueAt: c.clock.now() });
  c.afterCommit(() => void deliverWhatIsDue(c));
}

export const mailDelivery = [
  onStart(server => void deliverWhatIsDue(server)),
  onStop(server => {
    delivery(server).isStopped = true;
    delivery(server).callOff();
  }),
];
