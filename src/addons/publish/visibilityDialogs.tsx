import { t } from '@/localization/t';
import type { Element } from '@/shared/records/element';
import type { List } from '@/shared/records/list';
import type { View } from '@/shared/records/view';
import type { ReadOnlyObservableValue } from '@/shell/ObservableValue';
import { VoxnikStore } from '@/shell/services';
import { Button } from '@/ui/buttons/Button';
import { VoxnikUiSwitch } from '@/ui/controls/VoxnikUiSwitch';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { getIconClassNamesForListElement } from '@/ui/icons/fieldIcons';
import { getIconClassNamesForViewType } from '@/ui/icons/getIconClassNamesForViewType';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { mayInList } from '@/ui/permissions/mayInList';

const share = (view: View) =>
  void dispatchAndExplain(VoxnikStore().listView(view).update({ isPublic: true })).catch(reportDialogFailure);

const setVisible = (field: Element, visibleInPublicList: boolean) =>
  void dispatchAndExplain(VoxnikStore().element(field).update({ visibleInPublicList })).catch(reportDialogFailure);

/** The person's own views, to hand to the team and so to the public. */
export const ListViewsPublicVisibilityDialog = ({
  privateViews$,
}: {
  privateViews$: ReadOnlyObservableValue<View[]>;
}) =>
  createDialog({
    title: t('PRIVATE_VIEWS'),
    body: () => (
      <DialogContent>
        <VoxnikUiList>
          <VoxnikUiListSection>
            {privateViews$.getValue().map(view => (
              <VoxnikUiListRow
                key={view.uuid}
                icon={getIconClassNamesForViewType(view.type)}
                title={view.name}
                right={
                  <Button
                    size="small"
                    aria-label={`${t('MAKE_VIEW_PUBLIC')}: ${view.name}`}
                    onClick={() => share(view)}
                  >
                    {t('MAKE_VIEW_PUBLIC')}
                  </Button>
                }
              />
            ))}
          </VoxnikUiListSection>
        </VoxnikUiList>
      </DialogContent>
    ),
  });

interface OfFields {
  list: List;
  nonStaticListElements$: ReadOnlyObservableValue<Element[]>;
}

/** Which fields the public sees. The primary one names the entries, so it always shows. */
export const ListElementsPublicVisibilityDialog = ({ list, nonStaticListElements$ }: OfFields) =>
  createDialog({
    title: t('PUBLIC_ELEMENT_VISIBILITY'),
    body: () => (
      <DialogContent>
        <VoxnikUiList>
          <VoxnikUiListSection>
            {nonStaticListElements$.getValue().map(field => {
              const disabled = field.isPrimary || !mayInList(list, 'updateListElements');
              return (
                <VoxnikUiListRow
                  key={field.uuid}
                  tag="label"
                  icon={getIconClassNamesForListElement(field)}
                  title={field.name}
                  disabled={disabled}
                  right={
                    <VoxnikUiSwitch
                      value={field.visibleInPublicList}
                      disabled={disabled}
                      onChange={isVisible => setVisible(field, isVisible)}
                    />
                  }
                />
              );
            })}
          </VoxnikUiListSection>
        </VoxnikUiList>
      </DialogContent>
    ),
  });
