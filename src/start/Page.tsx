import { Fragment } from 'preact';
import { DynamicComponent } from '@/shell/DynamicComponent';
import type { ReadOnlyObservableValue } from '@/shell/ObservableValue';
import { PortalContainer } from '@/shell/Portal';
import { RouterService } from '@/shell/services';
import { DialogHost } from '@/ui/dialogs/DialogHost';
import { Dock } from '@/ui/dialogs/docks/Dock';
import { VoxnikUiToasts } from '@/ui/toasts/VoxnikUiToasts';
import './Page.css';

function MainView() {
  const shown = RouterService().view$.getValue();
  return <main class="voxnik-main-view">{shown && <Fragment key={shown.key}>{shown.view}</Fragment>}</main>;
}

/** The frame around every screen. The bars wait for the services that they stand on. */
export function Page({ hasBars$ }: { hasBars$: ReadOnlyObservableValue<boolean> }) {
  const hasBars = hasBars$.getValue();
  return (
    <>
      <Dock dockMode="outerLeft" />
      <div class="voxnik-screens">
        <div class="voxnik-inner-app-container voxnik-mobile-transition-container">
          <PortalContainer>
            {hasBars && <DynamicComponent component="voxnik-navigation-bar" attributes={{}} />}
            <div class="voxnik-main-content voxnik-main-view-container">
              <Dock dockMode="innerLeft" />
              <MainView />
              <Dock dockMode="innerRight" />
            </div>
            {hasBars && <DynamicComponent component="voxnik-mobile-footer" attributes={{}} />}
          </PortalContainer>
        </div>
      </div>
      <Dock dockMode="outerRight" />
      <VoxnikUiToasts />
      <DialogHost />
    </>
  );
}
