/*
 * Checks two rules of createRetention: a late answer to an older request must not replace newer
 * rows, and a chosen group must not outlive its test. A fake client keeps the resolver of each
 * request, so the test itself decides in which order the answers arrive.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { languages } from '@/shared/constants/languages';
import { Scope } from '@/shell/Scope';
import { InternalApiRestClient } from '@/shell/services';
import { createRetention, groupsOf, tests } from './createRetention';

test('only the answer for the shown filters is drawn, and a group goes with its test', async () => {
  const answers: ((rows: unknown) => void)[] = [];
  const send = vi.fn((_name: string, _input: object) => new Promise(resolve => answers.push(resolve)));
  InternalApiRestClient.provide(() => send as never);
  const scope = new Scope();
  onTestFinished(() => scope.destroy());
  const { rows$, isLoading$, setLanguage, setTest, setGroup } = createRetention(scope);
  const row = { dateInInternalFormat: '2026-03-02', days: [{ count: 1 }] };

  setLanguage(languages.de);
  // Index 0 belongs to the load that creation starts, index 1 to the one for the language. The
  // newer is answered first.
  answers[1]!([row]);
  await expect.poll(() => rows$.getValue()).toEqual([row]);
  answers[0]!([]);
  // Lets the older load continue before the check, which would otherwise prove nothing.
  await Promise.resolve();
  expect([rows$.getValue(), isLoading$.getValue()]).toEqual([[row], false]);

  setLanguage(null);
  setTest(tests[0]!);
  setGroup(groupsOf(tests[0]!)[0]!);
  setTest(null);
  setTest(tests[0]!);
  const { key: testKey } = tests[0]!;
  // One body from creation, then one for each of the six setter calls. The last has groupKey null
  // although the same test was chosen again, so clearing the test did drop the group.
  expect(send.mock.calls.map(([, input]) => input)).toEqual([
    { body: {} },
    { body: { language: 'de' } },
    { body: {} },
    { body: { abTestFilter: { testKey, groupKey: null } } },
    { body: { abTestFilter: { testKey, groupKey: 'hideVideo' } } },
    { body: {} },
    { body: { abTestFilter: { testKey, groupKey: null } } },
  ]);
});
