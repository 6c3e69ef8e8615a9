/**
 * Holds the English wording for activity feeds, comments and subscriptions. The same events are
 * worded again per scope, and a wider scope names more context: CREATE_ENTRY reads "created this
 * {{ entryName }}" for an entry, "created {{ entry }}" for a list, adds "in {{ list }}" for a
 * workspace and "({{ workspace }})" for a user. A new event therefore needs a text in each scope
 * that shows it. MOVE_ENTRY is told from the receiving side with `listFrom`, MOVE_ENTRY_AWAY from
 * the other with `listTo`. In ORGANIZATION_ACTIVITIES `from` is the acting person and `user` the
 * one affected; elsewhere `user` acts and `from` is an old value.
 */
export const activityTexts = {
  LIST_SUBSCRIPTION_EXPLANATION: 'You will be notified about changes to tasks you are subscribed to.',
  AUTOMATICALLY_ASSIGN_ME_TO_ITEMS_WHEN_ASSIGNED: 'Automatically subscribe me to tasks I am assigned to',
  'LIST_UNSUBSCRIBE_DROPDOWN.TEXT':
    'You can resubscribe at any time. Until then, you will not be notified about changes in this list.',
  'LIST_UNSUBSCRIBE_DROPDOWN.IS_SUBSCRIBED': 'You subscribed to this list.',
  'LIST_ENTRY_UNSUBSCRIBE_DROPDOWN.IS_SUBSCRIBED': 'You subscribed to this task.',
  'LIST_UNSUBSCRIBE_DROPDOWN.HEADING': 'Unsubscribe?',
  SUBSCRIPTIONS: 'Subscriptions',
  'FILTER_UNSUBSCRIBE_DROPDOWN.TEXT':
    'You can resubscribe at any time. Until then, you will not be notified about changes to items which match this filter.',
  'ACTIVITIES.ACTIVITY': 'Activity',
  'ACTIVITIES.ACTIVITIES': 'Activities',
  'ACTIVITIES.CONTENT_PLACEHOLDER': 'Add comments and @mention your team members',
  'ACTIVITIES.COMMENT': 'Comment',
  'ACTIVITIES.COMMENTS': 'Comments',
  'ACTIVITIES.CHANGES': 'Changes',
  'ACTIVITIES.CHANGES_NEED_CONNECTION': 'Changes are shown once you are online again.',
  'ACTIVITIES.ADD_COMMENT': 'Add comment...',
  'ACTIVITIES.MENTION_USER': 'Mention a member',
  'ACTIVITIES.LOAD_MORE_ACTIVITIES': 'Load more activities',
  'ACTIVITIES.REPLY_TO_COMMENT': 'Reply to comment',
  'ACTIVITIES.REPLY_TO_COMMENT_PLACEHOLDER': 'Reply...',
  'ACTIVITIES.REPLY': 'Reply',
  'ACTIVITIES.EDIT': 'Edit',
  'ACTIVITIES.DELETE': 'Delete',
  'ACTIVITIES.COMMENT_ON_ACTIVITY': 'Comment on this activity',
  'ACTIVITIES.COMMENT_ON_ACTIVITY_PLACEHOLDER': 'Comment...',
  'ACTIVITIES.DELETE_COMMENT_CONFIRMATION.TITLE': 'Do you want to delete this comment?',
  'ACTIVITIES.DELETE_COMMENT_CONFIRMATION.TEXT': 'This action can not be undone.',
  'ACTIVITIES.ENTRY_ACTIVITIES.CREATE_ENTRY': '{{ user }} created this {{ entryName }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.DEPRECATE_ENTRY': '{{ user }} archived this {{ entryName }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.MOVE_ENTRY': '{{ user }} moved this {{ entryName }} from {{ listFrom }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.COPY_ENTRY': '{{ user }} copied this {{ entryName }} from {{ listFrom }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.MOVE_ENTRY_AWAY': '{{ user }} moved this {{ entryName }} to {{ listTo }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.RESTORE_ENTRY': '{{ user }} restored this {{ entryName }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.DEFAULT': '{{ user }} changed {{ element }} to {{ to }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.DEFAULT_FROM':
    '{{ user }} changed {{ element }} from {{ from }} to {{ to }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.CLEAR': '{{ user }} cleared {{ element }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.CHECK': '{{ user }} checked {{ element }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.UNCHECK': '{{ user }} unchecked {{ element }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.ELEMENT_ONLY': '{{ user }} changed {{ element }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.BULK.ADD': '{{ user }} added {{ added }} to {{ element }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.BULK.REMOVE': '{{ user }} removed {{ removed }} from {{ element }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.BULK.SET': '{{ user }} set {{ element }} to {{ added }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.BULK.REPLACE':
    '{{ user }} replaced {{ removed }} in {{ element }} with {{ added }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.CREATE_CHECKLIST': '{{ user }} added a checklist.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.DELETE_CHECKLIST': '{{ user }} deleted a checklist called {{ removed }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.UPDATE_CHECKLISTS': '{{ user }} updated the checklists.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_DONE': '{{ user }} marked this {{ entryName }} as done.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_NOT_DONE': '{{ user }} marked this {{ entryName }} as not done.',
  'ACTIVITIES.ENTRY_ACTIVITIES.ALL_DEPENDENCIES_OF_ENTRY_ARE_DONE':
    '{{ user }} marked the last dependency as done. This {{ entryName }} can now be started.',
  'ACTIVITIES.LIST_ACTIVITIES.CREATE_ENTRY': '{{ user }} created {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.DELETE_ENTRY': '{{ user }} deleted an item from {{ list }}.',
  'ACTIVITIES.LIST_ACTIVITIES.DEPRECATE_ENTRY': '{{ user }} archived {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.MOVE_ENTRY': '{{ user }} moved {{ entry }} from {{ listFrom }}.',
  'ACTIVITIES.LIST_ACTIVITIES.COPY_ENTRY': '{{ user }} copied {{ entry }} from {{ listFrom }}.',
  'ACTIVITIES.LIST_ACTIVITIES.MOVE_ENTRY_AWAY': '{{ user }} moved {{ entry }} to {{ listTo }}.',
  'ACTIVITIES.LIST_ACTIVITIES.RESTORE_ENTRY': '{{ user }} restored {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.DEFAULT': '{{ user }} changed {{ element }} of {{ entry }} to {{ to }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.DEFAULT_FROM':
    '{{ user }} changed {{ element }} of {{ entry }} from {{ from }} to {{ to }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.CLEAR': '{{ user }} cleared {{ element }} of {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.CHECK': '{{ user }} checked {{ element }} of {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.UNCHECK': '{{ user }} unchecked {{ element }} of {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.ELEMENT_ONLY': '{{ user }} changed {{ element }} of {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.BULK.ADD': '{{ user }} added {{ added }} to {{ element }} of {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.BULK.REMOVE':
    '{{ user }} removed {{ removed }} from {{ element }} of {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.BULK.SET': '{{ user }} set {{ element }} of {{ entry }} to {{ added }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.BULK.REPLACE':
    '{{ user }} replaced {{ removed }} in {{ element }} of {{ entry }} with {{ added }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.CREATE_CHECKLIST': '{{ user }} added a checklist to {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.DELETE_CHECKLIST':
    '{{ user }} deleted a checklist called {{ removed }} from {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.UPDATE_CHECKLISTS': '{{ user }} updated the checklists of {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_DONE': '{{ user }} marked {{ entry }} as done.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_NOT_DONE': '{{ user }} marked {{ entry }} as not done.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRIES_BULK': '{{ user }} changed {{ count }} {{ entryNamePlural }}.',
  'ACTIVITIES.LIST_ACTIVITIES.COPY_ENTRIES_BULK': '{{ user }} copied {{ count }} {{ entryNamePlural }}.',
  'ACTIVITIES.LIST_ACTIVITIES.IMPORT_ENTRIES_BULK': '{{ user }} imported {{ count }} {{ entryNamePlural }}.',
  'ACTIVITIES.LIST_ACTIVITIES.RENAME_LIST': '{{ user }} renamed this collection from {{ from }} to {{ to }}.',
  'ACTIVITIES.LIST_ACTIVITIES.CREATE_LIST': '{{ user }} created this collection.',
  'ACTIVITIES.LIST_ACTIVITIES.DEPRECATE_LIST': '{{ user }} archived this collection.',
  'ACTIVITIES.LIST_ACTIVITIES.RESTORE_LIST': '{{ user }} restored this collection.',
  'ACTIVITIES.LIST_ACTIVITIES.RENAME_ELEMENT': '{{ user }} renamed the field {{ from }} to {{ to }}.',
  'ACTIVITIES.LIST_ACTIVITIES.CHANGE_ELEMENTCATEGORY': '{{ user }} migrated {{ element }} from {{ from }} to {{ to }}.',
  'ACTIVITIES.LIST_ACTIVITIES.CREATE_ELEMENT': '{{ user }} created the field {{ element }}.',
  'ACTIVITIES.LIST_ACTIVITIES.DEPRECATE_ELEMENT': '{{ user }} deleted the field {{ element }}.',
  'ACTIVITIES.LIST_ACTIVITIES.ALL_DEPENDENCIES_OF_ENTRY_ARE_DONE':
    '{{ user }} marked the last dependency as done. {{ entry }} can now be started.',
  'ACTIVITIES.LIST_ACTIVITIES.RESTORE_ELEMENT': '{{ user }} restored the field {{ element }}.',
  'ACTIVITIES.LIST_ACTIVITIES.PUBLISHED_LIST': '{{ user }} published this collection.',
  'ACTIVITIES.LIST_ACTIVITIES.UNPUBLISHED_LIST': '{{ user }} unpublished this collection.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.CREATE_ENTRY': '{{ user }} created {{ entry }} in {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.DEPRECATE_ENTRY': '{{ user }} archived {{ entry }} in {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.DELETE_ENTRY': '{{ user }} deleted an item from {{ list}}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.MOVE_ENTRY': '{{ user }} moved {{ entry }} from {{ listFrom }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.COPY_ENTRY': '{{ user }} copied {{ entry }} from {{ listFrom }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.MOVE_ENTRY_AWAY': '{{ user }} moved {{ entry }} to {{ listTo }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RESTORE_ENTRY': '{{ user }} restored {{ entry }} in {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.DEFAULT':
    '{{ user }} changed {{ element }} of {{ entry }} to {{ to }} in {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.DEFAULT_FROM':
    '{{ user }} changed {{ element }} of {{ entry }} from {{ from }} to {{ to }} in {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.CLEAR':
    '{{ user }} cleared {{ element }} of {{ entry }} in {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.CHECK':
    '{{ user }} checked {{ element }} of {{ entry }} in {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.UNCHECK':
    '{{ user }} unchecked {{ element }} of {{ entry }} in {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.ELEMENT_ONLY':
    '{{ user }} changed {{ element }} of {{ entry }} in {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.BULK.ADD':
    '{{ user }} added {{ added }} to {{ element }} of {{ entry }} in {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.BULK.REMOVE':
    '{{ user }} removed {{ removed }} from {{ element }} of {{ entry }} in {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.BULK.SET':
    '{{ user }} set {{ element }} of {{ entry }} to {{ added }} in {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.BULK.REPLACE':
    '{{ user }} replaced {{ removed }} in {{ element }} of {{ entry }} in {{ list }} with {{ added }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.CREATE_CHECKLIST':
    '{{ user }} added a checklist to {{ entry }} in {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.DELETE_CHECKLIST':
    '{{ user }} deleted a checklist called {{ removed }} from {{ entry }} in {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.UPDATE_CHECKLISTS':
    '{{ user }} updated the checklists of {{ entry }} in {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_DONE': '{{ user }} marked {{ entry }} as done in {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_NOT_DONE':
    '{{ user }} marked {{ entry }} as not done in {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRIES_BULK':
    '{{ user }} changed {{ count }} {{ entryNamePlural }} in {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.COPY_ENTRIES_BULK':
    '{{ user }} copied {{ count }} {{ entryNamePlural }} in {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.IMPORT_ENTRIES_BULK':
    '{{ user }} imported {{ count }} {{ entryNamePlural }} into {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.CREATE_LIST': '{{ user }} created collection {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RENAME_LIST': '{{ user }} renamed {{ list }} from {{ from }} to {{ to }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.DEPRECATE_LIST': '{{ user }} archived collection {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RESTORE_LIST': '{{ user }} restored collection {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.DELETE_LIST': '{{ user }} deleted collection {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.CREATE_WORKSPACE': '{{ user }} created this workspace',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RENAME_WORKSPACE': '{{ user }} renamed this workspace from {{ from }} to {{ to }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.DEPRECATE_WORKSPACE': '{{ user }} deleted this workspace.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RESTORE_WORKSPACE': '{{ user }} restored this workspace.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RENAME_ELEMENT':
    '{{ user }} renamed the field in {{ list }} {{ from }} to {{ to }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.CHANGE_ELEMENTCATEGORY':
    '{{ user }} migrated {{ element }} in {{ list }} from {{ from }} to {{ to }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.CREATE_ELEMENT': '{{ user }} created the field {{ element }} in {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.DEPRECATE_ELEMENT': '{{ user }} deleted the field {{ element }} in {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.ALL_DEPENDENCIES_OF_ENTRY_ARE_DONE':
    '{{ user }} marked the last dependency as done. {{ entry }} in {{ list }} can now be started.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RESTORE_ELEMENT': '{{ user }} restored the field {{ element }} in {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.PUBLISHED_LIST': '{{ user }} published collection {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UNPUBLISHED_LIST': '{{ user }} unpublished collection {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.CREATE_ENTRY': '{{ user }} created {{ entry }} in {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.DEPRECATE_ENTRY': '{{ user }} archived {{ entry }} in {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.DELETE_ENTRY': '{{ user }} deleted an item from {{ list}} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.MOVE_ENTRY': '{{ user }} moved {{ entry }} from {{ listFrom }}.',
  'ACTIVITIES.USER_ACTIVITIES.COPY_ENTRY': '{{ user }} copied {{ entry }} from {{ listFrom }}.',
  'ACTIVITIES.USER_ACTIVITIES.MOVE_ENTRY_AWAY': '{{ user }} moved {{ entry }} to {{ listTo }}.',
  'ACTIVITIES.USER_ACTIVITIES.RESTORE_ENTRY': '{{ user }} restored {{ entry }} in {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.DEFAULT':
    '{{ user }} changed {{ element }} of {{ entry }} to {{ to }} in {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.DEFAULT_FROM':
    '{{ user }} changed {{ element }} of {{ entry }} from {{ from }} to {{ to }} in {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.CLEAR':
    '{{ user }} cleared {{ element }} of {{ entry }} in {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.CHECK':
    '{{ user }} checked {{ element }} of {{ entry }} in {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.UNCHECK':
    '{{ user }} unchecked {{ element }} of {{ entry }} in {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.ELEMENT_ONLY':
    '{{ user }} changed {{ element }} of {{ entry }} in {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.BULK.ADD':
    '{{ user }} added {{ added }} to {{ element }} of {{ entry }} in {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.BULK.REMOVE':
    '{{ user }} removed {{ removed }} from {{ element }} of {{ entry }} in {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.BULK.SET':
    '{{ user }} set {{ element }} of {{ entry }} to {{ added }} in {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.BULK.REPLACE':
    '{{ user }} replaced {{ removed }} in {{ element }} of {{ entry }} in {{ list }} ({{ workspace }}) with {{ added }}.',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.CREATE_CHECKLIST':
    '{{ user }} added a checklist to {{ entry }} in {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.DELETE_CHECKLIST':
    '{{ user }} deleted a checklist called {{ removed }} from {{ entry }} in {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.UPDATE_CHECKLISTS':
    '{{ user }} updated the checklists of {{ entry }} in {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_DONE':
    '{{ user }} marked {{ entry }} as done in {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_NOT_DONE':
    '{{ user }} marked {{ entry }} as not done in {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRIES_BULK':
    '{{ user }} changed {{ count }} {{ entryNamePlural }} in {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.COPY_ENTRIES_BULK': '{{ user }} copied {{ count }} {{ entryNamePlural }} in {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.IMPORT_ENTRIES_BULK':
    '{{ user }} imported {{ count }} {{ entryNamePlural }} into {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.CREATE_LIST': '{{ user }} created collection {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.RENAME_LIST': '{{ user }} renamed collection {{ list }} from {{ from }} to {{ to }}.',
  'ACTIVITIES.USER_ACTIVITIES.DEPRECATE_LIST': '{{ user }} archived collection {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.RESTORE_LIST': '{{ user }} restored collection {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.DELETE_LIST': '{{ user }} deleted collection {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.CREATE_WORKSPACE': '{{ user }} created workspace {{ workspace }}',
  'ACTIVITIES.USER_ACTIVITIES.RENAME_WORKSPACE':
    '{{ user }} renamed workspace {{ workspace }} from {{ from }} to {{ to }}.',
  'ACTIVITIES.USER_ACTIVITIES.DEPRECATE_WORKSPACE': '{{ user }} deleted workspace {{ workspace }}.',
  'ACTIVITIES.USER_ACTIVITIES.RESTORE_WORKSPACE': '{{ user }} restored workspace {{ workspace }}.',
  'ACTIVITIES.USER_ACTIVITIES.RENAME_ELEMENT': '{{ user }} renamed the field in {{ list }} {{ from }} to {{ to }}.',
  'ACTIVITIES.USER_ACTIVITIES.CHANGE_ELEMENTCATEGORY':
    '{{ user }} migrated {{ element }} in {{ list }} from {{ from }} to {{ to }}.',
  'ACTIVITIES.USER_ACTIVITIES.CREATE_ELEMENT': '{{ user }} created the field {{ element }} in {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.DEPRECATE_ELEMENT': '{{ user }} deleted the field {{ element }} in {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.RESTORE_ELEMENT': '{{ user }} restored the field {{ element }} in {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.ALL_DEPENDENCIES_OF_ENTRY_ARE_DONE':
    '{{ user }} marked the last dependency as done. {{ entry }} in {{ list }} ({{ workspace }}) can now be started.',
  'ACTIVITIES.USER_ACTIVITIES.PUBLISHED_LIST': '{{ user }} published collection {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.UNPUBLISHED_LIST': '{{ user }} unpublished collection {{ list }}.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.UNKNOWN': 'Unknown activity by {{ from }}',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.ADDED_USER_TO_ORGANIZATION': '{{ from }} added user {{ user }}.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.ADDED_GROUP_TO_ORGANIZATION': '{{ from }} added group {{ group }}.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.ADDED_USER_TO_GROUP': '{{ from }} added user {{ user }} to {{ group }}.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.ADDED_SUBGROUP_TO_GROUP':
    '{{ from }} added subgroup {{ subgroup }} to {{ group }}.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.REMOVED_USER_FROM_ORGANIZATION': '{{ from }} removed user {{ user }}.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.REMOVED_GROUP_FROM_ORGANIZATION': '{{ from }} removed group {{ group }}.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.REMOVED_USER_FROM_GROUP': '{{ from }} removed user {{ user }} from {{ group }}.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.REMOVED_SUBGROUP_FROM_GROUP':
    '{{ from }} removed subgroup {{ subgroup }} from {{ group }}.',
  MANAGE_SUBSCRIPTIONS: 'Manage Subscriptions',
  NO_SUBSCRIPTIONS_PLACEHOLDER: 'No Subscriptions',
};
