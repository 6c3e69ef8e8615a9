import path from 'node:path';

export interface Settings {
  host: string;
  port: number;
  /** Holds the database, its key, uploaded files and the outbox. */
  dataDir: string;
  /** A path, or ":memory:". */
  databaseFile: string;
  /** The only source of addresses in mails and redirects; without a slash at its end. */
  publicUrl: string;
  /** Bytes, for files and for bodies that carry one. */
  maxUpload: number;
  pageDir: string;
  /** `smtp://user:password@host:587` or `smtps://…`; without it mails go to the outbox. */
  smtpUrl: string | null;
  mailFrom: string;
  /** How many proxies stand before the server; only their word on a caller's address is believed. */
  trustedProxies: number;
  /** Tries per minute and address at signing in, registering and resetting a password. */
  signInLimit: number;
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

export function readSettings(env: Environment): Settings {
  const port = wholeNumber(env, 'PORT', 3000);
  const dataDir = path.resolve(env.DATA_DIR || 'data');
  const publicUrl = (env.PUBLIC_URL || `http://localhost:${port}`).replace(/\/+$/, '');
  if (!/^https?:\/\//.test(publicUrl) || !URL.canParse(publicUrl))
    throw new Error(`PUBLIC_URL must be a full http or https address, not "${publicUrl}".`);
  return {
    // For "localhost" Fastify would open a second server, of which the socket knows nothing.
    host: !env.HOST || env.HOST === 'localhost' ? '127.0.0.1' : env.HOST,
    port,
    dataDir,
    databaseFile: path.join(dataDir, 'voxnik.sqlite'),
    publicUrl,
    maxUpload: byteCount(env.MAX_UPLOAD || '100MB'),
    pageDir: path.resolve(env.PAGE_DIR || 'dist/page'),
    smtpUrl: env.SMTP_URL || null,
    mailFrom: env.MAIL_FROM || `Voxnik <no-reply@${new URL(publicUrl).hostname}>`,
    trustedProxies: wholeNumber(env, 'TRUSTED_PROXIES', 0),
    signInLimit: wholeNumber(env, 'SIGN_IN_LIMIT', 20),
    passwordCost: 2 ** 16,
  };
}
