import type { ComponentChildren, ComponentType } from 'preact';
import { useRef } from 'preact/hooks';
import { useObserveSize } from '@/shell/dom/useObserveSize';
import { isStarting$ } from '@/shell/timing/afterStart';
import { useController } from '@/shell/useController';
import { NavigationBarController, type NavigationBar } from './NavigationBarController';
import './NavigationBarContainer.css';

export type BarProps = { bar: NavigationBar };

interface Props {
  Bar: ComponentType<BarProps>;
  /** Stands below the bar, or in its place where the bar is hidden. */
  Below?: ComponentType<BarProps>;
}

/** Draws its children only after the first screen: bar and panel would take a fifth of the time until that shows. */
export const AfterStart = ({ children }: { children: ComponentChildren }) =>
  isStarting$.getValue() ? null : <>{children}</>;

function Container({ bar, Bar, Below }: Props & BarProps) {
  const container = useRef<HTMLElement>(null);
  useObserveSize(container, { width$: bar.width$ });
  return (
    <header ref={container} class={bar.classNames$.getValue()}>
      {bar.showNavigationBar$.getValue() && (
        <div class="voxnik-navigation-bar voxnik-panel">
          <AfterStart>
            <Bar bar={bar} />
          </AfterStart>
        </div>
      )}
      {Below && <Below bar={bar} />}
    </header>
  );
}

/** The strip above every screen, in either flavour. The screens fill its slots through portals. */
export function NavigationBarContainer(props: Props) {
  const bar = useController(NavigationBarController);
  return bar.showNavigationBarContainer$.getValue() ? <Container bar={bar} {...props} /> : null;
}
