import { entryNameOf } from '@/localization/entryNameOf';
import { joinWords } from '@/localization/joinWords';
import { t } from '@/localization/t';
import { withCount } from '@/localization/withCount';
import { compileFilter } from '@/shared/filters/compileFilter';
import type { Entry } from '@/shared/records/entry';
import { shorten } from '@/shared/text/shorten';
import { AuthenticationService, CollectionService, ToastService } from '@/shell/services';
import type { Toast } from '@/ui/toasts/Toast';
import { FilterDialogService } from '../filter/FilterDialogService';

const TIME_TO_READ = 8000;
const MOST_NAMES = 3;

let shown: { toast: Toast; names: string[] } | undefined;

/**
 * Tells which of the new entries the open list's filter hides. While the message is on the screen, further entries are
 * added to it.
 */
export function tellOfHiddenEntries(entries: readonly Entry[]): void {
  const openList = CollectionService();
  const [list, filter] = [openList.getList(), openList.getFilter()];
  const matches = compileFilter(filter?.buildFilterCriteria(), {
    listElements: openList.getElements(),
    currentUser: AuthenticationService().currentUser$.getValue(),
  });
  const hidden = entries.filter(entry => entry.listId === list?.id && !matches(entry));
  if (!list || hidden.length === 0) return;

  if (!shown || shown.toast.isDismissed) {
    const toast = ToastService().create({
      title: t('FILTERS.HIDES_ADDED'),
      showCustomButton: true,
      customButtonText: t('FILTERS.CLEAR_FILTER'),
      onCustomButtonClicked: () => openList.setFilter(FilterDialogService.createDefaultFilter()),
    });
    shown = { toast, names: [] };
  }
  const { toast, names } = shown;
  names.push(...hidden.map(entry => shorten(entry.displayString)));
  const message =
    names.length > MOST_NAMES ? withCount(names.length, entryNameOf({ list, plural: true })) : joinWords(names);
  toast.update({ message });
  toast.setToastTimeout(TIME_TO_READ);
}
