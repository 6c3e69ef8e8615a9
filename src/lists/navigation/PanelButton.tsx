import { t } from '@/localization/t';
import { nextFrame } from '@/shell/timing/nextFrame';
import { Button, type ButtonProps } from '@/ui/buttons/Button';
import { classNames } from '@/ui/classNames';

const name = 'voxnik-navigation__panel-button';

/** The bar's button and the docked panel's take each other's place, so the focus passes from one to the other. */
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
      // A click that no pointer made.
      onClickCapture={event => event.detail === 0 && passFocus(event.currentTarget)}
      {...button}
    />
  );
}
