/*
 * Supplies the Traditional Chinese wording for subscriptions, comments and the activity feed. Most
 * rows are sentence patterns in which {{ ... }} marks are replaced by the user, entry, list or
 * values of an event. The same event has several rows, grouped by where it is shown: the entry's
 * own feed says "this entry", the list feed names the entry, the workspace feed usually adds the
 * list, and the user feed often adds the workspace in brackets as well. A change to the wording of
 * one event therefore usually has to be repeated in up to four groups. Organization events form a
 * separate group with their own marks.
 */
import type { Translated } from '../../Translation';
import type { activityTexts as english } from '../../later/activityTexts';

/**
 * In ORGANIZATION_ACTIVITIES {{ from }} is the person who acted and {{ user }} the one added or
 * removed; elsewhere {{ user }} acts and {{ from }} is the old value or name. BULK.SET takes its
 * new values from {{ added }}, and BULK.REPLACE needs {{ removed }} too: with removed A and added
 * B, the entry row reads "將 … 中的 A 取代為 B". DEPRECATE reads as archiving (封存) for entries and lists
 * but as deleting (刪除) for fields and folders. Places run from large to small, list before entry
 * before element, so marks cannot keep English order. Chinese has no plural form here, hence equal
 * rows such as COMMENT and COMMENTS.
 */
