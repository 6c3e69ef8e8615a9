import { upperFirst } from 'es-toolkit';
import { getDurationDisplayString } from '@/localization/durationWords';
import { t } from '@/localization/t';
import { dayjs } from '@/shared/dates/dayjs';
import type { DueReminder } from '@/shared/records/schedule';
import { ObservableValue, type ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { AuthenticationService, ToastService } from '@/shell/services';
import { now$ } from '@/shell/timing/clock';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import type { Toast, ToastContent } from '@/ui/toasts/Toast';
import { markReminderAsDone, postponeReminder } from './reminderChanges';
import { wantsReminders } from './wantsReminders';

export const MOST_SHOWN = 5;

const snoozes = ['8 minute', '1 hour', '1 day', 'forever'];

interface Input {
  due$: ReadOnlyObservableValue<DueReminder[]>;
  openTask(reminder: DueReminder): void;
}

const button = (work: () => Promise<unknown>) => (event: MouseEvent) => {
  event.preventDefault();
  work().catch(reportDialogFailure);
};

function contentOf(reminder: DueReminder, openTask: Input['openTask']): ToastContent {
  const date = Date.parse(reminder.date ?? reminder.alarmDate!);
  return {
    type: date <= Date.now() ? 'error' : 'warning',
    title: reminder.title || t('LIST_ENTRIES.UNTITLED_ENTRY'),
    message: upperFirst(dayjs(date).fromNow()),
    onClick: event => event.defaultPrevented || openTask(reminder),
    showOkayButton: true,
    okayButtonTitle: t('REMINDERS.MARK_AS_DONE'),
    onOkayButtonClicked: button(() => markReminderAsDone(reminder)),
    customDropdown: {
      title: t('REMINDERS.SLEEP'),
      iconClass: 'vx vx-time',
      options: snoozes.map(time => ({
        text: time === 'forever' ? t('REMINDERS.IGNORE') : getDurationDisplayString(time),
        onClick: () => postponeReminder(reminder, time).catch(reportDialogFailure),
      })),
    },
  };
}

/**
 * A toast stays exactly as long as its reminder is due. Those that find no room are counted in one toast on top, and
 * wait there for "Load more", so that nothing new moves under a finger that is clearing the stack.
 */
export function showReminderToasts(scope: Scope, { due$, openTask }: Input): void {
  const toasts = ToastService();
  const shown = new Map<string, Toast>();
  let waiting = new Set<string>();
  let aggregation: Toast | undefined;

  const markAllAsDone = () =>
    toasts.createSpinner(Promise.all(due$.getValue().map(markReminderAsDone)), {
      title: t('REMINDERS.CHECKING_REMINDERS'),
    });

  function loadMore() {
    waiting.clear();
    render(due$.getValue());
  }

  function renderAggregation(count: number) {
    if (!count) {
      aggregation?.dismiss();
      aggregation = undefined;
      return;
    }
    aggregation ??= toasts.create({ uniqueKey: 'reminder_aggregation', renderOnTop: true });
    aggregation.update({
      title: t('REMINDERS.REMINDER'),
      message:
        count > 1 ? t('REMINDERS.THERE_ARE_MORE_REMINDERS', { count }) : t('REMINDERS.THERE_IS_ONE_MORE_REMINDER'),
      onClick: false,
      showOkayButton: true,
      okayButtonTitle: t('REMINDERS.MARK_ALL_AS_DONE'),
      onOkayButtonClicked: button(markAllAsDone),
      showReloadButton: shown.size < MOST_SHOWN,
      reloadButtonTitle: t('REMINDERS.LOAD_MORE'),
      onReloadButtonClicked: loadMore,
    });
  }

  function render(due: DueReminder[]) {
    const uuids = new Set(due.map(({ uuid }) => uuid));
    for (const [uuid, toast] of shown) {
      if (uuids.has(uuid)) continue;
      toast.dismiss();
      shown.delete(uuid);
    }
    for (const reminder of due) {
      const { uuid } = reminder;
      if (!shown.has(uuid) && !waiting.has(uuid) && shown.size < MOST_SHOWN)
        shown.set(uuid, toasts.create({ uniqueKey: `reminder_${uuid}` }));
      shown.get(uuid)?.update(contentOf(reminder, openTask));
    }
    waiting = new Set([...uuids].filter(uuid => !shown.has(uuid)));
    renderAggregation(waiting.size);
  }

  const { currentUser$ } = AuthenticationService();
  scope.add(ObservableValue.stream([due$, now$, currentUser$], due => render(wantsReminders('toast') ? due : [])));
  scope.add(() => render([]));
}
