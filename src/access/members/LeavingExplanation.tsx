import { Text } from '@/localization/Text';
import { getAbsoluteMarketingPath, marketingPageIds } from '@/platform/url/getAbsoluteMarketingPath';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';

export type LeavingText = `${'DELETE_ACCOUNT' | 'UNINSTALL_APP'}_CONFIRMATION.EXPLANATION`;

/** The row that says what becomes of somebody's lists when they leave. */
export function LeavingExplanation({ id }: { id: LeavingText }) {
  const privacyPolicyLink = getAbsoluteMarketingPath(marketingPageIds.privacyPolicy) ?? '';
  return <VoxnikUiListRow multiline title={<Text id={id} values={{ privacyPolicyLink }} />} />;
}
