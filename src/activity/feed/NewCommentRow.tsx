import { useRef } from 'preact/hooks';
import { t } from '@/localization/t';
import type { Activity } from '@/shared/records/activity';
import type { Entry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import { useLatest } from '@/shell/components/useLatest';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { keepCurrentFocus } from '@/shell/input/pointerEvents';
import { AuthenticationService } from '@/shell/services';
import { useController } from '@/shell/useController';
import { Button } from '@/ui/buttons/Button';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { useDialogToggle } from '@/ui/dialogs/useDialogToggle';
import { VoxnikUserProfile } from '@/ui/people/VoxnikUserProfile';
import { CommentBox, type CommentBoxApi } from './CommentBox';
import { createCommentDraft } from './createCommentDraft';
import { VoxnikUiCreateActivityDialog } from './VoxnikUiCreateActivityDialog';

interface Props {
  list: List;
  listEntry?: Entry;
  canComment: boolean;
  onPosted(comment: Activity): void;
}

/**
 * With a mouse, the box itself; under a finger, a button that opens it as a dialog. Both write the same draft. Somebody
 * may be writing when the entry is archived or moved. The row stays as long as it holds text, which can still be sent.
 */
export function NewCommentRow({ list, listEntry, canComment, onPosted }: Props) {
  const entry = listEntry?.movedTo ?? listEntry;
  const place = useLatest({ listId: entry?.listId ?? list.id, listEntryUuid: entry?.uuid });
  const { text$, ...draft } = useController(createCommentDraft, place);
  const box = useRef<CommentBoxApi>(null);
  const placeholder = t('ACTIVITIES.ADD_COMMENT');

  const send = () => draft.send().then(comment => comment && onPosted(comment));
  function sendFromBox() {
    box.current!.focus();
    send().catch(reportDialogFailure);
  }

  // Called here, so that an open dialog outlasts the row.
  const dialog = useDialogToggle({
    mode: 'modal',
    open: () => VoxnikUiCreateActivityDialog({ list, text$, send }),
  });
  if (!canComment && !text$.getValue()) return null;

  return (
    <div class="voxnik-activity-row">
      <VoxnikUserProfile user={AuthenticationService().currentUser$.getValue()} imageWidth={26} />
      {voxnikIsOnMobile ? (
        <button type="button" class="voxnik-comment-box" {...dialog.props}>
          <span class="voxnik-one-line-ellipsis">{text$.getValue() || placeholder}</span>
        </button>
      ) : (
        <CommentBox
          {...{ list, placeholder }}
          api={box}
          model={text$}
          onEnter={sendFromBox}
          onEsc={(_, event) => (event.target as HTMLElement).blur()}
        >
          <Button
            icon="vx vx-at"
            label={t('ACTIVITIES.MENTION_USER')}
            onMouseDown={keepCurrentFocus}
            onClick={() => box.current!.startMention()}
          />
          <Button kind={text$.getValue() ? 'link' : 'plain'} onMouseDown={keepCurrentFocus} onClick={sendFromBox}>
            {t('BUTTONS.SEND')}
          </Button>
        </CommentBox>
      )}
    </div>
  );
}
