import { createHash } from 'node:crypto';
import { escape } from 'es-toolkit';
import type { FastifyReply } from 'fastify';
import type { ServerPage } from '@/shared/requests/request';

const script = 'opener?.postMessage(document.body.dataset.message, location.origin)';
const style =
  ':root{color-scheme:light dark;font:17px/1.5 system-ui}p{max-width:32em;margin:20vh auto;text-align:center}';

const hashed = (source: string) => `'sha256-${createHash('sha256').update(source).digest('base64')}'`;
const policy = `default-src 'none'; script-src ${hashed(script)}; style-src ${hashed(style)}; frame-ancestors 'none'`;

/** Script and style are fixed, and what the page is given is never more than text. */
export function sendServerPage(reply: FastifyReply, { text, messageToOpener, redirectTo }: ServerPage) {
  if (redirectTo) return reply.redirect(redirectTo, 303);
  const head = `<meta name="viewport" content="width=device-width"><title>Voxnik</title><style>${style}</style>`;
  const body =
    messageToOpener === undefined
      ? '<body>'
      : `<body data-message="${escape(messageToOpener)}"><script>${script}</script>`;
  return reply
    .type('text/html; charset=utf-8')
    .header('content-security-policy', policy)
    .send(`<!doctype html><html lang="en">${head}${body}<p>${escape(text)}</p>`);
}
