import { t } from '@/localization/t';
import { loadServerSetup } from '@/platform/serverSetup';
import { pageKnowsSecret } from '@/platform/usage/pageKnowsSecret';
import { loadVendorScript } from '@/shell/dom/loadVendorScript';
import { globals } from '@/shell/globals';
import type { ObservableValue } from '@/shell/ObservableValue';
import { AuthenticationService, ToastService, VoxnikOrganizationService } from '@/shell/services';
import { getPrimaryEmail } from '../getPrimaryEmail';

const CHECK_EVERY = 100;
const LONGEST_WAIT = 120_000;

/** What the provider's script puts into the page. */
interface ChatWidget {
  init(settings: { token?: string; host: string }): void;
  isLoaded(): boolean;
  setExternalId(id: string): void;
  user: { setFirstName(name: string): void; setEmail(address: string): void; setProperties(record: object): void };
  show(): void;
  open(): void;
  hide(): void;
}

async function loadWidget(): Promise<ChatWidget> {
  const [{ supportChatScriptUrl: url, supportChatToken: token, supportChatHost }, organization] = await Promise.all([
    loadServerSetup(),
    VoxnikOrganizationService().getOrganizationOfCurrentUser(),
  ]);
  if (!url || pageKnowsSecret()) throw new Error('Chat is not supported');
  const widget = await loadVendorScript<ChatWidget>('fcWidget', url);
  widget.init({ token, host: supportChatHost ?? new URL(url).origin });

  const user = AuthenticationService().currentUser$.getValue();
  if (user) {
    const email = getPrimaryEmail(user);
    widget.setExternalId(String(user.id));
    widget.user.setFirstName(user.fullname.split(' ')[0]!);
    if (email) widget.user.setEmail(email);
  }
  if (organization) widget.user.setProperties({ version: globals.version });
  return widget;
}

/** The widget draws itself some time after its script has come. */
async function hasDrawn(widget: ChatWidget) {
  for (const start = Date.now(); !widget.isLoaded();) {
    if (Date.now() - start > LONGEST_WAIT) throw new Error('The chat does not load.');
    await new Promise(resolve => setTimeout(resolve, CHECK_EVERY));
  }
}

let loading: Promise<ChatWidget> | undefined;

function startLoading() {
  const widget = loadWidget();
  const toast = ToastService().create({ showSpinner: true, title: t('LOADING_CHAT'), onClick: false });
  widget.then(hasDrawn).then(
    () => toast.dismiss(),
    error => {
      console.warn(error);
      toast.update({
        type: 'error',
        showSpinner: false,
        showOkayButton: true,
        title: t('LOADING_CHAT_FAILED'),
        onClick: undefined,
      });
    },
  );
  widget.catch(() => (loading = undefined));
  return widget;
}

/** Shows or hides the chat's window. Its script comes with the first call, and again after a failed one. */
export async function toggleChat(isVisible$: ObservableValue<boolean>): Promise<void> {
  const isVisible = !isVisible$.getValue();
  const widget = await (loading ??= startLoading());
  if (isVisible) {
    widget.show();
    widget.open();
  } else widget.hide();
  isVisible$.setValue(isVisible);
}
