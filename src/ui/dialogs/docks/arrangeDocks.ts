import type { DockMode } from './dockSettings';

/** In px. Docks give way before the main view gets narrower than this. */
const LEAST_MAIN_WIDTH = 400;

export interface Arrangement {
  widths: Record<DockMode, number>;
  /** Those that hide their panels just now. */
  hidden: readonly DockMode[];
  /** Those in which no panel can be opened, even if others gave way to it. */
  full: readonly DockMode[];
}

interface Window {
  appWidth: number;
  /** As the person has set them, maybe in a larger window. */
  widths: Record<DockMode, number>;
  /** The docks that hold panels, without the outer left one. The one that was opened last comes last. */
  inUse: readonly DockMode[];
}

/**
 * The outer left dock gives way first, then the inner ones from the left, but the one that was opened last only when it
 * has no room even alone. The details stay.
 */
export function arrangeDocks({ appWidth, widths: wanted, inUse }: Window): Arrangement {
  // In a window too narrow for both, the details lie over the main view (see `Dock.css`).
  const widestDetails = Math.max(appWidth - LEAST_MAIN_WIDTH, LEAST_MAIN_WIDTH);
  const widths = { ...wanted, outerRight: Math.min(wanted.outerRight, widestDetails) };
  const haveRoom = (docks: readonly DockMode[]) =>
    docks.reduce((rest, dock) => rest - widths[dock], appWidth) >= LEAST_MAIN_WIDTH;

  const inner: DockMode[] = inUse.at(-1) === 'innerLeft' ? ['innerRight', 'innerLeft'] : ['innerLeft', 'innerRight'];
  const outerLeft: DockMode[] = haveRoom([...inUse, 'outerLeft']) ? [] : ['outerLeft'];
  let shown = inUse;
  for (const dock of inner) if (!haveRoom(shown)) shown = shown.filter(other => other !== dock);
  const details = inUse.filter(dock => dock === 'outerRight');
  return {
    widths,
    hidden: [...outerLeft, ...inUse.filter(dock => !shown.includes(dock))],
    full: [...outerLeft, ...inner.filter(dock => !haveRoom([...details, dock]))],
  };
}
