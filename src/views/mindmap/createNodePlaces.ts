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
import { CENTER } from './createMindmapNodes';
import { followSetting } from './followSetting';
import { isOnTheLeft, placeOf, type NodePositions } from './mindmapGeometry';

/** In ms after the last change that nobody waits for. */
const SAVE_DELAY = 500;
const OWN_DELAY = 100;
/** Whoever has made a node may be moving it already. Their place counts, unless they have stored none by then. */
const OTHERS_DELAY = 5000;

/** In ms between two looks at cards that are still filling. */
const FILLING = 150;

const nothing = {};

/** Shown, and stored a little later. */
interface FoundPlace {
  place: Partial<Point>;
  parentUuid: string;
  /** What was stored then, if anything. Once that has changed, the stored place counts. */
  instead: Partial<Point> | undefined;
}
type FoundPlaces = Readonly<Record<string, FoundPlace>>;

interface NodePlacesInput {
  view: ViewModel<MindmapViewSettingsV2>;
  outline: Pick<Outline, 'field$' | 'tree$'>;
  /** What has been measured so far. */
  heights$(): ReadOnlyObservableValue<ReadonlyMap<string, number>>;
  leastHeight: number;
}

/**
 * Where the nodes stand, relative to their parents: stored in the view's settings, which merge node by node. The places
 * of entries that are not on the map are kept, for they may come back. An entry that another view has moved below another
 * parent gets a new place.
 */
export function createNodePlaces(scope: Scope, { view, outline, heights$, leastHeight }: NodePlacesInput) {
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
  /** By the uuid of an entry that is on its way to another parent: the parent's uuid, or null for the centre. */
  const moving = new Map<string, string | null>();

  const save = () => void saveIfAllowed(view).catch(reportDialogFailure);
  const saveSoon = debounce(save, SAVE_DELAY);
  scope.add(() => saveSoon.flush());

  function arranged() {
    const heights = heights$().getValue();
    let tallest = leastHeight;
    for (const height of heights.values()) tallest = Math.max(tallest, height);
    const heightOf = (uuid: string) => heights.get(uuid) ?? tallest;
    return { tree: outline.tree$.getValue(), positions: positions$.getValue(), heightOf };
  }

  /** A new child may come before its parent's list of children names it. */
  function isHome(uuid: string) {
    const tree = outline.tree$.getValue();
    const parentUuid = outlineOf(outline.field$.getValue()).parentOf(tree.get(uuid)!);
    return !tree.get(parentUuid) || tree.parentOf({ uuid })?.uuid === parentUuid;
  }
  /** Also when that one is in the trash. */
  const parentUuidOf = (entry: Entry) =>
    outline.tree$.getValue().parentOf(entry)?.uuid ?? outlineOf(outline.field$.getValue()).parentOf(entry) ?? CENTER;

  /** Of nodes whose stored place does not say beside whom it was chosen: their parent when the map was opened. */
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

  /** With what hangs on a node that changes sides: it grows the other way, folded or not. */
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

  /** Again and again while the cards fill and show how tall they are. Nothing is stored before they have. */
  function arrangeAll() {
    const filling = scope.child();
    const arrange = () => show(arrangeBelow(null, arranged()));
    const arrangeSoon = throttle(arrange, FILLING);
    const end = debounce(() => {
      filling.destroy();
      storeOwnSoon();
      storeOthersLater();
    }, 3 * FILLING);
    filling.add(arrangeSoon.cancel);
    filling.add(end.cancel);
    filling.add(
      heights$().onChange(() => {
        arrangeSoon();
        end();
      }),
    );
    arrange();
    end();
  }

  return {
    positions$,
    save,
    saveSoon,
    put,

    /** Once the entries are there. A map on which nothing has a place yet is laid out as a whole. */
    begin() {
      const { tree, positions } = arranged();
      if (tree.inOrder.length > 0 && !tree.inOrder.some(({ uuid }) => positions[uuid])) arrangeAll();
      placeNewcomers();
      for (const entry of tree.inOrder) if (isHome(entry.uuid)) firstParents.set(entry.uuid, parentUuidOf(entry));
      scope.add(outline.tree$.onChange(placeNewcomers));
    },

    /** Everything below the entry, or the whole map. */
    autoPositionChildren(entry: Entry | null) {
      store(arrangeBelow(entry, arranged()));
      save();
    },

    /** The entry gets a place beside its new parent as soon as it has arrived there. */
    async placeAfter(entry: Entry, parent: Entry | undefined, move: () => Promise<unknown>) {
      moving.set(entry.uuid, parent?.uuid ?? null);
      try {
        await move();
      } finally {
        moving.delete(entry.uuid);
      }
    },

    /** Seen from the centre node, whether the node is drawn or folded away. */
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
