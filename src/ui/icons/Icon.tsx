import { classNames } from '../classNames';
import './Icon.css';

export interface IconProps {
  /** "vx vx-close" (see vxIcons.json) or "fa fa-tree". */
  name: string;
  /** For an icon that says something which no text beside it says. */
  label?: string;
  color?: string;
  class?: string;
}

/** Names come from stored lists too, which must not be able to put other classes on the page. */
const isIconClass = (name: string) => /^(vx|fa)(-|$)/.test(name);

/** Takes the colour of the text around it and the size `--icon-size`. */
export function Icon({ name, label, color, class: className }: IconProps) {
  return (
    <i
      class={classNames('voxnik-icon', ...name.split(/\s+/).filter(isIconClass), className)}
      style={color ? { color } : undefined}
      {...(label ? { role: 'img', 'aria-label': label, title: label } : { 'aria-hidden': true })}
    />
  );
}
