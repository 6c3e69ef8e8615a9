import { expect, test } from 'vitest';
import type { TextType } from '@/shared/constants/formats';
import { convertRichText } from './convertRichText';

const embed = '<a voxnik-inline="" href="https://a.example/">x</a>';

test.each<[TextType, TextType, string | null, string, boolean?]>([
  ['html', 'plain', '<p>first</p><p>second &amp; last</p>', 'first\nsecond & last'],
  ['html', 'plain', '<h1>Head</h1>one<br>two', 'Head one two', false],
  ['plain', 'html', 'one\r\ntwo', 'one<br>two'],
  ['plain', 'html', 'List<String> &amp;', 'List&lt;String&gt; &amp;amp;'],
  ['html', 'plain', 'a<p style="text-align: center">b</p><ul><li>c</li><li>d</li></ul>', 'a\nb\nc\nd'],
  ['html', 'plain', '<b>a</b><div>b</div><div><br></div>c<h2>d</h2>e', 'a\nb\n\nc\nd\ne'],
  ['html', 'plain', '<p>a</p><p>b</p><table><tr><td>c</td><td>d</td></tr></table>', 'a b c d', false],
  ['html', 'plain', 'a<table><tr><td><p>b</p></td><td><p>c</p></td></tr><tr><td>d</td></tr></table>', 'a\nb c\nd'],
  ['markdown', 'plain', '|a|b|\n|-|-|\n|c|d|\n|e|f|\n\ng', 'a b\nc d\ne f\n\ng'],
  ['markdown', 'plain', '|a|b|\n|-|-|\n|c|d|\n|e|f|\n\ng', 'a b c d e f g', false],
  ['markdown', 'html', '# Head', '<h1>Head</h1>'],
  ['plain', 'markdown', 'one\ntwo', 'one two', false],
  ['plain', 'markdown', '\\<b> <b>*a*</b> 1 <2 <https://a.example>', '\\<b> \\<b>*a*\\</b> 1 <2 <https://a.example>'],
  [
    'plain',
    'markdown',
    '`<b>` <b>\r\n\r\n    <i>\r\n\r\n> <p>\r\n> <i>',
    '`<b>` \\<b>\r\n\r\n    <i>\r\n\r\n> \\<p>\r\n> \\<i>',
  ],
  ['markdown', 'html', '\\<b>*a*\\</b>', '<p>&lt;b&gt;<em>a</em>&lt;/b&gt;</p>'],
  ['markdown', 'html', 'one\ntwo', '<p>one<br>two</p>'],
  ['markdown', 'html', '[x](/c/1)', '<p><a href="/c/1" title="" rel="noreferrer">x</a></p>'],
  [
    'markdown',
    'html',
    "[x](https://a.example/ 'a\" b')",
    '<p><a href="https://a.example/" title="a&quot; b" rel="noreferrer" target="_blank">x</a></p>',
  ],
  ['markdown', 'plain', '**bold** end', 'bold end'],
  ['html', 'markdown', '<h2>Head</h2><a href="y" title="T">x</a>', '## Head\n\n[x | T](y)'],
  ['html', 'markdown', embed, embed],
  [
    'html',
    'markdown',
    '<table><tr><th>a</th><th>b</th></tr><tr><td><b>1</b></td><td>2|3</td></tr></table>',
    '|a|b|\n| ------------- | ------------- |\n|**1**|2\\|3|',
  ],
  ['markdown', 'html', null, ''],
])('%s to %s: %j', (from, to, text, converted, keepLinebreaks = true) => {
  expect(convertRichText(text, from, to, keepLinebreaks)).toBe(converted);
});

test.each([
  ['nested without end', `${'>'.repeat(50_000)} x`],
  ['full of open marks', '*a '.repeat(300_000).trim()],
])('Markdown that is %s shows as it stands', (_, text) => {
  expect(convertRichText(text, 'markdown', 'plain') === text).toBe(true);
});
