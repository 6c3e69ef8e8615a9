/*
 * Checks the audit log's paging against a fake store whose entries shift between two pages.
 */
import { range, uniqBy } from 'es-toolkit';
import { expect, test } from 'vitest';
import type { Voxnik } from '@/sdk/core/facade/createVoxnik';
import { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';
import { createAuditLog } from './createAuditLog';

test('entries that come in between neither stop the paging nor show others twice', async () => {
  // The end is excluded: inOrder(60, 0) gives 60 down to 1, newest first.
  const inOrder = (from: number, to: number) => range(from, to, -1).map(n => ({ uuid: `${n}` }));
  let stored = inOrder(60, 0);
  const loadActivities = async ({ skip, limit }: { skip: number; limit: number }) => ({
    total: stored.length,
    activities: stored.slice(skip, skip + limit),
  });
  VoxnikStore.provide(() => ({ organization: () => ({ loadActivities }) }) as unknown as Voxnik);

  const log = createAuditLog(new Scope(), 7);
  await expect.poll(() => log.activities$.getValue().length).toBe(25);
  // With 30 entries added in front, skipping 25 returns 65 to 41. Of these, 60 to 36 are already
  // shown, so only 65 to 61 are added.
  stored = [...inOrder(90, 60), ...stored];
  // The cap ends the loop should hasMore$ stay true.
  for (let pages = 0; pages < 10 && log.hasMore$.getValue(); pages++) await log.loadMore();

  const shown = log.activities$.getValue();
  expect(shown).toEqual(expect.arrayContaining(inOrder(60, 0)));
  expect(uniqBy(shown, ({ uuid }) => uuid)).toEqual(shown);
  expect(log.hasMore$.getValue()).toBe(false);
});
