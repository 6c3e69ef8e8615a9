import type { RefObject } from 'preact';
import { useLayoutEffect } from 'preact/hooks';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { isComposing } from '@/shell/input/EventKeyCodes';
import { listenForKeys } from '@/shell/input/listenForKeys';
import { listen } from '@/shell/dom/listen';
import { Scope } from '@/shell/Scope';
import { nextFrame } from '@/shell/timing/nextFrame';
import { useLatest } from '@/shell/components/useLatest';
import { dropClicksOnNewRows } from './dropClicksOnNewRows';

export interface ArrowNavigationProps {
  /** Up and Down move a highlight over the rows and Enter takes the highlighted one. */
  arrowNavigation?: boolean;
  /** What Enter does. It is also called when there are no rows. Without it, only selectable rows count and Enter clicks the highlighted one. */
  onSelect?: (selectedIndex: number) => void;
  /**
   * What the rows were found for, if they come later than the text in the search field. Until they have come, Enter does
   * nothing, and neither does a click on one that has only just come.
   */
  foundFor?: string;
}

const ROW = '.voxnik-ui-list__row';
const SELECTED = 'voxnik-ui-list__row--selected';
const OWN_KEYS = 'input, textarea, select, [contenteditable], [role=slider], [role=tab]';
const steps: Record<string, number | undefined> = { ArrowUp: -1, ArrowDown: 1 };
let rowIds = 0;

const controlOf = (row: HTMLElement) => row.querySelector<HTMLElement>(':is(a, button).voxnik-ui-list__row__main');
/** A covered page stays in the document, with a search field of its own. */
const pageOf = (element: Element) => element.closest('.voxnik-ui-dialog__page');

