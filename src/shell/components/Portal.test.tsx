import { createContext } from 'preact';
import { useContext, useLayoutEffect, useRef } from 'preact/hooks';
import { expect, test } from 'vitest';
import { mount } from '@/testing/mount';
import { lazyComponent } from './lazyComponent';
import { loader } from '../loader';
import { Portal, PortalContainer, PortalHost } from './Portal';

const name = 'voxnik-mobile-footer:center';

function Page({ host = true, first = false, second = false }) {
  return (
    <>
      {first && (
        <Portal name={name}>
          first
          <input />
        </Portal>
      )}
      <footer>{host && <PortalHost name={name}>default</PortalHost>}</footer>
      {second && <Portal name={name}>second</Portal>}
    </>
  );
}

test('the latest portal wins and the earlier returns as it was, whenever the host comes', async () => {
  const { container, rerender } = await mount(<Page host={false} first />);
  const shown = () => container.querySelector('footer')!.textContent;
  expect(container.textContent).toBe('');

  rerender(<Page first />);
  container.querySelector('input')!.value = 'typed';
  rerender(<Page first second />);
  expect(shown()).toBe('second');
  rerender(<Page first />);
  expect([shown(), container.querySelector('input')!.value]).toEqual(['first', 'typed']);
  rerender(<Page />);
  expect(shown()).toBe('default');
});

test('content stays in its container, keeps its own context, and can take the focus at once', async () => {
  const Owner = createContext('host');
  function Field() {
    const input = useRef<HTMLInputElement>(null);
    useLayoutEffect(() => input.current!.focus(), []);
    return <input ref={input} value={useContext(Owner)} />;
  }
  const { container } = await mount(
    <>
      <PortalContainer>
        <PortalHost name={name} />
        <Owner.Provider value="screen">
          <Portal name={name}>
            <Field />
          </Portal>
        </Owner.Provider>
      </PortalContainer>
      <Page />
    </>,
  );
  expect(container.querySelector('footer')!.textContent).toBe('default');
  expect(document.activeElement).toHaveProperty('value', 'screen');
});

test('a late component shows its placeholder only the first time', async () => {
  const Late = lazyComponent(
    loader(async () => ({ Hello: ({ to }: { to: string }) => to })),
    module => module.Hello,
    '…',
  );
  const { container, rerender } = await mount(<Late to="Ada" />);
  expect(container.textContent).toBe('…');
  await expect.poll(() => container.textContent).toBe('Ada');
  rerender(<Late key="new" to="Bob" />);
  expect(container.textContent).toBe('Bob');
});
