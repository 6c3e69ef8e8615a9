import { useEffect, useState } from 'preact/hooks';
import { t } from '@/localization/t';
import { ApiRestClient, ToastService, VoxnikStore } from '@/shell/services';
import { VoxnikUiSwitch } from '@/ui/controls/VoxnikUiSwitch';
import { Spinner } from '@/ui/icons/Spinner';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';

export function NewsletterSection() {
  const [status, setStatus] = useState<boolean | 'loading' | 'error'>('loading');

  function updateStatus() {
    setStatus('loading');
    VoxnikStore()
      .currentUser()
      .loadNewsletterStatus()
      .then(setStatus, () => setStatus('error'));
  }
  useEffect(updateStatus, []);

  async function toggleStatus(isSubscribed: boolean) {
    setStatus(isSubscribed);
    try {
      await ApiRestClient()('PUT users/me/newsletterStatus', { body: { newNewsletterStatus: isSubscribed } });
      const toast = isSubscribed
        ? { message: t('PROFILE.SETTINGS.NEWSLETTER.CONFIRMATION_SENT') }
        : { message: t('PROFILE.SETTINGS.NEWSLETTER.SUCCESS_DISABLE'), type: 'success' as const };
      ToastService().create({ ...toast, showOkayButton: true, timeout: 6000 });
    } catch (error) {
      console.error(error);
      setStatus(!isSubscribed);
      ToastService().create({ type: 'error', message: t('PROFILE.SETTINGS.NEWSLETTER.ERROR'), showOkayButton: true });
    }
  }

  return (
    <VoxnikUiListSection>
      {status === 'error' ? (
        <VoxnikUiListRow
          kind="information"
          title={t('PROFILE.SETTINGS.NEWSLETTER.GET_STATUS_ERROR')}
          onClick={updateStatus}
        />
      ) : (
        <VoxnikUiListRow
          tag="label"
          kind="selectable"
          icon="fa fa-map-o"
          title={t('PROFILE.SETTINGS.NEWSLETTER.TITLE')}
          right={status === 'loading' ? <Spinner /> : <VoxnikUiSwitch value={status} onChange={toggleStatus} />}
        />
      )}
    </VoxnikUiListSection>
  );
}
