import type { ComponentChildren, HTMLAttributes } from 'preact';
import { useRef } from 'preact/hooks';
import { classNames } from '../classNames';
import { Icon } from '../icons/Icon';
import { useArrowNavigation, type ArrowNavigationProps } from './useArrowNavigation';
import { useFolding } from './useFolding';
import './VoxnikUiList.css';

export interface VoxnikUiListSectionProps
  extends ArrowNavigationProps, Omit<HTMLAttributes<HTMLDivElement>, 'class' | 'onSelect' | 'onToggle' | 'ref'> {
  header?: ComponentChildren;
  /** Controls at the header's end. */
  headerRight?: ComponentChildren;
  /** For the header's element, such as a drag group's `handle`. */
  headerAttributes?: Record<string, string>;
  /** The header stays at the top of the scroll area. */
  sticky?: boolean;
  footer?: ComponentChildren;
  /** Given, the section folds: rows and footer exist only while it is open. */
  isOpen?: boolean;
  /** Makes the header the button that folds the section. */
  onToggle?: (isOpen: boolean) => void;
  onboarding?: boolean;
  class?: string;
}

const section = 'voxnik-ui-list__section';

export function VoxnikUiListSection(props: VoxnikUiListSectionProps) {
  const { header, headerRight, headerAttributes, sticky, footer, isOpen, onToggle, onboarding, ...others } = props;
  const { arrowNavigation, onSelect, foundFor, class: className, children, ...rest } = others;
  const root = useRef<HTMLDivElement>(null);
  const body = useRef<HTMLDivElement>(null);
  const hasBody = useFolding(body, isOpen ?? true);
  useArrowNavigation(root, { arrowNavigation, onSelect, foundFor });

  return (
    <div
      ref={root}
      class={classNames(
        section,
        header && `${section}--with-header`,
        footer && `${section}--with-footer`,
        onboarding && `${section}--onboarding`,
        isOpen !== undefined && `${section}--collapsible`,
        className,
      )}
      {...rest}
    >
      {header && (
        <div class={classNames(`${section}__header`, sticky && `${section}__header--sticky`)} {...headerAttributes}>
          <div class={`${section}__heading`} role="heading" aria-level={3}>
            {onToggle ? (
              <button type="button" aria-expanded={isOpen} onClick={() => onToggle(!isOpen)}>
                <span class="voxnik-one-line-ellipsis">{header}</span>
                <Icon name="vx vx-arrow-open" class={`${section}__arrow`} />
              </button>
            ) : (
              header
            )}
          </div>
          {headerRight}
        </div>
      )}
      {hasBody && (
        <div ref={body} class={`${section}__body`} inert={isOpen === false}>
          <div class="voxnik-ui-list__rows">{children}</div>
          {footer && <div class={`${section}__footer`}>{footer}</div>}
        </div>
      )}
    </div>
  );
}
