/*
 * Checks how organization look-ups behave when loads fail or overlap, using a mocked store and
 * change events.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import type { Session } from '@/accounts/session/createSession';
import type { Voxnik } from '@/sdk/core/facade/createVoxnik';
import { eventBus } from '@/shared/eventBus';
import { Scope } from '@/shell/Scope';
import { AuthenticationService, VoxnikStore } from '@/shell/services';
import { createOrganizations } from './createOrganizations';

/**
 * Every organization holds workspace 1, so a look-up for it matches them all and the order
 * decides: holding(7, 3) yields 3, as the lowest id comes first.
 */
const holding = (...ids: number[]) => ({
  myOrganizationId: 7,
  organizations: ids.map(id => ({ id, volumeDetails: { workspaceIds: [1], listIds: [] } })),
});

test('a failed load answers null and is repeated; a late answer never replaces a newer one', async () => {
  const getOrganizations = vi.fn().mockRejectedValueOnce(new Error('offline')).mockResolvedValueOnce(holding(7, 3));
  VoxnikStore.provide(() => ({ getOrganizations }) as unknown as Voxnik);
  AuthenticationService.provide(() => ({ isGuest: () => false }) as Session);
  const scope = new Scope();
  onTestFinished(() => scope.destroy());
  const organizations = createOrganizations(scope);
  const holder = () => organizations.getOrganizationForWorkspace({ workspaceId: 1 });

  expect(await holder()).toBeNull();
  expect(await holder()).toMatchObject({ id: 3 });
  expect(await organizations.getOrganizationOfCurrentUser()).toMatchObject({ id: 7 });

  // Resolves in a later task, so this answer arrives after that of the second event.
  getOrganizations.mockReturnValueOnce(new Promise(resolve => setTimeout(resolve, 0, holding(4))));
  eventBus.emit('voxnik-organization-changed', 4);
  // Asked while the first reload is pending, it must still get 5, because an overtaken load waits
  // for the newer one.
  const askedMeanwhile = holder();
  getOrganizations.mockResolvedValueOnce(holding(5));
  eventBus.emit('voxnik-organization-changed', 5);
  expect(await askedMeanwhile).toMatchObject({ id: 5 });
});
