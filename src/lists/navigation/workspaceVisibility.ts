import { AuthenticationService } from '@/shell/services';

/** A workspace's id, -1 for the shared lists, or the section of recent lists. */
export type SectionId = number | 'recent-lists';

const storedMap = () =>
  AuthenticationService().currentUser$.getValue()?.settings.navigationBarListsMenuWorkspaceVisibilityMap ?? {};

/** Which sections of the navigation the user has closed, on all devices. */
export const workspaceVisibility = {
  /** Open unless it was closed. Read in markup, it follows the user's settings. */
  get: (id: SectionId): boolean => storedMap()[id] !== false,

  toggle: (id: SectionId) =>
    AuthenticationService().updateUserSettings({
      navigationBarListsMenuWorkspaceVisibilityMap: { ...storedMap(), [id]: !workspaceVisibility.get(id) },
    }),
};
