import type { MemberChoice, MemberInvite } from '@/access/members/MemberChoice';
import { describeError } from '@/localization/describeError';
import { t } from '@/localization/t';
import type { List, Workspace } from '@/shared/records/list';
import { buildInitialsFromFullname } from '@/shared/text/personNames';
import { newUuid } from '@/shared/uuid';
import { appConfig } from '@/shell/appConfig';
import { ObservableValue } from '@/shell/ObservableValue';
import { SubscriptionService, ToastService, VoxnikStore } from '@/shell/services';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';
import type { ShownUser } from '@/ui/people/VoxnikUserProfile';
import { ListModelService } from '../data/ListModelService';

export interface MemberDraft {
  /** Somebody who is to be invited has a negative id. */
  user: ShownUser & { uuid?: string };
  invite?: MemberInvite;
  /** They have been let in or invited, which a further attempt must not repeat. */
  isAdded?: boolean;
}

export type ListDraft = ReturnType<typeof createListDraft>;

/** A list that is yet to be made, with its members. However often `create` is tried, it makes one list. */
export function createListDraft() {
  const members$ = new ObservableValue<readonly MemberDraft[]>([]);
  const created$ = new ObservableValue<List | null>(null);
  const subscribes$ = new ObservableValue(appConfig.get('supportsListSubscriptions'));
  const uuid = newUuid();
  let lastStandInId = 0;

  /** In the place of that person's draft, else at the end. */
  function put(draft: MemberDraft) {
    const members = members$.getValue();
    const index = members.findIndex(({ user }) => user.id === draft.user.id);
    if (index < 0) members$.setValue([...members, draft]);
    else if (!members[index]!.isAdded) members$.setValue(members.with(index, draft));
  }

  function draftOf(invite: MemberInvite): MemberDraft {
    const former = members$.getValue().find(draft => draft.invite?.email.toLowerCase() === invite.email.toLowerCase());
    const id = former?.user.id ?? --lastStandInId;
    return { invite, user: { id, fullname: invite.name, initials: buildInitialsFromFullname(invite.name) } };
  }

  async function letIn({ id: listId }: List, draft: MemberDraft) {
    const { user, invite } = draft;
    try {
      if (invite) await ListModelService.createInviteForList(listId, invite);
      else
        await VoxnikStore().dispatch(
          VoxnikStore().listAccesses({ listId }).create({ uuid: newUuid(), userId: user.id, userUuid: user.uuid }),
        );
      put({ ...draft, isAdded: true });
    } catch (error) {
      ToastService().create({
        type: 'error',
        title: t('SHARE_DIALOG.ERROR_MESSAGES.ADD_MEMBER_FAILED'),
        message: `${user.fullname}: ${describeError(error)}`,
        showOkayButton: true,
      });
    }
  }

  async function make(workspace: Pick<Workspace, 'id'>, name: string) {
    const list = await dispatchAndExplain(VoxnikStore().workspace(workspace).createList({ name, uuid }));
    created$.setValue(list);
    if (subscribes$.getValue()) await SubscriptionService().subscribeMeTo({ listId: list.id });
    return list;
  }

  const waiting = () => members$.getValue().filter(({ isAdded }) => !isAdded);

  return {
    members$: members$.readOnly(),
    created$: created$.readOnly(),
    subscribes$,
    addMember: (choice: MemberChoice) => put('user' in choice ? choice : draftOf(choice.invite)),
    removeMember: (id: number) => members$.setValue(members$.getValue().filter(({ user }) => user.id !== id)),

    /** Gives nothing when a member could not be added, which the person has been told. */
    async create(workspace: Pick<Workspace, 'id'>, name: string): Promise<List | undefined> {
      const list = created$.getValue() ?? (await make(workspace, name));
      await Promise.all(waiting().map(draft => letIn(list, draft)));
      return waiting().length === 0 ? list : undefined;
    },
  };
}
