import type { FastifyInstance } from 'fastify';
import type { ServerPage } from '@/shared/requests/request';
import { requests } from '@/shared/requests/requests';
import { isSavedAnswer, momentHeader, saveHeader, withEntriesOnce } from '@/shared/requests/savedAnswer';
import type { Caller } from '../core/change';
import type { Context } from '../core/Context';
import { inSharedCommit } from '../core/inSharedCommit';
import { asRefusal, Refusal } from '../core/Refusal';
import { asLanguage, inLanguage } from '../core/speech';
import { presentMoment } from '../core/stamp';
import { answerInPortions } from './answerInPortions';
import { authorize, changeByRequest } from './authorize';
import { asGuestBody, bodyLimits } from './bodyLimits';
import { type Exchange, headerOf, identifyCaller } from './identifyCaller';
import { LongAnswer, sparingMemory } from './longAnswer';
import { countUse } from './rateLimit';
import { inputOf } from './readInput';
import type { Route } from './route';
import { NumberedSave } from './savedOnce';
import { sendServerPage } from './sendServerPage';
import { countUntaken, hasManyUntaken, untilTaken } from './untakenAnswers';

const notYet = Symbol('notYet');

async function answer(server: Context, route: Route, caller: Caller, http: Exchange): Promise<unknown> {
  // An upload's answer is short, and other uploads may wait for it.
  if (!route.isUpload) await untilTaken(server, caller, http);
  const header = headerOf(http.request, saveHeader);
  const person = caller.user && { ...caller, user: caller.user };
  const save = header && person ? new NumberedSave(server, person, header) : undefined;

  const noteAndRethrow = (error: unknown): never => {
    const refusal = asRefusal(error);
    if (refusal) save?.noteRefusal(refusal);
    throw error;
  };

  const toSend = (result: unknown) =>
    sparingMemory(server, caller.answeredConnectionId && isSavedAnswer(result) ? withEntriesOnce(result) : result, {
      count: length => countUntaken(server, caller, http, length),
      inTurns: route.isSlow,
    });

  if (route.plan && person)
    return answerInPortions(server, route, { caller: person, http, save }).then(toSend, noteAndRethrow);

  // Only here, or the closures above would keep the body of a long change in memory to its end.
  const input = { ...inputOf(http.request), http };
  const transact = (work: (c: never) => unknown) => {
    const run = () => changeByRequest(server, route, caller, input, work);
    return save ? save.run(run) : run();
  };

  while (!route.isSlow) {
    const answered = await inSharedCommit(server, caller.user?.id, () => {
      // Those before it in this commit may have made the answers too many.
      if (hasManyUntaken(server, caller, http)) return notYet;
      try {
        // At once, since the entries of a long answer may be let go before the others in this commit are read.
        return toSend(transact(route.handle));
      } catch (error) {
        return noteAndRethrow(error);
      }
    });
    if (answered !== notYet) return answered;
    await untilTaken(server, caller, http);
  }
  try {
    const repeated = save?.repeated();
    if (repeated) return toSend(repeated);
    const target = authorize(server, route, caller, input.params);
    return await toSend(await route.handle({ ...server, ...caller, ...input, ...target, change: transact } as never));
  } catch (error) {
    return noteAndRethrow(error);
  }
}

export function serveRoute(app: FastifyInstance, server: Context, route: Route): void {
  const { permission, orPublished = false, ownSession, base = '/api/v1', takesForm, opens } = requests[route.name];
  const needsOwnSession = ownSession || permission === 'staff';
  const isOpen = permission === 'anyone' || orPublished;
  if (isOpen === route.needsUser) throw new Error(`"${route.name}" needs ${isOpen ? 'an open' : 'a signed-in'} route.`);
  const [method = '', path] = route.name.split(' ');
  if (route.acceptsCookie && method !== 'GET')
    throw new Error(`Other sites could send "${route.name}" with the cookie.`);

  function admit(http: Exchange): Caller {
    const options = { acceptsCookie: route.acceptsCookie, acceptsDeadToken: permission === 'anyone' };
    const caller = identifyCaller(server, http, options);
    if (!caller.user && route.needsUser) throw new Refusal('NO_SESSION');
    if (needsOwnSession && caller.callerKind !== 'session')
      throw new Refusal('FORBIDDEN', 'REFUSALS.NEEDS_OWN_SIGN_IN');
    return caller;
  }

  const callers = new WeakMap<object, Caller>();
  app.route({
    method,
    url: `${base}/${path}`,
    config: { base, takesForm, opens, acceptsCookie: route.acceptsCookie },
    bodyLimit: route.isUpload ? Math.ceil((server.settings.maxUpload * 4) / 3) + 4096 : bodyLimits.signedIn,
    // Before the body is read, so that a stranger cannot make the server take in a large one.
    async onRequest(request, reply) {
      if (
        route.isRateLimited &&
        countUse(server, `${route.name} ${request.ip}`, server.settings.signInLimit).remaining < 0
      )
        throw new Refusal('API_LIMIT_EXCEEDED', 'REFUSALS.TOO_MANY_TRIES');
      callers.set(request, admit({ request, reply }));
    },
    preParsing: async (request, reply, body) =>
      method === 'GET' || callers.get(request)!.user
        ? body
        : asGuestBody(body, route.guestBodyLimit?.({ ...server, http: { request, reply } })),
    async handler(request, reply) {
      // Checked again after the body has arrived: a thief could hold that back until the owner has ended the session.
      const caller = needsOwnSession ? admit({ request, reply }) : callers.get(request)!;
      const language = asLanguage(request.headers['accept-language']) ?? caller.user?.locale;
      const result = await inLanguage(language, () => answer(server, route, caller, { request, reply }));
      if (caller.user) reply.header(momentHeader, presentMoment(server));
      if (opens === 'redirect') return reply.redirect(result as string, 303);
      if (opens === 'page') return sendServerPage(reply, result as ServerPage);
      if (result === undefined) return reply.code(204).send();
      return reply.send(result instanceof LongAnswer ? result.send({ request, reply }) : result);
    },
  });
}
