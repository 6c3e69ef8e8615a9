import { importSetup } from '../import/outsideServices';
import { organizations } from '../organizations/tables';
import { openRoute } from './route';

/** All that the page learns of the server's settings. */
export const setupRoute = openRoute('GET setup', c => {
  const { settings } = c;
  const hasSingleSignOn = organizations(c).first({ samlIsEnabled: true });
  return {
    publicUrl: settings.publicUrl,
    maxFileSize: settings.maxUpload,
    signInProviders: [...Object.keys(settings.signInProviders), ...(hasSingleSignOn ? ['saml'] : [])],
    inboundMailDomain: settings.inboundMail?.domain,
    calendarProviders: settings.googleCalendar ? ['google'] : undefined,
    teamsOrigins: settings.teamsOrigins ?? undefined,
    ...importSetup(settings),
    ...settings.outsidePages,
    ...settings.outsideScripts,
  };
});
