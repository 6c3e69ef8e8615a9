import { expect, test, vi } from 'vitest';
import { VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import { Scope } from '@/shell/Scope';
import { AuthenticationService } from '@/shell/services';
import type { Session } from '../session/createSession';
import { RegisterController, type PassedUrlParams } from './RegisterController';

const typed = { email: 'ann@example.com', fullname: 'Ann', password: 'abcdefg1' };

function open(params: PassedUrlParams = {}) {
  const session = {
    register: vi.fn(async () => ({ emails: [{ email: 'invited@example.com' }] })),
    login: vi.fn(async () => {}),
  };
  AuthenticationService.provide(() => session as unknown as Session);
  return { session, form: RegisterController(new Scope(), params) };
}

test.each([
  [{ password: 'abcdefgh' }, { password: 'Please include at least one number' }],
  [{ password: '12345678' }, { password: 'Please include at least one letter from A to Z' }],
  [{ password: 'abcd efg1' }, { password: 'Please do not use spaces' }],
  [{ password: 'abcdef1' }, { password: 'Please use at least 8 characters' }],
  [{ email: ' ' }, { email: 'Email is required' }],
  [{ email: 'ann@example' }, { email: 'Please enter a valid email' }],
  [{ email: 'Ann ann@example.com' }, { email: 'Please enter a valid email' }],
  [{ fullname: 'n'.repeat(101) }, { fullname: 'Please use up to 100 characters' }],
  [
    { fullname: ' ', password: '' },
    { fullname: 'Fullname is required', password: 'Password is required' },
  ],
])('%j is not sent', async (differences, problems) => {
  const { session, form } = open();
  await form.submit({ ...typed, ...differences });
  expect(form.problems$.getValue()).toEqual(problems);
  expect(session.register).not.toHaveBeenCalled();
});

test('an account is made once, however often the sign-in after it has to be tried', async () => {
  const { session, form } = open({ verify: 'v', hash: 'h', nextState: 'userToday' });
  session.login.mockRejectedValueOnce(VoxnikErrorCodes.NOT_AVAILABLE_OFFLINE);
  await Promise.all([form.submit(typed), form.submit(typed)]);
  expect(form.problems$.getValue().form).toMatch(/offline/);
  expect(form.addressToVerify$.getValue()).toBeNull();

  await form.submit(typed);
  expect(form.problems$.getValue()).toEqual({});
  expect(session.register).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ email: undefined }));
  const credentials = { emailOrUsername: 'invited@example.com', password: typed.password, nextState: 'userToday' };
  expect(session.login.mock.calls).toEqual([[credentials], [credentials]]);
});
