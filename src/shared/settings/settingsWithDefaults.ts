/* Settings are stored sparsely. These functions complete them on a copy; a stored value stays, even null. */
import { isPlainObject } from 'es-toolkit';
import type { AppType } from '../constants/apps';
import { dateFormats, decimalFormats, startOfTheWeekValues, timeFormats } from '../constants/formats';
import type { UserSettings } from '../records/user';
import { defaultAppSettings, todoDefaults, todoFixedSettings, type AppSettings } from './defaultAppSettings';

export interface FormatSettings {
  dateFormat: string;
  timeFormat: string;
  decimalFormat: number;
  startOfTheWeek: string;
}

export type CompleteSettings = UserSettings & FormatSettings & AppSettings;

interface StoredSettings {
  userSettings?: UserSettings | null;
  appSettings?: UserSettings | null;
  appType?: string;
}

const TODO_APP: AppType = 'todos';

function completed<Stored extends object, Defaults extends object>(stored: Stored, defaults: Defaults) {
  const result = { ...stored } as Record<string, unknown>;
  for (const [key, fallback] of Object.entries(defaults)) {
    const value = result[key];
    if (value === undefined) result[key] = structuredClone(fallback);
    else if (isPlainObject(value) && isPlainObject(fallback)) result[key] = completed(value, fallback);
  }
  return result as Stored & Defaults;
}

export function getAppSettingsWithDefaults({ appSettings, appType }: StoredSettings = {}): UserSettings & AppSettings {
  if (appType !== TODO_APP) return completed({ ...appSettings }, defaultAppSettings);
  const defaults = { ...defaultAppSettings, ...todoDefaults };
  return completed({ ...appSettings, ...structuredClone(todoFixedSettings) }, defaults);
}

export const getUserSettingsWithDefaults = ({ userSettings }: StoredSettings = {}): UserSettings & FormatSettings =>
  completed(
    { ...userSettings },
    {
      dateFormat: dateFormats.MDY_SLASH,
      timeFormat: userSettings?.dateFormat === dateFormats.DMY_DOT ? timeFormats.CLOCK_24 : timeFormats.CLOCK_12,
      decimalFormat: decimalFormats.DECIMAL_POINT,
      startOfTheWeek: startOfTheWeekValues.MONDAY,
    },
  );

/** The user settings win, key by key and uncompleted: app keys do not belong among them. */
export const getUserSettingsForAppWithDefaults = (stored: StoredSettings = {}): CompleteSettings =>
  Object.assign(getAppSettingsWithDefaults(stored), getUserSettingsWithDefaults(stored));
