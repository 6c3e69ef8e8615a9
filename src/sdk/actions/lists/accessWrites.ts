import type { RoleId } from '@/shared/constants/roles';
import type { Access, AccessWithHolders } from '@/shared/records/access';
import type { NewAccess } from '@/shared/requests/accountRequests';
import { setHolders } from '../../core/engine/createMerges';
import type { Resource } from '../../core/protocol/resources';
import type { Data, Draft, WritableCollection } from '../../core/resources/Data';
import { failure } from '../failure';
import { takeOut } from '../outdatedSaves';
import { number, optional, orNull, text } from '../parameters';

/**
 * What giving, changing and taking an access have in common, in lists, workspaces and organizations. An access is only
 * stored where all of them have been loaded: alone, it would pass for the whole set.
 */
export function accessWrites<Scope>(
  resource: Resource,
  accessesOf: (draft: Draft, scope: Scope) => WritableCollection<Access, string>,
  defaults: Partial<Access>,
) {
  type Write<Payload> = { identifiers: Scope; payload: Payload & { uuid: string } };
  const held = (data: Data, { identifiers }: { identifiers: Scope }) => accessesOf(data as Draft, identifiers);
  const accessOf = (data: Data, write: Write<unknown>) => held(data, write).get(write.payload.uuid);

  const takingIn = {
    resource,
    applyAnswer(draft: Draft, answer: Partial<AccessWithHolders> | null, write: Write<unknown>) {
      if (!answer?.access) return;
      setHolders(draft, answer);
      if (held(draft, write).isKnown) held(draft, write).set(answer.access);
    },
    directResponse: (data: Data, answer: Partial<AccessWithHolders> | null, write: Write<unknown>) =>
      held(data, write).isKnown ? held(data, write).all() : [answer?.access ?? []].flat(),
  };

  return {
    accessOf,
    takingIn,

    giving: {
      ...takingIn,
      payloadValidation: {
        uuid: text,
        userId: orNull(number),
        userUuid: optional(text),
        groupId: orNull(number),
        roleId: optional(text),
      },
      isOptimisticUpdatePossible(data: Data, write: Write<NewAccess>) {
        const { userId, groupId } = write.payload;
        const holder = userId == null ? groupId != null && data.groups.get(groupId) : data.users.get(userId);
        return Boolean(holder) && held(data, write).isKnown;
      },
      optimistic(draft: Draft, write: Write<NewAccess>) {
        if (accessOf(draft, write)) return;
        const { userUuid: _, ...access } = write.payload;
        held(draft, write).set({ ...defaults, ...access, ...write.identifiers, deprecated_at: null } as Access);
      },
      getErrorMessage: () => failure('SHARE_DIALOG.ERROR_MESSAGES.ADD_MEMBER_FAILED'),
    },

    changing: {
      ...takingIn,
      payloadValidation: { uuid: text, roleId: text },
      isOptimisticUpdatePossible: (data: Data, write: Write<unknown>) => accessOf(data, write) !== undefined,
      optimistic: (draft: Draft, write: Write<{ roleId: RoleId }>) =>
        held(draft, write).patch(write.payload.uuid, { roleId: write.payload.roleId }),
      getErrorMessage(data: Data, write: Write<unknown>) {
        const user = data.users.get(accessOf(data, write)?.userId ?? NaN);
        return user && failure('STORE.ERROR_MESSAGES.ASSIGN_ROLE_FAILED', { user: user.fullname });
      },
    },

    taking: {
      resource,
      payloadValidation: { uuid: text },
      optimistic: (draft: Draft, write: Write<unknown>) => held(draft, write).delete(write.payload.uuid),
      applyAnswer: (draft: Draft, answer: { access: Access } | null, write: Write<unknown>) =>
        takeOut(held(draft, write), write.payload.uuid, answer?.access),
      directResponse: (data: Data, _: unknown, write: Write<unknown>) => held(data, write).all(),
    },
  };
}
