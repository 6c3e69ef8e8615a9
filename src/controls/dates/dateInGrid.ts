import type { InGrid } from '../FieldType';
import { getDisplayString } from './getDisplayString';
import { storedDateOf } from './storedDateOf';

export const dateInGrid: InGrid = {
  /** The start alone, as it is typed; a cell of our own takes the whole value. */
  copy({ listEntry, listElement }) {
    const { date, hasTime } = storedDateOf(listEntry, listElement);
    return (
      getDisplayString({ startDate: date, hasTime: hasTime && listElement.elementData.isTimeShown !== false }) ?? ''
    );
  },
};
