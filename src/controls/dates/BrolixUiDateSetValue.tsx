import { dayOf, startOfDay } from '@/shared/dates/dayOf';
import type { SetValueProps } from '../FieldType';
import { DayRow } from './DayRow';

/** A day, as the instant at which it begins. */
export const BrolixUiDateSetValue = ({ listElement, value, onChange }: SetValueProps<string | null>) => (
  <DayRow
    title={listElement.name}
    value={dayOf(value)}
    onChange={day => onChange(day && new Date(startOfDay(day)).toISOString())}
  />
);
