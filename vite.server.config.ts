import { defineConfig } from 'vite';

export default defineConfig({
  resolve: { tsconfigPaths: true },
  publicDir: false,
  build: { ssr: 'server/main.ts', outDir: 'dist/server', target: 'node20', sourcemap: true },
  // Node cannot load these two as modules by itself.
  ssr: { noExternal: ['rrule', 'dayjs'] },
});
