/*
 * Supplies the Italian wording for notifications and reminders: the sentences describing an event,
 * the labels of the popup, toasts and settings, and the reminder dialogs. Event sentences name the
 * person acting as sender, where the activity feed texts mostly use user, so a template cannot be
 * copied between the two tables without renaming its placeholders. Singular and plural are handled
 * in two ways here, either by separate keys or by a plural rule inside the text. Reminder
 * sentences are assembled from parts such as offset, number, unit, day and time, which arrive
 * already worded.
 */
import type { Translated } from '../../Translation';
import type { notificationTexts as english } from '../../later/notificationTexts';

/**
 * MOVE_ENTRY names the target through listTo and MOVE_ENTRY_AWAY the source through listFrom, the
 * reverse of the activity feed texts. BULK_ONE keys hard-code 1, so the caller must pick them for
 * a single item. The TOASTS texts instead use ICU plural syntax with single braces: count 1 gives
 * "C'è un'altra notifica", count 5 gives "Ci sono altre 5 notifiche", and plural, one, other and #
 * must stay untranslated. No preposition precedes offset in "scade", so its value must bring its
 * own. Number 2 with unit "giorni" reads "Ricordamelo 2 giorni prima". REMINDER_BODY_ONLY ends in
 * a deliberate-looking space that belongs to the text.
 */
