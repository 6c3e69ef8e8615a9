import type { ComponentChildren, Ref } from 'preact';
import { dateLocaleHumanized } from '@/localization/dateLocale';
import { entryNameOf } from '@/localization/entryNameOf';
import { t } from '@/localization/t';
import { withinSentence } from '@/localization/withinSentence';
import { FormattedText } from '@/platform/FormattedText';
import type { Activity } from '@/shared/records/activity';
import { shorten } from '@/shared/text/shorten';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { today$ } from '@/shell/timing/clock';
import { classNames } from '@/ui/classNames';
import { VoxnikInlineEdit, type InlineEditApi } from '@/ui/fields/VoxnikInlineEdit';
import { VoxnikUserProfile } from '@/ui/people/VoxnikUserProfile';
import { isComment } from './activityFilters';
import { EntryLink, ListLink, listOf } from './activityLinks';
import { ActivitySentence } from './ActivitySentence';
import { editComment, isOwn, rightsOn } from './comments';
import { timeOf } from './feedPage';
import type { ShownActivity } from './FeedTarget';
import { getActivityUser } from './getActivityUser';
import './feed.css';

interface Props extends ShownActivity {
  /** Nothing is shortened. */
  showFullActivity?: boolean;
  editor?: Ref<InlineEditApi>;
  /** Tells when the edit of the comment begins and ends. */
  onEdit?(isEditing: boolean): void;
  /** The buttons beside the time. */
  children?: ComponentChildren;
}

const LONGEST_COMMENT = 1000;
const LONGEST_NAME = 100;

/** A recorded change always leaves something out, such as the old value. */
export const hasMoreToShow = (activity: Activity) =>
  !isComment(activity) || (activity.message ?? '').length > LONGEST_COMMENT;

/** Where the comment was made, as far as its feed does not say so. */
function CommentLinks({ activity, modus, list }: ShownActivity) {
  const hasList = modus === 'USER' || modus === 'WORKSPACE';
  const hasEntry = !!activity.listEntryShortId;
  if (modus === 'LIST_ENTRY' || !activity.listShortId || (!hasList && !hasEntry)) return null;
  const untitled = withinSentence(t('LIST_ENTRIES.UNTITLED_ENTRY_DYNAMIC', { entryName: entryNameOf({ list }) }));
  return (
    <div class="voxnik-activity-links">
      {hasList && (
        <ListLink class="voxnik-activity-comment-workspace-link" list={listOf(activity)}>
          {shorten(activity.listName, LONGEST_NAME) || '""'}
        </ListLink>
      )}
      {hasList && hasEntry && ' >\u00a0'}
      {hasEntry && (
        <EntryLink class="voxnik-activity-comment-list-entry-link" activity={activity}>
          {shorten(activity.listEntryDisplayString || untitled, LONGEST_NAME)}
        </EntryLink>
      )}
    </div>
  );
}

function Comment({ showFullActivity, editor, onEdit, ...shown }: Props) {
  const { activity } = shown;
  const message = activity.message ?? '';
  return (
    <>
      <div class="voxnik-activity-header">{activity.userFullname}</div>
      <VoxnikInlineEdit
        api={editor}
        class="voxnik-activity-comment-panel"
        label={t('ACTIVITIES.COMMENT')}
        multiline
        value={message}
        startOn={!voxnikIsOnMobile && rightsOn(activity).mayEdit ? 'dblclick' : 'none'}
        onEditStart={() => onEdit?.(true)}
        onEditEnd={async (text, oldText) => {
          if (text && text !== oldText) await editComment(activity, text);
          onEdit?.(false);
        }}
      >
        <FormattedText links mentions text={showFullActivity ? message : shorten(message, LONGEST_COMMENT)} />
      </VoxnikInlineEdit>
      <CommentLinks {...shown} />
    </>
  );
}

/** The author's picture, and beside it a comment as a card or a recorded change as a quiet line. */
export function VoxnikUiActivity({ children, ...props }: Props) {
  const { activity } = props;
  const isCard = isComment(activity);
  // Read to draw the row again at midnight, when "Today" becomes "Yesterday".
  today$.getValue();
  return (
    <>
      <VoxnikUserProfile user={getActivityUser(activity)} imageWidth={isCard ? 26 : 20} />
      <div
        class={classNames(
          'voxnik-activity',
          isCard ? 'voxnik-activity-comment voxnik-card' : 'voxnik-activity-system',
          isCard && isOwn(activity) && 'voxnik-activity--own-comment',
        )}
      >
        {isCard ? <Comment {...props} /> : <ActivitySentence {...props} />}
        <div class="voxnik-activity-footer">
          <time dateTime={timeOf(activity)}>{dateLocaleHumanized(timeOf(activity))}</time>
          {children}
        </div>
      </div>
    </>
  );
}
