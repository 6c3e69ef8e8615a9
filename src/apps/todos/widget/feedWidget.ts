import { debounce } from 'es-toolkit';
import type { PhoneShell } from '@/platform/phone/PhoneShell';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';
import { today$ } from '@/shell/timing/clock';
import { onTasksChanged } from '../smartLists/onTasksChanged';
import { widgetDataOf } from './widgetDataOf';

const updateDelay = 1000;

/** Keeps the widget on the home screen at the signed-in person's open tasks. */
export function feedWidget(scope: Scope, widget: PhoneShell['widget']): void {
  const begin = scope.newestOnly();

  async function update() {
    const isNewest = begin();
    const data = await VoxnikStore().globalEntries().loadDataForTodosAppWidget();
    if (isNewest()) await widget.setData(widgetDataOf(data));
  }
  const report = () => void update().catch(console.error);
  const updateSoon = debounce(report, updateDelay);
  scope.add(updateSoon.cancel);

  report();
  onTasksChanged(scope, updateSoon);
  scope.add(today$.onChange(() => updateSoon()));
  scope.add(
    VoxnikStore()
      .currentUser()
      // Tasks that are still being read for a user who has just signed out must not fill the emptied widget again.
      .subscribe(user => void (user ? updateSoon() : begin())),
  );
}
