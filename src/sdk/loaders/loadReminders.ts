import type { Reminder } from '@/shared/records/schedule';
import { asWholeAnswer } from '../core/engine/asWholeAnswer';
import { isRefusal } from '../core/engine/savingOnce';
import type { HostContext } from '../core/HostContext';

/** All of the user's reminders, unsaved ones included; as they were last known if the server cannot be reached. */
export async function loadReminders(host: HostContext): Promise<Reminder[]> {
  const { connection, data, serverData, refresh, rest, write } = host;
  if (connection.isOnline()) {
    await refresh(
      [serverData.reminders],
      () => rest('GET users/me/reminders') as Promise<Reminder[]>,
      reminders => write(draft => draft.reminders.replace(reminders), asWholeAnswer(serverData.reminders)),
    ).catch((error: unknown) => (isRefusal(error) ? Promise.reject(error) : undefined));
  }
  return data.reminders.all();
}
