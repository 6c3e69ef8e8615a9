/** Lets callers share the runs of `work`, of which never two overlap. */
export function oneAtATime<Result>(work: () => Promise<Result>) {
  let running: Promise<Result> | undefined;
  let next: Promise<Result> | undefined;

  const join = () => (running ??= work().finally(() => (running = undefined)));
  const runNext = () => {
    next = undefined;
    return join();
  };

  return {
    /** The run that is going on, else a new one. */
    join,
    /** A run that begins after this call, for a caller who knows of a change that the present run may have missed. */
    afresh: () => (running ? (next ??= running.then(runNext, runNext)) : join()),
  };
}
