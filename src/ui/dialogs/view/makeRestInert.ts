const STAYS_USABLE = '[keep-dialogs-open-on-click]';

/** How many dialogs hold each element inert: they may close in any order. */
const holds = new WeakMap<Element, number>();

function blockable(parent: Element, except: Element): Element[] {
  return [...parent.children].flatMap(child => {
    if (child === except || child.matches(STAYS_USABLE)) return [];
    return child.querySelector(STAYS_USABLE) ? blockable(child, except) : [child];
  });
}

/** Takes everything on the page but this child of the body, and the toasts, away from pointer, keys and screen readers. */
export function makeRestInert(except: Element): () => void {
  const elements = blockable(document.body, except).filter(each => holds.get(each) || !each.hasAttribute('inert'));
  function hold(change: number) {
    for (const element of elements) {
      const count = (holds.get(element) ?? 0) + change;
      holds.set(element, count);
      element.toggleAttribute('inert', count > 0);
    }
  }
  hold(1);
  return () => hold(-1);
}
