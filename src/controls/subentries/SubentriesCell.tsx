import { t } from '@/localization/t';
import { outlineOf } from '@/shared/entries/outlineOf';
import { formatSubentryPath } from '@/shared/text/outlineNumbers';
import { Icon } from '@/ui/icons/Icon';
import type { CellProps } from '../FieldType';

const block = 'voxnik-entry-cell-content';

/** The entry's number in the outline. A click on the toggle is the view's, which finds it by its attribute. */
export function SubentriesCell({ listEntry, listElement, outline }: CellProps) {
  const { pathOf, childrenOf } = outlineOf(listElement);
  const path = pathOf(listEntry);
  const depth = outline?.depthOf(listEntry) ?? 0;
  const { maxVisualDepth = 0, insetPerLevel = 0 } = outline ?? {};
  const isCollapsed = outline?.isCollapsed(listEntry.uuid);
  return (
    <>
      <span
        class={`${block}__subentries-depth-indicator voxnik-one-line-ellipsis`}
        style={{ marginInlineStart: `${Math.min(depth, maxVisualDepth) * insetPerLevel}px` }}
      >
        {path && formatSubentryPath(path)}
      </span>
      {depth > maxVisualDepth && <Icon name="vx vx-max" label={`+${depth - maxVisualDepth}`} />}
      {outline && childrenOf(listEntry).length > 0 && (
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
    </>
  );
}
