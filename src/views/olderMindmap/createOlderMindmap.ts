import { clamp, debounce } from 'es-toolkit';
import { draftEntry } from '@/collection/addItem/draftEntry';
import type { MindmapViewSettings } from '@/collection/viewModel/viewSettings';
import { saveIfAllowed } from '@/collection/viewModel/saveIfAllowed';
import type { ViewInputs } from '@/collection/viewTypes/ViewModule';
import { followLinkedEntries } from '@/controls/references/followLinkedEntries';
import type { VoxnikBadgeProps } from '@/entries/card/VoxnikBadgeProps';
import { VoxnikBadgeUtils } from '@/entries/card/VoxnikBadgeUtils';
import { openNewEntry } from '@/entries/openNewEntry';
import { t } from '@/localization/t';
import { goToEntryState, goToViewState } from '@/platform/url/routeTargets';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import { branchOf, type DrawnMap } from '@/shared/mindmap/DrawnMap';
import type { Entry, RelatedEntry } from '@/shared/records/entry';
import { newUuid } from '@/shared/uuid';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { isFieldAwaited } from '@/shell/input/awaitField';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { CollectionServiceSelectedEntries, RouterService, VoxnikConfirmService } from '@/shell/services';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { mayInList } from '@/ui/permissions/mayInList';
import { createFilterTest } from '../common/createFilterTest';
import { awaitTitleField } from '../common/map/awaitTitleField';
import { createMapCanvas } from '../common/map/createMapCanvas';
import type { NodeMove } from '../common/map/createNodeDrag';
import type { Point } from '../common/map/MapNode';
import { addNode, attachNode, beginMap, changeNodes, moveNode, nextBranchColor, NODE_WIDTH } from './changeDrawnMap';
import { makeRoom, placeForChild, removeBranch } from './changeDrawnMap';
import { lineWidthAt } from './branchCurve';
import { createBranchDrawing } from './createBranchDrawing';
import { createOlderNodes, type Recolored } from './createOlderNodes';
import { createStoredMap } from './createStoredMap';

const minZoom = 0.25;
const ZOOM_STEP = 0.05;
const ZOOM_SAVE_DELAY = 500;

export type OlderMindmap = ReturnType<typeof createOlderMindmap>;

/** On a zoomed-out map only titles are readable, so cards show nothing else. */
const zoomedOut = { maxListElements: 1, imagePosition: 'none', checkboxPosition: 'none', oneLine: true } as const;

/**
 * The older kind of mind map. Its tree is not the outline of the list, but drawn freely and stored in a Hierarchy
 * field.
 */