export const notificationTexts: Translated<typeof english> = {
  'NOTIFICATIONS.TEXTS.LIST_SHARE': '{{ sender }} vuole condividere {{ list }} con te.',
  'NOTIFICATIONS.TEXTS.WORKSPACE_SHARE': '{{ sender }} vuole condividere {{ workspace }} con te!',
  'NOTIFICATIONS.TEXTS.PERSON_ADDED': '{{ sender }} ti ha aggiunto a {{ element }} in {{ entry }}.',
  'NOTIFICATIONS.TEXTS.MENTION': '{{ sender }} ti ha menzionato in un commento: {{ message }}.',
  'NOTIFICATIONS.TEXTS.MENTION_ENTRY': '{{ sender }} ti ha menzionato in un commento in {{ entry }}: {{ message }}.',
  'NOTIFICATIONS.TEXTS.MENTION_ENTRY_LIST':
    '{{ sender }} ti ha menzionato in un commento in {{ entry }} nella raccolta {{ list }}: {{ message }}.',
  'NOTIFICATIONS.TEXTS.REMINDER_BODY_ONLY': 'Promemoria: ',
  'NOTIFICATIONS.TEXTS.REMINDER': '{{ title }} scade {{ offset }}.',
  'NOTIFICATIONS.TEXTS.REMINDER_OVERDUE': '{{ title }} scadeva {{ offset }}.',
  'NOTIFICATIONS.TEXTS.REMINDER_CHECKED': '{{ title }} scade {{ offset }} (già contrassegnato come completato).',
  'NOTIFICATIONS.TEXTS.REMINDER_OVERDUE_CHECKED':
    '{{ title }} scadeva {{ offset }} (già contrassegnato come completato).',
  'NOTIFICATIONS.TEXTS.REMINDER_DUE_ON': '{{ title }} scade il {{ date }}',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.DELETE_ENTRY': '{{ sender }} ha eliminato un item da {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.COMMENT_ENTRY':
    '{{ sender }} ha commentato {{ entry }} nella raccolta {{ list }}: {{ message }}',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.COMMENT_LIST':
    '{{ sender }} ha scritto un commento nella raccolta {{ list }}: {{ message }}',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.CREATE_ENTRY': '{{ sender }} ha creato {{ entry }} nella raccolta {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.DEPRECATE_ENTRY':
    '{{ sender }} ha archiviato {{ entry }} nella raccolta {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.CREATE_LIST': '{{ sender }} ha creato la raccolta {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.DEPRECATE_LIST': '{{ sender }} ha archiviato la raccolta {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.RESTORE_LIST': '{{ sender }} ha ripristinato la raccolta {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.RENAME_LIST': '{{ sender }} ha rinominato la raccolta {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.MOVE_ENTRY': '{{ sender }} ha spostato {{ entry }} nella raccolta {{ listTo }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.COPY_ENTRY': '{{ sender }} ha copiato {{ entry }} nella raccolta {{ listTo }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.MOVE_ENTRY_AWAY':
    '{{ sender }} ha spostato {{ entry }} fuori dalla raccolta {{ listFrom }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.RESTORE_ENTRY':
    '{{ sender }} ha ripristinato {{ entry }} nella raccolta {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.DEFAULT':
    'Nella raccolta {{ list }}, {{ sender }} ha cambiato {{ element }} di {{ entry }} in {{ to }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.DEFAULT_FROM':
    'Nella raccolta {{ list }}, {{ sender }} ha cambiato {{ element }} di {{ entry }} da {{ from }} a {{ to }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.CLEAR':
    '{{ sender }} ha svuotato {{ element }} di {{ entry }} nella raccolta {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.CHECK':
    '{{ sender }} ha spuntato {{ element }} di {{ entry }} nella raccolta {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.UNCHECK':
    '{{ sender }} ha tolto la spunta a {{ element }} di {{ entry }} nella raccolta {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.ELEMENT_ONLY':
    '{{ sender }} ha modificato {{ element }} di {{ entry }} nella raccolta {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.BULK.ADD':
    '{{ sender }} ha aggiunto {{ added }} a {{ element }} di {{ entry }} nella raccolta {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.BULK.REMOVE':
    '{{ sender }} ha rimosso {{ removed }} da {{ element }} di {{ entry }} nella raccolta {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.BULK.SET':
    'Nella raccolta {{ list }}, {{ sender }} ha impostato {{ element }} di {{ entry }} su {{ added }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.BULK.REPLACE':
    'Nella raccolta {{ list }}, {{ sender }} ha sostituito {{ removed }} con {{ added }} in {{ element }} di {{ entry }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.CREATE_CHECKLIST':
    '{{ sender }} ha aggiunto una checklist a {{ entry }} in {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.DELETE_CHECKLIST':
    '{{ sender }} ha eliminato la checklist {{ removed }} da {{ entry }} in {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.UPDATE_CHECKLISTS':
    '{{ sender }} ha modificato le checklist di {{ entry }} in {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.MARKED_AS_DONE':
    '{{ sender }} ha completato {{ entry }} in {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.MARKED_AS_NOT_DONE':
    '{{ sender }} ha riaperto {{ entry }} in {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRIES_BULK':
    '{{ sender }} ha modificato {{ count }} item nella raccolta {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.COPY_ENTRIES_BULK':
    '{{ sender }} ha copiato {{ count }} item nella raccolta {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.IMPORT_ENTRIES_BULK':
    '{{ sender }} ha importato {{ count }} item nella raccolta {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRIES_BULK_ONE':
    '{{ sender }} ha modificato 1 item nella raccolta {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.COPY_ENTRIES_BULK_ONE': '{{ sender }} ha copiato 1 item nella raccolta {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.IMPORT_ENTRIES_BULK_ONE':
    '{{ sender }} ha importato 1 item nella raccolta {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.INVALID_NOTIFICATION':
    'Non è stato possibile recuperare i dati di questa notifica.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.RENAME_ELEMENT':
    'Nella raccolta {{ list }}, {{ sender }} ha rinominato il campo {{ from }} in {{ to }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.CHANGE_ELEMENTCATEGORY':
    'Nella raccolta {{ list }}, {{ sender }} ha convertito {{ element }} da {{ from }} a {{ to }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.CREATE_ELEMENT':
    '{{ sender }} ha creato il campo {{ element }} nella raccolta {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.DEPRECATE_ELEMENT':
    '{{ sender }} ha eliminato il campo {{ element }} nella raccolta {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.ALL_DEPENDENCIES_OF_ENTRY_ARE_DONE':
    "{{ sender }} ha completato l'ultima dipendenza. Ora si può iniziare {{ entry }}.",
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.RESTORE_ELEMENT':
    '{{ sender }} ha ripristinato il campo {{ element }} nella raccolta {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.PUBLISHED_LIST': '{{ sender }} ha pubblicato la raccolta {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UNPUBLISHED_LIST':
    '{{ sender }} ha annullato la pubblicazione della raccolta {{ list }}.',
  'NOTIFICATIONS.POPUP.HEADER': 'Notifiche',
  'NOTIFICATIONS.POPUP.HEADER_UNREAD': 'Notifiche non lette',
  'NOTIFICATIONS.POPUP.HEADER_ALL_LISTS': 'Tutte le raccolte',
  'NOTIFICATIONS.POPUP.HEADER_CURRENT_LIST': 'Raccolta attuale',
  'NOTIFICATIONS.POPUP.HEADER_SELECT_STATUS': 'Stato',
  'NOTIFICATIONS.POPUP.STATE_READ': 'Letta',
  'NOTIFICATIONS.POPUP.STATE_UNREAD': 'Da leggere',
  'NOTIFICATIONS.POPUP.LOAD_MORE': 'Carica altro...',
  'NOTIFICATIONS.POPUP.NO_NOTIFICATIONS': 'Non ci sono ancora notifiche.',
  'NOTIFICATIONS.POPUP.NO_LIST_NOTIFICATIONS': 'Non ci sono ancora notifiche per questa raccolta.',
  'NOTIFICATIONS.POPUP.NO_UNREAD_NOTIFICATIONS': 'Non ci sono notifiche non lette.',
  'NOTIFICATIONS.POPUP.NO_UNREAD_LIST_NOTIFICATIONS': 'Non ci sono notifiche non lette per questa raccolta.',
  'NOTIFICATIONS.POPUP.MARK_AS_READ': 'Segna come letta',
  'NOTIFICATIONS.POPUP.MARK_ALL_READ': 'Segna tutte come lette',
  'NOTIFICATIONS.POPUP.SETTINGS': 'Impostazioni',
  'NOTIFICATIONS.TOASTS.MORE': "{ count, plural, one {C'è un'altra notifica} other {Ci sono altre # notifiche} }",
  'NOTIFICATIONS.TOASTS.MARK_MORE_AS_READ': '{ count, plural, one {Segna come letta} other {Segna queste come lette} }',
  'NOTIFICATIONS.SETTINGS.RESTORE_DEFAULTS': 'Ripristina predefinite',
  'NOTIFICATIONS.SETTINGS.TRIGGERS.GENERAL': 'Generali',
  'NOTIFICATIONS.SETTINGS.TRIGGERS.ACTIVITIES': 'Attività',
  'NOTIFICATIONS.SETTINGS.TRIGGERS.COMMENTS': 'Commenti',
  'NOTIFICATIONS.SETTINGS.TRIGGERS.REMINDERS': 'Promemoria',
  'NOTIFICATIONS.SETTINGS.TRIGGERS.MENTIONS': '@Menzioni',
  'NOTIFICATIONS.SETTINGS.TYPES.EMAIL': 'Email',
  'NOTIFICATIONS.SETTINGS.TYPES.TOAST': 'Avviso in app',
  'NOTIFICATIONS.SETTINGS.TYPES.NOTIFICATION': 'Notifica',
  'NOTIFICATIONS.SETTINGS.TYPES.DESKTOP_NOTIFICATION': 'Desktop',
  'NOTIFICATIONS.SETTINGS.TYPES.PUSH_NOTIFICATION': 'Cellulare',
  'NOTIFICATIONS.SETTINGS.PUSH_NOTIFICATION_NOT_SUPPORTED': 'Le notifiche non sono supportate su questo dispositivo.',
  'NOTIFICATIONS.SETTINGS.PUSH_NOTIFICATION_DISABLED': 'Le notifiche sono disattivate.',
  'NOTIFICATIONS.SETTINGS.PUSH_NOTIFICATION_DISABLED_HELP': 'Attivale nelle impostazioni di sistema.',
  'REMINDERS.REMINDER': 'Promemoria',
  'REMINDERS.REMINDERS': 'Promemoria',
  'REMINDERS.CHECKING_REMINDERS': 'Controllo dei promemoria...',
  'REMINDERS.MARK_AS_DONE': 'Segna come completato',
  'REMINDERS.MARK_ALL_AS_DONE': 'Segna tutti come completati',
  'REMINDERS.LOAD_MORE': 'Carica altro',
  'REMINDERS.SLEEP': 'Posponi',
  'REMINDERS.IGNORE': 'Ignora',
  'REMINDERS.THERE_IS_ONE_MORE_REMINDER': "C'è un altro promemoria.",
  'REMINDERS.THERE_ARE_MORE_REMINDERS': 'Ci sono altri {{ count }} promemoria',
  'REMINDERS.REMIND_ME_ON': 'Ricordamelo il',
  'REMINDERS.OFFSET_CONTROL.REMIND_ME': 'Ricordamelo',
  'REMINDERS.OFFSET_CONTROL.NUMBER_PLACEHOLDER': 'Inserisci un numero...',
  'REMINDERS.OFFSET_CONTROL.UNIT_PLACEHOLDER': 'Unità',
  'REMINDERS.OFFSET_CONTROL.IN_ADVANCE': 'prima',
  'REMINDERS.OFFSET_CONTROL.LATER': 'dopo',
  'REMINDERS.OFFSET_CONTROL.MIN_NUMBER_ERROR': 'Il numero deve essere maggiore di 0',
  'REMINDERS.REMINDER_MODAL.ADD_PERSONAL_REMINDER': 'Aggiungi promemoria',
  'REMINDERS.REMINDER_MODAL.CHANGE_PERSONAL_REMINDER': 'Modifica promemoria',
  'REMINDERS.REMINDER_MODAL.DEFAULT_IS_SET': 'Il valore predefinito è {{ offset }}',
  'REMINDERS.REMINDER_MODAL.POSTPONED_IGNORED': 'Ignorato',
  'REMINDERS.REMINDER_MODAL.POSTPONED_TO': 'Posposto al {{ date }}',
  'REMINDERS.REMINDER_MODAL.DELETE_ERROR': 'Non è stato possibile eliminare il promemoria. Riprova.',
  'REMINDERS.REMINDER_MODAL.SAVE_ERROR': 'Non è stato possibile salvare il promemoria. Riprova.',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.ADD_DEFAULT_REMINDER': 'Promemoria predefinito',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.CHANGE_DEFAULT_REMINDER': 'Promemoria predefinito',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.ADD_DEFAULT_REMINDER_INFO':
    'Aggiungi un promemoria predefinito per questo campo data. Ogni nuovo item lo riceverà automaticamente.',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.CHANGE_DEFAULT_REMINDER_INFO':
    'Modifica il promemoria predefinito per questo campo data. Ogni nuovo item lo riceverà automaticamente.',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.ADD_REMINDER_FOR_EXISTING':
    'Aggiungi questo promemoria anche agli item esistenti.',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.DELETE_ERROR':
    'Non è stato possibile eliminare il promemoria predefinito. Riprova.',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.SAVE_ERROR': 'Non è stato possibile salvare il promemoria predefinito. Riprova.',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.DELETE_CONFIRMATION_TITLE': 'Elimina promemoria predefinito',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.DELETE_CONFIRMATION_MESSAGE': 'Vuoi eliminare questo promemoria predefinito?',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.DELETE_EXISTING_TITLE': 'Elimina promemoria esistenti',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.DELETE_EXISTING_MESSAGE':
    'Vuoi eliminare tutti i promemoria esistenti per questo campo?',
  'REMINDERS.FORMATED.IGNORED': 'Ignorato',
  'REMINDERS.FORMATED.POSTPONED': 'Posposto al {{ day }} alle {{ time }}',
  'REMINDERS.FORMATED.ALARM_DATE': '{{ day }} alle {{ time }}',
  'REMINDERS.FORMATED.REMIND_ME_IN_ADVANCE': 'Ricordamelo {{ number }} {{ unit }} prima',
  'REMINDERS.FORMATED.REMIND_ME_LATER': 'Ricordamelo {{ number }} {{ unit }} dopo',
  'REMINDERS.FORMATED.REMINDER_TEMPLATE_IN_ADVANCE': 'Promemoria predefinito: {{ number }} {{ unit }} prima',
  'REMINDERS.FORMATED.REMINDER_TEMPLATE_LATER': 'Promemoria predefinito: {{ number }} {{ unit }} dopo',
};
