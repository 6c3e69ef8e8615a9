import type { ApplicationEvent } from '../protocol/applicationEvents';
import type { Changes, ResourceChangedEvent } from '../protocol/events';

type Kind = 'added' | 'changed' | 'removed';

function perKind<T>(changes: Changes<T>, make: (kind: Kind, records: T) => ApplicationEvent): ApplicationEvent[] {
  return (['added', 'changed', 'removed'] as const).flatMap(kind => {
    const records = changes[kind];
    return records && !(Array.isArray(records) && records.length === 0) ? [make(kind, records)] : [];
  });
}

/** What a change says on the root event bus, in the order added, changed, reordered, removed. */
export function applicationEventsOf(event: ResourceChangedEvent): ApplicationEvent[] {
  switch (event.resource) {
    case 'LIST_ENTRIES':
      return perKind(event.changes, (kind, entries) =>
        kind === 'changed'
          ? ['voxnik-collection-listentries-changed', entries, event.changes.user, event.changes.former]
          : [`voxnik-collection-listentries-${kind}`, entries, event.changes.user],
      );
    case 'LIST_ELEMENTS':
      return perKind(event.changes, (kind, elements) => [`voxnik-list-elements-${kind}`, elements, event.changes.user]);
    case 'ACTIVITIES':
      if (event.changes.reloadNeeded) return [['voxnik-activities-outdated']];
      return perKind(event.changes, (kind, activities) => [`voxnik-activities-${kind}`, activities]);
    case 'VIEWS':
      return perKind(event.changes, (kind, views) => [`voxnik-list-views-${kind}`, views]);
    case 'WORKSPACE':
      return perKind(event.changes, (kind, workspace) => [`voxnik-workspace-${kind}`, workspace]);
    case 'USER':
      return [['voxnik-user-changed', event.changes.changed]];
    case 'LIST': {
      const { reordered, removed, sortData, user } = event.changes;
      const events = perKind(event.changes, (kind, list) => [`voxnik-list-${kind}`, { list, user }]);
      if (!reordered) return events;
      const change = { list: reordered, beforeAnchorId: sortData?.beforeAnchorId, user };
      return events.toSpliced(removed ? -1 : events.length, 0, ['voxnik-list-changed', change]);
    }
    default:
      return [];
  }
}
