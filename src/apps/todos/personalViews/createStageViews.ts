import type { Scope } from '@/shell/Scope';
import { columnByList } from './columnByList';
import type { PersonalView, StoredPersonalView } from './PersonalView';
import { allOf, askedByFlavour, inStage } from './taskFilters';

export const createAllView = (scope: Scope, view: StoredPersonalView): PersonalView => ({
  column: columnByList(scope, of => allOf(askedByFlavour(of, view))),
  adding: {},
});

export const createDoneView = (scope: Scope): PersonalView => ({
  column: columnByList(scope, of => allOf(inStage(of, 'done'))),
});
