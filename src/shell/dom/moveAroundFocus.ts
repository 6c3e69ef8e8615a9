import type { Scope } from '../Scope';

type Move = (this: Element, element: Node, before: Node | null) => void;

/**
 * Preact sorts keyed elements with `moveBefore`. That would put the caret of a text that is being typed at its start,
 * and browsers without the method would take the focus too. So the element with that text stays where it is, and its
 * neighbours move around it.
 */
export function moveAroundFocus(scope: Scope): void {
  const prototype = Element.prototype as { moveBefore?: Move };
  const native = prototype.moveBefore;
  const move: Move = native ?? Element.prototype.insertBefore;
  scope.add(() => (prototype.moveBefore = native));

  prototype.moveBefore = function (element, before) {
    const { activeElement } = document;
    const isTypedIn = !!activeElement?.matches(':read-write') && element.contains(activeElement);
    if (!isTypedIn || element === before || element.parentNode !== this) return move.call(this, element, before);
    const goesUp = !!before && !!(element.compareDocumentPosition(before) & Node.DOCUMENT_POSITION_PRECEDING);
    const [first, end] = goesUp ? [before, element] : [element.nextSibling, before];
    const target = goesUp ? element.nextSibling : element;
    for (let passed = first; passed !== end;) {
      const next = passed!.nextSibling;
      move.call(this, passed!, target);
      passed = next;
    }
  };
}
