import { clamp, debounce, omit } from 'es-toolkit';
import { followCardSettings } from '@/collection/entries/followCardSettings';
import { draftEntry } from '@/collection/addItem/draftEntry';
import type { MindmapViewSettingsV2 } from '@/collection/viewModel/viewSettings';
import type { ViewInputs } from '@/collection/viewTypes/ViewModule';
import { VoxnikBadgeUtils } from '@/entries/card/VoxnikBadgeUtils';
import { openNewEntry } from '@/entries/openNewEntry';
import { t } from '@/localization/t';
import { valueKey, type Entry } from '@/shared/records/entry';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { CollectionServiceSelectedEntries, VoxnikConfirmService } from '@/shell/services';
import { mayInList } from '@/ui/permissions/mayInList';
import { createAllEntries } from '@/views/common/createAllEntries';
import { createFilterTest } from '@/views/common/createFilterTest';
import { awaitTitleField } from '@/views/common/map/awaitTitleField';
import { createMapCanvas } from '@/views/common/map/createMapCanvas';
import type { NodeMove } from '@/views/common/map/createNodeDrag';
import { boxOf } from '@/views/common/map/PlacedNodes';
import { createOutline } from '@/views/common/outline/createOutline';
import { createOutlineMoves } from '@/views/common/outline/createOutlineMoves';
import { followSubentriesField } from '@/views/common/outline/followSubentriesField';
import { createMindmapNodes } from './createMindmapNodes';
import { createNodePlaces } from './createNodePlaces';
import type { MindmapPicture } from './drawMindmap';
import { followSetting } from './followSetting';
import { type BranchColors, CENTER, colorKeyOf, colorOf, NODE_WIDTH } from './mindmapGeometry';

const minZoom = 0.3;
const maxZoom = 1;
const ZOOM_STEP = 0.1;
const ZOOM_SAVE_DELAY = 500;
/** In px: two rows of fields below the title. */
const FIELDS_HEIGHT = 44;
/** In px: the line below a node, and a little air. */
const EDGE = 20;

export type Mindmap = ReturnType<typeof createMindmap>;

