import { useEffect, useRef, useState } from 'preact/hooks';
import { t } from '@/localization/t';
import type { Activity } from '@/shared/records/activity';
import { voxnikIsOnMobilePhone } from '@/shell/device/device';
import { classNames } from '@/ui/classNames';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { useDialog } from '@/ui/dialogs/useDialog';
import { useDialogToggle } from '@/ui/dialogs/useDialogToggle';
import type { InlineEditApi } from '@/ui/fields/VoxnikInlineEdit';
import { deprecateActivity, rightsOn } from './comments';
import { createReplyDraft } from './createReplyDraft';
import type { ShownActivity } from './FeedTarget';
import { hasMoreToShow, VoxnikUiActivity } from './VoxnikUiActivity';
import { VoxnikUiActivityDetailsDialog } from './VoxnikUiActivityDetailsDialog';
import { VoxnikUiCreateActivityDialog } from './VoxnikUiCreateActivityDialog';

interface Props extends ShownActivity {
  /** The user has a new notification about it. */
  isNew: boolean;
  /** Keeps the row in the feed until the function that it gives is called. */
  hold(activity: Activity): () => void;
  onPosted(comment: Activity): void;
}

/** One row of a feed. On a phone it has no buttons: a tap opens the details, which have them. */
export function ActivityRow({ isNew, hold, onPosted, ...shown }: Props) {
  const { activity, list } = shown;
  const editor = useRef<InlineEditApi>(null);
  const details = useDialogToggle({
    mode: 'dropdown',
    containerKey: useDialog()?.containerKey,
    open: () => VoxnikUiActivityDetailsDialog(shown),
  });
  const reply = useDialogToggle({ mode: 'dropdown', modeOnMobile: 'modal', open: openReply });
  const [isEditing, setEditing] = useState(false);
  const isInUse = details.isOpen || reply.isOpen || isEditing;
  useEffect(() => (isInUse ? hold(activity) : undefined), [isInUse]);
  const row = {
    class: classNames('voxnik-activity-row', isNew && 'voxnik-ui-list__row--resource-has-new-notifications'),
    'activity-uuid': activity.uuid,
  };

  if (voxnikIsOnMobilePhone)
    return (
      <article {...row} onClick={details.props.onClick}>
        <VoxnikUiActivity {...shown}>
          <button type="button" class="voxnik-visually-hidden" {...details.props}>
            {t('MORE')}
          </button>
        </VoxnikUiActivity>
      </article>
    );

  const { mayReply, mayEdit, mayDelete } = rightsOn(activity);
  function openReply() {
    const { text$, send } = createReplyDraft(activity);
    const post = () => send().then(comment => comment && onPosted(comment));
    return VoxnikUiCreateActivityDialog({ replyToActivity: activity, list, text$, send: post });
  }

  return (
    <article {...row}>
      <VoxnikUiActivity {...shown} editor={editor} onEdit={setEditing}>
        {mayReply && (
          <button type="button" {...reply.props}>
            {t('ACTIVITIES.REPLY')}
          </button>
        )}
        {mayEdit && (
          <button type="button" onClick={() => editor.current?.start()}>
            {t('ACTIVITIES.EDIT')}
          </button>
        )}
        {mayDelete && (
          <button type="button" onClick={() => void deprecateActivity(activity).catch(reportDialogFailure)}>
            {t('ACTIVITIES.DELETE')}
          </button>
        )}
        {hasMoreToShow(activity) && (
          <button type="button" {...details.props}>
            {t('MORE')}
          </button>
        )}
      </VoxnikUiActivity>
    </article>
  );
}
