/*
 * Checks when a page may use answers to questions that were sent ahead, before it had connected to
 * the host. `restartAfter` records questions as a former page would, posts the stored message to
 * the host, and only then connects a new page. The host numbers its answers, so the number tells
 * whether the page got the early answer or a new one.
 */
import { expect, test } from 'vitest';
import { connectToHost } from '../ports/connectToHost';
import { createMessageLoop } from '../ports/createMessageLoop';
import { scriptedHost } from '../ports/testing/scriptedHost';
import type { HostEvent } from '../protocol/events';
import type { SdkRequest } from '../protocol/messages';
import { FIRST_QUESTIONS, FirstQuestions } from './FirstQuestions';
import { memoryStorage, testBuildConstants as buildConstants } from './testing/connectFacade';

const load = (name: string): SdkRequest => ({ type: 'loadRequest', resource: 'LIST', function: name });
const change = { name: 'resourceChanged', resource: 'LIST', identifiers: {} } as HostEvent;

/** A host that numbers its answers, and a page that has asked it these questions at its last start. */
async function restartAfter(...questions: SdkRequest[]) {
  let answers = 0;
  const count = () => ++answers;
  const { host, emit } = scriptedHost({
    loaders: {
      LIST: { count, hang: () => new Promise(() => {}), fail: () => Promise.reject({}), change: () => emit(change) },
    },
    commands: { count },
  });
  const storage = memoryStorage();
  const former = new FirstQuestions(storage, '/', buildConstants);
  for (const question of questions) former.take(question);
  former.end();

  const { port1, port2 } = new MessageChannel();
  createMessageLoop(() => host).onConnected(port1);
  // The message goes out before `connectToHost` runs, so the host can be working on it while the
  // page is not yet listening.
  port2.postMessage(JSON.parse(storage.getItem(FIRST_QUESTIONS)!)[0].message);
  const firstQuestions = new FirstQuestions(storage, '/', buildConstants);
  const threads = [{ canDie: false, start: () => port2 }];
  const send = connectToHost({ threads, buildConstants, firstQuestions, onEvent() {}, onRestart() {} });
  const roundTrip = () => send({ type: 'commandRequest', function: 'getSyncStatus' });
  await new Promise(resolve => setTimeout(resolve, 20));
  await roundTrip();
  await roundTrip();
  return { send, emit, roundTrip, firstQuestions };
}

// With [1, 2] the first load gets the early answer and the second asks anew. With [2, 3] answer 1
// was dropped because of the change. A repeated command would have used up number 1.
test.each<[string, SdkRequest[], number[]]>([
  ['once', [load('count')], [1, 2]],
  ['beside questions that hang or fail', [load('hang'), load('fail'), load('count')], [1, 2]],
  ['not if a change came while the host answered', [load('count'), load('change')], [2, 3]],
  ['and no command is repeated', [{ type: 'commandRequest', function: 'count' }], [1, 2]],
])('an answer from ahead is given %s', async (_, questions, expected) => {
  const { send } = await restartAfter(...questions);
  expect([await send(load('count')), await send(load('count'))]).toEqual(expected);
});

test.each(['a change', 'the first screen'])('after %s the host is asked again', async what => {
  const { send, emit, roundTrip, firstQuestions } = await restartAfter(load('count'));
  if (what === 'a change') emit(change);
  else firstQuestions.end();
  // Gives the emitted change time to reach the page before it loads again.
  await roundTrip();
  // Number 1 went to the early question, so 2 shows that its answer was no longer used.
  expect(await send(load('count'))).toBe(2);
});
