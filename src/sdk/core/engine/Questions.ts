import type { ActionFailedEvent, HostEvent } from '../protocol/events';

/** `withdrawn`: the action is gone, without the user's doing. */
export type Decision = 'retry' | 'drop' | 'withdrawn';

type Answered = 'actionRetrySucceeded' | 'actionDropped';

/** What the user is asked about failed saves. One question is open at a time; the others wait behind it. */
export class Questions {
  #asked: { event: ActionFailedEvent; decide(decision: Decision): void }[] = [];

  constructor(private readonly emit: (event: HostEvent) => void) {}

  get open(): ActionFailedEvent | undefined {
    return this.#asked[0]?.event;
  }

  ask(event: ActionFailedEvent): Promise<Decision> {
    return new Promise(decide => {
      if (this.#asked.push({ event, decide }) === 1) this.repeat();
    });
  }

  repeat(): void {
    if (this.open) this.emit(this.open);
  }

  answer(decision: 'retry' | 'drop'): void {
    const question = this.#asked.shift();
    if (!question) throw new Error('No error handling in progress');
    question.decide(decision);
    if (decision === 'retry') this.repeat();
  }

  /** Closes the dialog in every window. That may have shown another question by now, so this one is asked again. */
  announce(name: Answered): void {
    this.emit({ name });
    this.repeat();
  }

  withdraw(isGone: (action: ActionFailedEvent['action']) => boolean, reason: Answered = 'actionDropped'): void {
    const { open } = this;
    const gone = this.#asked.filter(({ event }) => isGone(event.action));
    this.#asked = this.#asked.filter(question => !gone.includes(question));
    for (const question of gone) question.decide('withdrawn');
    if (open !== this.open) this.announce(reason);
  }
}
