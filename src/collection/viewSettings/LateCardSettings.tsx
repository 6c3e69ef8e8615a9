import { loader } from '@/shell/loader';
import type { CardSettingsProps } from './CardSettings';

/** The dialog of a view's settings waits until this is loaded. */
export const loadCardSettings = loader(async () => (await import('./CardSettings')).CardSettings);

/** `CardSettings` for views that may be the first screen. Their own code must not include that of the settings. */
export function LateCardSettings(props: CardSettingsProps) {
  const CardSettings = loadCardSettings.loaded;
  return CardSettings ? <CardSettings {...props} /> : null;
}
