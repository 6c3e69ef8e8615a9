/*
 * Takes the bar out of each markup, lets `endOf` find the place for a new one, and expects the
 * very same markup back.
 */
import { expect, test } from 'vitest';
import { endOf } from './caret';

test.each([
  'a|',
  'a<br>|<br>',
  '<p>a</p><p>b <b>c</b>|</p>',
  '<p>a|<br></p>\n',
  '<p>a</p>b|',
  '<ul><li>a</li><li>b|</li></ul>',
  '<blockquote><p>|<br></p></blockquote>',
  '<p>a</p><img>|',
])('whoever writes on in %s does so at the bar', html => {
  const box = document.createElement('div');
  box.innerHTML = html.replace('|', '');
  endOf(box).insertNode(new Text('|'));
  expect(box.innerHTML).toBe(html);
});
