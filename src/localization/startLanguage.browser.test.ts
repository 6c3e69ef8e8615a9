import { expect, onTestFinished, test, vi } from 'vitest';
import { dayjs } from '@/shared/dates/dayjs';
import type { UserSettings } from '@/shared/records/user';
import { Scope } from '@/shell/Scope';
import { AuthenticationService } from '@/shell/services';
import { startLanguage } from './startLanguage';
import { signInWith } from './testing/signInWith';
import { loadLaterTexts } from './textTables';
import { VoxnikLanguageService } from './VoxnikLanguageService';

interface Visit {
  browser?: string[];
  stored?: string;
  query?: string;
  user?: UserSettings;
}

async function visit({ browser = ['en-US'], stored = '', query = '', user }: Visit) {
  const scope = new Scope();
  const testAddress = location.href;
  scope.add(() => history.replaceState(null, '', testAddress));
  scope.add(() => localStorage.removeItem('VOXNIK_LANGUAGE'));
  onTestFinished(() => scope.destroy());

  vi.spyOn(navigator, 'languages', 'get').mockReturnValue(browser);
  localStorage.setItem('VOXNIK_LANGUAGE', stored);
  history.replaceState(null, '', location.pathname + query);
  const updateSettings = signInWith(user ?? null);
  const { translateReady, afterRouteChange } = startLanguage(scope);
  await translateReady();
  afterRouteChange();
  await translateReady();
  return { updateSettings, translateReady, scope };
}

test.each<[Visit, string, string?]>([
  [{ browser: ['de-AT'] }, 'de'],
  [{ browser: ['nl', 'pt-PT'] }, 'pt'],
  [{ browser: ['nl'], stored: 'lol' }, 'en'],
  [{ browser: ['de'], stored: 'fr' }, 'fr'],
  [{ stored: 'fr', user: {} }, 'fr'],
  [{ stored: 'fr', user: { language: 'de' } }, 'de', 'de'],
  [{ stored: 'fr', query: '?lang=es' }, 'es'],
  [{ query: '?lang=es', user: { language: 'de' } }, 'es', 'es'],
  [{ query: '?lang=lol', user: { language: 'de' } }, 'de', 'de'],
])('%j speaks %s', async (how, language, ...[saved]) => {
  await visit(how);
  expect([document.documentElement.lang, localStorage.getItem('VOXNIK_LANGUAGE')]).toEqual([language, language]);
  expect(AuthenticationService().getUserSettings().language).toBe(saved);
});

test.each([
  ['?lang=es', ''],
  ['?lang=es&hide=a,b', '?hide=a,b'],
  ['?slang=1&lang=xx#top', '?slang=1#top'],
  ['#/login?lang=es', '#/login'],
])('the address %s becomes "%s"', async (query, rest) => {
  await visit({ query });
  expect(location.search + location.hash).toBe(rest);
});

test('dates follow the language and the first weekday; other settings select nothing', async () => {
  await loadLaterTexts();
  const { updateSettings, translateReady, scope } = await visit({ user: { language: 'de' } });
  const firstDay = () => dayjs('2026-03-04').startOf('week').format('dddd');
  const selected = vi.fn();
  scope.add(VoxnikLanguageService.onChange(selected));
  expect(firstDay()).toBe('Montag');

  for (const changes of [{ soundEnabled: false }, { startOfTheWeek: 'sunday' }]) {
    await updateSettings(changes);
    await translateReady();
  }
  expect(firstDay()).toBe('Sonntag');
  expect(selected).toHaveBeenCalledOnce();
});
