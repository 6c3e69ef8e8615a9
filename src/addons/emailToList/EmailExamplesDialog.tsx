import { useState } from 'preact/hooks';
import { followListUsers } from '@/access/members/followListUsers';
import { MemberList } from '@/access/members/MemberList';
import { entryNameOf } from '@/localization/entryNameOf';
import { t } from '@/localization/t';
import { listEmailAddress } from '@/platform/listEmailAddress';
import type { List } from '@/shared/records/list';
import { ApiRestClient, AuthenticationService, ToastService } from '@/shell/services';
import { useController } from '@/shell/useController';
import { createDialog } from '@/ui/dialogs/createDialog';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { CopyableText } from '../settings/CopyableText';

const MOST_EXAMPLES = 10;

interface Params {
  list: List;
  /** The secret in the list's address, which need not be saved yet. */
  hash: string;
}

function Examples({ dialog, list, hash }: Params & { dialog: DialogHandle }) {
  const members = useController(followListUsers, list);
  const [isSending, setSending] = useState(false);
  const creator = AuthenticationService().currentUser$.getValue()?.username ?? '';
  const names = { entryName: entryNameOf({ list }), entryNamePlural: entryNameOf({ list, plural: true }) };

  async function emailExamplesToUser() {
    if (isSending) return;
    setSending(true);
    try {
      await ApiRestClient()('POST users/me/sendListAddress', { body: { listId: list.id, hash } });
      const message = t('LIST_ADD_ONS.EMAIL_TO_LIST.ASSIGNMENT_EXAMPLES.EMAIL_HAS_BEEN_SENT');
      ToastService().create({ type: 'success', message, timeout: 2500 });
      await dialog.cancel();
    } catch (error) {
      console.error(error);
      const message = t('LIST_ADD_ONS.EMAIL_TO_LIST.ASSIGNMENT_EXAMPLES.SENDING_EMAIL_FAILED');
      ToastService().create({ type: 'error', message, showOkayButton: true });
    } finally {
      setSending(false);
    }
  }

  return (
    <MemberList members={members}>
      {users => (
        <>
          <VoxnikUiListSection>
            <VoxnikUiListRow
              kind="information"
              multiline
              title={t('LIST_ADD_ONS.EMAIL_TO_LIST.ASSIGNMENT_EXAMPLES.EXPLANATION', names)}
            />
          </VoxnikUiListSection>
          <VoxnikUiListSection>
            {users.slice(0, MOST_EXAMPLES).map(({ id, displayname, username }) => {
              const label = t('LIST_ADD_ONS.EMAIL_TO_LIST.ASSIGNMENT_EXAMPLES.ASSIGNED_TO_USER', { user: displayname });
              const address = listEmailAddress({ creator, assignee: username, listId: list.id, hash });
              return (
                <VoxnikUiListRow key={id} superTitle={label} title={<CopyableText label={label} text={address} />} />
              );
            })}
          </VoxnikUiListSection>
          <VoxnikUiListSection>
            {users.length <= 1 && (
              <VoxnikUiListRow
                kind="warning"
                multiline
                title={t('LIST_ADD_ONS.EMAIL_TO_LIST.ASSIGNMENT_EXAMPLES.ONLY_ONE_USER', names)}
              />
            )}
            <VoxnikUiListRow
              kind="action"
              multiline
              icon={isSending ? 'vx vx-spinner fa-spin' : 'vx vx-mail'}
              title={t('LIST_ADD_ONS.EMAIL_TO_LIST.ASSIGNMENT_EXAMPLES.SEND_EXAMPLES_AS_EMAIL')}
              onClick={() => void emailExamplesToUser()}
            />
          </VoxnikUiListSection>
        </>
      )}
    </MemberList>
  );
}

/** An address for each member, whose mails are assigned to that member. */
export const EmailExamplesDialog = (params: Params) =>
  createDialog({
    title: t('LIST_ADD_ONS.EMAIL_TO_LIST.ASSIGNMENT_EXAMPLES.HEADING', {
      entryNamePlural: entryNameOf({ list: params.list, plural: true }),
    }),
    body: ({ dialog }) => <Examples dialog={dialog} {...params} />,
  });
