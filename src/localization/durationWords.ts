import { splitDurationString } from '@/shared/dates/durations';
import { t } from './t';
import { takesSingular } from './takesSingular';

const unit = <Key extends 'MINUTE' | 'HOUR' | 'DAY' | 'WEEK' | 'MONTH' | 'QUARTER' | 'YEAR'>(key: Key) => ({
  value: key.toLowerCase(),
  translateIds: {
    singular: `DATE_AND_TIME.DURATION_UNITS.${key}`,
    plural: `DATE_AND_TIME.DURATION_UNITS.${key}S`,
  } as const,
});

/** The units that people can choose. Months are not among them, since they have no one length. */
export const DURATION_UNITS = {
  MINUTE: unit('MINUTE'),
  HOUR: unit('HOUR'),
  DAY: unit('DAY'),
  WEEK: unit('WEEK'),
  YEAR: unit('YEAR'),
};

export const findDurationUnit = (unit: string | undefined) =>
  Object.values(DURATION_UNITS).find(({ value }) => value === unit);

/** Only other clients write these. */
const furtherUnits = [unit('MONTH'), unit('QUARTER')];

export function unitWord(unit: string, amount: number): string {
  const known = findDurationUnit(unit) ?? furtherUnits.find(({ value }) => value === unit);
  return known ? t(known.translateIds[takesSingular(amount) ? 'singular' : 'plural'], { count: amount }) : unit;
}

export const buildDurationString = (amount: number, unit: string): string => `${amount} ${unit}`.trim();

export function getDurationDisplayString(duration: string | null | undefined): string {
  const [amount = 0, unit] = splitDurationString(duration);
  return unit ? t('DATE_AND_TIME.DURATION', { number: amount, unit: unitWord(unit, amount) }) : (duration ?? '');
}

/** Stands behind a date: "for 8 days". */
export const describeDuration = (duration: string): string =>
  t('DATE_AND_TIME.FOR_DURATION', { duration: getDurationDisplayString(duration) });
