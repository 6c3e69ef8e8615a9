import { buildDurationString, findDurationUnit } from '@/localization/durationWords';

export interface TypedDuration {
  /** The text in the field, which need not be a number. */
  number: string;
  unit: string | undefined;
}

/** 0 for whatever is no whole number, since a duration holds no fractions. */
export const amountOf = ({ number }: TypedDuration): number => (/^\s*\d{1,7}\s*$/.test(number) ? Number(number) : 0);

/** The stored form, or null while the number or the unit is missing. */
export function durationOf(typed: TypedDuration, sign: 1 | -1 = 1): string | null {
  const unit = findDurationUnit(typed.unit);
  return unit && amountOf(typed) > 0 ? buildDurationString(sign * amountOf(typed), unit.value) : null;
}
