import type { AllId } from '@/shared/records/base';
import type { Filter } from '@/shared/records/view';
import { isRefusal } from '../../core/engine/savingOnce';
import type { HostContext } from '../../core/HostContext';
import type { Loaders } from '../../core/protocol/loads';
import type { InList } from '../../core/protocol/resources';
import type { Feeds } from '../createFeeds';
import { asAnswer, fromEither, notFound, storeInBackground } from '../fallbacks';
import { loadPreferredView } from './loadPreferredView';
import { loadSetOfList } from './loadSetOfList';

type ListLoaders = Pick<
  Loaders,
  'LIST' | 'VIEWS' | 'LIST_FILTER' | 'LIST_FILTERS' | 'RECURRENCE_RULE' | 'RECURRENCE_RULES'
>;

export function createListLoaders(host: HostContext, feeds: Feeds): ListLoaders {
  const { data, rest } = host;
  const ofList = (listId: number) => ({ params: { listAllId: listId } });

  const loadFilters = ({ listId }: InList) => loadSetOfList(host, 'filters', listId);

  async function askForFilter(listId: number, filterAllId: AllId): Promise<Filter> {
    const params = { listAllId: listId, filterAllId };
    const filter = await rest('GET lists/:listAllId/filters/:filterAllId', { params });
    // Told to all screens, since they may hold a set that lacks this filter.
    storeInBackground(host.write(draft => draft.filters(listId).set(filter)));
    return filter;
  }

  return {
    LIST: {
      load: ({ id }) => data.lists.get(id) ?? rest('GET lists/:listAllId', ofList(id)),
      loadStatistics: ({ id }) => rest('GET lists/:listAllId/statistics', ofList(id)),
      loadFormulaBuildingBlocks: ({ id }) => rest('GET lists/:listAllId/formulaBuildingBlocks', ofList(id)),
      loadCriticalPaths: ({ id }, fields) =>
        rest('GET lists/:listAllId/dependencies/:dependencyElementAllId/dates/:dateElementAllId/critical-paths', {
          params: { ...fields, listAllId: id },
        }),
      loadActivities: feeds.ofList,
    },

    VIEWS: {
      load: ({ listId }) => loadSetOfList(host, 'views', listId),
      loadPreferred: ({ listId }, wish) => loadPreferredView(host, listId, wish),
    },

    LIST_FILTERS: {
      load: loadFilters,
      async loadById({ listId }, { id }) {
        const held = (await loadFilters({ listId })).find(filter => filter.id === id);
        if (held || !host.connection.isOnline()) return held ?? notFound();
        try {
          return await askForFilter(listId, id);
        } catch (error) {
          if (isRefusal(error)) return null;
          throw error;
        }
      },
    },
    LIST_FILTER: {
      async load({ listId, uuid }) {
        const held = () => data.filters(listId).get(uuid);
        if (host.isListAvailableOffline(listId) && held()) return held()!;
        const filter = await askForFilter(listId, uuid);
        return held() ?? filter;
      },
    },

    RECURRENCE_RULES: {
      async load({ listId }) {
        const rules = await loadSetOfList(host, 'recurrenceRules', listId);
        return rules.sort((a, b) => a.id - b.id);
      },
    },
    RECURRENCE_RULE: {
      load({ listId, id }) {
        const rules = data.recurrenceRules(listId);
        const held = () => rules.get(id);
        const copy = () => held() ?? notFound();
        const isProvisional = id < 0;
        if (isProvisional) {
          // The page may not have heard yet that the rule was saved, and so got another id.
          const entry = data.entries(listId).find('provisionalId', id);
          return held() ?? rules.all().find(rule => entry && rule.entryId === entry.id) ?? notFound();
        }
        return fromEither(host.isListAvailableOffline(listId) ? 'copy' : 'server', {
          copy,
          async server() {
            const params = { listAllId: listId, ruleId: id };
            const rule = await rest('GET lists/:listAllId/recurrence/rules/:ruleId', { params });
            storeInBackground(host.write(draft => draft.recurrenceRules(listId).set(rule), asAnswer));
            return held() ?? rule;
          },
        });
      },
    },
  };
}
