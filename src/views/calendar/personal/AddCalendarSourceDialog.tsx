import { t } from '@/localization/t';
import type { Element } from '@/shared/records/element';
import type { List } from '@/shared/records/list';
import { VoxnikStore, WorkspacesAndListsLiveCache } from '@/shell/services';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogProps } from '@/ui/dialogs/DialogHandle';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikListIcon } from '@/ui/icons/VoxnikListIcon';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { dateElementsOf, type CalendarSources } from './createCalendarSources';

interface NewSource {
  list: List;
  dateElement: Element;
}

/** For a list that has several date fields, or none. */
const SelectSourceElementDialog = (dateElements: readonly Element[]) =>
  createDialog<Element>({
    title: t('USER_CALENDAR_VIEW.CHOOSE_DATE_ELEMENT_DIALOG.CHOOSE_ELEMENT'),
    isForm: false,
    body({ dialog }) {
      dialog.setCloseHandler(({ reject }) => reject());
      return (
        <DialogContent>
          <VoxnikUiList arrowNavigation>
            <VoxnikUiListSection header={t('ELEMENTCATEGORIES.DATE')}>
              {dateElements.map(element => (
                <VoxnikUiListRow
                  key={element.uuid}
                  icon="vx vx-calendar"
                  title={element.name}
                  onClick={() => void dialog.submitWith(element)}
                />
              ))}
              {dateElements.length === 0 && (
                <VoxnikUiListRow
                  kind="information"
                  multiline
                  title={t('USER_CALENDAR_VIEW.CHOOSE_DATE_ELEMENT_DIALOG.NO_DATE_ELEMENT')}
                />
              )}
            </VoxnikUiListSection>
          </VoxnikUiList>
        </DialogContent>
      );
    },
  });

function Lists({ dialog, sources }: Pick<DialogProps<NewSource>, 'dialog'> & { sources: CalendarSources }) {
  const { workspaces$, titleOf } = WorkspacesAndListsLiveCache();
  dialog.setCloseHandler(({ reject }) => reject());

  async function choose(list: List) {
    const dateElements = dateElementsOf(await VoxnikStore().elements({ listId: list.id }).load());
    const dateElement =
      dateElements.length === 1
        ? dateElements[0]!
        : await SelectSourceElementDialog(dateElements).open({ containerKey: dialog.containerKey });
    await dialog.submitWith({ list, dateElement });
  }

  return (
    <DialogContent>
      <VoxnikUiList arrowNavigation>
        {workspaces$
          .getValue()
          .filter(({ lists }) => lists.length > 0)
          .map(workspace => (
            <VoxnikUiListSection key={workspace.id} header={titleOf(workspace)} sticky>
              {workspace.lists.map(list => {
                const isAdded = !!sources.sourceOf(list.id);
                return (
                  <VoxnikUiListRow
                    key={list.uuid}
                    left={<VoxnikListIcon list={list} />}
                    title={list.name}
                    disabled={isAdded}
                    onClick={() => isAdded || void choose(list).catch(reportDialogFailure)}
                  />
                );
              })}
            </VoxnikUiListSection>
          ))}
      </VoxnikUiList>
    </DialogContent>
  );
}

/** Chooses a list that is not on the calendar yet, and the date field that places its entries. */
export const AddCalendarSourceDialog = (sources: CalendarSources) =>
  createDialog<NewSource>({
    title: t('USER_CALENDAR_VIEW.SOURCES_PANEL.CHOOSE_LIST'),
    body: ({ dialog }) => <Lists dialog={dialog} sources={sources} />,
  });
