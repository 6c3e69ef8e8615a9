import { isPublicSubdomain } from '@/platform/url/hosts';
import type { List, WorkspaceWithLists } from '@/shared/records/list';
import { voxnikIsInsideAnIframe, voxnikIsOnMobilePhone } from '@/shell/device/device';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { RouterService, UiVisibilityService, WorkspacesAndListsLiveCache } from '@/shell/services';
import type { ViewModel } from '@/collection/viewModel/ViewModel';

export interface NavigationParams {
  title: string;
  selectedList?: List;
  workspace?: WorkspaceWithLists;
  view?: ViewModel | null;
  isUserView?: boolean;
  /** Absent counts as true. */
  showHomeButton?: boolean;
}

const defaults: NavigationParams = { title: 'Voxnik' };

const statesWithoutBar = /^(globalAddEntry|mobileAppLandingPage|msTeams|oauthAuthorization|)(\.|$)/;

const statesWithSubHeader = /^(list|userTags|userAssignments|userCalendar)(\.|$)/;
const partsOfListSubHeader = ['filters', 'views', 'listName', 'workspaceLists'] as const;

export type NavigationBarParameters = ReturnType<typeof createNavigationBarParameters>;

/** What the frame knows of the screen inside it. The list and its workspace stay as new as the live cache has them. */
export function createNavigationBarParameters(scope: Scope) {
  const { allWorkspaces$ } = WorkspacesAndListsLiveCache();
  const params$ = new ObservableValue(defaults);

  function updateParams(params: Partial<NavigationParams>): NavigationParams {
    params$.setValue({ ...params$.getValue(), ...params });
    return params$.getValue();
  }

  scope.add(
    allWorkspaces$.onChange((workspaces, before) => {
      const id = params$.getValue().selectedList?.id;
      const holderIn = (all: WorkspaceWithLists[]) => all.find(({ lists }) => lists.some(list => list.id === id));
      const workspace = holderIn(workspaces);
      // Somebody else's published list is never in the cache, so its absence does not mean that it was removed.
      if (!workspace && !holderIn(before)) return;
      updateParams({ workspace, selectedList: workspace?.lists.find(list => list.id === id) });
    }),
  );

  return {
    params$: params$.readOnly(),
    /** Read in markup, it follows them. */
    getParams: () => params$.getValue(),
    /** Replaces all parameters; those that are not given are removed. */
    setParams(params: Partial<NavigationParams>): NavigationParams {
      params$.setValue({ ...defaults, ...params });
      return params$.getValue();
    },
    updateParams,
    onChange: (callback: () => void) => params$.onChange(() => callback()),

    showNavigationBar$: new ObservableValue(
      voxnikIsOnMobilePhone || !(voxnikIsInsideAnIframe || isPublicSubdomain()),
    ).readOnly(),
    showNavigationBarContainer$: scope.ComputedObservableValue(
      [RouterService().route$],
      ({ name }) => !statesWithoutBar.test(name),
    ),
    showNavigationBarSubHeader$: scope.ComputedObservableValue(
      [RouterService().route$, UiVisibilityService().hiddenUiElements$],
      ({ name }, hidden) =>
        statesWithSubHeader.test(name) &&
        !(name.startsWith('list') && partsOfListSubHeader.every(part => hidden.includes(part))),
    ),
  };
}
