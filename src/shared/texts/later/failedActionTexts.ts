/**
 * Maps flat, dotted keys to the English sentences shown when creating, updating, moving or
 * deleting something fails, plus the headings and explanations of a failure dialog. Nothing is
 * computed here: an entry is a plain string, and its double-brace parts are template slots that
 * stay literal until a translation step fills them with values such as the list name or display
 * string. The placeholder names are therefore a contract with whoever supplies the values, and
 * renaming one here without changing the supplier leaves that part of the sentence unfilled.
 * Variants ending in GENERIC have no slots, so they suit failures where no task name is at hand.
 */
export const failedActionTexts = {
  'STORE.UNSTORED_CHANGES.TITLE': 'Keep this window open',
  'STORE.UNSTORED_CHANGES.MESSAGE':
    'Your latest changes exist only in this window, until they reach the server or this device has room for them.',
  'STORE.USER_NOT_CACHED': 'User not cached',
  'STORE.ERROR_MESSAGES.CREATE_LIST_FAILED': 'Creating the list "{{ list }}" did not work as expected.',
  'STORE.ERROR_MESSAGES.CREATE_ENTRY_FAILED': 'Creating the task "{{ displayString }}" did not work as expected.',
  'STORE.ERROR_MESSAGES.CREATE_ENTRY_EXISTS':
    'Creating the task "{{ displayString }}" did not work as expected.\nIt seems like this task already exists. In order to find it, please try to cancel this action and to reload the page.',
  'STORE.ERROR_MESSAGES.UPDATE_ENTRY_FAILED':
    "We were unable to update {{ displayString ? '\"' + displayString + '\"' : 'one of your tasks' }}, sorry about that.",
  'STORE.ERROR_MESSAGES.UPDATE_ENTRY_FAILED_WITH_VALUE':
    "We were unable to update {{ displayString ? '\"' + displayString + '\"' : 'one of your tasks' }}, sorry about that. The following value did not get saved: {{ value }}.",
  'STORE.ERROR_MESSAGES.DELETE_ENTRY_FAILED': 'Deleting the task "{{ displayString }}" did not work as expected.',
  'STORE.ERROR_MESSAGES.DELETE_ENTRY_FAILED_GENERIC': 'An error occurred while deleting the task.',
  'STORE.ERROR_MESSAGES.DEPRECATE_ENTRY_FAILED_GENERIC': 'An error occurred while archiving the task.',
  'STORE.ERROR_MESSAGES.DEPRECATE_ENTRY_FAILED': 'Archiving the task "{{ displayString }}" did not work as expected.',
  'STORE.ERROR_MESSAGES.REORDER_ENTRIES_FAILED_GENERIC': 'An error occurred while reordering tasks.',
  'STORE.ERROR_MESSAGES.REORDER_ENTRIES_FAILED':
    'Reordering the task "{{ displayString }}" did not work as expected. Sorry about that.',
  'STORE.ERROR_MESSAGES.WORKSPACE_CREATION_FAILED': 'Creating the folder "{{ workspace }}" did not work as expected',
  'STORE.ERROR_MESSAGES.MOVE_LIST_TO_WORKSPACE_FAILED':
    'The list "{{ list }}" could not be moved to the folder "{{ workspace }}".',
  'STORE.ERROR_MESSAGES.USER_UPDATE_FAILED': 'Updating your profile did not work as expected.',
  'STORE.ERROR_MESSAGES.DEPRECATE_LIST_ENTRY_FILE_FAILED': 'Deleting the file "{{ file }}" did not work as expected.',
  'STORE.ERROR_MESSAGES.CREATE_ENTRY_COMMENT_FAILED': 'Creating the comment "{{ message }}" did not work as expected.',
  'STORE.ERROR_MESSAGES.CREATE_LIST_COMMENT_FAILED': 'Creating the comment "{{ message }}" did not work as expected.',
  'STORE.ERROR_MESSAGES.UPDATE_LIST_COMMENT_FAILED':
    'Changing the comment to "{{ message }}" did not work as expected.',
  'STORE.ERROR_MESSAGES.DEPRECATE_LIST_COMMENT_FAILED':
    'Deleting the comment "{{ message }}" did not work as expected.',
  'STORE.ERROR_MESSAGES.CREATE_LIST_VIEW_FAILED': 'Creating the view "{{ name }}" did not work as expected.',
  'STORE.ERROR_MESSAGES.UPDATE_LIST_VIEW_FAILED': 'Updating the view "{{ name }}" did not work as expected.',
  'STORE.ERROR_MESSAGES.REORDER_LIST_VIEW_FAILED': 'Reordering the view "{{ name }}" did not work as expected.',
  'STORE.ERROR_MESSAGES.DEPRECATE_LIST_VIEW_FAILED': 'Deleting the view "{{ name }}" did not work as expected.',
  'STORE.ERROR_MESSAGES.CREATE_LIST_FILTER_FAILED': 'Creating the filter "{{ name }}" did not work as expected.',
  'STORE.ERROR_MESSAGES.UPDATE_LIST_FILTER_FAILED': 'Updating the filter "{{ name }}" did not work as expected.',
  'STORE.ERROR_MESSAGES.DEPRECATE_LIST_FILTER_FAILED': 'Deleting the filter "{{ name }}" did not work as expected.',
  'STORE.ERROR_MESSAGES.UPDATE_LIST_ELEMENT_FAILED': 'Updating the field "{{ name }}" did not work as expected.',
  'STORE.ERROR_MESSAGES.LIST_ELEMENT_DESCRIPTION_TOO_LONG':
    'The field "{{ name }}" could not be saved because the description was too long: "{{ description }}"',
  'STORE.ERROR_MESSAGES.UPDATE_MINDMAP_FAILED': 'Updating the mind map did not work as expected.',
  'STORE.ERROR_MESSAGES.ACCEPT_TERMS_FAILED': 'Accepting the terms did not work as expected.',
  'STORE.ERROR_MESSAGES.ACCEPT_PRIVACY_POLICY_FAILED': 'Accepting the privacy policy did not work as expected.',
  'STORE.ERROR_MESSAGES.WORKSPACE_NOT_CREATED_YET': 'The workspace "{{ workspace }}" has not yet been created.',
  'STORE.ERROR_MESSAGES.CREATE_EMAIL_FAILED': 'Adding the email address "{{ email }}" did not work as expected.',
  'STORE.ERROR_MESSAGES.ASSIGN_ROLE_FAILED': 'Assigning a role to "{{ user }}" did not work as expected.',
  'ACTION_FAILED_DIALOG.SERVER_ERROR_HEADING': 'The following error was returned from the server',
  'ACTION_FAILED_DIALOG.FEATURE_NOT_AVAILABLE_OFFLINE':
    'This feature is not available offline. Please connect to the internet and try again.',
  'ACTION_FAILED_DIALOG.NOT_SAVED_IN_LIST': 'These changes in "{{ list }}" were not saved:',
  'ACTION_FAILED_DIALOG.LOST_WITH_BACKUP':
    'The server was restored from a backup that does not contain this folder, list, task, field or label.',
  'ACTION_FAILED_DIALOG.FORBIDDEN': "It seems like you don't have permission to perform this action.",
  'ACTION_FAILED_DIALOG.NOT_SAVED': 'This change could not be saved.',
  'ACTION_FAILED_DIALOG.OUTCOME_UNKNOWN':
    'It is not known yet whether this change was made. You can safely try again: nothing will happen twice.',
  'ACTION_FAILED_DIALOG.MAY_STILL_HAPPEN': 'This change may still happen.',
  'ACTION_FAILED_DIALOG.HEADING.CONNECTION_LOST': 'Connection lost',
  'ACTION_FAILED_DIALOG.HEADING.AN_ERROR_OCCURRED': 'An error occurred',
};
