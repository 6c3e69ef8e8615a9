import { useLayoutEffect } from 'preact/hooks';
import type { Entry } from '@/shared/records/entry';
import { useDialogToggle } from '@/ui/dialogs/useDialogToggle';
import { SelectReferenceDialog } from './SelectReferenceDialog';

interface Options {
  params(): Parameters<typeof SelectReferenceDialog>[0];
  onResult(entry: Entry): unknown;
  containerKey: string | undefined;
  disabled: boolean;
  /** The picker opens by itself when this becomes true. */
  opensNow?: boolean;
}

/** The props of the element that opens the entry picker. */
export function useEntryPicker({ params, opensNow, ...options }: Options) {
  const toggle = useDialogToggle({
    ...options,
    mode: 'dropdown',
    modeOnMobilePhone: 'modal',
    open: () => SelectReferenceDialog(params()),
  });
  useLayoutEffect(() => void (opensNow && toggle.open()), [opensNow]);
  return toggle.props;
}
