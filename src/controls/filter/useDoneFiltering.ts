import { useDialog } from '@/ui/dialogs/useDialog';

/** The effect of Enter in the input of a term: it closes the dialog around it, unless that is docked. */
export function useDoneFiltering(): () => void {
  const dialog = useDialog();
  return () => void (dialog?.docked$.getValue() || dialog?.submit('submitShortcut'));
}
