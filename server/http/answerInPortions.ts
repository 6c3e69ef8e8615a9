import { Readable } from 'node:stream';
import { abridged, type SavedAnswer } from '@/shared/requests/savedAnswer';
import { change, type UserChange } from '../core/change';
import type { Context } from '../core/Context';
import { inSharedCommit } from '../core/inSharedCommit';
import { lengthInJson } from '../core/lengthInJson';
import { lifetime } from '../core/lifetime';
import { isRecord } from '../core/shapes';
import { changeByRequest } from './authorize';
import { compressPieces, holdsSecret } from './compression';
import { inTurns } from './inTurns';
import { type Asked, findChange, finishChange, storeChange } from './longChanges';
import { inputOf } from './readInput';
import type { Route } from './route';
import { gatherChanges, refreshed } from './savedOnce';
import { countUntaken } from './untakenAnswers';

/** The records of an answer as JSON text. Those that `comeLater` stay abridged. */
async function* listAsText(
  server: Context,
  { caller }: Asked,
  records: unknown[],
  comeLater?: Set<unknown>,
): AsyncGenerator<string> {
  const present = (c: UserChange, record: unknown) => {
    if (isRecord(record) && comeLater?.has(record.uuid)) return abridged('', record);
    return isRecord(record) && record.isAbridged ? refreshed(c, record) : record;
  };
  let mark = '[';
  for await (const shown of inTurns(server, caller, records, present)) {
    if (!shown.length) continue;
    yield mark + JSON.stringify(shown).slice(1, -1);
    mark = ',';
  }
  if (lifetime(server).hasEnded) throw new Error('The server has ended in the middle of an answer.');
  yield mark === '[' ? '[]' : ']';
}

async function* answerAsText(server: Context, asked: Asked, { answer, changedEntries }: SavedAnswer) {
  if (asked.save) yield '{"answer":';
  const comeLater = asked.caller.answeredConnectionId ? new Set(changedEntries.map(({ uuid }) => uuid)) : undefined;
  if (Array.isArray(answer)) yield* listAsText(server, asked, answer, comeLater);
  else yield JSON.stringify(answer);
  if (!asked.save) return;
  yield ',"changedEntries":';
  yield* listAsText(server, asked, changedEntries);
  yield '}';
}

/** Gives the whole answer where one portion is enough, else the id of the change that is to be finished. */
function begin(server: Context, route: Route, asked: Asked): SavedAnswer | number {
  const { caller, http, save } = asked;
  let id = findChange(server, asked);
  if (id !== undefined) return id;
  const plan = (c: never) => {
    const planned = route.plan!(c);
    const { portions, shared, leavesFollowUps } = planned;
    if (portions.length === 1 && !leavesFollowUps) return route.handle(c, portions[0] as never, shared as never);
    if (portions.length) id = storeChange(c, route, asked, planned);
    return [];
  };
  const perform = () => changeByRequest(server, route, caller, inputOf(http.request), plan);
  const saved = gatherChanges(server, caller, perform, (c, outcome) => id ?? save?.note(c, outcome));
  return id ?? saved;
}

/** Answers a request whose route has a plan. A repeated one waits for the first, or goes on where that was cut off. */
export async function answerInPortions(server: Context, route: Route, asked: Asked): Promise<unknown> {
  const { http, save } = asked;
  const begun = await inSharedCommit(server, asked.caller.user.id, () => {
    const repeated = save?.outcome();
    return repeated ? { repeated } : begin(server, route, asked);
  });
  // It is stored, and may take much memory while the change waits and runs.
  if (typeof begun === 'number') http.request.body = undefined;
  if (typeof begun !== 'number' && !('repeated' in begun)) return save ? begun : (begun.answer ?? undefined);
  const saved = typeof begun === 'number' ? await finishChange(server, begun) : begun.repeated;
  if (!save && saved.answer === null) return undefined;
  // A long change stores no secret, so a record may hold one only from here on.
  const answer = Array.isArray(saved.answer)
    ? saved.answer
    : change(server, asked.caller, c => refreshed(c, saved.answer));
  // What it names stays in memory until all is sent.
  countUntaken(server, asked.caller, http, lengthInJson(saved));
  http.reply.type('application/json; charset=utf-8');
  const pieces = Readable.from(answerAsText(server, asked, { ...saved, answer }));
  return !Array.isArray(answer) && holdsSecret(JSON.stringify(answer)) ? pieces : compressPieces(http, pieces);
}
