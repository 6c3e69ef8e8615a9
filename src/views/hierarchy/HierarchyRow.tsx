import { menuRowsOf, swipeButtonsOf } from '@/controls/references/CardAction';
import type { createOutlineDrag } from '@/controls/subentries/createOutlineDrag';
import { ExcessDepth, OutlineToggle } from '@/controls/subentries/outlineMarks';
import { VoxnikBadge } from '@/entries/card/VoxnikBadge';
import type { VoxnikBadgeProps } from '@/entries/card/VoxnikBadgeProps';
import type { Entry } from '@/shared/records/entry';
import type { ReadOnlyObservableValue } from '@/shell/ObservableValue';
import { classNames } from '@/ui/classNames';
import { VoxnikUiSwipeMenu } from '@/ui/drag/VoxnikUiSwipeMenu';
import type { Outline } from '../common/outline/createOutline';
import type { HierarchyView } from './createHierarchyView';
import { hierarchyActionsOf } from './hierarchyActions';

export type HierarchyContainer = 'outline' | 'unconnected';

interface Props {
  view: HierarchyView;
  drag: ReturnType<typeof createOutlineDrag<HierarchyContainer>>;
  listEntry: Entry;
  card: Omit<VoxnikBadgeProps, 'listEntry'>;
  insetPerLevel: number;
  /** The deepest level that is still indented. */
  maxVisualDepth$: ReadOnlyObservableValue<number>;
  /** Props from the drag container. */
  item: { class: string };
}

const block = 'voxnik-hierarchy-view';

/** A component of its own, so that folding a branch does not draw its card again. */
const Toggle = ({ outline, listEntry }: { outline: Outline; listEntry: Entry }) => (
  <OutlineToggle
    hasChildren={outline.tree$.getValue().childrenOf(listEntry).length > 0}
    isCollapsed={outline.isEntryCollapsed(listEntry.uuid)}
    onToggle={() => outline.toggleEntryCollapsed(listEntry.uuid)}
  />
);

export function HierarchyRow({ view, drag, listEntry, card, insetPerLevel, maxVisualDepth$, item }: Props) {
  const { uuid } = listEntry;
  const depth = drag.depthOf(listEntry);
  const deepest = maxVisualDepth$.getValue();
  const level = drag.dragged$.getValue() === uuid ? (drag.targetDepth$.getValue() ?? depth) : Math.min(depth, deepest);
  const isLeftOut = view.matches$.getValue()?.(listEntry) === false;
  const { menu, left, right } = hierarchyActionsOf(view, listEntry, true);
  return (
    <div
      {...item}
      class={classNames(
        item.class,
        `${block}__row voxnik-badge-wrapper voxnik-badge-with-subentries`,
        isLeftOut && `${block}__row--does-not-match-filter`,
      )}
      {...{ 'list-entry-uuid': uuid }}
      style={{ '--level-inset': `${level * insetPerLevel}px` }}
    >
      <ExcessDepth levels={depth - deepest} />
      <VoxnikBadge
        {...card}
        listEntry={listEntry}
        prepend={<Toggle outline={view.outline} listEntry={listEntry} />}
        actionRows={menuRowsOf(menu)}
      />
      <VoxnikUiSwipeMenu left={swipeButtonsOf(left)} right={swipeButtonsOf(right)} />
    </div>
  );
}
