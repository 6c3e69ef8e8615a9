import { expect, test } from 'vitest';
import { calledWithOwner } from './calledWithOwner';

const [me, ann, bob] = [1, 2, 3];
const mine = { id: 10, name: 'My Lists', created_by: me };

test.each([
  { why: 'of which only a list is shared', folder: { name: 'Home', created_by: ann }, hasRole: false, isNamed: true },
  { why: 'called like the own one', folder: { name: 'My Lists', created_by: ann }, hasRole: true, isNamed: true },
  { why: 'with a name of its own', folder: { name: 'Home', created_by: ann }, hasRole: true, isNamed: false },
  { why: 'called like a third one', folder: { name: 'Club', created_by: ann }, hasRole: true, isNamed: true },
  { why: 'of their own', folder: { name: 'Club', created_by: me }, hasRole: true, isNamed: false },
])('a folder $why is called with its owner: $isNamed', ({ folder, hasRole, isNamed }) => {
  const folders = [mine, { id: 11, ...folder }, { id: 12, name: 'Club', created_by: bob }];
  const named = calledWithOwner(folders, me, id => hasRole || id !== 11).map(({ id }) => id);
  expect([named.includes(11), named.includes(10)]).toEqual([isNamed, false]);
});
