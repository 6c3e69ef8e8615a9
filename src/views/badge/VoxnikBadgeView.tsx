import { t } from '@/localization/t';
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
    <Section header={t('BADGE_VIEW.SORT_DIRECTION')}>
      {directions.map(({ icon, ...each }) => (
        <Row
          key={each.name}
          {...{ icon }}
          title={t(each.translateId)}
          checked={each.name === direction.name}
          onClick={() => sortDirection$.setValue(each)}
        />
      ))}
    </Section>
  );
  const layoutRows = () =>
    LAYOUT_OPTIONS.map(layout => (
      <Row
        key={layout.translateId}
        title={t(layout.translateId)}
        checked={layout === layout$.getValue()}
        onClick={() => layout$.setValue(layout)}
      />
    ));
  return (
    <div class={`${block}__settings`}>
      <VoxnikUiActionSheet title={t('KANBAN_VIEW.VIEW_SETTINGS.SORT_BY_ELEMENT')} mode="dropdown" rows={fieldRows}>
        {toggle => (
          <Button
            {...toggle}
          >{`${t('KANBAN_VIEW.VIEW_SETTINGS.SORT_BY_ELEMENT')}: ${sortBy?.name ?? t('NO_SELECTION')}`}</Button>
        )}
      </VoxnikUiActionSheet>
      {sortBy && (
        <VoxnikUiActionSheet title={t('BADGE_VIEW.SORT_DIRECTION')} mode="dropdown" rows={directionRows}>
          {toggle => (
            <Button
              {...toggle}
              icon={direction.icon}
              label={`${t('BADGE_VIEW.SORT_DIRECTION')}: ${t(direction.translateId)}`}
            />
          )}
        </VoxnikUiActionSheet>
      )}
      <VoxnikUiActionSheet title={t('BADGE_VIEW.IMAGE_SIZE')} mode="dropdown" rows={layoutRows}>
        {toggle => <Button {...toggle}>{`${t('BADGE_VIEW.IMAGE_SIZE')}: ${t(layout$.getValue().translateId)}`}</Button>}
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
  const { translateId, height } = grid.layout$.getValue();
  return (
    <div class={block}>
      <Settings grid={grid} />
      <div ref={root} class={`${block}__cards`}>
        {error ? (
          <LoadFailure error={error} onRetry={grid.reload} />
        ) : !rows ? (
          <p role="status">{t('BADGE_VIEW.LOADING')}</p>
        ) : (
          <VirtualList<BadgeRow<Entry>>
            // Mounted anew for another layout, whose rows have another height.
            key={translateId}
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
        <Button
          kind="primary"
          class={`${block}__add`}
          icon="vx vx-add"
          label={t('BUTTONS.ADD')}
          onClick={grid.addItem}
        />
      )}
    </div>
  );
}
