import { ObservableValue } from '@/shell/ObservableValue';
import { DialogContainer } from './DialogContainer';
import type { DialogPage, PageContent } from './DialogPage';

const open$ = new ObservableValue<readonly DialogContainer[]>([]);
const shown$ = new ObservableValue<readonly DialogContainer[]>([]);

/** Oldest first. A container leaves this list with its last page, so its key is free while it still fades out. */
export const openDialogContainers$ = open$.readOnly();
/** The open containers and those that are leaving. */
export const shownDialogContainers$ = shown$.readOnly();

export const findDialogContainer = (containerKey: string | undefined) =>
  open$.getValue().find(({ config }) => config.containerKey === containerKey);

const floatingContainers = () => open$.getValue().filter(({ mode$ }) => mode$.getValue() !== 'inline');

/** The container that lies over everything else, if any does. */
export const topDialogContainer = () => floatingContainers().at(-1);

function enlist(list$: typeof open$, container: DialogContainer) {
  list$.setValue([...list$.getValue(), container]);
  return () => list$.setValue(list$.getValue().filter(other => other !== container));
}

export function showDialogPage(content: PageContent): DialogPage {
  const existing = findDialogContainer(content.config.containerKey);
  if (existing) return existing.add(content);

  const container = new DialogContainer(content.config);
  const page = container.add(content);
  container.scope.add(enlist(shown$, container));
  ObservableValue.when(container.isLeaving$, enlist(open$, container));
  return page;
}

/** For the router, at the start of every change of route. Inline and docked dialogs stay. */
export function closeDialogsForRouteChange(): void {
  for (const container of floatingContainers().toReversed()) void container.closeBase('cancel', 'stateChange');
}

/**
 * For the phone shell's back button. True when a dialog has taken the press. An alert takes it too, but stays open for
 * its answer.
 */
export function handleBackButtonInDialogs(): boolean {
  const container = topDialogContainer();
  if (container && container.config.mode !== 'alert') {
    const keepsEntries = container.pages.length > 1 || container.config.backSubmits;
    void (keepsEntries ? container.goBack() : container.closeTop('cancel', 'cancelButtonClicked'));
  }
  return !!container;
}
