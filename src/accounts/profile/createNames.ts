import { omitBy } from 'es-toolkit';
import { t } from '@/localization/t';
import { usernameAllowedCharsRegex, usernameLength } from '@/shared/constants/credentials';
import type { User } from '@/shared/records/user';
import { replaceDiacriticsWithAsciiCharacters } from '@/shared/text/replaceDiacriticsWithAsciiCharacters';
import { ObservableValue } from '@/shell/ObservableValue';
import { AuthenticationService } from '@/shell/services';
import { updateProfile } from './updateProfile';

type Names = Pick<User, 'fullname' | 'username' | 'initials'>;
export type NameKind = keyof Names;

const lengthOf = (text: string) => Array.from(text).length;

const errorOf: Record<NameKind, (text: string) => string | undefined> = {
  fullname(text, max = 100) {
    if (!text) return t('PROFILE.SETTINGS.FULL_NAME_ERRORS.REQUIRED');
    return lengthOf(text) > max ? t('PROFILE.SETTINGS.FULL_NAME_ERRORS.ABOVE_MAX', { max }) : undefined;
  },
  username(text, { min, max } = usernameLength) {
    if (!text) return t('PROFILE.SETTINGS.USERNAME_ERRORS.REQUIRED');
    if (lengthOf(text) > max) return t('PROFILE.SETTINGS.USERNAME_ERRORS.ABOVE_MAX', { max });
    if (lengthOf(text) < min) return t('PROFILE.SETTINGS.USERNAME_ERRORS.BELOW_MIN', { min });
    return usernameAllowedCharsRegex.test(text) ? undefined : t('PROFILE.SETTINGS.USERNAME_ERRORS.INVALID_CHARACTERS');
  },
  initials(text, max = 4) {
    if (!text) return t('PROFILE.SETTINGS.INITIALS_ERRORS.REQUIRED');
    return lengthOf(text) > max ? t('PROFILE.SETTINGS.INITIALS_ERRORS.ABOVE_MAX', { max }) : undefined;
  },
};

const kinds = Object.keys(errorOf) as NameKind[];

/**
 * The three names, saved together or not at all. Typed names are kept apart from the user's record, so that changes of
 * the record don't overwrite them.
 */
export function createNames() {
  const { requireUser } = AuthenticationService();
  const typed$ = new ObservableValue<Partial<Names>>({});

  const textOf = (kind: NameKind) => typed$.getValue()[kind] ?? requireUser()[kind];
  const toStore = (kind: NameKind) =>
    (kind === 'username' ? replaceDiacriticsWithAsciiCharacters(textOf(kind)) : textOf(kind)).trim();
  const getError = (kind: NameKind) => errorOf[kind](toStore(kind));

  return {
    textOf,
    getError,
    isEdited: () => kinds.some(kind => textOf(kind) !== requireUser()[kind]),
    type: (kind: NameKind, text: string) => typed$.setValue({ ...typed$.getValue(), [kind]: text }),
    reset: () => typed$.setValue({}),

    async update(): Promise<void> {
      if (kinds.some(getError)) return;
      const typed = typed$.getValue();
      const changed = kinds.filter(kind => kind in typed && toStore(kind) !== requireUser()[kind]);
      if (changed.length > 0) await updateProfile(Object.fromEntries(changed.map(kind => [kind, toStore(kind)])));
      // The person may have typed on meanwhile.
      typed$.setValue(omitBy(typed$.getValue(), (text, kind) => text === typed[kind]));
    },
  };
}
