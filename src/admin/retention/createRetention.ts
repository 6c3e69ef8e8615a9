/*
 * Holds the state of the retention table and fetches the rows that fit its filters. The three
 * filters share one value, so a change of two at once, as when a new test drops the group, causes
 * a single load. The setters only replace that value; the subscription to it starts the load, the
 * first one already at creation.
 */
import { abTests } from '@/shared/constants/abTests';
import type { LanguageRecord } from '@/shared/constants/languages';
import type { AnswerOf } from '@/shared/requests/requests';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { InternalApiRestClient, ToastService } from '@/shell/services';

export type RetentionRow = AnswerOf<'POST admin/retention'>[number];
type Keyed = { key: string };
type AbTest = Keyed & { groups: Readonly<Record<string, Keyed>> };

/**
 * Object.values makes a new array, so sorting it leaves the record as it was.
 */
const byKey = <Item extends Keyed>(items: Readonly<Record<string, Item>>): Item[] =>
  Object.values(items).sort((a, b) => (a.key < b.key ? -1 : 1));

export const tests: AbTest[] = byKey<AbTest>(abTests);
export const groupsOf = (test: AbTest): Keyed[] => byKey(test.groups);

export function createRetention(scope: Scope) {
  // Null means that no answer has come yet, while an empty array is an answer without rows.
  const rows$ = new ObservableValue<readonly RetentionRow[] | null>(null);
  const isLoading$ = new ObservableValue(false);
  const mode$ = new ObservableValue<'absolute' | 'percentage'>('absolute');
  const filter$ = new ObservableValue<{ language: LanguageRecord | null; test: AbTest | null; group: Keyed | null }>({
    language: null,
    test: null,
    group: null,
  });
  const beginLoad = scope.newestOnly();

  /** Only the newest answer fits the filters that are shown. */
  async function load() {
    const { language, test, group } = filter$.getValue();
    const isNewest = beginLoad();
    isLoading$.setValue(true);
    try {
      // A filter that is null is left out of the body. A test without a group is still sent, with
      // groupKey null.
      const rows = await InternalApiRestClient()('POST admin/retention', {
        body: {
          ...(language && { language: language.key }),
          ...(test && { abTestFilter: { testKey: test.key, groupKey: group?.key ?? null } }),
        },
      });
      if (isNewest()) rows$.setValue(rows);
    } catch (error) {
      // Every failure is logged, but only the newest load raises a toast. The rows from before
      // stay.
      console.error(error);
      if (isNewest())
        ToastService().create({ type: 'error', message: 'Retention data could not be loaded.', showOkayButton: true });
    } finally {
      // An older load that ends late must not stop the spinner of the newer one.
      if (isNewest()) isLoading$.setValue(false);
    }
  }

  // This calls load at once, so it has to stand below beginLoad, which load uses.
  scope.add(filter$.stream(() => void load()));

  return {
    rows$: rows$.readOnly(),
    isLoading$: isLoading$.readOnly(),
    filter$: filter$.readOnly(),
    mode$,
    setLanguage: (language: LanguageRecord | null) => filter$.setValue({ ...filter$.getValue(), language }),
    setTest(test: AbTest | null) {
      // The group survives a change of test only if the new test has an entry under the group's
      // key. Without a test the lookup gives undefined, and the group becomes null.
      const { group, ...others } = filter$.getValue();
      filter$.setValue({ ...others, test, group: group && test?.groups[group.key] ? group : null });
    },
    setGroup: (group: Keyed | null) => filter$.setValue({ ...filter$.getValue(), group }),
  };
}
