import { t } from '@/localization/t';
import { isError, VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import { VoxnikStore } from '@/shell/services';
import type { DialogOpener } from '@/ui/dialogs/createDialog';
import { answerWithoutAsking } from './answerRequest';
import { OAuthAuthorizationDialog } from './OAuthAuthorizationDialog';

/** What to show for an outside app's request. There is no dialog when the window is on its way back to the app. */
export async function openRequest(requestKey: string | undefined): Promise<{ title: string; dialog?: DialogOpener }> {
  try {
    if (!requestKey) throw VoxnikErrorCodes.BAD_REQUEST;
    const request = { ...(await VoxnikStore().getOAuthAuthorizationRequestData({ requestKey })), requestKey };
    const title = t('OAUTH.AUTHORIZE.DIALOG_TITLE', { clientName: request.client.name });
    return (await answerWithoutAsking(request)) ? { title } : { title, dialog: OAuthAuthorizationDialog(request) };
  } catch (error) {
    if (isError(error, 'NO_SESSION')) throw error;
    return { title: t('OAUTH.CLIENT_DETAILS.ERROR_TITLE'), dialog: OAuthAuthorizationDialog({ error }) };
  }
}
