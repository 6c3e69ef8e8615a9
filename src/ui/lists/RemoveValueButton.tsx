import { Button } from '../buttons/Button';
import { reportDialogFailure } from '../dialogs/reportDialogFailure';

interface Props {
  label: string;
  remove(): Promise<unknown>;
  /** Removing the value removes the whole row. */
  takesRowAlong?: boolean;
}

/**
 * The cross at a row's end. It disappears with what it removes, so it first moves the focus to its row, or to the one
 * above.
 */
export function RemoveValueButton({ label, remove, takesRowAlong }: Props) {
  function onClick({ currentTarget }: MouseEvent) {
    const row = (currentTarget as Element).closest('.voxnik-ui-list__row');
    (takesRowAlong ? row?.previousElementSibling : row)?.querySelector('button')?.focus({ preventScroll: true });
    remove().catch(reportDialogFailure);
  }
  return <Button size="small" icon="vx vx-close" label={label} onClick={onClick} />;
}
