import type { ComponentChildren } from 'preact';
import { t } from '@/localization/t';
import { getDocumentationUrl } from '@/platform/url/getDocumentationUrl';
import { Link } from '@/shell/components/Link';
import { AuthenticationService } from '@/shell/services';
import { Button } from '@/ui/buttons/Button';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import './OnboardingNote.css';

type Hint = 'userTagsInfoDismissed' | 'userAssignmentsInfoDismissed' | 'taskAddonInfoDismissed';

export const dismissNote = (hint: Hint) =>
  AuthenticationService()
    .updateUserSettings({ [hint]: true })
    .catch(reportDialogFailure);

/** Stands below a view and explains it until the user closes it, on whichever device. */
export function OnboardingNote({ dismissedBy, text }: { dismissedBy: Hint; text: ComponentChildren }) {
  if (AuthenticationService().getUserSettings()[dismissedBy] !== false) return null;
  const href = getDocumentationUrl();

  return (
    <aside class="voxnik-onboarding-note voxnik-panel">
      <p>
        {text}{' '}
        {href && (
          <Link href={href} target="_blank">
            {t('BUTTONS.LEARN_MORE')}
          </Link>
        )}
      </p>
      <Button size="small" icon="vx vx-close" label={t('BUTTONS.CLOSE')} onClick={() => dismissNote(dismissedBy)} />
    </aside>
  );
}
