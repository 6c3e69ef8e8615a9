import type { ComponentChildren } from 'preact';
import { RouterService } from '@/shell/services';
import { VoxnikUiTabs } from '@/ui/controls/VoxnikUiTabs';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiScrollpane } from '@/ui/scroll/VoxnikUiScrollpane';
import { ThemeChooser } from './ThemeChooser';
import './gallery.css';

const pages: Record<string, string> = {
  'debug.voxnikUiList': 'Lists',
  'debug.voxnikUiDialog': 'Dialogs',
  'debug.voxnikUiControls': 'Controls',
  'debug.voxnikIcons': 'Icons',
};

export function GalleryBar() {
  const router = RouterService();
  return (
    <div class="voxnik-gallery__bar voxnik-panel">
      <VoxnikUiTabs
        label="Page"
        tabs={Object.keys(pages)}
        getTitle={name => pages[name]!}
        value={router.stateName()}
        onChange={name => void (router.has(name) && router.go(name))}
      />
      <ThemeChooser />
    </div>
  );
}

/** A column of sections under the gallery's bar. */
export function GalleryPage({ children }: { children: ComponentChildren }) {
  return (
    <>
      <GalleryBar />
      <VoxnikUiScrollpane class="voxnik-gallery">
        <VoxnikUiList look="grouped" class="voxnik-gallery__sheet voxnik-panel">
          {children}
        </VoxnikUiList>
      </VoxnikUiScrollpane>
    </>
  );
}
