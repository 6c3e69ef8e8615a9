import { expect, test } from 'vitest';
import { createClientForm, type ClientField } from './createClientForm';

test.each<[ClientField, string, boolean]>([
  ['name', '  ', false],
  ['redirectUri', '', false],
  ['redirectUri', 'https://localhost/back', false],
  ['redirectUri', 'com.example.app://back', false],
  ['redirectUri', 'http://127.0.0.1:8080/back?tenant=1', true],
  ['redirectUri', ' app.example:8080/back ', true],
  ['url', '', true],
  ['privacyPolicyUrl', 'javascript:alert(1)', false],
  ['termsOfServiceUrl', 'ftp://app.example', false],
])('%s "%s" passes: %s', (field, typed, passes) => {
  const form = createClientForm();
  expect(form.read()).toBeUndefined();
  form.texts.name.setValue('App');
  form.texts.redirectUri.setValue('https://app.example');
  form.texts[field].setValue(typed);
  expect([form.read()?.[field], form.faulty$.getValue()]).toEqual(passes ? [typed.trim(), []] : [undefined, [field]]);
});
