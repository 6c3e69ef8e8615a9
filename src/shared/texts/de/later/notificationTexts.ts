/*
 * Supplies the German wording for notifications and reminders: the sentences themselves, the popup
 * and toasts that list them, the settings, and the dialogs for personal and default reminders. The
 * English table is imported as a type and dictates the keys, so a key added there has to be added
 * here before the code compiles again. Two notations occur side by side: double braces mark slots
 * for values, and the two toast texts under NOTIFICATIONS.TOASTS use single braces with plural
 * rules that choose a wording by `count`.
 */
import type { Translated } from '../../Translation';
import type { notificationTexts as english } from '../../later/notificationTexts';

/**
 * In NOTIFICATIONS.TOASTS.MORE, a `count` of 1 picks the `one` branch, "Es gibt eine weitere
 * Mitteilung"; 3 picks `other`, where # becomes the number: "Es gibt 3 weitere Mitteilungen". The
 * bulk texts have no plural rule, so their singular is a separate key ending in _ONE that the
 * caller must choose. SUBSCRIPTION.MOVE_ENTRY names the target `listTo` and MOVE_ENTRY_AWAY the
 * source `listFrom`, the reverse of the same keys in the activity table, so sentences can't be
 * copied across unchanged. `offset` stands mid-sentence before "fällig" and must read as a German
 * phrase there. REMINDER_BODY_ONLY ends in a space so that text can follow directly.
 */
