import { expect, test } from 'vitest';
import type { WorkspaceWithLists } from '@/shared/records/list';
import { globals } from '@/shell/globals';
import { listsToHandOver } from './listsToHandOver';

const [ME, OTHER] = [1, 2];
const tagged = (tag: string, isOwner = true) => [{ appType: globals.appType, tag, isOwner }];
const list = (name: string, day: number, created_by = ME, resourceTags = tagged('list')) => ({
  name,
  created_by,
  resourceTags,
  updated_at: `2026-01-0${day}T00:00:00Z`,
});

const workspaces = [
  {
    created_by: ME,
    resourceTags: tagged('folder'),
    lists: [
      list('Inbox', 9, ME, tagged('inbox')),
      list('old', 1),
      list('new', 5),
      list('connected', 3, ME, tagged('list', false)),
      list('handed over', 6, OTHER),
    ],
  },
  { created_by: OTHER, resourceTags: tagged('folder'), lists: [list('elsewhere', 4)] },
  { created_by: ME, resourceTags: [], lists: [list('in another app', 2)] },
] as unknown as WorkspaceWithLists[];

test.each([
  ['account', ['new', 'elsewhere', 'connected', 'in another app', 'old']],
  ['app', ['new', 'old']],
] as const)('leaving the %s offers %j', (leaving, names) => {
  expect(listsToHandOver(workspaces, ME, leaving).map(({ list }) => list.name)).toEqual(names);
});
