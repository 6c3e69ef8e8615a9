import { useState } from 'preact/hooks';
import { dateLocale } from '@/localization/dateLocale';
import { t } from '@/localization/t';
import { Text } from '@/localization/Text';
import type { OutsideCalendars } from '@/shared/requests/integrationRequests';
import { DateDialogs } from '@/shell/services';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import {
  calendarProviders,
  getFormattedFromDate,
  type SynchronizationMode,
  synchronizationModes,
} from './calendarConnections';
import { type Option, OptionRow } from './OptionRow';

interface ProviderProps {
  value: string | undefined;
  onChange(id: string): void;
}

export const ProviderRow = ({ value, onChange }: ProviderProps) => (
  <OptionRow
    title={t('LIST_ADD_ONS.CALENDAR_SYNC.PROVIDER')}
    options={calendarProviders}
    value={calendarProviders.find(({ id }) => id === value)}
    onChange={({ id }) => onChange(id)}
  />
);

/** The account's calendars. One that has a list already is only shown. */
export const calendarOptions = ({ calendars }: Pick<OutsideCalendars, 'calendars'>): Option[] =>
  calendars.map(({ id, name, connectedListUUID }) => ({
    id,
    name,
    disabled: !!connectedListUUID,
    subTitle: connectedListUUID ? t('LIST_ADD_ONS.CALENDAR_SYNC.ALREADY_CONNECTED') : undefined,
  }));

interface CalendarProps {
  account: OutsideCalendars;
  options: readonly Option[];
  value: string | undefined;
  onChange(id: string): void;
}

/** Whose calendars they are, and which one was chosen. */
export const CalendarSection = ({ account, options, value, onChange }: CalendarProps) => (
  <VoxnikUiListSection header={t('LIST_ADD_ONS.CALENDAR_SYNC.CHOOSE_GOOGLE_CALENDAR')}>
    <VoxnikUiListRow
      kind="information"
      multiline
      title={<Text id="LIST_ADD_ONS.CALENDAR_SYNC.CONNECTED_TO" values={{ name: account.profile.name }} />}
    />
    <OptionRow
      title={t('LIST_ADD_ONS.CALENDAR_SYNC.SYNCHRONIZED_CALENDAR')}
      options={options}
      value={options.find(({ id }) => id === value)}
      onChange={({ id }) => onChange(id)}
    />
  </VoxnikUiListSection>
);

export function useSynchronizationStart() {
  const [mode, setMode] = useState<SynchronizationMode['id']>('from-today');
  const [customDate, setCustomDate] = useState(() => getFormattedFromDate('from-today')!);
  return { mode, setMode, customDate, setCustomDate, fromDate: getFormattedFromDate(mode, customDate) };
}

/** From when on events are taken over. */
export function SynchronizationStartRows({ start }: { start: ReturnType<typeof useSynchronizationStart> }) {
  const { mode, setMode, customDate, setCustomDate } = start;
  const modes = synchronizationModes.map(({ id, translateId }) => ({ id, name: t(translateId) }));
  const title = t('LIST_ADD_ONS.CALENDAR_SYNC.MODI.CUSTOM');
  const dayOnly = { showHasTime: false, showEndDate: false, showDuration: false, showReminder: false };
  return (
    <>
      <OptionRow
        title={t('LIST_ADD_ONS.CALENDAR_SYNC.SYNC_MODE')}
        options={modes}
        value={modes.find(({ id }) => id === mode)}
        onChange={({ id }) => setMode(id)}
      />
      {mode === 'custom' && (
        <DialogToggle
          mode="dropdown"
          open={() => DateDialogs().DateEditDialog({ ...dayOnly, title, date: customDate, hasTime: false })}
          onResult={({ date }) => date && setCustomDate(date)}
        >
          {toggle => <VoxnikUiListRow {...toggle} title={title} right={dateLocale(customDate, false)} disclosure />}
        </DialogToggle>
      )}
    </>
  );
}
