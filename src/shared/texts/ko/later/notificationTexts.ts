/*
 * Holds the Korean wording for notifications and reminders: the sentences that tell what somebody
 * did, the labels of the notification popup and its settings, and the forms for creating, changing
 * and postponing reminders. Nothing is computed here; a caller picks a key and the placeholders
 * are filled in by name. That lets the Korean sentences put sender, collection, entry and field in
 * their own natural order without regard to the English one. The English table is imported as a
 * type alone, to check this one against it, and ko/laterTexts.ts collects the result with the
 * other tables.
 */
import type { Translated } from '../../Translation';
import type { notificationTexts as english } from '../../later/notificationTexts';

/**
 * Two syntaxes live side by side. Most texts use `{{ name }}`, while the two TOASTS texts with
 * `count` use ICU plural form; Korean has a single plural category, so `other` suffices, and count
 * 3 gives 알림이 3개 더 있습니다. The `_BULK_ONE` texts write 1개 out and take no count. Forms like 을(를) and
 * (으)로 stay because the right particle depends on the last sound of the inserted value. MOVE_ENTRY
 * names the target through `listTo`, MOVE_ENTRY_AWAY the source through `listFrom`. In FORMATED
 * texts number and unit touch on purpose: 3 and 일 give 3일 전에 알림.
 */
