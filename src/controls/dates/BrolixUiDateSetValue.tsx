import { dayOf, startOfDay } from '@/shared/dates/dayOf';
import type { SetValueProps } from '../FieldType';
import { DayRow } from './DayRow';

/** Chooses a day. The value is the time at which that day begins. */
export const BrolixUiDateSetValue = ({ listElement, value, onChange }: SetValueProps<string | null>) => (
  <DayRow
    title={listElement.name}
    value={dayOf(value)}
    onChange={day => onChange(day && new Date(startOfDay(day)).toISOString())}
  />
);
