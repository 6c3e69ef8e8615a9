import { sessionStore } from '@/shell/device/storage';
import { listen } from '@/shell/dom/listen';
import type { PhoneIntent, PhoneShell } from './PhoneShell';

/** Outlasts a reload of the page, which still has the intent that started the app, but not the app's own end. */
const SEEN_KEY = 'voxnik-seen-phone-intent';

type IntentListener = (intent: PhoneIntent) => unknown;

/** Android's intents: the one that started the app, and each that reaches it later. Every listener gets all of them. */
export function createMobileIntentService(shell: Partial<PhoneShell>) {
  const listeners: IntentListener[] = [];
  let firstIntent: Promise<PhoneIntent | undefined> | undefined;

  async function getIntent(): Promise<PhoneIntent> {
    if (!shell.getIntent) throw new Error("Intent plugin isn't installed.");
    return shell.getIntent();
  }

  async function takeFirstIntent() {
    const intent = await getIntent();
    const text = JSON.stringify(intent);
    // Written last, since a sign-out empties the store and then loads the page anew.
    listen(window, 'pagehide', () => void sessionStore.setItem(SEEN_KEY, text));
    return sessionStore.getItem(SEEN_KEY) === text ? undefined : intent;
  }

  async function tell(listener: IntentListener, intent: PhoneIntent | undefined) {
    if (intent) await listener(intent);
  }

  return {
    isSupported: () => shell.platform === 'Android' && !!shell.getIntent,
    getIntent,
    registerListener(listener: IntentListener): void {
      if (!shell.getIntent) return console.error("Intent plugin isn't installed.");
      if (!firstIntent)
        shell.on?.('intent', intent => {
          for (const each of listeners) tell(each, intent).catch(console.error);
        });
      firstIntent ??= takeFirstIntent();
      listeners.push(listener);
      firstIntent.then(intent => tell(listener, intent)).catch(console.error);
    },
  };
}

export type MobileIntentService = ReturnType<typeof createMobileIntentService>;
