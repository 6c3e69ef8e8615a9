import type { Engine } from './Engine';

type Catalogue = Parameters<Engine['ensureCatalogue']>[0];

/** The field types and the backgrounds: fetched once in a host's life, and again after a failure or a change. */
export function createCatalogues({ rest, write, serverData }: Pick<Engine, 'rest' | 'write' | 'serverData'>) {
  // They are the same for everybody, and must also come with a token that has expired.
  const asGuest = { headers: { authorization: '' } };
  const fetchers = {
    async elementcategories() {
      const categories = await rest('GET elementcategories', asGuest);
      await write(draft => draft.elementcategories.replace(categories));
    },
    async backgrounds() {
      const backgrounds = await rest('GET backgrounds', asGuest);
      await write(draft => {
        // The user's own pictures are held beside the catalogue's.
        const own = draft.backgrounds.all().filter(background => background.targetId != null);
        draft.backgrounds.replace([...backgrounds, ...own]);
      });
    },
  };
  let fetched: Partial<Record<Catalogue, Promise<void>>> = {};

  function fetchOnce(name: Catalogue): Promise<void> {
    const own = fetched;
    return (own[name] ??= fetchers[name]().catch((error: unknown) => {
      delete own[name];
      throw error;
    }));
  }

  return {
    ensure: async (name: Catalogue) => (serverData[name].isKnown ? undefined : fetchOnce(name)),
    refreshOnce: () => Promise.allSettled([fetchOnce('elementcategories'), fetchOnce('backgrounds')]),
    renewBackgrounds() {
      delete fetched.backgrounds;
      return fetchOnce('backgrounds');
    },
    /** To be called when the data has been cleared: the catalogues are fetched again when they are next wanted. */
    refreshLater: () => void (fetched = {}),
  };
}
