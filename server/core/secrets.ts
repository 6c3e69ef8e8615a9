import { createCipheriv, createDecipheriv, createHash, createHmac, randomBytes, randomInt } from 'node:crypto';
import { existsSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import path from 'node:path';
import { type Context, perServer } from './Context';

const letters = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz';

export function randomText(length: number, alphabet = `${letters}0123456789`): string {
  let text = '';
  while (text.length < length) text += alphabet[randomInt(alphabet.length)];
  return text;
}

/** Begins with a letter, so that it never reads as a numeric id. */
export const newShortId = (): string => randomText(1, letters) + randomText(10);

export const newSecret = (): string => randomText(43);

/** For random secrets, which cannot be guessed and so need neither salt nor a slow hash. */
export const hashOf = (secret: string): string => createHash('sha256').update(secret).digest('base64url');

/** Lies beside the database, so that a copy of the database alone gives no secret away. */
const sealingKey = perServer(({ settings }) => {
  const file = path.join(settings.dataDir, 'secret.key');
  if (!existsSync(file)) {
    writeFileSync(`${file}.new`, randomBytes(32), { mode: 0o600, flush: true });
    renameSync(`${file}.new`, file);
  }
  return readFileSync(file);
});

/** For secrets that must be read again. */
export function seal(c: Context, secret: string): string {
  const nonce = randomBytes(12);
  const cipher = createCipheriv('aes-256-gcm', sealingKey(c), nonce);
  const sealed = Buffer.concat([cipher.update(secret), cipher.final()]);
  return Buffer.concat([nonce, cipher.getAuthTag(), sealed]).toString('base64');
}

/** Null when nothing was sealed, when it is forged, or sealed with a key that has been lost since. */
export function unseal(c: Context, sealed: string | null): string | null {
  if (sealed === null) return null;
  const bytes = Buffer.from(sealed, 'base64');
  const key = sealingKey(c);
  try {
    const decipher = createDecipheriv('aes-256-gcm', key, bytes.subarray(0, 12), { authTagLength: 16 });
    decipher.setAuthTag(bytes.subarray(12, 28));
    return Buffer.concat([decipher.update(bytes.subarray(28)), decipher.final()]).toString();
  } catch {
    return null;
  }
}

/** Nobody else can make it, and the server can make it again, so it need not be stored. */
export const signatureOf = (c: Context, text: string): string =>
  createHmac('sha256', sealingKey(c)).update(text).digest('base64url');
