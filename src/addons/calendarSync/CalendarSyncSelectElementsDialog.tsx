import { useState } from 'preact/hooks';
import { t } from '@/localization/t';
import type { Element } from '@/shared/records/element';
import type { List } from '@/shared/records/list';
import { VoxnikStore } from '@/shell/services';
import { Button } from '@/ui/buttons/Button';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { stayOpen, type DialogProps } from '@/ui/dialogs/DialogHandle';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { FieldChoiceRow } from '../settings/FieldChoiceRow';
import { connectCalendarWithList } from './calendarConnections';
import { getPossibleDateElements, getPossibleTextfieldElements } from './syncedFields';

type Connection = Parameters<typeof connectCalendarWithList>[1];

interface Params {
  list: List;
  choice: Omit<Connection, 'titleElementId' | 'dateElementId' | 'descriptionElementId'>;
}

function SelectElements({ dialog, data, list, choice }: Params & DialogProps<unknown, Element[]>) {
  const [texts, dates] = [getPossibleTextfieldElements(data), getPossibleDateElements(data)];
  const [title, setTitle] = useState(texts.find(field => field.isPrimary) ?? null);
  const [date, setDate] = useState(dates[0] ?? null);
  const [description, setDescription] = useState<Element | null>(null);
  const [isConnecting, setConnecting] = useState(false);
  const isPossible = texts.length > 0 && dates.length > 0;

  dialog.onSubmit(async () => {
    if (!title || !date || isConnecting) return stayOpen;
    setConnecting(true);
    const ids = { titleElementId: title.id, dateElementId: date.id, descriptionElementId: description?.id ?? null };
    await connectCalendarWithList(list.id, { ...choice, ...ids }).finally(() => setConnecting(false));
    return true;
  });

  return (
    <>
      <DialogHeader
        submitButton={
          <Button kind="primary" busy={isConnecting} disabled={!title || !date} onClick={() => void dialog.submit()}>
            {t('LIST_ADD_ONS.CALENDAR_SYNC.CONNECT')}
          </Button>
        }
      />
      <DialogContent>
        <VoxnikUiList>
          {isPossible ? (
            <VoxnikUiListSection header={t('LIST_ADD_ONS.CALENDAR_SYNC.SYNCHRONIZED_ELEMENTS_DESCRIPTION_GOOGLE')}>
              <FieldChoiceRow
                title={t('NEW_LIST_TEMPLATE.ELEMENTS.TITLE')}
                options={texts}
                field={title}
                onChange={field => setTitle(field)}
                isDisabled={field => field.id === description?.id}
              />
              <FieldChoiceRow
                title={t('LIST_ADD_ONS.CALENDAR_SYNC.DATE_ELEMENT')}
                options={dates}
                field={date}
                onChange={field => setDate(field)}
              />
              <FieldChoiceRow
                title={t('LIST_ADD_ONS.CALENDAR_SYNC.DESCRIPTION_ELEMENT')}
                options={texts}
                field={description}
                onChange={field => setDescription(field)}
                isDisabled={field => field.id === title?.id}
                nullable
              />
            </VoxnikUiListSection>
          ) : (
            <VoxnikUiListSection>
              <VoxnikUiListRow kind="error" multiline title={t('LIST_ADD_ONS.CALENDAR_SYNC.NEED_MORE_FIELDS')} />
            </VoxnikUiListSection>
          )}
        </VoxnikUiList>
      </DialogContent>
    </>
  );
}

/** Which of the list's fields hold what an event has. */
export const CalendarSyncSelectElementsDialog = (params: Params) =>
  createDialog<unknown, Element[]>({
    title: t('LIST_ADD_ONS.CALENDAR_SYNC.NAME'),
    isWizard: true,
    load: () => VoxnikStore().elements({ listId: params.list.id }).load(),
    body: props => <SelectElements {...props} {...params} />,
  });
