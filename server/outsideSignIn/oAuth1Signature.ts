import { createHmac } from 'node:crypto';

const encode = (text: string) =>
  encodeURIComponent(text).replaceAll(/[!'()*]/g, sign => `%${sign.charCodeAt(0).toString(16).toUpperCase()}`);

/** HMAC-SHA1 of RFC 5849, for a GET whose parameters all stand in its address. */
export function oAuth1Signature(url: URL, clientSecret: string, tokenSecret: string): string {
  // The blank sorts before anything encoded, so pairs are ordered by name and then by value.
  const pairs = [...url.searchParams].map(pair => pair.map(encode).join(' ')).sort();
  const signed = ['GET', url.origin + url.pathname, pairs.join('&').replaceAll(' ', '=')].map(encode).join('&');
  return createHmac('sha1', `${encode(clientSecret)}&${encode(tokenSecret)}`)
    .update(signed)
    .digest('base64');
}
