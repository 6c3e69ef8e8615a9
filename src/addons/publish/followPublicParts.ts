import { followFields } from '@/lists/elements/followFields';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import type { Element } from '@/shared/records/element';
import type { View } from '@/shared/records/view';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';

export interface LoadedParts {
  fields: Element[];
  views: View[];
}

/** A list's views and fields, split by what the public would see of them. */
export function followPublicParts(scope: Scope, { listId, loaded }: { listId: number; loaded: LoadedParts }) {
  const views$ = new ObservableValue(loaded.views);
  scope.add(
    VoxnikStore()
      .listViews({ listId })
      .stream(views => views$.setValue(views)),
  );
  const viewsThat = (arePublic: boolean) =>
    scope.ComputedObservableValue([views$], views =>
      views.filter(view => view.isPublic === arePublic).sort((a, b) => a.name.localeCompare(b.name)),
    );
  const fields$ = followFields(scope, { listId, loaded: loaded.fields });

  return {
    teamViews$: viewsThat(true),
    privateViews$: viewsThat(false),
    nonStaticListElements$: scope.ComputedObservableValue([fields$], fields =>
      fields.filter(field => !elementCategoryOf(field)?.isStatic),
    ),
  };
}
