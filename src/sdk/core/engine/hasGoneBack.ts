import type { IsoTime } from '@/shared/records/base';
import type { ServerStart } from '@/shared/requests/accountRequests';

/** How far the device has followed the server's data: a start of the server, and a change that it had made by then. */
export interface Moment {
  start: string;
  time: IsoTime;
}

/** Reads `momentHeader`. */
export function readMoments(text: string | null | undefined): Moment[] {
  const [start, time] = text?.split(' ') ?? [];
  return start && time ? [{ start, time }] : [];
}

/** The last moment of each start. The same array if nothing is new. */
export function withMoments(known: Moment[], added: Moment[]): Moment[] {
  const isNew = ({ start, time }: Moment) => !known.some(each => each.start === start && each.time >= time);
  const later = added.filter(isNew);
  return later.length ? [...known.filter(old => !later.some(each => each.start === old.start)), ...later] : known;
}

/**
 * Whether a server with these starts has lost what the device has seen, because a copy of its data was put back: either
 * a start that the device has met is missing, or it stopped writing at an earlier time than the device knows of.
 */
export function hasGoneBack(moments: Moment[], starts: ServerStart[]): boolean {
  return moments.some(({ start, time }) => {
    const index = starts.findIndex(each => each.name === start);
    const next = starts[index + 1];
    return index < 0 || (next !== undefined && next.after < time);
  });
}
