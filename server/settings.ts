import path from 'node:path';
import { getHeapStatistics } from 'node:v8';
import { pickBy } from 'es-toolkit';
import { type ProviderName, signInProviders } from '@/shared/constants/signInProviders';
import { siteOfName } from '@/shared/constants/sites';
import type { ServerSetup } from '@/shared/records/ServerSetup';

/** What the server is registered as at an outside provider. */
export interface ProviderSettings {
  clientId: string;
  secret: string;
  /** In place of the provider's usual address. */
  issuer?: string;
}

/** What the server is registered as at another service; `url` stands in for the service's own addresses. */
interface OutsideApp {
  clientId: string;
  secret: string;
  url?: string;
}

type FurtherSites<Value> = { base?: Value; public?: Value };

export interface Settings {
  host: string;
  port: number;
  /** Holds the database, its key, uploaded files and the outbox. */
  dataDir: string;
  /** A path, or ":memory:". */
  databaseFile: string;
  /** The only source of addresses in mails and redirects; without a slash at its end. */
  publicUrl: string;
  /** The origins of the general app and of published lists, where they are not to be derived from `publicUrl`. */
  siteUrls: FurtherSites<string>;
  /** Ports beside `port`, each for one site alone. The system chooses where 0 is asked for. */
  furtherPorts: FurtherSites<number>;
  /** Bytes, for files and for bodies that carry one. */
  maxUpload: number;
  /** Bytes that Node may use, of which the lists in memory take their share. */
  memory: number;
  pageDir: string;
  /** `smtp://user:password@host:587` or `smtps://…`; without it mails go to the outbox. */
  smtpUrl: string | null;
  mailFrom: string;
  /** Where lists take in mail; null when they don't. The system chooses the port where 0 is asked for. */
  inboundMail: { domain: string; port: number } | null;
  /** How many proxies stand before the server; only their word on a caller's address is believed. */
  trustedProxies: number;
  /** Tries per minute and address at signing in, registering and resetting a password. */
  signInLimit: number;
  /** Names and addresses in the private network that `fetchGivenAddress` may reach all the same. */
  allowedPrivateHosts: string[];
  /** Where the page sends people for terms, privacy, support and help. */
  outsidePages: ServerSetup;
  /** The scripts of outside services, for usage tracking and the support chat. */
  outsideScripts: ServerSetup;
  /** Further origins from which those scripts may load code. */
  furtherScriptHosts: string[];
  /** Further `<meta>` tags of every page, by name. */
  pageMetas: Record<string, string>;
  /** With which lists can be synchronized. */
  googleCalendar: OutsideApp | null;
  /** The services from which lists can be brought over. */
  importServices: { trello?: { key: string; url?: string }; asana?: OutsideApp; mstodo?: OutsideApp };
  /** The outside providers through which people can sign in. */
  signInProviders: Partial<Record<ProviderName, ProviderSettings>>;
  /** The origins of Microsoft Teams, which may frame the app and are handed the tokens of people who sign in there. */
  teamsOrigins: string[] | null;
  /** scrypt's N for new passwords. */
  passwordCost: number;
}

type Environment = Record<string, string | undefined>;

function wholeNumber(env: Environment, name: string, fallback: number): number {
  const text = env[name];
  if (!text) return fallback;
  if (!/^\d+$/.test(text)) throw new Error(`${name} must be a whole number, not "${text}".`);
  return Number(text);
}

function byteCount(text: string): number {
  const [, amount, unit = ''] = /^(\d+)\s*([kmg])?b?$/i.exec(text) ?? [];
  if (!amount) throw new Error(`MAX_UPLOAD must be a size such as "100MB", not "${text}".`);
  return Number(amount) * 1024 ** ['', 'k', 'm', 'g'].indexOf(unit.toLowerCase());
}

