import { setImmediate as othersTurn } from 'node:timers/promises';
import cookie from '@fastify/cookie';
import cors from '@fastify/cors';
import multipart from '@fastify/multipart';
import staticFiles from '@fastify/static';
import Fastify, { type FastifyReply, type FastifyRequest } from 'fastify';
import type { ErrorRecord } from '@/shared/constants/errorCodes';
import type { RequestTraits } from '@/shared/requests/request';
import { momentHeader, serverTimeHeader } from '@/shared/requests/savedAnswer';
import { Slots } from '@/shared/Slots';
import { isoTime } from '../core/Clock';
import type { Context } from '../core/Context';
import { asRefusal, Refusal } from '../core/Refusal';
import { inLanguage, t } from '../core/speech';
import { bodyLimits, endWhenSilent } from './bodyLimits';
import { compressAnswer } from './compression';
import { readJson } from './readJson';
import { scimError, scimJson } from '../organizations/scim/scimError';
import { routes } from './route';
import { sendServerPage } from './sendServerPage';
import { servePage } from './servePage';
import { serveRoute } from './serveRoute';
import { siteOf } from './sites';

/** What went wrong inside is logged, and not told to the caller. */
function recordOf(error: unknown) {
  const refusal = asRefusal(error);
  if (refusal) return refusal.record;
  const { statusCode = 500 } = (error ?? {}) as { statusCode?: number };
  if (statusCode === 413) return { ...new Refusal('BAD_REQUEST', 'REFUSALS.TOO_LARGE_TO_SEND').record, statusCode };
  if (statusCode < 500) return new Refusal('BAD_REQUEST').record;
  console.error(error);
  return new Refusal('UNKNOWN_ERROR').record;
}

/** The words for a page that the server draws itself. The app finds them by the key in the error's record. */
const wordsOf = ({ description, descriptionTranslateId: key, translateValues }: ErrorRecord) =>
  key ? t(key, translateValues) : description;

const traitsOf = (request: FastifyRequest) => (request.routeOptions.config ?? {}) as RequestTraits;

function sendError(error: unknown, request: FastifyRequest, reply: FastifyReply) {
  const record = recordOf(error);
  const { base, opens } = traitsOf(request);
  if (base === '/api/scim/v2') return void reply.code(record.statusCode).type(scimJson).send(scimError(record, error));
  if (opens)
    return void sendServerPage(reply.code(record.statusCode), {
      text: inLanguage(request.headers['accept-language'], () => wordsOf(record)),
    });
  void reply
    .code(record.statusCode)
    .type('application/json')
    .header('cache-control', 'no-store')
    .send({ error: { ...record, message: record.description } });
}

/** As a text and as a value, a file in base64 takes hundreds of megabytes until its request is answered. */
const longBodies = new Slots(1);

export async function createHttpApp(server: Context) {
  const { settings, clock } = server;
  const app = Fastify({
    bodyLimit: bodyLimits.guest,
    trustProxy: (_address, hop) => hop < settings.trustedProxies,
    forceCloseConnections: true,
    routerOptions: { ignoreTrailingSlash: true },
    frameworkErrors: sendError,
  });
  app.setErrorHandler(sendError);
  app.setNotFoundHandler((request, reply) => sendError(new Refusal('NOT_FOUND'), request, reply));

  const onceAnswered = new WeakMap<FastifyRequest, () => void>();
  // The usual parser refuses an empty body, but clients name JSON as the type even of requests without a body.
  app.removeAllContentTypeParsers();
  app.addContentTypeParser(
    ['application/json', scimJson],
    { parseAs: 'buffer' },
    async (request: FastifyRequest, body: Buffer) => {
      // Only a file in base64 is so long. Each step takes its time, so others are served in between.
      const isLong = body.length > bodyLimits.signedIn;
      if (isLong) {
        // It has arrived whole, so no slow sender keeps the others waiting.
        const answered = new Promise<void>(end => onceAnswered.set(request, end));
        await new Promise<void>(begin => void longBodies.run(() => (begin(), answered)));
        await othersTurn();
      }
      const text = body.toString();
      if (isLong) await othersTurn();
      return text ? readJson(text) : undefined;
    },
  );
  app.addContentTypeParser(
    'application/x-www-form-urlencoded',
    { parseAs: 'string' },
    async (request: FastifyRequest, body: string) => {
      if (!traitsOf(request).takesForm) throw new Refusal('BAD_REQUEST', 'This request takes JSON.');
      return Object.fromEntries(new URLSearchParams(body));
    },
  );

  app.addHook('onRequest', (request, reply, done) => {
    endWhenSilent(clock, request.raw);
    reply.headers({
      [serverTimeHeader]: isoTime(clock.now()),
      'cache-control': 'no-store',
      'x-content-type-options': 'nosniff',
      'referrer-policy': 'same-origin',
    });
    done();
  });
  // Without credentials: another origin gets only what the token in its own hands allows.
  await app.register(cors, {
    origin: '*',
    methods: ['GET', 'POST', 'PUT', 'DELETE'],
    exposedHeaders: [
      serverTimeHeader,
      momentHeader,
      'content-disposition',
      'x-ratelimit-limit',
      'x-ratelimit-remaining',
      'x-ratelimit-reset',
    ],
    maxAge: 7200,
  });
  // Cookies ignore ports, so a browser also sends the apps' to a port of published lists, which other sites may frame.
  const isPublic = (request: FastifyRequest) => siteOf(settings, request) === 'public';
  app.addHook('onRequest', (request, _reply, done) => {
    if (isPublic(request)) delete request.headers.cookie;
    done();
  });
  await app.register(cookie);
  app.addHook('onSend', (request, reply, payload, done) => {
    if (isPublic(request)) reply.removeHeader('set-cookie');
    done(null, payload);
  });
  app.addHook('onSend', (request, _reply, payload, done) => {
    onceAnswered.get(request)?.();
    done(null, payload);
  });
  app.addHook('onSend', compressAnswer);
  await app.register(multipart, { limits: { fileSize: settings.maxUpload } });
  await app.register(staticFiles, { serve: false });

  for (const route of routes(server)) serveRoute(app, server, route);
  app.get('/alive', () => ({ alive: true }));
  app.get('/*', (request, reply) => servePage(server, request, reply));
  return app;
}
