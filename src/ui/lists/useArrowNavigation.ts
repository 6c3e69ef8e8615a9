import type { RefObject } from 'preact';
import { useLayoutEffect } from 'preact/hooks';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { isComposing } from '@/shell/input/EventKeyCodes';
import { listenForKeys } from '@/shell/input/listenForKeys';
import { listen } from '@/shell/dom/listen';
import { Scope } from '@/shell/Scope';
import { useLatest } from '@/shell/components/useLatest';

export interface ArrowNavigationProps {
  /** Up and Down move a highlight over the rows and Enter takes the highlighted one. */
  arrowNavigation?: boolean;
  /** What Enter does. It is also called when there are no rows. Without it, only selectable rows count and Enter clicks the highlighted one. */
  onSelect?: (selectedIndex: number) => void;
}

const ROW = '.voxnik-ui-list__row';
const SELECTED = 'voxnik-ui-list__row--selected';
const OWN_KEYS = 'input, textarea, select, [contenteditable], [role=slider], [role=tab]';
const steps: Record<string, number | undefined> = { ArrowUp: -1, ArrowDown: 1 };
let rowIds = 0;

const controlOf = (row: HTMLElement) => row.querySelector<HTMLElement>(':is(a, button).voxnik-ui-list__row__main');
const windowOf = (element: Element) => element.closest('[role=dialog], [role=alertdialog]');

function navigate(scope: Scope, root: HTMLElement, getOnSelect: () => ArrowNavigationProps['onSelect']) {
  let rows: HTMLElement[] = [];
  let index = 0;
  // On touch devices a highlight would look like a selection, so it only appears after the first arrow key.
  let isShown = !voxnikIsOnMobile;

  const isOwnSearch = (element: Element) =>
    element.matches('.voxnik-ui-search input') && windowOf(element) === windowOf(root);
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

  function findRows() {
    const before = rows;
    rows = [...root.querySelectorAll<HTMLElement>(getOnSelect() ? ROW : `${ROW}.voxnik-ui-list__row--selectable`)];
    const hasGrownBelow = index > 0 && rows[index] === before[index] && rows.length > before.length;
    highlight(rows.length === before.length || hasGrownBelow ? index : 0);
  }

  function accepts(event: KeyboardEvent) {
    const { key, target, ctrlKey, metaKey, altKey } = event;
    if ((key !== 'Enter' && !steps[key]) || isComposing(event) || ctrlKey || metaKey || altKey) return false;
    if (key === 'Enter' ? !isShown || !(rows.length || getOnSelect()) : !rows.length) return false;
    // A list without rows hides itself, so its parent tells whether the list would be visible.
    const place = rows.length ? root : root.parentElement;
    if (!place?.checkVisibility({ visibilityProperty: true }) || root.closest('[inert]')) return false;
    if (!(target instanceof Element) || isOwnSearch(target)) return true;
    if (target.matches(OWN_KEYS)) return false;
    return key !== 'Enter' || !target.matches('a, button') || rows.some(row => controlOf(row) === target);
  }

  function onKey(event: KeyboardEvent) {
    event.preventDefault();
    const step = steps[event.key];
    const wasShown = isShown;
    isShown = true;
    if (step) highlight(wasShown ? (index + step + rows.length) % rows.length : index);
    const row = rows[index]!;
    const onSelect = getOnSelect();
    if (step) {
      row.scrollIntoView({ block: 'nearest' });
      if (!document.activeElement?.matches(OWN_KEYS)) controlOf(row)?.focus({ preventScroll: true });
    } else if (onSelect) onSelect(index);
    else (controlOf(row) ?? row).click();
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
      if (pointedIndex >= 0 && pointedIndex !== index) highlight(pointedIndex);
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
    navigate(scope, root.current, () => latest.current.onSelect);
    return () => scope.destroy();
  }, [props.arrowNavigation]);
}
