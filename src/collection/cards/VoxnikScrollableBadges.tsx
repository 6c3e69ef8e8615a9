import { VoxnikBadge } from '@/entries/card/VoxnikBadge';
import type { VoxnikBadgeProps } from '@/entries/card/VoxnikBadgeProps';
import { VoxnikBadgeUtils } from '@/entries/card/VoxnikBadgeUtils';
import type { Entry } from '@/shared/records/entry';
import { VirtualList } from '@/ui/scroll/VirtualList';
import type { ScrollableEntries } from './createScrollableEntries';
import './VoxnikScrollableBadges.css';

interface Props {
  entries: ScrollableEntries;
  /** For every card. */
  voxnikBadge: Omit<VoxnikBadgeProps, 'listEntry'>;
}

const keyOf = (entry: Entry) => entry.uuid;

/** Cards for the rows in view. It fills a flex column. */
export function VoxnikScrollableBadges({ entries, voxnikBadge }: Props) {
  return (
    <VirtualList<Entry>
      class="voxnik-scrollable-badges"
      rows={entries.entries$.getValue() ?? []}
      keyOf={keyOf}
      rowHeight={VoxnikBadgeUtils.getMinHeightForWrapper()}
      preRenderRows={5}
      onViewportChange={({ rows: { partiallyVisible } }) =>
        void entries.want(partiallyVisible.firstIndex, partiallyVisible.lastIndex)
      }
    >
      {listEntry => (
        <div class="voxnik-badge-wrapper">
          <VoxnikBadge {...voxnikBadge} listEntry={listEntry} />
        </div>
      )}
    </VirtualList>
  );
}
