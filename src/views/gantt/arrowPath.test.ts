import { expect, test } from 'vitest';
import type { Point } from '@/ui/drag/dragGeometry';
import { drawArrow } from './arrowPath';

const at = (x: number, y: number): Point => ({ x, y });

test.each([
  {
    case: 'after a predecessor above',
    arrow: drawArrow('sf', at(1010, 85), at(790, 51), 34),
    path: 'M 1005,85 L 995, 85 a 5,5 0 0 1 -5, -5 L 990, 56 a 5,5 0 0 0 -5, -5 L 790, 51',
    head: '1010,85 1005,80 1005,90',
  },
  {
    case: 'too early, around both bars',
    arrow: drawArrow('sf', at(1010, 51), at(1390, 85), 34),
    path:
      'M 1005,51 L 995, 51 a 5,5 0 0 0 -5, 5 L 990, 97 a 5,5 0 0 0 5, 5 L 1400, 102 ' +
      'a 5,5 0 0 0 5, -5 L 1405, 90 a 5,5 0 0 0 -5, -5 L 1390, 85',
    head: '1010,51 1005,46 1005,56',
  },
  {
    case: 'between two ends',
    arrow: drawArrow('ff', at(300, 17), at(400, 85), 34),
    path: 'M 305,17 L 410, 17 a 5,5 0 0 1 5, 5 L 415, 80 a 5,5 0 0 1 -5, 5 L 400, 85',
    head: '300,17 305,12 305,22',
  },
])('an arrow $case', ({ arrow, path, head }) => expect(arrow).toEqual({ path, head }));
