import { t } from '@/localization/t';
import { Button } from '@/ui/buttons/Button';
import { Icon } from '@/ui/icons/Icon';
import './outlineMarks.css';

interface ToggleProps {
  hasChildren: boolean;
  isCollapsed: boolean;
  onToggle(): void;
}

/** The toggle before a card. For entries without children its space stays empty, so that all cards line up. */
export function OutlineToggle({ hasChildren, isCollapsed, onToggle }: ToggleProps) {
  if (!hasChildren) return <span class="voxnik-subentry-toggle" />;
  function onClick(event: MouseEvent) {
    event.preventDefault();
    onToggle();
  }
  return (
    <Button
      class="voxnik-subentry-toggle"
      icon={isCollapsed ? 'vx vx-scroll-right' : 'vx vx-arrow-open'}
      label={t(isCollapsed ? 'CONTROLS.SUBENTRIES.SHOW_CHILDREN' : 'CONTROLS.SUBENTRIES.HIDE_CHILDREN')}
      onClick={onClick}
    />
  );
}

/** Shows how many levels deeper a row lies than it can be indented. */
export const ExcessDepth = ({ levels }: { levels: number }) =>
  levels > 0 ? (
    <span class="voxnik-max-visual-depth-exceeded-indicator" title={`+${levels}`}>
      <Icon name="vx vx-max" />
    </span>
  ) : null;
