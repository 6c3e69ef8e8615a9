import { useEffect, useRef, useState } from 'preact/hooks';
import { t } from '@/localization/t';
import { eventBus } from '@/shared/eventBus';
import { AuthenticationService } from '@/shell/services';
import { Button } from '@/ui/buttons/Button';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { stayOpen, type DialogProps } from '@/ui/dialogs/DialogHandle';
import type { InlineEditApi } from '@/ui/fields/VoxnikInlineEdit';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { VoxnikUserProfile } from '@/ui/people/VoxnikUserProfile';
import { isComment } from './activityFilters';
import { CommentBox } from './CommentBox';
import { deprecateActivity, rightsOn } from './comments';
import { createReplyDraft } from './createReplyDraft';
import type { ShownActivity } from './FeedTarget';
import { replyTexts } from './replyTexts';
import { VoxnikUiActivity } from './VoxnikUiActivity';

const REPLY = 'voxnik-ui-activity-dialog-reply';
const DEPRECATE = 'voxnik-ui-activity-dialog-deprecate';

function Details({ dialog, modus, list, activity: given }: ShownActivity & Pick<DialogProps, 'dialog'>) {
  const [activity, setActivity] = useState(given);
  const [draft] = useState(() => createReplyDraft(given));
  const editor = useRef<InlineEditApi>(null);
  const { mayReply, mayEdit, mayDelete } = rightsOn(activity);
  const { title, placeholder } = replyTexts(activity);
  const reply = () => void dialog.submit(REPLY);

  useEffect(() => {
    // The data layer reports an edited comment as added when the local copy did not hold it before.
    const ends = (['added', 'changed'] as const).map(kind =>
      eventBus.on(`voxnik-activities-${kind}`, all =>
        setActivity(shown => all.find(({ uuid }) => uuid === shown.uuid) ?? shown),
      ),
    );
    return () => ends.forEach(end => end());
  }, []);

  dialog.onSubmit(async reason => {
    if (reason === DEPRECATE) await deprecateActivity(activity);
    const isBlank = reason === REPLY && !(await draft.send());
    return isBlank ? stayOpen : undefined;
  });

  return (
    <DialogContent>
      <VoxnikUiList look="grouped" class="voxnik-ui-activities">
        <div class="voxnik-activity-row">
          <VoxnikUiActivity {...{ activity, modus, list, editor }} showFullActivity />
        </div>
        {mayReply && (
          <>
            <h3 class="voxnik-ui-activities__heading">{title}</h3>
            <div class="voxnik-activity-row">
              <VoxnikUserProfile user={AuthenticationService().currentUser$.getValue()} imageWidth={26} />
              <CommentBox {...{ list, placeholder }} model={draft.text$} onEnter={reply}>
                <Button kind="link" icon="vx vx-send" label={t('BUTTONS.SEND')} onClick={reply} />
              </CommentBox>
            </div>
          </>
        )}
        <VoxnikUiListSection>
          {mayEdit && (
            <VoxnikUiListRow icon="vx vx-edit" title={t('ACTIVITIES.EDIT')} onClick={() => editor.current?.start()} />
          )}
          {mayDelete && (
            <VoxnikUiListRow
              kind="destructive-action"
              icon="vx vx-delete"
              title={t('BUTTONS.DELETE')}
              onClick={() => void dialog.submit(DEPRECATE)}
            />
          )}
        </VoxnikUiListSection>
      </VoxnikUiList>
    </DialogContent>
  );
}

/** One activity with nothing left out, and all that can be done with it. */
export const VoxnikUiActivityDetailsDialog = (shown: ShownActivity) =>
  createDialog({
    title: t(isComment(shown.activity) ? 'ACTIVITIES.COMMENT' : 'ACTIVITIES.ACTIVITY'),
    body: ({ dialog }) => <Details {...shown} dialog={dialog} />,
  });
