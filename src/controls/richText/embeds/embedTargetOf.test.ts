import { expect, test, vi } from 'vitest';
import { findEmbedIdentifier } from './embedTargetOf';

vi.mock('@/shell/globals', () => ({
  globals: {
    serverUrl: 'https://base.example.com',
    sites: { site: 'base', addresses: { todos: 'https://example.com' } },
  },
}));

test.each([
  ['https://base.example.com/i/list/entry/name?v=1', 'voxnik/list-entry'],
  ['https://public.example.com/c/list', 'voxnik/list'],
  ['https://example.com/c/list', 'voxnik/list'],
  ['https://base.example.com/profile', undefined],
  ['https://base.example.com.evil.org/i/list/entry', 'base.example.com.evil.org'],
  ['https://www.other.com/i/list/entry', 'other.com'],
  ['mailto:a@example.com', undefined],
])('%s is embedded as %s', (address, identifier) => expect(findEmbedIdentifier(address)).toBe(identifier));
