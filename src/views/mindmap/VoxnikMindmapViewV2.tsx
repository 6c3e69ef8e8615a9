import type { TargetedMouseEvent } from 'preact';
import { AddToPanel, EntriesPanel } from '@/views/common/entriesPanel/EntriesPanel';
import { unconnectedFilter } from '@/views/common/entriesPanel/createPanelEntries';
import { UnconnectedButton } from '@/views/common/entriesPanel/UnconnectedButton';
import { connectingCards } from '@/views/common/map/connectingCards';
import { isOverMap } from '@/views/common/map/isOverMap';
import { MapCanvas } from '@/views/common/map/MapCanvas';
import { MapControls } from '@/views/common/map/MapControls';
import { MapOverview } from '@/views/common/map/MapOverview';
import type { PlacedNode } from '@/views/common/map/MapNode';
import { t } from '@/localization/t';
import { Portal } from '@/shell/components/Portal';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { useBodyClass } from '@/shell/dom/useBodyClass';
import { useShortcuts } from '@/shell/input/useShortcuts';
import { useController } from '@/shell/useController';
import { classNames } from '@/ui/classNames';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { Spinner } from '@/ui/icons/Spinner';
import { mayInList } from '@/ui/permissions/mayInList';
import { chooseBranchColor } from './chooseBranchColor';
import type { Mindmap } from './createMindmap';
import { createMindmapKeys } from './createMindmapKeys';
import { CENTER, isOnTheLeft, linkPath } from './mindmapGeometry';
import { MindmapNodeContent, MindmapContext } from './MindmapNodeContent';
import './VoxnikMindmapViewV2.css';

const block = 'voxnik-mindmap-view-v2';

function Controls({ mindmap }: { mindmap: Mindmap }) {
  const { canvas, field$, list$, listElements$, connect } = mindmap;
  const mayConnect = mayInList(list$.getValue(), 'updateListEntries', 'updateListViews');
  return (
    <Portal name="voxnik-navigation-bar:view-specific">
      <UnconnectedButton
        dockableAs="mindmapUnconnectedEntries"
        panel={dialog => (
          <EntriesPanel
            dialog={dialog}
            list$={list$}
            listElements$={listElements$}
            filter={() => unconnectedFilter(field$.getValue())}
            filterDependencies={[field$]}
            orderBy={() => ({ elementId: field$.getValue().id, direction: 'asc' })}
            searchPlaceholder={count => t('MINDMAP_VIEW.UNCONNECTED_ENTRIES.SEARCH_ENTRIES', { count })}
            cards={{ badgeConfig: { maxNumberOfElementsInBadge: 2, imagePosition: 'left' } }}
            {...(mayConnect && connectingCards(entry => connect(entry, undefined)))}
            dropTargets={
              mayConnect
                ? {
                    selector: `.${block}__dropzone`,
                    hoverClass: `${block}__dropzone--over`,
                    contains: isOverMap,
                    onDrop(entry, target) {
                      const uuid = target.getAttribute('list-entry-uuid') ?? undefined;
                      connect(entry, mindmap.outline.tree$.getValue().get(uuid)).catch(reportDialogFailure);
                    },
                  }
                : undefined
            }
            footer={<AddToPanel list={list$.getValue()} />}
          />
        )}
      />
      <MapControls map={canvas} />
    </Portal>
  );
}

function BodyClass({ mindmap: { canvas } }: { mindmap: Mindmap }) {
  useBodyClass(!!canvas.drag$.getValue() && 'voxnik-mindmap-view-connected-entries-drag-and-drop-in-progress');
  return null;
}

export function VoxnikMindmapViewV2({ controller: mindmap }: { controller: Mindmap }) {
  const { canvas, nodeOf, matches$ } = mindmap;
  useShortcuts('mindmapViewShortcutScopeV2', useController(createMindmapKeys, mindmap));

  function nodeProps({ node, x, parent }: PlacedNode) {
    const [item, matches] = [nodeOf(node.id), matches$.getValue()];
    const isOver = canvas.drag$.getValue()?.target === node.id;
    const dropzone = classNames(`${block}__dropzone`, isOver && `${block}__dropzone--over`);
    if (!item) return { class: dropzone };
    const root = canvas.nodes$.getValue().get(CENTER)!;
    return {
      'list-entry-uuid': node.id,
      class: classNames(
        dropzone,
        `${block}__node--${isOnTheLeft({ x: x - root.x, y: 0 }) ? 'left' : 'right'}`,
        !parent?.parent && `${block}__node--top`,
        item.isCollapsed && item.hasChildren && `${block}__node--collapsed`,
        matches && !matches(item.entry) && `${block}__node--does-not-match-filter`,
        canvas.drag$.getValue()?.id === node.id && `${block}__node--dragging`,
      ),
    };
  }

  function chooseColor(uuid: string, { currentTarget }: TargetedMouseEvent<SVGPathElement>) {
    const entry = nodeOf(uuid)?.entry;
    if (entry) chooseBranchColor(mindmap, entry, currentTarget).catch(reportDialogFailure);
  }

  return (
    <MindmapContext.Provider value={mindmap}>
      <Controls mindmap={mindmap} />
      <BodyClass mindmap={mindmap} />
      <div class={classNames(block, mindmap.isZoomedOut$.getValue() && `${block}--zoomed-out`)}>
        <MapCanvas
          map={canvas}
          block={block}
          Node={MindmapNodeContent}
          linkPath={linkPath}
          nodeProps={nodeProps}
          onLinkClick={chooseColor}
        />
        {!voxnikIsOnMobile && <MapOverview map={canvas} block={block} />}
        {mindmap.isLoading() && (
          <div class={`${block}__loading-overlay`}>
            <Spinner block />
          </div>
        )}
      </div>
    </MindmapContext.Provider>
  );
}
