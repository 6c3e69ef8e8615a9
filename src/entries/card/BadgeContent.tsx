import type { ComponentChildren, ComponentProps } from 'preact';
import { highlightedFilterStrings } from '@/controls/filter/highlightedFilterStrings';
import { getDisplayStringContainer } from '@/localization/getDisplayStringContainer';
import { FormattedText } from '@/platform/FormattedText';
import type { TaskData } from '@/shared/entries/getTaskData';
import type { Element } from '@/shared/records/element';
import type { FileRecord } from '@/shared/records/entry';
import { noTouchFeedback } from '@/shell/input/showTouchFeedback';
import { classNames } from '@/ui/classNames';
import { VoxnikUiTaskCheckbox } from '../tasks/VoxnikUiTaskCheckbox';
import { BadgeElements } from './BadgeElements';
import { BadgeImage } from './BadgeImage';
import { checklistProgress } from './checklistProgress';
import { getSplitElements } from './getSplitElements';
import type { VoxnikBadgeProps } from './VoxnikBadgeProps';

interface Props extends VoxnikBadgeProps {
  showOnlyTime?: boolean;
  listElements: readonly Element[];
  /** Null leaves out the tick. */
  taskData: TaskData | null;
  picture: FileRecord | undefined;
  mayUpdate: boolean;
  /** Makes the title a link. */
  link?: ComponentProps<'a'>;
  /**
   * The id of the element that names the card for screen readers. The tick is outside it, since its label is the title
   * too and would be read twice.
   */
  contentId?: string;
  /** The title that is being saved. */
  typedTitle?: string;
  /** Shown in place of the title. */
  editor?: ComponentChildren;
  hoverButtons?: ComponentChildren;
}

/** What a card shows, in the list and when it is lifted. The tick is drawn first, but Tab reaches it after the title. */
export function BadgeContent(props: Props) {
  const { list, listEntry, listElements, taskData, picture, editor, typedTitle = listEntry.displayString } = props;
  const title = getDisplayStringContainer(typedTitle, listEntry.id, { list });
  const primary = listElements.find(field => field.isPrimary);
  const words = primary ? highlightedFilterStrings(primary) : [];
  const { total, checked } = checklistProgress(listEntry);

  return (
    <>
      {checked > 0 && <span class="voxnik-badge-progress" style={{ width: `${(checked / total) * 100}%` }} />}
      {picture && <BadgeImage file={picture} />}
      <span id={props.contentId} class="voxnik-badge-content" style={{ '--letters': title.displayString.length }}>
        <BadgeElements
          {...{ list, listEntry, listElements }}
          splitElements={getSplitElements(listElements, listEntry, props)}
          showListName={props.showListName}
          showOnlyTime={props.showOnlyTime}
          showCommentCount={props.showCommentCount}
          oneLine={props.oneLine}
        >
          {editor || (
            <a
              {...props.link}
              class={classNames('voxnik-badge-element-heading', title.isDefault && 'voxnik-displaystring-default')}
            >
              {words.length > 0 ? (
                <FormattedText text={title.displayString} searchWords={words} />
              ) : (
                title.displayString
              )}
            </a>
          )}
          {props.hoverButtons}
        </BadgeElements>
      </span>
      {taskData && (
        <span class="voxnik-badge-checkbox" {...noTouchFeedback}>
          <VoxnikUiTaskCheckbox
            {...{ list, listEntry, taskData }}
            reorderOnCheck={props.checkboxMode === 'reorder'}
            tabIndex={props.tabIndex}
            disabled={!props.mayUpdate}
          />
        </span>
      )}
    </>
  );
}
