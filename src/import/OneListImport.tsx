import { t } from '@/localization/t';
import { describedError } from '@/shared/constants/errorCodes';
import type { List } from '@/shared/records/list';
import type { TextKey } from '@/shared/texts/TextKey';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { useController } from '@/shell/useController';
import { Button } from '@/ui/buttons/Button';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { stayOpen, type DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { requireConnection } from '@/ui/dialogs/requireConnection';
import { Spinner } from '@/ui/icons/Spinner';
import { LoadFailure } from '@/ui/lists/LoadFailure';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';

export interface OutsideList {
  id: string;
  name: string;
}

export interface OutsideGroup<Item extends OutsideList> {
  id: string;
  name: string;
  items: readonly Item[];
}

interface Source<Item extends OutsideList> {
  /** May ask the person to sign in at the service first. */
  load(): Promise<readonly OutsideGroup<Item>[]>;
  failureText: TextKey;
}

function createChoice<Item extends OutsideList>(scope: Scope, { load, failureText }: Source<Item>) {
  const groups$ = new ObservableValue<readonly OutsideGroup<Item>[] | null>(null);
  const error$ = new ObservableValue<unknown>(null);
  const chosen$ = new ObservableValue<Item | null>(null);
  const begin = scope.newestOnly();

  async function loadGroups() {
    const isNewest = begin();
    error$.setValue(null);
    try {
      requireConnection();
      const groups = await load();
      if (isNewest()) groups$.setValue(groups);
    } catch (error) {
      console.warn(error);
      if (isNewest()) error$.setValue(describedError('BAD_REQUEST', t(failureText)));
    }
  }
  void loadGroups();
  return { groups$: groups$.readOnly(), error$: error$.readOnly(), chosen$, loadGroups };
}

interface Props<Item extends OutsideList> extends Source<Item> {
  dialog: DialogHandle<List[]>;
  emptyText: TextKey;
  importList(item: Item): Promise<List[]>;
}

/** An importer's page where one list of another service is chosen. */
export function OneListImport<Item extends OutsideList>(props: Props<Item>) {
  const { dialog, emptyText, importList } = props;
  const c = useController(createChoice<Item>, props);
  const groups = c.groups$.getValue();
  const error = c.error$.getValue();
  const chosen = c.chosen$.getValue();
  dialog.onSubmit(() => (chosen ? importList(chosen) : stayOpen));

  return (
    <>
      <DialogHeader
        submitButton={
          <Button kind="primary" disabled={!chosen} onClick={() => void dialog.submit()}>
            {t('BUTTONS.IMPORT')}
          </Button>
        }
      />
      <DialogContent>
        {error ? (
          <LoadFailure error={error} onRetry={c.loadGroups} />
        ) : !groups ? (
          <Spinner block />
        ) : (
          <VoxnikUiList>
            {groups.map(({ id, name, items }) => (
              <VoxnikUiListSection key={id} header={name}>
                {items.map(item => (
                  <VoxnikUiListRow
                    key={item.id}
                    title={item.name}
                    checked={item.id === chosen?.id}
                    onClick={() => c.chosen$.setValue(item)}
                  />
                ))}
              </VoxnikUiListSection>
            ))}
            {groups.length === 0 && (
              <VoxnikUiListSection>
                <VoxnikUiListRow kind="information" multiline title={t(emptyText)} />
              </VoxnikUiListSection>
            )}
          </VoxnikUiList>
        )}
      </DialogContent>
    </>
  );
}
