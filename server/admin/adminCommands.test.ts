/*
 * Runs the real admin script as a separate process against a listening server, and checks through
 * Ann's own account that her staff rights come and go. It also checks how the script fails.
 */
import { execFile } from 'node:child_process';
import path from 'node:path';
import { promisify } from 'node:util';
import { expect, test } from 'vitest';
import { useTestServer } from '../testing/useTestServer';

const script = path.join(import.meta.dirname, '../../scripts/admin.mjs');

test('a command appoints and dismisses staff of the running server', async () => {
  const server = await useTestServer();
  await server.listen();
  const ann = await server.register('Ann');
  // The script finds the server by its data folder, so it must get the test server's.
  const type = (...words: string[]) =>
    promisify(execFile)(process.execPath, [script, ...words], {
      env: { ...process.env, DATA_DIR: server.settings.dataDir },
    });

  await type('staff', 'add', ann.email);
  expect(await ann.call('GET users/me')).toMatchObject({ isSuperAdmin: true });
  await type('staff', 'remove', ann.email);
  expect(await ann.call('GET users/me')).toMatchObject({ isSuperAdmin: false });

  // `execFile` rejects when the exit code is not zero, and its error carries `code` and `stderr`.
  await expect(type('staff', 'add', 'nobody@example.com')).rejects.toMatchObject({
    code: 1,
    stderr: expect.stringContaining('There is no account'),
  });
  // Without an address the command answers with its usage, which also counts as a failure.
  await expect(type('staff', 'add')).rejects.toMatchObject({ code: 1, stderr: expect.stringContaining('Usage') });
});
