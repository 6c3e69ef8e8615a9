import { t } from '@/localization/t';
import { getDocumentationUrl } from '@/platform/url/getDocumentationUrl';
import { Link } from '@/shell/components/Link';
import { AuthenticationService } from '@/shell/services';
import { Button } from '@/ui/buttons/Button';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';

interface Props {
  dismissedBy: 'userTagsInfoDismissed' | 'userAssignmentsInfoDismissed';
  text: string;
}

/** Explains a view until the user closes it, on whichever device. */
export function OnboardingNote({ dismissedBy, text }: Props) {
  const session = AuthenticationService();
  if (session.getUserSettings()[dismissedBy] !== false) return null;
  const href = getDocumentationUrl();
  const dismiss = () => session.updateUserSettings({ [dismissedBy]: true }).catch(reportDialogFailure);

  return (
    <aside class="voxnik-personal-view__note voxnik-panel">
      <p>
        {text}{' '}
        {href && (
          <Link href={href} target="_blank">
            {t('BUTTONS.LEARN_MORE')}
          </Link>
        )}
      </p>
      <Button size="small" icon="vx vx-close" label={t('BUTTONS.CLOSE')} onClick={dismiss} />
    </aside>
  );
}
