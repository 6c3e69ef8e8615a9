import { expect, test } from 'vitest';
import type { TextType } from '../constants/formats';
import { keepBoth } from './keepBoth';

test.each<[TextType, TextType, string, TextType]>([
  ['html', 'plain', '<div><u>a</u></div><br><div>b &lt; c</div>', 'html'],
  ['plain', 'html', '<div>&lt;u&gt;a&lt;/u&gt;</div><br><div>b < c</div>', 'html'],
  ['html', 'markdown', '<div><u>a</u></div>\n\nb < c', 'markdown'],
  ['markdown', 'plain', '<u>a</u>\n\nb < c', 'markdown'],
])('stored %s and typed %s are joined in a type that can show both', (storedType, typedType, text, textType) => {
  const joined = keepBoth({ text: '<u>a</u>', textType: storedType }, { text: 'b < c', textType: typedType }, 'old');
  expect(joined).toEqual({ text, textType });
});

test.each<[TextType, string, string, string]>([
  ['plain', 'theirs\n\nold', 'new', 'theirs\n\nnew'],
  ['html', '<div>theirs</div><br><div>old</div>', 'new', '<div>theirs</div><br><div>new</div>'],
  ['plain', 'theirs\n\nabove\n\nold', 'above\n\nold', 'theirs\n\nabove\n\nold'],
  ['plain', 'old\n\ntheirs', 'new', 'new\n\ntheirs'],
  ['html', '<div>old</div><br><div>theirs</div>', 'new', '<div>new</div><br><div>theirs</div>'],
  ['plain', 'old\n\nbelow\n\ntheirs', 'old\n\nbelow', 'old\n\nbelow\n\ntheirs'],
])(
  'a %s text that stands below or above somebody else’s is not doubled by going on with it',
  (textType, stored, typed, text) => {
    expect(keepBoth({ text: stored, textType }, { text: typed, textType }, 'old')).toEqual({ text, textType });
  },
);
