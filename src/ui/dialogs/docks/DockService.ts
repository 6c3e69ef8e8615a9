import { debounce } from 'es-toolkit';
import { appConfig } from '@/shell/appConfig';
import { voxnikIsInsideAnIframe, voxnikIsOnMobile } from '@/shell/device/device';
import { DimensionsService, triggerResize } from '@/shell/device/DimensionsService';
import { ObservableValue } from '@/shell/ObservableValue';
import { service } from '@/shell/service';
import { localStore } from '@/shell/device/storage';
import { arrangeDocks } from './arrangeDocks';
import {
  builtInDockSettings,
  defaultDockWidths,
  dockModes,
  readDockSettings,
  readDockWidths,
  withDockChange,
  type DockChange,
  type DockMode,
  type DockSettings,
  type DockSettingsByKey,
} from './dockSettings';

const SETTINGS_KEY = 'voxnikDockSettings';
const WIDTHS_KEY = 'voxnikWidthPerDockMode';

/** Saves once a drag has come to rest, or when the page goes before that. */
function saveWhenQuiet<T>(value$: ObservableValue<T>, save: (value: T) => void) {
  const saveLater = debounce(save, 500);
  value$.onChange(value => saveLater(value));
  globalThis.addEventListener?.('pagehide', () => saveLater.flush());
}

/**
 * Which panel is docked where, and how wide the docks are. Inside a frame nothing is stored: there the embedding page
 * decides.
 */
export function createDocks({ remembersSettings = !voxnikIsInsideAnIframe } = {}) {
  const defaults = { ...builtInDockSettings };
  for (const [key, ofFlavour] of Object.entries(appConfig.get('defaultDockSettings')))
    defaults[key] = { ...defaults[key], ...ofFlavour };

  const stored = remembersSettings ? readDockSettings(localStore.getJson(SETTINGS_KEY)) : {};
  const settings$ = new ObservableValue<DockSettingsByKey>({ ...defaults, ...stored });
  if (remembersSettings) saveWhenQuiet(settings$, settings => localStore.setJson(SETTINGS_KEY, settings));

  const widths$ = new ObservableValue(readDockWidths(localStore.getJson(WIDTHS_KEY)));
  saveWhenQuiet(widths$, widths => {
    const changed = dockModes.filter(mode => widths[mode] !== defaultDockWidths[mode]);
    localStore.setJson(WIDTHS_KEY, Object.fromEntries(changed.map(mode => [mode, widths[mode]])));
    triggerResize();
  });

  const isTooNarrow = voxnikIsOnMobile && DimensionsService.app$.getValue().width < 600;
  const enabledDockModes: readonly DockSettings['dockMode'][] = isTooNarrow ? [] : dockModes;

  const inUse$ = new ObservableValue<readonly DockMode[]>([]);
  /** The one in which the person has last opened a panel comes last. */
  const order$ = new ObservableValue<readonly DockMode[]>(['innerLeft', 'innerRight', 'outerRight']);
  const arrange = () => {
    const inUse = order$.getValue().filter(dockMode => inUse$.getValue().includes(dockMode));
    return arrangeDocks({ appWidth: DimensionsService.app$.getValue().width, widths: widths$.getValue(), inUse });
  };
  const arrangement$ = new ObservableValue(arrange());
  ObservableValue.onChange([DimensionsService.app$, widths$, inUse$, order$], () => arrangement$.setValue(arrange()));

  const isFull = (dockMode?: DockSettings['dockMode']) => arrangement$.getValue().full.some(full => full === dockMode);
  const canDockAt = (dockMode: DockSettings['dockMode']) => enabledDockModes.includes(dockMode) && !isFull(dockMode);
  const isDisplaced = (key: string) => isFull(settings$.getValue()[key]?.dockMode);

  /**
   * A panel that is not docked on this device, or has no room just now, has no `isOpen`. One that is on show at
   * `present` stays there, and is hidden while it has no room.
   */
  function getDockSettingsForKey(key: string, present?: DockSettings['dockMode']): DockSettings {
    const { dockMode = 'none', sortOrder = 0, isOpen } = settings$.getValue()[key] ?? {};
    const isDocked = dockMode === present || canDockAt(dockMode);
    return isDocked ? { dockMode, sortOrder, isOpen } : { dockMode: 'none', sortOrder: 0 };
  }

  return {
    enabledDockModes,
    canDockAt,
    /** Whether a dock holds panels, and so takes room from the main view. */
    setInUse(dockMode: DockMode, isInUse: boolean) {
      const others = inUse$.getValue().filter(other => other !== dockMode);
      inUse$.setValue(isInUse ? [...others, dockMode] : others);
    },
    /** To be told when the person opens a panel: others give way to its dock. */
    bringForward(dockMode: DockSettings['dockMode']) {
      const order = order$.getValue();
      order$.setValue([...order].sort((a, b) => Number(a === dockMode) - Number(b === dockMode)));
    },
    arrangement$: arrangement$.readOnly(),
    isHidden: (dockMode: DockSettings['dockMode']) =>
      arrangement$.getValue().hidden.some(hidden => hidden === dockMode),
    /**
     * True when the window is too narrow for the panel's dock. The panel then opens undocked, and its settings stay as
     * they are.
     */
    isDisplaced,
    dockSettings$: settings$.readOnly(),
    widthPerDockMode$: widths$.readOnly(),
    dockableDialogsDragInProgress$: new ObservableValue(false),
    /** The elements that hold the panels, for the docks that are on the page. */
    columns$: new ObservableValue<Partial<Record<DockMode, HTMLElement>>>({}),

    getDockSettingsForKey,
    updateDockSettings(change: DockChange) {
      if (change.dockMode || !isDisplaced(change.key)) settings$.setValue(withDockChange(settings$.getValue(), change));
    },
    /** Keys that are left out take their defaults. */
    setDockSettings: (settings: DockSettingsByKey) => settings$.setValue({ ...defaults, ...settings }),
    getWidthForDockMode: (dockMode: DockMode) => widths$.getValue()[dockMode],
    setWidthForDockMode: (dockMode: DockMode, width: number) =>
      widths$.setValue({ ...widths$.getValue(), [dockMode]: width }),
  };
}

export const DockService = service<ReturnType<typeof createDocks>>('DockService');
DockService.provide(createDocks);
