import type { ComponentChildren } from 'preact';
import { t } from '@/localization/t';
import { Button } from '@/ui/buttons/Button';
import { classNames } from '@/ui/classNames';
import type { DialogOpener } from '@/ui/dialogs/createDialog';
import { useDialogToggle } from '@/ui/dialogs/useDialogToggle';
import './viewControls.css';

interface Props {
  dockableAs: string;
  open(): DialogOpener;
  /** Given while something is chosen. */
  onClear?(): void;
  disabled?: boolean;
  /** What is chosen. */
  children: ComponentChildren;
}

/** The button in the bar that names a personal view's choice, opens the dialog for it, and clears it. */
export function UserViewFilter({ dockableAs, open, onClear, disabled, children }: Props) {
  const { props: toggle } = useDialogToggle({ mode: 'dropdown', dockableAs, preferredDockMode: 'innerLeft', open });

  function clear({ currentTarget }: { currentTarget: HTMLElement }) {
    (currentTarget.previousElementSibling as HTMLElement).focus();
    onClear?.();
  }

  return (
    <div class={classNames('voxnik-user-view-filter', onClear && 'voxnik-user-view-filter--active')}>
      <Button {...toggle} icon="vx vx-filter" disabled={disabled}>
        <span class="voxnik-one-line-ellipsis">{children}</span>
      </Button>
      {onClear && !toggle.hidden && <Button icon="vx vx-close" label={t('FILTERS.CLEAR_FILTER')} onClick={clear} />}
    </div>
  );
}
