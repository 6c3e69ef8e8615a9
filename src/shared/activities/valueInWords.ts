import { getDateDisplayString, type DisplayedDate } from '../dates/dateDisplay';
import type { Timezone } from '../dates/zonedTime';
import { getFormattedNumberText } from '../numbers/numberText';
import type { ElementData } from '../records/element';
import type { FormatSettings } from '../settings/settingsWithDefaults';

export interface Reader extends Pick<DisplayedDate, 'describeDuration'> {
  userSettings: Pick<FormatSettings, 'dateFormat' | 'timeFormat' | 'decimalFormat'>;
  /** The device's own if absent. */
  timezone?: Timezone;
  /** Stand in for values that are empty. */
  defaultValues?: { entry?: string };
}

/** What an activity holds under the kind of value that changed. */
export type ValueChange = Record<string, unknown>;

type Side = 'valueFrom' | 'valueTo';

interface RecordedDate {
  date?: string | null;
  hasTime?: boolean;
  endDate?: string | null;
  duration?: string | null;
}

/** The kinds of which a field holds several, each with a name. */
export const namedKinds = ['files', 'persons', 'categories', 'references'];

export const textOrNothing = (value: unknown) => (typeof value === 'string' ? value : '');

export function namesOn(side: Side, [kind, change]: [string, ValueChange], { defaultValues }: Reader): string[] {
  const names = change[`${side}AsStrings`];
  const untitled = (kind === 'references' && defaultValues?.entry) || '';
  return Array.isArray(names) ? names.map(name => textOrNothing(name) || untitled) : [];
}

function dateInWords(value: unknown, { userSettings, timezone, describeDuration }: Reader): string {
  const { date, ...rest }: RecordedDate = typeof value === 'string' ? { date: value, hasTime: true } : Object(value);
  return getDateDisplayString({ ...rest, startDate: date, userSettings, timezone, describeDuration }) ?? '';
}

/** The old or the new value of a field in the reader's formats; the empty text for none. */
export function valueInWords(
  side: Side,
  kindAndChange: [string, ValueChange],
  elementData: ElementData | null | undefined,
  reader: Reader,
): string {
  const [kind, change] = kindAndChange;
  const value = change[side];
  if (kind === 'date') return dateInWords(value, reader);
  if (kind === 'number') {
    const listElement = { elementData: elementData ?? {} };
    const { decimalFormat } = reader.userSettings;
    return typeof value === 'number' ? getFormattedNumberText({ number: value, listElement, decimalFormat }) : '';
  }
  const asOneText = change[`${side}AsString`];
  if (typeof asOneText === 'string') return asOneText;
  return kind === 'checklist' || namedKinds.includes(kind)
    ? namesOn(side, kindAndChange, reader).join(', ')
    : String(value ?? '');
}
