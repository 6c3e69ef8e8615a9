import { eventBus } from '@/shared/eventBus';
import type { Reminder, ReminderTemplate } from '@/shared/records/schedule';
import { newUuid } from '@/shared/uuid';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { ApiRestClient, AuthenticationService, VoxnikStore } from '@/shell/services';

/** The user's default reminders. Only the server holds them, so an app that starts offline knows of none. */
export function createReminderTemplates(scope: Scope) {
  const templates$ = new ObservableValue<ReminderTemplate[]>([]);
  const { currentUser$ } = AuthenticationService();
  const begin = scope.newestOnly();

  async function loadReminderTemplates(): Promise<void> {
    const isNewest = begin();
    const loaded = currentUser$.getValue() ? await ApiRestClient()('GET users/me/reminders/templates') : [];
    if (isNewest()) templates$.setValue(loaded);
  }
  const reload = () => void loadReminderTemplates().catch(console.warn);
  scope.add(ObservableValue.when(currentUser$, reload));
  scope.add(eventBus.on('socket::push::remindertemplates', reload));
  // That is how the data layer says that pushes may have been missed.
  scope.add(
    VoxnikStore()
      .reminders()
      .subscribe(({ reloadNeeded }) => reloadNeeded && reload()),
  );

  return {
    loadReminderTemplates,
    /** Makes the offset of a field's reminder the default for that field. */
    async addReminderAsTemplate({ offset, listId, elementId }: Reminder & { offset: string; elementId: number }) {
      const reminderTemplate = { uuid: newUuid(), offset, listId, elementId };
      await ApiRestClient()('POST users/me/reminders/templates', { body: { reminderTemplate } });
      reload();
    },
    onChange: (observer: () => void) => templates$.onChange(observer),
    /** Called in markup, it follows the templates. */
    getReminderTemplate: ({ listId, elementId }: { listId?: number; elementId?: number }) =>
      templates$
        .getValue()
        .find(each => each.listId === (listId ?? each.listId) && each.elementId === (elementId ?? each.elementId)),
  };
}

export type ReminderTemplates = ReturnType<typeof createReminderTemplates>;
