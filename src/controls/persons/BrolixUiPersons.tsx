import { t } from '@/localization/t';
import type { PublicUser } from '@/shared/records/user';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { Button } from '@/ui/buttons/Button';
import { classNames } from '@/ui/classNames';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { useDialogToggle } from '@/ui/dialogs/useDialogToggle';
import { SwipeButton, VoxnikUiSwipeMenu } from '@/ui/drag/VoxnikUiSwipeMenu';
import { useFocusHandOver } from '@/ui/lists/useFocusHandOver';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { userDropTarget } from '@/ui/people/userDropTarget';
import { VoxnikUserProfile } from '@/ui/people/VoxnikUserProfile';
import { AddValueRow } from '../AddValueRow';
import type { DetailProps } from '../FieldType';
import { personsOf } from './personsOf';
import { SelectPersonDialog } from './SelectPersonDialog';

function PersonRow({ user, caption, remove }: { user: PublicUser; caption?: string; remove?(): Promise<void> }) {
  const removal = remove && {
    label: t('CONTROLS.PERSONS.REMOVE_PERSON', { name: user.displayname }),
    onClick: () => remove().catch(reportDialogFailure),
  };
  return (
    <VoxnikUiListRow
      ref={useFocusHandOver()}
      left={<VoxnikUserProfile user={user} imageWidth={voxnikIsOnMobile ? 27 : 23} hideTitle />}
      superTitle={caption}
      title={user.displayname}
      right={removal && !voxnikIsOnMobile && <Button size="small" icon="vx vx-close" {...removal} />}
      rightOnHover
      swipe={
        removal && (
          <VoxnikUiSwipeMenu right={<SwipeButton icon="vx vx-close" kind="destructive-action" {...removal} />} />
        )
      }
    />
  );
}

/** The people assigned to an entry. One is added through the picker, or by dropping their picture here. */
export function BrolixUiPersons(props: DetailProps & { openAddPersonIfEmpty?: boolean; class?: string }) {
  const { list, listElement, canEdit } = props;
  const { ids, users, add, remove } = personsOf(props.listEntry$.getValue(), listElement);
  const picker = useDialogToggle({
    mode: 'dropdown',
    modeOnMobilePhone: 'modal',
    containerKey: props.containerKey,
    disabled: !canEdit,
    isOpen: props.openAddPersonIfEmpty && users.length === 0,
    open: () => SelectPersonDialog({ listId: list.id, excludedUserIds: ids, addsMembersTo: list }),
    onResult: add,
  });

  return (
    <div
      class={classNames('voxnik-control voxnik-control-persons', canEdit && 'voxnik-user-dnd-target', props.class)}
      {...(canEdit && userDropTarget(user => add(user).catch(reportDialogFailure)))}
    >
      {users.map((user, index) => (
        <PersonRow
          key={user.id}
          user={user}
          caption={index === 0 && props.showElementName ? listElement.name : undefined}
          remove={canEdit ? () => remove(user) : undefined}
        />
      ))}
      <AddValueRow
        {...picker.props}
        field={props}
        fieldIcon="vx vx-assigned"
        isEmpty={users.length === 0}
        title={t('CONTROLS.PERSONS.ADD_A_PERSON')}
      />
    </div>
  );
}
