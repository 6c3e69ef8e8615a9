/** As much of a browser as a sign-in needs: it follows redirects, and keeps cookies by host. */
export function createBrowser() {
  const jars = new Map<string, Map<string, string>>();
  const cookiesOf = (host: string) => jars.get(host) ?? jars.set(host, new Map()).get(host)!;

  /** Gives the address at which the redirects end, or the first that `stopsAt` matches, which is not opened. */
  async function open(address: string | URL, stopsAt = /\/login\b/): Promise<URL> {
    const url = new URL(address);
    const jar = cookiesOf(url.hostname);
    const cookie = [...jar].map(pair => pair.join('=')).join('; ');
    const response = await fetch(url, { redirect: 'manual', headers: { cookie } });
    await response.body?.cancel();
    for (const line of response.headers.getSetCookie()) {
      const [, name = '', value] = /^([^=]+)=([^;]*)/.exec(line)!;
      if (value) jar.set(name, value);
      else jar.delete(name);
    }
    const location = response.headers.get('location');
    if (!location) return url;
    const next = new URL(location, url);
    return stopsAt.test(next.pathname) ? next : open(next, stopsAt);
  }

  return { open, cookiesOf };
}
