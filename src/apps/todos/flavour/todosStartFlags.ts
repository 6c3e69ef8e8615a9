import type { AppFlags } from '@/shell/appConfig';

/** The few flags that the first page reads; the others come with `configureTodos`. */
export const todosStartFlags: Partial<AppFlags> = {
  hasMobileAppLandingPage: false,
  defaultDockSettings: {
    navigationPanel: { isOpen: true },
    userTagsFilter: { isOpen: false },
    userAssignmentsFilter: { isOpen: false },
  },
};
