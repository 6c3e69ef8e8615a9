import { useState } from 'preact/hooks';
import { t } from '@/localization/t';
import { getDocumentationUrl } from '@/platform/url/getDocumentationUrl';
import type { List } from '@/shared/records/list';
import { Link } from '@/shell/components/Link';
import { AuthenticationService } from '@/shell/services';
import { Button } from '@/ui/buttons/Button';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { mayInList } from '@/ui/permissions/mayInList';

/**
 * Tells people who may add fields that they can do so. Once it is closed, it no longer appears on any of the user's
 * devices.
 */
export function FieldsHint({ list }: { list: List }) {
  const session = AuthenticationService();
  const [isClosed, setClosed] = useState(false);
  const isDismissed = isClosed || session.getUserSettings().addElementExampleInDetailsViewDismissed;
  if (isDismissed || !mayInList(list, 'createListElements')) return null;
  const href = getDocumentationUrl();

  function dismiss() {
    setClosed(true);
    session.updateUserSettings({ addElementExampleInDetailsViewDismissed: true }).catch(reportDialogFailure);
  }

  return (
    <VoxnikUiListSection onboarding>
      <VoxnikUiListRow
        align="top"
        title={
          <>
            {t('DETAILS_VIEW.ONBOARDING')}{' '}
            {href && (
              <Link href={href} target="_blank">
                {t('BUTTONS.LEARN_MORE')}
              </Link>
            )}
          </>
        }
        right={<Button size="small" icon="vx vx-close" label={t('BUTTONS.CLOSE')} onClick={dismiss} />}
      />
    </VoxnikUiListSection>
  );
}