export const activityTexts: Translated<typeof english> = {
  LIST_SUBSCRIPTION_EXPLANATION: '您訂閱的任務有變更時，您會收到通知。',
  AUTOMATICALLY_ASSIGN_ME_TO_ITEMS_WHEN_ASSIGNED: '自動訂閱指派給我的任務',
  'LIST_UNSUBSCRIBE_DROPDOWN.TEXT': '您可以隨時重新訂閱。在那之前，您不會收到此清單變更的通知。',
  'LIST_UNSUBSCRIBE_DROPDOWN.IS_SUBSCRIBED': '您已訂閱此清單。',
  'LIST_ENTRY_UNSUBSCRIBE_DROPDOWN.IS_SUBSCRIBED': '您已訂閱此任務。',
  'LIST_UNSUBSCRIBE_DROPDOWN.HEADING': '要取消訂閱嗎？',
  SUBSCRIPTIONS: '訂閱',
  'FILTER_UNSUBSCRIBE_DROPDOWN.TEXT': '您可以隨時重新訂閱。在那之前，您不會收到符合此篩選器之項目的變更通知。',
  'ACTIVITIES.ACTIVITY': '動態',
  'ACTIVITIES.ACTIVITIES': '動態',
  'ACTIVITIES.CONTENT_PLACEHOLDER': '新增留言，並以 @ 提及團隊成員',
  'ACTIVITIES.COMMENT': '留言',
  'ACTIVITIES.COMMENTS': '留言',
  'ACTIVITIES.CHANGES': '變更',
  'ACTIVITIES.CHANGES_NEED_CONNECTION': '重新連線後即會顯示變更。',
  'ACTIVITIES.ADD_COMMENT': '新增留言...',
  'ACTIVITIES.MENTION_USER': '提及成員',
  'ACTIVITIES.LOAD_MORE_ACTIVITIES': '載入更多動態',
  'ACTIVITIES.REPLY_TO_COMMENT': '回覆留言',
  'ACTIVITIES.REPLY_TO_COMMENT_PLACEHOLDER': '回覆...',
  'ACTIVITIES.REPLY': '回覆',
  'ACTIVITIES.EDIT': '編輯',
  'ACTIVITIES.DELETE': '刪除',
  'ACTIVITIES.COMMENT_ON_ACTIVITY': '對此動態留言',
  'ACTIVITIES.COMMENT_ON_ACTIVITY_PLACEHOLDER': '留言...',
  'ACTIVITIES.DELETE_COMMENT_CONFIRMATION.TITLE': '要刪除此留言嗎？',
  'ACTIVITIES.DELETE_COMMENT_CONFIRMATION.TEXT': '此動作無法復原。',
  'ACTIVITIES.ENTRY_ACTIVITIES.CREATE_ENTRY': '{{ user }} 建立了此{{ entryName }}。',
  'ACTIVITIES.ENTRY_ACTIVITIES.DEPRECATE_ENTRY': '{{ user }} 封存了此{{ entryName }}。',
  'ACTIVITIES.ENTRY_ACTIVITIES.MOVE_ENTRY': '{{ user }} 從 {{ listFrom }} 移來了此{{ entryName }}。',
  'ACTIVITIES.ENTRY_ACTIVITIES.COPY_ENTRY': '{{ user }} 從 {{ listFrom }} 複製了此{{ entryName }}。',
  'ACTIVITIES.ENTRY_ACTIVITIES.MOVE_ENTRY_AWAY': '{{ user }} 將此{{ entryName }}移至 {{ listTo }}。',
  'ACTIVITIES.ENTRY_ACTIVITIES.RESTORE_ENTRY': '{{ user }} 還原了此{{ entryName }}。',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.DEFAULT': '{{ user }} 將 {{ element }} 變更為 {{ to }}。',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.DEFAULT_FROM':
    '{{ user }} 將 {{ element }} 從 {{ from }} 變更為 {{ to }}。',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.CLEAR': '{{ user }} 清除了 {{ element }}。',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.CHECK': '{{ user }} 勾選了 {{ element }}。',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.UNCHECK': '{{ user }} 取消勾選了 {{ element }}。',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.ELEMENT_ONLY': '{{ user }} 變更了 {{ element }}。',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.BULK.ADD': '{{ user }} 在 {{ element }} 中新增了 {{ added }}。',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.BULK.REMOVE': '{{ user }} 從 {{ element }} 中移除了 {{ removed }}。',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.BULK.SET': '{{ user }} 將 {{ element }} 設為 {{ added }}。',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.BULK.REPLACE':
    '{{ user }} 將 {{ element }} 中的 {{ removed }} 取代為 {{ added }}。',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.CREATE_CHECKLIST': '{{ user }} 新增了檢查清單。',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.DELETE_CHECKLIST': '{{ user }} 刪除了檢查清單 {{ removed }}。',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.UPDATE_CHECKLISTS': '{{ user }} 更新了檢查清單。',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_DONE': '{{ user }} 將此{{ entryName }}標示為完成。',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_NOT_DONE': '{{ user }} 將此{{ entryName }}標示為未完成。',
  'ACTIVITIES.ENTRY_ACTIVITIES.ALL_DEPENDENCIES_OF_ENTRY_ARE_DONE':
    '{{ user }} 已將最後一個相依項目標示為完成。現在可以開始此{{ entryName }}。',
  'ACTIVITIES.LIST_ACTIVITIES.CREATE_ENTRY': '{{ user }} 建立了 {{ entry }}。',
  'ACTIVITIES.LIST_ACTIVITIES.DELETE_ENTRY': '{{ user }} 從 {{ list }} 中刪除了一個項目。',
  'ACTIVITIES.LIST_ACTIVITIES.DEPRECATE_ENTRY': '{{ user }} 封存了 {{ entry }}。',
  'ACTIVITIES.LIST_ACTIVITIES.MOVE_ENTRY': '{{ user }} 從 {{ listFrom }} 移來了 {{ entry }}。',
  'ACTIVITIES.LIST_ACTIVITIES.COPY_ENTRY': '{{ user }} 從 {{ listFrom }} 複製了 {{ entry }}。',
  'ACTIVITIES.LIST_ACTIVITIES.MOVE_ENTRY_AWAY': '{{ user }} 將 {{ entry }} 移至 {{ listTo }}。',
  'ACTIVITIES.LIST_ACTIVITIES.RESTORE_ENTRY': '{{ user }} 還原了 {{ entry }}。',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.DEFAULT': '{{ user }} 將 {{ entry }} 的 {{ element }} 變更為 {{ to }}。',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.DEFAULT_FROM':
    '{{ user }} 將 {{ entry }} 的 {{ element }} 從 {{ from }} 變更為 {{ to }}。',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.CLEAR': '{{ user }} 清除了 {{ entry }} 的 {{ element }}。',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.CHECK': '{{ user }} 勾選了 {{ entry }} 的 {{ element }}。',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.UNCHECK': '{{ user }} 取消勾選了 {{ entry }} 的 {{ element }}。',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.ELEMENT_ONLY': '{{ user }} 變更了 {{ entry }} 的 {{ element }}。',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.BULK.ADD':
    '{{ user }} 在 {{ entry }} 的 {{ element }} 中新增了 {{ added }}。',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.BULK.REMOVE':
    '{{ user }} 從 {{ entry }} 的 {{ element }} 中移除了 {{ removed }}。',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.BULK.SET': '{{ user }} 將 {{ entry }} 的 {{ element }} 設為 {{ added }}。',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.BULK.REPLACE':
    '{{ user }} 將 {{ entry }} 的 {{ element }} 中的 {{ removed }} 取代為 {{ added }}。',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.CREATE_CHECKLIST': '{{ user }} 在 {{ entry }} 中新增了檢查清單。',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.DELETE_CHECKLIST':
    '{{ user }} 從 {{ entry }} 中刪除了檢查清單 {{ removed }}。',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.UPDATE_CHECKLISTS': '{{ user }} 更新了 {{ entry }} 的檢查清單。',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_DONE': '{{ user }} 將 {{ entry }} 標示為完成。',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_NOT_DONE': '{{ user }} 將 {{ entry }} 標示為未完成。',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRIES_BULK': '{{ user }} 變更了 {{ count }} 個{{ entryNamePlural }}。',
  'ACTIVITIES.LIST_ACTIVITIES.COPY_ENTRIES_BULK': '{{ user }} 複製了 {{ count }} 個{{ entryNamePlural }}。',
  'ACTIVITIES.LIST_ACTIVITIES.IMPORT_ENTRIES_BULK': '{{ user }} 匯入了 {{ count }} 個{{ entryNamePlural }}。',
  'ACTIVITIES.LIST_ACTIVITIES.RENAME_LIST': '{{ user }} 將此清單從 {{ from }} 重新命名為 {{ to }}。',
  'ACTIVITIES.LIST_ACTIVITIES.CREATE_LIST': '{{ user }} 建立了此清單。',
  'ACTIVITIES.LIST_ACTIVITIES.DEPRECATE_LIST': '{{ user }} 封存了此清單。',
  'ACTIVITIES.LIST_ACTIVITIES.RESTORE_LIST': '{{ user }} 還原了此清單。',
  'ACTIVITIES.LIST_ACTIVITIES.RENAME_ELEMENT': '{{ user }} 將欄位 {{ from }} 重新命名為 {{ to }}。',
  'ACTIVITIES.LIST_ACTIVITIES.CHANGE_ELEMENTCATEGORY': '{{ user }} 將 {{ element }} 從 {{ from }} 轉換為 {{ to }}。',
  'ACTIVITIES.LIST_ACTIVITIES.CREATE_ELEMENT': '{{ user }} 建立了欄位 {{ element }}。',
  'ACTIVITIES.LIST_ACTIVITIES.DEPRECATE_ELEMENT': '{{ user }} 刪除了欄位 {{ element }}。',
  'ACTIVITIES.LIST_ACTIVITIES.ALL_DEPENDENCIES_OF_ENTRY_ARE_DONE':
    '{{ user }} 已將最後一個相依項目標示為完成。現在可以開始 {{ entry }}。',
  'ACTIVITIES.LIST_ACTIVITIES.RESTORE_ELEMENT': '{{ user }} 還原了欄位 {{ element }}。',
  'ACTIVITIES.LIST_ACTIVITIES.PUBLISHED_LIST': '{{ user }} 發布了此清單。',
  'ACTIVITIES.LIST_ACTIVITIES.UNPUBLISHED_LIST': '{{ user }} 取消發布了此清單。',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.CREATE_ENTRY': '{{ user }} 在 {{ list }} 中建立了 {{ entry }}。',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.DEPRECATE_ENTRY': '{{ user }} 封存了 {{ list }} 中的 {{ entry }}。',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.DELETE_ENTRY': '{{ user }} 從 {{ list }} 中刪除了一個項目。',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.MOVE_ENTRY': '{{ user }} 從 {{ listFrom }} 移來了 {{ entry }}。',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.COPY_ENTRY': '{{ user }} 從 {{ listFrom }} 複製了 {{ entry }}。',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.MOVE_ENTRY_AWAY': '{{ user }} 將 {{ entry }} 移至 {{ listTo }}。',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RESTORE_ENTRY': '{{ user }} 還原了 {{ list }} 中的 {{ entry }}。',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.DEFAULT':
    '{{ user }} 將 {{ list }} 中 {{ entry }} 的 {{ element }} 變更為 {{ to }}。',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.DEFAULT_FROM':
    '{{ user }} 將 {{ list }} 中 {{ entry }} 的 {{ element }} 從 {{ from }} 變更為 {{ to }}。',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.CLEAR':
    '{{ user }} 清除了 {{ list }} 中 {{ entry }} 的 {{ element }}。',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.CHECK':
    '{{ user }} 勾選了 {{ list }} 中 {{ entry }} 的 {{ element }}。',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.UNCHECK':
    '{{ user }} 取消勾選了 {{ list }} 中 {{ entry }} 的 {{ element }}。',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.ELEMENT_ONLY':
    '{{ user }} 變更了 {{ list }} 中 {{ entry }} 的 {{ element }}。',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.BULK.ADD':
    '{{ user }} 在 {{ list }} 中 {{ entry }} 的 {{ element }} 新增了 {{ added }}。',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.BULK.REMOVE':
    '{{ user }} 從 {{ list }} 中 {{ entry }} 的 {{ element }} 移除了 {{ removed }}。',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.BULK.SET':
    '{{ user }} 將 {{ list }} 中 {{ entry }} 的 {{ element }} 設為 {{ added }}。',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.BULK.REPLACE':
    '{{ user }} 在 {{ list }} 中 {{ entry }} 的 {{ element }}，將 {{ removed }} 取代為 {{ added }}。',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.CREATE_CHECKLIST':
    '{{ user }} 在 {{ list }} 的 {{ entry }} 中新增了檢查清單。',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.DELETE_CHECKLIST':
    '{{ user }} 從 {{ list }} 的 {{ entry }} 中刪除了檢查清單 {{ removed }}。',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.UPDATE_CHECKLISTS':
    '{{ user }} 更新了 {{ list }} 中 {{ entry }} 的檢查清單。',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_DONE':
    '{{ user }} 將 {{ list }} 中的 {{ entry }} 標示為完成。',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_NOT_DONE':
    '{{ user }} 將 {{ list }} 中的 {{ entry }} 標示為未完成。',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRIES_BULK':
    '{{ user }} 變更了 {{ list }} 中的 {{ count }} 個{{ entryNamePlural }}。',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.COPY_ENTRIES_BULK':
    '{{ user }} 複製了 {{ list }} 中的 {{ count }} 個{{ entryNamePlural }}。',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.IMPORT_ENTRIES_BULK':
    '{{ user }} 將 {{ count }} 個{{ entryNamePlural }}匯入 {{ list }}。',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.CREATE_LIST': '{{ user }} 建立了清單 {{ list }}。',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RENAME_LIST': '{{ user }} 將 {{ list }} 從 {{ from }} 重新命名為 {{ to }}。',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.DEPRECATE_LIST': '{{ user }} 封存了清單 {{ list }}。',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RESTORE_LIST': '{{ user }} 還原了清單 {{ list }}。',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.DELETE_LIST': '{{ user }} 刪除了清單 {{ list }}。',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.CREATE_WORKSPACE': '{{ user }} 建立了此資料夾',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RENAME_WORKSPACE': '{{ user }} 將此資料夾從 {{ from }} 重新命名為 {{ to }}。',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.DEPRECATE_WORKSPACE': '{{ user }} 刪除了此資料夾。',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RESTORE_WORKSPACE': '{{ user }} 還原了此資料夾。',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RENAME_ELEMENT':
    '{{ user }} 將 {{ list }} 中的欄位 {{ from }} 重新命名為 {{ to }}。',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.CHANGE_ELEMENTCATEGORY':
    '{{ user }} 將 {{ list }} 中的 {{ element }} 從 {{ from }} 轉換為 {{ to }}。',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.CREATE_ELEMENT': '{{ user }} 在 {{ list }} 中建立了欄位 {{ element }}。',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.DEPRECATE_ELEMENT': '{{ user }} 刪除了 {{ list }} 中的欄位 {{ element }}。',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.ALL_DEPENDENCIES_OF_ENTRY_ARE_DONE':
    '{{ user }} 已將最後一個相依項目標示為完成。現在可以開始 {{ list }} 中的 {{ entry }}。',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RESTORE_ELEMENT': '{{ user }} 還原了 {{ list }} 中的欄位 {{ element }}。',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.PUBLISHED_LIST': '{{ user }} 發布了清單 {{ list }}。',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UNPUBLISHED_LIST': '{{ user }} 取消發布了清單 {{ list }}。',
  'ACTIVITIES.USER_ACTIVITIES.CREATE_ENTRY': '{{ user }} 在 {{ list }}（{{ workspace }}）中建立了 {{ entry }}。',
  'ACTIVITIES.USER_ACTIVITIES.DEPRECATE_ENTRY': '{{ user }} 封存了 {{ list }}（{{ workspace }}）中的 {{ entry }}。',
  'ACTIVITIES.USER_ACTIVITIES.DELETE_ENTRY': '{{ user }} 從 {{ list }}（{{ workspace }}）中刪除了一個項目。',
  'ACTIVITIES.USER_ACTIVITIES.MOVE_ENTRY': '{{ user }} 從 {{ listFrom }} 移來了 {{ entry }}。',
  'ACTIVITIES.USER_ACTIVITIES.COPY_ENTRY': '{{ user }} 從 {{ listFrom }} 複製了 {{ entry }}。',
  'ACTIVITIES.USER_ACTIVITIES.MOVE_ENTRY_AWAY': '{{ user }} 將 {{ entry }} 移至 {{ listTo }}。',
  'ACTIVITIES.USER_ACTIVITIES.RESTORE_ENTRY': '{{ user }} 還原了 {{ list }}（{{ workspace }}）中的 {{ entry }}。',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.DEFAULT':
    '{{ user }} 將 {{ list }}（{{ workspace }}）中 {{ entry }} 的 {{ element }} 變更為 {{ to }}。',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.DEFAULT_FROM':
    '{{ user }} 將 {{ list }}（{{ workspace }}）中 {{ entry }} 的 {{ element }} 從 {{ from }} 變更為 {{ to }}。',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.CLEAR':
    '{{ user }} 清除了 {{ list }}（{{ workspace }}）中 {{ entry }} 的 {{ element }}。',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.CHECK':
    '{{ user }} 勾選了 {{ list }}（{{ workspace }}）中 {{ entry }} 的 {{ element }}。',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.UNCHECK':
    '{{ user }} 取消勾選了 {{ list }}（{{ workspace }}）中 {{ entry }} 的 {{ element }}。',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.ELEMENT_ONLY':
    '{{ user }} 變更了 {{ list }}（{{ workspace }}）中 {{ entry }} 的 {{ element }}。',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.BULK.ADD':
    '{{ user }} 在 {{ list }}（{{ workspace }}）中 {{ entry }} 的 {{ element }} 新增了 {{ added }}。',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.BULK.REMOVE':
    '{{ user }} 從 {{ list }}（{{ workspace }}）中 {{ entry }} 的 {{ element }} 移除了 {{ removed }}。',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.BULK.SET':
    '{{ user }} 將 {{ list }}（{{ workspace }}）中 {{ entry }} 的 {{ element }} 設為 {{ added }}。',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.BULK.REPLACE':
    '{{ user }} 在 {{ list }}（{{ workspace }}）中 {{ entry }} 的 {{ element }}，將 {{ removed }} 取代為 {{ added }}。',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.CREATE_CHECKLIST':
    '{{ user }} 在 {{ list }}（{{ workspace }}）的 {{ entry }} 中新增了檢查清單。',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.DELETE_CHECKLIST':
    '{{ user }} 從 {{ list }}（{{ workspace }}）的 {{ entry }} 中刪除了檢查清單 {{ removed }}。',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.UPDATE_CHECKLISTS':
    '{{ user }} 更新了 {{ list }}（{{ workspace }}）中 {{ entry }} 的檢查清單。',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_DONE':
    '{{ user }} 將 {{ list }}（{{ workspace }}）中的 {{ entry }} 標示為完成。',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_NOT_DONE':
    '{{ user }} 將 {{ list }}（{{ workspace }}）中的 {{ entry }} 標示為未完成。',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRIES_BULK':
    '{{ user }} 變更了 {{ list }} 中的 {{ count }} 個{{ entryNamePlural }}。',
  'ACTIVITIES.USER_ACTIVITIES.COPY_ENTRIES_BULK':
    '{{ user }} 複製了 {{ list }} 中的 {{ count }} 個{{ entryNamePlural }}。',
  'ACTIVITIES.USER_ACTIVITIES.IMPORT_ENTRIES_BULK':
    '{{ user }} 將 {{ count }} 個{{ entryNamePlural }}匯入 {{ list }}。',
  'ACTIVITIES.USER_ACTIVITIES.CREATE_LIST': '{{ user }} 建立了清單 {{ list }}。',
  'ACTIVITIES.USER_ACTIVITIES.RENAME_LIST': '{{ user }} 將清單 {{ list }} 從 {{ from }} 重新命名為 {{ to }}。',
  'ACTIVITIES.USER_ACTIVITIES.DEPRECATE_LIST': '{{ user }} 封存了清單 {{ list }}。',
  'ACTIVITIES.USER_ACTIVITIES.RESTORE_LIST': '{{ user }} 還原了清單 {{ list }}。',
  'ACTIVITIES.USER_ACTIVITIES.DELETE_LIST': '{{ user }} 刪除了清單 {{ list }}。',
  'ACTIVITIES.USER_ACTIVITIES.CREATE_WORKSPACE': '{{ user }} 建立了資料夾 {{ workspace }}',
  'ACTIVITIES.USER_ACTIVITIES.RENAME_WORKSPACE':
    '{{ user }} 將資料夾 {{ workspace }} 從 {{ from }} 重新命名為 {{ to }}。',
  'ACTIVITIES.USER_ACTIVITIES.DEPRECATE_WORKSPACE': '{{ user }} 刪除了資料夾 {{ workspace }}。',
  'ACTIVITIES.USER_ACTIVITIES.RESTORE_WORKSPACE': '{{ user }} 還原了資料夾 {{ workspace }}。',
  'ACTIVITIES.USER_ACTIVITIES.RENAME_ELEMENT': '{{ user }} 將 {{ list }} 中的欄位 {{ from }} 重新命名為 {{ to }}。',
  'ACTIVITIES.USER_ACTIVITIES.CHANGE_ELEMENTCATEGORY':
    '{{ user }} 將 {{ list }} 中的 {{ element }} 從 {{ from }} 轉換為 {{ to }}。',
  'ACTIVITIES.USER_ACTIVITIES.CREATE_ELEMENT': '{{ user }} 在 {{ list }} 中建立了欄位 {{ element }}。',
  'ACTIVITIES.USER_ACTIVITIES.DEPRECATE_ELEMENT': '{{ user }} 刪除了 {{ list }} 中的欄位 {{ element }}。',
  'ACTIVITIES.USER_ACTIVITIES.RESTORE_ELEMENT': '{{ user }} 還原了 {{ list }} 中的欄位 {{ element }}。',
  'ACTIVITIES.USER_ACTIVITIES.ALL_DEPENDENCIES_OF_ENTRY_ARE_DONE':
    '{{ user }} 已將最後一個相依項目標示為完成。現在可以開始 {{ list }}（{{ workspace }}）中的 {{ entry }}。',
  'ACTIVITIES.USER_ACTIVITIES.PUBLISHED_LIST': '{{ user }} 發布了清單 {{ list }}。',
  'ACTIVITIES.USER_ACTIVITIES.UNPUBLISHED_LIST': '{{ user }} 取消發布了清單 {{ list }}。',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.UNKNOWN': '{{ from }} 的未知動態',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.ADDED_USER_TO_ORGANIZATION': '{{ from }} 新增了使用者 {{ user }}。',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.ADDED_GROUP_TO_ORGANIZATION': '{{ from }} 新增了群組 {{ group }}。',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.ADDED_USER_TO_GROUP': '{{ from }} 將使用者 {{ user }} 加入 {{ group }}。',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.ADDED_SUBGROUP_TO_GROUP': '{{ from }} 將子群組 {{ subgroup }} 加入 {{ group }}。',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.REMOVED_USER_FROM_ORGANIZATION': '{{ from }} 移除了使用者 {{ user }}。',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.REMOVED_GROUP_FROM_ORGANIZATION': '{{ from }} 移除了群組 {{ group }}。',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.REMOVED_USER_FROM_GROUP': '{{ from }} 從 {{ group }} 中移除了使用者 {{ user }}。',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.REMOVED_SUBGROUP_FROM_GROUP':
    '{{ from }} 從 {{ group }} 中移除了子群組 {{ subgroup }}。',
  MANAGE_SUBSCRIPTIONS: '管理訂閱',
  NO_SUBSCRIPTIONS_PLACEHOLDER: '沒有訂閱',
};
