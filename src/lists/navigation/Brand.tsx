import { getStaticPath } from '@/shell/dom/getStaticPath';
import { currentApp, nameOfApp } from '../actions/currentApp';
import './Brand.css';

export const Logo = ({ size = 18 }: { size?: number }) => (
  <img src={getStaticPath('favicon.png')} alt="Voxnik Logo" width={size} height={size} draggable={false} />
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
