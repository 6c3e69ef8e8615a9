/*
 * Mounts the list of users in a real browser with 61 people and checks searching, paging and the
 * text for no match. The queries build on each other in one mounted page, so their order matters.
 */
import { range } from 'es-toolkit';
import { expect, test } from 'vitest';
import { page } from 'vitest/browser';
import { scriptedFacade } from '@/sdk/core/facade/testing/scriptedFacade';
import type { OrganizationUser } from '@/shared/records/access';
import { ObservableValue } from '@/shell/ObservableValue';
import { VoxnikStore } from '@/shell/services';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { mountWithDialogs } from '@/ui/dialogs/testing/mountWithDialogs';
import { SearchableUsers } from './SearchableUsers';

/**
 * The cast lets the users do with just the fields that the search and the rows read.
 */
const makeUser = (id: number, fullname: string, ...addresses: string[]) =>
  ({ id, fullname, username: `user${id}`, emails: addresses.map(email => ({ email })) }) as OrganizationUser;

/**
 * The end of range is exclusive, so this gives Ann 1 to Ann 59, then Bob and Cy.
 */
const team = [
  ...range(1, 60).map(id => makeUser(id, `Ann ${id}`)),
  makeUser(60, 'Bob', 'bob@firm.example', 'Hannes@home.example'),
  makeUser(61, 'Cy'),
];

test('people are found by any of their names and addresses, and shown 25 at a time', async () => {
  const { voxnik } = await scriptedFacade({});
  VoxnikStore.provide(() => voxnik);
  const users = { value$: new ObservableValue(team), error$: new ObservableValue(null), load: async () => {} };
  await mountWithDialogs(
    <SearchableUsers users={users}>
      {({ id, fullname }) => <VoxnikUiListRow key={id} class="person" title={fullname} />}
    </SearchableUsers>,
  );
  const count = () => expect.poll(() => document.querySelectorAll('.person').length);
  const search = page.getByRole('searchbox');
  const more = page.getByRole('button', { name: 'More' });

  // Trimmed and in lower case this is "ann". It matches the 59 Anns and also Bob, whose second
  // address contains it in "Hannes", hence 60 below.
  await search.fill(' ANN ');
  for (const shown of [25, 50]) {
    await count().toBe(shown);
    await more.click();
  }
  await count().toBe(60);
  await expect.element(more).not.toBeInTheDocument();
  await search.fill('user61');
  await count().toBe(1);
  await search.fill('dora');
  await expect.element(page.getByText("We don't know this user name or email address")).toBeVisible();
});
