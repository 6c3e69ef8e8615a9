import { expect, test } from 'vitest';
import { escapeHtml, escapeHtmlAndTemplateBraces, escapeUnsafeHtml, unescapeHtml } from './escapeHtml';
import { getMentionUsernameRegex } from './getMentionUsernameRegex';
import { isValidEmail } from './isValidEmail';
import { normalizeStringForLink } from './normalizeStringForLink';
import { formatSubentryPath, getDisplayStringForHierarchyValue } from './outlineNumbers';
import { buildInitialsFromFullname, parseFullname } from './personNames';
import { replaceDiacriticsWithAsciiCharacters as fold } from './replaceDiacriticsWithAsciiCharacters';
import { shorten } from './shorten';

const mentionsIn = (text: string) => [...text.matchAll(getMentionUsernameRegex())].map(match => match[1]);

test.each<[(text: string) => unknown, string, unknown]>([
  [fold, 'Straße Łódź Ǆ ǽ ⓐＺ Œﬁ 한й', 'Strase Lodz DZ ae aZ Œﬁ 한й'],
  [escapeHtml, `a < b && "c's"`, 'a &lt; b &amp;&amp; &quot;c&#39;s&quot;'],
  [escapeHtml, '&lt;b&gt; &amp;lt; &quot;', '&lt;b&gt; &amp;lt; &quot;'],
  [unescapeHtml, '&amp;lt; &#x2F; &#x2f; &nbsp;', '&lt; / &#x2f; &nbsp;'],
  [escapeHtmlAndTemplateBraces, '{{{<x}}', '[[{&lt;x]]'],
  [escapeUnsafeHtml, '<SCRIPT a="b">x</script ><b ONERROR =y>', '[script]x[/script]<b data-onerror=y>'],
  [normalizeStringForLink, '  Ärger & Co. 2020 日本 𝐚', 'ärger-co-2020'],
  [normalizeStringForLink, 'a'.repeat(200), 'a'.repeat(128)],
  [shorten, 'a'.repeat(50), 'a'.repeat(50)],
  [shorten, 'a'.repeat(51), `${'a'.repeat(47)}...`],
  [isValidEmail, 'Write to Ann.Lee@Example.org today', true],
  [isValidEmail, 'ann@localhost', false],
  [isValidEmail, 'ann.@example.org', false],
  [isValidEmail, 'ann@example-.org', false],
  [mentionsIn, '@ann @bob\n@cy a@b.c', ['@ann', '@bob', '@cy']],
  [parseFullname, 'Cher', { firstName: 'Cher', lastName: '' }],
  [parseFullname, 'Ann May Lee', { firstName: 'Ann May', lastName: 'Lee' }],
  [buildInitialsFromFullname, ' ann  kay lou bo nu', 'AKLB'],
  [buildInitialsFromFullname, '🙂 ann 🙂', '🙂A'],
  [formatSubentryPath, '0001.0012', '1.12.'],
  [getDisplayStringForHierarchyValue, '0.001.002', '1.2'],
  [getDisplayStringForHierarchyValue, '0', 'Root'],
])('%o of %j', (rule, text, expected) => {
  expect(rule(text)).toEqual(expected);
});

test('folding turns exactly 870 characters into ASCII letters, those included', () => {
  const characters = Array.from({ length: 0x1_0000 }, (_, code) => String.fromCharCode(code));
  const isLetter = (character: string) => /^[a-zA-Z]{1,2}$/.test(fold(character));
  expect(characters.filter(isLetter)).toHaveLength(870);
  expect(characters.filter(character => !isLetter(character) && fold(character) !== character)).toEqual([]);
});