export const notificationTexts: Translated<typeof english> = {
  'NOTIFICATIONS.TEXTS.LIST_SHARE': '{{ sender }} möchte {{ list }} mit Ihnen teilen.',
  'NOTIFICATIONS.TEXTS.WORKSPACE_SHARE': '{{ sender }} möchte {{ workspace }} mit Ihnen teilen!',
  'NOTIFICATIONS.TEXTS.PERSON_ADDED': '{{ sender }} hat Sie zu {{ element }} in {{ entry }} hinzugefügt.',
  'NOTIFICATIONS.TEXTS.MENTION': '{{ sender }} hat Sie in einem Kommentar erwähnt: {{ message }}.',
  'NOTIFICATIONS.TEXTS.MENTION_ENTRY': '{{ sender }} hat Sie in einem Kommentar zu {{ entry }} erwähnt: {{ message }}.',
  'NOTIFICATIONS.TEXTS.MENTION_ENTRY_LIST':
    '{{ sender }} hat Sie in einem Kommentar zu {{ entry }} in der Collection {{ list }} erwähnt: {{ message }}.',
  'NOTIFICATIONS.TEXTS.REMINDER_BODY_ONLY': 'Erinnerung: ',
  'NOTIFICATIONS.TEXTS.REMINDER': '{{ title }} ist {{ offset }} fällig.',
  'NOTIFICATIONS.TEXTS.REMINDER_OVERDUE': '{{ title }} war {{ offset }} fällig.',
  'NOTIFICATIONS.TEXTS.REMINDER_CHECKED': '{{ title }} ist {{ offset }} fällig (bereits als erledigt markiert).',
  'NOTIFICATIONS.TEXTS.REMINDER_OVERDUE_CHECKED':
    '{{ title }} war {{ offset }} fällig (bereits als erledigt markiert).',
  'NOTIFICATIONS.TEXTS.REMINDER_DUE_ON': '{{ title }} ist am {{ date }} fällig',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.DELETE_ENTRY': '{{ sender }} hat ein Item aus {{ list }} gelöscht.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.COMMENT_ENTRY':
    '{{ sender }} hat {{ entry }} in der Collection {{ list }} kommentiert: {{ message }}',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.COMMENT_LIST':
    '{{ sender }} hat in der Collection {{ list }} kommentiert: {{ message }}',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.CREATE_ENTRY':
    '{{ sender }} hat {{ entry }} in der Collection {{ list }} erstellt.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.DEPRECATE_ENTRY':
    '{{ sender }} hat {{ entry }} in der Collection {{ list }} archiviert.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.CREATE_LIST': '{{ sender }} hat die Collection {{ list }} erstellt.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.DEPRECATE_LIST': '{{ sender }} hat die Collection {{ list }} archiviert.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.RESTORE_LIST': '{{ sender }} hat die Collection {{ list }} wiederhergestellt.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.RENAME_LIST': '{{ sender }} hat die Collection {{ list }} umbenannt.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.MOVE_ENTRY':
    '{{ sender }} hat {{ entry }} in die Collection {{ listTo }} verschoben.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.COPY_ENTRY': '{{ sender }} hat {{ entry }} in die Collection {{ listTo }} kopiert.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.MOVE_ENTRY_AWAY':
    '{{ sender }} hat {{ entry }} aus der Collection {{ listFrom }} verschoben.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.RESTORE_ENTRY':
    '{{ sender }} hat {{ entry }} in der Collection {{ list }} wiederhergestellt.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.DEFAULT':
    '{{ sender }} hat in der Collection {{ list }} {{ element }} von {{ entry }} in {{ to }} geändert.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.DEFAULT_FROM':
    '{{ sender }} hat in der Collection {{ list }} bei {{ entry }} {{ element }} von {{ from }} in {{ to }} geändert.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.CLEAR':
    '{{ sender }} hat {{ element }} von {{ entry }} in der Collection {{ list }} geleert.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.CHECK':
    '{{ sender }} hat {{ element }} von {{ entry }} in der Collection {{ list }} abgehakt.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.UNCHECK':
    '{{ sender }} hat das Häkchen bei {{ element }} von {{ entry }} in der Collection {{ list }} entfernt.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.ELEMENT_ONLY':
    '{{ sender }} hat {{ element }} von {{ entry }} in der Collection {{ list }} geändert.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.BULK.ADD':
    '{{ sender }} hat {{ added }} zu {{ element }} von {{ entry }} in der Collection {{ list }} hinzugefügt.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.BULK.REMOVE':
    '{{ sender }} hat {{ removed }} aus {{ element }} von {{ entry }} in der Collection {{ list }} entfernt.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.BULK.SET':
    '{{ sender }} hat {{ element }} von {{ entry }} in der Collection {{ list }} auf {{ added }} gesetzt.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.BULK.REPLACE':
    '{{ sender }} hat {{ removed }} in {{ element }} von {{ entry }} in der Collection {{ list }} durch {{ added }} ersetzt.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.CREATE_CHECKLIST':
    '{{ sender }} hat eine Checkliste zu {{ entry }} in {{ list }} hinzugefügt.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.DELETE_CHECKLIST':
    '{{ sender }} hat die Checkliste {{ removed }} von {{ entry }} in {{ list }} gelöscht.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.UPDATE_CHECKLISTS':
    '{{ sender }} hat die Checklisten von {{ entry }} in {{ list }} geändert.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.MARKED_AS_DONE':
    '{{ sender }} hat {{ entry }} in {{ list }} als erledigt markiert.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.MARKED_AS_NOT_DONE':
    '{{ sender }} hat {{ entry }} in {{ list }} als nicht erledigt markiert.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRIES_BULK':
    '{{ sender }} hat {{ count }} Items in der Collection {{ list }} geändert.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.COPY_ENTRIES_BULK':
    '{{ sender }} hat {{ count }} Items in der Collection {{ list }} kopiert.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.IMPORT_ENTRIES_BULK':
    '{{ user }} hat {{ count }} Items in die Collection {{ list }} importiert.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRIES_BULK_ONE':
    '{{ sender }} hat 1 Item in der Collection {{ list }} geändert.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.COPY_ENTRIES_BULK_ONE':
    '{{ sender }} hat 1 Item in der Collection {{ list }} kopiert.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.IMPORT_ENTRIES_BULK_ONE':
    '{{ sender }} hat 1 Item in die Collection {{ list }} importiert.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.INVALID_NOTIFICATION':
    'Die Daten zu dieser Mitteilung konnten nicht abgerufen werden.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.RENAME_ELEMENT': '{{ sender }} hat das Feld von {{ from }} in {{ to }} umbenannt.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.CHANGE_ELEMENTCATEGORY':
    '{{ sender }} hat {{ element }} von {{ from }} nach {{ to }} verschoben.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.CREATE_ELEMENT': '{{ sender }} hat das Feld {{ element }} erstellt.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.DEPRECATE_ELEMENT': '{{ sender }} hat das Feld {{ element }} gelöscht.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.ALL_DEPENDENCIES_OF_ENTRY_ARE_DONE':
    '{{ sender }} hat die letzte Abhängigkeit als erledigt markiert. {{ entry }} kann jetzt begonnen werden.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.RESTORE_ELEMENT':
    '{{ sender }} hat das Feld {{ element }} in der Collection {{ list }} wiederhergestellt.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.PUBLISHED_LIST': '{{ sender }} hat die Collection {{ list }} veröffentlicht.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UNPUBLISHED_LIST':
    '{{ sender }} hat die Veröffentlichung der Collection {{ list }} beendet.',
  'NOTIFICATIONS.POPUP.HEADER': 'Mitteilungen',
  'NOTIFICATIONS.POPUP.HEADER_UNREAD': 'Ungelesene Mitteilungen',
  'NOTIFICATIONS.POPUP.HEADER_ALL_LISTS': 'Alle Collections',
  'NOTIFICATIONS.POPUP.HEADER_CURRENT_LIST': 'Aktuelle Collection',
  'NOTIFICATIONS.POPUP.HEADER_SELECT_STATUS': 'Status',
  'NOTIFICATIONS.POPUP.STATE_READ': 'Gelesen',
  'NOTIFICATIONS.POPUP.STATE_UNREAD': 'Ungelesen',
  'NOTIFICATIONS.POPUP.LOAD_MORE': 'Mehr laden…',
  'NOTIFICATIONS.POPUP.NO_NOTIFICATIONS': 'Es gibt noch keine Mitteilungen.',
  'NOTIFICATIONS.POPUP.NO_LIST_NOTIFICATIONS': 'Zu dieser Collection gibt es noch keine Mitteilungen.',
  'NOTIFICATIONS.POPUP.NO_UNREAD_NOTIFICATIONS': 'Es gibt keine ungelesenen Mitteilungen.',
  'NOTIFICATIONS.POPUP.NO_UNREAD_LIST_NOTIFICATIONS': 'Zu dieser Collection gibt es keine ungelesenen Mitteilungen.',
  'NOTIFICATIONS.POPUP.MARK_AS_READ': 'Als gelesen markieren',
  'NOTIFICATIONS.POPUP.MARK_ALL_READ': 'Alle als gelesen markieren',
  'NOTIFICATIONS.POPUP.SETTINGS': 'Einstellungen',
  'NOTIFICATIONS.TOASTS.MORE':
    '{ count, plural, one {Es gibt eine weitere Mitteilung} other {Es gibt # weitere Mitteilungen} }',
  'NOTIFICATIONS.TOASTS.MARK_MORE_AS_READ':
    '{ count, plural, one {Als gelesen markieren} other {Diese als gelesen markieren} }',
  'NOTIFICATIONS.SETTINGS.RESTORE_DEFAULTS': 'Standard wiederherstellen',
  'NOTIFICATIONS.SETTINGS.TRIGGERS.GENERAL': 'Allgemein',
  'NOTIFICATIONS.SETTINGS.TRIGGERS.ACTIVITIES': 'Aktivitäten',
  'NOTIFICATIONS.SETTINGS.TRIGGERS.COMMENTS': 'Kommentare',
  'NOTIFICATIONS.SETTINGS.TRIGGERS.REMINDERS': 'Erinnerungen',
  'NOTIFICATIONS.SETTINGS.TRIGGERS.MENTIONS': '@Erwähnungen',
  'NOTIFICATIONS.SETTINGS.TYPES.EMAIL': 'E-Mail',
  'NOTIFICATIONS.SETTINGS.TYPES.TOAST': 'Hinweis',
  'NOTIFICATIONS.SETTINGS.TYPES.NOTIFICATION': 'Mitteilung',
  'NOTIFICATIONS.SETTINGS.TYPES.DESKTOP_NOTIFICATION': 'Desktop',
  'NOTIFICATIONS.SETTINGS.TYPES.PUSH_NOTIFICATION': 'Mobil',
  'NOTIFICATIONS.SETTINGS.PUSH_NOTIFICATION_NOT_SUPPORTED': 'Mitteilungen werden auf diesem Gerät nicht unterstützt.',
  'NOTIFICATIONS.SETTINGS.PUSH_NOTIFICATION_DISABLED': 'Mitteilungen sind ausgeschaltet.',
  'NOTIFICATIONS.SETTINGS.PUSH_NOTIFICATION_DISABLED_HELP': 'Sie können sie in den Systemeinstellungen einschalten.',
  'REMINDERS.REMINDER': 'Erinnerung',
  'REMINDERS.REMINDERS': 'Erinnerungen',
  'REMINDERS.CHECKING_REMINDERS': 'Erinnerungen werden geprüft…',
  'REMINDERS.MARK_AS_DONE': 'Als erledigt markieren',
  'REMINDERS.MARK_ALL_AS_DONE': 'Alle als erledigt markieren',
  'REMINDERS.LOAD_MORE': 'Mehr laden',
  'REMINDERS.SLEEP': 'Später erinnern',
  'REMINDERS.IGNORE': 'Ignorieren',
  'REMINDERS.THERE_IS_ONE_MORE_REMINDER': 'Es gibt eine weitere Erinnerung.',
  'REMINDERS.THERE_ARE_MORE_REMINDERS': 'Es gibt {{ count }} weitere Erinnerungen',
  'REMINDERS.REMIND_ME_ON': 'Erinnern am',
  'REMINDERS.OFFSET_CONTROL.REMIND_ME': 'Erinnern',
  'REMINDERS.OFFSET_CONTROL.NUMBER_PLACEHOLDER': 'Geben Sie eine Zahl ein…',
  'REMINDERS.OFFSET_CONTROL.UNIT_PLACEHOLDER': 'Einheit',
  'REMINDERS.OFFSET_CONTROL.IN_ADVANCE': 'vorher',
  'REMINDERS.OFFSET_CONTROL.LATER': 'danach',
  'REMINDERS.OFFSET_CONTROL.MIN_NUMBER_ERROR': 'Die Zahl muss größer als 0 sein',
  'REMINDERS.REMINDER_MODAL.ADD_PERSONAL_REMINDER': 'Meine Erinnerung',
  'REMINDERS.REMINDER_MODAL.CHANGE_PERSONAL_REMINDER': 'Meine Erinnerung',
  'REMINDERS.REMINDER_MODAL.DEFAULT_IS_SET': 'Der Standard ist {{ offset }}',
  'REMINDERS.REMINDER_MODAL.POSTPONED_IGNORED': 'Ignoriert',
  'REMINDERS.REMINDER_MODAL.POSTPONED_TO': 'Verschoben auf {{ date }}',
  'REMINDERS.REMINDER_MODAL.DELETE_ERROR':
    'Die Erinnerung konnte nicht gelöscht werden. Bitte versuchen Sie es erneut.',
  'REMINDERS.REMINDER_MODAL.SAVE_ERROR':
    'Die Erinnerung konnte nicht gespeichert werden. Bitte versuchen Sie es erneut.',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.ADD_DEFAULT_REMINDER': 'Standarderinnerung',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.CHANGE_DEFAULT_REMINDER': 'Standarderinnerung',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.ADD_DEFAULT_REMINDER_INFO':
    'Fügen Sie eine Standarderinnerung für dieses Datumsfeld hinzu. Jedes neue Item erhält sie automatisch.',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.CHANGE_DEFAULT_REMINDER_INFO':
    'Ändern Sie die Standarderinnerung für dieses Datumsfeld. Jedes neue Item erhält sie automatisch.',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.ADD_REMINDER_FOR_EXISTING':
    'Diese Erinnerung auch für vorhandene Items hinzufügen.',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.DELETE_ERROR':
    'Die Standarderinnerung konnte nicht gelöscht werden. Bitte versuchen Sie es erneut.',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.SAVE_ERROR':
    'Die Standarderinnerung konnte nicht gespeichert werden. Bitte versuchen Sie es erneut.',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.DELETE_CONFIRMATION_TITLE': 'Standarderinnerung löschen',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.DELETE_CONFIRMATION_MESSAGE': 'Möchten Sie diese Standarderinnerung löschen?',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.DELETE_EXISTING_TITLE': 'Vorhandene Erinnerungen löschen',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.DELETE_EXISTING_MESSAGE':
    'Möchten Sie alle vorhandenen Erinnerungen für dieses Feld löschen?',
  'REMINDERS.FORMATED.IGNORED': 'Ignoriert',
  'REMINDERS.FORMATED.POSTPONED': 'Verschoben auf {{ day }} um {{ time }}',
  'REMINDERS.FORMATED.ALARM_DATE': '{{ day }} um {{ time }}',
  'REMINDERS.FORMATED.REMIND_ME_IN_ADVANCE': '{{ number }} {{ unit }} vorher erinnern',
  'REMINDERS.FORMATED.REMIND_ME_LATER': '{{ number }} {{ unit }} danach erinnern',
  'REMINDERS.FORMATED.REMINDER_TEMPLATE_IN_ADVANCE': 'Standarderinnerung: {{ number }} {{ unit }} vorher',
  'REMINDERS.FORMATED.REMINDER_TEMPLATE_LATER': 'Standarderinnerung: {{ number }} {{ unit }} danach',
};