export function createOlderMindmap(scope: Scope, inputs: ViewInputs<MindmapViewSettings>) {
  const { list$, listElements$, view } = inputs;
  const listId = list$.getValue().id;
  const selections = CollectionServiceSelectedEntries();
  const field$ = scope.ComputedObservableValue([listElements$, view.settings$], (listElements, settings) => {
    const fields = listElements.filter(element => elementCategoryOf(element)?.name === 'Hierarchy');
    return fields.find(({ id }) => id === settings.selectedHierarchyListElementId) ?? fields[0]!;
  });
  const mayEdit = () => mayInList(list$.getValue(), 'updateListEntries', 'updateListElements');
  const mayAdd = () => mayEdit() && mayInList(list$.getValue(), 'createListEntries');
  const stored = createStoredMap(scope, { field$, maySave: mayEdit });
  const { map$ } = stored;
  const map = () => map$.getValue()!;
  const save = (changed: DrawnMap | null) => void stored.save(changed).catch(reportDialogFailure);

  /** Entries that were put on the map in this window. They are known already, so their cards show at once. */
  const brought = new Map<string, Entry>();
  const links$ = scope.ComputedObservableValue([map$], drawn =>
    [...new Set(Object.values(drawn?.entryUuids ?? {}))].map(
      uuid => (brought.get(uuid) ?? { uuid, listId }) as RelatedEntry,
    ),
  );
  const followed = followLinkedEntries(scope, listId, links$);
  const entries$ = scope.ComputedObservableValue(
    [followed.entries$],
    // Of an entry that no longer exists, only the uuid is known.
    entries => new Map(entries.filter(entry => entry.created_at).map(entry => [entry.uuid, entry])),
  );
  scope.add(
    followed.state$.stream(state => {
      if (state === 'loaded') inputs.onLoaded();
      else if (state === 'failed' && entries$.getValue().size === 0)
        inputs.onFailure(new Error('The entries of the mind map could not be loaded.'));
    }),
  );

  const nodeHeight = VoxnikBadgeUtils.getMinHeightForBadge();
  const recolored$ = new ObservableValue<Recolored | null>(null);
  const { nodes$, nodeOf } = createOlderNodes(scope, { map$, entries$, recolored$, nodeHeight });
  scope.add(nodes$.stream(nodes => inputs.onVisibleEntries(nodes.flatMap(({ entry }) => entry ?? []))));

  const zoom$ = ObservableValue.normalized(view.settings.zoomFactor || 1, zoom => clamp(zoom, minZoom, 1));
  const saveZoom = debounce(() => {
    view.extendSettings({ zoomFactor: zoom$.getValue() });
    saveIfAllowed(view).catch(reportDialogFailure);
  }, ZOOM_SAVE_DELAY);
  scope.add(zoom$.onChange(saveZoom));
  scope.add(() => saveZoom.flush());
  const isZoomedOut$ = scope.ComputedObservableValue([zoom$], zoom => zoom !== 1);

  const canvas = createMapCanvas(scope, {
    nodes$,
    zoom$,
    leastSize$: scope.ComputedObservableValue([map$], drawn => {
      const { x, y } = drawn?.document.dimensions ?? { x: 0, y: 0 };
      return { width: Number(x) || 4000, height: Number(y) || 2000 };
    }),
    nodeSize: { width: NODE_WIDTH, height: nodeHeight },
    zoomsAround: 'view',
    mayMove: mayEdit,
    onDrop: drop,
  });
  scope.add(
    canvas.drag$.onChange(drag => {
      const color = drag?.target && map$.getValue()?.nodes.get(drag.target)?.branchColor;
      const [before, next] = [recolored$.getValue(), color ? { id: drag!.id, color } : null];
      if (before?.id !== next?.id || before?.color !== next?.color) recolored$.setValue(next);
    }),
  );

  /** The number of colours that were given to branches of the root so far. */
  let turn = 0;
  const colorBelow = (parentId: string) =>
    parentId === map().rootId ? nextBranchColor(map(), turn++) : (map().nodes.get(parentId)!.branchColor ?? '#000000');

  function drop({ id, x, y, isTurned, target }: NodeMove) {
    if (!map().nodes.has(id) || (target !== undefined && !map().nodes.has(target))) return;
    save(
      target === undefined
        ? moveNode(map(), id, { x, y }, isTurned)
        : withRoom(attachNode(map(), id, target, colorBelow(target)), id),
    );
  }
  const withRoom = (changed: DrawnMap, id: string) =>
    makeRoom(changed, id, each => (canvas.heights$.getValue().get(each) ?? nodeHeight) + lineWidthAt(0));

  function select({ uuid }: Pick<Entry, 'uuid'>) {
    selections.replaceSelection({ listId, selectedUuids: [uuid] });
  }

  /** Adds a node for the entry below the parent. If there is no map yet, the entry begins one. */
  function connect(entry: Entry, parentId?: string, offset?: Point): string | undefined {
    brought.set(entry.uuid, entry);
    const drawn = map$.getValue();
    if (!drawn || parentId === undefined || !drawn.nodes.has(parentId)) {
      // If somebody else has begun the map meanwhile, the entry goes below its root.
      if (drawn) return connect(entry, drawn.rootId);
      const begun = beginMap(entry.uuid);
      save(begun);
      return begun.rootId;
    }
    const id = newUuid();
    const place = offset ?? placeForChild(drawn, parentId);
    const node = { id, entryUuid: entry.uuid, offset: place, branchColor: colorBelow(parentId) };
    save(withRoom(addNode(drawn, parentId, node), id));
    return id;
  }

  /** The uuid of a new entry whose title is to be opened for editing as soon as its card is drawn. */
  const named$ = new ObservableValue<string | null>(null);

  async function create(parentId?: string, offset?: Point): Promise<void> {
    if (!mayAdd()) return;
    const list = list$.getValue();
    const titleField = awaitTitleField(scope);
    try {
      const draft = await draftEntry({ list, text: '' });
      const entry = await draft.create();
      if (scope.isDestroyed) return;
      // On touch devices, titles are edited in the details. Esc or a press of the pointer meanwhile leaves it closed.
      if (!voxnikIsOnMobile && isFieldAwaited()) named$.setValue(entry.uuid);
      const id = connect(entry, parentId, offset);
      select(entry);
      if (id) await canvas.showNode(id, 300);
      if (voxnikIsOnMobile) openNewEntry({ list, listEntry: entry });
      await titleField.hasCome();
    } finally {
      titleField.end();
    }
  }

  const confirmRemoval = () =>
    VoxnikConfirmService().confirm({
      title: t('MINDMAP_VIEW.VIEW_CONTENT.REMOVE_BRANCH_CONFIRM_TITLE'),
      text: t('MINDMAP_VIEW.VIEW_CONTENT.REMOVE_BRANCH_CONFIRM_TEXT'),
      okButtonText: t('MINDMAP_VIEW.VIEW_CONTENT.REMOVE_BRANCH'),
    });

  const cards$ = scope.ComputedObservableValue(
    [view.settings$, isZoomedOut$],
    (settings, isZoomedOut) =>
      ({
        maxListElements: settings.maxNumberOfElementsInBadge ?? 1,
        imagePosition: settings.badgeImagePosition ?? 'right',
        checkboxPosition: 'fixed',
        splitElementsFilter: ({ listElement }) =>
          !elementCategoryOf(listElement)?.isStatic && listElement.uuid !== field$.getValue().uuid,
        ...(isZoomedOut && zoomedOut),
      }) satisfies Partial<VoxnikBadgeProps>,
  );

  const drawing = createBranchDrawing(scope, {
    canvas,
    nodeHeight,
    onBranch: (parentId, offset) => void create(parentId, offset).catch(reportDialogFailure),
    onBox(ids) {
      // A folded node is selected together with the nodes that are hidden in it.
      const nodes = ids.flatMap(id => (nodeOf(id)?.isFolded ? branchOf(map(), id) : [{ id }]));
      selections.replaceSelection({ listId, selectedUuids: nodes.flatMap(({ id }) => map().entryUuids[id] ?? []) });
    },
  });

  return {
    ...inputs,
    field$,
    map$,
    canvas,
    drawing,
    nodeOf,
    entryOf: (id: string) => entries$.getValue().get(map$.getValue()?.entryUuids[id] ?? ''),
    cards$,
    named$,
    isZoomedOut$,
    isLoading: () => followed.state$.getValue() === 'loading',
    matches$: createFilterTest(scope, inputs),
    mayEdit,
    mayAdd,
    select,
    connect,
    create,
    zoomIn: () => zoom$.setValue(zoom$.getValue() + ZOOM_STEP),
    zoomOut: () => zoom$.setValue(zoom$.getValue() - ZOOM_STEP),

    /** A node of the entry. An entry can have several nodes; this is the first. */
    nodeIdOf: (uuid: string) =>
      Object.entries(map$.getValue()?.entryUuids ?? {}).find(([id, own]) => own === uuid && map().nodes.has(id))?.[0],

    /** The new node continues the line: it gets the offset from its parent that this has from its own. */
    createFromHandle: (parentId: string) =>
      create(parentId, parentId === map().rootId ? undefined : map().nodes.get(parentId)!.offset),

    setFolded(id: string, foldChildren: boolean) {
      if (!!map().nodes.get(id)!.foldChildren !== foldChildren) save(changeNodes(map(), { [id]: { foldChildren } }));
    },

    moveBy(id: string, { x, y }: Point) {
      const { offset } = map().nodes.get(id)!;
      const to = { x: offset.x + x, y: offset.y + y };
      stored.saveSoon(moveNode(map(), id, to, offset.x * to.x < 0));
    },

    /** Removes the nodes and their branches from the map. The entries stay in the list. */
    async remove(ids: string[]): Promise<void> {
      if (ids.some(id => map().nodes.get(id)!.childIds.length > 0)) await confirmRemoval();
      save(ids.reduce((drawn, id) => (drawn.nodes.has(id) ? removeBranch(drawn, id) : drawn), map()));
    },

    async clear(): Promise<void> {
      await VoxnikConfirmService().confirm({
        title: t('MINDMAP_VIEW.VIEW_CONTENT.CLEAR_MINDMAP_CONFIRM_TITLE'),
        text: t('MINDMAP_VIEW.VIEW_CONTENT.CLEAR_MINDMAP_CONFIRM_TEXT'),
        okButtonText: t('MINDMAP_VIEW.VIEW_CONTENT.CLEAR_MINDMAP'),
      });
      save(null);
      zoom$.setValue(1);
    },

    /** To be called after a click on the map's background: clears the selection and closes the details. */
    leave() {
      selections.replaceSelection({ listId, selectedUuids: [] });
      if (RouterService().stateName() === 'list.entry') void goToViewState();
    },

    open({ shortId, uuid, displayString }: Entry) {
      void goToEntryState({ entryShortId: shortId ?? uuid, entryName: displayString });
    },
  };
}
