const DAY = 86_400_000;
const LAST_INSTANT = 8.64e15;

// Zone names and dates come from outside, so the caches are emptied rather than left to grow.
const MAX_CACHED_ZONES = 1_000;
const MAX_CACHED_DAYS = 50_000;

interface Zone {
  format: Intl.DateTimeFormat;
  /** The offset at 00:00 UTC, by day since 1970. Asking `Intl` costs a hundred times as much as this map. */
  offsets: Map<number, number>;
}

const zones = new Map<string, Zone | null>();

function zoneNamed(timeZone: string): Zone | null {
  let zone = zones.get(timeZone);
  if (zone !== undefined) return zone;
  try {
    zone = { format: new Intl.DateTimeFormat('en-US', { timeZone, timeZoneName: 'longOffset' }), offsets: new Map() };
  } catch {
    zone = null;
  }
  if (zones.size >= MAX_CACHED_ZONES) zones.clear();
  zones.set(timeZone, zone);
  return zone;
}

function askIntl(zone: Zone, instant: number): number {
  const [, sign, hours = 0, minutes = 0, seconds = 0] =
    /GMT([+\-−])(\d+):(\d+)(?::(\d+))?/.exec(zone.format.format(instant)) ?? [];
  const size = ((Number(hours) * 60 + Number(minutes)) * 60 + Number(seconds)) * 1000;
  return sign === '+' ? size : 0 - size;
}

function offsetAtStartOf(zone: Zone, day: number): number {
  let offset = zone.offsets.get(day);
  if (offset === undefined) {
    if (zone.offsets.size >= MAX_CACHED_DAYS) zone.offsets.clear();
    zone.offsets.set(day, (offset = askIntl(zone, day * DAY)));
  }
  return offset;
}

export const isTimezone = (name: unknown): name is string => typeof name === 'string' && zoneNamed(name) !== null;

/** The milliseconds by which a zone's clocks are ahead of UTC. No zone means the device's, an unknown one UTC. */
export function zoneOffset(instant: number, timezone?: string | null): number {
  if (!(Math.abs(instant) < LAST_INSTANT - DAY)) return NaN;
  if (!timezone) return Math.round(new Date(instant).getTimezoneOffset() * -60_000);
  const zone = zoneNamed(timezone);
  if (!zone) return 0;
  const day = Math.floor(instant / DAY);
  const offset = offsetAtStartOf(zone, day);
  return offset === offsetAtStartOf(zone, day + 1) ? offset : askIntl(zone, instant);
}
