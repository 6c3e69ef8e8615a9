import { t } from '@/localization/t';
import { nextFrame } from '@/shell/timing/nextFrame';
import { Button, type ButtonProps } from '@/ui/buttons/Button';
import { classNames } from '@/ui/classNames';

const name = 'voxnik-navigation__panel-button';

/**
 * The bar and the docked panel both have this button, and only one of the two is visible. Pressing one hides it, so the
 * focus moves to the other.
 */
function passFocus(pressed: Element) {
  nextFrame(() => {
    const usable = [...document.querySelectorAll<HTMLElement>(`.${name}`)].filter(
      button => button.checkVisibility() && !button.closest('[inert]'),
    );
    if (!usable.some(button => button === pressed)) usable[0]?.focus({ preventScroll: true });
  });
}

/** Opens and closes the navigation panel. */
export function PanelButton({ class: className, ...button }: ButtonProps) {
  return (
    <Button
      class={classNames(name, className)}
      icon="vx vx-menu"
      label={t('WIKI_VIEW.NAVIGATION')}
      // `detail` is 0 when the click came from the keyboard.
      onClickCapture={event => event.detail === 0 && passFocus(event.currentTarget)}
      {...button}
    />
  );
}
