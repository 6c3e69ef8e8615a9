import path from 'node:path';
import { build } from 'vite';

const moduleNamed = name => new RegExp(`/src/(${name})\\.tsx?$`);
const names = [];
function rootsAt(...files) {
  names.push(...files);
  return moduleNamed(files.join('|'));
}

const guestRoots = rootsAt(
  'start/main',
  'accounts/login/LoginDialog',
  'accounts/register/RegisterDialog',
  // Shared by the watcher for new versions, which every page fetches, and by code that few guests need.
  'shared/isQuotaExceededError',
);
const userRoots = rootsAt(
  'start/startLater',
  'localization/laterLocalization',
  'collection/page/ListPage',
  'views/list/listView',
  // What the first screens ask for as soon as they stand.
  'access/members/VoxnikListUsersDropdown',
  'lists/home/VoxnikListBadge',
);

const flavourRoots = {
  todos: rootsAt('apps/todos/flavour/configureTodos'),
  base: rootsAt('apps/general/configureGeneral', 'controls/cardValues/lateCardValues'),
};

/** An entry's details and most types of fields, each of which would otherwise come in a dozen small files. */
const detailsRoots = rootsAt(
  'controls/\\w+/\\w+Faces',
  'entries/details/EntryDetailsDialog',
  'apps/todos/details/TodosEntryDetailsDialog',
  'entries/tasks/VoxnikTaskProgressBar',
);

/** They use a little of everything, and are fetched after every start. */
const helperRoots = rootsAt('start/windowApi/utils/utils');

/**
 * Such a module goes into the common file "user": in one flavour's file, the other would have to fetch that too, for its
 * own first screen or for the details.
 */
function isShared(id, context) {
  const above = new Set([id]);
  for (const each of above) for (const importer of context.getModuleInfo(each)?.importers ?? []) above.add(importer);
  const isAbove = root => [...above].some(each => root.test(each));
  return [...Object.values(flavourRoots), detailsRoots].filter(isAbove).length > 1;
}

/** Each root takes along all that it imports, unless a group before it has that. Other code is split as it is used. */
const groups = [
  { name: 'guest', test: guestRoots },
  { name: (id, context) => (userRoots.test(id) || isShared(id, context) ? 'user' : null) },
  ...Object.entries(flavourRoots).map(([name, test]) => ({ name, test })),
  { name: 'details', test: detailsRoots },
  { name: 'helpers', test: helperRoots },
];

/** `start/headStart.ts` as a script that stands alone, and calls it with these files. */
async function headStartScript(files) {
  const entry = path.join(import.meta.dirname, '../src/start/headStart.ts');
  const [{ output }] = await build({
    configFile: false,
    logLevel: 'warn',
    resolve: { tsconfigPaths: true },
    build: { write: false, target: 'es2023', lib: { entry, formats: ['iife'], name: 'head' } },
  });
  return `(()=>{${output[0].code.trim()};head.headStart(${JSON.stringify(files)})})()`;
}

/**
 * Puts all code on the way to a list into two files and one for each flavour, and lets the start page ask for them and
 * for the worker side by side. The code of an entry's details follows in one more file. Even from the cache, each file
 * costs a millisecond or two of the page's thread.
 * @returns {import('vite').Plugin}
 */
export function quickStart() {
  let config;
  return {
    name: 'quick-start',
    // The pages of benchmarks have a root of their own, and none of these files.
    apply: ({ root }, { command }) => command === 'build' && !root,
    config: () => ({ build: { rolldownOptions: { output: { codeSplitting: { groups } } } } }),
    configResolved: resolved => void (config = resolved),
    // Without this, a renamed file would only make the start slower.
    buildEnd(failure) {
      const modules = [...this.getModuleIds()];
      const lost = names.filter(name => !modules.some(id => moduleNamed(name).test(id)));
      if (!failure && lost.length)
        this.error(`scripts/quickStart.mjs names files that do not exist: ${lost.join(', ')}`);
    },
    async transformIndexHtml(html, { bundle }) {
      const addresses = pattern =>
        Object.keys(bundle)
          .filter(name => pattern.test(name))
          .map(name => config.base + name);
      const script = await headStartScript({
        // The phone shell has no shared worker.
        worker: config.mode === 'phone' ? undefined : addresses(/^assets\/worker-.*\.js$/)[0],
        userScripts: addresses(/^assets\/user-.*\.js$/),
        flavours: { todos: addresses(/^assets\/todos-[\w-]{8}\./), base: addresses(/^assets\/base-[\w-]{8}\./) },
      });
      // A sheet that a script adds later would delay the first screen, and make the browser compute all styles again.
      const [sheet] = addresses(/^assets\/user-.*\.css$/);
      return html
        .replace('</head>', `  <link rel="stylesheet" crossorigin href="${sheet}">\n  </head>`)
        .replace('<script>', () => `<script>${script}</script>\n    <script>`);
    },
  };
}
