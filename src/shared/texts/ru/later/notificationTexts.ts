/*
 * Provides the Russian wording for notifications and reminders: the sentences describing what a
 * sender did, the popup and toast labels, the settings, and the dialogs for personal and default
 * reminders. Activity sentences are assembled from named parameters such as sender, entry, element
 * and list, and the key chosen decides which of them are needed. UPDATE_ENTRY, for example, has
 * separate forms for a new value alone, for old and new value, for a cleared field and for a
 * checkbox. Counted messages use ICU plural blocks in single braces, while double braces insert
 * values or evaluate an expression.
 */
import type { Translated } from '../../Translation';
import type { notificationTexts as english } from '../../later/notificationTexts';

/**
 * Past-tense verbs agree with gender in Russian, so "(а)" covers a sender whose gender is not
 * known. A declined noun precedes most names (элемента «…»), leaving the name itself unchanged.
 * Counts pick their form by Russian rules: 21 gives "21 элемент", 22 "22 элемента", 25 "25
 * элементов"; the _ONE keys fix the number at 1 and take no count. The REMINDERS.FORMATED
 * ternaries put the unit in the accusative: 1 with 'минута' gives "Напомнить за 1 минуту", whereas
 * 'день' or 'минут' passes through unchanged. They match exact lowercase words, so the supplied
 * unit labels must keep that spelling.
 */
