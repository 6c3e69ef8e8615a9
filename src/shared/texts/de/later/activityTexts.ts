/*
 * Supplies the German wording for the activity feed, its comment controls and the subscription
 * menus, as one flat table from text key to sentence. The English table is imported only as a
 * type, so it fixes which keys must exist here but adds no import at run time. The same events are
 * worded again for an entry, a list, a workspace and a user, and the key's second segment tells
 * these scopes apart. Names in double braces are slots that must be filled before a sentence is
 * shown.
 */
import type { Translated } from '../../Translation';
import type { activityTexts as english } from '../../later/activityTexts';

/**
 * The annotation makes the compiler reject a missing or additional key, but each value is merely
 * `string`, so a misspelled slot name still compiles; keep the names as they are when rewording.
 * Wider scopes carry more context: CREATE_ENTRY has no place for an entry or a list, adds `list`
 * for a workspace, and adds `list` and `workspace` for a user. The entry's slot is `entryName`
 * under ENTRY_ACTIVITIES but `entry` in the other scopes. Under ORGANIZATION_ACTIVITIES, `from` is
 * the person acting and `user` the one affected, whereas in the rename texts `from` is the old
 * name. BULK.SET shows only `added`; BULK.REPLACE needs `removed` too.
 */
export const activityTexts: Translated<typeof english> = {
  LIST_SUBSCRIPTION_EXPLANATION: 'Sie erhalten Mitteilungen über Änderungen an Aufgaben, die Sie abonniert haben.',
  AUTOMATICALLY_ASSIGN_ME_TO_ITEMS_WHEN_ASSIGNED: 'Aufgaben, die mir zugewiesen sind, automatisch abonnieren',
  'LIST_UNSUBSCRIBE_DROPDOWN.TEXT':
    'Sie können die Liste jederzeit wieder abonnieren. Bis dahin erhalten Sie keine Mitteilungen über Änderungen in dieser Liste.',
  'LIST_UNSUBSCRIBE_DROPDOWN.IS_SUBSCRIBED': 'Sie haben diese Liste abonniert.',
  'LIST_ENTRY_UNSUBSCRIBE_DROPDOWN.IS_SUBSCRIBED': 'Sie haben diese Aufgabe abonniert.',
  'LIST_UNSUBSCRIBE_DROPDOWN.HEADING': 'Abo beenden?',
  SUBSCRIPTIONS: 'Abos',
  'FILTER_UNSUBSCRIBE_DROPDOWN.TEXT':
    'Sie können den Filter jederzeit wieder abonnieren. Bis dahin erhalten Sie keine Mitteilungen über Änderungen an Items, die zu diesem Filter passen.',
  'ACTIVITIES.ACTIVITY': 'Aktivität',
  'ACTIVITIES.ACTIVITIES': 'Aktivitäten',
  'ACTIVITIES.CONTENT_PLACEHOLDER': 'Schreiben Sie Kommentare und erwähnen Sie Teammitglieder mit @',
  'ACTIVITIES.COMMENT': 'Kommentar',
  'ACTIVITIES.COMMENTS': 'Kommentare',
  'ACTIVITIES.CHANGES': 'Änderungen',
  'ACTIVITIES.CHANGES_NEED_CONNECTION': 'Änderungen sehen Sie, sobald Sie wieder online sind.',
  'ACTIVITIES.ADD_COMMENT': 'Kommentar hinzufügen…',
  'ACTIVITIES.MENTION_USER': 'Mitglied erwähnen',
  'ACTIVITIES.LOAD_MORE_ACTIVITIES': 'Weitere Aktivitäten laden',
  'ACTIVITIES.REPLY_TO_COMMENT': 'Auf Kommentar antworten',
  'ACTIVITIES.REPLY_TO_COMMENT_PLACEHOLDER': 'Antworten…',
  'ACTIVITIES.REPLY': 'Antworten',
  'ACTIVITIES.EDIT': 'Bearbeiten',
  'ACTIVITIES.DELETE': 'Löschen',
  'ACTIVITIES.COMMENT_ON_ACTIVITY': 'Kommentieren',
  'ACTIVITIES.COMMENT_ON_ACTIVITY_PLACEHOLDER': 'Kommentieren…',
  'ACTIVITIES.DELETE_COMMENT_CONFIRMATION.TITLE': 'Möchten Sie diesen Kommentar löschen?',
  'ACTIVITIES.DELETE_COMMENT_CONFIRMATION.TEXT': 'Das lässt sich nicht rückgängig machen.',
  'ACTIVITIES.ENTRY_ACTIVITIES.CREATE_ENTRY': '{{ entryName }} von {{ user }} erstellt.',
  'ACTIVITIES.ENTRY_ACTIVITIES.DEPRECATE_ENTRY': '{{ entryName }} von {{ user }} archiviert.',
  'ACTIVITIES.ENTRY_ACTIVITIES.MOVE_ENTRY': '{{ entryName }} von {{ user }} aus {{ listFrom }} hierher verschoben.',
  'ACTIVITIES.ENTRY_ACTIVITIES.COPY_ENTRY': '{{ entryName }} von {{ user }} aus {{ listFrom }} kopiert.',
  'ACTIVITIES.ENTRY_ACTIVITIES.MOVE_ENTRY_AWAY': '{{ entryName }} von {{ user }} nach {{ listTo }} verschoben.',
  'ACTIVITIES.ENTRY_ACTIVITIES.RESTORE_ENTRY': '{{ entryName }} von {{ user }} wiederhergestellt.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.DEFAULT': '{{ user }} hat {{ element }} in {{ to }} geändert.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.DEFAULT_FROM':
    '{{ user }} hat {{ element }} von {{ from }} in {{ to }} geändert.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.CLEAR': '{{ user }} hat {{ element }} geleert.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.CHECK': '{{ user }} hat {{ element }} abgehakt.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.UNCHECK': '{{ user }} hat das Häkchen bei {{ element }} entfernt.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.ELEMENT_ONLY': '{{ user }} hat {{ element }} geändert.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.BULK.ADD': '{{ user }} hat {{ added }} zu {{ element }} hinzugefügt.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.BULK.REMOVE': '{{ user }} hat {{ removed }} aus {{ element }} entfernt.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.BULK.SET': '{{ user }} hat {{ element }} auf {{ added }} gesetzt.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.BULK.REPLACE':
    '{{ user }} hat {{ removed }} in {{ element }} durch {{ added }} ersetzt.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.CREATE_CHECKLIST': '{{ user }} hat eine Checkliste hinzugefügt.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.DELETE_CHECKLIST': '{{ user }} hat die Checkliste {{ removed }} gelöscht.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.UPDATE_CHECKLISTS': '{{ user }} hat die Checklisten geändert.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_DONE': '{{ entryName }} von {{ user }} als erledigt markiert.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_NOT_DONE':
    '{{ entryName }} von {{ user }} als nicht erledigt markiert.',
  'ACTIVITIES.ENTRY_ACTIVITIES.ALL_DEPENDENCIES_OF_ENTRY_ARE_DONE':
    '{{ user }} hat die letzte Abhängigkeit als erledigt markiert. {{ entryName }} kann jetzt begonnen werden.',
  'ACTIVITIES.LIST_ACTIVITIES.CREATE_ENTRY': '{{ user }} hat {{ entry }} erstellt.',
  'ACTIVITIES.LIST_ACTIVITIES.DELETE_ENTRY': '{{ user }} hat ein Item aus {{ list }} gelöscht.',
  'ACTIVITIES.LIST_ACTIVITIES.DEPRECATE_ENTRY': '{{ user }} hat {{ entry }} archiviert.',
  'ACTIVITIES.LIST_ACTIVITIES.MOVE_ENTRY': '{{ user }} hat {{ entry }} aus {{ listFrom }} hierher verschoben.',
  'ACTIVITIES.LIST_ACTIVITIES.COPY_ENTRY': '{{ user }} hat {{ entry }} aus {{ listFrom }} kopiert.',
  'ACTIVITIES.LIST_ACTIVITIES.MOVE_ENTRY_AWAY': '{{ user }} hat {{ entry }} nach {{ listTo }} verschoben.',
  'ACTIVITIES.LIST_ACTIVITIES.RESTORE_ENTRY': '{{ user }} hat {{ entry }} wiederhergestellt.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.DEFAULT':
    '{{ user }} hat {{ element }} von {{ entry }} in {{ to }} geändert.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.DEFAULT_FROM':
    '{{ user }} hat bei {{ entry }} {{ element }} von {{ from }} in {{ to }} geändert.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.CLEAR': '{{ user }} hat {{ element }} von {{ entry }} geleert.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.CHECK': '{{ user }} hat {{ element }} von {{ entry }} abgehakt.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.UNCHECK':
    '{{ user }} hat das Häkchen bei {{ element }} von {{ entry }} entfernt.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.ELEMENT_ONLY': '{{ user }} hat {{ element }} von {{ entry }} geändert.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.BULK.ADD':
    '{{ user }} hat {{ added }} zu {{ element }} von {{ entry }} hinzugefügt.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.BULK.REMOVE':
    '{{ user }} hat {{ removed }} aus {{ element }} von {{ entry }} entfernt.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.BULK.SET':
    '{{ user }} hat {{ element }} von {{ entry }} auf {{ added }} gesetzt.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.BULK.REPLACE':
    '{{ user }} hat {{ removed }} in {{ element }} von {{ entry }} durch {{ added }} ersetzt.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.CREATE_CHECKLIST':
    '{{ user }} hat eine Checkliste zu {{ entry }} hinzugefügt.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.DELETE_CHECKLIST':
    '{{ user }} hat die Checkliste {{ removed }} von {{ entry }} gelöscht.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.UPDATE_CHECKLISTS':
    '{{ user }} hat die Checklisten von {{ entry }} geändert.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_DONE': '{{ user }} hat {{ entry }} als erledigt markiert.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_NOT_DONE':
    '{{ user }} hat {{ entry }} als nicht erledigt markiert.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRIES_BULK': '{{ user }} hat {{ count }} {{ entryNamePlural }} geändert.',
  'ACTIVITIES.LIST_ACTIVITIES.COPY_ENTRIES_BULK': '{{ user }} hat {{ count }} {{ entryNamePlural }} kopiert.',
  'ACTIVITIES.LIST_ACTIVITIES.IMPORT_ENTRIES_BULK': '{{ user }} hat {{ count }} {{ entryNamePlural }} importiert.',
  'ACTIVITIES.LIST_ACTIVITIES.RENAME_LIST': '{{ user }} hat diese Collection von {{ from }} in {{ to }} umbenannt.',
  'ACTIVITIES.LIST_ACTIVITIES.CREATE_LIST': '{{ user }} hat diese Collection erstellt.',
  'ACTIVITIES.LIST_ACTIVITIES.DEPRECATE_LIST': '{{ user }} hat diese Collection archiviert.',
  'ACTIVITIES.LIST_ACTIVITIES.RESTORE_LIST': '{{ user }} hat diese Collection wiederhergestellt.',
  'ACTIVITIES.LIST_ACTIVITIES.RENAME_ELEMENT': '{{ user }} hat das Feld {{ from }} in {{ to }} umbenannt.',
  'ACTIVITIES.LIST_ACTIVITIES.CHANGE_ELEMENTCATEGORY':
    '{{ user }} hat {{ element }} von {{ from }} nach {{ to }} migriert.',
  'ACTIVITIES.LIST_ACTIVITIES.CREATE_ELEMENT': '{{ user }} hat das Feld {{ element }} erstellt.',
  'ACTIVITIES.LIST_ACTIVITIES.DEPRECATE_ELEMENT': '{{ user }} hat das Feld {{ element }} gelöscht.',
  'ACTIVITIES.LIST_ACTIVITIES.ALL_DEPENDENCIES_OF_ENTRY_ARE_DONE':
    '{{ user }} hat die letzte Abhängigkeit als erledigt markiert. {{ entry }} kann jetzt begonnen werden.',
  'ACTIVITIES.LIST_ACTIVITIES.RESTORE_ELEMENT': '{{ user }} hat das Feld {{ element }} wiederhergestellt.',
  'ACTIVITIES.LIST_ACTIVITIES.PUBLISHED_LIST': '{{ user }} hat diese Collection veröffentlicht.',
  'ACTIVITIES.LIST_ACTIVITIES.UNPUBLISHED_LIST': '{{ user }} hat die Veröffentlichung dieser Collection beendet.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.CREATE_ENTRY': '{{ user }} hat {{ entry }} in {{ list }} erstellt.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.DEPRECATE_ENTRY': '{{ user }} hat {{ entry }} in {{ list }} archiviert.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.DELETE_ENTRY': '{{ user }} hat ein Item aus {{ list}} gelöscht.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.MOVE_ENTRY': '{{ user }} hat {{ entry }} aus {{ listFrom }} verschoben.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.COPY_ENTRY': '{{ user }} hat {{ entry }} aus {{ listFrom }} kopiert.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.MOVE_ENTRY_AWAY': '{{ user }} hat {{ entry }} nach {{ listTo }} verschoben.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RESTORE_ENTRY': '{{ user }} hat {{ entry }} in {{ list }} wiederhergestellt.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.DEFAULT':
    '{{ user }} hat in {{ list }} {{ element }} von {{ entry }} in {{ to }} geändert.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.DEFAULT_FROM':
    '{{ user }} hat in {{ list }} bei {{ entry }} {{ element }} von {{ from }} in {{ to }} geändert.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.CLEAR':
    '{{ user }} hat {{ element }} von {{ entry }} in {{ list }} geleert.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.CHECK':
    '{{ user }} hat {{ element }} von {{ entry }} in {{ list }} abgehakt.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.UNCHECK':
    '{{ user }} hat das Häkchen bei {{ element }} von {{ entry }} in {{ list }} entfernt.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.ELEMENT_ONLY':
    '{{ user }} hat {{ element }} von {{ entry }} in {{ list }} geändert.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.BULK.ADD':
    '{{ user }} hat {{ added }} zu {{ element }} von {{ entry }} in {{ list }} hinzugefügt.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.BULK.REMOVE':
    '{{ user }} hat {{ removed }} aus {{ element }} von {{ entry }} in {{ list }} entfernt.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.BULK.SET':
    '{{ user }} hat {{ element }} von {{ entry }} in {{ list }} auf {{ added }} gesetzt.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.BULK.REPLACE':
    '{{ user }} hat {{ removed }} in {{ element }} von {{ entry }} in {{ list }} durch {{ added }} ersetzt.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.CREATE_CHECKLIST':
    '{{ user }} hat eine Checkliste zu {{ entry }} in {{ list }} hinzugefügt.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.DELETE_CHECKLIST':
    '{{ user }} hat die Checkliste {{ removed }} von {{ entry }} in {{ list }} gelöscht.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.UPDATE_CHECKLISTS':
    '{{ user }} hat die Checklisten von {{ entry }} in {{ list }} geändert.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_DONE':
    '{{ user }} hat {{ entry }} in {{ list }} als erledigt markiert.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_NOT_DONE':
    '{{ user }} hat {{ entry }} in {{ list }} als nicht erledigt markiert.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRIES_BULK':
    '{{ user }} hat {{ count }} {{ entryNamePlural }} in {{ list }} geändert.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.COPY_ENTRIES_BULK':
    '{{ user }} hat {{ count }} {{ entryNamePlural }} in {{ list }} kopiert.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.IMPORT_ENTRIES_BULK':
    '{{ user }} hat {{ count }} {{ entryNamePlural }} in {{ list }} importiert.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.CREATE_LIST': '{{ user }} hat die Collection {{ list }} erstellt.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RENAME_LIST': '{{ user }} hat {{ list }} von {{ from }} in {{ to }} umbenannt.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.DEPRECATE_LIST': '{{ user }} hat die Collection {{ list }} archiviert.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RESTORE_LIST': '{{ user }} hat die Collection {{ list }} wiederhergestellt.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.DELETE_LIST': '{{ user }} hat die Collection {{ list }} gelöscht.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.CREATE_WORKSPACE': '{{ user }} hat diesen Workspace erstellt',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RENAME_WORKSPACE':
    '{{ user }} hat diesen Workspace von {{ from }} in {{ to }} umbenannt.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.DEPRECATE_WORKSPACE': '{{ user }} hat diesen Workspace gelöscht.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RESTORE_WORKSPACE': '{{ user }} hat diesen Workspace wiederhergestellt.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RENAME_ELEMENT': '{{ user }} hat das Feld {{ from }} in {{ to }} umbenannt.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.CHANGE_ELEMENTCATEGORY':
    '{{ user }} hat {{ element }} von {{ from }} nach {{ to }} migriert.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.CREATE_ELEMENT': '{{ user }} hat das Feld {{ element }} erstellt.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.DEPRECATE_ELEMENT': '{{ user }} hat das Feld {{ element }} gelöscht.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.ALL_DEPENDENCIES_OF_ENTRY_ARE_DONE':
    '{{ user }} hat die letzte Abhängigkeit als erledigt markiert. {{ entry }} in {{ list }} kann jetzt begonnen werden.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RESTORE_ELEMENT':
    '{{ user }} hat das Feld {{ element }} in {{ list }} wiederhergestellt.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.PUBLISHED_LIST': '{{ user }} hat die Collection {{ list }} veröffentlicht.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UNPUBLISHED_LIST':
    '{{ user }} hat die Veröffentlichung der Collection {{ list }} beendet.',
  'ACTIVITIES.USER_ACTIVITIES.CREATE_ENTRY': '{{ user }} hat {{ entry }} in {{ list }} ({{ workspace }}) erstellt.',
  'ACTIVITIES.USER_ACTIVITIES.DEPRECATE_ENTRY':
    '{{ user }} hat {{ entry }} in {{ list }} ({{ workspace }}) archiviert.',
  'ACTIVITIES.USER_ACTIVITIES.DELETE_ENTRY': '{{ user }} hat ein Item aus {{ list}} ({{ workspace }}) gelöscht.',
  'ACTIVITIES.USER_ACTIVITIES.MOVE_ENTRY': '{{ user }} hat {{ entry }} aus {{ listFrom }} verschoben.',
  'ACTIVITIES.USER_ACTIVITIES.COPY_ENTRY': '{{ user }} hat {{ entry }} aus {{ listFrom }} kopiert.',
  'ACTIVITIES.USER_ACTIVITIES.MOVE_ENTRY_AWAY': '{{ user }} hat {{ entry }} nach {{ listTo }} verschoben.',
  'ACTIVITIES.USER_ACTIVITIES.RESTORE_ENTRY':
    '{{ user }} hat {{ entry }} in {{ list }} ({{ workspace }}) wiederhergestellt.',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.DEFAULT':
    '{{ user }} hat in {{ list }} ({{ workspace }}) {{ element }} von {{ entry }} in {{ to }} geändert.',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.DEFAULT_FROM':
    '{{ user }} hat in {{ list }} ({{ workspace }}) bei {{ entry }} {{ element }} von {{ from }} in {{ to }} geändert.',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.CLEAR':
    '{{ user }} hat {{ element }} von {{ entry }} in {{ list }} ({{ workspace }}) geleert.',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.CHECK':
    '{{ user }} hat {{ element }} von {{ entry }} in {{ list }} ({{ workspace }}) abgehakt.',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.UNCHECK':
    '{{ user }} hat das Häkchen bei {{ element }} von {{ entry }} in {{ list }} ({{ workspace }}) entfernt.',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.ELEMENT_ONLY':
    '{{ user }} hat {{ element }} von {{ entry }} in {{ list }} ({{ workspace }}) geändert.',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.BULK.ADD':
    '{{ user }} hat {{ added }} zu {{ element }} von {{ entry }} in {{ list }} ({{ workspace }}) hinzugefügt.',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.BULK.REMOVE':
    '{{ user }} hat {{ removed }} aus {{ element }} von {{ entry }} in {{ list }} ({{ workspace }}) entfernt.',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.BULK.SET':
    '{{ user }} hat {{ element }} von {{ entry }} in {{ list }} ({{ workspace }}) auf {{ added }} gesetzt.',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.BULK.REPLACE':
    '{{ user }} hat {{ removed }} in {{ element }} von {{ entry }} in {{ list }} ({{ workspace }}) durch {{ added }} ersetzt.',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.CREATE_CHECKLIST':
    '{{ user }} hat eine Checkliste zu {{ entry }} in {{ list }} ({{ workspace }}) hinzugefügt.',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.DELETE_CHECKLIST':
    '{{ user }} hat die Checkliste {{ removed }} von {{ entry }} in {{ list }} ({{ workspace }}) gelöscht.',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.UPDATE_CHECKLISTS':
    '{{ user }} hat die Checklisten von {{ entry }} in {{ list }} ({{ workspace }}) geändert.',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_DONE':
    '{{ user }} hat {{ entry }} in {{ list }} ({{ workspace }}) als erledigt markiert.',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_NOT_DONE':
    '{{ user }} hat {{ entry }} in {{ list }} ({{ workspace }}) als nicht erledigt markiert.',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRIES_BULK':
    '{{ user }} hat {{ count }} {{ entryNamePlural }} in {{ list }} geändert.',
  'ACTIVITIES.USER_ACTIVITIES.COPY_ENTRIES_BULK':
    '{{ user }} hat {{ count }} {{ entryNamePlural }} in {{ list }} kopiert.',
  'ACTIVITIES.USER_ACTIVITIES.IMPORT_ENTRIES_BULK':
    '{{ user }} hat {{ count }} {{ entryNamePlural }} in {{ list }} importiert.',
  'ACTIVITIES.USER_ACTIVITIES.CREATE_LIST': '{{ user }} hat die Collection {{ list }} erstellt.',
  'ACTIVITIES.USER_ACTIVITIES.RENAME_LIST':
    '{{ user }} hat die Collection {{ list }} von {{ from }} in {{ to }} umbenannt.',
  'ACTIVITIES.USER_ACTIVITIES.DEPRECATE_LIST': '{{ user }} hat die Collection {{ list }} archiviert.',
  'ACTIVITIES.USER_ACTIVITIES.RESTORE_LIST': '{{ user }} hat die Collection {{ list }} wiederhergestellt.',
  'ACTIVITIES.USER_ACTIVITIES.DELETE_LIST': '{{ user }} hat die Collection {{ list }} gelöscht.',
  'ACTIVITIES.USER_ACTIVITIES.CREATE_WORKSPACE': '{{ user }} hat den Workspace {{ workspace }} erstellt',
  'ACTIVITIES.USER_ACTIVITIES.RENAME_WORKSPACE':
    '{{ user }} hat den Workspace {{ workspace }} von {{ from }} in {{ to }} umbenannt.',
  'ACTIVITIES.USER_ACTIVITIES.DEPRECATE_WORKSPACE': '{{ user }} hat den Workspace {{ workspace }} gelöscht.',
  'ACTIVITIES.USER_ACTIVITIES.RESTORE_WORKSPACE': '{{ user }} hat den Workspace {{ workspace }} wiederhergestellt.',
  'ACTIVITIES.USER_ACTIVITIES.RENAME_ELEMENT': '{{ user }} hat das Feld {{ from }} in {{ to }} umbenannt.',
  'ACTIVITIES.USER_ACTIVITIES.CHANGE_ELEMENTCATEGORY':
    '{{ user }} hat {{ element }} von {{ from }} nach {{ to }} verschoben.',
  'ACTIVITIES.USER_ACTIVITIES.CREATE_ELEMENT': '{{ user }} hat das Feld {{ element }} erstellt.',
  'ACTIVITIES.USER_ACTIVITIES.DEPRECATE_ELEMENT': '{{ user }} hat das Feld {{ element }} gelöscht.',
  'ACTIVITIES.USER_ACTIVITIES.RESTORE_ELEMENT':
    '{{ user }} hat das Feld {{ element }} in {{ list }} wiederhergestellt.',
  'ACTIVITIES.USER_ACTIVITIES.ALL_DEPENDENCIES_OF_ENTRY_ARE_DONE':
    '{{ user }} hat die letzte Abhängigkeit als erledigt markiert. {{ entry }} in {{ list }} ({{ workspace }}) kann jetzt begonnen werden.',
  'ACTIVITIES.USER_ACTIVITIES.PUBLISHED_LIST': '{{ user }} hat die Collection {{ list }} veröffentlicht.',
  'ACTIVITIES.USER_ACTIVITIES.UNPUBLISHED_LIST':
    '{{ user }} hat die Veröffentlichung der Collection {{ list }} beendet.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.UNKNOWN': 'Unbekannte Aktivität von {{ from }}',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.ADDED_USER_TO_ORGANIZATION': '{{ from }} hat den Nutzer {{ user }} hinzugefügt.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.ADDED_GROUP_TO_ORGANIZATION':
    '{{ from }} hat die Gruppe {{ group }} hinzugefügt.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.ADDED_USER_TO_GROUP':
    '{{ from }} hat den Nutzer {{ user }} zu {{ group }} hinzugefügt.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.ADDED_SUBGROUP_TO_GROUP':
    '{{ from }} hat die Untergruppe {{ subgroup }} zu {{ group }} hinzugefügt.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.REMOVED_USER_FROM_ORGANIZATION': '{{ from }} hat den Nutzer {{ user }} entfernt.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.REMOVED_GROUP_FROM_ORGANIZATION':
    '{{ from }} hat die Gruppe {{ group }} entfernt.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.REMOVED_USER_FROM_GROUP':
    '{{ from }} hat den Nutzer {{ user }} aus {{ group }} entfernt.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.REMOVED_SUBGROUP_FROM_GROUP':
    '{{ from }} hat die Untergruppe {{ subgroup }} aus {{ group }} entfernt.',
  MANAGE_SUBSCRIPTIONS: 'Abos verwalten',
  NO_SUBSCRIPTIONS_PLACEHOLDER: 'Keine Abos',
};
