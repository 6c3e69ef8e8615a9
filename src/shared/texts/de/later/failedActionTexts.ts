/*
 * Supplies the German messages for changes that could not be stored or carried out, together with
 * the headings and explanations of the dialog that reports them. The STORE keys say which action
 * failed, mostly quoting the name of the affected thing, while the ACTION_FAILED_DIALOG keys give
 * the reason or the state of the change. Some actions also have a GENERIC wording without any
 * slot, which suits a case where no name is at hand. The key set comes from the English table,
 * imported as a type only.
 */
import type { Translated } from '../../Translation';
import type { failedActionTexts as english } from '../../later/failedActionTexts';

/**
 * Both UPDATE_ENTRY_FAILED texts hold a conditional expression, not just a name, so whatever fills
 * the slots must evaluate it. With `displayString` set to Angebot the sentence reads: Wir konnten
 * "Angebot" nicht aktualisieren; with an empty one it reads: Wir konnten eine Ihrer Aufgaben nicht
 * aktualisieren. That fallback is German text inside the expression, and the compiler sees only a
 * string, so its quotes and escapes need care. CREATE_ENTRY_EXISTS contains a real line feed
 * between its sentences. OUTCOME_UNKNOWN promises that trying again does nothing twice, so it fits
 * only actions that can be repeated without a second effect; MAY_STILL_HAPPEN makes no such
 * promise.
 */
