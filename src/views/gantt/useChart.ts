import type { Gantt } from './createGantt';

/** Pointer and keys on the chart. Called by the grid's owner: `grid$` is set when its layout effects run. */
export function useChart(_gantt: Gantt): void {}
