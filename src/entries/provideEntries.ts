import type { Scope } from '@/shell/Scope';
import { CardSources, createCardSources } from './card/CardSources';

export function provideEntries(scope: Scope): void {
  CardSources.provide(() => createCardSources(scope));
}
