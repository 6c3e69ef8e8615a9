import type { ButtonHTMLAttributes, ComponentChildren } from 'preact';
import { classNames } from '../classNames';
import { Icon } from '../icons/Icon';
import './Button.css';

export interface ButtonProps extends Omit<ButtonHTMLAttributes<HTMLButtonElement>, 'class' | 'size' | 'icon'> {
  /** `plain` has no fill until it is pointed at: bars and icons. `link` is plain in the accent colour. */
  kind?: 'plain' | 'link' | 'quiet' | 'primary' | 'danger';
  size?: 'small' | 'large';
  icon?: string;
  /** Tooltip and spoken name; a button that shows only an icon needs one. */
  label?: string;
  /** For a button that stays pressed. */
  selected?: boolean;
  /** Shows a spinner and takes no clicks, but keeps the focus, which `disabled` would lose. */
  busy?: boolean;
  class?: string;
  children?: ComponentChildren;
}

export function Button(props: ButtonProps) {
  const { kind = 'plain', size, icon, label, selected, busy, class: className, children, onClick, ...rest } = props;
  const shownIcon = busy ? 'vx vx-spinner fa-spin' : icon;
  return (
    <button
      type="button"
      class={classNames(
        'voxnik-button',
        `voxnik-button-${kind}`,
        size && `voxnik-button--${size}`,
        !children && 'voxnik-button--icon',
        className,
      )}
      title={label}
      aria-label={label}
      aria-pressed={selected}
      aria-busy={busy || undefined}
      onClick={busy ? event => event.preventDefault() : onClick}
      {...rest}
    >
      {shownIcon && <Icon name={shownIcon} />}
      {children}
    </button>
  );
}
