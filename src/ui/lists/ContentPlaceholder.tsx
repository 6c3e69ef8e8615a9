import type { ComponentChildren } from 'preact';
import { Icon } from '../icons/Icon';
import './ContentPlaceholder.css';

export interface ContentPlaceholderProps {
  icon?: string;
  title: ComponentChildren;
  /** What to do about it: a sentence, a button. */
  children?: ComponentChildren;
}

/** Stands where a list has nothing to show. */
export function ContentPlaceholder({ icon, title, children }: ContentPlaceholderProps) {
  return (
    <div class="voxnik-ui-content-placeholder">
      {icon && (
        <span class="voxnik-ui-content-placeholder__icon">
          <Icon name={icon} />
        </span>
      )}
      <p class="voxnik-ui-content-placeholder__title">{title}</p>
      {children}
    </div>
  );
}
