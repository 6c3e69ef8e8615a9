import path from 'node:path';

/**
 * Where a running server takes in the commands of `npm run admin`. Windows has no sockets in folders, only named pipes.
 */
export const adminSocketIn = dataDir =>
  path.join(process.platform === 'win32' ? '\\\\?\\pipe' : '', dataDir, 'admin.sock');
