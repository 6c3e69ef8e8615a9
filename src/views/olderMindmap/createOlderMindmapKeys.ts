/*
 * Answers the map's shortcuts by changing the selection, the tree or the zoom. Handlers take the
 * selection and the map afresh at each key, leave edits to the mindmap object and scroll with its
 * canvas. Between keys, only the walked way and the node last visited in each column are kept;
 * walking back and choosing the next node after a removal depend on them. The handlers take for
 * granted that a map exists, which the wrapper around them checks first.
 */
import { goToEntryState } from '@/platform/url/routeTargets';
import type { Heading } from '@/shell/input/ShortcutVariant';
import type { ShortcutHandlers } from '@/shell/input/VoxnikShortcutLogic';
import type { Scope } from '@/shell/Scope';
import { CollectionServiceSelectedEntries, RouterService } from '@/shell/services';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import type { OlderMindmap } from './createOlderMindmap';
import { nodesTowards } from './nodesTowards';

const DOCK = '.voxnik-ui-dockable-dialogs-container';
const SCROLL = 300;

/** Growing and walking the map by keyboard. */
export function createOlderMindmapKeys(_: Scope, mindmap: OlderMindmap): ShortcutHandlers<'mindmapViewShortcutScope'> {
  const { map$, canvas, list$, mayEdit, nodeIdOf } = mindmap;
  const selections = CollectionServiceSelectedEntries();
  const key = { listId: list$.getValue().id };
  /** The nodes that the arrow keys have selected, in that order. */
  let way: string[] = [];
  // A remembered node counts only while it is among the candidates for a step, so ids of removed
  // nodes may stay in here.
  const lastInColumn = new Map<number, string>();

  // While the select-all flag is set, no single uuids are read, so the keys act as if nothing were
  // selected.
  const selectedUuids = () => (selections.getSelectAllFlag(key) ? [] : selections.getSelectedListEntryUuids(key));
  // Selected entries that have no node on the map drop out, and an entry with several nodes counts
  // as its first one.
  const selectedNodes = () => selectedUuids().flatMap(uuid => nodeIdOf(uuid) ?? []);

  function onlySelected() {
    const [id, ...others] = selectedNodes();
    return others.length > 0 || id === undefined ? undefined : map$.getValue()!.nodes.get(id);
  }

  function setSelected(id: string, isSelected: boolean) {
    const listEntryUuid = map$.getValue()!.entryUuids[id];
    if (listEntryUuid) selections.setSelectionOfListEntryByUuid({ ...key, listEntryUuid, isSelected });
  }

  /** If an entry's details are open, they switch to the selected one. */
  function selectAlone(id: string) {
    const uuid = map$.getValue()!.entryUuids[id];
    if (!uuid) return;
    mindmap.select({ uuid });
    const entry = mindmap.nodeOf(id)?.entry;
    // The selection changes even if the entry is not loaded yet; without a shortId the open
    // details then stay as they are.
    if (RouterService().stateName() === 'list.entry' && entry?.shortId)
      void goToEntryState({ entryShortId: entry.shortId, entryName: entry.displayString });
  }

  function move(heading: Heading, extend: boolean) {
    const map = map$.getValue()!;
    const selected = selectedNodes();
    if (selected.length === 0) way = [];
    const last = way.at(-1);
    // The step starts from the end of the way if that is still selected, otherwise from the node
    // selected last, for instance after a click elsewhere.
    const pivot = last !== undefined && selected.indexOf(last) > 0 ? last : selected.at(-1);
    if (pivot === undefined) {
      selectAlone(map.rootId);
      return void canvas.showNode(map.rootId, SCROLL);
    }
    const { ids, column } = nodesTowards(map, pivot, heading);
    const next = ids.find(id => id === lastInColumn.get(column)) ?? ids[0];
    if (next === undefined) return;
    // Extending back over the way shrinks the selection: with the way A, B, C all selected, a step
    // from C to B deselects C. After plain steps only C is selected, so the same step adds B
    // instead.
    if (extend && selected.length > 1 && way.at(-2) === next) setSelected(way.pop()!, false);
    else {
      if (way.length === 0) way.push(pivot);
      way.push(next);
      lastInColumn.set(column, next);
      if (!extend) selectAlone(next);
      else {
        // Selecting it anew makes it the last selected entry, from which the next arrow key starts.
        setSelected(next, false);
        setSelected(next, true);
      }
    }
    void canvas.showNode(next, SCROLL);
  }

  async function remove(ids: string[]) {
    await mindmap.remove(ids);
    const nodes = map$.getValue()?.nodes;
    // The map is read again after the removal, so the way's latest surviving node is selected:
    // with A, B, C and C deleted, that is B. If the removal rejects, way and selection stay
    // untouched.
    const left = way.findLast(id => nodes?.has(id));
    way = [];
    selections.replaceSelection({ ...key, selectedUuids: [] });
    if (left === undefined) return;
    selectAlone(left);
    await canvas.showNode(left, SCROLL);
  }

  const handlers: ShortcutHandlers<'mindmapViewShortcutScope'> = {
    SELECT: ({ direction, extend }) => move(direction as Heading, !!extend),

    SELECT_ALL() {
      const { nodes, entryUuids } = map$.getValue()!;
      selections.replaceSelection({ ...key, selectedUuids: [...nodes.keys()].flatMap(id => entryUuids[id] ?? []) });
    },

    ADD_NODE({ asSibling }, event) {
      const node = onlySelected();
      if (!node || event.repeat) return;
      // The root has no parent, so a sibling of it becomes its child.
      mindmap.create((asSibling && node.parentId) || node.id).catch(reportDialogFailure);
    },

    MOVE_NODE({ directionX = 0, directionY = 0, amount }) {
      const node = onlySelected();
      if (!node?.parentId || !mayEdit()) return;
      mindmap.moveBy(node.id, { x: directionX * Number(amount), y: directionY * Number(amount) });
      void canvas.showNode(node.id);
    },

    DELETE_NODE() {
      const ids = selectedNodes().filter(id => id !== map$.getValue()!.rootId);
      if (mayEdit() && ids.length > 0) remove(ids).catch(reportDialogFailure);
    },

    FOLD({ direction }) {
      const node = onlySelected();
      // Pressing towards the parent folds, away from it unfolds: at offset.x 120, direction -1
      // gives -120 and folds, while 1 unfolds. Left of the parent it is the reverse.
      if (node?.parentId && node.childIds.length > 0) mindmap.setFolded(node.id, Number(direction) * node.offset.x < 0);
    },

    ZOOM({ zoom }) {
      if (zoom === 'in') mindmap.zoomIn();
      else mindmap.zoomOut();
    },
  };

  /**
   * Leaves keys to the page while there is no map, and Tab also when no single node is selected or a docked panel has
   * the focus.
   */
  const onMap =
    <Action, Event extends KeyboardEvent>(name: string, handle: (action: Action, event: Event) => unknown) =>
    (action: Action, event: Event) => {
      if (!map$.getValue()) return;
      if (name === 'ADD_NODE' && (!onlySelected() || document.activeElement?.closest(DOCK))) return;
      // From here the key belongs to the map, even if the handler then finds nothing to do, as
      // when moving the root.
      event.preventDefault();
      handle(action, event);
    };
  return Object.fromEntries(
    Object.entries(handlers).map(([name, handle]) => [name, onMap(name, handle as never)]),
  ) as typeof handlers;
}
