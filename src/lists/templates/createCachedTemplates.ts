import { loader } from '@/shell/loader';
import type { Scope } from '@/shell/Scope';
import { RouterService } from '@/shell/services';
import { keptTemplate } from './keptTemplate';

const loadService = loader(() => import('./TemplatesService'));

/** Leaves out the pages for signing in and an outside app's question, because opening the copy would interrupt them. */
const screensOfTheApp = /^(index|mycollections|list|user|templates)/;

/** Copies the template that the user chose as a guest. After a failure it is tried again at the next start. */
export async function createCachedTemplates(scope: Scope): Promise<void> {
  if (!keptTemplate.exists()) return;
  const { TemplatesService } = await loadService();
  const router = RouterService();
  await new Promise(resolve =>
    scope.add(router.route$.stream(({ name }) => screensOfTheApp.test(name) && resolve(name))),
  );
  await router.settled();
  const kept = keptTemplate.take();
  if (!kept) return;
  const { template, uuid } = kept;
  const outcome = await TemplatesService.useTemplate({ template, uuid, userJustLoggedInOrRegistered: true });
  if (outcome === 'failed') keptTemplate.putBack(kept);
}
