import { t } from '@/localization/t';
import { textTables$ } from '@/localization/textTables';
import type { Scope } from '@/shell/Scope';

/** What paper shows in place of a screen stands in `index.html`, in English. */
export function translatePrintWarning(scope: Scope): void {
  const warning = document.querySelector('.voxnik-print-warning');
  scope.add(textTables$.stream(() => warning?.replaceChildren(t('PRINT_WARNING'))));
}
