import type { ComponentChildren } from 'preact';
import type { RouteParams } from '@/start/routes/State';
import type { StateName } from '@/start/routes/routeTable';
import { AdminRetention } from './retention/AdminRetention';
import { AdminStatistics } from './statistics/AdminStatistics';
import { AdminSummary } from './summary/AdminSummary';
import { AdminUserSearch } from './users/AdminUserSearch';

export type AdminStateName = Extract<StateName, `admin.${string}`>;

interface AdminPage {
  title: string;
  /** Its link in the menu. A page without one is reached from another page. */
  link?: string;
  /** May fetch what it shows; should that fail, the former screen stays. */
  show(params: RouteParams): ComponentChildren | Promise<ComponentChildren>;
}

/** In the menu's order. */
export const adminPages: Partial<Record<AdminStateName, AdminPage>> = {
  'admin.summary': { title: 'Summary', link: 'Summary', show: () => <AdminSummary /> },
  'admin.userSearch': { title: 'Users', link: 'Users', show: () => <AdminUserSearch /> },
  'admin.statistics': { title: 'Statistics', link: 'Statistics', show: () => <AdminStatistics /> },
  'admin.retention': { title: 'Retention', link: 'Retention', show: () => <AdminRetention /> },
};
