import { useEffect } from 'preact/hooks';
import { doneColorHex } from '@/shared/constants/categoryColors';
import { taskDataOf } from '@/shell/taskDataOf';
import { getTaskProgress } from '@/shared/entries/getTaskProgress';
import type { Element } from '@/shared/records/element';
import type { Entry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import { mayInList } from '@/ui/permissions/mayInList';
import { VoxnikUiTaskCheckbox } from './VoxnikUiTaskCheckbox';
import './VoxnikTaskProgressBar.css';

interface Props {
  list: List;
  listElements: readonly Element[];
  listEntries: readonly Entry[];
  /** If this is given, its tick is shown before the bar. */
  parentListEntry?: Entry;
  /** For a scrolling container that must measure again. */
  onVisibilityChanged?(change: { visible: boolean }): void;
}

const block = 'voxnik-task-progress-bar';

/** Shows how many of the given tasks are done. Without tasks it shows nothing. */
export function VoxnikTaskProgressBar(props: Props) {
  const { list, listEntries, parentListEntry } = props;
  const taskData = taskDataOf(props);
  const { all, done, percentage } = getTaskProgress({ taskData, listEntries });
  const visible = all > 0;
  useEffect(() => props.onVisibilityChanged?.({ visible }), [visible]);
  if (!taskData || !visible) return null;

  return (
    <div class={block}>
      {parentListEntry && (
        <VoxnikUiTaskCheckbox
          {...{ list, taskData }}
          listEntry={parentListEntry}
          disabled={!mayInList(list, 'updateListEntries')}
        />
      )}
      <span>{`${done}/${all}`}</span>
      <span class={`${block}__line`} role="progressbar" aria-label={taskData.done?.name} aria-valuenow={percentage}>
        <span style={{ width: `${percentage}%`, background: doneColorHex }} />
      </span>
      <span>{`${percentage}%`}</span>
    </div>
  );
}
