/*
 * Supplies the Korean wording for actions that could not be carried out or saved: the messages
 * that name what failed, and the headings and explanations of the dialog that reports it. The
 * table is plain data with no logic, and it reaches the rest of the program through the array in
 * ko/laterTexts.ts. The English table is brought in with `import type`, so it takes part in type
 * checking alone and leaves no import behind at run time. Its keys and placeholders are the
 * contract, and the Korean text on the right is what a translator may change.
 */
import type { Translated } from '../../Translation';
import type { failedActionTexts as english } from '../../later/failedActionTexts';

/**
 * Keys are flat strings whose dots are part of the name, not nesting. Placeholder names such as
 * `displayString` must stay untranslated, because values are matched by name. The two
 * UPDATE_ENTRY_FAILED texts hold a conditional expression, not just a name: with displayString
 * `Milk` the expression gives `"Milk"` in quotes, and with an empty one it gives 할 일 중 하나 (one of
 * the tasks). The escaped quotes belong to that expression. GENERIC variants name no task, so they
 * need no value. DEPRECATE is worded as archiving (보관) for tasks, but as deleting (삭제) for files,
 * comments, views and filters.
 */
export const failedActionTexts: Translated<typeof english> = {
  'STORE.UNSTORED_CHANGES.TITLE': '이 창을 닫지 마세요',
  'STORE.UNSTORED_CHANGES.MESSAGE':
    '최근에 변경한 내용은 서버에 저장되거나 이 기기에 저장 공간이 생길 때까지 이 창에만 있습니다.',
  'STORE.USER_NOT_CACHED': '캐시되지 않은 사용자',
  'STORE.ERROR_MESSAGES.CREATE_LIST_FAILED': '"{{ list }}" 목록을 만들 수 없습니다.',
  'STORE.ERROR_MESSAGES.CREATE_ENTRY_FAILED': '"{{ displayString }}" 할 일을 만들 수 없습니다.',
  'STORE.ERROR_MESSAGES.CREATE_ENTRY_EXISTS':
    '"{{ displayString }}" 할 일을 만들 수 없습니다.\n이미 존재하는 할 일인 것 같습니다. 확인하려면 이 작업을 취소하고 페이지를 새로고침해주세요.',
  'STORE.ERROR_MESSAGES.UPDATE_ENTRY_FAILED':
    "죄송합니다. {{ displayString ? '\"' + displayString + '\"' : '할 일 중 하나' }} 업데이트에 실패하였습니다.",
  'STORE.ERROR_MESSAGES.UPDATE_ENTRY_FAILED_WITH_VALUE':
    "죄송합니다. {{ displayString ? '\"' + displayString + '\"' : '할 일 중 하나' }} 업데이트에 실패하였습니다. 다음 값이 저장되지 않았습니다: {{ value }}.",
  'STORE.ERROR_MESSAGES.DELETE_ENTRY_FAILED': '"{{ displayString }}" 할 일을 삭제할 수 없습니다.',
  'STORE.ERROR_MESSAGES.DELETE_ENTRY_FAILED_GENERIC': '할 일을 삭제하던 중 오류가 발생하였습니다.',
  'STORE.ERROR_MESSAGES.DEPRECATE_ENTRY_FAILED_GENERIC': '할 일을 보관하던 중 오류가 발생하였습니다.',
  'STORE.ERROR_MESSAGES.DEPRECATE_ENTRY_FAILED': '"{{ displayString }}" 할 일을 보관할 수 없습니다.',
  'STORE.ERROR_MESSAGES.REORDER_ENTRIES_FAILED_GENERIC': '할 일의 순서를 변경하던 중 오류가 발생하였습니다.',
  'STORE.ERROR_MESSAGES.REORDER_ENTRIES_FAILED': '죄송합니다. "{{ displayString }}" 할 일의 순서를 변경할 수 없습니다.',
  'STORE.ERROR_MESSAGES.WORKSPACE_CREATION_FAILED': '"{{ workspace }}" 폴더를 만들 수 없습니다',
  'STORE.ERROR_MESSAGES.MOVE_LIST_TO_WORKSPACE_FAILED':
    '"{{ list }}" 목록을 "{{ workspace }}" 폴더로 이동할 수 없습니다.',
  'STORE.ERROR_MESSAGES.USER_UPDATE_FAILED': '프로필을 업데이트할 수 없습니다.',
  'STORE.ERROR_MESSAGES.DEPRECATE_LIST_ENTRY_FILE_FAILED': '"{{ file }}" 파일을 삭제할 수 없습니다.',
  'STORE.ERROR_MESSAGES.CREATE_ENTRY_COMMENT_FAILED': '"{{ message }}" 댓글을 작성할 수 없습니다.',
  'STORE.ERROR_MESSAGES.CREATE_LIST_COMMENT_FAILED': '"{{ message }}" 댓글을 작성할 수 없습니다.',
  'STORE.ERROR_MESSAGES.UPDATE_LIST_COMMENT_FAILED': '댓글을 "{{ message }}"(으)로 변경할 수 없습니다.',
  'STORE.ERROR_MESSAGES.DEPRECATE_LIST_COMMENT_FAILED': '"{{ message }}" 댓글을 삭제할 수 없습니다.',
  'STORE.ERROR_MESSAGES.CREATE_LIST_VIEW_FAILED': '"{{ name }}" 보기를 만들 수 없습니다.',
  'STORE.ERROR_MESSAGES.UPDATE_LIST_VIEW_FAILED': '"{{ name }}" 보기를 업데이트할 수 없습니다.',
  'STORE.ERROR_MESSAGES.REORDER_LIST_VIEW_FAILED': '"{{ name }}" 보기의 순서를 변경할 수 없습니다.',
  'STORE.ERROR_MESSAGES.DEPRECATE_LIST_VIEW_FAILED': '"{{ name }}" 보기를 삭제할 수 없습니다.',
  'STORE.ERROR_MESSAGES.CREATE_LIST_FILTER_FAILED': '"{{ name }}" 필터를 만들 수 없습니다.',
  'STORE.ERROR_MESSAGES.UPDATE_LIST_FILTER_FAILED': '"{{ name }}" 필터를 업데이트할 수 없습니다.',
  'STORE.ERROR_MESSAGES.DEPRECATE_LIST_FILTER_FAILED': '"{{ name }}" 필터를 삭제할 수 없습니다.',
  'STORE.ERROR_MESSAGES.UPDATE_LIST_ELEMENT_FAILED': '"{{ name }}" 필드를 업데이트할 수 없습니다.',
  'STORE.ERROR_MESSAGES.LIST_ELEMENT_DESCRIPTION_TOO_LONG':
    '설명이 너무 길어서 "{{ name }}" 필드를 저장할 수 없습니다: "{{ description }}"',
  'STORE.ERROR_MESSAGES.UPDATE_MINDMAP_FAILED': '마인드맵을 업데이트할 수 없습니다.',
  'STORE.ERROR_MESSAGES.ACCEPT_TERMS_FAILED': '약관에 동의하는 중 문제가 발생하였습니다.',
  'STORE.ERROR_MESSAGES.ACCEPT_PRIVACY_POLICY_FAILED': '개인정보 처리방침에 동의하는 중 문제가 발생하였습니다.',
  'STORE.ERROR_MESSAGES.WORKSPACE_NOT_CREATED_YET': '"{{ workspace }}" 워크스페이스가 아직 만들어지지 않았습니다.',
  'STORE.ERROR_MESSAGES.CREATE_EMAIL_FAILED': '"{{ email }}" 이메일 주소를 추가할 수 없습니다.',
  'STORE.ERROR_MESSAGES.ASSIGN_ROLE_FAILED': '"{{ user }}"님에게 역할을 지정할 수 없습니다.',
  'ACTION_FAILED_DIALOG.SERVER_ERROR_HEADING': '서버에서 다음 오류가 반환되었습니다',
  'ACTION_FAILED_DIALOG.FEATURE_NOT_AVAILABLE_OFFLINE':
    '이 기능은 오프라인에서 사용할 수 없습니다. 인터넷에 연결한 후 다시 시도해주세요.',
  'ACTION_FAILED_DIALOG.NOT_SAVED_IN_LIST': '"{{ list }}"에서 다음 변경 사항이 저장되지 않았습니다:',
  'ACTION_FAILED_DIALOG.LOST_WITH_BACKUP':
    '서버가 백업에서 복원되었으며, 그 백업에는 해당 폴더, 목록, 할 일, 필드 또는 라벨이 없습니다.',
  'ACTION_FAILED_DIALOG.FORBIDDEN': '이 작업을 수행할 권한이 없는 것 같습니다.',
  'ACTION_FAILED_DIALOG.NOT_SAVED': '이 변경 사항을 저장하지 못했습니다.',
  'ACTION_FAILED_DIALOG.OUTCOME_UNKNOWN':
    '이 변경이 적용되었는지 아직 알 수 없습니다. 다시 시도해도 같은 작업이 두 번 실행되지 않으니 안심하세요.',
  'ACTION_FAILED_DIALOG.MAY_STILL_HAPPEN': '이 변경은 나중에 적용될 수도 있습니다.',
  'ACTION_FAILED_DIALOG.HEADING.CONNECTION_LOST': '연결이 끊어졌습니다',
  'ACTION_FAILED_DIALOG.HEADING.AN_ERROR_OCCURRED': '오류가 발생하였습니다',
};
