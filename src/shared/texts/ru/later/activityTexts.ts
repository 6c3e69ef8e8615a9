/*
 * Supplies the Russian wording for subscriptions, comments and the activity feed. The feed
 * sentences repeat the same events for several scopes: an entry's own feed says "this task", a
 * list's feed names the entry, and the workspace and user feeds add the list, with the workspace
 * in parentheses in many user rows. A change to one event's wording therefore usually has to be
 * carried through its sibling rows. Another group covers users and groups in an organization.
 * Russian case endings are settled inside the strings, partly by small conditional expressions in
 * double braces.
 */
import type { Translated } from '../../Translation';
import type { activityTexts as english } from '../../later/activityTexts';

/**
 * Expressions compare with Russian words, so renaming the entry word elsewhere would break the
 * match. entryName 'задача' gives the accusative 'эту задачу'; another name, say 'Счёт', gives
 * 'этот элемент (Счёт)', which leaves it undeclined. Bulk rows turn 'задача' into 'задачу', keep
 * 'задачи' and quote other names; 'задачи' with count 5 reads 'изменил(а) задачи (5)', the
 * bracketed number avoiding agreement. Verbs ending in '(а)' cover both genders. {{ user }} is the
 * one acting in the entry, list, workspace and user feeds, but in the organization's ADDED and
 * REMOVED rows {{ from }} acts and {{ user }} is the person added or removed.
 */
