/*
 * Supplies the Russian wording shown when a change could not be stored or an action failed. The
 * STORE keys name the operation and the object concerned, while the ACTION_FAILED_DIALOG keys give
 * headings and reasons such as missing rights, no connection or an unknown outcome. Several
 * operations have a GENERIC variant without placeholders, which reads correctly when no display
 * name is at hand. The object is typed against the English texts, so keys are shared between the
 * languages and only the values differ.
 */
import type { Translated } from '../../Translation';
import type { failedActionTexts as english } from '../../later/failedActionTexts';

/**
 * Names are placed in quotes after a declined noun (задачу «…», список «…»), so the inserted text
 * never needs inflecting; the role message puts the user after a colon for the same reason. The
 * two UPDATE_ENTRY_FAILED texts test displayString themselves: 'Отчет' yields изменить "Отчет",
 * while an empty or absent name yields "одну из Ваших задач". In them \" is a TypeScript escape,
 * so the template receives a plain double quote inside single quotes; dropping the backslash would
 * end the string early. OUTCOME_UNKNOWN promises that a retry does nothing twice, so it fits only
 * actions that can be repeated without a second effect.
 */
export const failedActionTexts: Translated<typeof english> = {
  'STORE.UNSTORED_CHANGES.TITLE': 'Не закрывайте это окно',
  'STORE.UNSTORED_CHANGES.MESSAGE':
    'Последние изменения есть только в этом окне, пока они не попадут на сервер или на этом устройстве не появится место.',
  'STORE.USER_NOT_CACHED': 'Пользователь не сохранен на устройстве',
  'STORE.ERROR_MESSAGES.CREATE_LIST_FAILED': 'Не удалось создать список «{{ list }}».',
  'STORE.ERROR_MESSAGES.CREATE_ENTRY_FAILED': 'Не удалось создать задачу «{{ displayString }}».',
  'STORE.ERROR_MESSAGES.CREATE_ENTRY_EXISTS':
    'Не удалось создать задачу «{{ displayString }}».\nПохоже, такая задача уже есть. Чтобы найти ее, отмените это действие и обновите страницу.',
  'STORE.ERROR_MESSAGES.UPDATE_ENTRY_FAILED':
    "К сожалению, не удалось изменить {{ displayString ? '\"' + displayString + '\"' : 'одну из Ваших задач' }}.",
  'STORE.ERROR_MESSAGES.UPDATE_ENTRY_FAILED_WITH_VALUE':
    "К сожалению, не удалось изменить {{ displayString ? '\"' + displayString + '\"' : 'одну из Ваших задач' }}. Не сохранилось следующее значение: {{ value }}.",
  'STORE.ERROR_MESSAGES.DELETE_ENTRY_FAILED': 'Не удалось удалить задачу «{{ displayString }}».',
  'STORE.ERROR_MESSAGES.DELETE_ENTRY_FAILED_GENERIC': 'При удалении задачи произошла ошибка.',
  'STORE.ERROR_MESSAGES.DEPRECATE_ENTRY_FAILED_GENERIC': 'При архивировании задачи произошла ошибка.',
  'STORE.ERROR_MESSAGES.DEPRECATE_ENTRY_FAILED': 'Не удалось архивировать задачу «{{ displayString }}».',
  'STORE.ERROR_MESSAGES.REORDER_ENTRIES_FAILED_GENERIC': 'При изменении порядка задач произошла ошибка.',
  'STORE.ERROR_MESSAGES.REORDER_ENTRIES_FAILED': 'К сожалению, не удалось переставить задачу «{{ displayString }}».',
  'STORE.ERROR_MESSAGES.WORKSPACE_CREATION_FAILED': 'Не удалось создать папку «{{ workspace }}»',
  'STORE.ERROR_MESSAGES.MOVE_LIST_TO_WORKSPACE_FAILED':
    'Не удалось переместить список «{{ list }}» в папку «{{ workspace }}».',
  'STORE.ERROR_MESSAGES.USER_UPDATE_FAILED': 'Не удалось обновить Ваш профиль.',
  'STORE.ERROR_MESSAGES.DEPRECATE_LIST_ENTRY_FILE_FAILED': 'Не удалось удалить файл «{{ file }}».',
  'STORE.ERROR_MESSAGES.CREATE_ENTRY_COMMENT_FAILED': 'Не удалось добавить комментарий «{{ message }}».',
  'STORE.ERROR_MESSAGES.CREATE_LIST_COMMENT_FAILED': 'Не удалось добавить комментарий «{{ message }}».',
  'STORE.ERROR_MESSAGES.UPDATE_LIST_COMMENT_FAILED': 'Не удалось изменить комментарий на «{{ message }}».',
  'STORE.ERROR_MESSAGES.DEPRECATE_LIST_COMMENT_FAILED': 'Не удалось удалить комментарий «{{ message }}».',
  'STORE.ERROR_MESSAGES.CREATE_LIST_VIEW_FAILED': 'Не удалось создать вид «{{ name }}».',
  'STORE.ERROR_MESSAGES.UPDATE_LIST_VIEW_FAILED': 'Не удалось изменить вид «{{ name }}».',
  'STORE.ERROR_MESSAGES.REORDER_LIST_VIEW_FAILED': 'Не удалось переставить вид «{{ name }}».',
  'STORE.ERROR_MESSAGES.DEPRECATE_LIST_VIEW_FAILED': 'Не удалось удалить вид «{{ name }}».',
  'STORE.ERROR_MESSAGES.CREATE_LIST_FILTER_FAILED': 'Не удалось создать фильтр «{{ name }}».',
  'STORE.ERROR_MESSAGES.UPDATE_LIST_FILTER_FAILED': 'Не удалось изменить фильтр «{{ name }}».',
  'STORE.ERROR_MESSAGES.DEPRECATE_LIST_FILTER_FAILED': 'Не удалось удалить фильтр «{{ name }}».',
  'STORE.ERROR_MESSAGES.UPDATE_LIST_ELEMENT_FAILED': 'Не удалось изменить поле «{{ name }}».',
  'STORE.ERROR_MESSAGES.LIST_ELEMENT_DESCRIPTION_TOO_LONG':
    'Не удалось сохранить поле «{{ name }}»: слишком длинное описание «{{ description }}»',
  'STORE.ERROR_MESSAGES.UPDATE_MINDMAP_FAILED': 'Не удалось изменить карту мыслей.',
  'STORE.ERROR_MESSAGES.ACCEPT_TERMS_FAILED': 'Не удалось принять условия использования.',
  'STORE.ERROR_MESSAGES.ACCEPT_PRIVACY_POLICY_FAILED': 'Не удалось принять политику конфиденциальности.',
  'STORE.ERROR_MESSAGES.WORKSPACE_NOT_CREATED_YET': 'Пространство «{{ workspace }}» еще не создано.',
  'STORE.ERROR_MESSAGES.CREATE_EMAIL_FAILED': 'Не удалось добавить адрес эл. почты «{{ email }}».',
  'STORE.ERROR_MESSAGES.ASSIGN_ROLE_FAILED': 'Не удалось назначить роль: {{ user }}.',
  'ACTION_FAILED_DIALOG.SERVER_ERROR_HEADING': 'Сервер вернул следующую ошибку',
  'ACTION_FAILED_DIALOG.FEATURE_NOT_AVAILABLE_OFFLINE':
    'Без сети эта функция недоступна. Подключитесь к интернету и попробуйте еще раз.',
  'ACTION_FAILED_DIALOG.NOT_SAVED_IN_LIST': 'Эти изменения в списке «{{ list }}» не сохранены:',
  'ACTION_FAILED_DIALOG.LOST_WITH_BACKUP':
    'Сервер был восстановлен из резервной копии, в которой нет этой папки, списка, задачи, поля или метки.',
  'ACTION_FAILED_DIALOG.FORBIDDEN': 'Похоже, у Вас нет прав на это действие.',
  'ACTION_FAILED_DIALOG.NOT_SAVED': 'Не удалось сохранить это изменение.',
  'ACTION_FAILED_DIALOG.OUTCOME_UNKNOWN':
    'Пока неизвестно, выполнено ли это изменение. Можно смело повторить попытку: ничего не произойдет дважды.',
  'ACTION_FAILED_DIALOG.MAY_STILL_HAPPEN': 'Возможно, это изменение еще будет выполнено.',
  'ACTION_FAILED_DIALOG.HEADING.CONNECTION_LOST': 'Соединение потеряно',
  'ACTION_FAILED_DIALOG.HEADING.AN_ERROR_OCCURRED': 'Произошла ошибка',
};
