import { pick } from 'es-toolkit';
import { newestOnly } from '@/shared/newestOnly';
import type { View } from '@/shared/records/view';
import type { TypedText } from '@/shared/text/TypedText';
import type { Subscribe } from '../facade/Subscriptions';
import type { Changes } from '../protocol/events';
import type { ByUuidInList, InList } from '../protocol/resources';
import { builders } from './builders';
import { changedRecord } from './changedRecord';
import { updateBuilder } from './edits';
import type { Reads } from './Reads';

function withChanges(views: View[], { added = [], changed = [], removed = [] }: Changes<View[]>): View[] {
  const arrived = [...added, ...changed];
  const replaced = new Set([...arrived, ...removed].map(view => view.uuid));
  return [...arrived, ...views.filter(view => !replaced.has(view.uuid))]
    .filter(view => !view.deprecated_at)
    .sort((a, b) => a.sortOrder - b.sortOrder);
}

/** All views, once they are loaded and after every change. Until then a change starts the load again. */
function streamViews(load: () => Promise<View[]>, subscribe: Subscribe<Changes<View[]>>): Subscribe<View[]> {
  return observer => {
    const begin = newestOnly();
    let views: View[] | undefined;

    function loadAll() {
      const isNewest = begin();
      load()
        .then(loaded => isNewest() && observer((views = loaded)))
        .catch(console.error);
    }

    const end = subscribe(changes => (views ? observer((views = withChanges(views, changes))) : loadAll()));
    loadAll();
    return () => {
      begin();
      end();
    };
  };
}

/** Views and saved filters. */
export function viewObjects({ loaders, makeSubscribe }: Reads) {
  const userViews = {
    ...loaders('USER_VIEWS', {}, 'load', 'loadPreferred'),
    subscribe: makeSubscribe('USER_VIEWS', {}, event => event.changes),
  };

  function listViews({ listId }: InList) {
    const { load, loadPreferred } = loaders('VIEWS', { listId }, 'load', 'loadPreferred');
    const subscribe = makeSubscribe('VIEWS', { listId }, event => event.changes);
    const stream = streamViews(load, subscribe);
    return { load, loadPreferred, subscribe, stream, ...builders({ listId }, { reorder: 'REORDER_LIST_VIEW' }) };
  }

  return {
    listViews,
    listView({ listId, uuid }: ByUuidInList) {
      const update = updateBuilder('UPDATE_LIST_VIEW', { listId, uuid }, 'settings');
      return {
        subscribe: makeSubscribe('VIEWS', { listId }, event => changedRecord(event.changes, uuid)),
        update,
        /** The text of a wiki's home page. Only what has changed since `from` is changed. */
        updateText: ({ text, textType }: TypedText, from: TypedText) =>
          update(
            { settings: { mainTextData: { text, textType } } },
            { from: { settings: { mainTextData: pick(from, ['text', 'textType']) } } },
          ),
        ...builders(
          { listId, uuid },
          {
            create: 'CREATE_LIST_VIEW',
            deprecate: 'DEPRECATE_LIST_VIEW',
            migrateMindmap: 'MIGRATE_MINDMAP_VIEW',
          },
        ),
      };
    },
    userViews: () => userViews,
    userView: ({ uuid }: { uuid: string }) => ({
      subscribe: makeSubscribe('USER_VIEWS', {}, event => changedRecord(event.changes, uuid)),
      update: updateBuilder('UPDATE_USER_VIEW', { uuid }, 'settings'),
    }),
    listFilters: ({ listId }: InList) => ({
      ...loaders('LIST_FILTERS', { listId }, 'load', 'loadById'),
      subscribe: makeSubscribe('LIST_FILTERS', { listId }, event => event.changes),
    }),
    listFilter: ({ listId, uuid }: ByUuidInList) => ({
      ...loaders('LIST_FILTER', { listId, uuid }, 'load'),
      subscribe: makeSubscribe('LIST_FILTERS', { listId }, event => changedRecord(event.changes, uuid)),
      ...builders(
        { listId, uuid },
        { create: 'CREATE_LIST_FILTER', update: 'UPDATE_LIST_FILTER', deprecate: 'DEPRECATE_LIST_FILTER' },
      ),
    }),
  };
}
