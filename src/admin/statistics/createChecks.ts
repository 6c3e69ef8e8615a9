import { addTime, startOf } from '@/shared/dates/zonedTime';
import { downloadBlob } from '@/platform/files/downloads';
import { calendarDay } from '@/shared/dates/dayOf';
import { ObservableValue } from '@/shell/ObservableValue';
import { InternalApiRestClient } from '@/shell/services';
import { createReport } from './createReport';

/** The device's midnight at the start of the day that lies so many days back. */
const dateBefore = (days: number) => new Date(startOf(addTime(Date.now(), -days, 'day'), 'day')).toISOString();

/** What was typed into a field for a number; null when it is none that can be asked for. */
const typedNumber = (field$: ObservableValue<string>) =>
  /^\d{1,5}$/.test(field$.getValue()) ? Number(field$.getValue()) : null;

/**
 * Two statistics about people, for which staff type in numbers of their own. Each new answer is added below the earlier
 * ones.
 */
export function createChecks() {
  const rest = InternalApiRestClient();
  const [activeDays$, lostDays$] = [new ObservableValue('14'), new ObservableValue('14')];
  const minActivities$ = new ObservableValue('300');

  const activity = createReport(async (days: number) => {
    const answer = await rest('GET admin/user-activity-info-from-date', { query: { date: dateBefore(days) } });
    return { days, ...answer };
  }, 'Counting inactive users did not work as expected.');

  const lostUsers = createReport(async ({ days, minActivities }: { days: number; minActivities: number }) => {
    const params = { date: dateBefore(days), minActivities };
    return { days, minActivities, params, ...(await rest('GET admin/lost-users', { query: params })) };
  }, 'Getting lost users did not work as expected.');

  return {
    activity: {
      ...activity,
      days$: activeDays$,
      /** Undefined while a number is missing. */
      getCheck() {
        const days = typedNumber(activeDays$);
        return days === null ? undefined : () => void activity.add(days);
      },
    },

    lostUsers: {
      ...lostUsers,
      days$: lostDays$,
      minActivities$,
      getCheck() {
        const [days, minActivities] = [typedNumber(lostDays$), typedNumber(minActivities$)];
        return days === null || minActivities === null ? undefined : () => void lostUsers.add({ days, minActivities });
      },

      /** The very people who were counted. Spreadsheets know the encoding by the mark at the beginning. */
      async export(params: { date: string; minActivities: number }) {
        const table = await rest('GET admin/lost-users/csv', { query: params });
        const [from, to] = [params.date, Date.now()].map(time => calendarDay(time, true));
        await downloadBlob({
          blob: new Blob(['\uFEFF', table], { type: 'text/csv;charset=UTF-8' }),
          filename: `users_with_at_least_${params.minActivities}_activities_that_were_not_active_between_${from}_and_${to}.csv`,
        });
      },
    },
  };
}
