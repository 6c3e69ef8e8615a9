import { expect, test } from 'vitest';
import { embeddingOf } from './embeddingOf';

test('an address hides and docks only what may be embedded, in its own order', () => {
  const { hidden, dockSettings } = embeddingOf({
    hide: 'listName,foo,,views',
    dockLeft: 'listViews,filters,entryDetails',
  });
  expect(hidden).toEqual(['views', 'listName']);
  expect(dockSettings).toMatchObject({
    listViews: { dockMode: 'innerLeft', sortOrder: 0, isOpen: true },
    filters: { dockMode: 'innerLeft', sortOrder: 1, isOpen: true },
    wikiNavigation: { dockMode: 'none', isOpen: false },
  });
  expect(dockSettings).not.toHaveProperty('entryDetails');
  expect(embeddingOf({}).hidden).toBeUndefined();
});
