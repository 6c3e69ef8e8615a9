/*
 * Maps message keys to the Russian wording for entries: the details view, checklists, bulk actions
 * on lists, repeat rules, badges and confirmation dialogs. The type is derived from the English
 * object, so the keys here have to follow that one, and both imports are type-only and vanish at
 * runtime. Values are plain strings or templates in two notations that must not be mixed up:
 * double braces insert a parameter or the result of a small expression, while single braces hold
 * an ICU plural block. Parameter names such as entryName, entryNamePlural, count and interval are
 * part of the contract with the code that supplies them, so they stay untranslated.
 */
import type { Translated } from '../../Translation';
import type { entryTexts as english } from '../../later/entryTexts';

/**
 * Verbs here need the accusative, but a custom entry name cannot be inflected, so the ternaries
 * decline only the default names and set others off with a colon or quotes: 'Задача' gives
 * "Удалить задачу", 'Клиент' gives "Удалить: Клиент". The comparison is exact, so changing
 * LIST_ENTRIES.DEFAULT_ENTRY_NAME_SINGULAR or its plural means changing these literals too. Where
 * no space precedes the braces, the branch carries it (' задачу'). Russian plurals need four
 * forms: 21 takes one ("21 строку"), 3 takes few ("3 строки"), 11 takes many ("11 строк"), and
 * fractions take other. Since one also covers 21, its text must keep the #.
 */
