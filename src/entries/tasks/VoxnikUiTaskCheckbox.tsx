import { useLayoutEffect, useRef } from 'preact/hooks';
import { entryNameOf } from '@/localization/entryNameOf';
import { t } from '@/localization/t';
import { withinSentence } from '@/localization/withinSentence';
import { isTaskDone } from '@/shared/entries/isTaskDone';
import { didCursorMoveDuringLastClick } from '@/shell/input/inputState';
import { classNames } from '@/ui/classNames';
import { toggleTask, type TaskToToggle } from './toggleTask';
import '@/ui/controls/choices.css';

export interface VoxnikUiTaskCheckboxProps extends TaskToToggle {
  /** Called whenever the task becomes done or open, whoever did it. */
  onChange?: (value: boolean) => void;
  /** -1 in a list that is operated by its own keys, so that Tab does not stop at every tick. */
  tabIndex?: number;
  disabled?: boolean;
}

/** The tick of a task. A click does not change it directly: it always shows the state of the given entry. */
export function VoxnikUiTaskCheckbox({ onChange, tabIndex, disabled, ...task }: VoxnikUiTaskCheckboxProps) {
  const { list, listEntry, taskData } = task;
  const isDone = isTaskDone(listEntry, taskData);

  const last = useRef({ uuid: listEntry.uuid, isDone });
  useLayoutEffect(() => {
    const hasChanged = last.current.uuid === listEntry.uuid && last.current.isDone !== isDone;
    last.current = { uuid: listEntry.uuid, isDone };
    if (hasChanged) onChange?.(isDone);
  }, [listEntry.uuid, isDone]);

  return (
    <button
      type="button"
      role="checkbox"
      class={classNames('voxnik-ui-task-checkbox', isDone && 'voxnik-ui-task-checkbox-checked')}
      tabIndex={tabIndex}
      disabled={disabled}
      aria-checked={isDone}
      aria-label={listEntry.displayString || undefined}
      title={
        disabled
          ? undefined
          : t('LIST_ENTRIES.MARK_ENTRY_AS', {
              entryName: entryNameOf({ list }),
              todoOrDoneCategoryName: withinSentence((isDone ? taskData.todo : taskData.done)?.name ?? ''),
            })
      }
      onKeyDown={event => {
        // The task is toggled when Space is pressed. By default a button acts on release, and the result would show a
        // frame later.
        if (event.key !== ' ') return;
        event.preventDefault();
        if (!event.repeat) void toggleTask(task);
      }}
      onKeyUp={event => event.key === ' ' && event.preventDefault()}
      onClick={event => {
        event.preventDefault();
        if (!didCursorMoveDuringLastClick()) void toggleTask(task);
      }}
    />
  );
}
