import { feedWidget } from '@/apps/todos/widget/feedWidget';
import { isWidgetIntent, runWidgetIntent } from '@/apps/todos/widget/runWidgetIntent';
import { phoneShell } from '@/platform/phone/PhoneShell';
import { globals } from '@/shell/globals';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { AuthenticationService, VoxnikMobileIntentService } from '@/shell/services';
import { whenUserHasArrived } from './whenUserHasArrived';

/** The to-do app's widget on Android's home screen. Without one there, nothing is read for it. */
export async function startWidget(scope: Scope): Promise<void> {
  const { widget } = phoneShell();
  const intents = VoxnikMobileIntentService();
  if (globals.appType !== 'todos' || !widget || !intents.isSupported()) return;
  let isStarted = false;

  async function startIfThereIsOne() {
    if (isStarted || (await widget!.getWidgetCount()) === 0 || isStarted) return;
    isStarted = true;
    function start() {
      feedWidget(scope, widget!);
      intents.registerListener(async intent => {
        if (!isWidgetIntent(intent)) return;
        await whenUserHasArrived();
        await runWidgetIntent(intent);
      });
    }
    scope.add(ObservableValue.when(AuthenticationService().currentUser$, start));
  }

  phoneShell().on?.('resume', () => void startIfThereIsOne().catch(console.error));
  await startIfThereIsOne();
}
