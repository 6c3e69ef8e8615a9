const guestRoots = /\/src\/(start\/main\.ts|accounts\/(login\/LoginDialog|register\/RegisterDialog)\.tsx)$/;
const userRoots = /\/src\/(start\/startLater\.ts|localization\/laterLocalization\.ts|collection\/page\/ListPage\.tsx)$/;

/** Each root takes along all that it imports, unless a group before it has that. Other code is split as it is used. */
const groups = [
  { name: 'guest', test: guestRoots },
  { name: 'user', test: userRoots },
];

/** Runs in the page, before anything else. The worker is the one that `startVoxnik` will find running. */
function headStart({ worker, scripts, sheets }) {
  const link = attributes =>
    document.head.append(Object.assign(document.createElement('link'), { crossOrigin: '', ...attributes }));
  try {
    if (worker && globalThis.SharedWorker && !localStorage['voxnik-sdk-thread']) void new SharedWorker(worker);
    if (!localStorage.jwt) return;
    for (const href of scripts) link({ rel: 'modulepreload', href });
    for (const href of sheets) link({ rel: 'preload', as: 'style', href });
  } catch {}
}

/**
 * Puts all code on the way to a list into two files, and lets the start page ask for them and for the worker side by
 * side. Even from the cache, each file costs a millisecond or two of the page's thread.
 * @returns {import('vite').Plugin}
 */
export function quickStart() {
  let config;
  return {
    name: 'quick-start',
    apply: 'build',
    config: () => ({ build: { rolldownOptions: { output: { codeSplitting: { groups } } } } }),
    configResolved: resolved => void (config = resolved),
    transformIndexHtml(html, { bundle }) {
      const addresses = pattern =>
        Object.keys(bundle)
          .filter(name => pattern.test(name))
          .map(name => config.base + name);
      const files = {
        // The phone shell has no shared worker.
        worker: config.mode === 'phone' ? undefined : addresses(/^assets\/worker-.*\.js$/)[0],
        scripts: addresses(/^assets\/user-.*\.js$/),
        sheets: addresses(/^assets\/user-.*\.css$/),
      };
      return html.replace('<script>', () => `<script>(${headStart})(${JSON.stringify(files)})</script>\n    <script>`);
    },
  };
}
