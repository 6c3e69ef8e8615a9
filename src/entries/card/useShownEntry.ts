import { useLayoutEffect, useState } from 'preact/hooks';
import type { Entry } from '@/shared/records/entry';
import { CardSources } from './CardSources';

/** The given entry, or a later version that the store has published since it was given. */
export function useShownEntry(given: Entry): Entry {
  const [later, setLater] = useState<{ entry: Entry; given: Entry }>();
  useLayoutEffect(
    () =>
      CardSources()
        .ofList(given.listId)
        .followEntry(given.uuid, entry => setLater({ entry, given })),
    [given],
  );
  return later?.given === given ? later.entry : given;
}
