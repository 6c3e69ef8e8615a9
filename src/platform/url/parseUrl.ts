const urlForm = /^(?:([^:/?#]+:)\/\/)?([^/?#]*)(\/[^?#]*)?(?:\?([^#]+))?(?:#(.*))?$/s;

/** Unlike `URL`, it reads addresses without a scheme and those of the phone's own scheme alike. */
export function parseUrl(url: string) {
  const [, protocol = '', host = '', path = '', query = '', hash = ''] = urlForm.exec(url.trim()) ?? [];
  if (!host && !path) throw new Error(`VoxnikUrlService.parseUrl: Could not parse ${url}`);
  const [hostname = '', port = ''] = host.split(':');
  const pairs = query
    .split('&')
    .filter(Boolean)
    .map(piece => {
      const [key = '', value = ''] = piece.split('=');
      return [key, decodeURIComponent(value)] as const;
    });
  return { protocol, host, hostname, port, path, hash, url, params: Object.fromEntries(pairs) };
}
