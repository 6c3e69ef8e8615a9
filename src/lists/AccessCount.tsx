import { useLayoutEffect, useState } from 'preact/hooks';
import type { Subscribe } from '@/sdk/core/facade/Subscriptions';
import type { Access } from '@/shared/records/access';
import { describeAccesses } from './describeAccesses';

/** "3 users", for a row's subtitle. Until that is known it keeps its line, so that the rows below do not move. */
export function AccessCount({ of }: { of: { load(): Promise<Access[]>; subscribe: Subscribe<Access[]> } }) {
  const [accesses, setAccesses] = useState<Access[]>();
  useLayoutEffect(() => {
    of.load().then(
      loaded => setAccesses(published => published ?? loaded),
      () => {},
    );
    return of.subscribe(setAccesses);
  }, []);
  if (!accesses) return <>&nbsp;</>;
  const users = accesses.filter(access => access.userId).length;
  const groups = accesses.filter(access => access.groupId).length;
  return <>{describeAccesses(users, groups)}</>;
}
