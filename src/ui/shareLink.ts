import { t } from '@/localization/t';
import { copyToClipboard } from '@/platform/copyToClipboard';
import { ToastService, VoxnikMobileService } from '@/shell/services';

/** Through the phone's share sheet where there is one, else by copying the link and saying so. */
export async function shareLink({ link, text }: { link: string; text: string }): Promise<void> {
  if (VoxnikMobileService.isProvided() && VoxnikMobileService().isShareAvailable()) {
    await VoxnikMobileService().share({ url: link, subject: text });
    return;
  }
  await copyToClipboard(link).then(
    () => ToastService().create({ type: 'success', message: t('COPY_LINK_TO_CLIPBOARD_SUCCESS'), timeout: 2500 }),
    () => ToastService().create({ type: 'error', message: t('COPY_LINK_TO_CLIPBOARD_FAILED'), showOkayButton: true }),
  );
}
