import { getKeysForDockableDialogsInPublicUrl } from '@/platform/url/getPublicListUrl';
import type { DockSettings } from '@/ui/dialogs/docks/dockSettings';

const hideableElements = ['filters', 'views', 'listUsers', 'listActivities', 'listName', 'workspaceLists'] as const;

const namesIn = (value: unknown) => (typeof value === 'string' ? value.split(',').filter(Boolean) : []);

/** How the address of a published or embedded list wants it shown. Without `hide`, `hidden` is undefined. */
export function embeddingOf({ hide, dockLeft, dockRight }: Record<string, unknown>) {
  function settingsOf(key: string): DockSettings {
    const [left, right] = [namesIn(dockLeft).indexOf(key), namesIn(dockRight).indexOf(key)];
    if (left >= 0) return { dockMode: 'innerLeft', sortOrder: left, isOpen: true };
    if (right >= 0) return { dockMode: 'innerRight', sortOrder: right, isOpen: true };
    return { dockMode: 'none', sortOrder: 0, isOpen: false };
  }

  return {
    hidden: hide == null ? undefined : hideableElements.filter(name => namesIn(hide).includes(name)),
    dockSettings: Object.fromEntries(getKeysForDockableDialogsInPublicUrl().map(key => [key, settingsOf(key)])),
  };
}
