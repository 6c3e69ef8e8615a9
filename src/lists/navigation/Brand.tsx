import { apps, type App } from '@/shared/constants/apps';
import { getStaticPath } from '@/shell/dom/getStaticPath';
import { Icon } from '@/ui/icons/Icon';
import { currentApp, nameOfApp } from '../actions/currentApp';
import './Brand.css';

/** The general app has a mark of its own, so that nobody mistakes one window for the other. */
export const Logo = ({ app = currentApp(), size = 18 }: { app?: App; size?: number }) =>
  app === apps.todos ? (
    <img src={getStaticPath('favicon.png')} alt="Voxnik Logo" width={size} height={size} draggable={false} />
  ) : (
    <span class="voxnik-logo" role="img" aria-label="Voxnik Logo" style={{ '--size': `${size}px` }}>
      <Icon name="vx vx-apps" />
    </span>
  );

export function Brand() {
  return (
    <span class="voxnik-brand">
      <Logo />
      <b>Voxnik</b>
      <span class="voxnik-one-line-ellipsis">{nameOfApp(currentApp())}</span>
    </span>
  );
}
