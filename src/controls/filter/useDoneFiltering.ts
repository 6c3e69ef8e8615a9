import { useDialog } from '@/ui/dialogs/useDialog';

/** What Enter does in a term's field: it closes the dialog around it, but no docked panel. */
export function useDoneFiltering(): () => void {
  const dialog = useDialog();
  return () => void (dialog?.docked$.getValue() || dialog?.submit('submitShortcut'));
}
