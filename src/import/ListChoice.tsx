import { t } from '@/localization/t';
import { Button } from '@/ui/buttons/Button';
import { VoxnikUiSwitch } from '@/ui/controls/VoxnikUiSwitch';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import './ListChoice.css';

type Id = string | number;

export interface FolderOfLists {
  id: Id;
  name: string;
  lists: { id: Id; name: string; iconClassNames: string }[];
}

interface Props {
  folders: readonly FolderOfLists[];
  /** Ids of lists, in the order in which they were chosen. */
  selected: ReadonlySet<Id>;
  onSelect(selected: ReadonlySet<Id>): void;
  excludeCompletedTasks: boolean;
  onExcludeCompletedTasks(isOn: boolean): void;
}

const idsOf = ({ lists }: FolderOfLists) => lists.map(({ id }) => id);

/** Which lists of another service are brought over, and whether their completed tasks stay behind. */
export function ListChoice({ folders, selected, onSelect, ...props }: Props) {
  const areAllSelected = (ids: Id[]) => ids.every(id => selected.has(id));
  function toggle(ids: Id[]) {
    const others = [...selected].filter(id => !ids.includes(id));
    onSelect(new Set(areAllSelected(ids) ? others : [...selected, ...ids]));
  }

  return (
    <VoxnikUiList>
      {folders.map(folder => (
        <VoxnikUiListSection
          key={folder.id}
          class="voxnik-import-folder"
          header={folder.name}
          headerRight={
            <Button kind="link" class="voxnik-import-folder__toggle" onClick={() => toggle(idsOf(folder))}>
              {t(areAllSelected(idsOf(folder)) ? 'LIST_ENTRIES.DESELECT_ALL' : 'LIST_ENTRIES.SELECT_ALL')}
            </Button>
          }
        >
          {folder.lists.map(({ id, name, iconClassNames }) => (
            <VoxnikUiListRow
              key={id}
              icon={iconClassNames}
              title={name}
              checked={selected.has(id)}
              onClick={() => toggle([id])}
            />
          ))}
        </VoxnikUiListSection>
      ))}
      <VoxnikUiListSection>
        <VoxnikUiListRow
          kind="action"
          title={t('LIST_ENTRIES.SELECT_ALL')}
          onClick={() => onSelect(new Set([...selected, ...folders.flatMap(idsOf)]))}
        />
        <VoxnikUiListRow
          tag="label"
          multiline
          title={t('WUNDERLIST_IMPORT.SAVE_SPACE')}
          subTitle={t('WUNDERLIST_IMPORT.ONLY_IMPORT_TASKS_THAT_ARE_NOT_COMPLETE')}
          right={<VoxnikUiSwitch value={props.excludeCompletedTasks} onChange={props.onExcludeCompletedTasks} />}
        />
      </VoxnikUiListSection>
    </VoxnikUiList>
  );
}
