import { clamp } from 'es-toolkit';

export interface SliderScale {
  minValue: number;
  maxValue: number;
  /** Whole numbers; otherwise two decimals. */
  integer?: boolean;
}

/** Where a value lies on the bar, from 0 to 1. */
export const ratioOf = (value: number, { minValue, maxValue }: SliderScale) =>
  maxValue > minValue ? clamp((value - minValue) / (maxValue - minValue), 0, 1) : 0;

function nearestAllowed(value: number, { minValue, maxValue, integer }: SliderScale) {
  return clamp(integer ? Math.round(value) : Math.round(value * 100) / 100, minValue, maxValue);
}

export const valueAt = (ratio: number, scale: SliderScale) =>
  nearestAllowed(scale.minValue + ratio * (scale.maxValue - scale.minValue), scale);

const stepsByKey: Record<string, number | undefined> = {
  ArrowRight: 1,
  ArrowUp: 1,
  ArrowLeft: -1,
  ArrowDown: -1,
  PageUp: 10,
  PageDown: -10,
  Home: -Infinity,
  End: Infinity,
};

export const movesKnob = (key: string) => key in stepsByKey;

/** A step is a hundredth of the scale, and at least what rounding keeps. */
export function valueAfterKey(value: number, key: string, scale: SliderScale): number {
  const step = Math.max((scale.maxValue - scale.minValue) / 100, scale.integer ? 1 : 0.01);
  return nearestAllowed(value + (stepsByKey[key] ?? 0) * step, scale);
}
