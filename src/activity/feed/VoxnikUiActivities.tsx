import { useRef } from 'preact/hooks';
import { t } from '@/localization/t';
import { activityTypes } from '@/shared/constants/activityTypes';
import type { Activity } from '@/shared/records/activity';
import { useIsOnline } from '@/shell/device/useIsOnline';
import { scrollIntoView } from '@/shell/dom/scrollIntoView';
import { NotificationService } from '@/shell/services';
import { useController } from '@/shell/useController';
import { Button } from '@/ui/buttons/Button';
import { Spinner } from '@/ui/icons/Spinner';
import { ContentPlaceholder } from '@/ui/lists/ContentPlaceholder';
import { LoadFailure } from '@/ui/lists/LoadFailure';
import { mayInList } from '@/ui/permissions/mayInList';
import { ActivityRow } from './ActivityRow';
import { createFeed, type FeedInput } from './createFeed';
import { NewCommentRow } from './NewCommentRow';
import './feed.css';

const { COMMENTS, SYSTEM_MESSAGES } = activityTypes.FILTER;

/** The comments and changes of one target, newest first, below the box for a new comment. */
export function VoxnikUiActivities(props: FeedInput & { showContentPlaceholder?: boolean }) {
  const { modus, list, listEntry } = props;
  const feed = useController(createFeed, props, listEntry?.uuid);
  const root = useRef<HTMLDivElement>(null);
  const isOnline = useIsOnline();
  const { activities, total } = feed.page$.getValue();
  const [filter, isLoading, error] = [feed.filter$.getValue(), feed.isLoading$.getValue(), feed.error$.getValue()];
  const unseen = NotificationService().newNotifications$.getValue();
  const newIds = new Set(unseen.map(({ activityId }) => activityId));
  const isArchived = !!listEntry?.deprecated_at && !listEntry.movedTo;

  function onPosted(comment: Activity) {
    feed.showOwnComment(comment);
    const row = `[activity-uuid="${comment.uuid}"]`;
    requestAnimationFrame(() => scrollIntoView({ element: root.current?.querySelector(row) }));
  }

  function footer() {
    if (error) return <LoadFailure error={error} onRetry={feed.reloadActivities} />;
    if (activities.length > 0)
      return (
        activities.length < total && (
          <Button kind="link" busy={isLoading} onClick={feed.loadMoreActivities}>
            {t('ACTIVITIES.LOAD_MORE_ACTIVITIES')}
          </Button>
        )
      );
    if (isLoading) return <Spinner />;
    return (
      props.showContentPlaceholder && (
        <ContentPlaceholder icon="vx vx-comments" title={t('ACTIVITIES.CONTENT_PLACEHOLDER')} />
      )
    );
  }

  return (
    <div ref={root} class="voxnik-ui-activities">
      {list && filter !== SYSTEM_MESSAGES && (
        <NewCommentRow
          key={listEntry?.uuid}
          {...{ list, listEntry, onPosted }}
          canComment={!isArchived && mayInList(list, 'createListActivities')}
        />
      )}
      {!isOnline && filter !== COMMENTS && !error && (
        <p class="voxnik-ui-activities__note" role="status">
          {t('ACTIVITIES.CHANGES_NEED_CONNECTION')}
        </p>
      )}
      {activities.map(activity => (
        <ActivityRow
          key={activity.uuid}
          {...{ activity, modus, list, onPosted }}
          hold={feed.hold}
          isNew={newIds.has(activity.id)}
        />
      ))}
      {footer()}
    </div>
  );
}
