import { VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import { NavigationBarParameterService, VoxnikTitleService } from '@/shell/services';
import type { AdminStateName } from '@/admin/adminPages';
import { forbidIfGuest, loadScreen } from './resolveParts';
import type { Resolve } from './State';

/** Spares others screens that would fail, and their code: the server refuses every request of the back office to them. */
export const admin: Resolve = async arrival => {
  forbidIfGuest(arrival);
  const { user, childView } = arrival;
  if (user!.isSuperAdmin !== true) throw VoxnikErrorCodes.FORBIDDEN;
  const { AdminLayout } = await loadScreen('admin');
  return {
    view: <AdminLayout>{childView}</AdminLayout>,
    onEnter: () => void NavigationBarParameterService().setParams({ title: 'Admin' }),
  };
};

export const adminPage: Resolve = async ({ name, params }) => {
  const page = (await loadScreen('admin')).adminPages[name as AdminStateName];
  return { view: await page.show(params), onEnter: () => VoxnikTitleService().setTitle(page.title) };
};
