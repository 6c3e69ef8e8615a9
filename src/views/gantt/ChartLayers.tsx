import type { Gantt } from './createGantt';

/** Behind the bars of all rows. The origin is the timeline's start in the first row. */
export const BackLayer = (_: { gantt: Gantt }) => null;

/** Before them. */
export const FrontLayer = (_: { gantt: Gantt }) => null;
