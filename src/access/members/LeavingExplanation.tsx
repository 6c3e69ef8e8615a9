import { t } from '@/localization/t';
import { Text } from '@/localization/Text';
import { getAbsoluteMarketingPath, marketingPageIds } from '@/platform/url/getAbsoluteMarketingPath';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';

export type LeavingText = `${'DELETE_ACCOUNT' | 'UNINSTALL_APP'}_CONFIRMATION.EXPLANATION`;

/** The row that says what becomes of somebody's lists when they leave. */
export function LeavingExplanation({ id }: { id: LeavingText }) {
  const privacyPolicyLink = getAbsoluteMarketingPath(marketingPageIds.privacyPolicy) ?? '';
  return <VoxnikUiListRow multiline title={<Text id={id} values={{ privacyPolicyLink }} />} />;
}

/** The explanation where everything ends at once. */
export const LeavingWarning = (explanation: { id: LeavingText }) => (
  <VoxnikUiListSection>
    <LeavingExplanation {...explanation} />
    <VoxnikUiListRow kind="error" icon="vx vx-warning" title={t('DELETE_ACCOUNT_CONFIRMATION.CANNOT_BE_UNDONE')} />
  </VoxnikUiListSection>
);
