import { request } from 'node:http';
import path from 'node:path';
import { text } from 'node:stream/consumers';
import { adminSocketIn } from './adminSocket.mjs';
import { build, install, root, run } from './project.mjs';

const words = process.argv.slice(2);
const socketPath = adminSocketIn(path.resolve(root, process.env.DATA_DIR || 'data'));

/** Null where no server runs. */
const answer = await new Promise(resolve =>
  request({ socketPath, method: 'POST' }, resolve)
    .on('error', () => resolve(null))
    .end(JSON.stringify(words)),
);

if (answer) {
  const isDone = answer.statusCode === 200;
  console[isDone ? 'log' : 'error'](await text(answer));
  process.exitCode = isDone ? 0 : 1;
} else {
  install();
  build();
  run(process.execPath, [path.join(root, 'dist/server/main.js'), 'admin', ...words]);
}
