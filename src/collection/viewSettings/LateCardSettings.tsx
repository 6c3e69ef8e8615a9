import { loader } from '@/shell/loader';
import type { CardSettingsProps } from './CardSettings';

/** The dialog of a view's settings waits for it. */
export const loadCardSettings = loader(async () => (await import('./CardSettings')).CardSettings);

/** `CardSettings` for a view that a first screen may show, which must not carry their code. */
export function LateCardSettings(props: CardSettingsProps) {
  const CardSettings = loadCardSettings.loaded;
  return CardSettings ? <CardSettings {...props} /> : null;
}
