import { eventBus } from '@/shared/eventBus';
import type { ServerSetup } from '@/shared/records/ServerSetup';
import type { Scope } from '@/shell/Scope';
import { RouterService } from '@/shell/services';
import { reportUsageTo } from '@/shell/track';
import { loadServerSetup } from '../serverSetup';
import { startAnalytics, startErrorTracker, startPageCounter, startTagManager } from './outsideServices';
import { pageKnowsSecret } from './pageKnowsSecret';
import { referrerBeforeRegister } from './referrerBeforeRegister';
import { usageTexts } from './usageTexts';

function startServices(setup: ServerSetup) {
  const analytics = startAnalytics(setup);
  const errorTracker = startErrorTracker(setup);
  const tagManager = startTagManager(setup);
  referrerBeforeRegister.notice(document.referrer);

  reportUsageTo((event, details = {}) => {
    if (pageKnowsSecret()) return;
    const userId = String(details.id);
    if (event === 'identify') {
      analytics.call('identify', userId);
      analytics.setProfile({ $name: details.name, $created: details.registeredAt });
      errorTracker.identify(userId);
    }
    if (event === 'alias') analytics.call('alias', userId);
    if (event === 'startStatCounter' && RouterService().stateName() === 'register') startPageCounter(setup);
    if (event === 'registerComplete') tagManager.countRegistration();
    for (const text of usageTexts(event, details)) analytics.call('track', text, { Application: 'app' });
    if (event === 'registerComplete') referrerBeforeRegister.keep();
  });
}

/** Hands what happens in the app to the usage services that the server names. Until they may come, events wait. */
export async function reportUsage(scope: Scope): Promise<void> {
  // What was last heard may name a service that the server has given up since.
  const setup = await loadServerSetup();
  if (!pageKnowsSecret()) return startServices(setup);
  const stop = eventBus.on('voxnik-route-changed', () => {
    if (pageKnowsSecret()) return;
    stop();
    startServices(setup);
  });
  scope.add(stop);
}
