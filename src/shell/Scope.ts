import { newestOnly } from '@/shared/newestOnly';
import { ObservableValue, type ArgumentsOf, type Observables, type ReadOnlyObservableValue } from './ObservableValue';

/** The lifetime of a screen: whatever is registered here ends with it, the latest first. */
export class Scope {
  readonly #ends = new Set<() => void>();
  #isDestroyed = false;

  get isDestroyed() {
    return this.#isDestroyed;
  }

  /** Runs `end` when the scope is destroyed, at once if it already is. The returned function runs it earlier. */
  add(end: () => void): () => void {
    const endOnce = () => {
      if (this.#ends.delete(endOnce)) end();
    };
    this.#ends.add(endOnce);
    if (this.#isDestroyed) endOnce();
    return endOnce;
  }

  /** A scope that ends with this one, or earlier. */
  child(): Scope {
    const child = new Scope();
    child.add(this.add(() => child.destroy()));
    return child;
  }

  /** Like `newestOnly`, and no answer counts after the scope has ended. */
  newestOnly(): () => () => boolean {
    const begin = newestOnly();
    return () => {
      const isNewest = begin();
      return () => isNewest() && !this.#isDestroyed;
    };
  }

  destroy(): void {
    if (this.#isDestroyed) return;
    this.#isDestroyed = true;
    for (const end of [...this.#ends].reverse()) {
      try {
        end();
      } catch (error) {
        console.error(error);
      }
    }
  }

  ComputedObservableValue<const O extends Observables, T>(
    dependencies: O,
    compute: (...values: ArgumentsOf<O>) => T,
  ): ReadOnlyObservableValue<T> {
    const result$ = new ObservableValue(undefined as T);
    this.add(ObservableValue.stream(dependencies, (...values) => result$.setValue(compute(...values))));
    return result$.readOnly();
  }

  /** Only the newest computation counts; a failed one is logged and leaves the value as it was. */
  AsyncComputedObservableValue<const O extends Observables, T, Default = T>(
    dependencies: O,
    compute: (...values: ArgumentsOf<O>) => T | Promise<T>,
    defaultValue: Default,
  ): ReadOnlyObservableValue<T | Default> {
    const result$ = new ObservableValue<T | Default>(defaultValue);
    const begin = this.newestOnly();
    this.add(
      ObservableValue.stream(dependencies, (...values) => {
        const isNewest = begin();
        Promise.resolve(compute(...values)).then(value => {
          if (isNewest()) result$.setValue(value);
        }, console.error);
      }),
    );
    return result$.readOnly();
  }
}
