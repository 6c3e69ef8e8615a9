import type { ComponentChildren } from 'preact';
import { useState } from 'preact/hooks';
import { voxnikIsOnMobilePhone } from '@/shell/device/device';
import { ObservableValue } from '@/shell/ObservableValue';
import { MobileStateTransitionService, VoxnikHistoryService, WorkspacesAndListsLiveCache } from '@/shell/services';
import { classNames } from '@/ui/classNames';
import { LoadFailure } from '@/ui/lists/LoadFailure';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiScrollpane } from '@/ui/scroll/VoxnikUiScrollpane';
import { RoomForToasts } from '@/ui/toasts/RoomForToasts';
import type { ListDragGroup } from './ListRows';
import { LeftScreen } from './NavigationRow';
import './NavigationPanel.css';

const content = 'voxnik-navigation__content';

/** Kept outside the panel, because on a phone each list that is opened replaces the panel. */
const scrollTop$ = new ObservableValue(0);

/** The line that rows pass under. A component of its own, so that scrolling draws nothing else. */
const Edge = () => <div class="voxnik-navigation__edge" hidden={scrollTop$.getValue() <= 0} />;

interface Props {
  /** The key of the dialog that holds the panel. A phone's home screen has none. */
  containerKey: string | undefined;
  listGroup: ListDragGroup;
  whileLoading?: ComponentChildren;
  /** Lies over the rows, and does not scroll. */
  floating?: ComponentChildren;
  children: ComponentChildren;
}

function Content({ listGroup, children }: Props) {
  return (
    <VoxnikUiList
      look="plain"
      class={classNames(
        content,
        listGroup.dragged$.getValue() && `${content}--list-drag-and-drop-in-progress`,
        voxnikIsOnMobilePhone &&
          !MobileStateTransitionService().inProgress$.getValue() &&
          `${content}--mobile-transition-complete`,
      )}
    >
      {children}
    </VoxnikUiList>
  );
}

/** What holds the rows of any flavour's navigation: the side panel, and the home screen of a phone. */
export function NavigationPanel(props: Props) {
  const history = VoxnikHistoryService();
  const [leftScreen] = useState(() => ({
    name: history.getLastState().split('.')[0],
    listShortId: history.getLastStateParams().listShortId,
  }));
  const cache = WorkspacesAndListsLiveCache();
  const loadError = cache.loadError$.getValue();
  const isLoading = cache.isLoading$.getValue();

  return (
    <nav class={classNames('voxnik-navigation', !props.containerKey && 'voxnik-panel')} aria-busy={isLoading}>
      <Edge />
      <VoxnikUiScrollpane scrollTop$={scrollTop$}>
        {isLoading ? (
          props.whileLoading
        ) : loadError ? (
          <LoadFailure error={loadError} onRetry={cache.retry} />
        ) : (
          <LeftScreen.Provider value={leftScreen}>
            <Content {...props} />
          </LeftScreen.Provider>
        )}
        {voxnikIsOnMobilePhone && <RoomForToasts />}
      </VoxnikUiScrollpane>
      {props.floating}
    </nav>
  );
}
