// Keeps the files of one build, so that the app starts, and loads its late code, without a server. Those of `onUse` are
// kept from their first use on. The build puts `const build = { version, files, onUse }` in front of this script.
const prefix = 'voxnik-page-';
const cacheName = prefix + build.version;
const startPage = '/index.html';
const serverPaths = /^\/(api|alive|trello|socket\.io)(\/|$)/;

const withoutHash = path => path.replace(/-[\w-]{8}(?=\.\w+$)/, '');

/**
 * Also fetches files that were in use in an older build. Otherwise the language could be missing at the next start
 * offline.
 */
async function precache() {
  const kept = await Promise.all((await caches.keys()).map(async name => (await caches.open(name)).keys()));
  const used = new Set(kept.flat().map(({ url }) => withoutHash(new URL(url).pathname)));
  const cache = await caches.open(cacheName);
  await cache.addAll(build.files.filter(path => !build.onUse.includes(path) || used.has(withoutHash(path))));
}

/** Browsers empty the cache of a site that was not visited for a while, and keep its worker. */
async function refill() {
  const cache = await caches.open(cacheName);
  if (!(await cache.match(startPage))) await precache();
}

/** A window that was opened before an update still asks for the files of its own build, which the server has no more. */
async function answer(request, path) {
  const cache = await caches.open(cacheName);
  const options = { ignoreVary: true };
  const isPage = request.mode === 'navigate' && !build.files.includes(path);
  const kept = (await cache.match(isPage ? startPage : path, options)) ?? (await caches.match(path, options));
  if (kept) return kept;
  const response = await fetch(request);
  // A host may answer with the start page for a file that it no longer has.
  const isTheFile = response.ok && !response.headers.get('content-type')?.includes('html');
  if (isTheFile && build.onUse.includes(path)) await cache.put(path, response.clone()).catch(console.warn);
  return response;
}

/** Deletes the files of other builds, unless a second window is open or a newer build is on its way. */
async function dropOtherBuilds() {
  const windows = await self.clients.matchAll({ type: 'window', includeUncontrolled: true });
  const names = await caches.keys();
  if (windows.length > 1 || self.registration.installing || self.registration.waiting) return;
  await Promise.all(
    names.filter(name => name.startsWith(prefix) && name !== cacheName).map(name => caches.delete(name)),
  );
}

/**
 * A new version of this worker takes over only when the old one is idle, and each request that reaches the old one can
 * delay that by minutes. So the most frequent requests bypass the worker, where the browser supports it: those to the
 * server, and the icon, which is read at every change of address. Chromium does not let the requests of a shared worker
 * bypass it.
 */
const bypasses = [
  { condition: { urlPattern: '/favicon.png' }, source: { cacheName } },
  ...['/api/*', '/alive', '/trello', '/socket.io/*'].map(urlPattern => ({
    condition: { urlPattern },
    source: 'network',
  })),
];

self.addEventListener('install', event => {
  event.addRoutes?.(bypasses).catch(console.warn);
  event.waitUntil(precache().then(() => self.skipWaiting()));
});

self.addEventListener('activate', event => event.waitUntil(self.clients.claim()));

// A page names one of its scripts, which tells the build that it runs.
self.addEventListener('message', event => {
  if (event.data.unclaimed) {
    if (build.files.includes(event.data.unclaimed)) event.waitUntil(self.clients.claim());
  } else if (build.files.includes(event.data)) event.waitUntil(refill().then(dropOtherBuilds));
  else event.source.postMessage('outdated');
});

self.addEventListener('fetch', event => {
  const { origin, pathname } = new URL(event.request.url);
  if (event.request.method !== 'GET' || origin !== location.origin || serverPaths.test(pathname)) return;
  event.respondWith(answer(event.request, pathname));
});
