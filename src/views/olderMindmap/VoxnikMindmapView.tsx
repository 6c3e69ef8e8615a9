import { EntriesPanel } from '@/views/common/entriesPanel/EntriesPanel';
import { UnconnectedButton } from '@/views/common/entriesPanel/UnconnectedButton';
import { entryNameOf } from '@/localization/entryNameOf';
import { t } from '@/localization/t';
import { withinSentence } from '@/localization/withinSentence';
import { Portal } from '@/shell/components/Portal';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { useShortcuts } from '@/shell/input/useShortcuts';
import { useController } from '@/shell/useController';
import { classNames } from '@/ui/classNames';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { Spinner } from '@/ui/icons/Spinner';
import { connectingCards } from '../common/map/connectingCards';
import { isOverMap } from '../common/map/isOverMap';
import { MapCanvas } from '../common/map/MapCanvas';
import { MapControls } from '../common/map/MapControls';
import type { PlacedNode } from '../common/map/MapNode';
import { MapOverview } from '../common/map/MapOverview';
import { branchCurve, lineWidthAt, linkPath } from './branchCurve';
import { NODE_WIDTH } from './changeDrawnMap';
import type { OlderMindmap } from './createOlderMindmap';
import { createOlderMindmapKeys } from './createOlderMindmapKeys';
import { OlderMindmapContext, OlderMindmapNode } from './OlderMindmapNode';
import './VoxnikMindmapView.css';

const block = 'voxnik-mindmap-view';

function Controls({ mindmap }: { mindmap: OlderMindmap }) {
  const { canvas, field$, filter$, list$, listElements$, map$ } = mindmap;
  return (
    <Portal name="voxnik-navigation-bar:view-specific">
      <UnconnectedButton
        dockableAs="mindmapUnconnectedEntries"
        panel={dialog => (
          <EntriesPanel
            dialog={dialog}
            list$={list$}
            listElements$={listElements$}
            filter={() => filter$.getValue().buildFilterCriteria()}
            excludedEntryUuids={() => Object.values(map$.getValue()?.entryUuids ?? {}).toSorted()}
            filterDependencies={[filter$, map$]}
            orderBy={() => [{ column: 'sortOrder', direction: 'asc' }]}
            searchesAllFields
            searchPlaceholder={count => t('MINDMAP_VIEW.UNCONNECTED_ENTRIES.SEARCH_ENTRIES', { count })}
            cards={{
              badgeConfig: { maxNumberOfElementsInBadge: 4, imagePosition: 'top' },
              splitElementsFilter: ({ listElement }) => listElement.uuid !== field$.getValue().uuid,
            }}
            {...(mindmap.mayEdit() && connectingCards(entry => mindmap.connect(entry)))}
            dropTargets={
              mindmap.mayEdit()
                ? {
                    selector: `.${block}-dropzone`,
                    hoverClass: `${block}-dropzone-over`,
                    contains: isOverMap,
                    onDrop: (entry, target) =>
                      void mindmap.connect(entry, target.getAttribute('map-node-id') ?? undefined),
                  }
                : undefined
            }
          />
        )}
      />
      {map$.getValue() && <MapControls map={canvas} />}
    </Portal>
  );
}

/** What the pointer is drawing. */
function Drawing({ mindmap: { drawing } }: { mindmap: OlderMindmap }) {
  const [branch, box] = [drawing.drawing$.getValue(), drawing.box$.getValue()];
  if (box)
    return (
      <div
        class={`${block}__selection-box`}
        style={{
          translate: `${box.minX}px ${box.minY}px`,
          width: `${box.maxX - box.minX}px`,
          height: `${box.maxY - box.minY}px`,
        }}
      />
    );
  if (!branch) return null;
  const { parent, offset } = branch;
  let depth = 1;
  for (let above = parent.parent; above; above = above.parent) depth++;
  const lineWidth = lineWidthAt(depth);
  const end = { width: NODE_WIDTH, height: drawing.nodeHeight, lineWidth };
  const [start, ...rest] = branchCurve(offset, end, { ...parent, lineWidth: parent.node.lineWidth }).map(
    ({ x, y }) => `${x},${y}`,
  );
  return (
    <svg class="voxnik-map__links" aria-hidden="true">
      <g
        transform={`translate(${parent.x + offset.x},${parent.y + offset.y})`}
        stroke-width={lineWidth}
        // A branch directly at the root gets a new colour when it is created, and has none yet.
        style={parent.parent && { '--branch': parent.node.color }}
      >
        <path
          class={`${block}__new-branch`}
          d={`M${start} C${rest.join(' ')} M0,${end.height + lineWidth / 2} h${NODE_WIDTH}`}
        />
      </g>
    </svg>
  );
}

function InitialDropzone({ mindmap }: { mindmap: OlderMindmap }) {
  const entry = withinSentence(entryNameOf({ list: mindmap.list$.getValue() }));
  return (
    <button
      type="button"
      class={`${block}-initial-dropzone ${block}-dropzone`}
      disabled={!mindmap.mayAdd()}
      onClick={() => void mindmap.create().catch(reportDialogFailure)}
    >
      {t('MINDMAP_VIEW.VIEW_CONTENT.CLICK_OR_DROP_ENTRY', { entry })}
    </button>
  );
}

function Canvas({ mindmap }: { mindmap: OlderMindmap }) {
  const { canvas, nodeOf, matches$ } = mindmap;

  function nodeProps({ node }: PlacedNode) {
    const [item, matches, drag] = [nodeOf(node.id), matches$.getValue(), canvas.drag$.getValue()];
    return {
      class: classNames(
        `${block}-dropzone`,
        drag?.target === node.id && `${block}-dropzone-over`,
        drag?.id === node.id && `${block}__node--dragging`,
        item?.isFolded && `${block}__node--folded`,
        matches && item?.entry && !matches(item.entry) && `${block}-badge-filtered`,
      ),
    };
  }

  /** While a node is held over another one, the link to its old parent is not drawn. */
  function pathOf(placed: PlacedNode, parent: PlacedNode) {
    const drag = canvas.drag$.getValue();
    return drag?.id === placed.node.id && drag.target !== undefined ? '' : linkPath(placed, parent);
  }

  return (
    <div
      class={classNames(`${block}__map`, mindmap.isZoomedOut$.getValue() && `${block}__map--zoomed-out`)}
      keep-entry-details-open-on-click=""
      onPointerDownCapture={event => mindmap.drawing.pressBackground(event)}
      onClick={({ target }) => (target as Element).closest('.voxnik-map__node') || mindmap.leave()}
    >
      <MapCanvas map={canvas} block={block} Node={OlderMindmapNode} linkPath={pathOf} nodeProps={nodeProps}>
        <Drawing mindmap={mindmap} />
      </MapCanvas>
      {!voxnikIsOnMobile && <MapOverview map={canvas} block={block} />}
    </div>
  );
}

export function VoxnikMindmapView({ controller: mindmap }: { controller: OlderMindmap }) {
  useShortcuts('mindmapViewShortcutScope', useController(createOlderMindmapKeys, mindmap));
  return (
    <OlderMindmapContext.Provider value={mindmap}>
      <Controls mindmap={mindmap} />
      <div class={classNames('voxnik-view-mode', block, !mindmap.mayEdit() && `${block}--read-only`)}>
        {mindmap.isLoading() ? (
          <Spinner block />
        ) : mindmap.map$.getValue() ? (
          <Canvas mindmap={mindmap} />
        ) : (
          <InitialDropzone mindmap={mindmap} />
        )}
      </div>
    </OlderMindmapContext.Provider>
  );
}
