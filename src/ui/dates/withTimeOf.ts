import { DAY, fromWallClock, MINUTE, toWallClock } from '@/shared/dates/zonedTime';

const floorTo = (wall: number, unit: number) => Math.floor(wall / unit) * unit;

/** The day of one instant with the hour and minute of another, as the device's clock shows them. */
export function withTimeOf(day: number, time: number): number {
  const clock = toWallClock(time);
  return fromWallClock(floorTo(toWallClock(day), DAY) + floorTo(clock, MINUTE) - floorTo(clock, DAY));
}
