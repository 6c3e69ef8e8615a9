import { t } from '@/localization/t';
import { getTaskProgress } from '@/shared/entries/getTaskProgress';
import { outlineOf } from '@/shared/entries/outlineOf';
import { valueOf } from '@/shared/records/entry';
import { formatSubentryPath } from '@/shared/text/outlineNumbers';
import { taskDataOf } from '@/shell/taskDataOf';
import { Icon } from '@/ui/icons/Icon';
import type { CellOutline, CellProps } from '../FieldType';
import { ReferencesCell } from '../references/ReferencesCell';

const block = 'voxnik-entry-cell-content';

/** For a grid without a tree: lists an entry's subtasks, and how many of them are done. */
function Children(cell: CellProps) {
  const { list, listElement, listElements, listEntry } = cell;
  const path = listElement.elementData.showPath && outlineOf(listElement).pathOf(listEntry);
  const children = valueOf(listEntry, listElement, 'references_sort') ?? [];
  const { all, done } = getTaskProgress({ taskData: taskDataOf({ list, listElements }), listEntries: children });
  return (
    <>
      {path && <span>{formatSubentryPath(path)}</span>}
      {all > 0 && (
        <span class={`${block}__progress`}>
          <Icon name="vx vx-bulk" /> {done}/{all}
        </span>
      )}
      <ReferencesCell {...cell} />
    </>
  );
}

/**
 * For a grid with a tree: the entry's number in the outline. The view handles clicks on the toggle, which it finds by
 * an attribute.
 */
function OutlineNumber({ listEntry, listElement, outline }: CellProps & { outline: CellOutline }) {
  const { pathOf, childrenOf } = outlineOf(listElement);
  const path = pathOf(listEntry);
  const { maxVisualDepth, insetPerLevel } = outline;
  const depth = outline.depthOf(listEntry);
  const isCollapsed = outline.isCollapsed(listEntry.uuid);
  return (
    <div
      class={`${block}__subentries-depth-indicator`}
      style={{ marginInlineStart: `${Math.min(depth, maxVisualDepth) * insetPerLevel}px` }}
    >
      {childrenOf(listEntry).length > 0 && (
        <button
          type="button"
          class={`${block}__toggle`}
          tabIndex={-1}
          aria-label={t(`MINDMAP_VIEW.NODE_BUTTONS.${isCollapsed ? 'EXPAND' : 'COLLAPSE'}`)}
          toggle-entry-collapsed-on-click={listEntry.uuid}
        >
          <Icon name={isCollapsed ? 'vx vx-scroll-right' : 'vx vx-arrow-open'} />
        </button>
      )}
      <span class="voxnik-one-line-ellipsis">{path && formatSubentryPath(path)}</span>
      {depth > maxVisualDepth && <Icon name="vx vx-max" label={`+${depth - maxVisualDepth}`} />}
    </div>
  );
}

export const SubentriesCell = ({ outline, ...cell }: CellProps) =>
  outline ? <OutlineNumber {...cell} outline={outline} /> : <Children {...cell} />;
