import { expect, test } from 'vitest';
import { mount } from '@/testing/mount';
import { FormattedText } from './FormattedText';

test.each([
  ['<img src=x onerror=alert(1)> &quot;x', {}, []],
  ['<img src=x> IMG &amp;', { searchWords: 'img  amp' }, ['span img', 'span IMG', 'span amp']],
  ['a.b (c) axb', { searchWords: ['a.b', '('] }, ['span a.b', 'span (']],
  ['milky', { searchWords: 'mi milk' }, ['span milk']],
  [
    'See https://a.org/x?y=1. Or www.b.org, or c.d@e.org!',
    { links: true },
    ['a https://a.org/x?y=1', 'a http://www.b.org', 'a mailto:c.d@e.org'],
  ],
  ['https://www.a.org/@ada/b@c.org', { links: true, mentions: true }, ['a https://www.a.org/@ada/b@c.org']],
  ['javascript://www.a.org/%0Aalert', { links: true }, []],
  ['On Slack://channel?id=C1, ftp://a.org.', { links: true }, ['a Slack://channel?id=C1', 'a ftp://a.org']],
  ['@ada and @bob, not a@b', { mentions: true }, ['b @ada', 'b @bob,']],
  ['www.milk.org', { links: true, searchWords: 'milk' }, ['a http://www.milk.org', 'span milk']],
])('%s with %j', async (text, options, expected) => {
  const { container } = await mount(<FormattedText text={text} {...options} />);
  const elements = [...container.querySelectorAll('*')];
  expect(
    elements.map(element => `${element.localName} ${element.getAttribute('href') ?? element.textContent}`),
  ).toEqual(expected);
  expect(container.textContent).toBe(text);
});
