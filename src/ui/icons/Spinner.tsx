import { Icon } from './Icon';

export interface SpinnerProps {
  /** What is being waited for, where no text beside the spinner says it. */
  label?: string;
  /** Larger, in the middle of the room that the awaited content will take. */
  block?: boolean;
}

export function Spinner({ label, block }: SpinnerProps) {
  const icon = <Icon name="vx vx-spinner fa-spin" class="voxnik-ui-spinner" label={label} />;
  return block ? <div class="voxnik-ui-spinner-block">{icon}</div> : icon;
}

/** Comes over the room of a screen's content, and only when the wait is long enough to be noticed. */
export const LateSpinner = () => (
  <div class="voxnik-ui-late-spinner">
    <Spinner block />
  </div>
);
