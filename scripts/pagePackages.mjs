/**
 * The packages of page and worker. The development server would find those of the worker and of late chunks only
 * while the page runs, and reload it for them.
 */
export const pagePackages = [
  'preact',
  'preact/hooks',
  'preact/jsx-runtime',
  'preact/jsx-dev-runtime',
  '@preact/signals',
  'idb',
  'socket.io-client',
  'es-toolkit',
  'rrule',
  'dompurify',
  'marked',
  'turndown',
  ...['view', 'state', 'commands', 'language', 'lang-markdown'].map(name => `@codemirror/${name}`),
  '@lezer/highlight',
  'dayjs',
  ...['de', 'es', 'fr', 'it', 'ko', 'pt-br', 'ru', 'zh-tw'].map(name => `dayjs/locale/${name}`),
  ...['utc', 'customParseFormat', 'localizedFormat', 'localeData', 'updateLocale', 'relativeTime'].map(
    name => `dayjs/plugin/${name}`,
  ),
];
