import type { ComponentChildren } from 'preact';
import { nameOfApp } from '@/lists/actions/currentApp';
import { Logo } from '@/lists/navigation/Brand';
import type { App } from '@/shared/constants/apps';
import './AppLogo.css';

/** The children are a sentence below the name. */
export const AppLogo = ({ app, children }: { app: App; children?: ComponentChildren }) => (
  <div class="voxnik-app-logo">
    <Logo app={app} size={64} />
    <p class="voxnik-app-logo__name">
      <b>Voxnik</b> {nameOfApp(app)}
    </p>
    {children && <p>{children}</p>}
  </div>
);
