import { t } from '@/localization/t';
import { Text } from '@/localization/Text';
import { getAbsoluteMarketingPath, marketingPageIds } from '@/platform/url/getAbsoluteMarketingPath';
import type { Organization } from '@/shared/records/access';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';

export type LeavingText = `${'DELETE_ACCOUNT' | 'UNINSTALL_APP'}_CONFIRMATION.EXPLANATION`;

interface Explanation {
  id: LeavingText;
  /** The organization that keeps the lists. */
  keeper?: Organization | null;
}

/** The row that says what becomes of somebody's lists when they leave. */
export function LeavingExplanation({ id, keeper }: Explanation) {
  if (keeper) {
    const values = { organization: keeper.name };
    return (
      <VoxnikUiListRow
        multiline
        title={<Text id="DELETE_ACCOUNT_CONFIRMATION.ORGANIZATION_KEEPS_LISTS" values={values} />}
      />
    );
  }
  const privacyPolicyLink = getAbsoluteMarketingPath(marketingPageIds.privacyPolicy) ?? '';
  return <VoxnikUiListRow multiline title={<Text id={id} values={{ privacyPolicyLink }} />} />;
}

/** The explanation where everything ends at once. */
export const LeavingWarning = (explanation: Explanation) => (
  <VoxnikUiListSection>
    <LeavingExplanation {...explanation} />
    <VoxnikUiListRow kind="error" icon="vx vx-warning" title={t('DELETE_ACCOUNT_CONFIRMATION.CANNOT_BE_UNDONE')} />
  </VoxnikUiListSection>
);
