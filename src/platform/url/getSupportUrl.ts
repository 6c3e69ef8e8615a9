import { serverSetup$ } from '../serverSetup';

/** Undefined when the server names no way to its support. Called in markup, this follows the server's setup. */
export function getSupportUrl(): string | undefined {
  const { supportUrl, marketingSiteUrl } = serverSetup$.getValue();
  return supportUrl ?? (marketingSiteUrl && `${marketingSiteUrl}en/contact-support`);
}
