import { onTestFinished } from 'vitest';
import { openAccount } from '@/sdk/actions/testing/openAccount';
import type { ElementCategoryName } from '@/shared/records/element';
import type { Entry } from '@/shared/records/entry';
import { ObservableValue } from '@/shell/ObservableValue';
import { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';
import { openList } from '../../../server/entries/testing/openList';

/** A list with one field of this type on Ada's device. `other` makes changes on the server, as a colleague would. */
export async function openRelation(type: ElementCategoryName) {
  const account = await openAccount();
  const { voxnik, ada, data, work } = account;
  VoxnikStore.provide(() => voxnik);
  const other = await openList(ada, data.lists.get(work.listId));
  const listElement = await other.addField(type, type);
  await account.synchronize();
  const scope = new Scope();
  onTestFinished(() => scope.destroy());

  function propsOf(entry: Entry) {
    const listEntry$ = new ObservableValue(account.shown(entry));
    scope.add(voxnik.entry(entry).subscribe(changed => listEntry$.setValue(changed)));
    return { listElement, listEntry$ };
  }
  return { ...account, other, listElement, scope, propsOf };
}
