import type { ComponentType } from 'preact';
import { voxnikIsInsideAnIframe } from '@/shell/device/device';
import { DynamicComponent } from '@/shell/components/DynamicComponent';
import type { ReadOnlyObservableValue } from '@/shell/ObservableValue';
import { RouterService } from '@/shell/services';
import { DialogHost } from '@/ui/dialogs/DialogHost';
import type { Dock } from '@/ui/dialogs/docks/Dock';
import { VoxnikUiToasts } from '@/ui/toasts/VoxnikUiToasts';
import { ViewSlot } from './routes/ViewSlot';
import './Page.css';

/** What only the second half of the page can draw. */
export interface Frame {
  Dock: typeof Dock;
  IframeFooter: ComponentType;
  DockedEntries: ComponentType;
}

/** The skeleton around every screen. The ways to sign in have neither bars nor docks. */
export function Page({ frame$ }: { frame$: ReadOnlyObservableValue<Frame | undefined> }) {
  const frame = frame$.getValue();
  return (
    <>
      {frame && <frame.Dock dockMode="outerLeft" />}
      <div class="voxnik-screens">
        <div class="voxnik-inner-app-container voxnik-mobile-transition-container">
          {frame && <DynamicComponent component="voxnik-navigation-bar" attributes={{}} />}
          <div class="voxnik-main-content voxnik-main-view-container">
            {frame && <frame.Dock dockMode="innerLeft" pushDown />}
            <main class="voxnik-main-view">
              <ViewSlot view$={RouterService().view$} />
            </main>
            {frame && <frame.Dock dockMode="innerRight" pushDown />}
          </div>
          {frame && <DynamicComponent component="voxnik-mobile-footer" attributes={{}} />}
          {frame && voxnikIsInsideAnIframe && <frame.IframeFooter />}
          {frame && <frame.DockedEntries />}
        </div>
      </div>
      {frame && <frame.Dock dockMode="outerRight" />}
      <VoxnikUiToasts />
      <DialogHost />
    </>
  );
}
