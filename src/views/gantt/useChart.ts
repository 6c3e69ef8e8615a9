import { useController } from '@/shell/useController';
import { createChart, type Chart } from './createChart';
import type { Gantt } from './createGantt';

/** For the owner of the grid, which hands it to rows and layers. */
export const useChart = (gantt: Gantt): Chart => useController(createChart, gantt);
