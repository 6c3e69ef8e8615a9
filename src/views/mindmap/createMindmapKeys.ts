/*
 * Turns the map's shortcuts into changes of the selection, the folding, the places and the zoom.
 * The selection is held by a shared service under the list's id, and both it and the tree are read
 * anew at each key press that needs them. Adding, moving and folding work on a single selected
 * node. Adding and moving also need a permission in the list, and without it they end before
 * anything is changed.
 */
import { throttle } from 'es-toolkit';
import { goToEntryState } from '@/platform/url/routeTargets';
import type { Entry } from '@/shared/records/entry';
import type { ShortcutHandlers } from '@/shell/input/VoxnikShortcutLogic';
import type { Heading } from '@/shell/input/ShortcutVariant';
import type { Scope } from '@/shell/Scope';
import { CollectionServiceSelectedEntries, RouterService } from '@/shell/services';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { mayInList } from '@/ui/permissions/mayInList';
import type { Mindmap } from './createMindmap';
import { placeOf } from './mindmapGeometry';
import { nextSelected } from './nextSelected';

const DOCK = '.voxnik-ui-dockable-dialogs-container';

/** Growing and walking the map by keyboard. */
export function createMindmapKeys(scope: Scope, mindmap: Mindmap): ShortcutHandlers<'mindmapViewShortcutScopeV2'> {
  const { list$, outline, places, matches$ } = mindmap;
  const selections = CollectionServiceSelectedEntries();
  const tree = () => outline.tree$.getValue();
  const key = { listId: list$.getValue().id };
  // A held key moves the node many times a second. The map follows at most every 500 ms, and the
  // trailing call shows the last place unless the scope has ended by then.
  const showSoon = throttle((entry: Entry) => void mindmap.scrollListEntryIntoView(entry), 500);
  scope.add(showSoon.cancel);

  // While everything is selected there are no single uuids to go by, so the commands for one node
  // do nothing.
  const selectedUuids = () => (selections.getSelectAllFlag(key) ? [] : selections.getSelectedListEntryUuids(key));

  function onlySelected(): Entry | undefined {
    const [uuid, ...others] = selectedUuids();
    return others.length > 0 ? undefined : tree().get(uuid);
  }

  return {
    SELECT({ direction, extend }, event) {
      event.preventDefault();
      const positions = places.positions$.getValue();
      const next = nextSelected(direction as Heading, selectedUuids().at(-1), { tree: tree(), positions });
      if (!next) return;
      if (extend) {
        // Selecting it anew makes it the last selected entry, from which the next arrow key starts.
        selections.setSelectionOfListEntryByUuid({ ...key, listEntryUuid: next.uuid, isSelected: false });
        selections.setSelectionOfListEntryByUuid({ ...key, listEntryUuid: next.uuid, isSelected: true });
      } else {
        mindmap.select(next);
        if (RouterService().stateName() === 'list.entry' && next.shortId)
          void goToEntryState({ entryShortId: next.shortId, entryName: next.displayString });
      }
      void mindmap.scrollListEntryIntoView(next);
    },

    SELECT_ALL(_, event) {
      event.preventDefault();
      const matches = matches$.getValue();
      const shown = tree().inOrder.filter(entry => !matches || matches(entry));
      selections.replaceSelection({ ...key, selectedUuids: shown.map(({ uuid }) => uuid) });
    },

    ADD_NODE({ asSibling }, event) {
      const entry = onlySelected();
      // Tab keeps its usual meaning when no single node is selected, and in a docked panel.
      if (!entry || document.activeElement?.closest(DOCK)) return;
      event.preventDefault();
      // A held key adds one entry, not a row of them. The default is prevented before this, so
      // that the repeated events do not move the focus either.
      if (event.repeat || !mayInList(list$.getValue(), 'createListEntries')) return;
      // A sibling of a top-level entry has no parent to hang on and is added to the centre
      // instead.
      const parent = asSibling ? tree().parentOf(entry) : entry;
      (parent ? mindmap.addChildToListEntry(parent) : mindmap.addChildToRoot()).catch(reportDialogFailure);
    },

    MOVE_NODE({ directionX = 0, directionY = 0, amount }, event) {
      event.preventDefault();
      const entry = onlySelected();
      if (!entry || !mayInList(list$.getValue(), 'updateListViews')) return;
      const { x, y } = placeOf(places.positions$.getValue(), entry.uuid);
      const step = Number(amount);
      // The place is relative to the parent: from x 300, a direction of -1 and an amount of 10
      // give 290. If the step takes the node to the other side, `put` also mirrors the branch
      // below it.
      places.put({ [entry.uuid]: { x: x + directionX * step, y: y + directionY * step } });
      places.saveSoon();
      showSoon(entry);
    },

    FOLD({ direction }, event) {
      event.preventDefault();
      const entry = onlySelected();
      if (entry) outline.setEntryCollapsed(entry.uuid, direction === -1);
    },

    ZOOM({ zoom }, event) {
      event.preventDefault();
      if (zoom === 'in') mindmap.zoomIn();
      else mindmap.zoomOut();
    },
  };
}
