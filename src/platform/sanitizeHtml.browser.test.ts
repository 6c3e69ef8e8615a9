import { expect, test } from 'vitest';
import { sanitizeHtml } from './sanitizeHtml';

test.each([
  ['<p>a <b>b</b></p><script>alert(1)</script>', '<p>a <b>b</b></p>'],
  ['<img src="x" onerror="alert(1)">', '<img src="x">'],
  ['<a href="javascript:alert(1)">a</a>', '<a>a</a>'],
  ['<a href="example.org">a</a>', '<a href="http://example.org" rel="noopener" target="_blank">a</a>'],
  ['<a href="/i/a/b" voxnik-inline="x" target="_top">a</a>', '<a href="/i/a/b" voxnik-inline="x" rel="noopener">a</a>'],
  ['<form action="//evil.org"><input type="password" name="p"></form>', '<input type="checkbox" disabled="">'],
  [
    '<p id="app" class="voxnik-ui-dialog" style="position:fixed;inset:0;color:red">a</p><style>*{}</style>',
    '<p style="color: red;">a</p>',
  ],
  ['<p role="dialog" aria-modal="true"><audio autoplay src="x"></audio></p>', '<p><audio src="x"></audio></p>'],
  ['<svg><a href="x"></a></svg><iframe src="//evil.org"></iframe>', ''],
])('%s', (html, clean) => expect(sanitizeHtml(html)).toBe(clean));
