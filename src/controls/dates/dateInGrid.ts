import type { InGrid } from '../FieldType';
import { getDisplayString } from './getDisplayString';
import { storedDateOf } from './storedDateOf';

export const dateInGrid: InGrid = {
  /** The text contains only the start, in the form in which people type it. Cells of this app paste the whole value. */
  copy({ listEntry, listElement }) {
    const { date, hasTime } = storedDateOf(listEntry, listElement);
    return (
      getDisplayString({ startDate: date, hasTime: hasTime && listElement.elementData.isTimeShown !== false }) ?? ''
    );
  },
};