export const activityTexts: Translated<typeof english> = {
  LIST_SUBSCRIPTION_EXPLANATION: 'Вы будете получать уведомления об изменениях задач, на которые подписаны.',
  AUTOMATICALLY_ASSIGN_ME_TO_ITEMS_WHEN_ASSIGNED: 'Автоматически подписывать меня на задачи, которые мне назначены',
  'LIST_UNSUBSCRIBE_DROPDOWN.TEXT':
    'Вы можете подписаться снова в любое время. До этого Вы не будете получать уведомления об изменениях в этом списке.',
  'LIST_UNSUBSCRIBE_DROPDOWN.IS_SUBSCRIBED': 'Вы подписаны на этот список.',
  'LIST_ENTRY_UNSUBSCRIBE_DROPDOWN.IS_SUBSCRIBED': 'Вы подписаны на эту задачу.',
  'LIST_UNSUBSCRIBE_DROPDOWN.HEADING': 'Отписаться?',
  SUBSCRIPTIONS: 'Подписки',
  'FILTER_UNSUBSCRIBE_DROPDOWN.TEXT':
    'Вы можете подписаться снова в любое время. До этого Вы не будете получать уведомления об изменениях элементов, подходящих под этот фильтр.',
  'ACTIVITIES.ACTIVITY': 'Событие',
  'ACTIVITIES.ACTIVITIES': 'Активность',
  'ACTIVITIES.CONTENT_PLACEHOLDER': 'Оставляйте комментарии и упоминайте коллег через @',
  'ACTIVITIES.COMMENT': 'Комментарий',
  'ACTIVITIES.COMMENTS': 'Комментарии',
  'ACTIVITIES.CHANGES': 'Изменения',
  'ACTIVITIES.CHANGES_NEED_CONNECTION': 'Изменения появятся, когда связь восстановится.',
  'ACTIVITIES.ADD_COMMENT': 'Добавить комментарий...',
  'ACTIVITIES.MENTION_USER': 'Упомянуть участника',
  'ACTIVITIES.LOAD_MORE_ACTIVITIES': 'Показать еще события',
  'ACTIVITIES.REPLY_TO_COMMENT': 'Ответить на комментарий',
  'ACTIVITIES.REPLY_TO_COMMENT_PLACEHOLDER': 'Ответить...',
  'ACTIVITIES.REPLY': 'Ответить',
  'ACTIVITIES.EDIT': 'Изменить',
  'ACTIVITIES.DELETE': 'Удалить',
  'ACTIVITIES.COMMENT_ON_ACTIVITY': 'Комментировать событие',
  'ACTIVITIES.COMMENT_ON_ACTIVITY_PLACEHOLDER': 'Комментарий...',
  'ACTIVITIES.DELETE_COMMENT_CONFIRMATION.TITLE': 'Удалить этот комментарий?',
  'ACTIVITIES.DELETE_COMMENT_CONFIRMATION.TEXT': 'Отменить это действие нельзя.',
  'ACTIVITIES.ENTRY_ACTIVITIES.CREATE_ENTRY':
    "{{ user }} создал(а) {{ entryName === 'задача' ? 'эту задачу' : 'этот элемент (' + entryName + ')' }}.",
  'ACTIVITIES.ENTRY_ACTIVITIES.DEPRECATE_ENTRY':
    "{{ user }} архивировал(а) {{ entryName === 'задача' ? 'эту задачу' : 'этот элемент (' + entryName + ')' }}.",
  'ACTIVITIES.ENTRY_ACTIVITIES.MOVE_ENTRY':
    "{{ user }} переместил(а) {{ entryName === 'задача' ? 'эту задачу' : 'этот элемент (' + entryName + ')' }} из списка «{{ listFrom }}».",
  'ACTIVITIES.ENTRY_ACTIVITIES.COPY_ENTRY':
    "{{ user }} скопировал(а) {{ entryName === 'задача' ? 'эту задачу' : 'этот элемент (' + entryName + ')' }} из списка «{{ listFrom }}».",
  'ACTIVITIES.ENTRY_ACTIVITIES.MOVE_ENTRY_AWAY':
    "{{ user }} переместил(а) {{ entryName === 'задача' ? 'эту задачу' : 'этот элемент (' + entryName + ')' }} в список «{{ listTo }}».",
  'ACTIVITIES.ENTRY_ACTIVITIES.RESTORE_ENTRY':
    "{{ user }} восстановил(а) {{ entryName === 'задача' ? 'эту задачу' : 'этот элемент (' + entryName + ')' }}.",
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.DEFAULT': '{{ user }} изменил(а) поле «{{ element }}» на {{ to }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.DEFAULT_FROM':
    '{{ user }} изменил(а) поле «{{ element }}» с {{ from }} на {{ to }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.CLEAR': '{{ user }} очистил(а) поле «{{ element }}».',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.CHECK': '{{ user }} поставил(а) флажок «{{ element }}».',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.UNCHECK': '{{ user }} снял(а) флажок «{{ element }}».',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.ELEMENT_ONLY': '{{ user }} изменил(а) поле «{{ element }}».',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.BULK.ADD': '{{ user }} добавил(а) {{ added }} в поле «{{ element }}».',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.BULK.REMOVE': '{{ user }} удалил(а) {{ removed }} из поля «{{ element }}».',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.BULK.SET': '{{ user }} изменил(а) поле «{{ element }}» на {{ added }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.BULK.REPLACE':
    '{{ user }} заменил(а) {{ removed }} на {{ added }} в поле «{{ element }}».',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.CREATE_CHECKLIST': '{{ user }} добавил(а) чек-лист.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.DELETE_CHECKLIST': '{{ user }} удалил(а) чек-лист {{ removed }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.UPDATE_CHECKLISTS': '{{ user }} изменил(а) чек-листы.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_DONE':
    "{{ user }} завершил(а) {{ entryName === 'задача' ? 'эту задачу' : 'этот элемент (' + entryName + ')' }}.",
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_NOT_DONE':
    "{{ user }} снова открыл(а) {{ entryName === 'задача' ? 'эту задачу' : 'этот элемент (' + entryName + ')' }}.",
  'ACTIVITIES.ENTRY_ACTIVITIES.ALL_DEPENDENCIES_OF_ENTRY_ARE_DONE':
    "{{ user }} завершил(а) последнюю зависимость. Теперь можно начать {{ entryName === 'задача' ? 'эту задачу' : 'этот элемент (' + entryName + ')' }}.",
  'ACTIVITIES.LIST_ACTIVITIES.CREATE_ENTRY': '{{ user }} создал(а) «{{ entry }}».',
  'ACTIVITIES.LIST_ACTIVITIES.DELETE_ENTRY': '{{ user }} удалил(а) элемент из списка «{{ list }}».',
  'ACTIVITIES.LIST_ACTIVITIES.DEPRECATE_ENTRY': '{{ user }} архивировал(а) «{{ entry }}».',
  'ACTIVITIES.LIST_ACTIVITIES.MOVE_ENTRY': '{{ user }} переместил(а) «{{ entry }}» из списка «{{ listFrom }}».',
  'ACTIVITIES.LIST_ACTIVITIES.COPY_ENTRY': '{{ user }} скопировал(а) «{{ entry }}» из списка «{{ listFrom }}».',
  'ACTIVITIES.LIST_ACTIVITIES.MOVE_ENTRY_AWAY': '{{ user }} переместил(а) «{{ entry }}» в список «{{ listTo }}».',
  'ACTIVITIES.LIST_ACTIVITIES.RESTORE_ENTRY': '{{ user }} восстановил(а) «{{ entry }}».',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.DEFAULT':
    '{{ user }} изменил(а) поле «{{ element }}» элемента «{{ entry }}» на {{ to }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.DEFAULT_FROM':
    '{{ user }} изменил(а) поле «{{ element }}» элемента «{{ entry }}» с {{ from }} на {{ to }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.CLEAR': '{{ user }} очистил(а) поле «{{ element }}» элемента «{{ entry }}».',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.CHECK':
    '{{ user }} поставил(а) флажок «{{ element }}» элемента «{{ entry }}».',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.UNCHECK':
    '{{ user }} снял(а) флажок «{{ element }}» элемента «{{ entry }}».',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.ELEMENT_ONLY':
    '{{ user }} изменил(а) поле «{{ element }}» элемента «{{ entry }}».',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.BULK.ADD':
    '{{ user }} добавил(а) {{ added }} в поле «{{ element }}» элемента «{{ entry }}».',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.BULK.REMOVE':
    '{{ user }} удалил(а) {{ removed }} из поля «{{ element }}» элемента «{{ entry }}».',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.BULK.SET':
    '{{ user }} изменил(а) поле «{{ element }}» элемента «{{ entry }}» на {{ added }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.BULK.REPLACE':
    '{{ user }} заменил(а) {{ removed }} на {{ added }} в поле «{{ element }}» элемента «{{ entry }}».',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.CREATE_CHECKLIST': '{{ user }} добавил(а) чек-лист в «{{ entry }}».',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.DELETE_CHECKLIST':
    '{{ user }} удалил(а) чек-лист {{ removed }} элемента «{{ entry }}».',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.UPDATE_CHECKLISTS':
    '{{ user }} изменил(а) чек-листы элемента «{{ entry }}».',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_DONE': '{{ user }} завершил(а) «{{ entry }}».',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_NOT_DONE': '{{ user }} снова открыл(а) «{{ entry }}».',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRIES_BULK':
    "{{ user }} изменил(а) {{ entryNamePlural === 'задача' ? 'задачу' : entryNamePlural === 'задачи' ? 'задачи' : '«' + entryNamePlural + '»' }} ({{ count }}).",
  'ACTIVITIES.LIST_ACTIVITIES.COPY_ENTRIES_BULK':
    "{{ user }} скопировал(а) {{ entryNamePlural === 'задача' ? 'задачу' : entryNamePlural === 'задачи' ? 'задачи' : '«' + entryNamePlural + '»' }} ({{ count }}).",
  'ACTIVITIES.LIST_ACTIVITIES.IMPORT_ENTRIES_BULK':
    "{{ user }} импортировал(а) {{ entryNamePlural === 'задача' ? 'задачу' : entryNamePlural === 'задачи' ? 'задачи' : '«' + entryNamePlural + '»' }} ({{ count }}).",
  'ACTIVITIES.LIST_ACTIVITIES.RENAME_LIST':
    '{{ user }} переименовал(а) эту коллекцию: было {{ from }}, стало {{ to }}.',
  'ACTIVITIES.LIST_ACTIVITIES.CREATE_LIST': '{{ user }} создал(а) эту коллекцию.',
  'ACTIVITIES.LIST_ACTIVITIES.DEPRECATE_LIST': '{{ user }} архивировал(а) эту коллекцию.',
  'ACTIVITIES.LIST_ACTIVITIES.RESTORE_LIST': '{{ user }} восстановил(а) эту коллекцию.',
  'ACTIVITIES.LIST_ACTIVITIES.RENAME_ELEMENT': '{{ user }} переименовал(а) поле {{ from }} в {{ to }}.',
  'ACTIVITIES.LIST_ACTIVITIES.CHANGE_ELEMENTCATEGORY':
    '{{ user }} преобразовал(а) поле {{ element }}: было {{ from }}, стало {{ to }}.',
  'ACTIVITIES.LIST_ACTIVITIES.CREATE_ELEMENT': '{{ user }} создал(а) поле {{ element }}.',
  'ACTIVITIES.LIST_ACTIVITIES.DEPRECATE_ELEMENT': '{{ user }} удалил(а) поле {{ element }}.',
  'ACTIVITIES.LIST_ACTIVITIES.ALL_DEPENDENCIES_OF_ENTRY_ARE_DONE':
    '{{ user }} завершил(а) последнюю зависимость. Теперь можно начать «{{ entry }}».',
  'ACTIVITIES.LIST_ACTIVITIES.RESTORE_ELEMENT': '{{ user }} восстановил(а) поле {{ element }}.',
  'ACTIVITIES.LIST_ACTIVITIES.PUBLISHED_LIST': '{{ user }} опубликовал(а) эту коллекцию.',
  'ACTIVITIES.LIST_ACTIVITIES.UNPUBLISHED_LIST': '{{ user }} снял(а) эту коллекцию с публикации.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.CREATE_ENTRY': '{{ user }} создал(а) «{{ entry }}» в списке «{{ list }}».',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.DEPRECATE_ENTRY': '{{ user }} архивировал(а) «{{ entry }}» в списке «{{ list }}».',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.DELETE_ENTRY': '{{ user }} удалил(а) элемент из списка «{{ list}}».',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.MOVE_ENTRY': '{{ user }} переместил(а) «{{ entry }}» из списка «{{ listFrom }}».',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.COPY_ENTRY': '{{ user }} скопировал(а) «{{ entry }}» из списка «{{ listFrom }}».',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.MOVE_ENTRY_AWAY': '{{ user }} переместил(а) «{{ entry }}» в список «{{ listTo }}».',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RESTORE_ENTRY': '{{ user }} восстановил(а) «{{ entry }}» в списке «{{ list }}».',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.DEFAULT':
    '{{ user }} изменил(а) поле «{{ element }}» элемента «{{ entry }}» в списке «{{ list }}» на {{ to }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.DEFAULT_FROM':
    '{{ user }} изменил(а) поле «{{ element }}» элемента «{{ entry }}» в списке «{{ list }}» с {{ from }} на {{ to }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.CLEAR':
    '{{ user }} очистил(а) поле «{{ element }}» элемента «{{ entry }}» в списке «{{ list }}».',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.CHECK':
    '{{ user }} поставил(а) флажок «{{ element }}» элемента «{{ entry }}» в списке «{{ list }}».',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.UNCHECK':
    '{{ user }} снял(а) флажок «{{ element }}» элемента «{{ entry }}» в списке «{{ list }}».',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.ELEMENT_ONLY':
    '{{ user }} изменил(а) поле «{{ element }}» элемента «{{ entry }}» в списке «{{ list }}».',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.BULK.ADD':
    '{{ user }} добавил(а) {{ added }} в поле «{{ element }}» элемента «{{ entry }}» в списке «{{ list }}».',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.BULK.REMOVE':
    '{{ user }} удалил(а) {{ removed }} из поля «{{ element }}» элемента «{{ entry }}» в списке «{{ list }}».',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.BULK.SET':
    '{{ user }} изменил(а) поле «{{ element }}» элемента «{{ entry }}» в списке «{{ list }}» на {{ added }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.BULK.REPLACE':
    '{{ user }} заменил(а) {{ removed }} на {{ added }} в поле «{{ element }}» элемента «{{ entry }}» в списке «{{ list }}».',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.CREATE_CHECKLIST':
    '{{ user }} добавил(а) чек-лист в «{{ entry }}» в списке «{{ list }}».',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.DELETE_CHECKLIST':
    '{{ user }} удалил(а) чек-лист {{ removed }} элемента «{{ entry }}» в списке «{{ list }}».',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.UPDATE_CHECKLISTS':
    '{{ user }} изменил(а) чек-листы элемента «{{ entry }}» в списке «{{ list }}».',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_DONE':
    '{{ user }} завершил(а) «{{ entry }}» в списке «{{ list }}».',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_NOT_DONE':
    '{{ user }} снова открыл(а) «{{ entry }}» в списке «{{ list }}».',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRIES_BULK':
    "{{ user }} изменил(а) {{ entryNamePlural === 'задача' ? 'задачу' : entryNamePlural === 'задачи' ? 'задачи' : '«' + entryNamePlural + '»' }} ({{ count }}) в списке «{{ list }}».",
  'ACTIVITIES.WORKSPACE_ACTIVITIES.COPY_ENTRIES_BULK':
    "{{ user }} скопировал(а) {{ entryNamePlural === 'задача' ? 'задачу' : entryNamePlural === 'задачи' ? 'задачи' : '«' + entryNamePlural + '»' }} ({{ count }}) в списке «{{ list }}».",
  'ACTIVITIES.WORKSPACE_ACTIVITIES.IMPORT_ENTRIES_BULK':
    "{{ user }} импортировал(а) {{ entryNamePlural === 'задача' ? 'задачу' : entryNamePlural === 'задачи' ? 'задачи' : '«' + entryNamePlural + '»' }} ({{ count }}) в список «{{ list }}».",
  'ACTIVITIES.WORKSPACE_ACTIVITIES.CREATE_LIST': '{{ user }} создал(а) коллекцию «{{ list }}».',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RENAME_LIST':
    '{{ user }} переименовал(а) коллекцию «{{ list }}»: было {{ from }}, стало {{ to }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.DEPRECATE_LIST': '{{ user }} архивировал(а) коллекцию «{{ list }}».',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RESTORE_LIST': '{{ user }} восстановил(а) коллекцию «{{ list }}».',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.DELETE_LIST': '{{ user }} удалил(а) коллекцию «{{ list }}».',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.CREATE_WORKSPACE': '{{ user }} создал(а) это пространство',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RENAME_WORKSPACE':
    '{{ user }} переименовал(а) это пространство: было {{ from }}, стало {{ to }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.DEPRECATE_WORKSPACE': '{{ user }} удалил(а) это пространство.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RESTORE_WORKSPACE': '{{ user }} восстановил(а) это пространство.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RENAME_ELEMENT':
    '{{ user }} переименовал(а) в списке «{{ list }}» поле {{ from }} в {{ to }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.CHANGE_ELEMENTCATEGORY':
    '{{ user }} преобразовал(а) в списке «{{ list }}» поле {{ element }}: было {{ from }}, стало {{ to }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.CREATE_ELEMENT': '{{ user }} создал(а) в списке «{{ list }}» поле {{ element }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.DEPRECATE_ELEMENT': '{{ user }} удалил(а) в списке «{{ list }}» поле {{ element }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.ALL_DEPENDENCIES_OF_ENTRY_ARE_DONE':
    '{{ user }} завершил(а) последнюю зависимость. Теперь можно начать «{{ entry }}» в списке «{{ list }}».',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RESTORE_ELEMENT':
    '{{ user }} восстановил(а) в списке «{{ list }}» поле {{ element }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.PUBLISHED_LIST': '{{ user }} опубликовал(а) коллекцию «{{ list }}».',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UNPUBLISHED_LIST': '{{ user }} снял(а) коллекцию «{{ list }}» с публикации.',
  'ACTIVITIES.USER_ACTIVITIES.CREATE_ENTRY':
    '{{ user }} создал(а) «{{ entry }}» в списке «{{ list }}» ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.DEPRECATE_ENTRY':
    '{{ user }} архивировал(а) «{{ entry }}» в списке «{{ list }}» ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.DELETE_ENTRY': '{{ user }} удалил(а) элемент из списка «{{ list}}» ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.MOVE_ENTRY': '{{ user }} переместил(а) «{{ entry }}» из списка «{{ listFrom }}».',
  'ACTIVITIES.USER_ACTIVITIES.COPY_ENTRY': '{{ user }} скопировал(а) «{{ entry }}» из списка «{{ listFrom }}».',
  'ACTIVITIES.USER_ACTIVITIES.MOVE_ENTRY_AWAY': '{{ user }} переместил(а) «{{ entry }}» в список «{{ listTo }}».',
  'ACTIVITIES.USER_ACTIVITIES.RESTORE_ENTRY':
    '{{ user }} восстановил(а) «{{ entry }}» в списке «{{ list }}» ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.DEFAULT':
    '{{ user }} изменил(а) поле «{{ element }}» элемента «{{ entry }}» в списке «{{ list }}» ({{ workspace }}) на {{ to }}.',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.DEFAULT_FROM':
    '{{ user }} изменил(а) поле «{{ element }}» элемента «{{ entry }}» в списке «{{ list }}» ({{ workspace }}) с {{ from }} на {{ to }}.',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.CLEAR':
    '{{ user }} очистил(а) поле «{{ element }}» элемента «{{ entry }}» в списке «{{ list }}» ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.CHECK':
    '{{ user }} поставил(а) флажок «{{ element }}» элемента «{{ entry }}» в списке «{{ list }}» ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.UNCHECK':
    '{{ user }} снял(а) флажок «{{ element }}» элемента «{{ entry }}» в списке «{{ list }}» ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.ELEMENT_ONLY':
    '{{ user }} изменил(а) поле «{{ element }}» элемента «{{ entry }}» в списке «{{ list }}» ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.BULK.ADD':
    '{{ user }} добавил(а) {{ added }} в поле «{{ element }}» элемента «{{ entry }}» в списке «{{ list }}» ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.BULK.REMOVE':
    '{{ user }} удалил(а) {{ removed }} из поля «{{ element }}» элемента «{{ entry }}» в списке «{{ list }}» ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.BULK.SET':
    '{{ user }} изменил(а) поле «{{ element }}» элемента «{{ entry }}» в списке «{{ list }}» ({{ workspace }}) на {{ added }}.',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.BULK.REPLACE':
    '{{ user }} заменил(а) {{ removed }} на {{ added }} в поле «{{ element }}» элемента «{{ entry }}» в списке «{{ list }}» ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.CREATE_CHECKLIST':
    '{{ user }} добавил(а) чек-лист в «{{ entry }}» в списке «{{ list }}» ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.DELETE_CHECKLIST':
    '{{ user }} удалил(а) чек-лист {{ removed }} элемента «{{ entry }}» в списке «{{ list }}» ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.UPDATE_CHECKLISTS':
    '{{ user }} изменил(а) чек-листы элемента «{{ entry }}» в списке «{{ list }}» ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_DONE':
    '{{ user }} завершил(а) «{{ entry }}» в списке «{{ list }}» ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_NOT_DONE':
    '{{ user }} снова открыл(а) «{{ entry }}» в списке «{{ list }}» ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRIES_BULK':
    "{{ user }} изменил(а) {{ entryNamePlural === 'задача' ? 'задачу' : entryNamePlural === 'задачи' ? 'задачи' : '«' + entryNamePlural + '»' }} ({{ count }}) в списке «{{ list }}».",
  'ACTIVITIES.USER_ACTIVITIES.COPY_ENTRIES_BULK':
    "{{ user }} скопировал(а) {{ entryNamePlural === 'задача' ? 'задачу' : entryNamePlural === 'задачи' ? 'задачи' : '«' + entryNamePlural + '»' }} ({{ count }}) в списке «{{ list }}».",
  'ACTIVITIES.USER_ACTIVITIES.IMPORT_ENTRIES_BULK':
    "{{ user }} импортировал(а) {{ entryNamePlural === 'задача' ? 'задачу' : entryNamePlural === 'задачи' ? 'задачи' : '«' + entryNamePlural + '»' }} ({{ count }}) в список «{{ list }}».",
  'ACTIVITIES.USER_ACTIVITIES.CREATE_LIST': '{{ user }} создал(а) коллекцию «{{ list }}».',
  'ACTIVITIES.USER_ACTIVITIES.RENAME_LIST':
    '{{ user }} переименовал(а) коллекцию «{{ list }}»: было {{ from }}, стало {{ to }}.',
  'ACTIVITIES.USER_ACTIVITIES.DEPRECATE_LIST': '{{ user }} архивировал(а) коллекцию «{{ list }}».',
  'ACTIVITIES.USER_ACTIVITIES.RESTORE_LIST': '{{ user }} восстановил(а) коллекцию «{{ list }}».',
  'ACTIVITIES.USER_ACTIVITIES.DELETE_LIST': '{{ user }} удалил(а) коллекцию «{{ list }}».',
  'ACTIVITIES.USER_ACTIVITIES.CREATE_WORKSPACE': '{{ user }} создал(а) пространство «{{ workspace }}»',
  'ACTIVITIES.USER_ACTIVITIES.RENAME_WORKSPACE':
    '{{ user }} переименовал(а) пространство «{{ workspace }}»: было {{ from }}, стало {{ to }}.',
  'ACTIVITIES.USER_ACTIVITIES.DEPRECATE_WORKSPACE': '{{ user }} удалил(а) пространство «{{ workspace }}».',
  'ACTIVITIES.USER_ACTIVITIES.RESTORE_WORKSPACE': '{{ user }} восстановил(а) пространство «{{ workspace }}».',
  'ACTIVITIES.USER_ACTIVITIES.RENAME_ELEMENT':
    '{{ user }} переименовал(а) в списке «{{ list }}» поле {{ from }} в {{ to }}.',
  'ACTIVITIES.USER_ACTIVITIES.CHANGE_ELEMENTCATEGORY':
    '{{ user }} преобразовал(а) в списке «{{ list }}» поле {{ element }}: было {{ from }}, стало {{ to }}.',
  'ACTIVITIES.USER_ACTIVITIES.CREATE_ELEMENT': '{{ user }} создал(а) в списке «{{ list }}» поле {{ element }}.',
  'ACTIVITIES.USER_ACTIVITIES.DEPRECATE_ELEMENT': '{{ user }} удалил(а) в списке «{{ list }}» поле {{ element }}.',
  'ACTIVITIES.USER_ACTIVITIES.RESTORE_ELEMENT': '{{ user }} восстановил(а) в списке «{{ list }}» поле {{ element }}.',
  'ACTIVITIES.USER_ACTIVITIES.ALL_DEPENDENCIES_OF_ENTRY_ARE_DONE':
    '{{ user }} завершил(а) последнюю зависимость. Теперь можно начать «{{ entry }}» в списке «{{ list }}» ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.PUBLISHED_LIST': '{{ user }} опубликовал(а) коллекцию «{{ list }}».',
  'ACTIVITIES.USER_ACTIVITIES.UNPUBLISHED_LIST': '{{ user }} снял(а) коллекцию «{{ list }}» с публикации.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.UNKNOWN': 'Неизвестное событие: {{ from }}',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.ADDED_USER_TO_ORGANIZATION': '{{ from }} добавил(а) пользователя {{ user }}.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.ADDED_GROUP_TO_ORGANIZATION': '{{ from }} добавил(а) группу {{ group }}.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.ADDED_USER_TO_GROUP':
    '{{ from }} добавил(а) пользователя {{ user }} в группу {{ group }}.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.ADDED_SUBGROUP_TO_GROUP':
    '{{ from }} добавил(а) подгруппу {{ subgroup }} в группу {{ group }}.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.REMOVED_USER_FROM_ORGANIZATION': '{{ from }} удалил(а) пользователя {{ user }}.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.REMOVED_GROUP_FROM_ORGANIZATION': '{{ from }} удалил(а) группу {{ group }}.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.REMOVED_USER_FROM_GROUP':
    '{{ from }} удалил(а) пользователя {{ user }} из группы {{ group }}.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.REMOVED_SUBGROUP_FROM_GROUP':
    '{{ from }} удалил(а) подгруппу {{ subgroup }} из группы {{ group }}.',
  MANAGE_SUBSCRIPTIONS: 'Управление подписками',
  NO_SUBSCRIPTIONS_PLACEHOLDER: 'Нет подписок',
};
