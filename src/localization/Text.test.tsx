import { expect, onTestFinished, test } from 'vitest';
import { englishTexts } from '@/shared/texts/englishText';
import type { TextKey } from '@/shared/texts/TextKey';
import { loader } from '@/shell/loader';
import { RouterService } from '@/shell/services';
import { mount } from '@/testing/mount';
import { languageFiles } from './languageFiles';
import { Text } from './Text';
import { textTables$ } from './textTables';
import { VoxnikLanguageService } from './VoxnikLanguageService';

RouterService.provide(() => ({ href: (name: string) => `/${name}` }) as never);

test.each([
  [
    'LIST_ADD_ONS.CALENDAR_SYNC.CONNECTED_TO',
    { name: '<i>{{ name }} <3' },
    'Connected to profile <b>&lt;i&gt;{{ name }} &lt;3</b>',
  ],
  ['LIST_ADD_ONS.CALENDAR_SYNC.CONNECTED_TO', { name: <u>Ada</u> }, 'Connected to profile <b><u>Ada</u></b>'],
  ['WUNDERLIST_IMPORT.STEP_1', { link: 'javascript:alert(1)' }, 'Go to <a>javascript:alert(1)</a>.'],
  [
    'WUNDERLIST_IMPORT.STEP_1',
    { link: '/a"b' },
    'Go to <a href="/a&quot;b" rel="noreferrer" target="_blank">/a"b</a>.',
  ],
  [
    'LOGIN.OR_REGISTER',
    { uiSref: 'register' },
    'Or <a href="/register" rel="noreferrer">create an account</a> for free.',
  ],
  ['USER_AND_GROUP_COUNT', { users: 2, groups: 1 }, '2 users and 1 group'],
] as const)('%s (%#)', async (id, values, html) => {
  expect((await mount(<Text id={id} values={values} />)).container.innerHTML).toBe(html);
});

test.each([
  [undefined, ''],
  ['/docs', ' To learn more, see our <a href="/docs" rel="noreferrer" target="_blank">documentation</a>!'],
])('what leads to the documentation at %s is: %s', async (link, html) => {
  const { container } = await mount(<Text id="ORGANIZATION_ACQUISITION_DESCIPTION" values={{ link }} />);
  expect(container.innerHTML.split('cannot be undone.')[1]).toBe(html);
});

test('no text of the page shows a tag or a placeholder', async () => {
  const { container, rerender } = await mount(null);
  const keys = textTables$.getValue().english.flatMap(Object.keys) as TextKey[];
  const leaking = keys.filter(id => {
    rerender(<Text id={id} values={{ users: 1, groups: 1, subgroups: 1, count: 1 }} />);
    return /<\/?[a-z][^>]*>|\{\{|plural,/.test(container.textContent);
  });
  expect(leaking.map(key => englishTexts[key])).toEqual([]);
});

test('what is shown follows the language', async () => {
  onTestFinished(async () => void (await VoxnikLanguageService.selectLanguage('en')));
  languageFiles.es = { start: loader(async () => ({ startTexts: { 'BUTTONS.YES': 'Sí' } })) };
  const { container } = await mount(<Text id="BUTTONS.YES" />);
  await VoxnikLanguageService.selectLanguage('es');
  await expect.poll(() => container.textContent).toBe('Sí');
});
