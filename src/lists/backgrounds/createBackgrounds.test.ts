import { expect, onTestFinished, test, vi } from 'vitest';
import { provideTodosServices } from '@/apps/todos/testing/provideTodosServices';
import { backgroundThemes, backgroundTypes } from '@/shared/constants/backgrounds';
import type { List } from '@/shared/records/list';
import type { BackgroundChoice } from '@/shared/records/user';
import { ObservableValue } from '@/shell/ObservableValue';
import { NavigationBarParameterService } from '@/shell/services';
import { runAdminCommand } from '../../../server/admin/adminCommands';
import { useTestServer } from '../../../server/testing/useTestServer';
import type { NavigationBarParameters, NavigationParams } from '../navigation/createNavigationBarParameters';
import { createBackgrounds } from './createBackgrounds';

const { LIGHT, DARK, LIGHT_TRANSPARENT, DARK_TRANSPARENT, TRON } = backgroundThemes;
const ids = { daylight: 1, night: 2, lightPicture: 101, darkPicture: 151, grid: 301 };

async function start({ isSystemDark = false, canBlur = true } = {}) {
  vi.stubGlobal('CSS', { supports: () => canBlur });
  onTestFinished(() => void vi.unstubAllGlobals());
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const { scope, voxnik, user$, hearPushes } = await provideTodosServices(server, ann);
  const params$ = new ObservableValue<NavigationParams>({ title: '' });
  const bar = { params$: params$.readOnly(), getParams: () => params$.getValue() };
  NavigationBarParameterService.provide(() => bar as NavigationBarParameters);
  const backgrounds = createBackgrounds(scope, new ObservableValue(isSystemDark));
  backgrounds.init();
  const shown = () => [backgrounds.activeBackground$.getValue()?.id, backgrounds.activeBackground$.getValue()?.theme];
  const openList = (backgroundId: number | null) =>
    params$.setValue({ title: '', selectedList: { backgroundId } as List });
  return { server, hearPushes, backgrounds, voxnik, user$, shown, openList };
}

type Case = [what: string, BackgroundChoice, shown: number[], device?: Parameters<typeof start>[0]];

test.each<Case>([
  ['without a choice the system decides', {}, [ids.night, DARK], { isSystemDark: true }],
  ['the switch wins over the system', { dark: false }, [ids.daylight, LIGHT], { isSystemDark: true }],
  ['a picture brings its brightness', { backgroundId: ids.darkPicture }, [ids.darkPicture, DARK]],
  [
    'the switches win over a picture',
    { backgroundId: ids.darkPicture, dark: false, transparent: true },
    [ids.darkPicture, LIGHT_TRANSPARENT],
  ],
  ['a theme wins over the switches', { backgroundId: ids.grid, dark: false, transparent: true }, [ids.grid, TRON]],
  ['no transparency without blur', { dark: true, transparent: true }, [ids.night, DARK], { canBlur: false }],
])('%s', async (_, choice, expected, device) => {
  const { backgrounds, shown } = await start(device);
  await backgrounds.updateUserBackgroundSettings(choice);
  await expect.poll(shown).toEqual(expected);
});

test('a choice that no longer exists is given up, and the switches stay', async () => {
  const { backgrounds, user$, shown } = await start();
  await backgrounds.updateUserBackgroundSettings({ backgroundId: 9999, dark: true });
  await expect.poll(shown).toEqual([ids.night, DARK]);
  expect(user$.getValue()?.settings?.desktopBackground).toEqual({ backgroundId: null, dark: true });
});

test('an open list shows its own background with its own theme, and a late answer changes nothing', async () => {
  const { backgrounds, voxnik, shown, openList } = await start();
  await backgrounds.updateUserBackgroundSettings({ dark: false, transparent: false });
  const late = await voxnik.getBackground({ backgroundId: ids.lightPicture });
  let answer = () => {};
  vi.spyOn(voxnik, 'getBackground').mockReturnValueOnce(new Promise(resolve => (answer = () => resolve(late))));

  openList(ids.lightPicture);
  openList(ids.darkPicture);
  await expect.poll(shown).toEqual([ids.darkPicture, DARK_TRANSPARENT]);
  answer();
  await voxnik.checkConnection();
  expect(shown()).toEqual([ids.darkPicture, DARK_TRANSPARENT]);

  openList(null);
  await expect.poll(shown).toEqual([ids.daylight, LIGHT]);
});

test('an open page shows what staff have made the default', async () => {
  const { server, hearPushes, shown } = await start();
  await expect.poll(shown).toEqual([ids.daylight, LIGHT]);
  await hearPushes();
  const boss = await server.register('Boss');
  runAdminCommand(server.context, ['staff', 'add', boss.email]);
  const body = {
    type: backgroundTypes.ADMIN_COLOR,
    theme: LIGHT,
    colorHex: '#ffefd5',
    fileId: null,
    previewFileShortId: null,
    resourceTags: [{ appType: 'todos', tag: 'light-default' }],
  };
  const { id } = await boss.call('POST admin/backgrounds', { body });
  await expect.poll(() => (server.flushPushes(), shown())).toEqual([id, LIGHT]);
});
