import { expect, test } from 'vitest';
import { returnAddress } from './returnAddress';

const publicUrl = 'https://todo.example.com';

test.each([
  ['https://todo.example.com/login?nextState=msTeams.loginEnd'],
  ['https://base.example.com/login'],
  ['todoexample:///login?nextState=list'],
  ['http://127.0.0.1:49152/'],
  ['https://x:y@todo.example.com/login?token=planted&nonce=x#more', 'https://todo.example.com/login'],
])('a sign-in may return to %s', (given, kept = given) => {
  expect(returnAddress(given, publicUrl).href).toBe(kept);
});

test.each([
  'https://evil.example/login',
  'https://todo.example.com.evil.example/login',
  'https://todo.example.com@evil.example/login',
  'https://evil.example\\@todo.example.com/login',
  'https://public.example.com/login',
  'https://todo.example.com:8443/login',
  'http://todo.example.com/login',
  'https://todo.example.com/login/../api/v1/oauth/authorize',
  'http://127.0.0.1.evil.example/',
  'evilexample:///login',
  'todoexample://evil.example/login',
  'javascript:///login',
  '//evil.example/login',
  '/login',
])('but not to %s', given => {
  expect(() => returnAddress(given, publicUrl)).toThrow('cannot return');
});

test('a host that is no app of ours has no neighbours', () => {
  expect(() => returnAddress('https://base.example.com/login', 'https://tasks.example.com')).toThrow('cannot return');
});
