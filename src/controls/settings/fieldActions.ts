/*
 * Actions on a saved field. Each does nothing where the rules forbid it, and rejects with `DialogClosed` when the
 * person declines.
 */
import { t } from '@/localization/t';
import { reasonNotToBePrimary, reasonNotToDelete } from '@/shared/fields/fieldRules';
import type { Element } from '@/shared/records/element';
import type { List } from '@/shared/records/list';
import { ToastService, VoxnikConfirmService, VoxnikStore } from '@/shell/services';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';
import { CopyElementDialog } from './CopyElementDialog';

export async function deleteField(list: List, field: Element): Promise<void> {
  if (reasonNotToDelete(list, field)) return;
  await VoxnikConfirmService().confirmDeleteElement(field);
  await dispatchAndExplain(VoxnikStore().element(field).deprecate());
}

export async function makePrimary(field: Element): Promise<void> {
  if (!reasonNotToBePrimary(field)) await dispatchAndExplain(VoxnikStore().element(field).setAsPrimary());
}

export async function duplicateField(field: Element): Promise<void> {
  const options = await CopyElementDialog(field).open();
  const copying = dispatchAndExplain(VoxnikStore().element(field).copy(options));
  await ToastService().createSpinner(copying, { title: t('LIST_ELEMENTS.COPYING_ELEMENT') });
}
