import { onTestFinished } from 'vitest';
import { Selections } from '@/collection/state/Selections';
import { signInWith } from '@/localization/testing/signInWith';
import type { Element } from '@/shared/records/element';
import type { List } from '@/shared/records/list';
import type { RoleId } from '@/shared/constants/roles';
import { ObservableValue } from '@/shell/ObservableValue';
import { Scope } from '@/shell/Scope';
import * as services from '@/shell/services';
import { CardSources, createCardSources } from '../CardSources';

interface Place {
  list: List;
  elements: Element[];
  roleId: RoleId;
  /** More of the store and the router, or others of their members. */
  store?: object;
  router?: object;
}

/** Provides all services that the cards of a list need, with a store that publishes no changes. */
export function provideCardServices({ list, elements, roleId, store, router }: Place): void {
  const quiet = () => () => {};
  const quietStore = {
    accesses: () => ({ load: async () => [{ resourceType: 'List', resourceId: list.id, roleId }], subscribe: quiet }),
    accessToken: () => ({ subscribe: quiet }),
    elements: () => ({ load: async () => elements, subscribe: quiet }),
    entries: () => ({ subscribe: quiet }),
    isActionQueuedFor: () => false,
    isOnline: () => true,
    onQueueChange: quiet,
    onConnectionChanged: quiet,
  };
  const scope = new Scope();
  onTestFinished(() => scope.destroy());
  signInWith({});
  services.VoxnikStore.provide(() => ({ ...quietStore, ...store }) as never);
  services.RouterService.provide(
    () => ({ params: () => ({}), stateName: () => 'home', href: () => '/', ...router }) as never,
  );
  services.CollectionService.provide(() => ({ getFilter: () => null, getList: () => null }) as never);
  services.CollectionServiceSelectedEntries.provide(() => new Selections(() => 2));
  services.NotificationService.provide(() => ({ getNewNotificationsCount: () => 0 }) as never);
  services.ReminderService.provide(() => ({ getReminders: () => [] }) as never);
  services.VoxnikUserTagsService.provide(() => ({ isEnabled$: new ObservableValue(false) }) as never);
  CardSources.provide(() => createCardSources(scope));
}
