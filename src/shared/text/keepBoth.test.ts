import { expect, test } from 'vitest';
import type { TextType } from '../constants/formats';
import { keepBoth, titleGap } from './keepBoth';

test.each<[TextType, TextType, string, string, TextType]>([
  ['html', 'plain', '<div><u>a</u></div><br><div>b &lt; c</div>', '<div><u>a</u></div><br><div>d</div>', 'html'],
  ['plain', 'html', '<div>&lt;u&gt;a&lt;/u&gt;</div><br><div>b < c</div>', '', 'html'],
  ['html', 'markdown', '<div><u>a</u></div>\n\nb < c', '<div><u>a</u></div>\n\nd', 'markdown'],
  ['markdown', 'plain', '<u>a</u>\n\nb < c', '<u>a</u>\n\nd', 'markdown'],
])('stored %s and typed %s are joined in a type that can show both', (storedType, typedType, text, later, textType) => {
  const typed = { text: 'b < c', textType: typedType };
  const joined = keepBoth({ text: '<u>a</u>', textType: storedType }, typed, 'old');
  expect(joined).toEqual({ text, textType });
  expect(keepBoth(joined, typed, 'old')).toEqual(joined);
  if (later) expect(keepBoth(joined, { ...typed, text: 'd' }, typed.text)).toEqual({ text: later, textType });
});

test.each<[TextType, string, string, string]>([
  ['plain', 'theirs / old', 'new', 'theirs / new'],
  ['html', '<div>theirs</div><br><div>old</div>', 'new', '<div>theirs</div><br><div>new</div>'],
  ['plain', 'theirs / above / old', 'above / old', 'theirs / above / old'],
  ['plain', 'old / theirs', 'new', 'new / theirs'],
  ['html', '<div>old</div><br><div>theirs</div>', 'new', '<div>new</div><br><div>theirs</div>'],
  ['plain', 'old / below / theirs', 'old / below', 'old / below / theirs'],
])(
  'a %s text that stands below or above somebody else’s is not doubled by going on with it',
  (textType, stored, typed, text) => {
    expect(keepBoth({ text: stored, textType }, { text: typed, textType }, 'old', titleGap)).toEqual({
      text,
      textType,
    });
  },
);
