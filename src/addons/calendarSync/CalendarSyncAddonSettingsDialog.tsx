import { useLiveList } from '@/lists/data/useLiveRecord';
import { joinWords } from '@/localization/joinWords';
import { t } from '@/localization/t';
import type { Element } from '@/shared/records/element';
import { VoxnikStore } from '@/shell/services';
import { createDialog } from '@/ui/dialogs/createDialog';
import type { DialogProps } from '@/ui/dialogs/DialogHandle';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import type { ListAddonInput } from '../getSettingsDialogForListAddon';
import { AddonSettingsFrame, settingsDialogOptions } from '../settings/AddonSettingsFrame';
import { disableListAddon, storedListAddonSettings } from '../settings/listAddonSettings';
import { calendarProviders } from './calendarConnections';
import { getPossibleDateElements, getPossibleTextfieldElements } from './syncedFields';

/** As the server writes it. */
interface CalendarSyncSettings {
  provider: string;
  profileName: string;
  calendarName: string;
  titleElementId?: number;
  dateElementId?: number;
  descriptionElementId?: number | null;
  isInterrupted?: boolean;
}

/** Title, date and description. A field that was deleted since is left out. */
function syncedFields(
  fields: Element[],
  { titleElementId, dateElementId, descriptionElementId }: CalendarSyncSettings,
) {
  const [texts, dates] = [getPossibleTextfieldElements(fields), getPossibleDateElements(fields)];
  const chosen = (among: Element[], id: number | null | undefined) => among.find(field => field.id === id);
  return [
    titleElementId == null ? texts[0] : chosen(texts, titleElementId),
    dateElementId == null ? dates[0] : chosen(dates, dateElementId),
    chosen(texts, descriptionElementId),
  ].flatMap(field => field ?? []);
}

function Connection({ dialog, data, list: initialList, addon }: ListAddonInput & DialogProps<void, Element[]>) {
  const list = useLiveList(dialog, initialList);
  const stored = storedListAddonSettings<CalendarSyncSettings>(list, addon);
  const row = (title: string, value: string | undefined) => <VoxnikUiListRow title={title} right={value ?? ''} />;
  return (
    <AddonSettingsFrame
      addon={addon}
      list={list}
      dialog={dialog}
      submitButton={null}
      onRemove={() => disableListAddon(list, addon)}
    >
      {stored && (
        <VoxnikUiListSection>
          {stored.isInterrupted && (
            <VoxnikUiListRow
              kind="warning"
              icon="vx vx-warning"
              multiline
              title={t('LIST_ADD_ONS.CALENDAR_SYNC.INTERRUPTED')}
              subTitle={t('LIST_ADD_ONS.CALENDAR_SYNC.INTERRUPTED_HINT')}
            />
          )}
          {row(
            t('LIST_ADD_ONS.CALENDAR_SYNC.PROVIDER'),
            calendarProviders.find(({ id }) => id === stored.provider)?.name,
          )}
          {row(t('LIST_ADD_ONS.CALENDAR_SYNC.AUTHORIZED_BY'), stored.profileName)}
          {row(t('LIST_ADD_ONS.CALENDAR_SYNC.SYNCHRONIZED_CALENDAR'), stored.calendarName)}
          {row(
            t('LIST_ADD_ONS.CALENDAR_SYNC.SYNCHRONIZED_ELEMENTS'),
            joinWords(syncedFields(data, stored).map(field => field.name)),
          )}
        </VoxnikUiListSection>
      )}
    </AddonSettingsFrame>
  );
}

/** What a connected list is synchronized with. */
export const CalendarSyncAddonSettingsDialog = ({ list, addon }: ListAddonInput) =>
  createDialog<void, Element[]>({
    ...settingsDialogOptions(addon),
    isForm: false,
    load: () => VoxnikStore().elements({ listId: list.id }).load(),
    body: props => <Connection {...props} list={list} addon={addon} />,
  });
