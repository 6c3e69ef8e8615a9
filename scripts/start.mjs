import { build, install, root } from './project.mjs';

install();
build();
process.chdir(root);
process.setSourceMapsEnabled(true);
await import('../dist/server/main.js');
