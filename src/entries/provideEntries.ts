import type { Scope } from '@/shell/Scope';
import { EntryViews, GlobalSearchService } from '@/shell/services';
import { registerMenuRow } from '@/ui/menus/menuRows';
import { CardSources, createCardSources } from './card/CardSources';
import { VoxnikBadge } from './card/VoxnikBadge';
import { createGlobalSearchService } from './search/createGlobalSearchService';
import { GlobalSearchDialog } from './search/searchDialog';

export function provideEntries(scope: Scope): void {
  CardSources.provide(() => createCardSources(scope));
  EntryViews.provide(() => ({ Card: VoxnikBadge, SearchDialog: () => GlobalSearchDialog({ resolveWithEntry: true }) }));
  GlobalSearchService.provide(createGlobalSearchService);
  registerMenuRow('search', () => GlobalSearchService().createDialog());
}