function navigate(scope: Scope, root: HTMLElement, latest: { readonly current: ArrowNavigationProps }) {
  let rows: HTMLElement[] = [];
  /** Where the highlighted row has gone, it lies between two others: 1.5 is between the second and the third. */
  let index = 0;
  let lastSearch = '';
  // On touch devices a highlight would look like a selection, so it only appears after the first arrow key.
  let isShown = !voxnikIsOnMobile;
  const newRows = latest.current.foundFor === undefined ? undefined : dropClicksOnNewRows(scope, root);

  const isOwnSearch = (element: Element) =>
    element.matches('.voxnik-ui-search input') && pageOf(element) === pageOf(root);
  const getTyped = () =>
    [...document.querySelectorAll<HTMLInputElement>('.voxnik-ui-search input')].find(isOwnSearch)?.value ?? '';
  const getSearch = () => latest.current.foundFor ?? getTyped();
  const indexAround = (target: EventTarget | null) => rows.indexOf((target as Element).closest<HTMLElement>(ROW)!);

  function highlight(newIndex: number) {
    index = newIndex;
    if (!isShown) return;
    rows.forEach((row, rowIndex) => row.classList.toggle(SELECTED, rowIndex === index));

    // The focus stays in the search field, which tells a screen reader where the highlight is.
    const field = document.activeElement;
    if (!field || !isOwnSearch(field)) return;
    const row = rows[index];
    const spoken = row && (controlOf(row) ?? row);
    if (spoken) field.setAttribute('aria-activedescendant', (spoken.id ||= `voxnik-ui-list-row-${++rowIds}`));
    else field.removeAttribute('aria-activedescendant');
  }

  /** The highlight stays on its row when others come and go. A new search starts at its first row. */
  function findRows() {
    const former = rows;
    rows = [...root.querySelectorAll<HTMLElement>(latest.current.onSelect ? ROW : `${ROW}--selectable`)];
    const isNewSearch = getSearch() !== lastSearch;
    lastSearch = getSearch();

    if (rows.length !== former.length || rows.some((row, place) => row !== former[place])) newRows?.setRows(rows);

    const places = new Map(rows.map((row, place) => [row, place]));
    const following = Math.ceil(index);
    const next = former.slice(following).find(row => places.has(row));
    const previous = former.slice(0, following).findLast(row => places.has(row));
    if (isNewSearch || (!next && !previous)) highlight(0);
    else if (next) highlight(places.get(next)! - (next === former[index] ? 0 : 0.5));
    else highlight(places.get(previous!)! + 0.5);
  }

  function moveTo(newIndex: number) {
    lastSearch = getSearch();
    highlight(newIndex);
  }

  function accepts(event: KeyboardEvent) {
    const { key, target, ctrlKey, metaKey, altKey } = event;
    if ((key !== 'Enter' && !steps[key]) || isComposing(event) || ctrlKey || metaKey || altKey) return false;
    if (key === 'Enter' ? !isShown || !(rows.length || latest.current.onSelect) : !rows.length) return false;
    // A list without rows hides itself, so its parent tells whether the list would be visible.
    const place = rows.length ? root : root.parentElement;
    if (!place?.checkVisibility({ visibilityProperty: true }) || root.closest('[inert]')) return false;
    if (!(target instanceof Element) || isOwnSearch(target)) return true;
    if (target.matches(OWN_KEYS)) return false;
    return key !== 'Enter' || !target.matches('a, button') || rows.some(row => controlOf(row) === target);
  }

  function step(by: number) {
    const from = by > 0 ? Math.floor(index) : Math.ceil(index);
    // The first arrow on a touch device only shows the highlight.
    const to = isShown || !rows[index] ? (from + by + rows.length) % rows.length : index;
    isShown = true;
    moveTo(to);
    const row = rows[index]!;
    row.scrollIntoView({ block: 'nearest' });
    if (!document.activeElement?.matches(OWN_KEYS)) controlOf(row)?.focus({ preventScroll: true });
  }

  function onKey(event: KeyboardEvent) {
    event.preventDefault();
    const by = steps[event.key];
    if (by) return step(by);
    // The key that has opened the list may still be held down.
    if (event.repeat) return;
    if (getSearch().trim() !== getTyped().trim()) return;
    const row = rows[index];
    const { onSelect } = latest.current;
    if (onSelect && (row || !rows.length)) onSelect(index);
    else if (row) (controlOf(row) ?? row).click();
  }

  const access = listenForKeys(scope, { accepts, onKey });
  scope.add(
    listen(window, 'focusin', ({ target }) => {
      // A focused field takes all keys exclusively, so the list takes over the arrows and Enter for its own search
      // field.
      if (target instanceof Element && isOwnSearch(target)) access.requestExclusiveKeyAccess();
    }),
  );
  scope.add(
    listen(root, ['focusin', 'pointermove'], ({ target }) => {
      const pointedIndex = indexAround(target);
      if (pointedIndex >= 0 && pointedIndex !== index) moveTo(pointedIndex);
    }),
  );
  scope.add(
    listen(window, 'input', ({ target }) => {
      if (!(target instanceof Element) || !isOwnSearch(target)) return;
      highlight(0);
      newRows?.measure();
      // By then the rows show the new search. What changes them later is somebody else's doing.
      nextFrame(() => (lastSearch = getSearch()));
    }),
  );

  // Rows may be rendered deep inside other components, and lose the highlight's class when they are rendered again.
  const observer = new MutationObserver(findRows);
  observer.observe(root, { subtree: true, childList: true, attributeFilter: ['class'] });
  scope.add(() => {
    observer.disconnect();
    rows[index]?.classList.remove(SELECTED);
  });
  findRows();
  const chosenIndex = rows.findIndex(row => row.querySelector('[aria-selected=true]'));
  if (chosenIndex > 0) highlight(chosenIndex);
}

export function useArrowNavigation(root: RefObject<HTMLElement | null>, props: ArrowNavigationProps): void {
  const latest = useLatest(props);
  useLayoutEffect(() => {
    if (!props.arrowNavigation || !root.current) return;
    const scope = new Scope();
    navigate(scope, root.current, latest);
    return () => scope.destroy();
  }, [props.arrowNavigation]);
}
