import { debounce, isEmptyObject, isEqual, mapValues, omit, pickBy, throttle } from 'es-toolkit';
import { saveIfAllowed } from '@/collection/viewModel/saveIfAllowed';
import type { ViewModel } from '@/collection/viewModel/ViewModel';
import type { MindmapViewSettingsV2 } from '@/collection/viewModel/viewSettings';
import { outlineOf } from '@/shared/entries/outlineOf';
import type { Entry } from '@/shared/records/entry';
import { ObservableValue, type ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { AuthenticationService } from '@/shell/services';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import type { Point } from '@/views/common/map/MapNode';
import type { Outline } from '@/views/common/outline/createOutline';
import { arrangeBelow, placeNew } from './arrangeNodes';
import { followSetting } from './followSetting';
import { CENTER, isOnTheLeft, placeOf, type NodePositions } from './mindmapGeometry';

/** In ms after the last change. For changes that may follow each other quickly, as by a held key. */
const SAVE_DELAY = 500;
const OWN_DELAY = 100;
/**
 * In ms. The device of the person who has created an entry stores a place for it. Other devices store the one that they
 * have found only if there is none after this time.
 */
const OTHERS_DELAY = 5000;

/** In ms. While cards are still being filled and grow, the map is arranged anew at this interval. */
const FILLING = 150;
/** Drawing the cards of a larger map, only to measure them, would take too long. */
const MOST_MEASURED = 500;

const nothing = {};

/** A place that was computed here. It is shown at once and stored a little later. */
interface FoundPlace {
  place: Partial<Point>;
  parentUuid: string;
  /** The place that was stored when this one was computed. When another one has been stored since, that counts. */
  instead: Partial<Point> | undefined;
}
type FoundPlaces = Readonly<Record<string, FoundPlace>>;

interface NodePlacesInput {
  view: ViewModel<MindmapViewSettingsV2>;
  outline: Pick<Outline, 'field$' | 'tree$'>;
  /** The heights of the nodes that have been drawn so far. Others count as the tallest of these, or `leastHeight`. */
  heights$: ReadOnlyObservableValue<ReadonlyMap<string, number>>;
  /** Set to true while the heights of all nodes are wanted. */
  needsHeights$: ObservableValue<boolean>;
  leastHeight: number;
}

/**
 * The places of the nodes, relative to their parents. They are stored in the view's settings, which are merged for each
 * node. Places of entries that are not on the map now are kept, since these may return. If an entry was moved to
 * another parent in another view, it gets a new place.
 */
export function createNodePlaces(scope: Scope, input: NodePlacesInput) {
  const { view, outline, heights$, needsHeights$, leastHeight } = input;
  const stored$ = followSetting(scope, view, ({ nodePositions }): NodePositions => nodePositions ?? nothing);
  const found$ = new ObservableValue<FoundPlaces>(nothing);
  const foundYet$ = scope.ComputedObservableValue(
    [stored$, found$],
    (stored, found) => pickBy(found, ({ instead }, uuid) => isEqual(stored[uuid], instead)) as FoundPlaces,
  );
  const positions$ = scope.ComputedObservableValue([stored$, foundYet$], (stored, found): NodePositions => ({
    ...stored,
    ...mapValues(found, ({ place }) => place),
  }));
  /** Entries that are being moved to another parent, by uuid, with the uuid of that parent or null for the centre. */
  const moving = new Map<string, string | null>();

  const save = () => void saveIfAllowed(view).catch(reportDialogFailure);
  const saveSoon = debounce(save, SAVE_DELAY);
  scope.add(() => saveSoon.flush());

  function arranged() {
    const heights = heights$.getValue();
    let tallest = leastHeight;
    for (const height of heights.values()) tallest = Math.max(tallest, height);
    const heightOf = (uuid: string) => heights.get(uuid) ?? tallest;
    return { tree: outline.tree$.getValue(), positions: positions$.getValue(), heightOf };
  }

  /**
   * False while an entry names a parent whose list of children does not contain it yet: the two changes may arrive one
   * after the other.
   */
  function isHome(uuid: string) {
    const tree = outline.tree$.getValue();
    const parentUuid = outlineOf(outline.field$.getValue()).parentOf(tree.get(uuid)!);
    return !tree.get(parentUuid) || tree.parentOf({ uuid })?.uuid === parentUuid;
  }
  /** The uuid of the parent, even if that is archived and therefore not in the tree. */
  const parentUuidOf = (entry: Entry) =>
    outline.tree$.getValue().parentOf(entry)?.uuid ?? outlineOf(outline.field$.getValue()).parentOf(entry) ?? CENTER;

  /**
   * The parents that entries had when the map was opened. Older places were stored without the parent beside which they
   * were chosen, and this is used instead.
   */
  const firstParents = new Map<string, string>();

  function nodeParents(placed: NodePositions) {
    const parents = { ...view.settings.nodeParents };
    for (const uuid of Object.keys(placed)) {
      const entry = outline.tree$.getValue().get(uuid);
      if (entry) parents[uuid] = parentUuidOf(entry);
    }
    return parents;
  }

  function store(places: NodePositions) {
    view.extendSettings({
      nodePositions: { ...stored$.getValue(), ...places } as Record<string, Point>,
      nodeParents: nodeParents(places),
    });
    found$.setValue(omit(found$.getValue(), Object.keys(places)));
  }

  function storeFound(counts: (entry: Entry) => boolean) {
    const tree = outline.tree$.getValue();
    const missing = pickBy(foundYet$.getValue(), (_, uuid) => {
      const entry = tree.get(uuid);
      return !!entry && counts(entry);
    }) as FoundPlaces;
    if (isEmptyObject(missing)) return;
    store(mapValues(missing, ({ place }) => place));
    save();
  }
  const isOwn = (entry: Entry) => entry.created_by === AuthenticationService().currentUser$.getValue()?.id;
  const storeOwnSoon = debounce(() => storeFound(isOwn), OWN_DELAY);
  const storeOthersLater = debounce(() => storeFound(() => true), OTHERS_DELAY);
  scope.add(storeOwnSoon.cancel);
  scope.add(() => storeOthersLater.flush());

  /**
   * Adds the nodes that hang on a node which changes sides: they must grow the other way, even if they are folded away.
   */
  function withTurned(places: Readonly<Record<string, Point>>): NodePositions {
    const { tree, positions } = arranged();
    const changed: Record<string, Partial<Point>> = { ...places };
    for (const [uuid, place] of Object.entries(places)) {
      const entry = tree.get(uuid);
      if (!entry || !positions[uuid] || isOnTheLeft(placeOf(positions, uuid)) === isOnTheLeft(place)) continue;
      for (const below of tree.descendantsOf(entry)) {
        const own = positions[below.uuid];
        if (own?.x !== undefined && !(below.uuid in places)) changed[below.uuid] = { ...own, x: -own.x };
      }
    }
    return changed;
  }
  const put = (places: Readonly<Record<string, Point>>) => store(withTurned(places));

  function placeNewcomers() {
    const { tree, positions } = arranged();
    const hasArrived = (uuid: string) =>
      moving.has(uuid) && (tree.parentOf({ uuid })?.uuid ?? null) === moving.get(uuid);
    function hasStrayed(uuid: string) {
      const parentUuid =
        foundYet$.getValue()[uuid]?.parentUuid ?? view.settings.nodeParents?.[uuid] ?? firstParents.get(uuid);
      return !!parentUuid && parentUuid !== parentUuidOf(tree.get(uuid)!);
    }
    const needsPlace = (uuid: string) => ((!positions[uuid] || hasStrayed(uuid)) && isHome(uuid)) || hasArrived(uuid);
    const places = placeNew(needsPlace, arranged());
    const moved = pickBy(places, (_, uuid) => moving.delete(uuid)) as Record<string, Point>;
    if (!isEmptyObject(moved)) {
      put(moved);
      save();
    }
    find(withTurned(pickBy(places, (_, uuid) => !(uuid in moved)) as Record<string, Point>));
  }

  function show(places: NodePositions) {
    const [{ tree }, stored] = [arranged(), stored$.getValue()];
    const found = mapValues(places, (place, uuid) => ({
      place: place!,
      parentUuid: parentUuidOf(tree.get(uuid)!),
      instead: stored[uuid],
    }));
    found$.setValue({ ...found$.getValue(), ...found });
  }

  function find(places: NodePositions) {
    if (isEmptyObject(places)) return;
    show(places);
    storeOwnSoon();
    storeOthersLater();
  }

  /** Calls `arrange` now, and again as long as cards are being drawn and filled and change their heights. */
  function arrangeAndMeasure(arrange: () => void, onEnd = () => {}) {
    const measuring = scope.child();
    const arrangeSoon = throttle(arrange, FILLING);
    const end = debounce(() => {
      measuring.destroy();
      onEnd();
    }, 3 * FILLING);
    measuring.add(() => needsHeights$.setValue(false));
    measuring.add(arrangeSoon.cancel);
    measuring.add(end.cancel);
    measuring.add(
      heights$.onChange(() => {
        arrangeSoon();
        end();
      }),
    );
    arrange();
    end();
    // The cards in view come first.
    const others = setTimeout(
      () => needsHeights$.setValue(outline.tree$.getValue().inOrder.length <= MOST_MEASURED),
      FILLING,
    );
    measuring.add(() => clearTimeout(others));
  }

  return {
    positions$,
    save,
    saveSoon,
    put,

    /**
     * To be called once the entries are loaded. If none of them has a place yet, the whole map is arranged, and
     * `onArranged` called after that.
     */
    begin(onArranged = () => {}) {
      const { tree, positions } = arranged();
      if (tree.inOrder.length > 0 && !tree.inOrder.some(({ uuid }) => positions[uuid]))
        arrangeAndMeasure(
          () => show(arrangeBelow(null, arranged())),
          () => {
            onArranged();
            storeOwnSoon();
            storeOthersLater();
          },
        );
      placeNewcomers();
      for (const entry of tree.inOrder) if (isHome(entry.uuid)) firstParents.set(entry.uuid, parentUuidOf(entry));
      scope.add(outline.tree$.onChange(placeNewcomers));
    },

    /** Arranges everything below the entry, or the whole map. */
    autoPositionChildren(entry: Entry | null) {
      arrangeAndMeasure(() => {
        store(arrangeBelow(entry, arranged()));
        saveSoon();
      });
    },

    /**
     * Runs `move`, which moves the entry to another parent. As soon as it has arrived there, it gets a place beside
     * that.
     */
    async placeAfter(entry: Entry, parent: Entry | undefined, move: () => Promise<unknown>) {
      moving.set(entry.uuid, parent?.uuid ?? null);
      try {
        await move();
      } finally {
        moving.delete(entry.uuid);
      }
    },

    /** The entry's place relative to the centre, also when its node is folded away. */
    offsetOf(entry: Entry): Point {
      const offset = { x: 0, y: 0 };
      for (const { uuid } of [...outline.tree$.getValue().ancestorsOf(entry), entry]) {
        const { x, y } = placeOf(positions$.getValue(), uuid);
        offset.x += x;
        offset.y += y;
      }
      return offset;
    },
  };
}
