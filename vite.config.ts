import { defineConfig } from 'vite';
import { pagePackages } from './scripts/pagePackages.mjs';
import { pagePolicy } from './scripts/pagePolicy.mjs';
import { quickStart } from './scripts/quickStart.mjs';
import { serviceWorker } from './scripts/serviceWorker.mjs';
import { styleSheets } from './scripts/styleSheets.mjs';
import { textsWithCode } from './scripts/textsWithCode.mjs';

const server = `http://127.0.0.1:${process.env.SERVER_PORT ?? 3000}`;

const languageOf = (file: string | null | undefined) =>
  file?.match(/shared\/texts\/(..\/)/)?.[1]?.replace('/', '-') ?? '';

export default defineConfig(({ mode }) => ({
  // The phone shell opens the page as a file.
  base: mode === 'phone' ? './' : '/',
  plugins: [styleSheets(), quickStart(), textsWithCode(), pagePolicy(), serviceWorker()],
  resolve: { tsconfigPaths: true },
  build: {
    outDir: mode === 'phone' ? 'dist/phone' : 'dist/page',
    target: 'es2023',
    modulePreload: { polyfill: false },
    // On a slow machine this advice would fill the screen of whoever starts the app.
    rolldownOptions: {
      checks: { bundlerTimings: false },
      // An update knows by their names which files were in use, and should not fetch every language.
      output: { chunkFileNames: chunk => `assets/${languageOf(chunk.facadeModuleId)}[name]-[hash].js` },
    },
  },
  // As a module, the worker would write a cache of its compiled code at every start, and never read it.
  worker: { format: 'iife', rolldownOptions: { output: { strict: true } } },
  optimizeDeps: { include: pagePackages },
  server: {
    proxy: { '/api/': server, '/alive': server, '/trello': server, '/socket.io': { target: server, ws: true } },
  },
}));
