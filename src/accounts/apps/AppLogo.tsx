import type { ComponentChildren } from 'preact';
import { nameOfApp } from '@/lists/actions/currentApp';
import type { App } from '@/shared/constants/apps';
import { getStaticPath } from '@/shell/dom/getStaticPath';
import './AppLogo.css';

/** The children are a sentence below the name. */
export const AppLogo = ({ app, children }: { app: App; children?: ComponentChildren }) => (
  <div class="voxnik-app-logo">
    <img src={getStaticPath('icon.svg')} alt="" width={64} height={64} />
    <p class="voxnik-app-logo__name">
      <b>Voxnik</b> {nameOfApp(app)}
    </p>
    {children && <p>{children}</p>}
  </div>
);
