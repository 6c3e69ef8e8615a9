import { t } from '@/localization/t';
import { Button } from '../buttons/Button';

/** Empties a field without taking the focus from it. */
export function ClearButton({ onClick }: { onClick: () => void }) {
  return (
    <Button
      size="small"
      icon="vx vx-close"
      class="voxnik-ui-clear-button"
      label={t('BUTTONS.CLEAR')}
      onMouseDown={event => event.preventDefault()}
      onClick={onClick}
    />
  );
}
