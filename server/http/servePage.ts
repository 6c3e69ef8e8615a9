import { readFile, stat } from 'node:fs/promises';
import path from 'node:path';
import type { FastifyReply, FastifyRequest } from 'fastify';
import { sitesMetaName } from '@/shared/constants/sites';
import type { Context } from '../core/Context';
import { Refusal } from '../core/Refusal';
import { compressors, encodingFor } from './compression';
import { scriptOrigins } from './scriptOrigins';
import { sitesOfPage } from './sites';

const textTypes: Record<string, string> = {
  '.html': 'text/html',
  '.js': 'text/javascript',
  '.css': 'text/css',
  '.json': 'application/json',
  '.webmanifest': 'application/manifest+json',
  '.svg': 'image/svg+xml',
};

/** Each file is compressed once per build. */
const compressed = new Map<string, { version: string; bytes: Promise<Buffer> }>();

async function findFile(folder: string, name: string) {
  const file = path.join(folder, name);
  if (!file.startsWith(folder + path.sep)) return undefined;
  const stats = await stat(file).catch(() => undefined);
  return stats?.isFile() ? { file, version: `W/"${stats.size}-${stats.mtimeMs}"` } : undefined;
}

const metaTag = ([name, content]: [string, string]) =>
  `<meta name="${name}" content="${content.replaceAll('&', '&amp;').replaceAll('"', '&quot;')}" />`;

/**
 * The files that differ from site to site. The service worker does so that it keeps the page anew, and with it the
 * headers, whenever these settings change.
 */
const withSettings: Record<
  string,
  (text: string, metas: Record<string, string>, scripts: string[], teamsOrigins: string[] | null) => string
> = {
  'index.html': (text, metas, scripts) =>
    text
      .replace(/<meta charset.*?>/, tag => tag + Object.entries(metas).map(metaTag).join(''))
      .replace("script-src 'self'", own => [own, ...scripts].join(' ')),
  'service-worker.js': (text, ...settings) => `${text}\n// ${JSON.stringify(settings)}\n`,
};

/** A file of the built page; for every other address the start page, whose router knows what to do with it. */
export async function servePage(server: Context, request: FastifyRequest, reply: FastifyReply) {
  const { pageDir, teamsOrigins } = server.settings;
  const name = `/${(request.params as { '*': string })['*']}`;
  if (name.startsWith('/api/')) throw new Refusal('NOT_FOUND');
  // The names of built assets hold a hash of their content. One that is missing is of an older build, and no page.
  const isAsset = name.startsWith('/assets/');
  const found = (await findFile(pageDir, name)) ?? (isAsset ? undefined : await findFile(pageDir, 'index.html'));
  if (!found) throw new Refusal('NOT_FOUND');

  reply.header('cache-control', isAsset ? 'public, max-age=31536000, immutable' : 'no-cache');
  const sites = sitesOfPage(server.settings, request);
  // A tab in Teams leads on into the list, so it is the whole app that Teams may frame.
  if (sites.site !== 'public' && teamsOrigins)
    reply.header('content-security-policy', `frame-ancestors 'self' ${teamsOrigins.join(' ')}`);
  else if (sites.site !== 'public') reply.header('x-frame-options', 'SAMEORIGIN');

  const type = textTypes[path.extname(found.file)];
  const fillIn = withSettings[path.relative(pageDir, found.file)];
  if (fillIn) {
    const metas = { [sitesMetaName]: JSON.stringify(sites), ...server.settings.pageMetas };
    return reply
      .type(`${type}; charset=utf-8`)
      .send(fillIn(await readFile(found.file, 'utf8'), metas, scriptOrigins(server.settings), teamsOrigins));
  }

  const encoding = encodingFor(request);
  if (type) reply.header('vary', 'accept-encoding');
  if (!type || !encoding) return reply.sendFile(path.relative(pageDir, found.file), pageDir, { cacheControl: false });

  reply.header('etag', found.version);
  if (request.headers['if-none-match'] === found.version) return reply.code(304).send();
  const key = `${encoding} ${found.file}`;
  let cached = compressed.get(key);
  if (cached?.version !== found.version) {
    // For the whole page, quality 9 takes forty times as long and saves one per cent.
    const bytes = readFile(found.file).then(content => compressors[encoding](content, 6));
    cached = { version: found.version, bytes };
    compressed.set(key, cached);
  }
  const bytes = await cached.bytes;
  return reply.type(`${type}; charset=utf-8`).header('content-encoding', encoding).send(bytes);
}
