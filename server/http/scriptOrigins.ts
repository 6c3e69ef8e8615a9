import type { Settings } from '../settings';

/** Beside its own scripts, the page runs only those of the outside services that the settings name. */
export function scriptOrigins({ outsideScripts, furtherScriptHosts }: Settings): string[] {
  const scripts = Object.entries(outsideScripts).filter(([name, url]) => url && name.endsWith('ScriptUrl'));
  return [...new Set([...scripts.map(([, url]) => new URL(String(url)).origin), ...furtherScriptHosts])];
}
