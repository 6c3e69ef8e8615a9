import { expect, test } from 'vitest';
import { safeHref } from './safeHref';

test.each([
  ['example.org/a?b=1', 'http://example.org/a?b=1'],
  ['localhost:3000', 'http://localhost:3000'],
  ['see HTTPS://example.org', 'HTTPS://example.org'],
  [' mailto:a@b.c?body=http://x.y', 'mailto:a@b.c?body=http://x.y'],
  ['tel:+49123', 'tel:+49123'],
  ['/login?next=https://example.org', '/login?next=https://example.org'],
  ['#/c/abc', '#/c/abc'],
  ['//example.org', 'http://example.org'],
  ['/\\example.org', 'http://example.org'],
  ['/\t/example.org', 'http://example.org'],
  ['JaVaScRiPt://%0aalert(1)', undefined],
  ['java\nscript:alert(1)', undefined],
  ['data:text/html,<script>', undefined],
  ['file:///etc/passwd', undefined],
  [' ', undefined],
])('%j links to %s', (address, href) => expect(safeHref(address)).toBe(href));
