/** The scheme that leads back into the phone app of this host: "app-2.eu.example.net" gives "appeuexample". */
export const customUrlScheme = (hostname: string): string =>
  hostname
    .replace(/\.[^.]*$/, '')
    .toLowerCase()
    .replaceAll(/[^a-z]/g, '');
