import type { Scope } from '@/shell/Scope';
import { loader } from '@/shell/loader';
import { DateDialogs, GlobalSearchService } from '@/shell/services';
import { lazyDialog } from '@/ui/dialogs/lazyDialog';
import { registerMenuRow } from '@/ui/menus/menuRows';
import { CardSources, createCardSources } from './card/CardSources';
import { createGlobalSearchService } from './search/createGlobalSearchService';

const DateEditDialog = lazyDialog(
  loader(() => import('@/controls/dates/DateEditDialog')),
  module => module.DateEditDialog,
);

export function provideEntries(scope: Scope): void {
  CardSources.provide(() => createCardSources(scope));
  DateDialogs.provide(() => ({ DateEditDialog }));
  GlobalSearchService.provide(createGlobalSearchService);
  registerMenuRow('search', () => GlobalSearchService().createDialog());
}
