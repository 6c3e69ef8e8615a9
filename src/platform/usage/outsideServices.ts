import type { ServerSetup } from '@/shared/records/ServerSetup';
import { addScript } from '@/shell/dom/loadVendorScript';
import { globals } from '@/shell/globals';
import { referrerBeforeRegister } from './referrerBeforeRegister';

type Call = [name: string, ...input: unknown[]];

interface ErrorTracker {
  install(options: object): void;
  configure(options: object): void;
}

/** The globals of the services' own scripts. */
interface Services {
  mixpanel?: { push(call: Call): unknown; people: Call[] | { set(profile: object): unknown } };
  TrackJS?: ErrorTracker;
  dataLayer?: unknown[];
  gtag?(...input: unknown[]): void;
  fbq?(...input: unknown[]): void;
  sc_project?: number;
  sc_invisible?: 1;
  sc_security?: string;
}

const services = window as unknown as Services;

/** The app works without these scripts, so a failure is only logged. */
const fetchScript = (url: string) => addScript(url).catch(console.warn);

/** Named events with their properties, and the people behind them. */
export function startAnalytics({ analyticsScriptUrl: url, analyticsToken: token }: ServerSetup) {
  if (url && !services.mixpanel) {
    // Calls wait in this array until the script takes it over, in the form that it asks for.
    services.mixpanel = Object.assign([], { __SV: 1.2, _i: [[token, { ip: false }, 'mixpanel']], people: [] });
    void fetchScript(url);
  }
  return {
    call: (...call: Call) => void services.mixpanel?.push(call),
    setProfile(profile: object) {
      const people = services.mixpanel?.people;
      if (Array.isArray(people)) people.push(['set', profile]);
      else people?.set(profile);
    },
  };
}

export function startErrorTracker({ errorTrackerScriptUrl: url, errorTrackerToken: token }: ServerSetup) {
  let identity: object = { version: globals.version };
  if (url) void fetchScript(url).then(() => services.TrackJS?.install({ token, ...identity }));
  return {
    identify(userId: string) {
      identity = { userId, version: globals.version };
      services.TrackJS?.configure(identity);
    },
  };
}

/** Which further services it brings along, such as an advertising pixel, is set up there. */
export function startTagManager({ tagManagerScriptUrl: url, advertisingConversionId }: ServerSetup) {
  if (url) {
    const dataLayer = (services.dataLayer ??= []);
    // The tag manager knows its commands by the type of this object.
    services.gtag ??= function () {
      dataLayer.push(arguments);
    };
    const originalReferrer = referrerBeforeRegister.get();
    dataLayer.push({ 'gtm.start': Date.now(), event: 'gtm.js', ...(originalReferrer && { originalReferrer }) });
    void fetchScript(url);
  }
  return {
    countRegistration() {
      services.fbq?.('track', 'CompleteRegistration', { content_name: 'voxnik_register' });
      services.gtag?.('event', 'sign_up', { event_category: 'engagement', event_label: 'Registrierung' });
      services.gtag?.('event', 'conversion', { send_to: advertisingConversionId });
    },
  };
}

export function startPageCounter(setup: ServerSetup): void {
  const { pageCounterScriptUrl: url, pageCounterProject: project, pageCounterSecurityCode: sc_security } = setup;
  if (!url || services.sc_project) return;
  Object.assign(services, { sc_project: Number(project), sc_invisible: 1, sc_security });
  void fetchScript(url);
}
