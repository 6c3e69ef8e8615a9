import { t } from '@/localization/t';
import { copyToClipboard } from '@/platform/copyToClipboard';
import { ToastService } from '@/shell/services';

/** Copies a text and says whether that worked. An empty text does nothing. */
export async function copyWithToast(text: string | null | undefined): Promise<void> {
  if (!text) return;
  await copyToClipboard(text).then(
    () => ToastService().create({ type: 'success', message: t('COPY_TO_CLIPBOARD_SUCCESS'), timeout: 2500 }),
    () => ToastService().create({ type: 'error', message: t('COPY_TO_CLIPBOARD_FAILED'), showOkayButton: true }),
  );
}
