import type { TodosStatistics } from '@/sdk/core/protocol/todosAnswers';
import { localStore } from '@/shell/device/storage';

const KEY = 'voxnik-last-counts';

/** The counts that this device showed last, so that the navigation begins with the smart lists that it had. */
export const lastCounts = {
  read(): TodosStatistics {
    const { byListId, byViewType } = Object(localStore.getJson(KEY)) as Partial<TodosStatistics>;
    return { byListId: Object(byListId), byViewType: Object(byViewType) };
  },
  write: (counts: TodosStatistics) => localStore.setJson(KEY, counts),
  forget: () => localStore.removeItem(KEY),
};
