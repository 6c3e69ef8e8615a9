import { Fragment, type ComponentChildren } from 'preact';
import type { ReadOnlyObservableValue } from '@/shell/ObservableValue';

/** The key is new whenever a state is entered, so its view starts afresh. */
export type ShownView = { key: string; view: ComponentChildren } | undefined;

/** Where a state's view is drawn: in the page, or inside the view of its parent. */
export function ViewSlot({ view$ }: { view$: ReadOnlyObservableValue<ShownView> }) {
  const shown = view$.getValue();
  return shown && <Fragment key={shown.key}>{shown.view}</Fragment>;
}
