import { useRef } from 'preact/hooks';
import { voxnikIsOnMobile } from '../device/device';
import { useLatest } from '../components/useLatest';
import { didUserIntentToOpenContentInANewTab } from './pointerEvents';

interface DoubleClickOptions {
  /** A click that no second one followed. It comes after the wait, even when the element is gone by then. */
  onClick?: (event: MouseEvent) => void;
  onDoubleClick?: (event: MouseEvent) => void;
  /** False keeps the default action of the first click. */
  preventDefaultOfClickEvents?: boolean;
}

/** An `onClick` handler that tells single from double clicks and taps. Clicks for a new tab are left to the browser. */
export function useDoubleClick(options: DoubleClickOptions): (event: MouseEvent) => void {
  const latest = useLatest(options);
  const wait = useRef<ReturnType<typeof setTimeout> | undefined>(undefined);

  return event => {
    if (didUserIntentToOpenContentInANewTab(event)) return;
    if (options.preventDefaultOfClickEvents !== false) event.preventDefault();
    if (wait.current !== undefined) {
      clearTimeout(wait.current);
      wait.current = undefined;
      return options.onDoubleClick?.(event);
    }
    wait.current = setTimeout(
      () => {
        wait.current = undefined;
        latest.current.onClick?.(event);
      },
      voxnikIsOnMobile ? 300 : 200,
    );
  };
}
