import type { PublishedResource, ResourceChangedEvent } from '../protocol/events';
import type { ResourceIdentifiers } from '../protocol/resources';
import { identifiersKey } from './identifiersKey';

/** What a transform answers to an event that does not concern its subscriber. */
export const RESOURCE_DID_NOT_CHANGE = Symbol('RESOURCE_DID_NOT_CHANGE');

export type Subscribe<T> = (callback: (value: T) => void) => () => void;

type Subscriber = (event: ResourceChangedEvent) => void;

interface Topic {
  resource: PublishedResource;
  identifiers: object;
  subscribers: Set<Subscriber>;
}

/** Who listens to which resource. An event costs only the subscribers of its own identifiers. */
export class Subscriptions {
  readonly #topics = new Map<string, Topic>();

  /**
   * A transform's plain answer reaches the callback inside the delivery. Promised answers reach it in the order of
   * their events, and not after the subscription has ended.
   */
  makeSubscribe<R extends PublishedResource, T>(
    resource: R,
    identifiers: ResourceIdentifiers[R],
    transform: (event: ResourceChangedEvent<R>) => T,
  ): Subscribe<Exclude<Awaited<T>, symbol>> {
    const report = (error: unknown) =>
      console.error('Error in subscription handler:', { error, resource, identifiers });

    return callback => {
      const key = resource + identifiersKey(identifiers);
      const topic = this.#topics.get(key) ?? { resource, identifiers, subscribers: new Set() };
      let earlierAnswers: Promise<unknown> | undefined;

      function hand(value: unknown) {
        if (value !== RESOURCE_DID_NOT_CHANGE) callback(value as Exclude<Awaited<T>, symbol>);
      }

      function subscriber(event: ResourceChangedEvent) {
        try {
          const answer = transform(event as ResourceChangedEvent<R>);
          if (!(answer instanceof Promise)) return hand(answer);
          earlierAnswers = Promise.allSettled([earlierAnswers, answer])
            .then(() => answer)
            .then(value => topic.subscribers.has(subscriber) && hand(value))
            .catch(report);
        } catch (error) {
          report(error);
        }
      }

      topic.subscribers.add(subscriber);
      this.#topics.set(key, topic);
      return () => {
        if (topic.subscribers.delete(subscriber) && topic.subscribers.size === 0) this.#topics.delete(key);
      };
    };
  }

  /** Reaches exactly those who were subscribed when it began. */
  deliver(event: ResourceChangedEvent): void {
    const topic = this.#topics.get(event.resource + identifiersKey(event.identifiers));
    for (const subscriber of Array.from(topic?.subscribers ?? [])) subscriber(event);
  }

  /** The identifiers under which somebody listens to the resource. */
  identifiersOf<R extends PublishedResource>(resource: R): ResourceIdentifiers[R][] {
    return Array.from(this.#topics.values())
      .filter(topic => topic.resource === resource)
      .map(topic => topic.identifiers as ResourceIdentifiers[R]);
  }
}
