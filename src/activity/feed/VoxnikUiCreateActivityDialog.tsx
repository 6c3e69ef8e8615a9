import { useRef } from 'preact/hooks';
import { t } from '@/localization/t';
import type { Activity } from '@/shared/records/activity';
import type { List } from '@/shared/records/list';
import { keepCurrentFocus } from '@/shell/input/pointerEvents';
import type { ObservableValue } from '@/shell/ObservableValue';
import { Button } from '@/ui/buttons/Button';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { CommentBox, type CommentBoxApi } from './CommentBox';
import { replyTexts } from './replyTexts';

interface Input {
  replyToActivity?: Activity;
  list?: List;
  /** A draft that outlasts the dialog. */
  text$: ObservableValue<string>;
  /** Sends the draft. Runs before the dialog closes, so that a failure leaves the text there. */
  send(): Promise<unknown>;
}

/** For writing one comment or reply. Resolves with its text. */
export function VoxnikUiCreateActivityDialog({ replyToActivity: replied, list, text$, send }: Input) {
  const { title, placeholder } = replied
    ? replyTexts(replied)
    : { title: t('ACTIVITIES.COMMENT'), placeholder: t('ACTIVITIES.ADD_COMMENT') };

  return createDialog<string>({
    title,
    isForm: true,
    dialogClassNames: ['voxnik-ui-create-activity-dialog'],
    body: function Body({ dialog }) {
      const box = useRef<CommentBoxApi>(null);
      const submit = () => void dialog.submit();
      dialog.setCloseHandler(async ({ isCancel, resolve, reject }) => {
        const message = text$.getValue().trim();
        if (isCancel) return reject();
        if (!message) return;
        await send();
        resolve(message);
      });

      return (
        <>
          <DialogHeader
            submitButton={
              <Button kind="primary" disabled={!text$.getValue().trim()} onClick={submit}>
                {t(replied ? 'ACTIVITIES.REPLY' : 'BUTTONS.SEND')}
              </Button>
            }
          />
          <DialogContent padded>
            <CommentBox
              {...{ list, placeholder }}
              api={box}
              model={text$}
              autofocus={{ onMobile: true, timeoutOnMobile: 100 }}
              onEnter={submit}
            />
            {list && (
              <Button icon="vx vx-at" onMouseDown={keepCurrentFocus} onClick={() => box.current!.startMention()}>
                {t('ACTIVITIES.MENTION_USER')}
              </Button>
            )}
          </DialogContent>
        </>
      );
    },
  });
}