function webAddress(env: Environment, name: string): string | undefined {
  const text = env[name];
  if (text && !(/^https?:\/\//.test(text) && URL.canParse(text)))
    throw new Error(`${name} must be a full http or https address, not "${text}".`);
  return text || undefined;
}

const readOutsidePages = (env: Environment): ServerSetup => ({
  marketingSiteUrl: webAddress(env, 'MARKETING_SITE_URL')?.replace(/\/*$/, '/'),
  termsOfServiceUrl: webAddress(env, 'TERMS_URL'),
  privacyPolicyUrl: webAddress(env, 'PRIVACY_URL'),
  supportUrl: webAddress(env, 'SUPPORT_URL'),
  supportEmailAddress: env.SUPPORT_EMAIL || undefined,
  onboardingVideoUrl: webAddress(env, 'ONBOARDING_VIDEO_URL'),
  knowledgeBaseListShortId: env.KNOWLEDGE_BASE_LIST || undefined,
  faqListShortId: env.FAQ_LIST || undefined,
  wunderlistExportUrl: webAddress(env, 'WUNDERLIST_EXPORT_URL') ?? 'https://export.wunderlist.com',
  automationHost: env.AUTOMATION_HOST || undefined,
  automationWidgetUrl: webAddress(env, 'AUTOMATION_WIDGET_URL'),
});

export const isLoopback = (hostname: string) => ['localhost', '127.0.0.1', '[::1]'].includes(hostname);

function readSignInProviders(env: Environment): Settings['signInProviders'] {
  const found: Settings['signInProviders'] = {};
  for (const [key, { name }] of Object.entries(signInProviders)) {
    const prefix = `SIGN_IN_${key}`;
    const [clientId, secret] = [env[`${prefix}_CLIENT_ID`], env[`${prefix}_SECRET`]];
    if (!clientId && !secret) continue;
    if (!clientId || !secret) throw new Error(`${prefix}_CLIENT_ID and ${prefix}_SECRET must be set together.`);
    const issuer = webAddress(env, `${prefix}_ISSUER`);
    if (issuer?.startsWith('http:') && !isLoopback(new URL(issuer).hostname))
      throw new Error(`${prefix}_ISSUER must be an https address, unless it is on this machine.`);
    found[name] = { clientId, secret, issuer };
  }
  return found;
}

/** People's tokens go there. */
function secureAddress(env: Environment, name: string): string | undefined {
  const address = webAddress(env, name)?.replace(/\/+$/, '');
  if (address?.startsWith('http:') && !isLoopback(new URL(address).hostname))
    throw new Error(`${name} must be an https address, unless it is on this machine.`);
  return address;
}

/** Such a script can do all that the page can, so nothing may change it on its way. */
const readOutsideScripts = (env: Environment): ServerSetup => ({
  analyticsScriptUrl: secureAddress(env, 'ANALYTICS_SCRIPT_URL'),
  analyticsToken: env.ANALYTICS_TOKEN || undefined,
  errorTrackerScriptUrl: secureAddress(env, 'ERROR_TRACKER_SCRIPT_URL'),
  errorTrackerToken: env.ERROR_TRACKER_TOKEN || undefined,
  tagManagerScriptUrl: secureAddress(env, 'TAG_MANAGER_SCRIPT_URL'),
  advertisingConversionId: env.ADVERTISING_CONVERSION_ID || undefined,
  pageCounterScriptUrl: secureAddress(env, 'PAGE_COUNTER_SCRIPT_URL'),
  pageCounterProject: env.PAGE_COUNTER_PROJECT || undefined,
  pageCounterSecurityCode: env.PAGE_COUNTER_SECURITY_CODE || undefined,
  supportChatScriptUrl: secureAddress(env, 'SUPPORT_CHAT_SCRIPT_URL'),
  supportChatToken: env.SUPPORT_CHAT_TOKEN || undefined,
  supportChatHost: secureAddress(env, 'SUPPORT_CHAT_HOST'),
});

function readScriptHosts(env: Environment): string[] {
  const hosts = env.FURTHER_SCRIPT_HOSTS?.match(/[^\s,]+/g) ?? [];
  for (const host of hosts)
    if (!/^https:\/\/[\w.*:-]+$/.test(host))
      throw new Error(`FURTHER_SCRIPT_HOSTS must hold addresses such as "https://cdn.example.com", not "${host}".`);
  return hosts;
}

const readPageMetas = (env: Environment): Settings['pageMetas'] => ({
  ...(env.APP_STORE_ID && { 'apple-itunes-app': `app-id=${env.APP_STORE_ID}` }),
  ...(env.SITE_VERIFICATION && { 'google-site-verification': env.SITE_VERIFICATION }),
});

function readOutsideApp(env: Environment, prefix: string): OutsideApp | undefined {
  const [clientId, secret] = [env[`${prefix}_CLIENT_ID`], env[`${prefix}_SECRET`]];
  if (!clientId && !secret) return undefined;
  if (!clientId || !secret) throw new Error(`${prefix}_CLIENT_ID and ${prefix}_SECRET must be set together.`);
  return { clientId, secret, url: secureAddress(env, `${prefix}_URL`) };
}

function readImportServices(env: Environment): Settings['importServices'] {
  const found: Settings['importServices'] = {
    trello: env.TRELLO_KEY ? { key: env.TRELLO_KEY, url: secureAddress(env, 'TRELLO_URL') } : undefined,
    asana: readOutsideApp(env, 'ASANA'),
    mstodo: readOutsideApp(env, 'MICROSOFT_TODO'),
  };
  return pickBy(found, service => service !== undefined);
}

function readInboundMail(env: Environment): Settings['inboundMail'] {
  const domain = env.INBOUND_MAIL_DOMAIN?.toLowerCase();
  if (!domain && !env.INBOUND_SMTP_PORT) return null;
  if (!domain || !env.INBOUND_SMTP_PORT)
    throw new Error('INBOUND_MAIL_DOMAIN and INBOUND_SMTP_PORT must be set together.');
  return { domain, port: wholeNumber(env, 'INBOUND_SMTP_PORT', 25) };
}

/** Whole origins only: a wildcard would trust whatever else lies below that name. */
function readTeamsOrigins(env: Environment): string[] | null {
  if (env.TEAMS !== 'on') return null;
  const given = env.TEAMS_ORIGINS?.match(/[^\s,]+/g) ?? [
    'https://teams.microsoft.com',
    'https://teams.cloud.microsoft',
  ];
  for (const origin of given)
    if (!/^https:\/\/[\w.-]+(:\d+)?$/.test(origin))
      throw new Error(`TEAMS_ORIGINS must hold addresses such as "https://teams.microsoft.com", not "${origin}".`);
  return given;
}

/**
 * Other machines cannot reach names below "localhost", so they get further ports. Behind a proxy the ports that an
 * address names are the proxy's.
 */
function readSites(env: Environment, own: { host: string; port: number; publicUrl: string; trustedProxies: number }) {
  const main = new URL(own.publicUrl);
  const siteUrls: Settings['siteUrls'] = {};
  const furtherPorts: Settings['furtherPorts'] = {};
  const isDirect = (url: URL) => url.protocol === 'http:' && !own.trustedProxies;
  const isOpenToOthers = !isLoopback(own.host) && own.host !== '::1';
  const needsPorts =
    isOpenToOthers && isDirect(main) && Number(main.port || 80) === own.port && !siteOfName(main.hostname);

  for (const [site, name, offset] of [
    ['base', 'GENERAL_APP_URL', 1],
    ['public', 'PUBLISHED_LISTS_URL', 2],
  ] as const) {
    const given = webAddress(env, name);
    if (!given) {
      if (needsPorts) furtherPorts[site] = own.port && own.port + offset;
      continue;
    }
    const url = new URL(given);
    if (url.pathname !== '/' || [main.origin, siteUrls.base].includes(url.origin))
      throw new Error(`${name} needs a name or a port of its own, and no path.`);
    siteUrls[site] = url.origin;
    if (isDirect(url) && url.port && ![main.port, String(own.port)].includes(url.port))
      furtherPorts[site] = Number(url.port);
  }
  return { siteUrls, furtherPorts };
}

/** In bytes. V8 counts it into the limit of its heap, but nothing can stay there. */
const roomForNewObjects = 48 * 1024 ** 2;

export function readSettings(env: Environment): Settings {
  const port = wholeNumber(env, 'PORT', 3000);
  const dataDir = path.resolve(env.DATA_DIR || 'data');
  const publicUrl = (webAddress(env, 'PUBLIC_URL') ?? `http://localhost:${port}`).replace(/\/+$/, '');
  // For "localhost" Fastify would open a second server, of which the socket knows nothing.
  const host = !env.HOST || env.HOST === 'localhost' ? '127.0.0.1' : env.HOST;
  const trustedProxies = wholeNumber(env, 'TRUSTED_PROXIES', 0);
  return {
    host,
    port,
    dataDir,
    databaseFile: path.join(dataDir, 'voxnik.sqlite'),
    publicUrl,
    ...readSites(env, { host, port, publicUrl, trustedProxies }),
    maxUpload: byteCount(env.MAX_UPLOAD || '100MB'),
    memory: getHeapStatistics().heap_size_limit - roomForNewObjects,
    pageDir: path.resolve(env.PAGE_DIR || 'dist/page'),
    smtpUrl: env.SMTP_URL || null,
    mailFrom: env.MAIL_FROM || `Voxnik <no-reply@${new URL(publicUrl).hostname}>`,
    inboundMail: readInboundMail(env),
    trustedProxies,
    signInLimit: wholeNumber(env, 'SIGN_IN_LIMIT', 20),
    allowedPrivateHosts: env.ALLOWED_PRIVATE_HOSTS?.toLowerCase().match(/[^\s,]+/g) ?? [],
    outsidePages: readOutsidePages(env),
    outsideScripts: readOutsideScripts(env),
    furtherScriptHosts: readScriptHosts(env),
    pageMetas: readPageMetas(env),
    googleCalendar: readOutsideApp(env, 'GOOGLE_CALENDAR') ?? null,
    importServices: readImportServices(env),
    signInProviders: readSignInProviders(env),
    teamsOrigins: readTeamsOrigins(env),
    passwordCost: 2 ** 16,
  };
}
