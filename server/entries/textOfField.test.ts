/*
 * Checks how the stored text of a field becomes plain words, with one row of the table for each
 * input: HTML, Markdown and plain text.
 */
import { expect, test } from 'vitest';
import type { TextType } from '@/shared/constants/formats';
import type { Element } from '@/shared/records/element';
import type { SavedEntry } from '@/shared/records/entry';
import { textOfField } from './textOfField';

test.each<[TextType, string, string]>([
  ['html', 'Monday to Friday<p>Nine to five</p><p><br></p><p>Closed</p>', 'Monday to Friday\nNine to five\n\nClosed'],
  ['html', '<b>Open</b><ul><li>Mo</li><li><p>Tu &amp; We</p></li></ul>', 'Open\nMo\nTu & We'],
  ['html', 'Open<blockquote>Mo</blockquote>or<pre>Tu</pre>only<hr>Bye', 'Open\nMo\nor\nTu\nonly\nBye'],
  ['html', '<table><tr><td>Mo</td><td>9&nbsp;h</td></tr></table>', 'Mo 9 h'],
  ['markdown', '# Open\n**Mo** [map](https://a.example)', 'Open\nMo map (https://a.example)'],
  ['markdown', '\\<b> \\*a\\* C:\\temp \\[a\\](b) **b**', '<b> *a* C:\\temp [a](b) b'],
  ['plain', '\\<b>', '\\<b>'],
])('%s: %j', (textType, text, words) => {
  // Only the two values that the function looks up are given, under keys that begin with the uuid
  // of the field, which is why the casts are needed.
  expect(textOfField({ f_text: text, f_textType: textType } as unknown as SavedEntry, { uuid: 'f' } as Element)).toBe(
    words,
  );
});
