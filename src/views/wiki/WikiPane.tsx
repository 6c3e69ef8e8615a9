import type { ComponentChildren } from 'preact';
import { voxnikIsOnMobilePhone } from '@/shell/device/device';
import { useKeptPlace } from '@/ui/scroll/useKeptPlace';
import { VoxnikUiScrollpane } from '@/ui/scroll/VoxnikUiScrollpane';
import { RoomForToasts } from '@/ui/toasts/RoomForToasts';
import type { Wiki } from './createWiki';

interface Props {
  wiki: Wiki;
  /** Identifies the page, whose scroll place is kept under this name. */
  place: string;
  isEditing: boolean;
  onKeyDown?(event: KeyboardEvent): void;
  children: ComponentChildren;
}

/**
 * One page as a column in the middle. While it is read, the pane scrolls. An editor is as high as the pane and scrolls
 * by itself.
 */
export function WikiPane({ wiki, place, isEditing, onKeyDown, children }: Props) {
  const scrollTop$ = useKeptPlace(`${wiki.view.uuid} ${place}`, 0);
  const column = (
    <div class="voxnik-wiki-view__column" style={{ width: voxnikIsOnMobilePhone ? '100%' : wiki.pageWidth() }}>
      {children}
    </div>
  );
  return isEditing ? (
    <div key="editor" class="voxnik-wiki-view__pane voxnik-wiki-view__pane--edit" onKeyDown={onKeyDown}>
      {column}
    </div>
  ) : (
    <VoxnikUiScrollpane
      key="page"
      class="voxnik-wiki-view__pane voxnik-wiki-view__scroll-container"
      scrollTop$={scrollTop$}
    >
      {column}
      <RoomForToasts />
    </VoxnikUiScrollpane>
  );
}
