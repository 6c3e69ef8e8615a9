/*
 * Supplies the Spanish wording for notifications and reminders: the sentences describing what
 * somebody did, the labels of the notification popup and its settings, and the reminder dialogs
 * with their errors. The keys are flat strings whose prefixes group them by place of use, so
 * moving an entry within the object changes nothing for a lookup, while renaming one does. Two
 * placeholder styles live side by side: double braces insert a value by name, and the two TOASTS
 * messages use ICU plural syntax in single braces. The English counterpart is referenced only for
 * its type, which ties this table to the same source of keys.
 */
import type { Translated } from '../../Translation';
import type { notificationTexts as english } from '../../later/notificationTexts';

/**
 * Variants differ in the values they need, so choose the key by what is known:
 * UPDATE_ENTRY.DEFAULT names only the new value, DEFAULT_FROM also needs from, and BULK.REPLACE
 * needs both removed and added. The reminder sentences put offset straight after the verb, so it
 * must bring its own preposition: "en 2 días" gives "vence en 2 días", whereas REMINDER_DUE_ON
 * already contains "el" before the date. In TOASTS.MORE the hash stands for the count: 1 gives
 * "Hay una notificación más", 3 gives "Hay 3 notificaciones más". The BULK_ONE texts spell out the
 * 1 and take no count. REMINDER_BODY_ONLY deliberately ends in a space.
 */
