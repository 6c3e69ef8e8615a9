import type { UserRow } from '../accounts/users';
import { type Context, perServer } from './Context';
import type { Portion } from './portion';
import { storeLastStamp, takeBackStampsOnFailure } from './stamp';

/** How a person has proved who they are: by signing in, by their API key, or through an outside app's token. */
export type CallerKind = 'session' | 'apiKey' | 'oauth';

/** Who brings a change about. */
export interface Caller {
  /** Null for a guest, and for the server's own work. */
  user: UserRow | null;
  /** Absent for a guest, and where the server acts in a person's name. */
  callerKind?: CallerKind;
  /** Of the session by which they have signed in. */
  tokenHash?: string;
  /** The consent by which an outside app calls. */
  grantId?: number;
  appType: string;
  /** The socket connection that wants no pushes of this change. */
  sparkId?: string;
  /** The one that finds the changed entries in the answer to its numbered save. */
  answeredConnectionId?: string;
  /** Where this change is a part of a longer one. */
  portion?: Portion;
}

/** A running transaction. */
export interface Change extends Context, Readonly<Caller> {
  /** Runs at the end of the work, inside the transaction; the same function once, however often it is named. */
  beforeCommit(step: (c: Change) => void): void;
  /** Runs the steps that wait for the commit now, for an answer that needs their results. */
  settle(): void;
  /** Runs once everything is on the disk, and never if the change fails. */
  afterCommit(effect: () => void): void;
}

export interface UserChange extends Change {
  readonly user: UserRow;
}

const running = perServer(() => ({
  steps: null as Map<(c: Change) => void, Change> | null,
  /** What is known for as long as the running change lasts. */
  notes: new Map<unknown, unknown>(),
}));

/** State that each change has once, made on first use, like that of `perServer`. Between changes it is new each time. */
export const perChange =
  <Instance>(make: () => Instance) =>
  (c: Context): Instance => {
    const { steps, notes } = running(c);
    if (!steps) return make();
    if (!notes.has(make)) notes.set(make, make());
    return notes.get(make) as Instance;
  };

/**
 * The one way to write: all of `work` or nothing of it, and only then its pushes and mails. It never waits, so no two
 * changes overlap. Inside another change it is part of that one, under the name of its own caller.
 */
export function change<Result, Who extends Caller>(
  server: Context,
  caller: Who,
  work: (c: Change & Who) => Result,
): Result {
  const { db, settings, clock, instances } = server;
  const state = running(server);
  const isInner = state.steps !== null;
  const steps = (state.steps ??= new Map<(c: Change) => void, Change>());
  const c: Change & Who = {
    ...caller,
    db,
    settings,
    clock,
    instances,
    beforeCommit: step => void steps.set(step, c),
    settle() {
      for (const [step, owner] of steps) {
        steps.delete(step);
        step(owner);
      }
    },
    afterCommit: effect => db.onCommit(effect),
  };
  if (isInner) return work(c);

  return db.transaction(() => {
    takeBackStampsOnFailure(server);
    try {
      const result = work(c);
      c.settle();
      storeLastStamp(c);
      return result;
    } finally {
      state.steps = null;
      state.notes = new Map();
    }
  });
}