export const notificationTexts: Translated<typeof english> = {
  'NOTIFICATIONS.TEXTS.LIST_SHARE': '{{ sender }}님이 {{ list }} 목록을 공유하려고 합니다.',
  'NOTIFICATIONS.TEXTS.WORKSPACE_SHARE': '{{ sender }}님이 {{ workspace }} 폴더를 공유하려고 합니다!',
  'NOTIFICATIONS.TEXTS.PERSON_ADDED': '{{ sender }}님이 {{ entry }}의 {{ element }}에 나를 추가하였습니다.',
  'NOTIFICATIONS.TEXTS.MENTION': '{{ sender }}님이 댓글에서 나를 멘션하였습니다: {{ message }}.',
  'NOTIFICATIONS.TEXTS.MENTION_ENTRY': '{{ sender }}님이 {{ entry }}의 댓글에서 나를 멘션하였습니다: {{ message }}.',
  'NOTIFICATIONS.TEXTS.MENTION_ENTRY_LIST':
    '{{ sender }}님이 {{ list }} 컬렉션에 있는 {{ entry }}의 댓글에서 나를 멘션하였습니다: {{ message }}.',
  'NOTIFICATIONS.TEXTS.REMINDER_BODY_ONLY': '미리 알림: ',
  'NOTIFICATIONS.TEXTS.REMINDER': '{{ title }}: 마감은 {{ offset }}입니다.',
  'NOTIFICATIONS.TEXTS.REMINDER_OVERDUE': '{{ title }}: 마감은 {{ offset }}이었습니다.',
  'NOTIFICATIONS.TEXTS.REMINDER_CHECKED': '{{ title }}: 마감은 {{ offset }}입니다(이미 완료로 표시됨).',
  'NOTIFICATIONS.TEXTS.REMINDER_OVERDUE_CHECKED': '{{ title }}: 마감은 {{ offset }}이었습니다(이미 완료로 표시됨).',
  'NOTIFICATIONS.TEXTS.REMINDER_DUE_ON': '{{ title }}: 마감일은 {{ date }}입니다',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.DELETE_ENTRY': '{{ sender }}님이 {{ list }}에서 항목을 삭제하였습니다.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.COMMENT_ENTRY':
    '{{ sender }}님이 {{ list }} 컬렉션의 {{ entry }}에 댓글을 작성하였습니다: {{ message }}',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.COMMENT_LIST':
    '{{ sender }}님이 {{ list }} 컬렉션에 댓글을 작성하였습니다: {{ message }}',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.CREATE_ENTRY':
    '{{ sender }}님이 {{ list }} 컬렉션에 {{ entry }} 항목을 만들었습니다.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.DEPRECATE_ENTRY':
    '{{ sender }}님이 {{ list }} 컬렉션의 {{ entry }} 항목을 보관하였습니다.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.CREATE_LIST': '{{ sender }}님이 {{ list }} 컬렉션을 만들었습니다.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.DEPRECATE_LIST': '{{ sender }}님이 {{ list }} 컬렉션을 보관하였습니다.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.RESTORE_LIST': '{{ sender }}님이 {{ list }} 컬렉션을 복구하였습니다.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.RENAME_LIST': '{{ sender }}님이 {{ list }} 컬렉션의 이름을 변경하였습니다.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.MOVE_ENTRY':
    '{{ sender }}님이 {{ entry }} 항목을 {{ listTo }} 컬렉션으로 이동하였습니다.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.COPY_ENTRY':
    '{{ sender }}님이 {{ entry }} 항목을 {{ listTo }} 컬렉션으로 복사하였습니다.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.MOVE_ENTRY_AWAY':
    '{{ sender }}님이 {{ entry }} 항목을 {{ listFrom }} 컬렉션에서 다른 곳으로 이동하였습니다.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.RESTORE_ENTRY':
    '{{ sender }}님이 {{ list }} 컬렉션의 {{ entry }} 항목을 복구하였습니다.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.DEFAULT':
    '{{ sender }}님이 {{ list }} 컬렉션에서 {{ entry }}의 {{ element }} 필드를 {{ to }}(으)로 변경하였습니다.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.DEFAULT_FROM':
    '{{ sender }}님이 {{ list }} 컬렉션에서 {{ entry }}의 {{ element }} 필드를 {{ from }}에서 {{ to }}(으)로 변경하였습니다.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.CLEAR':
    '{{ sender }}님이 {{ list }} 컬렉션에서 {{ entry }}의 {{ element }} 값을 지웠습니다.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.CHECK':
    '{{ sender }}님이 {{ list }} 컬렉션에서 {{ entry }}의 {{ element }} 체크박스를 선택하였습니다.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.UNCHECK':
    '{{ sender }}님이 {{ list }} 컬렉션에서 {{ entry }}의 {{ element }} 체크박스를 선택 해제하였습니다.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.ELEMENT_ONLY':
    '{{ sender }}님이 {{ list }} 컬렉션에서 {{ entry }}의 {{ element }} 필드를 변경하였습니다.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.BULK.ADD':
    '{{ sender }}님이 {{ list }} 컬렉션에서 {{ entry }}의 {{ element }}에 {{ added }}을(를) 추가하였습니다.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.BULK.REMOVE':
    '{{ sender }}님이 {{ list }} 컬렉션에서 {{ entry }}의 {{ element }}에 있는 {{ removed }}을(를) 제거하였습니다.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.BULK.SET':
    '{{ sender }}님이 {{ list }} 컬렉션에서 {{ entry }}의 {{ element }} 필드를 {{ added }}(으)로 설정하였습니다.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.BULK.REPLACE':
    '{{ sender }}님이 {{ list }} 컬렉션에서 {{ entry }}의 {{ element }}에 있는 {{ removed }}을(를) {{ added }}(으)로 바꿨습니다.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.CREATE_CHECKLIST':
    '{{ sender }}님이 {{ list }}의 {{ entry }}에 체크리스트를 추가하였습니다.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.DELETE_CHECKLIST':
    '{{ sender }}님이 {{ list }}의 {{ entry }}에서 {{ removed }} 체크리스트를 삭제하였습니다.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.UPDATE_CHECKLISTS':
    '{{ sender }}님이 {{ list }}에서 {{ entry }}의 체크리스트를 변경하였습니다.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.MARKED_AS_DONE':
    '{{ sender }}님이 {{ list }}의 {{ entry }} 항목을 완료로 표시하였습니다.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.MARKED_AS_NOT_DONE':
    '{{ sender }}님이 {{ list }}의 {{ entry }} 항목을 미완료로 표시하였습니다.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRIES_BULK':
    '{{ sender }}님이 {{ list }} 컬렉션에서 항목 {{ count }}개를 변경하였습니다.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.COPY_ENTRIES_BULK':
    '{{ sender }}님이 {{ list }} 컬렉션에서 항목 {{ count }}개를 복사하였습니다.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.IMPORT_ENTRIES_BULK':
    '{{ sender }}님이 {{ list }} 컬렉션에 항목 {{ count }}개를 가져왔습니다.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRIES_BULK_ONE':
    '{{ sender }}님이 {{ list }} 컬렉션에서 항목 1개를 변경하였습니다.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.COPY_ENTRIES_BULK_ONE':
    '{{ sender }}님이 {{ list }} 컬렉션에서 항목 1개를 복사하였습니다.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.IMPORT_ENTRIES_BULK_ONE':
    '{{ sender }}님이 {{ list }} 컬렉션에 항목 1개를 가져왔습니다.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.INVALID_NOTIFICATION': '이 알림의 데이터를 가져올 수 없습니다.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.RENAME_ELEMENT':
    '{{ sender }}님이 {{ list }} 컬렉션에서 {{ from }} 필드의 이름을 {{ to }}(으)로 변경하였습니다.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.CHANGE_ELEMENTCATEGORY':
    '{{ sender }}님이 {{ list }} 컬렉션에서 {{ element }} 필드를 {{ from }}에서 {{ to }}(으)로 변환하였습니다.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.CREATE_ELEMENT':
    '{{ sender }}님이 {{ list }} 컬렉션에 {{ element }} 필드를 만들었습니다.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.DEPRECATE_ELEMENT':
    '{{ sender }}님이 {{ list }} 컬렉션에서 {{ element }} 필드를 삭제하였습니다.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.ALL_DEPENDENCIES_OF_ENTRY_ARE_DONE':
    '{{ sender }}님이 마지막 종속성을 완료로 표시하였습니다. 이제 {{ entry }} 항목을 시작할 수 있습니다.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.RESTORE_ELEMENT':
    '{{ sender }}님이 {{ list }} 컬렉션에서 {{ element }} 필드를 복구하였습니다.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.PUBLISHED_LIST': '{{ sender }}님이 {{ list }} 컬렉션을 게시하였습니다.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UNPUBLISHED_LIST': '{{ sender }}님이 {{ list }} 컬렉션의 게시를 취소하였습니다.',
  'NOTIFICATIONS.POPUP.HEADER': '알림',
  'NOTIFICATIONS.POPUP.HEADER_UNREAD': '읽지 않은 알림',
  'NOTIFICATIONS.POPUP.HEADER_ALL_LISTS': '모든 컬렉션',
  'NOTIFICATIONS.POPUP.HEADER_CURRENT_LIST': '현재 컬렉션',
  'NOTIFICATIONS.POPUP.HEADER_SELECT_STATUS': '상태',
  'NOTIFICATIONS.POPUP.STATE_READ': '읽음',
  'NOTIFICATIONS.POPUP.STATE_UNREAD': '읽지 않음',
  'NOTIFICATIONS.POPUP.LOAD_MORE': '더 보기...',
  'NOTIFICATIONS.POPUP.NO_NOTIFICATIONS': '아직 알림이 없습니다.',
  'NOTIFICATIONS.POPUP.NO_LIST_NOTIFICATIONS': '이 컬렉션의 알림이 아직 없습니다.',
  'NOTIFICATIONS.POPUP.NO_UNREAD_NOTIFICATIONS': '읽지 않은 알림이 없습니다.',
  'NOTIFICATIONS.POPUP.NO_UNREAD_LIST_NOTIFICATIONS': '이 컬렉션의 읽지 않은 알림이 없습니다.',
  'NOTIFICATIONS.POPUP.MARK_AS_READ': '읽음으로 표시',
  'NOTIFICATIONS.POPUP.MARK_ALL_READ': '모두 읽음으로 표시',
  'NOTIFICATIONS.POPUP.SETTINGS': '설정',
  'NOTIFICATIONS.TOASTS.MORE': '{ count, plural, other {알림이 #개 더 있습니다} }',
  'NOTIFICATIONS.TOASTS.MARK_MORE_AS_READ': '{ count, plural, other {이 알림들을 읽음으로 표시} }',
  'NOTIFICATIONS.SETTINGS.RESTORE_DEFAULTS': '기본값 복원',
  'NOTIFICATIONS.SETTINGS.TRIGGERS.GENERAL': '일반',
  'NOTIFICATIONS.SETTINGS.TRIGGERS.ACTIVITIES': '활동',
  'NOTIFICATIONS.SETTINGS.TRIGGERS.COMMENTS': '댓글',
  'NOTIFICATIONS.SETTINGS.TRIGGERS.REMINDERS': '미리 알림',
  'NOTIFICATIONS.SETTINGS.TRIGGERS.MENTIONS': '@멘션',
  'NOTIFICATIONS.SETTINGS.TYPES.EMAIL': '이메일',
  'NOTIFICATIONS.SETTINGS.TYPES.TOAST': '팝업',
  'NOTIFICATIONS.SETTINGS.TYPES.NOTIFICATION': '알림',
  'NOTIFICATIONS.SETTINGS.TYPES.DESKTOP_NOTIFICATION': '데스크톱',
  'NOTIFICATIONS.SETTINGS.TYPES.PUSH_NOTIFICATION': '모바일',
  'NOTIFICATIONS.SETTINGS.PUSH_NOTIFICATION_NOT_SUPPORTED': '이 기기에서는 알림을 사용할 수 없습니다.',
  'NOTIFICATIONS.SETTINGS.PUSH_NOTIFICATION_DISABLED': '알림이 꺼져 있습니다.',
  'NOTIFICATIONS.SETTINGS.PUSH_NOTIFICATION_DISABLED_HELP': '시스템 설정에서 알림을 켜주세요.',
  'REMINDERS.REMINDER': '미리 알림',
  'REMINDERS.REMINDERS': '미리 알림',
  'REMINDERS.CHECKING_REMINDERS': '미리 알림 확인 중...',
  'REMINDERS.MARK_AS_DONE': '완료로 표시',
  'REMINDERS.MARK_ALL_AS_DONE': '모두 완료로 표시',
  'REMINDERS.LOAD_MORE': '더 보기',
  'REMINDERS.SLEEP': '다시 알림',
  'REMINDERS.IGNORE': '무시',
  'REMINDERS.THERE_IS_ONE_MORE_REMINDER': '미리 알림이 1개 더 있습니다.',
  'REMINDERS.THERE_ARE_MORE_REMINDERS': '미리 알림이 {{ count }}개 더 있습니다',
  'REMINDERS.REMIND_ME_ON': '알림 날짜',
  'REMINDERS.OFFSET_CONTROL.REMIND_ME': '알림 시점',
  'REMINDERS.OFFSET_CONTROL.NUMBER_PLACEHOLDER': '숫자를 입력하세요...',
  'REMINDERS.OFFSET_CONTROL.UNIT_PLACEHOLDER': '단위',
  'REMINDERS.OFFSET_CONTROL.IN_ADVANCE': '전',
  'REMINDERS.OFFSET_CONTROL.LATER': '후',
  'REMINDERS.OFFSET_CONTROL.MIN_NUMBER_ERROR': '0보다 큰 숫자를 입력해주세요',
  'REMINDERS.REMINDER_MODAL.ADD_PERSONAL_REMINDER': '개인 미리 알림 추가',
  'REMINDERS.REMINDER_MODAL.CHANGE_PERSONAL_REMINDER': '개인 미리 알림 변경',
  'REMINDERS.REMINDER_MODAL.DEFAULT_IS_SET': '기본값: {{ offset }}',
  'REMINDERS.REMINDER_MODAL.POSTPONED_IGNORED': '무시됨',
  'REMINDERS.REMINDER_MODAL.POSTPONED_TO': '{{ date }}까지 연기됨',
  'REMINDERS.REMINDER_MODAL.DELETE_ERROR': '미리 알림을 삭제할 수 없습니다. 다시 시도해주세요.',
  'REMINDERS.REMINDER_MODAL.SAVE_ERROR': '미리 알림을 저장할 수 없습니다. 다시 시도해주세요.',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.ADD_DEFAULT_REMINDER': '기본 미리 알림 추가',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.CHANGE_DEFAULT_REMINDER': '기본 미리 알림 변경',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.ADD_DEFAULT_REMINDER_INFO':
    '이 날짜 필드에 기본 미리 알림을 추가합니다. 모든 새 항목에 이 미리 알림이 설정됩니다.',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.CHANGE_DEFAULT_REMINDER_INFO':
    '이 날짜 필드의 기본 미리 알림을 변경합니다. 모든 새 항목에 이 미리 알림이 설정됩니다.',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.ADD_REMINDER_FOR_EXISTING': '기존 항목에도 이 미리 알림을 추가합니다.',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.DELETE_ERROR': '기본 미리 알림을 삭제할 수 없습니다. 다시 시도해주세요.',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.SAVE_ERROR': '기본 미리 알림을 저장할 수 없습니다. 다시 시도해주세요.',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.DELETE_CONFIRMATION_TITLE': '기본 미리 알림 삭제',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.DELETE_CONFIRMATION_MESSAGE': '이 기본 미리 알림을 삭제하시겠습니까?',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.DELETE_EXISTING_TITLE': '기존 미리 알림 삭제',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.DELETE_EXISTING_MESSAGE': '이 필드의 기존 미리 알림을 모두 삭제하시겠습니까?',
  'REMINDERS.FORMATED.IGNORED': '무시됨',
  'REMINDERS.FORMATED.POSTPONED': '{{ day }} {{ time }}까지 연기됨',
  'REMINDERS.FORMATED.ALARM_DATE': '{{ day }} {{ time }}',
  'REMINDERS.FORMATED.REMIND_ME_IN_ADVANCE': '{{ number }}{{ unit }} 전에 알림',
  'REMINDERS.FORMATED.REMIND_ME_LATER': '{{ number }}{{ unit }} 후에 알림',
  'REMINDERS.FORMATED.REMINDER_TEMPLATE_IN_ADVANCE': '기본 미리 알림: {{ number }}{{ unit }} 전',
  'REMINDERS.FORMATED.REMINDER_TEMPLATE_LATER': '기본 미리 알림: {{ number }}{{ unit }} 후',
};
