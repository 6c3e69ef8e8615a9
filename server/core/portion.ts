import type { Change } from './change';
import { type Part, perServer } from './Context';

/** What is left for later, and by whom it is done, as plain data. */
export type Waiting = [name: string, data: unknown];

/** A part of a change that is too large for one transaction: what it leaves for the end of that change, as plain data. */
export interface Portion {
  /** How many records the earlier portions have answered with. */
  answered: number;
  news: Waiting[];
  /** Each runs after all portions, in transactions of its own. */
  followUps: Waiting[];
}

const tellers = perServer(() => new Map<string, (c: Change, news: never[]) => void>());

/** News that is given once for a whole change: at the end of the last portion, for all of them together. */
export const toldOnce = <News>(name: string) => ({
  by:
    (tell: (c: Change, news: News[]) => void): Part =>
    server =>
      void tellers(server).set(name, tell),
  add(c: Change, news: News): void {
    if (c.portion) c.portion.news.push([name, news]);
    else tellers(c).get(name)!(c, [news] as never[]);
  },
});

export function tellNews(c: Change, waiting: Waiting[]): void {
  for (const [name, tell] of tellers(c)) {
    const news = waiting.flatMap(each => (each[0] === name ? [each[1]] : []));
    if (news.length) tell(c, news as never[]);
  }
}

type Step = (c: Change, data: never) => void;

const steps = perServer(() => new Map<string, Step>());

/**
 * Work that a portion leaves undone because it would have to be done again after the next one. It follows even when a
 * later portion is refused, a small step at a time: a step that leaves something adds the same again.
 */
export const followUp = <Data>(name: string) => ({
  by:
    (step: (c: Change, data: Data) => void): Part =>
    server =>
      void steps(server).set(name, step),
  add: (c: Change, data: Data): void => void c.portion?.followUps.push([name, data]),
  /** For a plan, which leaves the work for its end before any portion is made. */
  planned: (data: Data): Waiting => [name, data],
});

export const takeStep = (c: Change, [name, data]: Waiting): void => steps(c).get(name)!(c, data as never);
