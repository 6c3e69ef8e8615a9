import { createContext } from 'preact';
import { useContext, useEffect } from 'preact/hooks';
import { VoxnikBadge } from '@/entries/card/VoxnikBadge';
import { t } from '@/localization/t';
import type { Entry } from '@/shared/records/entry';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { CollectionServiceSelectedEntries } from '@/shell/services';
import { Button } from '@/ui/buttons/Button';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import type { MapNode } from '../common/map/MapNode';
import { MapNodeButtons, MapNodeCard } from '../common/map/MapNodeCard';
import type { OlderMindmap } from './createOlderMindmap';
import type { OlderNode } from './createOlderNodes';

export const OlderMindmapContext = createContext<OlderMindmap>(undefined!);

const block = 'voxnik-mindmap-view';

function NodeButtons({ mindmap, node, entry }: { mindmap: OlderMindmap; node: OlderNode; entry: Entry | undefined }) {
  const size = voxnikIsOnMobile ? undefined : 'small';
  const isRoot = node.parentId === undefined;
  const run = (work: Promise<unknown>) => void work.catch(reportDialogFailure);
  return (
    <MapNodeButtons>
      {!isRoot && node.hasChildren && (
        <Button
          size={size}
          icon={node.isFolded ? 'vx vx-folder-closed-ios' : 'vx vx-folder-open-ios'}
          label={t(node.isFolded ? 'MINDMAP_VIEW.NODE_BUTTONS.EXPAND' : 'MINDMAP_VIEW.NODE_BUTTONS.COLLAPSE')}
          onClick={() => mindmap.setFolded(node.id, !node.isFolded)}
        />
      )}
      {mindmap.mayAdd() && (
        <span class={`${block}__handle`} onPointerDown={event => mindmap.drawing.pressHandle(event, node.id)}>
          <Button
            size={size}
            icon="vx vx-add"
            label={t('MINDMAP_VIEW.NODE_BUTTONS.ADD_CHILD')}
            onClick={() => run(mindmap.createFromHandle(node.id))}
          />
        </span>
      )}
      {entry && (
        <Button
          size={size}
          icon="vx vx-enlarge"
          label={t('BUTTONS.SHOW_DETAILS')}
          onClick={() => mindmap.open(entry)}
        />
      )}
      {!isRoot && mindmap.mayEdit() && (
        <Button
          size={size}
          icon="vx vx-close"
          label={t('MINDMAP_VIEW.NODE_BUTTONS.REMOVE_NODE')}
          onClick={() => run(mindmap.remove([node.id]))}
        />
      )}
    </MapNodeButtons>
  );
}

const ClearRow = ({ mindmap, close }: { mindmap: OlderMindmap; close(): Promise<boolean> }) => (
  <VoxnikUiListRow
    icon="vx vx-mode-mindmap"
    title={t('MINDMAP_VIEW.VIEW_CONTENT.CLEAR_MINDMAP')}
    onClick={() =>
      close()
        .then(isClosed => (isClosed ? mindmap.clear() : undefined))
        .catch(reportDialogFailure)
    }
  />
);

/** The card of an entry, with the buttons of its node. */
export function OlderMindmapNode({ node: { id } }: { node: MapNode }) {
  const mindmap = useContext(OlderMindmapContext);
  const node = mindmap.nodeOf(id);
  const entryUuid = node?.entry?.uuid;
  useEffect(() => {
    // The title of a new entry is opened when its card first appears, and not again when the card is scrolled back into
    // view.
    if (entryUuid && mindmap.named$.getValue() === entryUuid) mindmap.named$.setValue(null);
  }, [entryUuid]);
  if (!node) return null;
  const { entry } = node;
  const selections = CollectionServiceSelectedEntries();
  const listId = mindmap.list$.getValue().id;
  const isSelected = !!entry && selections.isListEntrySelected({ listId, listEntryUuid: entry.uuid });
  const isOnlySelected = isSelected && selections.countSelectedListEntries({ listId }) === 1;
  const isTooSmall = voxnikIsOnMobile && mindmap.isZoomedOut$.getValue();
  return (
    <MapNodeCard
      class={`${block}__card`}
      showsButtons={isOnlySelected}
      buttons={() => !isTooSmall && <NodeButtons mindmap={mindmap} node={node} entry={entry} />}
    >
      {entry ? (
        <VoxnikBadge
          {...mindmap.cards$.getValue()}
          list={mindmap.list$.getValue()}
          listEntry={entry}
          listElements={mindmap.listElements$.getValue()}
          startInEditMode={mindmap.named$.getValue() === entry.uuid}
          actionRows={
            node.parentId === undefined && mindmap.mayEdit()
              ? close => <ClearRow mindmap={mindmap} close={close} />
              : undefined
          }
          // Without a mouse there is no hovering, so the first tap only selects the node and shows its buttons.
          {...(voxnikIsOnMobile && !isSelected && { noActionOnOpen: true, onOpen: () => mindmap.select(entry) })}
        />
      ) : (
        <div class={`${block}__missing voxnik-card`}>{t('MINDMAP_VIEW.VIEW_CONTENT.ERROR_OCCURRED')}</div>
      )}
    </MapNodeCard>
  );
}
