import type { ComponentChildren } from 'preact';
import { voxnikIsOnMobilePhone } from '@/shell/device/device';
import { useKeptPlace } from '@/ui/scroll/useKeptPlace';
import { VoxnikUiScrollpane } from '@/ui/scroll/VoxnikUiScrollpane';
import type { Wiki } from './createWiki';

interface Props {
  wiki: Wiki;
  /** Which page it is: each keeps its own place. */
  place: string;
  isEditing: boolean;
  onKeyDown?(event: KeyboardEvent): void;
  children: ComponentChildren;
}

/** One page as a column in the middle. It scrolls as a whole; an editor has the height of the pane and scrolls itself. */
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
    </VoxnikUiScrollpane>
  );
}
