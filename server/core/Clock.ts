import type { IsoTime } from '@/shared/records/base';

/** The server's only source of time, so that a test can move it. */
export interface Clock {
  /** Milliseconds since 1970; may stand still or be set back. */
  now(): number;
  /** Runs `work` once after `delay` milliseconds; returns how to call it off. */
  after(delay: number, work: () => void): () => void;
}

const longestTimer = 2 ** 31 - 1;

export const systemClock: Clock = {
  now: () => Date.now(),
  after(delay, work) {
    let timer: NodeJS.Timeout;
    const wait = (left: number) => {
      const next = left > longestTimer ? () => wait(left - longestTimer) : work;
      timer = setTimeout(next, Math.min(left, longestTimer));
    };
    wait(Math.max(delay, 0));
    return () => clearTimeout(timer);
  },
};

export const isoTime = (milliseconds: number): IsoTime => new Date(milliseconds).toISOString();
