import { RouterService, VoxnikTitleService } from '@/shell/services';

/**
 * Whoever sits here next sees and hears nothing of the person whose session has ended, nor do they get there by a step
 * back. The page becomes transparent rather than hidden: a title that is being typed is read from it, and would be saved
 * as empty.
 */
export function concealPage(): void {
  VoxnikTitleService().conceal();
  RouterService().lock();
  // What fills the screen would lie over the notice.
  if (document.fullscreenElement) document.exitFullscreen().catch(console.warn);
  for (const video of document.querySelectorAll('video')) video.pause();
  for (const element of document.body.children) {
    if (!(element instanceof HTMLElement)) continue;
    element.style.opacity = '0';
    element.inert = true;
  }
}
