import type { ComponentChildren } from 'preact';
import { useCallback } from 'preact/hooks';
import { VoxnikBadge } from '@/entries/card/VoxnikBadge';
import type { VoxnikBadgeProps } from '@/entries/card/VoxnikBadgeProps';
import { VoxnikBadgeUtils } from '@/entries/card/VoxnikBadgeUtils';
import type { Entry } from '@/shared/records/entry';
import type { ReadOnlyObservableValue } from '@/shell/ObservableValue';
import { classNames } from '@/ui/classNames';
import type { useDragContainer } from '@/ui/drag/useDragContainer';
import type { Sequence } from '@/ui/scroll/Sequence';
import { VirtualList, type VirtualListProps } from '@/ui/scroll/VirtualList';
import './VoxnikScrollableBadges.css';

type CardProps = Omit<VoxnikBadgeProps, 'listEntry'>;

interface Props extends Pick<VirtualListProps<Entry>, 'apiRef' | 'place$'> {
  /** From `createLiveEntries`, or for archived entries from `createScrollableEntries`. */
  entries: {
    entries$: ReadOnlyObservableValue<Sequence<Entry> | null>;
    /** When this number changes, the cards are scrolled to the top. */
    queryNumber$?: ReadOnlyObservableValue<number>;
    want(first: number, last: number): unknown;
  };
  /**
   * Props for all cards, or a function that gives those of each card. Entries for which it returns undefined get no
   * card. A new object or function draws all cards again.
   */
  voxnikBadge: CardProps | ((listEntry: Entry) => CardProps | undefined);
  /** Lets the cards be dragged: a container of `useEntryDrag`, with these entries as its items. */
  zone?: ReturnType<typeof useDragContainer<Entry, never>>;
  itemHeight?: number;
  class?: string;
  /** Further elements in an entry's row, such as its swipe menu. */
  children?(listEntry: Entry): ComponentChildren;
}

const keyOf = (entry: Entry) => entry.uuid;
const WRAPPER = 'voxnik-badge-wrapper';

/** Cards for the rows in view. It fills a flex column. */
export function VoxnikScrollableBadges({ entries, voxnikBadge, zone, itemHeight, children, ...props }: Props) {
  const itemProps = zone?.item;
  const drawCard = useCallback(
    (listEntry: Entry) => {
      const card = typeof voxnikBadge === 'function' ? voxnikBadge(listEntry) : voxnikBadge;
      return (
        <div class={WRAPPER} {...itemProps?.(listEntry, WRAPPER)}>
          {card && <VoxnikBadge {...card} listEntry={listEntry} />}
          {children?.(listEntry)}
        </div>
      );
    },
    [voxnikBadge, itemProps, children],
  );
  return (
    <VirtualList<Entry>
      key={entries.queryNumber$?.getValue()}
      {...props}
      class={classNames('voxnik-scrollable-badges', props.class)}
      rows={zone?.shown ?? entries.entries$.getValue() ?? []}
      canvasRef={zone?.ref}
      keyOf={keyOf}
      rowHeight={itemHeight ?? VoxnikBadgeUtils.getMinHeightForWrapper()}
      preRenderRows={5}
      onViewportChange={({ rows: { partiallyVisible } }) =>
        void entries.want(partiallyVisible.firstIndex, partiallyVisible.lastIndex)
      }
    >
      {drawCard}
    </VirtualList>
  );
}
