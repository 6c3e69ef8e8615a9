/*
 * Supplies the Korean wording for subscriptions, comments and the activity history. Most of it is
 * sentence templates grouped by where an activity is displayed: on one entry, in a list, in a
 * workspace, for a user or for an organization. The same event recurs across the first four groups
 * with more context as the scope widens: the entry group says "this" entry, the list group names
 * the entry, the workspace group adds the list, and many user templates add the workspace in
 * parentheses. The English object serves only as a type, and the placeholders are left for a
 * consumer to fill.
 */
import type { Translated } from '../../Translation';
import type { activityTexts as english } from '../../later/activityTexts';

/**
 * Placeholder roles vary by group. In ORGANIZATION_ACTIVITIES {{ from }} is the person acting and
 * {{ user }} the person affected; elsewhere {{ user }} acts and {{ from }} is an old value or
 * name. Paired particles such as 을(를) and (으)로 stay because the right form depends on the final
 * sound of the inserted value. For user A, entry B, element C, from D and to E, the list
 * DEFAULT_FROM gives "A님이 B의 C 필드를 D에서 E(으)로 변경하였습니다." DEPRECATE reads as archived for entries and
 * lists, but as deleted for elements and workspaces, so wording cannot be copied between them by
 * key name.
 */
export const activityTexts: Translated<typeof english> = {
  LIST_SUBSCRIPTION_EXPLANATION: '구독 중인 할 일이 변경되면 알림을 받습니다.',
  AUTOMATICALLY_ASSIGN_ME_TO_ITEMS_WHEN_ASSIGNED: '나에게 할당된 할 일을 자동으로 구독',
  'LIST_UNSUBSCRIBE_DROPDOWN.TEXT': '언제든지 다시 구독할 수 있습니다. 그때까지는 이 목록의 변경 알림을 받지 않습니다.',
  'LIST_UNSUBSCRIBE_DROPDOWN.IS_SUBSCRIBED': '이 목록을 구독하고 있습니다.',
  'LIST_ENTRY_UNSUBSCRIBE_DROPDOWN.IS_SUBSCRIBED': '이 할 일을 구독하고 있습니다.',
  'LIST_UNSUBSCRIBE_DROPDOWN.HEADING': '구독을 취소하시겠습니까?',
  SUBSCRIPTIONS: '구독',
  'FILTER_UNSUBSCRIBE_DROPDOWN.TEXT':
    '언제든지 다시 구독할 수 있습니다. 그때까지는 이 필터와 일치하는 항목의 변경 알림을 받지 않습니다.',
  'ACTIVITIES.ACTIVITY': '활동',
  'ACTIVITIES.ACTIVITIES': '활동',
  'ACTIVITIES.CONTENT_PLACEHOLDER': '댓글을 작성하고 @로 팀 멤버를 멘션하세요',
  'ACTIVITIES.COMMENT': '댓글',
  'ACTIVITIES.COMMENTS': '댓글',
  'ACTIVITIES.CHANGES': '변경 내용',
  'ACTIVITIES.CHANGES_NEED_CONNECTION': '변경 내용은 다시 온라인 상태가 되면 표시됩니다.',
  'ACTIVITIES.ADD_COMMENT': '댓글 추가...',
  'ACTIVITIES.MENTION_USER': '멤버 멘션',
  'ACTIVITIES.LOAD_MORE_ACTIVITIES': '활동 더 보기',
  'ACTIVITIES.REPLY_TO_COMMENT': '댓글에 답글 달기',
  'ACTIVITIES.REPLY_TO_COMMENT_PLACEHOLDER': '답글...',
  'ACTIVITIES.REPLY': '답글',
  'ACTIVITIES.EDIT': '편집',
  'ACTIVITIES.DELETE': '삭제',
  'ACTIVITIES.COMMENT_ON_ACTIVITY': '이 활동에 댓글 달기',
  'ACTIVITIES.COMMENT_ON_ACTIVITY_PLACEHOLDER': '댓글...',
  'ACTIVITIES.DELETE_COMMENT_CONFIRMATION.TITLE': '이 댓글을 삭제하시겠습니까?',
  'ACTIVITIES.DELETE_COMMENT_CONFIRMATION.TEXT': '이 작업은 되돌릴 수 없습니다.',
  'ACTIVITIES.ENTRY_ACTIVITIES.CREATE_ENTRY': '{{ user }}님이 이 {{ entryName }} 항목을 만들었습니다.',
  'ACTIVITIES.ENTRY_ACTIVITIES.DEPRECATE_ENTRY': '{{ user }}님이 이 {{ entryName }} 항목을 보관하였습니다.',
  'ACTIVITIES.ENTRY_ACTIVITIES.MOVE_ENTRY':
    '{{ user }}님이 {{ listFrom }}에서 이 {{ entryName }} 항목을 이동하였습니다.',
  'ACTIVITIES.ENTRY_ACTIVITIES.COPY_ENTRY':
    '{{ user }}님이 {{ listFrom }}에서 이 {{ entryName }} 항목을 복사하였습니다.',
  'ACTIVITIES.ENTRY_ACTIVITIES.MOVE_ENTRY_AWAY':
    '{{ user }}님이 이 {{ entryName }} 항목을 {{ listTo }}(으)로 이동하였습니다.',
  'ACTIVITIES.ENTRY_ACTIVITIES.RESTORE_ENTRY': '{{ user }}님이 이 {{ entryName }} 항목을 복구하였습니다.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.DEFAULT':
    '{{ user }}님이 {{ element }} 필드를 {{ to }}(으)로 변경하였습니다.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.DEFAULT_FROM':
    '{{ user }}님이 {{ element }} 필드를 {{ from }}에서 {{ to }}(으)로 변경하였습니다.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.CLEAR': '{{ user }}님이 {{ element }}의 값을 지웠습니다.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.CHECK': '{{ user }}님이 {{ element }} 체크박스를 선택하였습니다.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.UNCHECK': '{{ user }}님이 {{ element }} 체크박스를 선택 해제하였습니다.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.ELEMENT_ONLY': '{{ user }}님이 {{ element }} 필드를 변경하였습니다.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.BULK.ADD':
    '{{ user }}님이 {{ element }}에 {{ added }}을(를) 추가하였습니다.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.BULK.REMOVE':
    '{{ user }}님이 {{ element }}에서 {{ removed }}을(를) 제거하였습니다.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.BULK.SET':
    '{{ user }}님이 {{ element }} 필드를 {{ added }}(으)로 설정하였습니다.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.BULK.REPLACE':
    '{{ user }}님이 {{ element }}의 {{ removed }}을(를) {{ added }}(으)로 바꿨습니다.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.CREATE_CHECKLIST': '{{ user }}님이 체크리스트를 추가하였습니다.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.DELETE_CHECKLIST':
    '{{ user }}님이 {{ removed }} 체크리스트를 삭제하였습니다.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.UPDATE_CHECKLISTS': '{{ user }}님이 체크리스트를 변경하였습니다.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_DONE':
    '{{ user }}님이 이 {{ entryName }} 항목을 완료로 표시하였습니다.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_NOT_DONE':
    '{{ user }}님이 이 {{ entryName }} 항목을 미완료로 표시하였습니다.',
  'ACTIVITIES.ENTRY_ACTIVITIES.ALL_DEPENDENCIES_OF_ENTRY_ARE_DONE':
    '{{ user }}님이 마지막 종속성을 완료로 표시하였습니다. 이제 이 {{ entryName }} 항목을 시작할 수 있습니다.',
  'ACTIVITIES.LIST_ACTIVITIES.CREATE_ENTRY': '{{ user }}님이 {{ entry }} 항목을 만들었습니다.',
  'ACTIVITIES.LIST_ACTIVITIES.DELETE_ENTRY': '{{ user }}님이 {{ list }}에서 항목을 삭제하였습니다.',
  'ACTIVITIES.LIST_ACTIVITIES.DEPRECATE_ENTRY': '{{ user }}님이 {{ entry }} 항목을 보관하였습니다.',
  'ACTIVITIES.LIST_ACTIVITIES.MOVE_ENTRY': '{{ user }}님이 {{ listFrom }}에서 {{ entry }} 항목을 이동하였습니다.',
  'ACTIVITIES.LIST_ACTIVITIES.COPY_ENTRY': '{{ user }}님이 {{ listFrom }}에서 {{ entry }} 항목을 복사하였습니다.',
  'ACTIVITIES.LIST_ACTIVITIES.MOVE_ENTRY_AWAY': '{{ user }}님이 {{ entry }} 항목을 {{ listTo }}(으)로 이동하였습니다.',
  'ACTIVITIES.LIST_ACTIVITIES.RESTORE_ENTRY': '{{ user }}님이 {{ entry }} 항목을 복구하였습니다.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.DEFAULT':
    '{{ user }}님이 {{ entry }}의 {{ element }} 필드를 {{ to }}(으)로 변경하였습니다.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.DEFAULT_FROM':
    '{{ user }}님이 {{ entry }}의 {{ element }} 필드를 {{ from }}에서 {{ to }}(으)로 변경하였습니다.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.CLEAR': '{{ user }}님이 {{ entry }}의 {{ element }} 값을 지웠습니다.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.CHECK':
    '{{ user }}님이 {{ entry }}의 {{ element }} 체크박스를 선택하였습니다.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.UNCHECK':
    '{{ user }}님이 {{ entry }}의 {{ element }} 체크박스를 선택 해제하였습니다.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.ELEMENT_ONLY':
    '{{ user }}님이 {{ entry }}의 {{ element }} 필드를 변경하였습니다.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.BULK.ADD':
    '{{ user }}님이 {{ entry }}의 {{ element }}에 {{ added }}을(를) 추가하였습니다.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.BULK.REMOVE':
    '{{ user }}님이 {{ entry }}의 {{ element }}에서 {{ removed }}을(를) 제거하였습니다.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.BULK.SET':
    '{{ user }}님이 {{ entry }}의 {{ element }} 필드를 {{ added }}(으)로 설정하였습니다.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.BULK.REPLACE':
    '{{ user }}님이 {{ entry }}의 {{ element }}에 있는 {{ removed }}을(를) {{ added }}(으)로 바꿨습니다.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.CREATE_CHECKLIST':
    '{{ user }}님이 {{ entry }}에 체크리스트를 추가하였습니다.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.DELETE_CHECKLIST':
    '{{ user }}님이 {{ entry }}에서 {{ removed }} 체크리스트를 삭제하였습니다.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.UPDATE_CHECKLISTS':
    '{{ user }}님이 {{ entry }}의 체크리스트를 변경하였습니다.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_DONE': '{{ user }}님이 {{ entry }} 항목을 완료로 표시하였습니다.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_NOT_DONE':
    '{{ user }}님이 {{ entry }} 항목을 미완료로 표시하였습니다.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRIES_BULK':
    '{{ user }}님이 {{ entryNamePlural }} {{ count }}개를 변경하였습니다.',
  'ACTIVITIES.LIST_ACTIVITIES.COPY_ENTRIES_BULK':
    '{{ user }}님이 {{ entryNamePlural }} {{ count }}개를 복사하였습니다.',
  'ACTIVITIES.LIST_ACTIVITIES.IMPORT_ENTRIES_BULK':
    '{{ user }}님이 {{ entryNamePlural }} {{ count }}개를 가져왔습니다.',
  'ACTIVITIES.LIST_ACTIVITIES.RENAME_LIST':
    '{{ user }}님이 이 컬렉션의 이름을 {{ from }}에서 {{ to }}(으)로 변경하였습니다.',
  'ACTIVITIES.LIST_ACTIVITIES.CREATE_LIST': '{{ user }}님이 이 컬렉션을 만들었습니다.',
  'ACTIVITIES.LIST_ACTIVITIES.DEPRECATE_LIST': '{{ user }}님이 이 컬렉션을 보관하였습니다.',
  'ACTIVITIES.LIST_ACTIVITIES.RESTORE_LIST': '{{ user }}님이 이 컬렉션을 복구하였습니다.',
  'ACTIVITIES.LIST_ACTIVITIES.RENAME_ELEMENT': '{{ user }}님이 {{ from }} 필드의 이름을 {{ to }}(으)로 변경하였습니다.',
  'ACTIVITIES.LIST_ACTIVITIES.CHANGE_ELEMENTCATEGORY':
    '{{ user }}님이 {{ element }} 필드를 {{ from }}에서 {{ to }}(으)로 변환하였습니다.',
  'ACTIVITIES.LIST_ACTIVITIES.CREATE_ELEMENT': '{{ user }}님이 {{ element }} 필드를 만들었습니다.',
  'ACTIVITIES.LIST_ACTIVITIES.DEPRECATE_ELEMENT': '{{ user }}님이 {{ element }} 필드를 삭제하였습니다.',
  'ACTIVITIES.LIST_ACTIVITIES.ALL_DEPENDENCIES_OF_ENTRY_ARE_DONE':
    '{{ user }}님이 마지막 종속성을 완료로 표시하였습니다. 이제 {{ entry }} 항목을 시작할 수 있습니다.',
  'ACTIVITIES.LIST_ACTIVITIES.RESTORE_ELEMENT': '{{ user }}님이 {{ element }} 필드를 복구하였습니다.',
  'ACTIVITIES.LIST_ACTIVITIES.PUBLISHED_LIST': '{{ user }}님이 이 컬렉션을 게시하였습니다.',
  'ACTIVITIES.LIST_ACTIVITIES.UNPUBLISHED_LIST': '{{ user }}님이 이 컬렉션의 게시를 취소하였습니다.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.CREATE_ENTRY': '{{ user }}님이 {{ list }}에 {{ entry }} 항목을 만들었습니다.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.DEPRECATE_ENTRY': '{{ user }}님이 {{ list }}의 {{ entry }} 항목을 보관하였습니다.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.DELETE_ENTRY': '{{ user }}님이 {{ list }}에서 항목을 삭제하였습니다.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.MOVE_ENTRY': '{{ user }}님이 {{ listFrom }}에서 {{ entry }} 항목을 이동하였습니다.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.COPY_ENTRY': '{{ user }}님이 {{ listFrom }}에서 {{ entry }} 항목을 복사하였습니다.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.MOVE_ENTRY_AWAY':
    '{{ user }}님이 {{ entry }} 항목을 {{ listTo }}(으)로 이동하였습니다.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RESTORE_ENTRY': '{{ user }}님이 {{ list }}의 {{ entry }} 항목을 복구하였습니다.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.DEFAULT':
    '{{ user }}님이 {{ list }}에서 {{ entry }}의 {{ element }} 필드를 {{ to }}(으)로 변경하였습니다.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.DEFAULT_FROM':
    '{{ user }}님이 {{ list }}에서 {{ entry }}의 {{ element }} 필드를 {{ from }}에서 {{ to }}(으)로 변경하였습니다.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.CLEAR':
    '{{ user }}님이 {{ list }}에서 {{ entry }}의 {{ element }} 값을 지웠습니다.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.CHECK':
    '{{ user }}님이 {{ list }}에서 {{ entry }}의 {{ element }} 체크박스를 선택하였습니다.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.UNCHECK':
    '{{ user }}님이 {{ list }}에서 {{ entry }}의 {{ element }} 체크박스를 선택 해제하였습니다.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.ELEMENT_ONLY':
    '{{ user }}님이 {{ list }}에서 {{ entry }}의 {{ element }} 필드를 변경하였습니다.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.BULK.ADD':
    '{{ user }}님이 {{ list }}에서 {{ entry }}의 {{ element }}에 {{ added }}을(를) 추가하였습니다.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.BULK.REMOVE':
    '{{ user }}님이 {{ list }}에서 {{ entry }}의 {{ element }}에 있는 {{ removed }}을(를) 제거하였습니다.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.BULK.SET':
    '{{ user }}님이 {{ list }}에서 {{ entry }}의 {{ element }} 필드를 {{ added }}(으)로 설정하였습니다.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.BULK.REPLACE':
    '{{ user }}님이 {{ list }}에서 {{ entry }}의 {{ element }}에 있는 {{ removed }}을(를) {{ added }}(으)로 바꿨습니다.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.CREATE_CHECKLIST':
    '{{ user }}님이 {{ list }}의 {{ entry }}에 체크리스트를 추가하였습니다.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.DELETE_CHECKLIST':
    '{{ user }}님이 {{ list }}의 {{ entry }}에서 {{ removed }} 체크리스트를 삭제하였습니다.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.UPDATE_CHECKLISTS':
    '{{ user }}님이 {{ list }}에서 {{ entry }}의 체크리스트를 변경하였습니다.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_DONE':
    '{{ user }}님이 {{ list }}의 {{ entry }} 항목을 완료로 표시하였습니다.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_NOT_DONE':
    '{{ user }}님이 {{ list }}의 {{ entry }} 항목을 미완료로 표시하였습니다.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRIES_BULK':
    '{{ user }}님이 {{ list }}에서 {{ entryNamePlural }} {{ count }}개를 변경하였습니다.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.COPY_ENTRIES_BULK':
    '{{ user }}님이 {{ list }}에서 {{ entryNamePlural }} {{ count }}개를 복사하였습니다.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.IMPORT_ENTRIES_BULK':
    '{{ user }}님이 {{ list }}에 {{ entryNamePlural }} {{ count }}개를 가져왔습니다.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.CREATE_LIST': '{{ user }}님이 {{ list }} 컬렉션을 만들었습니다.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RENAME_LIST':
    '{{ user }}님이 {{ list }}의 이름을 {{ from }}에서 {{ to }}(으)로 변경하였습니다.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.DEPRECATE_LIST': '{{ user }}님이 {{ list }} 컬렉션을 보관하였습니다.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RESTORE_LIST': '{{ user }}님이 {{ list }} 컬렉션을 복구하였습니다.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.DELETE_LIST': '{{ user }}님이 {{ list }} 컬렉션을 삭제하였습니다.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.CREATE_WORKSPACE': '{{ user }}님이 이 워크스페이스를 만들었습니다',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RENAME_WORKSPACE':
    '{{ user }}님이 이 워크스페이스의 이름을 {{ from }}에서 {{ to }}(으)로 변경하였습니다.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.DEPRECATE_WORKSPACE': '{{ user }}님이 이 워크스페이스를 삭제하였습니다.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RESTORE_WORKSPACE': '{{ user }}님이 이 워크스페이스를 복구하였습니다.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RENAME_ELEMENT':
    '{{ user }}님이 {{ list }}에서 {{ from }} 필드의 이름을 {{ to }}(으)로 변경하였습니다.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.CHANGE_ELEMENTCATEGORY':
    '{{ user }}님이 {{ list }}에서 {{ element }} 필드를 {{ from }}에서 {{ to }}(으)로 변환하였습니다.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.CREATE_ELEMENT': '{{ user }}님이 {{ list }}에 {{ element }} 필드를 만들었습니다.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.DEPRECATE_ELEMENT':
    '{{ user }}님이 {{ list }}에서 {{ element }} 필드를 삭제하였습니다.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.ALL_DEPENDENCIES_OF_ENTRY_ARE_DONE':
    '{{ user }}님이 마지막 종속성을 완료로 표시하였습니다. 이제 {{ list }}의 {{ entry }} 항목을 시작할 수 있습니다.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RESTORE_ELEMENT':
    '{{ user }}님이 {{ list }}에서 {{ element }} 필드를 복구하였습니다.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.PUBLISHED_LIST': '{{ user }}님이 {{ list }} 컬렉션을 게시하였습니다.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UNPUBLISHED_LIST': '{{ user }}님이 {{ list }} 컬렉션의 게시를 취소하였습니다.',
  'ACTIVITIES.USER_ACTIVITIES.CREATE_ENTRY':
    '{{ user }}님이 {{ list }}({{ workspace }})에 {{ entry }} 항목을 만들었습니다.',
  'ACTIVITIES.USER_ACTIVITIES.DEPRECATE_ENTRY':
    '{{ user }}님이 {{ list }}({{ workspace }})의 {{ entry }} 항목을 보관하였습니다.',
  'ACTIVITIES.USER_ACTIVITIES.DELETE_ENTRY': '{{ user }}님이 {{ list }}({{ workspace }})에서 항목을 삭제하였습니다.',
  'ACTIVITIES.USER_ACTIVITIES.MOVE_ENTRY': '{{ user }}님이 {{ listFrom }}에서 {{ entry }} 항목을 이동하였습니다.',
  'ACTIVITIES.USER_ACTIVITIES.COPY_ENTRY': '{{ user }}님이 {{ listFrom }}에서 {{ entry }} 항목을 복사하였습니다.',
  'ACTIVITIES.USER_ACTIVITIES.MOVE_ENTRY_AWAY': '{{ user }}님이 {{ entry }} 항목을 {{ listTo }}(으)로 이동하였습니다.',
  'ACTIVITIES.USER_ACTIVITIES.RESTORE_ENTRY':
    '{{ user }}님이 {{ list }}({{ workspace }})의 {{ entry }} 항목을 복구하였습니다.',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.DEFAULT':
    '{{ user }}님이 {{ list }}({{ workspace }})에서 {{ entry }}의 {{ element }} 필드를 {{ to }}(으)로 변경하였습니다.',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.DEFAULT_FROM':
    '{{ user }}님이 {{ list }}({{ workspace }})에서 {{ entry }}의 {{ element }} 필드를 {{ from }}에서 {{ to }}(으)로 변경하였습니다.',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.CLEAR':
    '{{ user }}님이 {{ list }}({{ workspace }})에서 {{ entry }}의 {{ element }} 값을 지웠습니다.',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.CHECK':
    '{{ user }}님이 {{ list }}({{ workspace }})에서 {{ entry }}의 {{ element }} 체크박스를 선택하였습니다.',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.UNCHECK':
    '{{ user }}님이 {{ list }}({{ workspace }})에서 {{ entry }}의 {{ element }} 체크박스를 선택 해제하였습니다.',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.ELEMENT_ONLY':
    '{{ user }}님이 {{ list }}({{ workspace }})에서 {{ entry }}의 {{ element }} 필드를 변경하였습니다.',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.BULK.ADD':
    '{{ user }}님이 {{ list }}({{ workspace }})에서 {{ entry }}의 {{ element }}에 {{ added }}을(를) 추가하였습니다.',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.BULK.REMOVE':
    '{{ user }}님이 {{ list }}({{ workspace }})에서 {{ entry }}의 {{ element }}에 있는 {{ removed }}을(를) 제거하였습니다.',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.BULK.SET':
    '{{ user }}님이 {{ list }}({{ workspace }})에서 {{ entry }}의 {{ element }} 필드를 {{ added }}(으)로 설정하였습니다.',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.BULK.REPLACE':
    '{{ user }}님이 {{ list }}({{ workspace }})에서 {{ entry }}의 {{ element }}에 있는 {{ removed }}을(를) {{ added }}(으)로 바꿨습니다.',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.CREATE_CHECKLIST':
    '{{ user }}님이 {{ list }}({{ workspace }})의 {{ entry }}에 체크리스트를 추가하였습니다.',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.DELETE_CHECKLIST':
    '{{ user }}님이 {{ list }}({{ workspace }})의 {{ entry }}에서 {{ removed }} 체크리스트를 삭제하였습니다.',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.UPDATE_CHECKLISTS':
    '{{ user }}님이 {{ list }}({{ workspace }})에서 {{ entry }}의 체크리스트를 변경하였습니다.',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_DONE':
    '{{ user }}님이 {{ list }}({{ workspace }})의 {{ entry }} 항목을 완료로 표시하였습니다.',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_NOT_DONE':
    '{{ user }}님이 {{ list }}({{ workspace }})의 {{ entry }} 항목을 미완료로 표시하였습니다.',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRIES_BULK':
    '{{ user }}님이 {{ list }}에서 {{ entryNamePlural }} {{ count }}개를 변경하였습니다.',
  'ACTIVITIES.USER_ACTIVITIES.COPY_ENTRIES_BULK':
    '{{ user }}님이 {{ list }}에서 {{ entryNamePlural }} {{ count }}개를 복사하였습니다.',
  'ACTIVITIES.USER_ACTIVITIES.IMPORT_ENTRIES_BULK':
    '{{ user }}님이 {{ list }}에 {{ entryNamePlural }} {{ count }}개를 가져왔습니다.',
  'ACTIVITIES.USER_ACTIVITIES.CREATE_LIST': '{{ user }}님이 {{ list }} 컬렉션을 만들었습니다.',
  'ACTIVITIES.USER_ACTIVITIES.RENAME_LIST':
    '{{ user }}님이 {{ list }} 컬렉션의 이름을 {{ from }}에서 {{ to }}(으)로 변경하였습니다.',
  'ACTIVITIES.USER_ACTIVITIES.DEPRECATE_LIST': '{{ user }}님이 {{ list }} 컬렉션을 보관하였습니다.',
  'ACTIVITIES.USER_ACTIVITIES.RESTORE_LIST': '{{ user }}님이 {{ list }} 컬렉션을 복구하였습니다.',
  'ACTIVITIES.USER_ACTIVITIES.DELETE_LIST': '{{ user }}님이 {{ list }} 컬렉션을 삭제하였습니다.',
  'ACTIVITIES.USER_ACTIVITIES.CREATE_WORKSPACE': '{{ user }}님이 {{ workspace }} 워크스페이스를 만들었습니다',
  'ACTIVITIES.USER_ACTIVITIES.RENAME_WORKSPACE':
    '{{ user }}님이 {{ workspace }} 워크스페이스의 이름을 {{ from }}에서 {{ to }}(으)로 변경하였습니다.',
  'ACTIVITIES.USER_ACTIVITIES.DEPRECATE_WORKSPACE': '{{ user }}님이 {{ workspace }} 워크스페이스를 삭제하였습니다.',
  'ACTIVITIES.USER_ACTIVITIES.RESTORE_WORKSPACE': '{{ user }}님이 {{ workspace }} 워크스페이스를 복구하였습니다.',
  'ACTIVITIES.USER_ACTIVITIES.RENAME_ELEMENT':
    '{{ user }}님이 {{ list }}에서 {{ from }} 필드의 이름을 {{ to }}(으)로 변경하였습니다.',
  'ACTIVITIES.USER_ACTIVITIES.CHANGE_ELEMENTCATEGORY':
    '{{ user }}님이 {{ list }}에서 {{ element }} 필드를 {{ from }}에서 {{ to }}(으)로 변환하였습니다.',
  'ACTIVITIES.USER_ACTIVITIES.CREATE_ELEMENT': '{{ user }}님이 {{ list }}에 {{ element }} 필드를 만들었습니다.',
  'ACTIVITIES.USER_ACTIVITIES.DEPRECATE_ELEMENT': '{{ user }}님이 {{ list }}에서 {{ element }} 필드를 삭제하였습니다.',
  'ACTIVITIES.USER_ACTIVITIES.RESTORE_ELEMENT': '{{ user }}님이 {{ list }}에서 {{ element }} 필드를 복구하였습니다.',
  'ACTIVITIES.USER_ACTIVITIES.ALL_DEPENDENCIES_OF_ENTRY_ARE_DONE':
    '{{ user }}님이 마지막 종속성을 완료로 표시하였습니다. 이제 {{ list }}({{ workspace }})의 {{ entry }} 항목을 시작할 수 있습니다.',
  'ACTIVITIES.USER_ACTIVITIES.PUBLISHED_LIST': '{{ user }}님이 {{ list }} 컬렉션을 게시하였습니다.',
  'ACTIVITIES.USER_ACTIVITIES.UNPUBLISHED_LIST': '{{ user }}님이 {{ list }} 컬렉션의 게시를 취소하였습니다.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.UNKNOWN': '{{ from }}님의 알 수 없는 활동',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.ADDED_USER_TO_ORGANIZATION': '{{ from }}님이 {{ user }} 사용자를 추가하였습니다.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.ADDED_GROUP_TO_ORGANIZATION': '{{ from }}님이 {{ group }} 그룹을 추가하였습니다.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.ADDED_USER_TO_GROUP':
    '{{ from }}님이 {{ user }} 사용자를 {{ group }}에 추가하였습니다.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.ADDED_SUBGROUP_TO_GROUP':
    '{{ from }}님이 {{ subgroup }} 하위 그룹을 {{ group }}에 추가하였습니다.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.REMOVED_USER_FROM_ORGANIZATION':
    '{{ from }}님이 {{ user }} 사용자를 제거하였습니다.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.REMOVED_GROUP_FROM_ORGANIZATION':
    '{{ from }}님이 {{ group }} 그룹을 제거하였습니다.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.REMOVED_USER_FROM_GROUP':
    '{{ from }}님이 {{ group }}에서 {{ user }} 사용자를 제거하였습니다.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.REMOVED_SUBGROUP_FROM_GROUP':
    '{{ from }}님이 {{ group }}에서 {{ subgroup }} 하위 그룹을 제거하였습니다.',
  MANAGE_SUBSCRIPTIONS: '구독 관리',
  NO_SUBSCRIPTIONS_PLACEHOLDER: '구독 없음',
};
