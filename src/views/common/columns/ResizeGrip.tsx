import { t } from '@/localization/t';
import { RESIZE_GRIP } from './listenForResize';

export interface ColumnWidth {
  /** In px, as is `least`. */
  now: number;
  least: number;
  onChange(width: number): void;
  onEnd(): void;
}

const STEP = 16;
const steps: Record<string, number> = { ArrowLeft: -STEP, ArrowRight: STEP };

/**
 * The right border of a column, by which it is resized with a finger or the arrow keys. For the mouse, the grid itself
 * watches all borders.
 */
export const ResizeGrip = ({ now, least, onChange, onEnd }: ColumnWidth) => (
  <div
    class={RESIZE_GRIP}
    role="separator"
    tabIndex={0}
    aria-label={t('COLUMN_WIDTH')}
    aria-orientation="vertical"
    aria-valuenow={now}
    aria-valuemin={least}
    onKeyDown={event => {
      const step = event.altKey ? undefined : steps[event.key];
      if (!step) return;
      event.preventDefault();
      event.stopPropagation();
      onChange(now + step);
    }}
    onKeyUp={onEnd}
    onBlur={onEnd}
  />
);
