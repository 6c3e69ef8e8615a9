import { t } from '@/localization/t';
import { apps } from '@/shared/constants/apps';
import { getStaticPath } from '@/shell/dom/getStaticPath';
import './Brand.css';

export function Brand() {
  return (
    <span class="voxnik-todos-brand">
      <img src={getStaticPath('favicon.png')} alt="Voxnik Logo" width={18} height={18} draggable={false} />
      <b>Voxnik</b>
      <span class="voxnik-one-line-ellipsis">{t(apps.todos.translateId)}</span>
    </span>
  );
}
