/*
 * Holds the French sentences for notifications about shared lists, comments and changed items,
 * together with the labels of the notification popup, its settings and the reminder dialogs.
 * Nothing is computed here: whoever renders a text picks the key that fits the event, then
 * supplies the values its placeholders name. Much of the case selection therefore lives in the
 * key, with separate sentences for a cleared field, a ticked box, or a value known with or without
 * its predecessor. The type-only import ties the keys to the English table without loading it at
 * run time.
 */
import type { Translated } from '../../Translation';
import type { notificationTexts as english } from '../../later/notificationTexts';

/**
 * Two syntaxes coexist. Double braces insert a value, while the `NOTIFICATIONS.TOASTS` texts use
 * single-brace ICU plurals, where `plural`, `one`, `other` and `#` are keywords to leave
 * untranslated. French counts 0 and 1 as `one`, so 1 gives "Il y a une autre notification" and 3
 * gives "Il y a 3 autres notifications". The `_BULK` texts have a fixed plural, hence their
 * `_BULK_ONE` twins for a count of 1. Units are inserted as given: 2 and "jours" yield "Rappel 2
 * jours avant", so the unit must arrive already inflected. `REMINDER_BODY_ONLY` ends in a space so
 * that text can follow directly.
 */
export const notificationTexts: Translated<typeof english> = {
  'NOTIFICATIONS.TEXTS.LIST_SHARE': '{{ sender }} veut partager {{ list }} avec vous.',
  'NOTIFICATIONS.TEXTS.WORKSPACE_SHARE': '{{ sender }} veut partager {{ workspace }} avec vous !',
  'NOTIFICATIONS.TEXTS.PERSON_ADDED': '{{ sender }} vous a ajouté à {{ element }} dans {{ entry }}.',
  'NOTIFICATIONS.TEXTS.MENTION': '{{ sender }} vous a mentionné dans un commentaire : {{ message }}.',
  'NOTIFICATIONS.TEXTS.MENTION_ENTRY':
    '{{ sender }} vous a mentionné dans un commentaire sur {{ entry }} : {{ message }}.',
  'NOTIFICATIONS.TEXTS.MENTION_ENTRY_LIST':
    '{{ sender }} vous a mentionné dans un commentaire sur {{ entry }} dans la collection {{ list }} : {{ message }}.',
  'NOTIFICATIONS.TEXTS.REMINDER_BODY_ONLY': 'Rappel : ',
  'NOTIFICATIONS.TEXTS.REMINDER': '{{ title }} : échéance {{ offset }}.',
  'NOTIFICATIONS.TEXTS.REMINDER_OVERDUE': '{{ title }} : échéance passée {{ offset }}.',
  'NOTIFICATIONS.TEXTS.REMINDER_CHECKED': '{{ title }} : échéance {{ offset }} (déjà terminé).',
  'NOTIFICATIONS.TEXTS.REMINDER_OVERDUE_CHECKED': '{{ title }} : échéance passée {{ offset }} (déjà terminé).',
  'NOTIFICATIONS.TEXTS.REMINDER_DUE_ON': '{{ title }} : échéance le {{ date }}',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.DELETE_ENTRY': '{{ sender }} a supprimé un item de {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.COMMENT_ENTRY':
    '{{ sender }} a commenté {{ entry }} dans la collection {{ list }} : {{ message }}',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.COMMENT_LIST':
    '{{ sender }} a laissé un commentaire dans la collection {{ list }} : {{ message }}',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.CREATE_ENTRY': '{{ sender }} a créé {{ entry }} dans la collection {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.DEPRECATE_ENTRY':
    '{{ sender }} a archivé {{ entry }} dans la collection {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.CREATE_LIST': '{{ sender }} a créé la collection {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.DEPRECATE_LIST': '{{ sender }} a archivé la collection {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.RESTORE_LIST': '{{ sender }} a restauré la collection {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.RENAME_LIST': '{{ sender }} a renommé la collection {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.MOVE_ENTRY': '{{ sender }} a déplacé {{ entry }} dans la collection {{ listTo }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.COPY_ENTRY': '{{ sender }} a copié {{ entry }} dans la collection {{ listTo }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.MOVE_ENTRY_AWAY':
    '{{ sender }} a retiré {{ entry }} de la collection {{ listFrom }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.RESTORE_ENTRY':
    '{{ sender }} a restauré {{ entry }} dans la collection {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.DEFAULT':
    '{{ sender }} a modifié {{ element }} de {{ entry }} dans la collection {{ list }} : {{ to }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.DEFAULT_FROM':
    '{{ sender }} a modifié {{ element }} de {{ entry }} dans la collection {{ list }} : {{ from }} devient {{ to }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.CLEAR':
    '{{ sender }} a vidé {{ element }} de {{ entry }} dans la collection {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.CHECK':
    '{{ sender }} a coché {{ element }} de {{ entry }} dans la collection {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.UNCHECK':
    '{{ sender }} a décoché {{ element }} de {{ entry }} dans la collection {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.ELEMENT_ONLY':
    '{{ sender }} a modifié {{ element }} de {{ entry }} dans la collection {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.BULK.ADD':
    '{{ sender }} a ajouté {{ added }} à {{ element }} de {{ entry }} dans la collection {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.BULK.REMOVE':
    '{{ sender }} a retiré {{ removed }} de {{ element }} de {{ entry }} dans la collection {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.BULK.SET':
    '{{ sender }} a défini {{ element }} de {{ entry }} dans la collection {{ list }} : {{ added }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.BULK.REPLACE':
    '{{ sender }} a remplacé {{ removed }} par {{ added }} dans {{ element }} de {{ entry }} (collection {{ list }}).',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.CREATE_CHECKLIST':
    '{{ sender }} a ajouté une checklist à {{ entry }} dans {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.DELETE_CHECKLIST':
    '{{ sender }} a supprimé la checklist {{ removed }} de {{ entry }} dans {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.UPDATE_CHECKLISTS':
    '{{ sender }} a modifié les checklists de {{ entry }} dans {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.MARKED_AS_DONE': '{{ sender }} a terminé {{ entry }} dans {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.MARKED_AS_NOT_DONE':
    '{{ sender }} a rouvert {{ entry }} dans {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRIES_BULK':
    '{{ sender }} a modifié {{ count }} items dans la collection {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.COPY_ENTRIES_BULK':
    '{{ sender }} a copié {{ count }} items dans la collection {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.IMPORT_ENTRIES_BULK':
    '{{ sender }} a importé {{ count }} items dans la collection {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRIES_BULK_ONE':
    '{{ sender }} a modifié 1 item dans la collection {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.COPY_ENTRIES_BULK_ONE':
    '{{ sender }} a copié 1 item dans la collection {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.IMPORT_ENTRIES_BULK_ONE':
    '{{ sender }} a importé 1 item dans la collection {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.INVALID_NOTIFICATION':
    'Les données de cette notification n’ont pas pu être récupérées.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.RENAME_ELEMENT': '{{ sender }} a renommé le champ de {{ from }} à {{ to }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.CHANGE_ELEMENTCATEGORY':
    '{{ sender }} a déplacé {{ element }} de {{ from }} à {{ to }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.CREATE_ELEMENT': '{{ sender }} a créé le champ {{ element }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.DEPRECATE_ELEMENT': '{{ sender }} a supprimé le champ {{ element }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.ALL_DEPENDENCIES_OF_ENTRY_ARE_DONE':
    '{{ sender }} a terminé la dernière dépendance. {{ entry }} peut maintenant commencer.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.RESTORE_ELEMENT':
    '{{ sender }} a restauré le champ {{ element }} dans la collection {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.PUBLISHED_LIST': '{{ sender }} a publié la collection {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UNPUBLISHED_LIST': '{{ sender }} a cessé de publier la collection {{ list }}.',
  'NOTIFICATIONS.POPUP.HEADER': 'Notifications',
  'NOTIFICATIONS.POPUP.HEADER_UNREAD': 'Notifications non lues',
  'NOTIFICATIONS.POPUP.HEADER_ALL_LISTS': 'Toutes les collections',
  'NOTIFICATIONS.POPUP.HEADER_CURRENT_LIST': 'Collection actuelle',
  'NOTIFICATIONS.POPUP.HEADER_SELECT_STATUS': 'Statut',
  'NOTIFICATIONS.POPUP.STATE_READ': 'Lues',
  'NOTIFICATIONS.POPUP.STATE_UNREAD': 'Non lues',
  'NOTIFICATIONS.POPUP.LOAD_MORE': 'Charger plus...',
  'NOTIFICATIONS.POPUP.NO_NOTIFICATIONS': 'Il n’y a pas encore de notifications.',
  'NOTIFICATIONS.POPUP.NO_LIST_NOTIFICATIONS': 'Il n’y a pas encore de notifications pour cette collection.',
  'NOTIFICATIONS.POPUP.NO_UNREAD_NOTIFICATIONS': 'Il n’y a pas de notifications non lues.',
  'NOTIFICATIONS.POPUP.NO_UNREAD_LIST_NOTIFICATIONS': 'Il n’y a pas de notifications non lues pour cette collection.',
  'NOTIFICATIONS.POPUP.MARK_AS_READ': 'Marquer comme lue',
  'NOTIFICATIONS.POPUP.MARK_ALL_READ': 'Tout marquer comme lu',
  'NOTIFICATIONS.POPUP.SETTINGS': 'Paramètres',
  'NOTIFICATIONS.TOASTS.MORE':
    '{ count, plural, one {Il y a une autre notification} other {Il y a # autres notifications} }',
  'NOTIFICATIONS.TOASTS.MARK_MORE_AS_READ':
    '{ count, plural, one {Marquer comme lue} other {Marquer celles-ci comme lues} }',
  'NOTIFICATIONS.SETTINGS.RESTORE_DEFAULTS': 'Rétablir les valeurs par défaut',
  'NOTIFICATIONS.SETTINGS.TRIGGERS.GENERAL': 'Général',
  'NOTIFICATIONS.SETTINGS.TRIGGERS.ACTIVITIES': 'Activités',
  'NOTIFICATIONS.SETTINGS.TRIGGERS.COMMENTS': 'Commentaires',
  'NOTIFICATIONS.SETTINGS.TRIGGERS.REMINDERS': 'Rappels',
  'NOTIFICATIONS.SETTINGS.TRIGGERS.MENTIONS': '@Mentions',
  'NOTIFICATIONS.SETTINGS.TYPES.EMAIL': 'E-mail',
  'NOTIFICATIONS.SETTINGS.TYPES.TOAST': 'Message à l’écran',
  'NOTIFICATIONS.SETTINGS.TYPES.NOTIFICATION': 'Notification',
  'NOTIFICATIONS.SETTINGS.TYPES.DESKTOP_NOTIFICATION': 'Bureau',
  'NOTIFICATIONS.SETTINGS.TYPES.PUSH_NOTIFICATION': 'Mobile',
  'NOTIFICATIONS.SETTINGS.PUSH_NOTIFICATION_NOT_SUPPORTED':
    'Les notifications ne sont pas prises en charge sur cet appareil.',
  'NOTIFICATIONS.SETTINGS.PUSH_NOTIFICATION_DISABLED': 'Les notifications sont désactivées.',
  'NOTIFICATIONS.SETTINGS.PUSH_NOTIFICATION_DISABLED_HELP': 'Activez-les dans les paramètres de votre système.',
  'REMINDERS.REMINDER': 'Rappel',
  'REMINDERS.REMINDERS': 'Rappels',
  'REMINDERS.CHECKING_REMINDERS': 'Vérification des rappels...',
  'REMINDERS.MARK_AS_DONE': 'Marquer comme terminé',
  'REMINDERS.MARK_ALL_AS_DONE': 'Tout marquer comme terminé',
  'REMINDERS.LOAD_MORE': 'Charger plus',
  'REMINDERS.SLEEP': 'Plus tard',
  'REMINDERS.IGNORE': 'Ignorer',
  'REMINDERS.THERE_IS_ONE_MORE_REMINDER': 'Il y a un autre rappel.',
  'REMINDERS.THERE_ARE_MORE_REMINDERS': 'Il y a {{ count }} autres rappels',
  'REMINDERS.REMIND_ME_ON': 'Me rappeler le',
  'REMINDERS.OFFSET_CONTROL.REMIND_ME': 'Me rappeler',
  'REMINDERS.OFFSET_CONTROL.NUMBER_PLACEHOLDER': 'Saisissez un nombre...',
  'REMINDERS.OFFSET_CONTROL.UNIT_PLACEHOLDER': 'Unité',
  'REMINDERS.OFFSET_CONTROL.IN_ADVANCE': 'avant',
  'REMINDERS.OFFSET_CONTROL.LATER': 'après',
  'REMINDERS.OFFSET_CONTROL.MIN_NUMBER_ERROR': 'Le nombre doit être supérieur à 0',
  'REMINDERS.REMINDER_MODAL.ADD_PERSONAL_REMINDER': 'Nouveau rappel',
  'REMINDERS.REMINDER_MODAL.CHANGE_PERSONAL_REMINDER': 'Modifier le rappel',
  'REMINDERS.REMINDER_MODAL.DEFAULT_IS_SET': 'Valeur par défaut : {{ offset }}',
  'REMINDERS.REMINDER_MODAL.POSTPONED_IGNORED': 'Ignoré',
  'REMINDERS.REMINDER_MODAL.POSTPONED_TO': 'Reporté au {{ date }}',
  'REMINDERS.REMINDER_MODAL.DELETE_ERROR': 'Impossible de supprimer le rappel. Veuillez réessayer.',
  'REMINDERS.REMINDER_MODAL.SAVE_ERROR': 'Impossible d’enregistrer le rappel. Veuillez réessayer.',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.ADD_DEFAULT_REMINDER': 'Rappel par défaut',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.CHANGE_DEFAULT_REMINDER': 'Rappel par défaut',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.ADD_DEFAULT_REMINDER_INFO':
    'Ajoutez un rappel par défaut pour ce champ de date. Chaque nouvel item recevra ce rappel.',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.CHANGE_DEFAULT_REMINDER_INFO':
    'Modifiez le rappel par défaut de ce champ de date. Chaque nouvel item recevra ce rappel.',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.ADD_REMINDER_FOR_EXISTING': 'Ajouter aussi ce rappel aux items existants.',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.DELETE_ERROR': 'Impossible de supprimer le rappel par défaut. Veuillez réessayer.',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.SAVE_ERROR': 'Impossible d’enregistrer le rappel par défaut. Veuillez réessayer.',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.DELETE_CONFIRMATION_TITLE': 'Supprimer le rappel par défaut',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.DELETE_CONFIRMATION_MESSAGE': 'Voulez-vous supprimer ce rappel par défaut ?',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.DELETE_EXISTING_TITLE': 'Supprimer les rappels existants',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.DELETE_EXISTING_MESSAGE':
    'Voulez-vous supprimer tous les rappels existants de ce champ ?',
  'REMINDERS.FORMATED.IGNORED': 'Ignoré',
  'REMINDERS.FORMATED.POSTPONED': 'Reporté au {{ day }} à {{ time }}',
  'REMINDERS.FORMATED.ALARM_DATE': '{{ day }} à {{ time }}',
  'REMINDERS.FORMATED.REMIND_ME_IN_ADVANCE': 'Rappel {{ number }} {{ unit }} avant',
  'REMINDERS.FORMATED.REMIND_ME_LATER': 'Rappel {{ number }} {{ unit }} après',
  'REMINDERS.FORMATED.REMINDER_TEMPLATE_IN_ADVANCE': 'Rappel par défaut : {{ number }} {{ unit }} avant',
  'REMINDERS.FORMATED.REMINDER_TEMPLATE_LATER': 'Rappel par défaut : {{ number }} {{ unit }} après',
};
