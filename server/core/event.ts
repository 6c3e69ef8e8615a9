import type { Change } from './change';
import { type Part, perServer } from './Context';

/**
 * How features meet without importing each other's code. Reactions run at once, inside the change that announces the
 * event and in the order of `features`; one that throws undoes the whole change.
 */
export function event<Detail>() {
  type Reaction = (c: Change, detail: Detail) => void;
  const reactions = perServer((): Reaction[] => []);
  return {
    on:
      (reaction: Reaction): Part =>
      server =>
        void reactions(server).push(reaction),
    emit(c: Change, detail: Detail): void {
      for (const reaction of reactions(c)) reaction(c, detail);
    },
  };
}
