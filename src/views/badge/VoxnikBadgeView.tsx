import { useLayoutEffect, useRef } from 'preact/hooks';
import { VoxnikBadge } from '@/entries/card/VoxnikBadge';
import type { Entry } from '@/shared/records/entry';
import { Button } from '@/ui/buttons/Button';
import { LoadFailure } from '@/ui/lists/LoadFailure';
import { VoxnikUiListRow as Row } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection as Section } from '@/ui/lists/VoxnikUiListSection';
import { VoxnikUiActionSheet } from '@/ui/menus/VoxnikUiActionSheet';
import { mayInList } from '@/ui/permissions/mayInList';
import { VirtualList } from '@/ui/scroll/VirtualList';
import type { BadgeRow } from './badgeGrid';
import { CARD_GAP, LAYOUT_OPTIONS } from './badgeLayouts';
import { SORT_DIRECTIONS, type BadgeView } from './createBadgeView';
import './VoxnikBadgeView.css';

const block = 'voxnik-badge-grid';
const directions = [
  { ...SORT_DIRECTIONS.ASC, icon: 'vx vx-sort-asc' },
  { ...SORT_DIRECTIONS.DESC, icon: 'vx vx-sort-desc' },
];

function Settings({ grid }: { grid: BadgeView }) {
  const { sortBy$, sortDirection$, layout$ } = grid;
  const sortBy = sortBy$.getValue();
  const direction = directions.find(({ name }) => name === sortDirection$.getValue().name)!;

  const fieldRows = () =>
    grid.badgeElements$
      .getValue()
      .map(element => (
        <Row
          key={element.uuid}
          title={element.name}
          checked={element.uuid === sortBy?.uuid}
          onClick={() => sortBy$.setValue(element)}
        />
      ));
  const directionRows = () => (
    <Section header="Sort Direction">
      {directions.map(({ icon, ...each }) => (
        <Row
          key={each.name}
          {...{ icon }}
          title={each.displayName}
          checked={each.name === direction.name}
          onClick={() => sortDirection$.setValue(each)}
        />
      ))}
    </Section>
  );
  const layoutRows = () =>
    LAYOUT_OPTIONS.map(layout => (
      <Row
        key={layout.displayName}
        title={layout.displayName}
        checked={layout === layout$.getValue()}
        onClick={() => layout$.setValue(layout)}
      />
    ));
  return (
    <div class={`${block}__settings`}>
      <VoxnikUiActionSheet title="Sort by" mode="dropdown" rows={fieldRows}>
        {toggle => <Button {...toggle}>Sort by: {sortBy?.name ?? 'None'}</Button>}
      </VoxnikUiActionSheet>
      {sortBy && (
        <VoxnikUiActionSheet title="Sort Direction" mode="dropdown" rows={directionRows}>
          {toggle => <Button {...toggle} icon={direction.icon} label={`Sort Direction: ${direction.displayName}`} />}
        </VoxnikUiActionSheet>
      )}
      <VoxnikUiActionSheet title="Image Size" mode="dropdown" rows={layoutRows}>
        {toggle => <Button {...toggle}>Image Size: {layout$.getValue().displayName}</Button>}
      </VoxnikUiActionSheet>
    </div>
  );
}

function Cards({ grid, row }: { grid: BadgeView; row: BadgeRow<Entry> }) {
  const { className, height, imagePosition, maxListElements } = grid.layout$.getValue();
  const list = grid.list$.getValue();
  const listElements = grid.badgeElements$.getValue();
  const columns = grid.badgesPerRow$.getValue();
  const style = { gridTemplateColumns: `repeat(${columns}, 1fr)`, height: `${height}px` };
  return (
    <div class={`${block}__row`} style={style}>
      {row.items.map((listEntry, at) => (
        <div key={listEntry?.uuid ?? at} class={`${block}__card ${className}`}>
          {listEntry ? (
            <VoxnikBadge
              {...{ list, listEntry, listElements, imagePosition, maxListElements }}
              elementOrder={listElements.map(({ uuid }) => uuid)}
            />
          ) : (
            <div class="voxnik-card" />
          )}
        </div>
      ))}
    </div>
  );
}

export function VoxnikBadgeView({ controller: grid }: { controller: BadgeView }) {
  const root = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    const observer = new ResizeObserver(([entry]) => grid.setWidth(entry!.contentRect.width));
    observer.observe(root.current!);
    return () => observer.disconnect();
  }, []);

  const rows = grid.badgeGrid$.getValue();
  const error = grid.loadError$.getValue();
  const { displayName, height } = grid.layout$.getValue();
  return (
    <div class={block}>
      <Settings grid={grid} />
      <div ref={root} class={`${block}__cards`}>
        {error ? (
          <LoadFailure error={error} onRetry={grid.reload} />
        ) : !rows ? (
          <p role="status">Loading...</p>
        ) : (
          <VirtualList<BadgeRow<Entry>>
            // Its rows have another height.
            key={displayName}
            rows={rows}
            keyOf={row => row.index}
            rowHeight={height + CARD_GAP}
            preRenderRows={2}
            onViewportChange={({ rows: { partiallyVisible } }) =>
              grid.wantRows(partiallyVisible.firstIndex, partiallyVisible.lastIndex)
            }
          >
            {row => <Cards {...{ grid, row }} />}
          </VirtualList>
        )}
      </div>
      {mayInList(grid.list$.getValue(), 'createListEntries') && (
        <Button kind="primary" class={`${block}__add`} icon="vx vx-add" label="Add" onClick={grid.addItem} />
      )}
    </div>
  );
}
