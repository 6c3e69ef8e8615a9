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
import { SelectPersonDialog } from './SelectPersonDialog';
import type { FilterControlProps } from '../FieldType';
import { focusAfterRemoval } from '../filter/focusAfterRemoval';
import { idsIn } from '../filter/idsIn';

export function BrolixUiPersonsFilter({ listId, values, onChange }: FilterControlProps) {
  const ids = idsIn(values.filterPersons);
  // A term holds only ids, so the names in a saved one are looked up.
  const [stored, setStored] = useState<PublicUser[]>();
  const [picked, setPicked] = useState<PublicUser[]>([]);
  useLayoutEffect(() => void VoxnikStore().users().loadByIds(ids).then(setStored, reportDialogFailure), []);

  const known = [...picked, ...(stored ?? [])];
  const change = (filterPersons: number[], users = known) =>
    onChange({
      filterPersons,
      filterPersonsObjects: filterPersons.flatMap(id => users.find(user => user.id === id) ?? []),
    });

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
