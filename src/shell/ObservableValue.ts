import { signal, untracked, type Signal } from '@preact/signals';
import { ChangeCallbackMixin } from '@/shared/ChangeCallbackMixin';

type Unsubscribe = () => void;

export interface ReadOnlyObservableValue<T> {
  /** The current value. Read in a component's markup, it subscribes that component. */
  getValue(): T;
  /** Calls the observer at every later change. */
  onChange(observer: (value: T, lastValue: T) => void): Unsubscribe;
  /** Calls the observer now and at every later change. */
  stream(observer: (value: T, lastValue: T | undefined) => void): Unsubscribe;
  readOnly(): ReadOnlyObservableValue<T>;
}

type AnyObservable = ReadOnlyObservableValue<unknown>;

/** A list or a record of observables. */
export type Observables = readonly AnyObservable[] | Readonly<Record<string, AnyObservable>>;

type ValuesOf<O> = { -readonly [K in keyof O]: O[K] extends ReadOnlyObservableValue<infer T> ? T : never };

/** The values of a list as separate arguments, those of a record as one record. */
export type ArgumentsOf<O extends Observables> = O extends readonly unknown[]
  ? Extract<ValuesOf<O>, unknown[]>
  : [ValuesOf<O>];

const isObjectValue = (value: unknown) => (typeof value === 'object' && value !== null) || typeof value === 'function';

function currentValues<O extends Observables>(observables: O) {
  const values = untracked(() =>
    Array.isArray(observables)
      ? observables.map((member: AnyObservable) => member.getValue())
      : [Object.fromEntries(Object.entries(observables).map(([key, member]) => [key, member.getValue()]))],
  );
  return values as ArgumentsOf<O>;
}

/**
 * One changing value. Observers run inside `setValue`, in the order of subscription. An equal plain value is no
 * change; an object always is one, even the very object that is held.
 */
export class ObservableValue<T> implements ReadOnlyObservableValue<T> {
  // A signal passes over the value that it already holds. In a new box, the same object also reaches the components.
  readonly #current: Signal<{ value: T }>;
  readonly #observers = ChangeCallbackMixin<{ value: T; lastValue: T }>();
  #normalize: ((value: T) => T) | undefined;

  constructor(initialValue: T) {
    this.#current = signal({ value: initialValue });
  }

  getValue(): T {
    return this.#current.value.value;
  }

  setValue(newValue: T): void {
    const value = this.#normalize ? this.#normalize(newValue) : newValue;
    const lastValue = this.#current.peek().value;
    if (value === lastValue && !isObjectValue(value)) return;
    this.#current.value = { value };
    untracked(() => this.#observers.triggerChange({ value, lastValue }));
  }

  onChange(observer: (value: T, lastValue: T) => void): Unsubscribe {
    return this.#observers.onChange(({ value, lastValue }) => observer(value, lastValue));
  }

  stream(observer: (value: T, lastValue: T | undefined) => void): Unsubscribe {
    untracked(() => observer(this.getValue(), undefined));
    return this.onChange(observer);
  }

  readOnly(): ReadOnlyObservableValue<T> {
    return new ReadOnlyView(this);
  }

  /** The observable itself, or a new one around a plain value: for props that take either. */
  static from<T>(value: T | ObservableValue<T>): ObservableValue<T>;
  static from<T>(value: T | ReadOnlyObservableValue<T>): ReadOnlyObservableValue<T>;
  static from(value: unknown) {
    return ObservableValue.isObservable(value) ? value : new ObservableValue(value);
  }

  /** Passes every later value through `normalize`; the first one stays as it is. */
  static normalized<T>(initialValue: T | ObservableValue<T>, normalize: (value: T) => T): ObservableValue<T> {
    const observable = ObservableValue.from<T>(initialValue);
    if (observable !== initialValue) observable.#normalize = normalize;
    return observable;
  }

  /** Holds `defaultValue` until the promise resolves, and for good when it fails. */
  static fromPromise<T, Default = T>(promise: Promise<T>, defaultValue: Default): ObservableValue<T | Default> {
    const observable = new ObservableValue<T | Default>(defaultValue);
    promise.then(
      value => observable.setValue(value),
      () => {},
    );
    return observable;
  }

  static isObservable(value: unknown): value is AnyObservable {
    return value instanceof ObservableValue || value instanceof ReadOnlyView;
  }

  /** Calls the observer with all current values whenever one of them changes. */
  static onChange<const O extends Observables>(
    observables: O,
    observer: (...values: ArgumentsOf<O>) => void,
  ): Unsubscribe {
    const ends = Object.values(observables).map(member =>
      member.onChange(() => observer(...currentValues(observables))),
    );
    return () => ends.forEach(end => end());
  }

  static stream<const O extends Observables>(
    observables: O,
    observer: (...values: ArgumentsOf<O>) => void,
  ): Unsubscribe {
    untracked(() => observer(...currentValues(observables)));
    return ObservableValue.onChange(observables, observer);
  }

  /** Calls the observer once, with the first truthy value. */
  static when<T>(observable: ReadOnlyObservableValue<T>, observer: (value: NonNullable<T>) => void): Unsubscribe;
  static when<T, U>(
    observable: ReadOnlyObservableValue<T>,
    transform: (value: T) => U,
    observer: (value: NonNullable<U>) => void,
  ): Unsubscribe;
  static when(observable: AnyObservable, first: (value: never) => unknown, second?: (value: never) => void) {
    const transform = (value: unknown) => (second ? first(value as never) : value);
    const observer = (value: unknown) => void (second ?? first)(value as never);

    const now = untracked(() => transform(observable.getValue()));
    if (now) {
      observer(now);
      return () => {};
    }
    let isWaiting = true;
    const end = observable.onChange(value => {
      const transformed = isWaiting && transform(value);
      if (!transformed) return;
      // If an earlier observer sets the value anew, two passes reach this one: the outer one began before `end`.
      isWaiting = false;
      end();
      observer(transformed);
    });
    return end;
  }
}

/** Scripts that use the window API object see no types, so the view also refuses writing when it runs. */
class ReadOnlyView<T> implements ReadOnlyObservableValue<T> {
  readonly #source: ObservableValue<T>;

  constructor(source: ObservableValue<T>) {
    this.#source = source;
  }

  getValue() {
    return this.#source.getValue();
  }

  onChange(observer: (value: T, lastValue: T) => void) {
    return this.#source.onChange(observer);
  }

  stream(observer: (value: T, lastValue: T | undefined) => void) {
    return this.#source.stream(observer);
  }

  readOnly() {
    return this;
  }

  setValue() {
    console.error('This observable is read only');
  }
}
