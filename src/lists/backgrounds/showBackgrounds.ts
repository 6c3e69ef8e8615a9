import { afterStart } from '@/shell/timing/afterStart';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { BackgroundsService, RouterService, VoxnikStore } from '@/shell/services';
import { keepAsking } from '@/ui/files/keepAsking';
import { keptPictures } from './keptPictures';
import { lastLook, lookOf, pictureStyles, themeClasses, type Look } from './Look';

/** Keeps the page's theme and its background layer on the active background. */
export function showBackgrounds(scope: Scope): void {
  const layer = document.querySelector<HTMLElement>('.voxnik-background');
  if (!layer) return;
  const { style } = layer;
  let picture: { fileId: string | null; use: AbortController } | undefined;
  scope.add(() => picture?.use.abort());

  const browserBars = Object.assign(document.createElement('meta'), { name: 'theme-color' });
  document.head.append(browserBars);
  scope.add(() => browserBars.remove());

  function showPicture(fileId: string | null) {
    if (picture?.fileId === fileId) return;
    picture?.use.abort();
    picture = { fileId, use: new AbortController() };
    style.backgroundImage = '';
    if (!fileId) return;
    const { signal } = picture.use;
    // The colour stays until the picture has come.
    keepAsking(() => keptPictures.load(fileId, signal), {
      signal,
      onLoad: url => (style.backgroundImage = `url("${url}")`),
    });
  }

  function show(look: Look) {
    document.body.classList.remove(...Object.values(themeClasses));
    document.body.classList.add(look.themeClass, 'voxnik-theme-loaded');
    Object.assign(style, pictureStyles(look.style), { backgroundColor: look.colorHex ?? '' });
    showPicture(look.fileId);
    afterStart(scope, () => (browserBars.content = getComputedStyle(document.body).getPropertyValue('--panel')));
  }

  const remembered = lastLook.read();
  if (remembered) show(remembered);

  const backgrounds = BackgroundsService();
  scope.add(
    backgrounds.activeBackground$.onChange(background => {
      const look = lookOf(background!);
      show(look);
      lastLook.write(look);
    }),
  );
  // Before the first route nobody knows whether a list with a background of its own is about to open.
  scope.add(ObservableValue.when(RouterService().route$, ({ name }) => name, backgrounds.init));

  scope.add(
    VoxnikStore()
      .accessToken()
      .subscribe(token => {
        if (token) return;
        lastLook.forget();
        keptPictures.forget();
      }),
  );
}
