export const dockModes = ['outerRight', 'innerRight', 'innerLeft', 'outerLeft'] as const;

export type DockMode = (typeof dockModes)[number];

export interface DockSettings {
  dockMode: DockMode | 'none';
  /** The place among the panels of the same dock, 0 first. */
  sortOrder: number;
  isOpen?: boolean;
}

export type DockSettingsByKey = Readonly<Record<string, Partial<DockSettings> | undefined>>;

const besideTheView = { dockMode: 'innerLeft', isOpen: true, sortOrder: 0 } as const;

export const builtInDockSettings: DockSettingsByKey = {
  entryDetails: { dockMode: 'outerRight', isOpen: false, sortOrder: 0 },
  navigationPanel: { dockMode: 'outerLeft', isOpen: false, sortOrder: 0 },
  userTagsFilter: besideTheView,
  userAssignmentsFilter: besideTheView,
  mindmapUnconnectedEntries: besideTheView,
  calendarUndatedEntries: besideTheView,
  userCalendarSources: { dockMode: 'innerLeft', isOpen: true },
  hierarchyUnconnectedEntries: besideTheView,
  wikiNavigation: besideTheView,
};

export const defaultDockWidths: Record<DockMode, number> = {
  outerRight: 400,
  outerLeft: 280,
  innerLeft: 280,
  innerRight: 280,
};

export const isInnerDock = (dockMode: DockSettings['dockMode']) => dockMode.startsWith('inner');

/** The keys of a dock in their order, closed panels included. */
export function keysInDock(settings: DockSettingsByKey, dockMode: DockSettings['dockMode']): string[] {
  const placeOf = (key: string) => settings[key]?.sortOrder ?? Number.MAX_SAFE_INTEGER;
  return Object.keys(settings)
    .filter(key => settings[key]?.dockMode === dockMode)
    .sort((a, b) => placeOf(a) - placeOf(b));
}

export type DockChange = Partial<DockSettings> & { key: string };

/** What the change does not name stays as it is. Naming a dock or a place numbers that dock's panels anew. */
export function withDockChange(settings: DockSettingsByKey, { key, ...change }: DockChange): DockSettingsByKey {
  const stored = settings[key];
  const dockMode = change.dockMode ?? stored?.dockMode ?? 'none';
  const changed = { ...settings, [key]: { ...stored, dockMode, isOpen: change.isOpen ?? stored?.isOpen ?? true } };
  if (dockMode === 'none' || (change.dockMode === undefined && change.sortOrder === undefined)) return changed;

  const keys = keysInDock(settings, dockMode).filter(other => other !== key);
  keys.splice(change.sortOrder ?? stored?.sortOrder ?? keys.length, 0, key);
  return { ...changed, ...Object.fromEntries(keys.map((each, sortOrder) => [each, { ...changed[each], sortOrder }])) };
}

const entriesOf = (value: unknown): [string, unknown][] =>
  typeof value === 'object' && value !== null ? Object.entries(value) : [];

/** The well-formed part of what was stored. */
export function readDockSettings(stored: unknown): DockSettingsByKey {
  return Object.fromEntries(
    entriesOf(stored).flatMap(([key, record]) => {
      const { dockMode, sortOrder, isOpen } = Object.fromEntries(entriesOf(record));
      const knownMode = [...dockModes, 'none' as const].find(mode => mode === dockMode);
      const place = typeof sortOrder === 'number' ? sortOrder : undefined;
      return knownMode ? [[key, { dockMode: knownMode, sortOrder: place, isOpen: isOpen === true }]] : [];
    }),
  );
}

export function readDockWidths(stored: unknown): Record<DockMode, number> {
  const widths = entriesOf(stored).filter(
    ([dockMode, width]) => dockMode in defaultDockWidths && typeof width === 'number' && width > 0,
  );
  return { ...defaultDockWidths, ...Object.fromEntries(widths) };
}
