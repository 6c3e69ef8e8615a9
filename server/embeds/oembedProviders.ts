/** Sites, each with its subdomains, and where they hand out their snippets. Nothing is discovered from a page. */
const providers: [hosts: string[], endpoint: string][] = [
  [['youtube.com', 'youtu.be'], 'https://www.youtube.com/oembed'],
  [['vimeo.com'], 'https://vimeo.com/api/oembed.json'],
  [['dailymotion.com', 'dai.ly'], 'https://www.dailymotion.com/services/oembed'],
  [['ted.com'], 'https://www.ted.com/services/v1/oembed.json'],
  [['loom.com'], 'https://www.loom.com/v1/oembed'],
  [['soundcloud.com'], 'https://soundcloud.com/oembed'],
  [['open.spotify.com'], 'https://open.spotify.com/oembed'],
  [['flickr.com', 'flic.kr'], 'https://www.flickr.com/services/oembed/'],
  [['giphy.com'], 'https://giphy.com/services/oembed'],
  [['twitter.com', 'x.com'], 'https://publish.twitter.com/oembed'],
  [['reddit.com'], 'https://www.reddit.com/oembed'],
  [['codepen.io'], 'https://codepen.io/api/oembed'],
  [['figma.com'], 'https://www.figma.com/api/oembed'],
  [['miro.com'], 'https://miro.com/api/v1/oembed'],
];

/** Where to ask about this address, if any provider knows it. */
export function oembedAddressFor(address: string): string | undefined {
  if (!/^https?:\/\//i.test(address) || !URL.canParse(address)) return;
  const { hostname, href } = new URL(address);
  const [, endpoint] = providers.find(([hosts]) => hosts.some(host => `.${hostname}`.endsWith(`.${host}`))) ?? [];
  return endpoint && `${endpoint}?${new URLSearchParams({ url: href, format: 'json' })}`;
}
