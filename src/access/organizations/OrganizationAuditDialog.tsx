/*
 * Shows an organization's activities as translated sentences with their dates, and loads further
 * pages on request. A controller made from the organization's id holds the entries and the paging
 * state, which the markup reads on each render. The row for more entries and the failure notice
 * call the same loadMore, and an error hides the row so that only the retry is offered.
 */
import { dateLocaleHumanized } from '@/localization/dateLocale';
import { formatSettings } from '@/localization/formatSettings';
import { t } from '@/localization/t';
import { getTranslationParamsForActivity } from '@/shared/activities/getTranslationParamsForActivity';
import type { Activity } from '@/shared/records/activity';
import { useController } from '@/shell/useController';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { Spinner } from '@/ui/icons/Spinner';
import { LoadFailure } from '@/ui/lists/LoadFailure';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { createAuditLog } from './createAuditLog';
import type { OrganizationTab } from './OrganizationTab';

/**
 * A missing or empty name is passed through as it is, so no empty pair of quotes appears; Ann
 * becomes "Ann" with the quotes.
 */
const quoted = (name: string | undefined) => name && `"${name}"`;

function sentenceFor(activity: Activity): string {
  const { translateId, translateValues } = getTranslationParamsForActivity({
    activity,
    userSettings: formatSettings(),
    translateIdHead: 'ACTIVITIES.ORGANIZATION_ACTIVITIES.',
  });
  const { user, group, subgroup } = translateValues;
  // The quoted names must come after the spread, or the bare ones would overwrite them.
  return t(translateId, { ...translateValues, user: quoted(user), group: quoted(group), subgroup: quoted(subgroup) });
}

function AuditLog({ organization$ }: OrganizationTab) {
  // Creating the log already starts the first page, so nothing here has to call loadMore for it.
  const log = useController(createAuditLog, organization$.getValue().id);
  const isLoading = log.isLoading$.getValue();
  // A new attempt resets this to null, which removes the notice. If the very first page fails,
  // hasMore$ is still false and the retry is the only way on.
  const error = log.error$.getValue();
  return (
    <DialogContent>
      <VoxnikUiList>
        <VoxnikUiListSection header={t('ACTIVITIES.ACTIVITIES')}>
          {log.activities$.getValue().map(activity => (
            <VoxnikUiListRow
              key={activity.uuid}
              multiline
              title={sentenceFor(activity)}
              subTitle={dateLocaleHumanized(activity.created_at)}
            />
          ))}
          {log.hasMore$.getValue() && !error && (
            <VoxnikUiListRow
              kind="action"
              title={t('ACTIVITIES.LOAD_MORE_ACTIVITIES')}
              disabled={isLoading}
              right={isLoading && <Spinner />}
              onClick={() => void log.loadMore()}
            />
          )}
        </VoxnikUiListSection>
      </VoxnikUiList>
      {!!error && <LoadFailure error={error} onRetry={log.loadMore} />}
    </DialogContent>
  );
}

export const OrganizationAuditDialog = (tab: OrganizationTab) =>
  createDialog({ title: t('AUDIT_LOGS'), body: () => <AuditLog {...tab} /> });