export const entryTexts: Translated<typeof english> = {
  ASSIGN_DEFAULT_USER_TAG: 'Добавить в избранное',
  REMOVE_DEFAULT_USER_TAG: 'Убрать из избранного',
  'DETAILS_VIEW.RESTORE_BEFORE_SUBSCRIBE': 'Чтобы подписаться на задачу, сначала восстановите ее',
  'DETAILS_VIEW.VALUES_OF_STATIC_FIELDS_CANNOT_BE_CHANGED': 'Значения системных полей изменить нельзя',
  'DETAILS_VIEW.ELEMENT_IS_ALREADY_PRIMARY': 'Это поле уже основное',
  'DETAILS_VIEW.ONLY_TEXTFIELDS_CAN_BE_PRIMARY': 'Основным может быть только текстовое поле',
  'DETAILS_VIEW.CANNOT_DELETE_PRIMARY_ELEMENT': 'Основное поле удалить нельзя',
  'DETAILS_VIEW.CANNOT_DELETE_STATIC_ELEMENT': 'Системные поля удалить нельзя',
  'DETAILS_VIEW.CANNOT_DELETE_TASK_CATEGORY_ELEMENT': 'Это поле используется в дополнении «Список задач».',
  'DETAILS_VIEW.ENTRY_IN_LIST': '{{ entryName }} в списке «{{ listName }}»',
  'DETAILS_VIEW.ONBOARDING':
    'В свои поля можно записать любые дополнительные сведения: срок, документы, приоритет, цену.',
  'DETAILS_VIEW.CHECKLIST.ADD_ITEM_PLACEHOLDER': 'Добавить подзадачу...',
  'DETAILS_VIEW.CHECKLIST.DEFAULT_NAME': 'Чек-лист',
  'DETAILS_VIEW.CHECKLIST.ITEM': 'Подзадача',
  'DETAILS_VIEW.CHECKLIST.DELETE_ITEM': 'Удалить: {{ text }}',
  'DETAILS_VIEW.CHECKLIST.PASTED_MULTIPLE_LINES.TITLE':
    'Вы вставили { count, plural, one {# строку} few {# строки} many {# строк} other {# строки} }',
  'DETAILS_VIEW.CHECKLIST.PASTED_MULTIPLE_LINES.TEXT': 'Создать из каждой строки отдельный пункт?',
  'DETAILS_VIEW.CHECKLIST.PASTED_MULTIPLE_LINES.CREATE_ENTRIES_BUTTON':
    'Создать { count, plural, one {# пункт} few {# пункта} many {# пунктов} other {# пункта} }',
  'DETAILS_VIEW.CHECKLIST.PASTED_MULTIPLE_LINES.CONTINUE_EDITING_BUTTON': 'Продолжить ввод',
  'DETAILS_VIEW.ACTIONS.HEADING': 'Действия',
  'DETAILS_VIEW.ACTIONS.ADD_CUSTOM_ELEMENT': 'Добавить свое поле',
  'DETAILS_VIEW.ACTIONS.AGGREGATION': 'Агрегация',
  'DETAILS_VIEW.ACTIONS.ADD_CHECKLIST': 'Добавить чек-лист',
  'DETAILS_VIEW.ACTIONS.DUPLICATE': 'Дублировать',
  'DETAILS_VIEW.ACTIONS.SUBSCRIBE': 'Подписаться',
  'DETAILS_VIEW.ACTIONS.UNSUBSCRIBE': 'Отписаться',
  'DETAILS_VIEW.ACTIONS.SHOW_AS_POPUP': 'Показать в окне',
  'DETAILS_VIEW.ACTIONS.SHOW_AS_SIDEPANEL': 'Показать на боковой панели',
  'DETAILS_VIEW.ACTIONS.DOCK_ENTRY': 'Закрепить элемент',
  'DOCKED_ENTRIES.CLOSE': 'Закрыть «{{ entry }}»',
  'DETAILS_VIEW.ACTIONS.DEPRECATE': "Архивировать{{ entryName === 'Задача' ? ' задачу' : ': ' + entryName }}",
  'DETAILS_VIEW.ACTIONS.DELETE': "Удалить{{ entryName === 'Задача' ? ' задачу' : ': ' + entryName }}",
  'DETAILS_VIEW.ACTIONS.RESTORE': "Восстановить{{ entryName === 'Задача' ? ' задачу' : ': ' + entryName }}",
  'DETAILS_VIEW.ELEMENT_ACTIONS.HEADING': 'Действия с полем',
  'DETAILS_VIEW.ELEMENT_ACTIONS.BULK_ACTION': 'Массовое действие',
  'DETAILS_VIEW.ELEMENT_ACTIONS.SETTINGS': 'Свойства',
  'DETAILS_VIEW.ELEMENT_ACTIONS.DUPLICATE': 'Дублировать',
  'DETAILS_VIEW.ELEMENT_ACTIONS.SET_AS_PRIMARY': 'Сделать основным',
  'DETAILS_VIEW.ELEMENT_ACTIONS.USE_AS_KANBAN_GROUPING': 'Сделать заголовками канбана',
  'DETAILS_VIEW.ELEMENT_ACTIONS.SET_REMINDER_TEMPLATE': 'Напоминание по умолчанию',
  'DETAILS_VIEW.ELEMENT_ACTIONS.DEPRECATE': 'Удалить',
  'DETAILS_VIEW.CHECKLIST_ACTIONS.RENAME': 'Переименовать',
  'DETAILS_VIEW.CHECKLIST_ACTIONS.HIDE_CHECKED_ITEMS': 'Скрыть выполненные',
  'DETAILS_VIEW.CHECKLIST_ACTIONS.SHOW_CHECKED_ITEMS': 'Показать выполненные',
  'DETAILS_VIEW.CHECKLIST_ACTIONS.DELETE': 'Удалить',
  'LIST_ENTRIES.DEFAULT_ENTRY_NAME_SINGULAR': 'Задача',
  'LIST_ENTRIES.DEFAULT_ENTRY_NAME_PLURAL': 'Задачи',
  'LIST_ENTRIES.MOVE_ENTRIES_TO_LIST':
    "Переместить {{ entryNamePlural === 'Задачи' ? 'задачи' : '«' + entryNamePlural + '»' }} в список",
  'LIST_ENTRIES.COPY_ENTRIES_TO_LIST':
    "Копировать {{ entryNamePlural === 'Задачи' ? 'задачи' : '«' + entryNamePlural + '»' }} в список",
  'LIST_ENTRIES.MOVE_ENTRY_TO_LIST':
    "Переместить {{ entryName === 'Задача' ? 'задачу' : '«' + entryName + '»' }} в список",
  'LIST_ENTRIES.COPY_ENTRY_TO_LIST':
    "Копировать {{ entryName === 'Задача' ? 'задачу' : '«' + entryName + '»' }} в список",
  'LIST_ENTRIES.NUMBER_OF_ENTRIES_SELECTED': 'Выбрано: {{ count }}',
  'LIST_ENTRIES.UNTITLED_ENTRY': 'Элемент без названия',
  'LIST_ENTRIES.ADD_ENTRY': "Добавить{{ entryName === 'Задача' ? ' задачу' : ': ' + entryName }}",
  'LIST_ENTRIES.UNTITLED_ENTRY_DYNAMIC': '{{ entryName }} без названия',
  'LIST_ENTRIES.BULK_ACTION': 'Массовое действие',
  'LIST_ENTRIES.DUPLICATE': 'Дублировать',
  'LIST_ENTRIES.DEPRECATED_ENTRIES': '{{ entryNamePlural }} в архиве',
  'LIST_ENTRIES.COPYING_ENTRY': '{{ entryName }} копируется...',
  'LIST_ENTRIES.COPYING_ENTRIES': '{{ entryNamePlural }} копируются...',
  'LIST_ENTRIES.DEPRECATE_ENTRIES':
    "Архивировать{{ entryName === 'Задача' ? ' задачу' : entryName === 'Задачи' ? ' задачи' : ': ' + entryName }}",
  'LIST_ENTRIES.RESTORE_ENTRIES':
    "Восстановить{{ entryName === 'Задача' ? ' задачу' : entryName === 'Задачи' ? ' задачи' : ': ' + entryName }} ({{ count }})",
  'LIST_ENTRIES.DELETE_ENTRIES':
    "Удалить{{ entryName === 'Задача' ? ' задачу' : entryName === 'Задачи' ? ' задачи' : ': ' + entryName }} ({{ count }})",
  'LIST_ENTRIES.ARCHIVED': 'В архиве',
  'LIST_ENTRIES.DEPRECATE_COUNTED_ENTRIES':
    "Архивировать{{ entryName === 'Задача' ? ' задачу' : entryName === 'Задачи' ? ' задачи' : ': ' + entryName }} ({{ count }})",
  'LIST_ENTRIES.DUPLICATE_COUNTED_ENTRIES':
    "Дублировать{{ entryName === 'Задача' ? ' задачу' : entryName === 'Задачи' ? ' задачи' : ': ' + entryName }} ({{ count }})",
  'LIST_ENTRIES.CONFIRM_DEPRECATION':
    "Архивировать выбранные {{ entryNamePlural === 'Задачи' ? 'задачи' : '«' + entryNamePlural + '»' }}?",
  'LIST_ENTRIES.CONFIRM_COPY':
    "Дублировать выбранные {{ entryNamePlural === 'Задачи' ? 'задачи' : '«' + entryNamePlural + '»' }}?",
  'LIST_ENTRIES.CONFIRM_RESTORE':
    "Восстановить выбранные {{ entryNamePlural === 'Задачи' ? 'задачи' : '«' + entryNamePlural + '»' }}?",
  'LIST_ENTRIES.CONFIRM_DELETION':
    "Выбранные {{ entryNamePlural === 'Задачи' ? 'задачи' : '«' + entryNamePlural + '»' }} будут удалены навсегда. Отменить это действие нельзя. Удалить {{ entryNamePlural === 'Задачи' ? 'задачи' : '«' + entryNamePlural + '»' }}?",
  'LIST_ENTRIES.MOVING_ENTRIES': '{{ entryNamePlural }} перемещаются...',
  'LIST_ENTRIES.DEPRECATING_ENTRIES': '{{ entryNamePlural }} архивируются...',
  'LIST_ENTRIES.RESTORING_ENTRIES': '{{ entryNamePlural }} восстанавливаются...',
  'LIST_ENTRIES.DELETING_ENTRIES': '{{ entryNamePlural }} удаляются...',
  'LIST_ENTRIES.MOVED_MULTIPLE_ENTRIES': '{{ entryNamePlural }} ({{ count }}) теперь в списке «{{ list }}».',
  'LIST_ENTRIES.MOVED_ONE_ENTRY': '{{ entryName }} теперь в списке «{{ list }}».',
  'LIST_ENTRIES.COPIED_MULTIPLE_ENTRIES': '{{ entryNamePlural }} ({{ count }}): копии созданы в списке «{{ list }}».',
  'LIST_ENTRIES.COPIED_ONE_ENTRY': '{{ entryName }}: копия создана в списке «{{ list }}».',
  'LIST_ENTRIES.MARK_ENTRY_AS':
    "Отметить {{ entryName === 'Задача' ? 'задачу' : '«' + entryName + '»' }} как «{{ todoOrDoneCategoryName }}»",
  'LIST_ENTRIES.MOVE_ENTRIES': "Переместить{{ entryNamePlural === 'Задачи' ? ' задачи' : ': ' + entryNamePlural }}",
  'LIST_ENTRIES.COPY_ENTRIES': "Копировать{{ entryNamePlural === 'Задачи' ? ' задачи' : ': ' + entryNamePlural }}",
  'LIST_ENTRIES.MOVE_ENTRY': "Переместить{{ entryName === 'Задача' ? ' задачу' : ': ' + entryName }}",
  'LIST_ENTRIES.COPY_ENTRY': "Копировать{{ entryName === 'Задача' ? ' задачу' : ': ' + entryName }}",
  'LIST_ENTRIES.REVERSE_SELECTION': 'Обратить выделение',
  'LIST_ENTRIES.SELECT_ALL': 'Выбрать все',
  'LIST_ENTRIES.DESELECT_ALL': 'Снять выделение',
  'LIST_ENTRIES.ERRORS.LOADING_FAILED':
    'К сожалению, загрузить задачи не удалось. Попробуйте еще раз или напишите нам.',
  'LIST_ENTRIES.ERRORS.COPYING_MULTIPLE_ENTRIES_FAILED':
    "Не удалось скопировать {{ entryNamePlural === 'Задачи' ? 'задачи' : '«' + entryNamePlural + '»' }}. Может быть, их уже переместили или отправили в архив? Если нет, попробуйте еще раз.",
  'LIST_ENTRIES.ERRORS.COPYING_ONE_ENTRY_FAILED':
    "Не удалось скопировать {{ entryName === 'Задача' ? 'задачу' : '«' + entryName + '»' }}. Может быть, кто-то уже переместил этот элемент или отправил его в архив? Если нет, попробуйте еще раз.",
  'LIST_ENTRIES.ERRORS.MOVING_MULTIPLE_ENTRIES_FAILED':
    "Не удалось переместить {{ entryNamePlural === 'Задачи' ? 'задачи' : '«' + entryNamePlural + '»' }}. Может быть, их уже переместили или отправили в архив? Если нет, попробуйте еще раз.",
  'LIST_ENTRIES.ERRORS.MOVING_ONE_ENTRY_FAILED':
    "Не удалось переместить {{ entryName === 'Задача' ? 'задачу' : '«' + entryName + '»' }}. Может быть, кто-то уже переместил этот элемент или отправил его в архив? Если нет, попробуйте еще раз.",
  'LIST_ENTRIES.ERRORS.RESTORING_ONE_ENTRY_FAILED':
    "Не удалось восстановить {{ entryName === 'Задача' ? 'задачу' : '«' + entryName + '»' }}. Попробуйте еще раз.",
  'LIST_ENTRIES.ERRORS.DEPRECATING_MULTIPLE_ENTRIES_FAILED':
    "К сожалению, не удалось архивировать {{ entryNamePlural === 'Задачи' ? 'задачи' : '«' + entryNamePlural + '»' }}. Обновите страницу и попробуйте еще раз.",
  'LIST_ENTRIES.ERRORS.DELETING_MULTIPLE_ENTRIES_FAILED':
    "К сожалению, не удалось удалить {{ entryNamePlural === 'Задачи' ? 'задачи' : '«' + entryNamePlural + '»' }}. Обновите страницу и попробуйте еще раз.",
  'LIST_ENTRIES.ERRORS.RESTORING_MULTIPLE_ENTRIES_FAILED':
    "К сожалению, не удалось восстановить {{ entryNamePlural === 'Задачи' ? 'задачи' : '«' + entryNamePlural + '»' }}. Обновите страницу и попробуйте еще раз.",
  'LIST_ENTRIES.ERRORS.IMAGE_LOAD_FAILED': 'Не удалось загрузить изображение. Нажмите, чтобы попробовать еще раз.',
  'LIST_ENTRIES.ERRORS.USER_ASSIGN_FAILED': 'Не удалось назначить участника {{ user }}: «{{ entry }}»',
  'LIST_ENTRIES.ERRORS.REORDER_FAILED':
    "Не удалось переставить {{ entryName === 'Задачи' ? 'задачи' : '«' + entryName + '»' }}. Обновите страницу и попробуйте еще раз.",
  'LIST_ENTRIES.REMOVE_REFERENCES_CONFIRMATION.TITLE': 'Удалить и связи с другими элементами?',
  'LIST_ENTRIES.REMOVE_REFERENCES_CONFIRMATION.PLURAL_ENTRIES_UNKNOWN_REFERENCES':
    '{{ entryNamePlural }} могут содержать связи с другими элементами. Удалить эти связи?',
  'LIST_ENTRIES.REMOVE_REFERENCES_CONFIRMATION.PLURAL_ENTRIES_MULTIPLE_REFERENCES':
    '{{ entryNamePlural }} содержат { count, plural, one {# связь} few {# связи} many {# связей} other {# связи} } с другими элементами. Удалить эти связи?',
  'LIST_ENTRIES.REMOVE_REFERENCES_CONFIRMATION.PLURAL_ENTRIES_SINGLE_REFERENCE':
    '{{ entryNamePlural }} содержат связь с другим элементом. Удалить ее?',
  'LIST_ENTRIES.REMOVE_REFERENCES_CONFIRMATION.SINGLE_ENTRY_UNKNOWN_REFERENCES':
    '{{ entryName }} может содержать связи с другими элементами. Удалить эти связи?',
  'LIST_ENTRIES.REMOVE_REFERENCES_CONFIRMATION.SINGLE_ENTRY_MULTIPLE_REFERENCES':
    '{{ entryName }} содержит { count, plural, one {# связь} few {# связи} many {# связей} other {# связи} } с другими элементами. Удалить эти связи?',
  'LIST_ENTRIES.REMOVE_REFERENCES_CONFIRMATION.SINGLE_ENTRY_SINGLE_REFERENCE':
    '{{ entryName }} содержит связь с другим элементом. Удалить ее?',
  'LIST_ENTRIES.REMOVE_REFERENCES_CONFIRMATION.REMOVE_REFERENCES': 'Удалить связи',
  'LIST_ENTRIES.REMOVE_REFERENCES_CONFIRMATION.KEEP_REFERENCES': 'Сохранить связи',
  'ENTRY_ACTIONS.MOVE_TO_LIST': 'Переместить в список',
  'ENTRY_ACTIONS.COPY_TO_LIST': 'Копировать в список',
  'ENTRY_ACTIONS.RESTORE_ENTRY': "Восстановить{{ entryName === 'Задача' ? ' задачу' : ': ' + entryName }}",
  'ENTRY_ACTIONS.DELETE_ENTRY': "Удалить{{ entryName === 'Задача' ? ' задачу' : ': ' + entryName }}",
  'ENTRY_ACTIONS.COPY_ENTRY': 'Дублировать',
  'ENTRY_ACTIONS.DEPRECATE_ENTRY': 'Архивировать',
  'RECURRENCE.EXPLAIN_REPEATERS': 'Повтор регулярно создает копию задачи, для которой он задан.',
  'RECURRENCE.INVALID_RULE': 'Неверное правило повтора',
  'RECURRENCE.NO_MORE_OCCURRENCES': 'Больше повторов не будет',
  'RECURRENCE.REPEATER_COULD_NOT_BE_LOADED': 'Не удалось загрузить повтор.',
  'RECURRENCE.REPEATERS_ARE_NOT_AVAILABLE_OFFLINE': 'Без сети повторы недоступны.',
  'RECURRENCE.TASK_RULE': 'После выполнения',
  'RECURRENCE.TASK_RULE_EXPLANATION':
    'Следующий повтор появится, когда последний элемент серии будет отмечен как сделанный.',
  'RECURRENCE.RULE_TO_TEXT.DAILY': 'Ежедневно',
  'RECURRENCE.RULE_TO_TEXT.DAILY_INTERVAL':
    '{ interval, plural, one {Каждый # день} few {Каждые # дня} many {Каждые # дней} other {Каждые # дня} }',
  'RECURRENCE.RULE_TO_TEXT.WEEKLY': 'Еженедельно: {{ weekdays }}',
  'RECURRENCE.RULE_TO_TEXT.WEEKLY_INTERVAL':
    '{ interval, plural, one {Каждую # неделю} few {Каждые # недели} many {Каждые # недель} other {Каждые # недели} }: {{ weekdays }}',
  'RECURRENCE.RULE_TO_TEXT.MONTHLY': 'Ежемесячно',
  'RECURRENCE.RULE_TO_TEXT.MONTHLY_INTERVAL':
    '{ interval, plural, one {Каждый # месяц} few {Каждые # месяца} many {Каждые # месяцев} other {Каждые # месяца} }',
  'RECURRENCE.RULE_TO_TEXT.YEARLY': 'Ежегодно',
  'RECURRENCE.RULE_TO_TEXT.YEARLY_INTERVAL':
    '{ interval, plural, one {Каждый # год} few {Каждые # года} many {Каждые # лет} other {Каждые # года} }',
  'RECURRENCE.RULE_TO_TEXT.COUNT_ONCE': 'Один раз',
  'RECURRENCE.RULE_TO_TEXT.COUNT_MULTIPLE': '{ count, plural, one {# раз} few {# раза} many {# раз} other {# раза} }',
  'RECURRENCE.RULE_TO_TEXT.UNTIL_DATE': 'до {{ date }}',
  'RECURRENCE.REPEAT_ENTRY.REPEAT_ENTRY': 'Повторять элемент',
  'RECURRENCE.REPEAT_ENTRY.REPEAT_EVERY': 'Интервал повтора',
  'RECURRENCE.REPEAT_ENTRY.REPEAT_ON': 'Дни повтора',
  'RECURRENCE.REPEAT_ENTRY.SAME_DATE_EVERY_MONTH': 'Тот же день месяца',
  'RECURRENCE.REPEAT_ENTRY.DAY_OF_MONTH': 'День месяца',
  'RECURRENCE.REPEAT_ENTRY.WEEKDAY': 'День недели',
  'RECURRENCE.REPEAT_ENTRY.FIRST_WEEKDAY_MONTH': 'Первый такой день недели в месяце',
  'RECURRENCE.REPEAT_ENTRY.LAST_WEEKDAY_MONTH': 'Последний такой день недели в месяце',
  'RECURRENCE.REPEAT_ENTRY.OCCURRENCES': 'Повторы',
  'RECURRENCE.REPEAT_ENTRY.DATE_ELEMENT': 'Поле даты',
  'RECURRENCE.REPEAT_ENTRY.DATE_ELEMENT_INFO': 'В это поле записываются дата и время повторяющихся элементов.',
  'RECURRENCE.REPEAT_ENTRY.START': 'Начало',
  'RECURRENCE.REPEAT_ENTRY.REPEAT': 'Повтор',
  'RECURRENCE.REPEAT_ENTRY.NEXT_OCCURRENCE': 'Следующий повтор',
  'RECURRENCE.REPEAT_ENTRY.CHANGING_NOT_SUPPORTED': 'Изменить повтор пока нельзя. Удалите его и создайте новый.',
  'RECURRENCE.REPEAT_ENTRY.REPEAT_END.ENDS': 'Окончание',
  'RECURRENCE.REPEAT_ENTRY.REPEAT_END.NEVER': 'Никогда',
  'RECURRENCE.REPEAT_ENTRY.REPEAT_END.ON': 'В указанный день',
  'RECURRENCE.REPEAT_ENTRY.REPEAT_END.AFTER': 'После нескольких повторов',
  'RECURRENCE.REPEAT_ENTRY.REPEAT_END.END_DATE': 'Дата окончания',
  'RECURRENCE.REPEAT_ENTRY.REPEAT_END.INVALID_DATE': 'Выбранная дата окончания уже прошла. Выберите дату в будущем.',
  'RECURRENCE.DELETE.TITLE': 'Удалить этот повтор?',
  'RECURRENCE.DELETE.TEXT': 'Отменить это действие нельзя. Продолжить?',
  'RECURRENCE.VIRTUAL_OCCURRENCES.CREATE_ENTRY': 'Создать элемент',
  'RECURRENCE.VIRTUAL_OCCURRENCES.CREATE_ENTRY_INFO': 'Этого элемента еще нет. Создать его сейчас?',
  'RECURRENCE.ERRORS.CREATING_RULE_FAILED': 'К сожалению, создать повтор не удалось. Попробуйте еще раз.',
  'RECURRENCE.ERRORS.DELETING_RULE_FAILED': 'К сожалению, удалить повтор не удалось. Попробуйте еще раз.',
  'ENTRY_BADGE.CHECKLIST_INFO': 'Все чек-листы вместе',
  'ENTRY_BADGE.COMMENT_INFO': 'Комментарии',
  'ENTRY_BADGE.NOTIFICATION_INFO': 'Уведомления',
  'ENTRY_BADGE.SYNCHRONIZATION_INFO': 'У этого элемента есть несинхронизированные изменения',
  'ENTRY_BADGE.DESELECT_INFO': 'Чтобы снять выделение, нажмите на элемент, удерживая Alt',
  'ENTRY_DELETE_CONFIRMATION.TITLE': 'Удалить этот элемент?',
  'ENTRY_DELETE_CONFIRMATION.TEXT': 'Удаленные элементы нельзя восстановить. Удалить этот элемент навсегда?',
  ENTRIES_EXPLANATION: 'Элементом может быть что угодно: задача, клиент, документ или любой объект.',
  CHOOSE_LIST_FOR_ENTRY: 'Выберите коллекцию, в которой нужно создать элемент.',
  SET_GENERIC_DATE_FOR_ENTRY: 'Укажите дату для нового элемента.',
  'CHECKLIST_DELETE_CONFIRMATION.TITLE': 'Удалить чек-лист',
  'CHECKLIST_DELETE_CONFIRMATION.TEXT': 'Удалить этот чек-лист? Отменить это действие нельзя.',
  CHECKLISTS: 'Чек-листы',
  CHECKLIST: 'Чек-лист',
  CONVERT_CHECKLIST_TO_SUBENTRIES: 'Преобразовать в подэлементы',
  CONVERTING_CHECKLIST_TO_SUBENTRIES: 'Чек-лист преобразуется в подэлементы',
  CONFIRM_CONVERTING_CHECKLIST_TO_SUBENTRIES:
    'Пункты чек-листа станут подэлементами. Если в коллекции нет поля для подэлементов, мы его создадим.',
  COMMENTS: 'Комментарии',
  REPEATER: 'Повтор',
  CUSTOM_ELEMENT: 'Свое поле',
  REFERENCED_BY: 'упоминается в',
  EDIT_USER_TAGS: 'Изменить теги',
};
