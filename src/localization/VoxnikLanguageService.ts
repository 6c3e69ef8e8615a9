import { ChangeCallbackMixin } from '@/shared/ChangeCallbackMixin';
import { languages, type LanguageRecord } from '@/shared/constants/languages';
import { newestOnly } from '@/shared/newestOnly';
import { VoxnikStore } from '@/shell/services';
import { localStore } from '@/shell/device/storage';
import { loadLanguage, textTables$ } from './textTables';

export const VoxnikTranslateStorageKey = 'VOXNIK_LANGUAGE';

const availableLanguages = Object.values(languages);
const selections = ChangeCallbackMixin<LanguageRecord>();
const beginSelection = newestOnly();
let isAwaited = false;

/** Our language for a tag such as "de-AT", if we have one. */
export function negotiateLanguage(tag: string | null | undefined): LanguageRecord | undefined {
  const wanted = tag?.toLowerCase() ?? '';
  return availableLanguages.find(({ key, alias }) => wanted === key || wanted.startsWith(alias.replace('*', '')));
}

export const VoxnikLanguageService = {
  availableLanguages,

  /** Called in markup, it follows the language. */
  getSelectedLanguage: (): LanguageRecord => textTables$.getValue().language,

  /** Whether the language selected last has no files yet, so that another one shows. */
  isAwaited: (): boolean => isAwaited,

  /**
   * Called after every completed selection, also when the language stays the same: the first weekday may have changed.
   */
  onChange: selections.onChange,

  /**
   * Switches texts, dates and requests together, or fails and switches nothing. An unknown key selects English. Of
   * selections that overlap the latest counts, whichever table arrives last.
   */
  async selectLanguage(key: string): Promise<LanguageRecord> {
    const language = negotiateLanguage(key) ?? languages.en;
    const isNewest = beginSelection();
    isAwaited = true;
    const own = await loadLanguage(language);
    if (!isNewest()) return language;
    isAwaited = false;

    textTables$.setValue({ ...textTables$.getValue(), language, own });
    localStore.setItem(VoxnikTranslateStorageKey, language.key);
    globalThis.document?.documentElement.setAttribute('lang', language.key);
    if (VoxnikStore.isProvided()) VoxnikStore().setLanguage(language.key).catch(console.error);
    return selections.triggerChange(language);
  },
};
