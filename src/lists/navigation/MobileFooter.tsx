import type { ComponentChildren } from 'preact';
import { useBodyClass } from '@/shell/dom/useBodyClass';
import { VoxnikMobileService } from '@/shell/services';
import './MobileFooter.css';

/** The strip under the screen, where a thumb reaches it. */
export function MobileFooter({ children }: { children: ComponentChildren }) {
  // Hidden and not removed, because the keyboard may belong to a dialog that one of the footer's buttons has opened.
  const isKeyboardOpen = VoxnikMobileService.isProvided() && VoxnikMobileService().keyboardIsOpen$.getValue();
  useBodyClass(!isKeyboardOpen && 'voxnik-mobile-footer-is-visible');
  return (
    <footer class="voxnik-mobile-footer voxnik-panel" hidden={isKeyboardOpen}>
      {children}
    </footer>
  );
}
