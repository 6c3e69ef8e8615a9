import type { Draft } from '../resources/Data';
import { entryOf } from '../resources/entryOf';
import { asWholeAnswer } from './asWholeAnswer';
import { setHolders } from './createMerges';
import type { Engine } from './Engine';
import { oneAtATime } from './oneAtATime';

type Answered = Promise<(draft: Draft) => void>;

export type ListSets = ReturnType<typeof createListSets>;
export type ListSetName = keyof ReturnType<typeof requests>;

/** The collections of a list that the server only tells whole. */
const requests = ({ rest }: Pick<Engine, 'rest'>) => ({
  async elements(listId: number): Answered {
    const elements = await rest('GET lists/:listAllId/elements', { params: { listAllId: listId } });
    return draft => draft.elements(listId).replace(elements);
  },
  async categorySortOrders(listId: number): Answered {
    const input = { params: { listAllId: listId }, body: {} };
    const sortOrders = await rest('POST lists/:listAllId/category-sort-orders', input);
    return draft => draft.categorySortOrders(listId).replace(sortOrders);
  },
  async views(listId: number): Answered {
    const views = await rest('GET users/me/lists/:listAllId/views', { params: { listAllId: listId } });
    return draft => draft.views(listId).replace(views);
  },
  async filters(listId: number): Answered {
    const filters = await rest('GET users/me/lists/:listAllId/filters', { params: { listAllId: listId } });
    return draft => draft.filters(listId).replace(filters);
  },
  async recurrenceRules(listId: number): Answered {
    const rules = await rest('GET lists/:listAllId/recurrence/rules', { params: { listAllId: listId } });
    return draft => draft.recurrenceRules(listId).replace(rules);
  },
  async listAccesses(listId: number): Answered {
    const answer = await rest('GET lists/:listAllId/accesses', { params: { listAllId: listId } });
    return draft => {
      setHolders(draft, answer);
      draft.listAccesses(listId).replace(answer.accesses);
    };
  },
});

/**
 * Fetches such a set. Two requests for it at once would each make the other's answer count as outdated, and be asked
 * again. So mere readers `join` the one that is under way, and the synchronization asks `afresh` after it.
 */
export function createListSets(
  host: Pick<Engine, 'rest' | 'refresh' | 'write' | 'data' | 'serverData' | 'isListAvailableOffline'>,
) {
  const ask = requests(host);
  const runs = new Map<string, ReturnType<typeof oneAtATime<{ stored: Promise<void> }>>>();

  return (table: ListSetName, listId: number) =>
    entryOf(runs, `${table} ${listId}`, () =>
      oneAtATime(async () => {
        // The screens take a set that a complete copy lacks for an empty one.
        const isKnown = () => host.data[table](listId).isKnown || host.isListAvailableOffline(listId);
        let stored = Promise.resolve();
        await host.refresh(
          [host.serverData[table](listId)],
          () => ask[table](listId),
          async takeIn => void (stored = host.write(takeIn, asWholeAnswer({ isKnown: isKnown() }))),
        );
        return { stored };
      }),
    );
}
