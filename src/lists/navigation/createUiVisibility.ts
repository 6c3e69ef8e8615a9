import { ObservableValue } from '@/shell/ObservableValue';

export type UiElement = 'filters' | 'views' | 'listUsers' | 'listActivities' | 'listName' | 'workspaceLists';

export type UiVisibility = ReturnType<typeof createUiVisibility>;

/** The parts of a list's page that the address of a published or embedded list hides. Markup follows the getters. */
export function createUiVisibility() {
  const hidden$ = new ObservableValue<readonly UiElement[]>([]);
  const isVisible = (name: UiElement) => !hidden$.getValue().includes(name);

  return {
    hiddenUiElements$: hidden$.readOnly(),
    getHiddenUiElements: () => hidden$.getValue(),
    setHiddenUiElements: (names: readonly UiElement[]) => hidden$.setValue(names),
    getUiVisibilityMap: (): Record<UiElement, boolean> => ({
      filters: isVisible('filters'),
      views: isVisible('views'),
      listUsers: isVisible('listUsers'),
      listActivities: isVisible('listActivities'),
      listName: isVisible('listName'),
      workspaceLists: isVisible('workspaceLists'),
    }),
    onChange: (callback: () => void) => hidden$.onChange(() => callback()),
  };
}
