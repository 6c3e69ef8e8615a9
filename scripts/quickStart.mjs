const guestRoots = /\/src\/(start\/main\.ts|accounts\/(login\/LoginDialog|register\/RegisterDialog)\.tsx)$/;
const userRoots = /\/src\/(start\/startLater\.ts|localization\/laterLocalization\.ts|collection\/page\/ListPage\.tsx)$/;

/** Each root takes along all that it imports, unless a group before it has that. Other code is split as it is used. */
const groups = [
  { name: 'guest', test: guestRoots },
  { name: 'user', test: userRoots },
];

/**
 * Runs in the page, before anything else: starts the worker that `takeSharedWorker` takes over, and puts last time's
 * `FirstQuestions` to it. Whatever is missing ends it early, and costs nothing but time.
 */
function headStart({ worker, build, scripts }) {
  const link = attributes =>
    document.head.append(Object.assign(document.createElement('link'), { crossOrigin: '', ...attributes }));
  try {
    if (worker && globalThis.SharedWorker && !localStorage['voxnik-sdk-thread']) {
      globalThis.voxnikEarlyWorker = new SharedWorker(worker, { extendedLifetime: true });
      // The page will try for itself, and learn why.
      voxnikEarlyWorker.addEventListener('error', () => (globalThis.voxnikEarlyWorker = undefined));
      // It is stored, and further on an address may hold the secret of a mailed link.
      globalThis.voxnikStartPlace = build + location.pathname.split('/', 3).join('/');
    }
    if (!localStorage.jwt) return;
    for (const href of scripts) link({ rel: 'modulepreload', href });
    const starts = JSON.parse(localStorage['voxnik-sdk-first-questions']);
    voxnikEarlyWorker.port.postMessage(starts.find(({ place }) => place === voxnikStartPlace).message);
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
        // This file holds the worker's name and the build's constants, which are stored with the questions.
        build: addresses(/^assets\/guest-.*\.js$/)[0],
        scripts: addresses(/^assets\/user-.*\.js$/),
      };
      // Linked later, it would be waited for, and make the browser match all rules anew.
      const [sheet] = addresses(/^assets\/user-.*\.css$/);
      return html
        .replace('</head>', `  <link rel="stylesheet" crossorigin href="${sheet}">\n  </head>`)
        .replace('<script>', () => `<script>(${headStart})(${JSON.stringify(files)})</script>\n    <script>`);
    },
  };
}
