import { RouterService } from '@/shell/services';
import type { StateName } from '@/start/routes/routeTable';
import type { CloseHandler } from '@/ui/dialogs/DialogHandle';

/** For a dialog that is the page itself. Only a phone, where it covers the page, has a button that leaves it. */
export const staysUntil =
  (next: StateName): CloseHandler<void> =>
  ({ reasonToClose, reject }) => {
    if (reasonToClose === 'inlineContainerDestroyed') reject();
    else if (reasonToClose === 'submitButtonClicked') void RouterService().go(next);
  };
