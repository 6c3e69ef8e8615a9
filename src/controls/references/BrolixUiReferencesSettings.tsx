import { useEffect, useLayoutEffect, useState } from 'preact/hooks';
import { t } from '@/localization/t';
import { defaultListIconClassNames } from '@/shared/constants/resources';
import type { List } from '@/shared/records/list';
import { textLimits } from '@/shared/text/textLimits';
import { WorkspacesAndListsLiveCache } from '@/shell/services';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { VoxnikUiSelectDialog } from '@/ui/menus/VoxnikUiSelectDialog';
import type { SettingsProps } from '../FieldType';
import { InputRow } from '../settings/InputRow';
import { SwitchRow } from '../settings/SwitchRow';

type Target = Pick<List, 'uuid' | 'name' | 'iconClassNames'>;

/** Stored in place of a list's uuid, this makes the server create the list. */
const NEW_LIST = 'new';

const iconOf = (target: Target) => target.iconClassNames ?? defaultListIconClassNames;

/**
 * The lists of the same folder, and a new one. People who have no access to the folder can choose only the list itself.
 */
function useTargets(list: List): Target[] {
  const [targets, setTargets] = useState<Target[]>([]);
  useEffect(() => {
    const name = t('CONTROLS.REFERENCES.CHOOSE_LIST.CREATE_NEW_LIST');
    const creation = { uuid: NEW_LIST, name, iconClassNames: 'vx vx-add' };
    void WorkspacesAndListsLiveCache()
      .getWorkspace({ id: list.workspaceId })
      .catch(() => undefined)
      .then(workspace => setTargets(workspace ? [...workspace.lists, creation] : [list]));
  }, []);
  return targets;
}

export function BrolixUiReferencesSettings(props: SettingsProps) {
  const { list, listElement, modus, needsMigration, onChange, onError } = props;
  const { childListUUID, childList, newChildListName = '', allowCreation, allowSearch } = listElement.elementData;
  const targets = useTargets(list);
  const selected = targets.find(({ uuid }) => uuid === childListUUID);
  const row = { icon: selected && iconOf(selected), title: selected?.name ?? childList?.name ?? t('NO_SELECTION') };
  const lacksName = childListUUID === NEW_LIST && newChildListName.trim() === '';

  function choose({ uuid }: Target) {
    // A further field of this type is called the same, with a number.
    const isUnnamed = listElement.name.replace(/ \d+$/, '') === t('ELEMENTCATEGORIES.REFERENCES');
    const name = isUnnamed ? t('WORKSPACES.NEW_LIST') : listElement.name;
    if (uuid !== childListUUID)
      onChange({ elementData: { childListUUID: uuid, newChildListName: uuid === NEW_LIST ? name : undefined } });
  }
  useLayoutEffect(() => void (!childListUUID && targets[0] && choose(targets[0])), [targets]);
  // A new field allows both creating and searching. Without either, it could never get a value.
  useLayoutEffect(
    () => void (modus === 'add' && onChange({ elementData: { allowCreation: true, allowSearch: true } })),
    [],
  );
  useLayoutEffect(() => onError(lacksName ? new Error('The new list has no name') : null), [lacksName]);

  const chooser = () =>
    VoxnikUiSelectDialog({
      title: t('LIST'),
      options: targets,
      key: 'uuid',
      displayKey: 'name',
      initialOption: selected,
      groupBy: ({ uuid }) => Number(uuid === NEW_LIST),
      getIconClassNamesForOption: iconOf,
    });

  return (
    <>
      <VoxnikUiListSection header={t('LIST')} footer={t('CONTROLS.REFERENCES.CHOOSE_LIST.EXPLANATION')}>
        {/* For a saved field the list cannot be changed, since that would delete the field's values in all entries. */}
        {modus === 'add' || needsMigration ? (
          <DialogToggle mode="dropdown" open={chooser} onResult={target => target && choose(target)}>
            {toggle => <VoxnikUiListRow {...toggle} {...row} disclosure />}
          </DialogToggle>
        ) : (
          <VoxnikUiListRow {...row} />
        )}
      </VoxnikUiListSection>
      {childListUUID === NEW_LIST && (
        <VoxnikUiListSection header={t('CONTROLS.REFERENCES.CHOOSE_LIST.LIST_NAME')}>
          <InputRow
            aria-label={t('CONTROLS.REFERENCES.CHOOSE_LIST.LIST_NAME')}
            placeholder={t('CONTROLS.REFERENCES.CHOOSE_LIST.ENTER_A_NAME')}
            maxLength={textLimits.name}
            autofocus={{ selectText: true }}
            value={newChildListName}
            onChange={name => onChange({ elementData: { newChildListName: name } })}
            error={lacksName && t('VALUE_IS_REQUIRED')}
          />
        </VoxnikUiListSection>
      )}
      <VoxnikUiListSection>
        <SwitchRow
          title={t('CONTROLS.REFERENCES.ALLOW_CREATION')}
          value={allowCreation}
          onChange={isOn => onChange({ elementData: { allowCreation: isOn } })}
        />
        <SwitchRow
          title={t('CONTROLS.REFERENCES.ALLOW_SELECTION')}
          value={allowSearch}
          onChange={isOn => onChange({ elementData: { allowSearch: isOn } })}
        />
      </VoxnikUiListSection>
    </>
  );
}
