/*
 * Turns short texts such as "Mod+Shift+F" into the variants that key events are compared with, and
 * groups them by scope. Helpers like `upDown` pair combinations with what they mean, `on` merges
 * that with the modifiers and the key code into the variants of one action, and `scope` bundles
 * the actions under a title. `matchShortcut` then looks through one scope in order and returns the
 * action with the content of the variant that fits. The table is built once and shared by all
 * callers, so its objects must not be changed.
 */
import { once } from 'es-toolkit';
import type { TextKey } from '@/shared/texts/TextKey';
import { browser } from '../device/device';
import { EventKeyCodes, type KeyName } from './EventKeyCodes';
import { AMOUNT_AS_MUCH_AS_POSSIBLE, AMOUNT_ONE_PAGE, type ShortcutVariant, type Step } from './ShortcutVariant';

/**
 * One action and the keys for it, any of which will do. A variant holds both the keys to match and
 * the details, such as a direction, that reach the handler with the action.
 */
export interface Shortcut<Action extends string = string> {
  descriptionTranslationId: TextKey;
  action: Action;
  variants: ShortcutVariant[];
}

export interface ShortcutScope<Action extends string = string> {
  descriptionTranslationId: TextKey;
  shortcuts: Shortcut<Action>[];
}

/**
 * Cuts the prefix off the text keys that have it, so that "MOVE_SELECTION" can stand for
 * "SHORTCUTS.MOVE_SELECTION" and a key without a text does not compile.
 */
type Below<Prefix extends string, Key = TextKey> = Key extends `${Prefix}${infer Rest}` ? Rest : never;

/** "Mod" is Cmd on a Mac and Ctrl elsewhere. */
type Modifiers = `${'Mod+' | 'Ctrl+' | 'Cmd+' | ''}${'Alt+' | ''}${'Shift+' | ''}`;
/**
 * Combinations with the details that belong to each alone. The order of modifiers is fixed:
 * "Alt+Shift+" compiles, "Shift+Alt+" does not.
 */
type Keys = Partial<Record<`${Modifiers}${KeyName | '+' | '-'}`, ShortcutVariant>>;
type Axis = 'direction' | 'directionX' | 'directionY';

/** Two keys for the two ways along an axis. */
const along =
  (backward: KeyName, forward: KeyName) =>
  (modifiers: Modifiers = '', axis: Axis = 'direction'): Keys => ({
    [modifiers + backward]: { [axis]: -1 },
    [modifiers + forward]: { [axis]: 1 },
  });
/**
 * `upDown('Alt+')` gives "Alt+UpArrow" the direction -1 and "Alt+DownArrow" the direction 1.
 */
const upDown = along('UpArrow', 'DownArrow');
const leftRight = along('LeftArrow', 'RightArrow');
const pages = along('PageUp', 'PageDown');
const homeEnd = along('Home', 'End');

/**
 * Names both axes, also the one that stands still, so that a handler never finds one undefined.
 */
const vector = (directionX: Step | 0, directionY: Step | 0) => ({ directionX, directionY });
const gridArrows = (modifiers: Modifiers): Keys => ({
  [`${modifiers}LeftArrow`]: vector(-1, 0),
  [`${modifiers}RightArrow`]: vector(1, 0),
  [`${modifiers}UpArrow`]: vector(0, -1),
  [`${modifiers}DownArrow`]: vector(0, 1),
});
/**
 * Directions as words instead of steps. `ShortcutAction` allows them only for scopes whose name
 * begins with "mindmap".
 */
const headings = (modifiers: Modifiers): Keys => ({
  [`${modifiers}LeftArrow`]: { direction: 'left' },
  [`${modifiers}RightArrow`]: { direction: 'right' },
  [`${modifiers}UpArrow`]: { direction: 'up' },
  [`${modifiers}DownArrow`]: { direction: 'down' },
});

/**
 * The cast keeps the union of the actions that were passed in, from which `matchShortcut` derives
 * the action types of a scope.
 */
function scope<const Shortcuts extends Shortcut[]>(title: Below<'SHORTCUTS.SCOPES.'>, ...shortcuts: Shortcuts) {
  return { descriptionTranslationId: `SHORTCUTS.SCOPES.${title}`, shortcuts } as ShortcutScope<
    Shortcuts[number]['action']
  >;
}

