import { t } from '@/localization/t';
import type { PublicUser } from '@/shared/records/user';
import { Button } from '@/ui/buttons/Button';
import { classNames } from '@/ui/classNames';
import type { ToggleProps } from '@/ui/dialogs/useDialogToggle';
import { userDropTarget } from '@/ui/people/userDropTarget';
import './FilterButton.css';

interface Props {
  toggle: ToggleProps;
  /** The name of the filter, if it is a saved one. */
  name?: string;
  /** How many entries pass. */
  info: string | false;
  isActive: boolean;
  isLoading: boolean;
  size?: 'small';
  /** Left out when there is nothing to clear. */
  onClear?(): void;
  /** Called with the person whose picture was dropped on the button. */
  onUser?(user: PublicUser): void;
}

/**
 * Shows how many entries pass, opens the filter and clears it. It stays visible while the filter is docked, because of
 * the number.
 */
export function FilterButton({ toggle, name, info, isActive, isLoading, size, onClear, onUser }: Props) {
  const title = t('FILTERS.FILTERS_POPUP.TITLE');
  const counts = info && (name ? ` (${info})` : info);
  const words = `${name ?? ''}${counts || ''}`;

  function clear({ currentTarget }: { currentTarget: HTMLElement }) {
    (currentTarget.previousElementSibling as HTMLElement).focus();
    onClear?.();
  }

  return (
    <div
      class={classNames('voxnik-filter-button', isActive && 'voxnik-text-filtered', onUser && 'voxnik-user-dnd-target')}
      {...(onUser && userDropTarget(onUser))}
    >
      <Button
        {...toggle}
        hidden={false}
        size={size}
        icon={isLoading ? 'vx vx-spinner fa-spin' : 'vx vx-filter'}
        title={name ? words : title}
        aria-label={words ? `${title}: ${words}` : title}
      >
        {words && (
          <span class="voxnik-button__label">
            {name && <span class="voxnik-filter-button__name voxnik-one-line-ellipsis">{name}</span>}
            {counts}
          </span>
        )}
      </Button>
      {onClear && <Button size={size} icon="vx vx-close" label={t('FILTERS.CLEAR_FILTER')} onClick={clear} />}
    </div>
  );
}