export const failedActionTexts: Translated<typeof english> = {
  'STORE.UNSTORED_CHANGES.TITLE': 'Lassen Sie dieses Fenster offen',
  'STORE.UNSTORED_CHANGES.MESSAGE':
    'Ihre letzten Änderungen gibt es nur in diesem Fenster, bis sie den Server erreichen oder dieses Gerät wieder Platz für sie hat.',
  'STORE.USER_NOT_CACHED': 'Nutzer nicht zwischengespeichert',
  'STORE.ERROR_MESSAGES.CREATE_LIST_FAILED': 'Die Liste „{{ list }}“ konnte nicht erstellt werden.',
  'STORE.ERROR_MESSAGES.CREATE_ENTRY_FAILED': 'Die Aufgabe „{{ displayString }}“ konnte nicht erstellt werden.',
  'STORE.ERROR_MESSAGES.CREATE_ENTRY_EXISTS':
    'Die Aufgabe „{{ displayString }}“ konnte nicht erstellt werden.\nOffenbar gibt es sie bereits. Um sie zu finden, brechen Sie diese Aktion ab und laden Sie die Seite neu.',
  'STORE.ERROR_MESSAGES.UPDATE_ENTRY_FAILED':
    "Wir konnten {{ displayString ? '\"' + displayString + '\"' : 'eine Ihrer Aufgaben' }} nicht aktualisieren. Bitte entschuldigen Sie.",
  'STORE.ERROR_MESSAGES.UPDATE_ENTRY_FAILED_WITH_VALUE':
    "Wir konnten {{ displayString ? '\"' + displayString + '\"' : 'eine Ihrer Aufgaben' }} nicht aktualisieren. Der folgende Wert wurde nicht gespeichert: {{ value }}.",
  'STORE.ERROR_MESSAGES.DELETE_ENTRY_FAILED': 'Die Aufgabe „{{ displayString }}“ konnte nicht gelöscht werden.',
  'STORE.ERROR_MESSAGES.DELETE_ENTRY_FAILED_GENERIC': 'Die Aufgabe konnte nicht gelöscht werden.',
  'STORE.ERROR_MESSAGES.DEPRECATE_ENTRY_FAILED_GENERIC': 'Die Aufgabe konnte nicht archiviert werden.',
  'STORE.ERROR_MESSAGES.DEPRECATE_ENTRY_FAILED': 'Die Aufgabe „{{ displayString }}“ konnte nicht archiviert werden.',
  'STORE.ERROR_MESSAGES.REORDER_ENTRIES_FAILED_GENERIC': 'Die Aufgaben konnten nicht neu angeordnet werden.',
  'STORE.ERROR_MESSAGES.REORDER_ENTRIES_FAILED':
    'Die Aufgabe „{{ displayString }}“ konnte leider nicht verschoben werden.',
  'STORE.ERROR_MESSAGES.WORKSPACE_CREATION_FAILED': 'Der Ordner „{{ workspace }}“ konnte nicht erstellt werden',
  'STORE.ERROR_MESSAGES.MOVE_LIST_TO_WORKSPACE_FAILED':
    'Die Liste „{{ list }}“ konnte nicht in den Ordner „{{ workspace }}“ verschoben werden.',
  'STORE.ERROR_MESSAGES.USER_UPDATE_FAILED': 'Ihr Profil konnte nicht geändert werden.',
  'STORE.ERROR_MESSAGES.DEPRECATE_LIST_ENTRY_FILE_FAILED': 'Die Datei „{{ file }}“ konnte nicht gelöscht werden.',
  'STORE.ERROR_MESSAGES.CREATE_ENTRY_COMMENT_FAILED': 'Der Kommentar „{{ message }}“ konnte nicht erstellt werden.',
  'STORE.ERROR_MESSAGES.CREATE_LIST_COMMENT_FAILED': 'Der Kommentar „{{ message }}“ konnte nicht erstellt werden.',
  'STORE.ERROR_MESSAGES.UPDATE_LIST_COMMENT_FAILED': 'Der Kommentar konnte nicht in „{{ message }}“ geändert werden.',
  'STORE.ERROR_MESSAGES.DEPRECATE_LIST_COMMENT_FAILED': 'Der Kommentar „{{ message }}“ konnte nicht gelöscht werden.',
  'STORE.ERROR_MESSAGES.CREATE_LIST_VIEW_FAILED': 'Die Ansicht „{{ name }}“ konnte nicht erstellt werden.',
  'STORE.ERROR_MESSAGES.UPDATE_LIST_VIEW_FAILED': 'Die Ansicht „{{ name }}“ konnte nicht geändert werden.',
  'STORE.ERROR_MESSAGES.REORDER_LIST_VIEW_FAILED': 'Die Ansicht „{{ name }}“ konnte nicht verschoben werden.',
  'STORE.ERROR_MESSAGES.DEPRECATE_LIST_VIEW_FAILED': 'Die Ansicht „{{ name }}“ konnte nicht gelöscht werden.',
  'STORE.ERROR_MESSAGES.CREATE_LIST_FILTER_FAILED': 'Der Filter „{{ name }}“ konnte nicht erstellt werden.',
  'STORE.ERROR_MESSAGES.UPDATE_LIST_FILTER_FAILED': 'Der Filter „{{ name }}“ konnte nicht geändert werden.',
  'STORE.ERROR_MESSAGES.DEPRECATE_LIST_FILTER_FAILED': 'Der Filter „{{ name }}“ konnte nicht gelöscht werden.',
  'STORE.ERROR_MESSAGES.UPDATE_LIST_ELEMENT_FAILED': 'Das Feld „{{ name }}“ konnte nicht geändert werden.',
  'STORE.ERROR_MESSAGES.LIST_ELEMENT_DESCRIPTION_TOO_LONG':
    'Das Feld „{{ name }}“ konnte nicht gespeichert werden, weil die Beschreibung zu lang war: „{{ description }}“',
  'STORE.ERROR_MESSAGES.UPDATE_MINDMAP_FAILED': 'Die Mindmap konnte nicht geändert werden.',
  'STORE.ERROR_MESSAGES.ACCEPT_TERMS_FAILED':
    'Ihre Zustimmung zu den Nutzungsbedingungen konnte nicht gespeichert werden.',
  'STORE.ERROR_MESSAGES.ACCEPT_PRIVACY_POLICY_FAILED':
    'Ihre Zustimmung zur Datenschutzerklärung konnte nicht gespeichert werden.',
  'STORE.ERROR_MESSAGES.WORKSPACE_NOT_CREATED_YET': 'Der Workspace „{{ workspace }}“ wurde noch nicht erstellt.',
  'STORE.ERROR_MESSAGES.CREATE_EMAIL_FAILED': 'Die E-Mail-Adresse „{{ email }}“ konnte nicht hinzugefügt werden.',
  'STORE.ERROR_MESSAGES.ASSIGN_ROLE_FAILED': '„{{ user }}“ konnte keine Rolle zugewiesen werden.',
  'ACTION_FAILED_DIALOG.SERVER_ERROR_HEADING': 'Der Server hat diesen Fehler gemeldet',
  'ACTION_FAILED_DIALOG.FEATURE_NOT_AVAILABLE_OFFLINE':
    'Diese Funktion ist offline nicht verfügbar. Bitte verbinden Sie sich mit dem Internet und versuchen Sie es erneut.',
  'ACTION_FAILED_DIALOG.NOT_SAVED_IN_LIST': 'Diese Änderungen in „{{ list }}“ wurden nicht gespeichert:',
  'ACTION_FAILED_DIALOG.LOST_WITH_BACKUP':
    'Der Server wurde aus einer Sicherung wiederhergestellt, in der dieser Ordner, diese Liste, diese Aufgabe, dieses Feld oder dieses Label fehlt.',
  'ACTION_FAILED_DIALOG.FORBIDDEN': 'Offenbar fehlt Ihnen die Berechtigung für diese Aktion.',
  'ACTION_FAILED_DIALOG.NOT_SAVED': 'Diese Änderung konnte nicht gespeichert werden.',
  'ACTION_FAILED_DIALOG.OUTCOME_UNKNOWN':
    'Noch ist unklar, ob diese Änderung ausgeführt wurde. Sie können es bedenkenlos erneut versuchen: Nichts geschieht doppelt.',
  'ACTION_FAILED_DIALOG.MAY_STILL_HAPPEN': 'Diese Änderung wird möglicherweise noch ausgeführt.',
  'ACTION_FAILED_DIALOG.HEADING.CONNECTION_LOST': 'Verbindung verloren',
  'ACTION_FAILED_DIALOG.HEADING.AN_ERROR_OCCURRED': 'Ein Fehler ist aufgetreten',
};
