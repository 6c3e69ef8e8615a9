import type { Element } from '@/shared/records/element';
import type { ViewModel } from './ViewModel';

/** Elements that the order does not contain come last, in the order in which they are given. */
function inOrder(elements: readonly Element[], order: string[]) {
  const placeOf = ({ uuid }: Element) => (order.includes(uuid) ? order.indexOf(uuid) : order.length);
  return elements.toSorted((a, b) => placeOf(a) - placeOf(b));
}

/** All columns of a view, in the user's order. */
export const listUserConfigWithHidden = (view: ViewModel, elements: readonly Element[]): Element[] =>
  inOrder(elements, view.getElementOrder() ?? []);

/** The visible columns of a view, in the user's order. */
export function listUserConfig(view: ViewModel | null, elements: readonly Element[]): Element[] {
  if (!view) return [...elements];
  const visible = elements.filter(element => view.getElementConfig(element).isHidden !== true);
  const order = view.getElementOrder();
  if (!order) return visible.sort((a, b) => a.id - b.id);
  visible.sort((a, b) => a.sortOrder - b.sortOrder);
  return inOrder(visible, order);
}
