import { useController } from '@/shell/useController';
import { createChart, type Chart } from './createChart';
import type { Gantt } from './createGantt';

/** To be called by the component with the grid, which passes the result to rows and layers. */
export const useChart = (gantt: Gantt): Chart => useController(createChart, gantt);