/** A list as a mind map. The list itself is the centre, with the outline of its Subentries field around it. */
export function createMindmap(scope: Scope, inputs: ViewInputs<MindmapViewSettingsV2>) {
  const { list$, listElements$, filter$, view } = inputs;
  const field$ = followSubentriesField(scope, inputs);
  const { entries$, state$ } = createAllEntries(scope, { list$, connectedBy$: field$, onFailure: inputs.onFailure });
  const matches$ = createFilterTest(scope, inputs);
  const outline = createOutline(scope, { field$, entries$, matches$ });
  const moves = createOutlineMoves(outline);
  const tree = () => outline.tree$.getValue();
  const wayTo = (entry: Entry) => [...tree().ancestorsOf(entry), entry].map(({ uuid }) => uuid);
  const nodeHeight = VoxnikBadgeUtils.getMinHeightForBadge();

  const fullHeights$ = new ObservableValue<ReadonlyMap<string, number>>(new Map());
  const needsHeights$ = new ObservableValue(false);
  const places = createNodePlaces(scope, {
    view,
    outline,
    heights$: fullHeights$,
    needsHeights$,
    // A map that opens zoomed out cannot tell yet how tall its cards are.
    leastHeight: nodeHeight + ((view.settings.zoomFactor || maxZoom) < maxZoom ? FIELDS_HEIGHT : 0),
  });
  const noColors = {};
  const branchColors$ = scope.ComputedObservableValue(
    {
      outer: followSetting(scope, view, ({ branchColors }) => branchColors ?? noColors),
      inner: followSetting(scope, view, ({ innerBranchColors }) => innerBranchColors ?? noColors),
    },
    (colors): BranchColors => colors,
  );
  const leastWidth$ = followSetting(scope, view, ({ maxCanvasWidth }) => maxCanvasWidth || 5000);
  const leastHeight$ = followSetting(scope, view, ({ maxCanvasHeight }) => maxCanvasHeight || 2500);
  const { nodes$, nodeOf } = createMindmapNodes(scope, {
    outline,
    positions$: places.positions$,
    branchColors$,
    centerHeight: nodeHeight,
  });

  const zoom$ = ObservableValue.normalized(view.settings.zoomFactor || maxZoom, zoom => clamp(zoom, minZoom, maxZoom));
  const saveZoom = debounce(() => {
    view.extendSettings({ zoomFactor: zoom$.getValue() });
    places.save();
  }, ZOOM_SAVE_DELAY);
  scope.add(zoom$.onChange(saveZoom));
  scope.add(() => saveZoom.flush());

  const canvas = createMapCanvas(scope, {
    nodes$,
    zoom$,
    leastSize$: scope.ComputedObservableValue({ width: leastWidth$, height: leastHeight$ }, size => size),
    nodeSize: { width: NODE_WIDTH, height: nodeHeight },
    zoomsAround: 'map',
    drawsAll$: scope.ComputedObservableValue([needsHeights$, zoom$], (isNeeded, zoom) => isNeeded && zoom === maxZoom),
    mayMove: () => mayInList(list$.getValue(), 'updateListEntries', 'updateListViews'),
    onDrop: drop,
  });

  // On a zoomed-out map, cards show only their title. Nodes are placed so that there is room for the whole cards.
  scope.add(
    canvas.heights$.onChange(() => {
      if (zoom$.getValue() !== maxZoom) return;
      const drawn = canvas.drawn$.getValue().cards.map(({ node, height }) => [node.id, height] as const);
      fullHeights$.setValue(new Map([...fullHeights$.getValue(), ...drawn]));
    }),
  );

  /** Zooms a new map out as far as that needs on this screen. Nobody has chosen that zoom, so it is not stored. */
  function showFirstLevel() {
    const { width, height } = canvas.view$.getValue();
    let fitting = zoom$.getValue();
    for (const { uuid } of tree().top) {
      const node = canvas.nodes$.getValue().get(uuid);
      if (!node) continue;
      const { minX, minY, maxX, maxY } = boxOf(node);
      fitting = Math.min(fitting, width / 2 / Math.max(-minX, maxX), height / 2 / (Math.max(-minY, maxY) + EDGE));
    }
    if (fitting === zoom$.getValue()) return;
    zoom$.setValue(fitting);
    saveZoom.cancel();
  }

  scope.add(
    ObservableValue.when(
      state$,
      state => state === 'loaded',
      () => {
        places.begin(showFirstLevel);
        inputs.onLoaded();
      },
    ),
  );
  scope.add(outline.tree$.stream(({ inOrder }) => inputs.onVisibleEntries(inOrder)));

  /** Makes the entry the last child of its new parent, or of the centre. */
  async function connect(entry: Entry, parent: Entry | undefined) {
    const { inner } = branchColors$.getValue();
    if (inner[entry.uuid]) view.extendSettings({ innerBranchColors: omit(inner, [entry.uuid]) });
    await places.placeAfter(entry, parent, () => moves.moveInto(entry, parent));
    if (parent) outline.setEntryCollapsed(parent.uuid, false);
  }

  async function drop({ id, x, y, target }: NodeMove) {
    const entry = tree().get(id);
    if (!entry) return;
    if (target === undefined) {
      places.put({ [id]: { x, y } });
      return places.save();
    }
    const isAtHome = target === (tree().parentOf(entry)?.uuid ?? CENTER);
    if (!isAtHome) await connect(entry, tree().get(target));
  }

  /** Scrolls to the entry's place, even if its node is hidden in a folded branch. */
  function scrollListEntryIntoView(entry: Entry, duration = 200) {
    const { x, y } = places.offsetOf(entry);
    return canvas.showPoint({ x, y }, duration);
  }

  function select({ uuid }: Entry) {
    CollectionServiceSelectedEntries().replaceSelection({ listId: list$.getValue().id, selectedUuids: [uuid] });
  }

  /** Has no effect until the entry's card is drawn, which takes some frames on a zoomed-out map. */
  function editTitle({ uuid }: Entry) {
    document
      .querySelector(`.voxnik-mindmap-view-v2 .voxnik-badge[list-entry-uuid="${CSS.escape(uuid)}"]`)
      ?.dispatchEvent(new Event('voxnik-badge-go-into-title-edit-mode'));
  }

  /**
   * Creates an entry without a title and opens that for editing. Its values are chosen so that it passes the filter, if
   * possible.
   */
  async function addChild(parent: Entry | undefined): Promise<void> {
    const list = list$.getValue();
    const field = field$.getValue();
    const titleField = awaitTitleField(scope);
    try {
      const draft = await draftEntry({
        list,
        text: '',
        filter: filter$.getValue().buildFilterCriteria(),
        ...(parent
          ? { parent: { listEntry: parent, listElement: field } }
          : { values: { [valueKey(field, 'connected')]: true } }),
      });
      const entry = await draft.create();
      if (scope.isDestroyed) return;
      if (parent) outline.setEntryCollapsed(parent.uuid, false);
      select(entry);
      await scrollListEntryIntoView(entry);
      // On touch devices, titles are edited in the details.
      if (voxnikIsOnMobile) openNewEntry({ list, listEntry: entry });
      await titleField.hasCome(() => voxnikIsOnMobile || editTitle(entry));
    } finally {
      titleField.end();
    }
  }

  return {
    list$,
    listElements$,
    view,
    field$,
    matches$,
    outline,
    places,
    canvas,
    nodeOf,
    cardSettings$: followCardSettings(scope, { view, badgeConfig: { oneLine: false } }),
    isZoomedOut$: scope.ComputedObservableValue([zoom$], zoom => zoom !== 1),
    isLoading: () => state$.getValue() === 'loading',
    connect,
    scrollListEntryIntoView,
    select,
    zoomIn: () => zoom$.setValue(zoom$.getValue() + ZOOM_STEP),
    zoomOut: () => zoom$.setValue(zoom$.getValue() - ZOOM_STEP),

    addChildToListEntry: addChild,
    addChildToRoot: () => addChild(undefined),

    /** Removes the entry and its branch from the map, but not from the list. */
    async removeListEntryFromMindmap(entry: Entry): Promise<void> {
      if (tree().childrenOf(entry).length > 0)
        await VoxnikConfirmService().confirm({
          title: t('MINDMAP_VIEW.VIEW_CONTENT.REMOVE_BRANCH_CONFIRM_TITLE'),
          text: t('MINDMAP_VIEW.VIEW_CONTENT.DISCONNECT_BRANCH_TEXT'),
          okButtonText: t('MINDMAP_VIEW.VIEW_CONTENT.REMOVE_BRANCH'),
        });
      await moves.disconnectListEntry(entry);
    },

    /** Sets the colour of the whole branch to which the entry belongs. */
    setColor(entry: Entry, colorHex: string) {
      const colors = branchColors$.getValue();
      const key = colorKeyOf(colors, wayTo(entry));
      if (colors.inner[key]) view.extendSettings({ innerBranchColors: { ...colors.inner, [key]: colorHex } });
      else view.extendSettings({ branchColors: { ...colors.outer, [key]: colorHex } });
      places.save();
    },

    /** The present map, to be drawn for the export. */
    picture: (): MindmapPicture => ({
      list: list$.getValue(),
      tree: tree(),
      positions: places.positions$.getValue(),
      branchColors: branchColors$.getValue(),
      isCollapsed: outline.isEntryCollapsed,
      matches: matches$.getValue(),
    }),

    /** The colour that `setColor` changes. */
    colorOf(entry: Entry): string {
      const colors = branchColors$.getValue();
      return colorOf(colors, [colorKeyOf(colors, wayTo(entry))]);
    },
  };
}
