import type { ComponentChildren } from 'preact';
import { useLayoutEffect } from 'preact/hooks';
import { CollectionService } from '@/shell/services';

/**
 * Adds rows of the shown view to the dialog of its settings, until the component is removed. Later changes of `rows`
 * have no effect.
 */
export function useViewSettings(rows: ComponentChildren): void {
  useLayoutEffect(() => {
    const openList = CollectionService();
    openList.setViewSettings(rows);
    // During the slide between two screens, the next view sets its rows before this one is removed.
    return () => void (openList.getViewSettings() === rows && openList.setViewSettings(null));
  }, []);
}
