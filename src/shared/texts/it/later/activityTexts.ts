/*
 * Supplies the Italian wording for subscriptions, comments and the activity feed as one flat
 * object of text keys. The same event is worded again for each feed scope, and the scope decides
 * how much context the sentence must carry. An entry feed can say "questo task", a list feed names
 * the entry, a workspace feed usually adds the list, and a user feed often adds the workspace in
 * parentheses. A change in wording for one event therefore usually has to be repeated under the
 * ENTRY, LIST, WORKSPACE and USER groups. Both imports are type-only, so the English table is not
 * loaded at runtime through them.
 */
import type { Translated } from '../../Translation';
import type { activityTexts as english } from '../../later/activityTexts';

/**
 * Keys and placeholder names are identifiers and stay untranslated; only the surrounding words are
 * Italian. Some placeholders hold expressions: entryName 'task' gives "questo task" and any other
 * value "questo item", while entryNamePlural 'tasks' becomes "task" and other plurals print
 * unchanged, so count 3 with 'tasks' reads "ha modificato 3 task". The compared literals must stay
 * English or the task branch stops matching. In most groups user is the person acting and from is
 * an old value or name, but in ORGANIZATION_ACTIVITIES from is the person acting and user is the
 * one added or removed.
 */
export const activityTexts: Translated<typeof english> = {
  LIST_SUBSCRIPTION_EXPLANATION: 'Riceverai notifiche sulle modifiche ai task che segui.',
  AUTOMATICALLY_ASSIGN_ME_TO_ITEMS_WHEN_ASSIGNED: 'Segui automaticamente i task assegnati a me',
  'LIST_UNSUBSCRIBE_DROPDOWN.TEXT':
    'Puoi riprendere a seguirla quando vuoi. Fino ad allora non riceverai notifiche sulle modifiche in questa lista.',
  'LIST_UNSUBSCRIBE_DROPDOWN.IS_SUBSCRIBED': 'Stai seguendo questa lista.',
  'LIST_ENTRY_UNSUBSCRIBE_DROPDOWN.IS_SUBSCRIBED': 'Stai seguendo questo task.',
  'LIST_UNSUBSCRIBE_DROPDOWN.HEADING': 'Non seguire più?',
  SUBSCRIPTIONS: 'Seguiti',
  'FILTER_UNSUBSCRIBE_DROPDOWN.TEXT':
    'Puoi riprendere a seguirlo quando vuoi. Fino ad allora non riceverai notifiche sulle modifiche agli item che corrispondono a questo filtro.',
  'ACTIVITIES.ACTIVITY': 'Attività',
  'ACTIVITIES.ACTIVITIES': 'Attività',
  'ACTIVITIES.CONTENT_PLACEHOLDER': 'Aggiungi commenti e @menziona i membri del tuo team',
  'ACTIVITIES.COMMENT': 'Commento',
  'ACTIVITIES.COMMENTS': 'Commenti',
  'ACTIVITIES.CHANGES': 'Modifiche',
  'ACTIVITIES.CHANGES_NEED_CONNECTION': 'Le modifiche saranno visibili quando tornerai online.',
  'ACTIVITIES.ADD_COMMENT': 'Aggiungi commento...',
  'ACTIVITIES.MENTION_USER': 'Menziona un membro',
  'ACTIVITIES.LOAD_MORE_ACTIVITIES': 'Carica altre attività',
  'ACTIVITIES.REPLY_TO_COMMENT': 'Rispondi al commento',
  'ACTIVITIES.REPLY_TO_COMMENT_PLACEHOLDER': 'Rispondi...',
  'ACTIVITIES.REPLY': 'Rispondi',
  'ACTIVITIES.EDIT': 'Modifica',
  'ACTIVITIES.DELETE': 'Elimina',
  'ACTIVITIES.COMMENT_ON_ACTIVITY': 'Commenta questa attività',
  'ACTIVITIES.COMMENT_ON_ACTIVITY_PLACEHOLDER': 'Commenta...',
  'ACTIVITIES.DELETE_COMMENT_CONFIRMATION.TITLE': 'Vuoi eliminare questo commento?',
  'ACTIVITIES.DELETE_COMMENT_CONFIRMATION.TEXT': "L'operazione non si può annullare.",
  'ACTIVITIES.ENTRY_ACTIVITIES.CREATE_ENTRY':
    "{{ user }} ha creato {{ entryName === 'task' ? 'questo task' : 'questo item' }}.",
  'ACTIVITIES.ENTRY_ACTIVITIES.DEPRECATE_ENTRY':
    "{{ user }} ha archiviato {{ entryName === 'task' ? 'questo task' : 'questo item' }}.",
  'ACTIVITIES.ENTRY_ACTIVITIES.MOVE_ENTRY':
    "{{ user }} ha spostato qui {{ entryName === 'task' ? 'questo task' : 'questo item' }} da {{ listFrom }}.",
  'ACTIVITIES.ENTRY_ACTIVITIES.COPY_ENTRY':
    "{{ user }} ha copiato {{ entryName === 'task' ? 'questo task' : 'questo item' }} da {{ listFrom }}.",
  'ACTIVITIES.ENTRY_ACTIVITIES.MOVE_ENTRY_AWAY':
    "{{ user }} ha spostato {{ entryName === 'task' ? 'questo task' : 'questo item' }} in {{ listTo }}.",
  'ACTIVITIES.ENTRY_ACTIVITIES.RESTORE_ENTRY':
    "{{ user }} ha ripristinato {{ entryName === 'task' ? 'questo task' : 'questo item' }}.",
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.DEFAULT': '{{ user }} ha cambiato {{ element }} in {{ to }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.DEFAULT_FROM':
    '{{ user }} ha cambiato {{ element }} da {{ from }} a {{ to }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.CLEAR': '{{ user }} ha svuotato {{ element }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.CHECK': '{{ user }} ha spuntato {{ element }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.UNCHECK': '{{ user }} ha tolto la spunta a {{ element }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.ELEMENT_ONLY': '{{ user }} ha modificato {{ element }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.BULK.ADD': '{{ user }} ha aggiunto {{ added }} a {{ element }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.BULK.REMOVE': '{{ user }} ha rimosso {{ removed }} da {{ element }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.BULK.SET': '{{ user }} ha impostato {{ element }} su {{ added }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.BULK.REPLACE':
    '{{ user }} ha sostituito {{ removed }} con {{ added }} in {{ element }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.CREATE_CHECKLIST': '{{ user }} ha aggiunto una checklist.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.DELETE_CHECKLIST': '{{ user }} ha eliminato la checklist {{ removed }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.UPDATE_CHECKLISTS': '{{ user }} ha modificato le checklist.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_DONE':
    "{{ user }} ha completato {{ entryName === 'task' ? 'questo task' : 'questo item' }}.",
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_NOT_DONE':
    "{{ user }} ha riaperto {{ entryName === 'task' ? 'questo task' : 'questo item' }}.",
  'ACTIVITIES.ENTRY_ACTIVITIES.ALL_DEPENDENCIES_OF_ENTRY_ARE_DONE':
    "{{ user }} ha completato l'ultima dipendenza. Ora si può iniziare {{ entryName === 'task' ? 'questo task' : 'questo item' }}.",
  'ACTIVITIES.LIST_ACTIVITIES.CREATE_ENTRY': '{{ user }} ha creato {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.DELETE_ENTRY': '{{ user }} ha eliminato un item da {{ list }}.',
  'ACTIVITIES.LIST_ACTIVITIES.DEPRECATE_ENTRY': '{{ user }} ha archiviato {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.MOVE_ENTRY': '{{ user }} ha spostato qui {{ entry }} da {{ listFrom }}.',
  'ACTIVITIES.LIST_ACTIVITIES.COPY_ENTRY': '{{ user }} ha copiato {{ entry }} da {{ listFrom }}.',
  'ACTIVITIES.LIST_ACTIVITIES.MOVE_ENTRY_AWAY': '{{ user }} ha spostato {{ entry }} in {{ listTo }}.',
  'ACTIVITIES.LIST_ACTIVITIES.RESTORE_ENTRY': '{{ user }} ha ripristinato {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.DEFAULT': '{{ user }} ha cambiato {{ element }} di {{ entry }} in {{ to }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.DEFAULT_FROM':
    '{{ user }} ha cambiato {{ element }} di {{ entry }} da {{ from }} a {{ to }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.CLEAR': '{{ user }} ha svuotato {{ element }} di {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.CHECK': '{{ user }} ha spuntato {{ element }} di {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.UNCHECK': '{{ user }} ha tolto la spunta a {{ element }} di {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.ELEMENT_ONLY': '{{ user }} ha modificato {{ element }} di {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.BULK.ADD':
    '{{ user }} ha aggiunto {{ added }} a {{ element }} di {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.BULK.REMOVE':
    '{{ user }} ha rimosso {{ removed }} da {{ element }} di {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.BULK.SET':
    '{{ user }} ha impostato {{ element }} di {{ entry }} su {{ added }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.BULK.REPLACE':
    '{{ user }} ha sostituito {{ removed }} con {{ added }} in {{ element }} di {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.CREATE_CHECKLIST': '{{ user }} ha aggiunto una checklist a {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.DELETE_CHECKLIST':
    '{{ user }} ha eliminato la checklist {{ removed }} da {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.UPDATE_CHECKLISTS': '{{ user }} ha modificato le checklist di {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_DONE': '{{ user }} ha completato {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_NOT_DONE': '{{ user }} ha riaperto {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRIES_BULK':
    "{{ user }} ha modificato {{ count }} {{ entryNamePlural === 'tasks' ? 'task' : entryNamePlural }}.",
  'ACTIVITIES.LIST_ACTIVITIES.COPY_ENTRIES_BULK':
    "{{ user }} ha copiato {{ count }} {{ entryNamePlural === 'tasks' ? 'task' : entryNamePlural }}.",
  'ACTIVITIES.LIST_ACTIVITIES.IMPORT_ENTRIES_BULK':
    "{{ user }} ha importato {{ count }} {{ entryNamePlural === 'tasks' ? 'task' : entryNamePlural }}.",
  'ACTIVITIES.LIST_ACTIVITIES.RENAME_LIST': '{{ user }} ha rinominato questa raccolta da {{ from }} a {{ to }}.',
  'ACTIVITIES.LIST_ACTIVITIES.CREATE_LIST': '{{ user }} ha creato questa raccolta.',
  'ACTIVITIES.LIST_ACTIVITIES.DEPRECATE_LIST': '{{ user }} ha archiviato questa raccolta.',
  'ACTIVITIES.LIST_ACTIVITIES.RESTORE_LIST': '{{ user }} ha ripristinato questa raccolta.',
  'ACTIVITIES.LIST_ACTIVITIES.RENAME_ELEMENT': '{{ user }} ha rinominato il campo {{ from }} in {{ to }}.',
  'ACTIVITIES.LIST_ACTIVITIES.CHANGE_ELEMENTCATEGORY':
    '{{ user }} ha convertito {{ element }} da {{ from }} a {{ to }}.',
  'ACTIVITIES.LIST_ACTIVITIES.CREATE_ELEMENT': '{{ user }} ha creato il campo {{ element }}.',
  'ACTIVITIES.LIST_ACTIVITIES.DEPRECATE_ELEMENT': '{{ user }} ha eliminato il campo {{ element }}.',
  'ACTIVITIES.LIST_ACTIVITIES.ALL_DEPENDENCIES_OF_ENTRY_ARE_DONE':
    "{{ user }} ha completato l'ultima dipendenza. Ora si può iniziare {{ entry }}.",
  'ACTIVITIES.LIST_ACTIVITIES.RESTORE_ELEMENT': '{{ user }} ha ripristinato il campo {{ element }}.',
  'ACTIVITIES.LIST_ACTIVITIES.PUBLISHED_LIST': '{{ user }} ha pubblicato questa raccolta.',
  'ACTIVITIES.LIST_ACTIVITIES.UNPUBLISHED_LIST': '{{ user }} ha annullato la pubblicazione di questa raccolta.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.CREATE_ENTRY': '{{ user }} ha creato {{ entry }} in {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.DEPRECATE_ENTRY': '{{ user }} ha archiviato {{ entry }} in {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.DELETE_ENTRY': '{{ user }} ha eliminato un item da {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.MOVE_ENTRY': '{{ user }} ha spostato {{ entry }} da {{ listFrom }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.COPY_ENTRY': '{{ user }} ha copiato {{ entry }} da {{ listFrom }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.MOVE_ENTRY_AWAY': '{{ user }} ha spostato {{ entry }} in {{ listTo }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RESTORE_ENTRY': '{{ user }} ha ripristinato {{ entry }} in {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.DEFAULT':
    'In {{ list }}, {{ user }} ha cambiato {{ element }} di {{ entry }} in {{ to }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.DEFAULT_FROM':
    'In {{ list }}, {{ user }} ha cambiato {{ element }} di {{ entry }} da {{ from }} a {{ to }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.CLEAR':
    '{{ user }} ha svuotato {{ element }} di {{ entry }} in {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.CHECK':
    '{{ user }} ha spuntato {{ element }} di {{ entry }} in {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.UNCHECK':
    '{{ user }} ha tolto la spunta a {{ element }} di {{ entry }} in {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.ELEMENT_ONLY':
    '{{ user }} ha modificato {{ element }} di {{ entry }} in {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.BULK.ADD':
    '{{ user }} ha aggiunto {{ added }} a {{ element }} di {{ entry }} in {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.BULK.REMOVE':
    '{{ user }} ha rimosso {{ removed }} da {{ element }} di {{ entry }} in {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.BULK.SET':
    'In {{ list }}, {{ user }} ha impostato {{ element }} di {{ entry }} su {{ added }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.BULK.REPLACE':
    'In {{ list }}, {{ user }} ha sostituito {{ removed }} con {{ added }} in {{ element }} di {{ entry }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.CREATE_CHECKLIST':
    '{{ user }} ha aggiunto una checklist a {{ entry }} in {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.DELETE_CHECKLIST':
    '{{ user }} ha eliminato la checklist {{ removed }} da {{ entry }} in {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.UPDATE_CHECKLISTS':
    '{{ user }} ha modificato le checklist di {{ entry }} in {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_DONE': '{{ user }} ha completato {{ entry }} in {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_NOT_DONE':
    '{{ user }} ha riaperto {{ entry }} in {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRIES_BULK':
    "{{ user }} ha modificato {{ count }} {{ entryNamePlural === 'tasks' ? 'task' : entryNamePlural }} in {{ list }}.",
  'ACTIVITIES.WORKSPACE_ACTIVITIES.COPY_ENTRIES_BULK':
    "{{ user }} ha copiato {{ count }} {{ entryNamePlural === 'tasks' ? 'task' : entryNamePlural }} in {{ list }}.",
  'ACTIVITIES.WORKSPACE_ACTIVITIES.IMPORT_ENTRIES_BULK':
    "{{ user }} ha importato {{ count }} {{ entryNamePlural === 'tasks' ? 'task' : entryNamePlural }} in {{ list }}.",
  'ACTIVITIES.WORKSPACE_ACTIVITIES.CREATE_LIST': '{{ user }} ha creato la raccolta {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RENAME_LIST': '{{ user }} ha rinominato {{ list }} da {{ from }} a {{ to }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.DEPRECATE_LIST': '{{ user }} ha archiviato la raccolta {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RESTORE_LIST': '{{ user }} ha ripristinato la raccolta {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.DELETE_LIST': '{{ user }} ha eliminato la raccolta {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.CREATE_WORKSPACE': '{{ user }} ha creato questo workspace.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RENAME_WORKSPACE':
    '{{ user }} ha rinominato questo workspace da {{ from }} a {{ to }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.DEPRECATE_WORKSPACE': '{{ user }} ha eliminato questo workspace.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RESTORE_WORKSPACE': '{{ user }} ha ripristinato questo workspace.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RENAME_ELEMENT':
    'In {{ list }}, {{ user }} ha rinominato il campo {{ from }} in {{ to }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.CHANGE_ELEMENTCATEGORY':
    'In {{ list }}, {{ user }} ha convertito {{ element }} da {{ from }} a {{ to }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.CREATE_ELEMENT': '{{ user }} ha creato il campo {{ element }} in {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.DEPRECATE_ELEMENT': '{{ user }} ha eliminato il campo {{ element }} in {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.ALL_DEPENDENCIES_OF_ENTRY_ARE_DONE':
    "{{ user }} ha completato l'ultima dipendenza. Ora si può iniziare {{ entry }} in {{ list }}.",
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RESTORE_ELEMENT': '{{ user }} ha ripristinato il campo {{ element }} in {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.PUBLISHED_LIST': '{{ user }} ha pubblicato la raccolta {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UNPUBLISHED_LIST':
    '{{ user }} ha annullato la pubblicazione della raccolta {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.CREATE_ENTRY': '{{ user }} ha creato {{ entry }} in {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.DEPRECATE_ENTRY': '{{ user }} ha archiviato {{ entry }} in {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.DELETE_ENTRY': '{{ user }} ha eliminato un item da {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.MOVE_ENTRY': '{{ user }} ha spostato {{ entry }} da {{ listFrom }}.',
  'ACTIVITIES.USER_ACTIVITIES.COPY_ENTRY': '{{ user }} ha copiato {{ entry }} da {{ listFrom }}.',
  'ACTIVITIES.USER_ACTIVITIES.MOVE_ENTRY_AWAY': '{{ user }} ha spostato {{ entry }} in {{ listTo }}.',
  'ACTIVITIES.USER_ACTIVITIES.RESTORE_ENTRY': '{{ user }} ha ripristinato {{ entry }} in {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.DEFAULT':
    'In {{ list }} ({{ workspace }}), {{ user }} ha cambiato {{ element }} di {{ entry }} in {{ to }}.',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.DEFAULT_FROM':
    'In {{ list }} ({{ workspace }}), {{ user }} ha cambiato {{ element }} di {{ entry }} da {{ from }} a {{ to }}.',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.CLEAR':
    '{{ user }} ha svuotato {{ element }} di {{ entry }} in {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.CHECK':
    '{{ user }} ha spuntato {{ element }} di {{ entry }} in {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.UNCHECK':
    '{{ user }} ha tolto la spunta a {{ element }} di {{ entry }} in {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.ELEMENT_ONLY':
    '{{ user }} ha modificato {{ element }} di {{ entry }} in {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.BULK.ADD':
    '{{ user }} ha aggiunto {{ added }} a {{ element }} di {{ entry }} in {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.BULK.REMOVE':
    '{{ user }} ha rimosso {{ removed }} da {{ element }} di {{ entry }} in {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.BULK.SET':
    'In {{ list }} ({{ workspace }}), {{ user }} ha impostato {{ element }} di {{ entry }} su {{ added }}.',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.BULK.REPLACE':
    'In {{ list }} ({{ workspace }}), {{ user }} ha sostituito {{ removed }} con {{ added }} in {{ element }} di {{ entry }}.',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.CREATE_CHECKLIST':
    '{{ user }} ha aggiunto una checklist a {{ entry }} in {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.DELETE_CHECKLIST':
    '{{ user }} ha eliminato la checklist {{ removed }} da {{ entry }} in {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.UPDATE_CHECKLISTS':
    '{{ user }} ha modificato le checklist di {{ entry }} in {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_DONE':
    '{{ user }} ha completato {{ entry }} in {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_NOT_DONE':
    '{{ user }} ha riaperto {{ entry }} in {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRIES_BULK':
    "{{ user }} ha modificato {{ count }} {{ entryNamePlural === 'tasks' ? 'task' : entryNamePlural }} in {{ list }}.",
  'ACTIVITIES.USER_ACTIVITIES.COPY_ENTRIES_BULK':
    "{{ user }} ha copiato {{ count }} {{ entryNamePlural === 'tasks' ? 'task' : entryNamePlural }} in {{ list }}.",
  'ACTIVITIES.USER_ACTIVITIES.IMPORT_ENTRIES_BULK':
    "{{ user }} ha importato {{ count }} {{ entryNamePlural === 'tasks' ? 'task' : entryNamePlural }} in {{ list }}.",
  'ACTIVITIES.USER_ACTIVITIES.CREATE_LIST': '{{ user }} ha creato la raccolta {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.RENAME_LIST': '{{ user }} ha rinominato la raccolta {{ list }} da {{ from }} a {{ to }}.',
  'ACTIVITIES.USER_ACTIVITIES.DEPRECATE_LIST': '{{ user }} ha archiviato la raccolta {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.RESTORE_LIST': '{{ user }} ha ripristinato la raccolta {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.DELETE_LIST': '{{ user }} ha eliminato la raccolta {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.CREATE_WORKSPACE': '{{ user }} ha creato il workspace {{ workspace }}.',
  'ACTIVITIES.USER_ACTIVITIES.RENAME_WORKSPACE':
    '{{ user }} ha rinominato il workspace {{ workspace }} da {{ from }} a {{ to }}.',
  'ACTIVITIES.USER_ACTIVITIES.DEPRECATE_WORKSPACE': '{{ user }} ha eliminato il workspace {{ workspace }}.',
  'ACTIVITIES.USER_ACTIVITIES.RESTORE_WORKSPACE': '{{ user }} ha ripristinato il workspace {{ workspace }}.',
  'ACTIVITIES.USER_ACTIVITIES.RENAME_ELEMENT':
    'In {{ list }}, {{ user }} ha rinominato il campo {{ from }} in {{ to }}.',
  'ACTIVITIES.USER_ACTIVITIES.CHANGE_ELEMENTCATEGORY':
    'In {{ list }}, {{ user }} ha convertito {{ element }} da {{ from }} a {{ to }}.',
  'ACTIVITIES.USER_ACTIVITIES.CREATE_ELEMENT': '{{ user }} ha creato il campo {{ element }} in {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.DEPRECATE_ELEMENT': '{{ user }} ha eliminato il campo {{ element }} in {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.RESTORE_ELEMENT': '{{ user }} ha ripristinato il campo {{ element }} in {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.ALL_DEPENDENCIES_OF_ENTRY_ARE_DONE':
    "{{ user }} ha completato l'ultima dipendenza. Ora si può iniziare {{ entry }} in {{ list }} ({{ workspace }}).",
  'ACTIVITIES.USER_ACTIVITIES.PUBLISHED_LIST': '{{ user }} ha pubblicato la raccolta {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.UNPUBLISHED_LIST': '{{ user }} ha annullato la pubblicazione della raccolta {{ list }}.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.UNKNOWN': 'Attività sconosciuta di {{ from }}',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.ADDED_USER_TO_ORGANIZATION': "{{ from }} ha aggiunto l'utente {{ user }}.",
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.ADDED_GROUP_TO_ORGANIZATION': '{{ from }} ha aggiunto il gruppo {{ group }}.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.ADDED_USER_TO_GROUP': "{{ from }} ha aggiunto l'utente {{ user }} a {{ group }}.",
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.ADDED_SUBGROUP_TO_GROUP':
    '{{ from }} ha aggiunto il sottogruppo {{ subgroup }} a {{ group }}.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.REMOVED_USER_FROM_ORGANIZATION': "{{ from }} ha rimosso l'utente {{ user }}.",
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.REMOVED_GROUP_FROM_ORGANIZATION': '{{ from }} ha rimosso il gruppo {{ group }}.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.REMOVED_USER_FROM_GROUP':
    "{{ from }} ha rimosso l'utente {{ user }} da {{ group }}.",
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.REMOVED_SUBGROUP_FROM_GROUP':
    '{{ from }} ha rimosso il sottogruppo {{ subgroup }} da {{ group }}.',
  MANAGE_SUBSCRIPTIONS: 'Gestisci elementi seguiti',
  NO_SUBSCRIPTIONS_PLACEHOLDER: 'Non segui ancora nulla',
};
