import { union, without } from 'es-toolkit';
import { useLayoutEffect, useState } from 'preact/hooks';
import { t } from '@/localization/t';
import type { PublicUser } from '@/shared/records/user';
import { VoxnikStore } from '@/shell/services';
import { Button } from '@/ui/buttons/Button';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { useDialogToggle } from '@/ui/dialogs/useDialogToggle';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUserProfile } from '@/ui/people/VoxnikUserProfile';
import { focusAfterRemoval } from '../filter/focusAfterRemoval';
import { SelectPersonDialog } from './SelectPersonDialog';

interface Props {
  /** The list whose members can be picked, including those of its folder. */
  listId: number;
  ids: readonly number[];
  /** `users` contains those people whose records are loaded. */
  onChange(ids: number[], users: PublicUser[]): void;
}

/** Rows for the chosen members of a list, and one that adds another. */
export function ChosenPersons({ listId, ids, onChange }: Props) {
  // At first only the ids are known, and the records must be loaded.
  const [stored, setStored] = useState<PublicUser[]>();
  const [picked, setPicked] = useState<PublicUser[]>([]);
  useLayoutEffect(() => void VoxnikStore().users().loadByIds(ids).then(setStored, reportDialogFailure), []);

  const known = [...picked, ...(stored ?? [])];
  const change = (chosen: number[], users = known) =>
    onChange(
      chosen,
      chosen.flatMap(id => users.find(user => user.id === id) ?? []),
    );

  const add = useDialogToggle<PublicUser>({
    mode: 'dropdown',
    open: () => SelectPersonDialog({ listId, excludedUserIds: ids }),
    onResult(user) {
      setPicked([...picked, user]);
      change(union(ids, [user.id]), [user, ...known]);
    },
  });

  function row(id: number) {
    const user = known.find(each => each.id === id);
    const name = user?.displayname ?? (stored ? t('FILTERS.FORMER_MEMBER') : '');
    const remove = (event: MouseEvent) => {
      focusAfterRemoval(event, '.voxnik-ui-list__row');
      change(without(ids, id));
    };
    return (
      <VoxnikUiListRow
        key={id}
        left={<VoxnikUserProfile user={user} imageWidth={22} hideTitle />}
        title={name}
        right={
          <Button
            size="small"
            icon="vx vx-close"
            label={t('CONTROLS.PERSONS.REMOVE_PERSON', { name })}
            onClick={remove}
          />
        }
        rightOnHover
      />
    );
  }

  return (
    <>
      {ids.map(row)}
      <VoxnikUiListRow {...add.props} kind="action" icon="vx vx-add" title={t('CONTROLS.PERSONS.ADD_A_PERSON')} />
    </>
  );
}
