import { expect, test } from 'vitest';
import { linkHref, safeHref } from './safeHref';

test.each([
  ['example.org/a?b=1', 'http://example.org/a?b=1'],
  ['localhost:3000', 'http://localhost:3000'],
  ['Ticket-https://example.org', 'https://example.org'],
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
  ['slack://channel?id=C1', undefined],
  [' ', undefined],
])('%j links to %s', (address, href) => expect(safeHref(address)).toBe(href));

test.each([
  ['slack://channel?id=C1', 'slack://channel?id=C1'],
  ['open FTP://example.org/a', 'FTP://example.org/a'],
  ['x-devonthink-item://4F', 'x-devonthink-item://4F'],
  ['git+https://example.org', 'https://example.org'],
  ['things:///show?id=today', 'things:///show?id=today'],
  ['JaVaScRiPt://%0aalert(1)', undefined],
  ['java\nscript://%0aalert(1)', undefined],
  ['DATA://text/html,<script>', undefined],
  ['vbscript://a', undefined],
  ['blob://a', undefined],
  ['FILE:///etc/passwd', undefined],
])('where other programs may open, %j links to %s', (address, href) => {
  expect(linkHref(address)).toBe(href);
});
