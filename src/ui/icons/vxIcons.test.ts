import { readdirSync, readFileSync } from 'node:fs';
import path from 'node:path';
import { expect, test } from 'vitest';
import vxIcons from './vxIcons.json';

// An unknown name shows no icon and causes no error.
test('every "vx" icon that the code names exists', () => {
  const src = path.join(import.meta.dirname, '../..');
  const unknown = readdirSync(src, { recursive: true, encoding: 'utf8' })
    .filter(file => /\.tsx?$/.test(file))
    .flatMap(file =>
      [...readFileSync(path.join(src, file), 'utf8').matchAll(/\bvx-([\w-]+)(?=['"` ])/g)]
        .filter(([, name]) => !(name! in vxIcons))
        .map(([name]) => `${name} in ${file}`),
    );
  expect(unknown).toEqual([]);
});
