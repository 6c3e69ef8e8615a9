import { importSetup } from '../import/outsideServices';
import { openRoute } from './route';

/** All that the page learns of the server's settings. */
export const setupRoute = openRoute('GET setup', ({ settings }) => ({
  publicUrl: settings.publicUrl,
  maxFileSize: settings.maxUpload,
  signInProviders: Object.keys(settings.signInProviders),
  inboundMailDomain: settings.inboundMail?.domain,
  calendarProviders: settings.googleCalendar ? ['google'] : undefined,
  teamsOrigins: settings.teamsOrigins ?? undefined,
  ...importSetup(settings),
  ...settings.outsidePages,
  ...settings.outsideScripts,
}));
