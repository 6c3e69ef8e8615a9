import type { ComponentChildren, HTMLAttributes } from 'preact';
import { useContext } from 'preact/hooks';
import { touchFeedback } from '@/shell/input/showTouchFeedback';
import { linkProps } from '@/shell/components/Link';
import { classNames } from '../classNames';
import { Icon } from '../icons/Icon';
import { IsInMenu } from './IsInMenu';
import './VoxnikUiListRow.css';

type Tone = 'information' | 'success' | 'warning' | 'error';

export interface VoxnikUiListRowProps extends Omit<HTMLAttributes<HTMLElement>, 'class' | 'title' | 'onClick'> {
  title?: ComponentChildren;
  superTitle?: ComponentChildren;
  subTitle?: ComponentChildren;
  subTitleKind?: Tone;
  /** Cells of equal width, in place of the title or beside it. */
  columns?: ComponentChildren[];
  icon?: string;
  iconColor?: string;
  left?: ComponentChildren;
  right?: ComponentChildren;
  /** With a mouse, `right` shows only while the row is pointed at or holds the focus. */
  rightOnHover?: boolean;
  /** `right` lies over the row's end and takes no room. */
  rightAbsolute?: boolean;
  /** A `VoxnikUiSwipeMenu`: the row slides aside under a finger. */
  swipe?: ComponentChildren;
  /** A chevron: the row opens something. */
  disclosure?: boolean;
  /** The row is one of several choices; true shows the check mark. */
  checked?: boolean;
  /** The row stands for what is on the screen now. */
  current?: boolean;
  kind?: 'action' | 'destructive-action' | 'selectable' | Tone;
  align?: 'top' | 'center';
  /** The title wraps instead of being cut. */
  multiline?: boolean;
  containsBadges?: boolean;
  /** Only a look and a spoken state: the click still arrives, so that the owner can say why nothing happens. */
  disabled?: boolean;
  /** As a `label`, the whole row works the field or switch inside it. */
  tag?: 'div' | 'label';
  href?: string;
  target?: '_blank' | '_self';
  tooltip?: string;
  /** Not called for clicks on other controls in the row. */
  onClick?(event: MouseEvent): void;
  class?: string;
}

const row = 'voxnik-ui-list__row';

const kindClasses = {
  action: 'color-primary',
  'destructive-action': 'color-danger',
  information: 'information',
  success: 'color-secondary',
  warning: 'color-warning',
  error: 'color-danger',
};

const controls = 'a[href], button, input, select, textarea, label, [contenteditable], [role=slider]';

function isOnOtherControl({ target, currentTarget }: MouseEvent & { currentTarget: HTMLElement }) {
  const control = (target as Element).closest(controls);
  return !!control && control !== currentTarget && currentTarget.contains(control) && !control.matches(`.${row}__main`);
}

/** `role`, `tabIndex` and `aria-…` describe what the row does, so they go to its button or link. */
function splitAttributes(attributes: object) {
  const ofControl: Record<string, unknown> = {};
  const ofRow: Record<string, unknown> = {};
  for (const [name, value] of Object.entries(attributes))
    (/^(aria-|role$|tabIndex$)/.test(name) ? ofControl : ofRow)[name] = value;
  return { ofControl, ofRow };
}

/**
 * The one row of menus, lists, settings and details. With `onClick` or `href` its title is a button or link that is
 * stretched over the row; other controls lie above it.
 */
export function VoxnikUiListRow(props: VoxnikUiListRowProps) {
  const { title, superTitle, subTitle, subTitleKind, columns, icon, iconColor, left, right, ...notParts } = props;
  const { rightOnHover, rightAbsolute, disclosure, checked, current, kind, align, ...notLook } = notParts;
  const { multiline, containsBadges, disabled, tag = 'div', href, target, tooltip, onClick, ...others } = notLook;
  const { class: className, swipe, children, ...attributes } = others;

  const Row = tag as 'div';
  const Main = (href ? 'a' : onClick ? 'button' : 'div') as 'div';
  const isControl = !!(href || onClick);
  if (useContext(IsInMenu) && isControl) attributes.role ??= checked === undefined ? 'menuitem' : 'menuitemradio';
  const { ofControl, ofRow } = isControl ? splitAttributes(attributes) : { ofControl: {}, ofRow: attributes };
  const control = isControl && {
    ...(href ? linkProps(href, { target, onClick }) : { type: 'button' }),
    [attributes.role ? 'aria-checked' : 'aria-pressed']: href || attributes.role === 'option' ? undefined : checked,
    'aria-current': current || undefined,
    'aria-disabled': disabled || undefined,
    ...ofControl,
  };
  const isSelectable = isControl || kind === 'selectable' || kind?.endsWith('action');
  const hasLeft = !!(icon || left);
  const hasRight = !!right || right === 0;

  return (
    <Row
      class={classNames(
        row,
        isSelectable && `${row}--selectable`,
        kind && kind !== 'selectable' && `${row}--${kindClasses[kind]}`,
        align && `${row}--align-${align}`,
        current && `${row}--current`,
        disabled && `${row}--disabled`,
        multiline && `${row}--multiline`,
        superTitle && `${row}--has-super-title`,
        subTitle && `${row}--has-sub-title`,
        hasLeft && `${row}--has-left`,
        hasRight && `${row}--has-right`,
        hasRight && rightAbsolute && `${row}--has-absolute-positioned-content`,
        className,
      )}
      title={tooltip}
      onClick={onClick && !href ? event => isOnOtherControl(event) || onClick(event) : undefined}
      {...(isSelectable && touchFeedback(100))}
      {...(ofRow as object)}
    >
      {hasLeft && (
        <div class={`${row}__left`}>
          {icon && <Icon name={icon} color={iconColor} />}
          {left}
        </div>
      )}
      <div class={`${row}__center-and-right`}>
        {title !== undefined && (
          <Main class={`${row}__main`} {...control}>
            {superTitle && <span class={`${row}__super-title`}>{superTitle}</span>}
            <span class={classNames(`${row}__title`, containsBadges && `${row}__title--badge-container`)}>{title}</span>
            {subTitle && (
              <span
                class={classNames(
                  `${row}__sub-title`,
                  subTitleKind && `${row}__sub-title--${kindClasses[subTitleKind]}`,
                )}
              >
                {subTitle}
              </span>
            )}
          </Main>
        )}
        {columns && (
          <div class={`${row}__main ${row}__main--columns`}>
            {columns.map((column, index) => (
              <div key={index} class={`${row}__column`}>
                {column}
              </div>
            ))}
          </div>
        )}
        {hasRight && (
          <div
            class={classNames(
              `${row}__right`,
              rightOnHover && `${row}__right--show-on-hover`,
              rightAbsolute && `${row}__right--absolute-position`,
            )}
          >
            {right}
          </div>
        )}
        {checked && <Icon name="vx vx-check-ios" class="voxnik-ui-selection-indicator" />}
        {disclosure && <Icon name="vx vx-scroll-right" class="voxnik-ui-disclosure-indicator" />}
      </div>
      {children}
      {swipe}
    </Row>
  );
}
