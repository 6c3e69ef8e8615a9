import { beforeAll, expect, test, vi } from 'vitest';
import { loadLaterTexts } from '@/localization/textTables';
import { AuthenticationService } from '@/shell/services';
import { createNames } from './createNames';
import { updateProfile } from './updateProfile';

vi.mock('./updateProfile');
beforeAll(() => loadLaterTexts());

function start() {
  const user = { fullname: 'Ann', username: 'annie', initials: 'A' };
  AuthenticationService.provide(() => ({ requireUser: () => user }) as never);
  const save = vi.mocked(updateProfile).mockReset();
  save.mockImplementation(async changes => Object.assign(user, changes));
  return { user, save, names: createNames() };
}

test.each([
  ['fullname', '  ', 'Full name is required.'],
  ['fullname', 'x'.repeat(101), 'Please use max. 100 characters.'],
  ['username', 'Jör', 'Please use min. 4 characters.'],
  ['username', 'ann@home', 'The username contains invalid characters.'],
  ['initials', 'ABCDE', 'Please use max. 4 characters.'],
] as const)('the %s "%s" holds back all three names', async (kind, text, error) => {
  const { names, save } = start();
  names.type(kind === 'initials' ? 'fullname' : 'initials', 'OK');
  names.type(kind, text);
  await names.update();
  expect(names.getError(kind)).toBe(error);
  expect(save).not.toHaveBeenCalled();
});

test('only what was typed is sent, and neither a change from elsewhere nor a save takes typed text away', async () => {
  const { names, user, save } = start();
  await names.update();
  names.type('username', 'Jörg');
  user.fullname = 'Ann Berg';
  expect([names.textOf('fullname'), names.textOf('username')]).toEqual(['Ann Berg', 'Jörg']);

  const saving = names.update();
  names.type('initials', 'AB');
  await saving;
  expect(save.mock.calls).toEqual([[{ username: 'Jorg' }]]);
  expect([names.textOf('username'), names.textOf('initials')]).toEqual(['Jorg', 'AB']);
});
