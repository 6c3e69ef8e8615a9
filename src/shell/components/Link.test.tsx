import { expect, test, vi } from 'vitest';
import { mount } from '@/testing/mount';
import { Link } from './Link';
import { listen } from '../dom/listen';
import { RouterService } from '../services';

test.each([
  { href: '/c/abc', click: {}, routed: true, own: true, row: true },
  { href: '/c/abc', click: { ctrlKey: true }, routed: false, own: false, row: false },
  { href: '//example.org', click: {}, routed: false, own: true, row: false },
  { href: 'javascript:alert(1)', click: {}, routed: false, own: true, row: true },
])('a click $click on $href', async ({ href, click, ...expected }) => {
  const [goToUrl, own, row] = [vi.fn(), vi.fn(), vi.fn()];
  RouterService.provide(() => ({ goToUrl }) as never);
  const { container, scope } = await mount(
    <div onClick={row}>
      <Link href={href} onClick={own} />
    </div>,
  );
  const link = container.querySelector('a')!;
  let isLeftToBrowser = false;
  scope.add(
    listen(link, 'click', event => {
      isLeftToBrowser = !event.defaultPrevented;
      event.preventDefault();
    }),
  );

  link.dispatchEvent(new MouseEvent('click', { bubbles: true, cancelable: true, ...click }));
  const [routed, ownRan, rowRan] = [goToUrl, own, row].map(handler => handler.mock.calls.length > 0);
  expect({ routed, own: ownRan, row: rowRan }).toEqual(expected);
  expect(isLeftToBrowser).toBe(!routed);
  expect(link.protocol).not.toBe('javascript:');
});