export const notificationTexts: Translated<typeof english> = {
  'NOTIFICATIONS.TEXTS.LIST_SHARE': '{{ sender }} quiere compartir {{ list }} con usted.',
  'NOTIFICATIONS.TEXTS.WORKSPACE_SHARE': '{{ sender }} quiere compartir {{ workspace }} con usted.',
  'NOTIFICATIONS.TEXTS.PERSON_ADDED': '{{ sender }} le añadió a {{ element }} en {{ entry }}.',
  'NOTIFICATIONS.TEXTS.MENTION': '{{ sender }} le mencionó en un comentario: {{ message }}.',
  'NOTIFICATIONS.TEXTS.MENTION_ENTRY': '{{ sender }} le mencionó en un comentario en {{ entry }}: {{ message }}.',
  'NOTIFICATIONS.TEXTS.MENTION_ENTRY_LIST':
    '{{ sender }} le mencionó en un comentario en {{ entry }}, en la colección {{ list }}: {{ message }}.',
  'NOTIFICATIONS.TEXTS.REMINDER_BODY_ONLY': 'Recordatorio: ',
  'NOTIFICATIONS.TEXTS.REMINDER': '{{ title }} vence {{ offset }}.',
  'NOTIFICATIONS.TEXTS.REMINDER_OVERDUE': '{{ title }} venció {{ offset }}.',
  'NOTIFICATIONS.TEXTS.REMINDER_CHECKED': '{{ title }} vence {{ offset }} (ya marcado como hecho).',
  'NOTIFICATIONS.TEXTS.REMINDER_OVERDUE_CHECKED': '{{ title }} venció {{ offset }} (ya marcado como hecho).',
  'NOTIFICATIONS.TEXTS.REMINDER_DUE_ON': '{{ title }} vence el {{ date }}',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.DELETE_ENTRY': '{{ sender }} eliminó un elemento de {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.COMMENT_ENTRY':
    '{{ sender }} comentó {{ entry }} en la colección {{ list }}: {{ message }}',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.COMMENT_LIST': '{{ sender }} comentó en la colección {{ list }}: {{ message }}',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.CREATE_ENTRY': '{{ sender }} creó {{ entry }} en la colección {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.DEPRECATE_ENTRY': '{{ sender }} archivó {{ entry }} en la colección {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.CREATE_LIST': '{{ sender }} creó la colección {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.DEPRECATE_LIST': '{{ sender }} archivó la colección {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.RESTORE_LIST': '{{ sender }} restauró la colección {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.RENAME_LIST': '{{ sender }} cambió el nombre de la colección {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.MOVE_ENTRY': '{{ sender }} movió {{ entry }} a la colección {{ listTo }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.COPY_ENTRY': '{{ sender }} copió {{ entry }} a la colección {{ listTo }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.MOVE_ENTRY_AWAY': '{{ sender }} sacó {{ entry }} de la colección {{ listFrom }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.RESTORE_ENTRY': '{{ sender }} restauró {{ entry }} en la colección {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.DEFAULT':
    '{{ sender }} cambió {{ element }} de {{ entry }} a {{ to }} en la colección {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.DEFAULT_FROM':
    '{{ sender }} cambió {{ element }} de {{ entry }} en la colección {{ list }}: antes {{ from }}, ahora {{ to }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.CLEAR':
    '{{ sender }} vació {{ element }} de {{ entry }} en la colección {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.CHECK':
    '{{ sender }} marcó {{ element }} de {{ entry }} en la colección {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.UNCHECK':
    '{{ sender }} desmarcó {{ element }} de {{ entry }} en la colección {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.ELEMENT_ONLY':
    '{{ sender }} cambió {{ element }} de {{ entry }} en la colección {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.BULK.ADD':
    '{{ sender }} añadió {{ added }} a {{ element }} de {{ entry }} en la colección {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.BULK.REMOVE':
    '{{ sender }} quitó {{ removed }} de {{ element }} de {{ entry }} en la colección {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.BULK.SET':
    '{{ sender }} cambió {{ element }} de {{ entry }} a {{ added }} en la colección {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.BULK.REPLACE':
    '{{ sender }} sustituyó {{ removed }} por {{ added }} en {{ element }} de {{ entry }} en la colección {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.CREATE_CHECKLIST':
    '{{ sender }} añadió una lista de control a {{ entry }} en {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.DELETE_CHECKLIST':
    '{{ sender }} eliminó la lista de control {{ removed }} de {{ entry }} en {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.UPDATE_CHECKLISTS':
    '{{ sender }} cambió las listas de control de {{ entry }} en {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.MARKED_AS_DONE':
    '{{ sender }} marcó {{ entry }} como hecho en {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.MARKED_AS_NOT_DONE':
    '{{ sender }} marcó {{ entry }} como pendiente en {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRIES_BULK':
    '{{ sender }} cambió {{ count }} elementos en la colección {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.COPY_ENTRIES_BULK':
    '{{ sender }} copió {{ count }} elementos en la colección {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.IMPORT_ENTRIES_BULK':
    '{{ user }} importó {{ count }} items a la collection {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRIES_BULK_ONE':
    '{{ sender }} cambió 1 elemento en la colección {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.COPY_ENTRIES_BULK_ONE': '{{ sender }} copió 1 elemento en la colección {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.IMPORT_ENTRIES_BULK_ONE':
    '{{ sender }} importó 1 elemento a la colección {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.INVALID_NOTIFICATION': 'No se han podido obtener los datos de esta notificación.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.RENAME_ELEMENT':
    '{{ sender }} cambió el nombre del campo {{ from }} a {{ to }} en la colección {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.CHANGE_ELEMENTCATEGORY':
    '{{ sender }} convirtió {{ element }} de {{ from }} a {{ to }} en la colección {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.CREATE_ELEMENT':
    '{{ sender }} creó el campo {{ element }} en la colección {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.DEPRECATE_ELEMENT':
    '{{ sender }} eliminó el campo {{ element }} en la colección {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.ALL_DEPENDENCIES_OF_ENTRY_ARE_DONE':
    '{{ sender }} marcó como hecha la última dependencia. {{ entry }} ya se puede empezar.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.RESTORE_ELEMENT':
    '{{ sender }} restauró el campo {{ element }} en la colección {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.PUBLISHED_LIST': '{{ sender }} publicó la colección {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UNPUBLISHED_LIST': '{{ sender }} dejó de publicar la colección {{ list }}.',
  'NOTIFICATIONS.POPUP.HEADER': 'Notificaciones',
  'NOTIFICATIONS.POPUP.HEADER_UNREAD': 'Notificaciones sin leer',
  'NOTIFICATIONS.POPUP.HEADER_ALL_LISTS': 'Todas las colecciones',
  'NOTIFICATIONS.POPUP.HEADER_CURRENT_LIST': 'Colección actual',
  'NOTIFICATIONS.POPUP.HEADER_SELECT_STATUS': 'Estado',
  'NOTIFICATIONS.POPUP.STATE_READ': 'Leídas',
  'NOTIFICATIONS.POPUP.STATE_UNREAD': 'Sin leer',
  'NOTIFICATIONS.POPUP.LOAD_MORE': 'Cargar más…',
  'NOTIFICATIONS.POPUP.NO_NOTIFICATIONS': 'Aún no hay notificaciones.',
  'NOTIFICATIONS.POPUP.NO_LIST_NOTIFICATIONS': 'Aún no hay notificaciones de esta colección.',
  'NOTIFICATIONS.POPUP.NO_UNREAD_NOTIFICATIONS': 'No hay notificaciones sin leer.',
  'NOTIFICATIONS.POPUP.NO_UNREAD_LIST_NOTIFICATIONS': 'No hay notificaciones sin leer de esta colección.',
  'NOTIFICATIONS.POPUP.MARK_AS_READ': 'Marcar como leída',
  'NOTIFICATIONS.POPUP.MARK_ALL_READ': 'Marcar todo como leído',
  'NOTIFICATIONS.POPUP.SETTINGS': 'Ajustes',
  'NOTIFICATIONS.TOASTS.MORE': '{ count, plural, one {Hay una notificación más} other {Hay # notificaciones más} }',
  'NOTIFICATIONS.TOASTS.MARK_MORE_AS_READ':
    '{ count, plural, one {Marcar como leída} other {Marcar estas como leídas} }',
  'NOTIFICATIONS.SETTINGS.RESTORE_DEFAULTS': 'Restablecer valores',
  'NOTIFICATIONS.SETTINGS.TRIGGERS.GENERAL': 'General',
  'NOTIFICATIONS.SETTINGS.TRIGGERS.ACTIVITIES': 'Actividad',
  'NOTIFICATIONS.SETTINGS.TRIGGERS.COMMENTS': 'Comentarios',
  'NOTIFICATIONS.SETTINGS.TRIGGERS.REMINDERS': 'Recordatorios',
  'NOTIFICATIONS.SETTINGS.TRIGGERS.MENTIONS': '@Menciones',
  'NOTIFICATIONS.SETTINGS.TYPES.EMAIL': 'Correo',
  'NOTIFICATIONS.SETTINGS.TYPES.TOAST': 'Aviso en la app',
  'NOTIFICATIONS.SETTINGS.TYPES.NOTIFICATION': 'Notificación',
  'NOTIFICATIONS.SETTINGS.TYPES.DESKTOP_NOTIFICATION': 'Escritorio',
  'NOTIFICATIONS.SETTINGS.TYPES.PUSH_NOTIFICATION': 'Móvil',
  'NOTIFICATIONS.SETTINGS.PUSH_NOTIFICATION_NOT_SUPPORTED': 'Este dispositivo no admite notificaciones.',
  'NOTIFICATIONS.SETTINGS.PUSH_NOTIFICATION_DISABLED': 'Las notificaciones están desactivadas.',
  'NOTIFICATIONS.SETTINGS.PUSH_NOTIFICATION_DISABLED_HELP': 'Actívelas en los ajustes del sistema.',
  'REMINDERS.REMINDER': 'Recordatorio',
  'REMINDERS.REMINDERS': 'Recordatorios',
  'REMINDERS.CHECKING_REMINDERS': 'Consultando recordatorios…',
  'REMINDERS.MARK_AS_DONE': 'Marcar como hecho',
  'REMINDERS.MARK_ALL_AS_DONE': 'Marcar todo como hecho',
  'REMINDERS.LOAD_MORE': 'Cargar más',
  'REMINDERS.SLEEP': 'Posponer',
  'REMINDERS.IGNORE': 'Ignorar',
  'REMINDERS.THERE_IS_ONE_MORE_REMINDER': 'Hay un recordatorio más.',
  'REMINDERS.THERE_ARE_MORE_REMINDERS': 'Hay {{ count }} recordatorios más',
  'REMINDERS.REMIND_ME_ON': 'Avisarme el',
  'REMINDERS.OFFSET_CONTROL.REMIND_ME': 'Avisarme',
  'REMINDERS.OFFSET_CONTROL.NUMBER_PLACEHOLDER': 'Escriba un número…',
  'REMINDERS.OFFSET_CONTROL.UNIT_PLACEHOLDER': 'Unidad',
  'REMINDERS.OFFSET_CONTROL.IN_ADVANCE': 'antes',
  'REMINDERS.OFFSET_CONTROL.LATER': 'después',
  'REMINDERS.OFFSET_CONTROL.MIN_NUMBER_ERROR': 'El número debe ser mayor que 0',
  'REMINDERS.REMINDER_MODAL.ADD_PERSONAL_REMINDER': 'Añadir recordatorio',
  'REMINDERS.REMINDER_MODAL.CHANGE_PERSONAL_REMINDER': 'Cambiar recordatorio',
  'REMINDERS.REMINDER_MODAL.DEFAULT_IS_SET': 'Valor predeterminado: {{ offset }}',
  'REMINDERS.REMINDER_MODAL.POSTPONED_IGNORED': 'Ignorado',
  'REMINDERS.REMINDER_MODAL.POSTPONED_TO': 'Pospuesto al {{ date }}',
  'REMINDERS.REMINDER_MODAL.DELETE_ERROR': 'No se ha podido eliminar el recordatorio. Inténtelo de nuevo.',
  'REMINDERS.REMINDER_MODAL.SAVE_ERROR': 'No se ha podido guardar el recordatorio. Inténtelo de nuevo.',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.ADD_DEFAULT_REMINDER': 'Recordatorio predeterminado',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.CHANGE_DEFAULT_REMINDER': 'Recordatorio predeterminado',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.ADD_DEFAULT_REMINDER_INFO':
    'Añada un recordatorio predeterminado para este campo de fecha. Todos los elementos nuevos lo tendrán.',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.CHANGE_DEFAULT_REMINDER_INFO':
    'Cambie el recordatorio predeterminado de este campo de fecha. Todos los elementos nuevos lo tendrán.',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.ADD_REMINDER_FOR_EXISTING': 'Añadir este recordatorio a los elementos existentes.',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.DELETE_ERROR':
    'No se ha podido eliminar el recordatorio predeterminado. Inténtelo de nuevo.',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.SAVE_ERROR':
    'No se ha podido guardar el recordatorio predeterminado. Inténtelo de nuevo.',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.DELETE_CONFIRMATION_TITLE': 'Eliminar predeterminado',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.DELETE_CONFIRMATION_MESSAGE': '¿Quiere eliminar este recordatorio predeterminado?',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.DELETE_EXISTING_TITLE': 'Eliminar los existentes',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.DELETE_EXISTING_MESSAGE':
    '¿Quiere eliminar todos los recordatorios existentes de este campo?',
  'REMINDERS.FORMATED.IGNORED': 'Ignorado',
  'REMINDERS.FORMATED.POSTPONED': 'Pospuesto: {{ day }} a las {{ time }}',
  'REMINDERS.FORMATED.ALARM_DATE': '{{ day }} a las {{ time }}',
  'REMINDERS.FORMATED.REMIND_ME_IN_ADVANCE': 'Avisarme {{ number }} {{ unit }} antes',
  'REMINDERS.FORMATED.REMIND_ME_LATER': 'Avisarme {{ number }} {{ unit }} después',
  'REMINDERS.FORMATED.REMINDER_TEMPLATE_IN_ADVANCE': 'Recordatorio predeterminado: {{ number }} {{ unit }} antes',
  'REMINDERS.FORMATED.REMINDER_TEMPLATE_LATER': 'Recordatorio predeterminado: {{ number }} {{ unit }} después',
};
