/** Gives the one instance of a service, made on first use. */
export interface Service<T> {
  (): T;
  /** Says how the instance is made; an earlier one is forgotten. */
  provide(make: () => T): void;
  /** False while the feature that provides it has not been loaded. */
  isProvided(): boolean;
}

export function service<T>(name: string): Service<T> {
  let maker: (() => T) | undefined;
  let made: { instance: T } | undefined;

  function get() {
    if (!maker) throw new Error(`Nobody provides ${name}.`);
    made ??= { instance: maker() };
    return made.instance;
  }

  return Object.assign(get, {
    provide(make: () => T) {
      maker = make;
      made = undefined;
    },
    isProvided: () => maker !== undefined,
  });
}
