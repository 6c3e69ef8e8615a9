import { t } from '@/localization/t';
import { ToastService, VoxnikStore } from '@/shell/services';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';

async function showHintsAgain() {
  await dispatchAndExplain(VoxnikStore().currentUser().resetOnboarding());
  const message = t('PROFILE.SETTINGS.ONBOARDING.SUCCESS');
  ToastService().create({ type: 'success', message, showOkayButton: true, timeout: 5000, uniqueKey: message });
}

export const OnboardingSection = () => (
  <VoxnikUiListSection header={t('PROFILE.SETTINGS.ONBOARDING.TITLE')}>
    <VoxnikUiListRow
      kind="action"
      title={t('PROFILE.SETTINGS.ONBOARDING.BUTTON')}
      onClick={() => void showHintsAgain().catch(reportDialogFailure)}
    />
  </VoxnikUiListSection>
);
