import { loader } from '@/shell/loader';
import { ObservableValue } from '@/shell/ObservableValue';
import { UserFeedbackService } from '@/shell/services';
import { registerMenuRow } from '@/ui/menus/menuRows';

const loadChat = loader(() => import('./supportChat'));

export function provideSupportChat(): void {
  const isChatVisible$ = new ObservableValue(false);
  UserFeedbackService.provide(() => ({ isChatVisible$: isChatVisible$.readOnly() }));
  // A failure is told by the toast that shows the loading.
  registerMenuRow('supportChat', async () =>
    loadChat()
      .then(({ toggleChat }) => toggleChat(isChatVisible$))
      .catch(console.warn),
  );
}
