/** Code that comes when it is wanted. */
export interface Loader<Module> {
  (): Promise<Module>;
  /** Fetches ahead of need: reports nothing, since nobody has asked for the code yet. */
  quietly(): Promise<Module>;
  /** The module, once it is there. */
  readonly loaded: Module | undefined;
}

/** Filled at the start of the page. */
export const loaderHooks = {
  checkConnection: async (): Promise<boolean> => false,
  onFailure: (error: unknown): void => console.error(error),
};

/**
 * The one way to load code late. Callers share a running load; a failed one is tried again by the next call, and at once
 * if the server answers: then only this fetch was cut off.
 */
export function loader<Module>(importModule: () => Promise<Module>): Loader<Module> {
  let loading: Promise<Module> | undefined;

  function quietly() {
    return (loading ??= importModule().then(
      module => (load.loaded = module),
      error => {
        loading = undefined;
        throw error;
      },
    ));
  }

  async function load() {
    try {
      return await quietly().catch(async error => {
        if (await loaderHooks.checkConnection()) return quietly();
        throw error;
      });
    } catch (error) {
      loaderHooks.onFailure(error);
      throw error;
    }
  }

  load.quietly = quietly;
  load.loaded = undefined as Module | undefined;
  return load;
}
