/*
 * Collects shared text and files in two observables and opens the quick-add dialog on them. The
 * dialog gets the observables themselves, so a later share reaches it while it is open.
 */
import { uniqBy } from 'es-toolkit';
import { GlobalAddEntryDialog } from '@/collection/quickAdd/quickAddDialog';
import type { PickedFile } from '@/collection/quickAdd/QuickAddOptions';
import { phoneShell, type SharedItem } from '@/platform/phone/PhoneShell';
import { ObservableValue } from '@/shell/ObservableValue';
import { GlobalAddEntryService } from '@/shell/services';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { whenUserHasArrived } from './whenUserHasArrived';

/** What other apps share becomes a new task. More of it joins the dialog that is open already. */
export function receiveShares(): void {
  const text$ = new ObservableValue('');
  const files$ = new ObservableValue<PickedFile[]>([]);
  let isOpen = false;

  async function openDialog() {
    await whenUserHasArrived();
    // Checked after the wait: two shares may wait for the user together, and the second must find
    // the dialog of the first.
    if (isOpen) return;
    isOpen = true;
    try {
      await GlobalAddEntryService().openEntry(await GlobalAddEntryDialog({ text$, files$ }).open());
    } finally {
      // Runs after a failure too, so the next share starts empty.
      isOpen = false;
      text$.setValue('');
      files$.setValue([]);
    }
  }

  phoneShell().on?.('share', (items: SharedItem[]) => {
    const text = items.find(item => item.text)?.text;
    // "a" followed by "b" becomes two lines; the filter avoids a blank line before the first text.
    if (text) text$.setValue([text$.getValue(), text].filter(Boolean).join('\n'));
    const files = items.flatMap(({ uri, name: fileName = '', type: mimetype = '' }) =>
      uri ? [{ uri, fileName, mimetype }] : [],
    );
    // A file shared twice is kept once, by its `uri`.
    files$.setValue(uniqBy([...files$.getValue(), ...files], ({ uri }) => uri));
    openDialog().catch(reportDialogFailure);
  });
}