/** Every shortcut of one platform. The first match wins, and the help shows them in this order. */
export function shortcutTable(isMac: boolean) {
  function variantOf(combination: string): ShortcutVariant {
    // Splits at each plus except one at the very end, which is the key itself: "Mod++" becomes
    // "Ctrl++" and then "Ctrl" and "+". What is left after `pop` are the modifiers, with Cmd
    // stored as `meta`.
    const words = combination.replace('Mod', isMac ? 'Cmd' : 'Ctrl').split(/\+(?!$)/);
    const key = words.pop()!;
    return {
      ...Object.fromEntries(words.map(word => [word === 'Cmd' ? 'meta' : word.toLowerCase(), true])),
      ...(key in EventKeyCodes ? { keyCode: EventKeyCodes[key as KeyName] } : { key }),
    };
  }

  function on<const Action extends string>(
    action: Action,
    description: Below<'SHORTCUTS.'>,
    keys: Keys | keyof Keys,
    shared?: ShortcutVariant,
  ): Shortcut<Action> {
    // Later parts win: a combination's own details go over the shared ones. "UpArrow" in `move`
    // ends as key code 38 with `extend` false, `amount` 1 and `direction` -1. A single combination
    // given as text has no details of its own.
    const variants = Object.entries(typeof keys === 'string' ? { [keys]: {} } : keys).map(([combination, own]) => ({
      ...variantOf(combination),
      ...shared,
      ...own,
    }));
    return { action, descriptionTranslationId: `SHORTCUTS.${description}`, variants };
  }

  const one = { amount: 1 };
  const page = { amount: AMOUNT_ONE_PAGE } as const;
  const all = { amount: AMOUNT_AS_MUCH_AS_POSSIBLE } as const;
  const moving = { extend: false };
  const extending = { extend: true };
  // Two pairs of keys for the same thing: Home and Mod with the up arrow both carry -1.
  const ends = { ...homeEnd(), ...upDown('Mod+') };
  const shiftedEnds = { ...homeEnd('Shift+'), ...upDown('Mod+Shift+') };

  // From here on, shortcuts are made once and put into several scopes as the same objects.
  const move = on('SELECT', 'MOVE_SELECTION', upDown(), { ...moving, ...one });
  const moveByPage = on('SELECT', 'MOVE_SELECTION_MULTIPLE', pages(), { ...moving, ...page });
  const moveToEnd = on('SELECT', 'LIST_VIEW.MOVE_SELECTION_START_END', ends, { ...moving, ...all });
  const extendToEnd = on('SELECT', 'LIST_VIEW.SELECT_START_END', shiftedEnds, { ...extending, ...all });
  const selectRows = [
    move,
    moveByPage,
    on('SELECT', 'EXTEND_SELECTION', upDown('Shift+'), { ...extending, ...one }),
    on('SELECT', 'EXTEND_SELECTION_MULTIPLE', pages('Shift+'), { ...extending, ...page }),
    moveToEnd,
    extendToEnd,
  ];
  const reorder = on('REORDER', 'REORDER_ITEM', upDown('Alt+'), one);
  const reorderToEnd = on('REORDER', 'LIST_VIEW.REORDER_START_END', { ...homeEnd('Alt+'), ...upDown('Mod+Alt+') }, all);
  const fold = on('FOLD', 'MINDMAP_VIEW.FOLD_UNFOLD', leftRight('Mod+'));

  const byCell = { tabBehavior: false, ...one };
  // `pages` sets only `directionY` here, so the other axis is filled in: PageDown means 0 across
  // and 1 down.
  const byCellPage = { tabBehavior: false, directionX: 0, ...page } as const;
  // Tab has the same vector as the right arrow. Only `tabBehavior` tells the two apart in the
  // resulting action.
  const tabs: Keys = { Tabulator: vector(1, 0), 'Shift+Tabulator': vector(-1, 0) };
  const selectCells = [
    on('SELECT', 'TABLE_VIEW.MOVE_CELL_SELECTION', gridArrows(''), { ...moving, ...byCell }),
    on('SELECT', 'TABLE_VIEW.EXTEND_CELL_SELECTION', gridArrows('Shift+'), { ...extending, ...byCell }),
    on('SELECT', 'TABLE_VIEW.CYCLE_THROUGH_CELLS', tabs, { ...moving, ...one, tabBehavior: true }),
    on('SELECT', 'TABLE_VIEW.MOVE_CELL_SELECTION_MULTIPLE', pages('', 'directionY'), { ...moving, ...byCellPage }),
    on('SELECT', 'TABLE_VIEW.EXTEND_CELL_SELECTION_MULTIPLE', pages('Shift+', 'directionY'), {
      ...extending,
      ...byCellPage,
    }),
  ];
  // Both keys start an edit, and `allowBulkAction` is all that differs.
  const editCell = [
    on('START_EDIT', 'TABLE_VIEW.EDIT_SELECTED', 'F2', { allowBulkAction: false }),
    on('START_EDIT', 'TABLE_VIEW.START_EDIT', 'Enter', { allowBulkAction: true }),
  ];

  const nodeArrows: Keys = {
    'Alt+UpArrow': vector(0, -1),
    'Alt+DownArrow': vector(0, 1),
    'Alt+LeftArrow': vector(-1, 0),
    'Alt+RightArrow': vector(1, 0),
  };
  // "Ctrl+A" and "Cmd+A" are both listed, so each works on every platform, unlike "Mod+A". Tab and
  // Space both add a node, as a child or as a sibling.
  const editNodes = [
    on('SELECT', 'MOVE_SELECTION', headings(''), moving),
    on('SELECT', 'EXTEND_SELECTION', headings('Shift+'), extending),
    on('SELECT_ALL', 'MINDMAP_VIEW.SELECT_ALL', { 'Ctrl+A': {}, 'Cmd+A': {} }),
    on('MOVE_NODE', 'MINDMAP_VIEW.MOVE_ITEM', nodeArrows, { amount: 20 }),
    on('ADD_NODE', 'MINDMAP_VIEW.ADD_CHILD', 'Tabulator', { createNew: true, asSibling: false }),
    on('ADD_NODE', 'MINDMAP_VIEW.ADD_SIBLING', 'Space', { createNew: true, asSibling: true }),
  ];
  // Plus and minus are matched by the character and not by a key code.
  const zoom = on('ZOOM', 'MINDMAP_VIEW.ZOOM', { 'Mod++': { zoom: 'in' }, 'Mod+-': { zoom: 'out' } });

  // These arrows lead to `SELECT_SECTION`, while up and down in the same view stay with `SELECT`.
  const sections: Keys = { RightArrow: vector(1, 0), LeftArrow: vector(-1, 0) };
  // Cmd+Alt with an arrow on a Mac, Alt with Home or End elsewhere.
  const columnEnds = isMac ? upDown('Cmd+Alt+', 'directionY') : homeEnd('Alt+', 'directionY');

  // The same key may mean different things in two scopes, as Enter starts an edit in the table and
  // accepts it in the table's controls; the caller decides by the name it passes. Within one scope
  // each key may occur once, since a second shortcut with it would never be reached. The Kanban
  // view has its own `REORDER` entries because it needs both axes, where the lists have a single
  // `direction`.
  return {
    globalScope: scope(
      'GLOBAL',
      on('OPEN_QUICK_ADD', 'QUICK_ADD.OPEN', 'Mod+Shift+Space'),
      on('OPEN_SHORTCUT_DIALOG', 'SHORTCUT_MODAL.OPEN', 'Mod+K'),
      on('OPEN_GLOBAL_SEARCH', 'GLOBAL_SEARCH.OPEN', 'Mod+Shift+F'),
    ),
    globalListScope: scope(
      'ANY_LIST_VIEW',
      on('SELECT_ALL', 'SELECT_ALL', 'Mod+A'),
      on('CLEAR', 'CLEAR_SELECTION', 'ESC'),
      on('INLINE_EDIT_OR_BULK_ACTION', 'EDIT_OR_BULK_ACTION', 'Enter'),
      on('OPEN_DETAILS_VIEW', 'OPEN_DETAILS_VIEW', 'Alt+Enter'),
      on('DELETE', 'ARCHIVE_SELECTED', 'Delete'),
    ),
    listViewShortcutScope: scope(
      'LIST_VIEW',
      ...selectRows,
      reorder,
      on('REORDER', 'REORDER_MULTIPLE', pages('Alt+'), page),
      reorderToEnd,
    ),
    hierarchyViewShortcutScope: scope(
      'HIERARCHY_VIEW',
      move,
      moveByPage,
      moveToEnd,
      extendToEnd,
      reorder,
      reorderToEnd,
      on('CHANGE_DEPTH', 'CHANGE_DEPTH', leftRight('Alt+'), one),
      fold,
    ),
    ganttViewShortcutScope: scope(
      'GANTT_VIEW',
      ...selectCells,
      on(
        'SELECT',
        'TABLE_VIEW.JUMP_START_END_X',
        { ...homeEnd('', 'directionX'), ...leftRight('Mod+', 'directionX') },
        all,
      ),
      on('SELECT', 'TABLE_VIEW.JUMP_START_END_Y', upDown('Mod+', 'directionY'), { ...moving, ...all }),
      on('SELECT', 'TABLE_VIEW.EXTEND_JUMP_START_END_Y', upDown('Mod+Shift+', 'directionY'), { ...extending, ...all }),
      ...editCell,
    ),
    kanbanViewScope: scope(
      'KANBAN_VIEW',
      ...selectRows,
      on('SELECT_SECTION', 'KANBAN_VIEW.MOVE_SECTION_SELECTION', sections, { ...moving, ...one }),
      on('REORDER', 'KANBAN_VIEW.REORDER_ACROSS_COLUMNS', leftRight('Alt+', 'directionX'), { directionY: 0, ...one }),
      on('REORDER', 'REORDER_ITEM', upDown('Alt+', 'directionY'), { directionX: 0, ...one }),
      on('REORDER', 'REORDER_MULTIPLE', pages('Alt+', 'directionY'), { directionX: 0, ...page }),
      on('REORDER', 'KANBAN_VIEW.REORDER_START_END', columnEnds, { directionX: 0, ...all }),
    ),
    tableViewShortcutScope: scope(
      'TABLE_VIEW',
      ...selectCells,
      on('JUMP_X', 'TABLE_VIEW.JUMP_START_END_X', { ...homeEnd(), ...leftRight('Mod+') }),
      on('JUMP_Y', 'TABLE_VIEW.JUMP_START_END_Y', upDown('Mod+'), moving),
      on('JUMP_Y', 'TABLE_VIEW.EXTEND_JUMP_START_END_Y', upDown('Mod+Shift+'), extending),
      ...editCell,
      on('REPLACE_EDIT', 'TABLE_VIEW.REPLACE_EDIT', 'Backspace'),
    ),
    controlsInTableViewScope: scope(
      'CONTROLS_IN_TABLE_VIEW',
      on('ACCEPT_EDIT', 'CONTROLS_IN_TABLE_VIEW.ACCEPT_EDIT', 'Enter'),
      on('ABORT_EDIT', 'CONTROLS_IN_TABLE_VIEW.ABORT_EDIT', 'ESC'),
    ),
    mindmapViewShortcutScope: scope(
      'MINDMAP_VIEW',
      ...editNodes,
      on('DELETE_NODE', 'MINDMAP_VIEW.DELETE', 'Delete'),
      fold,
      zoom,
    ),
    mindmapViewShortcutScopeV2: scope('MINDMAP_VIEW', ...editNodes, fold, zoom),
    detailsViewPopupOrModalScope: scope(
      'DETAILS_VIEW_POPUP_OR_MODAL',
      on('SWITCH_ITEM', 'DETAILS_VIEW.FLIP_THROUGH_ITEMS', leftRight()),
      on('TOGGLE_MODE', 'DETAILS_VIEW.SWITCH_TO_SIDEPANEL_MODE', 'Mod+M'),
    ),
    controlsInDetailsViewScope: scope(
      'CONTROLS_IN_DETAILS_VIEW',
      on('ACCEPT_CONTROL', 'CONTROLS_IN_DETAILS_VIEW.ACCEPT', { Enter: {}, 'Mod+Enter': {} }),
      on('CLOSE', 'CONTROLS_IN_DETAILS_VIEW.ABORT', 'ESC'),
    ),
    modalScope: scope(
      'MODALS',
      on('SUBMIT', 'MODALS.SUBMIT', 'Enter'),
      on('SUBMIT_MULTILINE', 'MODALS.SUBMIT_MULTILINE', 'Mod+Enter'),
      on('CLOSE', 'MODALS.CLOSE', 'ESC'),
    ),
    dropdownMenuScope: scope('DROPDOWN_MENUS', on('CLOSE', 'DROPDOWN_MENU.CLOSE', 'ESC')),
    globalFilterPopupScope: scope('FILTER', on('OPEN_FILTER_DROPDOWN', 'FILTER.OPEN', 'Mod+Alt+F')),
  };
}

/** Built at the first key, and not at the start of the page. */
export const shortcutsByView = /* @__PURE__ */ once(() => shortcutTable(browser.isMac));

/**
 * Follows the table, so a scope that is added or renamed there changes which names `matchShortcut`
 * accepts.
 */
export type ShortcutScopeName = keyof ReturnType<typeof shortcutsByView>;
