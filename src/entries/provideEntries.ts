import type { Scope } from '@/shell/Scope';
import { GlobalSearchService } from '@/shell/services';
import { registerMenuRow } from '@/ui/menus/menuRows';
import { CardSources, createCardSources } from './card/CardSources';
import { createGlobalSearchService } from './search/createGlobalSearchService';

export function provideEntries(scope: Scope): void {
  CardSources.provide(() => createCardSources(scope));
  GlobalSearchService.provide(createGlobalSearchService);
  registerMenuRow('search', () => GlobalSearchService().createDialog());
}
