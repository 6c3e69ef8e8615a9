import type { ComponentChildren } from 'preact';
import { useLayoutEffect } from 'preact/hooks';
import { CollectionService } from '@/shell/services';

/** Hands the shown view's own rows to the dialog of its settings, for as long as the component lives. Read once. */
export function useViewSettings(rows: ComponentChildren): void {
  useLayoutEffect(() => {
    const openList = CollectionService();
    openList.setViewSettings(rows);
    // A screen that slides out ends after the next one has begun.
    return () => void (openList.getViewSettings() === rows && openList.setViewSettings(null));
  }, []);
}
