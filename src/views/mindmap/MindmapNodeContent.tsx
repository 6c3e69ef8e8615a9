import { createContext } from 'preact';
import { useContext } from 'preact/hooks';
import { VoxnikBadge } from '@/entries/card/VoxnikBadge';
import { t } from '@/localization/t';
import type { Entry } from '@/shared/records/entry';
import type { TextKey } from '@/shared/texts/TextKey';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { shortcutsByView } from '@/shell/input/shortcutsByView';
import { getReadableKeysFromVariant } from '@/shell/input/ShortcutVariant';
import { CollectionServiceSelectedEntries } from '@/shell/services';
import { Button } from '@/ui/buttons/Button';
import { classNames } from '@/ui/classNames';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { mayInList } from '@/ui/permissions/mayInList';
import type { MapNode } from '@/views/common/map/MapNode';
import { MapNodeButtons, MapNodeCard } from '@/views/common/map/MapNodeCard';
import { chooseBranchColor } from './chooseBranchColor';
import type { Mindmap } from './createMindmap';

const block = 'voxnik-mindmap-view-v2';

export const MindmapContext = createContext<Mindmap>(undefined!);

/** On a zoomed-out map only titles are readable, so cards show nothing else. */
const zoomedOut = { maxListElements: 1, imagePosition: 'none', checkboxPosition: 'none', oneLine: true } as const;

function withKeys(text: string, description: TextKey): string {
  const { shortcuts } = shortcutsByView().mindmapViewShortcutScopeV2;
  const variant = shortcuts.find(({ descriptionTranslationId }) => descriptionTranslationId === description)!
    .variants[0]!;
  return `${text} (${getReadableKeysFromVariant(variant).join('+')})`;
}

/** The buttons of a node. The centre, which is the list itself, has no entry. */
function NodeButtons({ mindmap, entry }: { mindmap: Mindmap; entry?: Entry }) {
  const { outline, places } = mindmap;
  const list = mindmap.list$.getValue();
  const hasChildren = (entry ? outline.tree$.getValue().childrenOf(entry) : outline.tree$.getValue().top).length > 0;
  const isCollapsed = !!entry && outline.isEntryCollapsed(entry.uuid);
  const mayArrange = mayInList(list, 'updateListViews');
  const mayAdd = mayArrange && mayInList(list, 'createListEntries') && (!entry || mayInList(list, 'updateListEntries'));
  const buttons = [
    entry &&
      hasChildren && {
        icon: isCollapsed ? 'vx vx-folder-closed-ios' : 'vx vx-folder-open-ios',
        label: withKeys(
          t(isCollapsed ? 'MINDMAP_VIEW.NODE_BUTTONS.EXPAND' : 'MINDMAP_VIEW.NODE_BUTTONS.COLLAPSE'),
          'SHORTCUTS.MINDMAP_VIEW.FOLD_UNFOLD',
        ),
        onClick: () => outline.toggleEntryCollapsed(entry.uuid),
      },
    hasChildren &&
      mayArrange && {
        icon: 'vx vx-mode-mindmap',
        label: t('MINDMAP_VIEW.NODE_BUTTONS.AUTOPOSITION_CHILDREN'),
        onClick: () => places.autoPositionChildren(entry ?? null),
      },
    // Offered at a branch's first node, since the colour is that of the whole branch. A click on a link opens the same
    // choice, but that cannot be done by keyboard and is hard with a finger.
    entry &&
      mayArrange &&
      !outline.tree$.getValue().parentOf(entry) && {
        icon: 'vx vx-theme',
        label: t('USER_CALENDAR_VIEW.SOURCES_PANEL.CHOOSE_COLOR'),
        // The dialog opens beside the card, because this button may disappear while it is open.
        onClick: ({ currentTarget }: MouseEvent) =>
          chooseBranchColor(mindmap, entry, (currentTarget as Element).closest(`.${block}__card`)!),
      },
    mayAdd && {
      icon: 'vx vx-add',
      label: withKeys(t('MINDMAP_VIEW.NODE_BUTTONS.ADD_CHILD'), 'SHORTCUTS.MINDMAP_VIEW.ADD_CHILD'),
      onClick: () => (entry ? mindmap.addChildToListEntry(entry) : mindmap.addChildToRoot()),
    },
    entry &&
      mayInList(list, 'updateListEntries') && {
        icon: 'vx vx-close',
        label: t('MINDMAP_VIEW.NODE_BUTTONS.REMOVE_NODE'),
        onClick: () => mindmap.removeListEntryFromMindmap(entry),
      },
  ].filter(button => !!button);
  return (
    <MapNodeButtons class={classNames(`${block}__buttons`, !entry && !hasChildren && `${block}__buttons--inviting`)}>
      {buttons.map(({ onClick, ...button }) => (
        <Button
          key={button.icon}
          {...button}
          size={voxnikIsOnMobile ? undefined : 'small'}
          onClick={event => void Promise.resolve(onClick(event)).catch(reportDialogFailure)}
        />
      ))}
    </MapNodeButtons>
  );
}

function Center({ mindmap }: { mindmap: Mindmap }) {
  return (
    <>
      <div class={`${block}__root-name voxnik-one-line-ellipsis`}>{mindmap.list$.getValue().name}</div>
      <NodeButtons mindmap={mindmap} />
    </>
  );
}

function EntryNode({ mindmap, entry }: { mindmap: Mindmap; entry: Entry }) {
  const selections = CollectionServiceSelectedEntries();
  const listId = entry.listId;
  const isSelected = selections.isListEntrySelected({ listId, listEntryUuid: entry.uuid });
  return (
    <MapNodeCard
      class={`${block}__card`}
      showsButtons={isSelected && selections.countSelectedListEntries({ listId }) === 1}
      buttons={() => <NodeButtons mindmap={mindmap} entry={entry} />}
    >
      <VoxnikBadge
        {...mindmap.cardSettings$.getValue()}
        {...(mindmap.isZoomedOut$.getValue() && zoomedOut)}
        list={mindmap.list$.getValue()}
        listEntry={entry}
        listElements={mindmap.listElements$.getValue()}
        // Without a mouse there is no hovering, so the first tap only selects the node and shows its buttons.
        {...(voxnikIsOnMobile && !isSelected && { noActionOnOpen: true, onOpen: () => mindmap.select(entry) })}
      />
    </MapNodeCard>
  );
}

export function MindmapNodeContent({ node }: { node: MapNode }) {
  const mindmap = useContext(MindmapContext);
  const entry = mindmap.nodeOf(node.id)?.entry;
  return entry ? <EntryNode mindmap={mindmap} entry={entry} /> : <Center mindmap={mindmap} />;
}
