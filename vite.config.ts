import { defineConfig } from 'vite';
import { pagePackages } from './scripts/pagePackages.mjs';
import { styleSheets } from './scripts/styleSheets.mjs';

const server = `http://127.0.0.1:${process.env.SERVER_PORT ?? 3000}`;

export default defineConfig({
  plugins: [styleSheets()],
  resolve: { tsconfigPaths: true },
  build: { outDir: 'dist/page', target: 'es2023' },
  worker: { format: 'es' },
  optimizeDeps: { include: pagePackages },
  server: { proxy: { '/api/': server, '/alive': server, '/socket.io': { target: server, ws: true } } },
});