export const notificationTexts: Translated<typeof english> = {
  'NOTIFICATIONS.TEXTS.LIST_SHARE': '{{ sender }} хочет поделиться с Вами списком «{{ list }}».',
  'NOTIFICATIONS.TEXTS.WORKSPACE_SHARE': '{{ sender }} хочет поделиться с Вами папкой «{{ workspace }}»!',
  'NOTIFICATIONS.TEXTS.PERSON_ADDED': '{{ sender }} добавил(а) Вас в поле «{{ element }}» элемента «{{ entry }}».',
  'NOTIFICATIONS.TEXTS.MENTION': '{{ sender }} упомянул(а) Вас в комментарии: {{ message }}.',
  'NOTIFICATIONS.TEXTS.MENTION_ENTRY':
    '{{ sender }} упомянул(а) Вас в комментарии к элементу «{{ entry }}»: {{ message }}.',
  'NOTIFICATIONS.TEXTS.MENTION_ENTRY_LIST':
    '{{ sender }} упомянул(а) Вас в комментарии к элементу «{{ entry }}» в коллекции «{{ list }}»: {{ message }}.',
  'NOTIFICATIONS.TEXTS.REMINDER_BODY_ONLY': 'Напоминание: ',
  'NOTIFICATIONS.TEXTS.REMINDER': '{{ title }}: срок {{ offset }}.',
  'NOTIFICATIONS.TEXTS.REMINDER_OVERDUE': '{{ title }}: срок истек {{ offset }}.',
  'NOTIFICATIONS.TEXTS.REMINDER_CHECKED': '{{ title }}: срок {{ offset }} (уже выполнено).',
  'NOTIFICATIONS.TEXTS.REMINDER_OVERDUE_CHECKED': '{{ title }}: срок истек {{ offset }} (уже выполнено).',
  'NOTIFICATIONS.TEXTS.REMINDER_DUE_ON': '{{ title }}: срок {{ date }}',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.DELETE_ENTRY': '{{ sender }} удалил(а) элемент из списка «{{ list }}».',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.COMMENT_ENTRY':
    '{{ sender }} оставил(а) комментарий к элементу «{{ entry }}» в коллекции «{{ list }}»: {{ message }}',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.COMMENT_LIST':
    '{{ sender }} оставил(а) комментарий в коллекции «{{ list }}»: {{ message }}',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.CREATE_ENTRY': '{{ sender }} создал(а) «{{ entry }}» в коллекции «{{ list }}».',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.DEPRECATE_ENTRY':
    '{{ sender }} архивировал(а) «{{ entry }}» в коллекции «{{ list }}».',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.CREATE_LIST': '{{ sender }} создал(а) коллекцию «{{ list }}».',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.DEPRECATE_LIST': '{{ sender }} архивировал(а) коллекцию «{{ list }}».',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.RESTORE_LIST': '{{ sender }} восстановил(а) коллекцию «{{ list }}».',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.RENAME_LIST': '{{ sender }} переименовал(а) коллекцию «{{ list }}».',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.MOVE_ENTRY': '{{ sender }} переместил(а) «{{ entry }}» в коллекцию «{{ listTo }}».',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.COPY_ENTRY': '{{ sender }} скопировал(а) «{{ entry }}» в коллекцию «{{ listTo }}».',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.MOVE_ENTRY_AWAY':
    '{{ sender }} переместил(а) «{{ entry }}» из коллекции «{{ listFrom }}».',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.RESTORE_ENTRY':
    '{{ sender }} восстановил(а) «{{ entry }}» в коллекции «{{ list }}».',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.DEFAULT':
    '{{ sender }} изменил(а) поле «{{ element }}» элемента «{{ entry }}» в коллекции «{{ list }}» на «{{ to }}».',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.DEFAULT_FROM':
    '{{ sender }} изменил(а) поле «{{ element }}» элемента «{{ entry }}» в коллекции «{{ list }}» с «{{ from }}» на «{{ to }}».',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.CLEAR':
    '{{ sender }} очистил(а) поле «{{ element }}» элемента «{{ entry }}» в коллекции «{{ list }}».',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.CHECK':
    '{{ sender }} поставил(а) флажок «{{ element }}» элемента «{{ entry }}» в коллекции «{{ list }}».',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.UNCHECK':
    '{{ sender }} снял(а) флажок «{{ element }}» элемента «{{ entry }}» в коллекции «{{ list }}».',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.ELEMENT_ONLY':
    '{{ sender }} изменил(а) поле «{{ element }}» элемента «{{ entry }}» в коллекции «{{ list }}».',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.BULK.ADD':
    '{{ sender }} добавил(а) «{{ added }}» в поле «{{ element }}» элемента «{{ entry }}» в коллекции «{{ list }}».',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.BULK.REMOVE':
    '{{ sender }} удалил(а) «{{ removed }}» из поля «{{ element }}» элемента «{{ entry }}» в коллекции «{{ list }}».',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.BULK.SET':
    '{{ sender }} изменил(а) поле «{{ element }}» элемента «{{ entry }}» в коллекции «{{ list }}» на «{{ added }}».',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.BULK.REPLACE':
    '{{ sender }} заменил(а) «{{ removed }}» на «{{ added }}» в поле «{{ element }}» элемента «{{ entry }}» в коллекции «{{ list }}».',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.CREATE_CHECKLIST':
    '{{ sender }} добавил(а) чек-лист в «{{ entry }}» в списке «{{ list }}».',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.DELETE_CHECKLIST':
    '{{ sender }} удалил(а) чек-лист «{{ removed }}» элемента «{{ entry }}» в списке «{{ list }}».',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.UPDATE_CHECKLISTS':
    '{{ sender }} изменил(а) чек-листы элемента «{{ entry }}» в списке «{{ list }}».',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.MARKED_AS_DONE':
    '{{ sender }} завершил(а) «{{ entry }}» в списке «{{ list }}».',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.MARKED_AS_NOT_DONE':
    '{{ sender }} снова открыл(а) «{{ entry }}» в списке «{{ list }}».',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRIES_BULK':
    '{{ sender }} изменил(а) { count, plural, one {# элемент} few {# элемента} many {# элементов} other {# элемента} } в коллекции «{{ list }}».',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.COPY_ENTRIES_BULK':
    '{{ sender }} скопировал(а) { count, plural, one {# элемент} few {# элемента} many {# элементов} other {# элемента} } в коллекции «{{ list }}».',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.IMPORT_ENTRIES_BULK':
    '{{ sender }} импортировал(а) { count, plural, one {# элемент} few {# элемента} many {# элементов} other {# элемента} } в коллекцию «{{ list }}».',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRIES_BULK_ONE':
    '{{ sender }} изменил(а) 1 элемент в коллекции «{{ list }}».',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.COPY_ENTRIES_BULK_ONE':
    '{{ sender }} скопировал(а) 1 элемент в коллекции «{{ list }}».',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.IMPORT_ENTRIES_BULK_ONE':
    '{{ sender }} импортировал(а) 1 элемент в коллекцию «{{ list }}».',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.INVALID_NOTIFICATION': 'Не удалось получить данные для этого уведомления.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.RENAME_ELEMENT':
    '{{ sender }} переименовал(а) в коллекции «{{ list }}» поле «{{ from }}» в «{{ to }}».',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.CHANGE_ELEMENTCATEGORY':
    '{{ sender }} преобразовал(а) в коллекции «{{ list }}» поле «{{ element }}»: было «{{ from }}», стало «{{ to }}».',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.CREATE_ELEMENT':
    '{{ sender }} создал(а) в коллекции «{{ list }}» поле «{{ element }}».',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.DEPRECATE_ELEMENT':
    '{{ sender }} удалил(а) в коллекции «{{ list }}» поле «{{ element }}».',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.ALL_DEPENDENCIES_OF_ENTRY_ARE_DONE':
    '{{ sender }} завершил(а) последнюю зависимость. Теперь можно начать «{{ entry }}».',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.RESTORE_ELEMENT':
    '{{ sender }} восстановил(а) в коллекции «{{ list }}» поле «{{ element }}».',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.PUBLISHED_LIST': '{{ sender }} опубликовал(а) коллекцию «{{ list }}».',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UNPUBLISHED_LIST': '{{ sender }} снял(а) коллекцию «{{ list }}» с публикации.',
  'NOTIFICATIONS.POPUP.HEADER': 'Уведомления',
  'NOTIFICATIONS.POPUP.HEADER_UNREAD': 'Непрочитанные уведомления',
  'NOTIFICATIONS.POPUP.HEADER_ALL_LISTS': 'Все коллекции',
  'NOTIFICATIONS.POPUP.HEADER_CURRENT_LIST': 'Текущая коллекция',
  'NOTIFICATIONS.POPUP.HEADER_SELECT_STATUS': 'Состояние',
  'NOTIFICATIONS.POPUP.STATE_READ': 'Прочитано',
  'NOTIFICATIONS.POPUP.STATE_UNREAD': 'Не прочитано',
  'NOTIFICATIONS.POPUP.LOAD_MORE': 'Показать еще...',
  'NOTIFICATIONS.POPUP.NO_NOTIFICATIONS': 'Уведомлений пока нет.',
  'NOTIFICATIONS.POPUP.NO_LIST_NOTIFICATIONS': 'Для этой коллекции уведомлений пока нет.',
  'NOTIFICATIONS.POPUP.NO_UNREAD_NOTIFICATIONS': 'Нет непрочитанных уведомлений.',
  'NOTIFICATIONS.POPUP.NO_UNREAD_LIST_NOTIFICATIONS': 'Для этой коллекции нет непрочитанных уведомлений.',
  'NOTIFICATIONS.POPUP.MARK_AS_READ': 'Отметить как прочитанное',
  'NOTIFICATIONS.POPUP.MARK_ALL_READ': 'Прочитать все',
  'NOTIFICATIONS.POPUP.SETTINGS': 'Настройки',
  'NOTIFICATIONS.TOASTS.MORE':
    '{ count, plural, one {Есть еще # уведомление} few {Есть еще # уведомления} many {Есть еще # уведомлений} other {Есть еще # уведомления} }',
  'NOTIFICATIONS.TOASTS.MARK_MORE_AS_READ':
    '{ count, plural, one {Отметить как прочитанное} few {Отметить эти как прочитанные} many {Отметить эти как прочитанные} other {Отметить эти как прочитанные} }',
  'NOTIFICATIONS.SETTINGS.RESTORE_DEFAULTS': 'Восстановить по умолчанию',
  'NOTIFICATIONS.SETTINGS.TRIGGERS.GENERAL': 'Общее',
  'NOTIFICATIONS.SETTINGS.TRIGGERS.ACTIVITIES': 'Активность',
  'NOTIFICATIONS.SETTINGS.TRIGGERS.COMMENTS': 'Комментарии',
  'NOTIFICATIONS.SETTINGS.TRIGGERS.REMINDERS': 'Напоминания',
  'NOTIFICATIONS.SETTINGS.TRIGGERS.MENTIONS': '@Упоминания',
  'NOTIFICATIONS.SETTINGS.TYPES.EMAIL': 'Эл. почта',
  'NOTIFICATIONS.SETTINGS.TYPES.TOAST': 'Всплывающее',
  'NOTIFICATIONS.SETTINGS.TYPES.NOTIFICATION': 'Уведомление',
  'NOTIFICATIONS.SETTINGS.TYPES.DESKTOP_NOTIFICATION': 'Компьютер',
  'NOTIFICATIONS.SETTINGS.TYPES.PUSH_NOTIFICATION': 'Телефон',
  'NOTIFICATIONS.SETTINGS.PUSH_NOTIFICATION_NOT_SUPPORTED': 'Это устройство не поддерживает уведомления.',
  'NOTIFICATIONS.SETTINGS.PUSH_NOTIFICATION_DISABLED': 'Уведомления отключены.',
  'NOTIFICATIONS.SETTINGS.PUSH_NOTIFICATION_DISABLED_HELP': 'Включите их в настройках системы.',
  'REMINDERS.REMINDER': 'Напоминание',
  'REMINDERS.REMINDERS': 'Напоминания',
  'REMINDERS.CHECKING_REMINDERS': 'Напоминания проверяются...',
  'REMINDERS.MARK_AS_DONE': 'Выполнено',
  'REMINDERS.MARK_ALL_AS_DONE': 'Отметить все как выполненные',
  'REMINDERS.LOAD_MORE': 'Показать еще',
  'REMINDERS.SLEEP': 'Отложить',
  'REMINDERS.IGNORE': 'Пропустить',
  'REMINDERS.THERE_IS_ONE_MORE_REMINDER': 'Есть еще одно напоминание.',
  'REMINDERS.THERE_ARE_MORE_REMINDERS':
    '{ count, plural, one {Есть еще # напоминание} few {Есть еще # напоминания} many {Есть еще # напоминаний} other {Есть еще # напоминания} }',
  'REMINDERS.REMIND_ME_ON': 'Когда напомнить',
  'REMINDERS.OFFSET_CONTROL.REMIND_ME': 'Напомнить',
  'REMINDERS.OFFSET_CONTROL.NUMBER_PLACEHOLDER': 'Введите число...',
  'REMINDERS.OFFSET_CONTROL.UNIT_PLACEHOLDER': 'Единица',
  'REMINDERS.OFFSET_CONTROL.IN_ADVANCE': 'заранее',
  'REMINDERS.OFFSET_CONTROL.LATER': 'позже',
  'REMINDERS.OFFSET_CONTROL.MIN_NUMBER_ERROR': 'Число должно быть больше 0',
  'REMINDERS.REMINDER_MODAL.ADD_PERSONAL_REMINDER': 'Личное напоминание',
  'REMINDERS.REMINDER_MODAL.CHANGE_PERSONAL_REMINDER': 'Личное напоминание',
  'REMINDERS.REMINDER_MODAL.DEFAULT_IS_SET': 'По умолчанию: {{ offset }}',
  'REMINDERS.REMINDER_MODAL.POSTPONED_IGNORED': 'Пропущено',
  'REMINDERS.REMINDER_MODAL.POSTPONED_TO': 'Отложено до {{ date }}',
  'REMINDERS.REMINDER_MODAL.DELETE_ERROR': 'Не удалось удалить напоминание. Попробуйте еще раз.',
  'REMINDERS.REMINDER_MODAL.SAVE_ERROR': 'Не удалось сохранить напоминание. Попробуйте еще раз.',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.ADD_DEFAULT_REMINDER': 'Новое напоминание',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.CHANGE_DEFAULT_REMINDER': 'Напоминание',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.ADD_DEFAULT_REMINDER_INFO':
    'Добавьте напоминание по умолчанию для этого поля даты. Его получит каждый новый элемент.',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.CHANGE_DEFAULT_REMINDER_INFO':
    'Измените напоминание по умолчанию для этого поля даты. Его получит каждый новый элемент.',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.ADD_REMINDER_FOR_EXISTING': 'Добавить это напоминание к существующим элементам.',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.DELETE_ERROR': 'Не удалось удалить напоминание по умолчанию. Попробуйте еще раз.',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.SAVE_ERROR': 'Не удалось сохранить напоминание по умолчанию. Попробуйте еще раз.',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.DELETE_CONFIRMATION_TITLE': 'Удалить напоминание по умолчанию',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.DELETE_CONFIRMATION_MESSAGE': 'Удалить это напоминание по умолчанию?',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.DELETE_EXISTING_TITLE': 'Удалить существующие напоминания',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.DELETE_EXISTING_MESSAGE': 'Удалить все существующие напоминания для этого поля?',
  'REMINDERS.FORMATED.IGNORED': 'Пропущено',
  'REMINDERS.FORMATED.POSTPONED': 'Отложено до {{ day }}, {{ time }}',
  'REMINDERS.FORMATED.ALARM_DATE': '{{ day }}, {{ time }}',
  'REMINDERS.FORMATED.REMIND_ME_IN_ADVANCE':
    "Напомнить за {{ number }} {{ unit === 'минута' ? 'минуту' : unit === 'неделя' ? 'неделю' : unit }}",
  'REMINDERS.FORMATED.REMIND_ME_LATER':
    "Напомнить через {{ number }} {{ unit === 'минута' ? 'минуту' : unit === 'неделя' ? 'неделю' : unit }}",
  'REMINDERS.FORMATED.REMINDER_TEMPLATE_IN_ADVANCE':
    "Напоминание по умолчанию: за {{ number }} {{ unit === 'минута' ? 'минуту' : unit === 'неделя' ? 'неделю' : unit }}",
  'REMINDERS.FORMATED.REMINDER_TEMPLATE_LATER':
    "Напоминание по умолчанию: через {{ number }} {{ unit === 'минута' ? 'минуту' : unit === 'неделя' ? 'неделю' : unit }}",
};
