import { useState } from 'preact/hooks';
import { t } from '@/localization/t';
import { getDocumentationUrl } from '@/platform/url/getDocumentationUrl';
import { Link } from '@/shell/components/Link';
import { AuthenticationService } from '@/shell/services';
import { Button } from '@/ui/buttons/Button';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';

/** Tells a new user about fields, until they close it on any device. */
export function FieldsHint() {
  const session = AuthenticationService();
  const [isClosed, setClosed] = useState(false);
  if (isClosed || session.isGuest() || session.getUserSettings().addElementExampleInDetailsViewDismissed) return null;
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
