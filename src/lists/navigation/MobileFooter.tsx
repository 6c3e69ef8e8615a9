import type { ComponentChildren } from 'preact';
import { useBodyClass } from '@/shell/dom/useBodyClass';
import { VoxnikMobileService } from '@/shell/services';
import './MobileFooter.css';

/** The strip under the screen, where a thumb reaches it. */
export function MobileFooter({ children }: { children: ComponentChildren }) {
  // Only hidden: the keyboard may be that of a dialog which one of its buttons has opened.
  const isKeyboardOpen = VoxnikMobileService.isProvided() && VoxnikMobileService().keyboardIsOpen$.getValue();
  useBodyClass(!isKeyboardOpen && 'voxnik-mobile-footer-is-visible');
  return (
    <footer class="voxnik-mobile-footer voxnik-panel" hidden={isKeyboardOpen}>
      {children}
    </footer>
  );
}
