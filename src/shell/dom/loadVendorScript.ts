const TIME_LIMIT = 15_000;

const loading = new Map<string, Promise<unknown>>();

/** The script can do all that the page can, so its address must be a setting of the build or the server. */
export function addScript(src: string, attributes: Record<string, string> = {}): Promise<void> {
  const script = document.createElement('script');
  for (const [name, value] of Object.entries({ ...attributes, src })) script.setAttribute(name, value);
  return new Promise<void>((resolve, reject) => {
    function fail() {
      script.remove();
      reject(new Error(`The script ${src} did not load.`));
    }
    const timer = setTimeout(fail, TIME_LIMIT);
    script.addEventListener('error', fail);
    script.addEventListener('load', () => resolve(clearTimeout(timer)));
    document.head.append(script);
  });
}

/** Gives the page-global object that the script defines. A failed load is tried again by the next call. */
export async function loadVendorScript<Api>(globalName: string, src: string, attributes = {}): Promise<Api> {
  const find = () => Reflect.get(window, globalName) as Api | undefined;
  if (!find()) {
    if (!loading.has(src))
      loading.set(
        src,
        addScript(src, attributes).finally(() => loading.delete(src)),
      );
    await loading.get(src);
  }
  const api = find();
  if (!api) throw new Error(`The script ${src} does not define ${globalName}.`);
  return api;
}
