/*
 * Supplies the Spanish sentences for the activity history, together with the labels around
 * comments and subscriptions. The same events are worded once per place of display: the
 * `ENTRY_ACTIVITIES` rows say "esta tarea" or "este elemento", the `LIST_ACTIVITIES` rows name the
 * entry, the `WORKSPACE_ACTIVITIES` rows mostly add the list, and many `USER_ACTIVITIES` rows add
 * the workspace in parentheses. A change to the wording of one event therefore usually concerns up
 * to four rows. The type-only imports tie the table to its English model without loading that at
 * run time.
 */
import type { Translated } from '../../Translation';
import type { activityTexts as english } from '../../later/activityTexts';

/**
 * Some placeholders choose words by gender and compare with the Spanish noun: `entryName` 'tarea'
 * gives "Ana creó esta tarea.", while another value, even 'Tarea', gives "Ana creó este elemento."
 * The literal must thus match the noun passed in exactly. Roles of names also shift: usually
 * `user` acts and `from` is an old value, but in `ORGANIZATION_ACTIVITIES` `from` acts and `user`
 * is the person added or removed. Outside the entry's own history, `DEFAULT_FROM` says "antes …,
 * ahora …", since "de" already links the field to its entry.
 */
export const activityTexts: Translated<typeof english> = {
  LIST_SUBSCRIPTION_EXPLANATION: 'Recibirá avisos de los cambios en las tareas a las que esté suscrito.',
  AUTOMATICALLY_ASSIGN_ME_TO_ITEMS_WHEN_ASSIGNED: 'Suscribirme automáticamente a las tareas que se me asignen',
  'LIST_UNSUBSCRIBE_DROPDOWN.TEXT':
    'Puede volver a suscribirse en cualquier momento. Hasta entonces no recibirá avisos de los cambios en esta lista.',
  'LIST_UNSUBSCRIBE_DROPDOWN.IS_SUBSCRIBED': 'Está suscrito a esta lista.',
  'LIST_ENTRY_UNSUBSCRIBE_DROPDOWN.IS_SUBSCRIBED': 'Está suscrito a esta tarea.',
  'LIST_UNSUBSCRIBE_DROPDOWN.HEADING': '¿Cancelar la suscripción?',
  SUBSCRIPTIONS: 'Suscripciones',
  'FILTER_UNSUBSCRIBE_DROPDOWN.TEXT':
    'Puede volver a suscribirse en cualquier momento. Hasta entonces no recibirá avisos de los cambios en los elementos que cumplen este filtro.',
  'ACTIVITIES.ACTIVITY': 'Actividad',
  'ACTIVITIES.ACTIVITIES': 'Actividad',
  'ACTIVITIES.CONTENT_PLACEHOLDER': 'Añada comentarios y @mencione a los miembros de su equipo',
  'ACTIVITIES.COMMENT': 'Comentario',
  'ACTIVITIES.COMMENTS': 'Comentarios',
  'ACTIVITIES.CHANGES': 'Cambios',
  'ACTIVITIES.CHANGES_NEED_CONNECTION': 'Los cambios se mostrarán cuando vuelva a tener conexión.',
  'ACTIVITIES.ADD_COMMENT': 'Añadir un comentario…',
  'ACTIVITIES.MENTION_USER': 'Mencionar a un miembro',
  'ACTIVITIES.LOAD_MORE_ACTIVITIES': 'Cargar más actividades',
  'ACTIVITIES.REPLY_TO_COMMENT': 'Responder al comentario',
  'ACTIVITIES.REPLY_TO_COMMENT_PLACEHOLDER': 'Responder…',
  'ACTIVITIES.REPLY': 'Responder',
  'ACTIVITIES.EDIT': 'Editar',
  'ACTIVITIES.DELETE': 'Eliminar',
  'ACTIVITIES.COMMENT_ON_ACTIVITY': 'Comentar actividad',
  'ACTIVITIES.COMMENT_ON_ACTIVITY_PLACEHOLDER': 'Comentar…',
  'ACTIVITIES.DELETE_COMMENT_CONFIRMATION.TITLE': '¿Quiere eliminar este comentario?',
  'ACTIVITIES.DELETE_COMMENT_CONFIRMATION.TEXT': 'Esta acción no se puede deshacer.',
  'ACTIVITIES.ENTRY_ACTIVITIES.CREATE_ENTRY':
    "{{ user }} creó {{ entryName === 'tarea' ? 'esta tarea' : 'este elemento' }}.",
  'ACTIVITIES.ENTRY_ACTIVITIES.DEPRECATE_ENTRY':
    "{{ user }} archivó {{ entryName === 'tarea' ? 'esta tarea' : 'este elemento' }}.",
  'ACTIVITIES.ENTRY_ACTIVITIES.MOVE_ENTRY':
    "{{ user }} movió {{ entryName === 'tarea' ? 'esta tarea' : 'este elemento' }} desde {{ listFrom }}.",
  'ACTIVITIES.ENTRY_ACTIVITIES.COPY_ENTRY':
    "{{ user }} copió {{ entryName === 'tarea' ? 'esta tarea' : 'este elemento' }} desde {{ listFrom }}.",
  'ACTIVITIES.ENTRY_ACTIVITIES.MOVE_ENTRY_AWAY':
    "{{ user }} movió {{ entryName === 'tarea' ? 'esta tarea' : 'este elemento' }} a {{ listTo }}.",
  'ACTIVITIES.ENTRY_ACTIVITIES.RESTORE_ENTRY':
    "{{ user }} restauró {{ entryName === 'tarea' ? 'esta tarea' : 'este elemento' }}.",
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.DEFAULT': '{{ user }} cambió {{ element }} a {{ to }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.DEFAULT_FROM': '{{ user }} cambió {{ element }} de {{ from }} a {{ to }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.CLEAR': '{{ user }} vació {{ element }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.CHECK': '{{ user }} marcó {{ element }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.UNCHECK': '{{ user }} desmarcó {{ element }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.ELEMENT_ONLY': '{{ user }} cambió {{ element }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.BULK.ADD': '{{ user }} añadió {{ added }} a {{ element }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.BULK.REMOVE': '{{ user }} quitó {{ removed }} de {{ element }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.BULK.SET': '{{ user }} cambió {{ element }} a {{ added }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.BULK.REPLACE':
    '{{ user }} sustituyó {{ removed }} por {{ added }} en {{ element }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.CREATE_CHECKLIST': '{{ user }} añadió una lista de control.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.DELETE_CHECKLIST': '{{ user }} eliminó la lista de control {{ removed }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.UPDATE_CHECKLISTS': '{{ user }} cambió las listas de control.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_DONE':
    "{{ user }} marcó {{ entryName === 'tarea' ? 'esta tarea como hecha' : 'este elemento como hecho' }}.",
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_NOT_DONE':
    "{{ user }} marcó {{ entryName === 'tarea' ? 'esta tarea' : 'este elemento' }} como pendiente.",
  'ACTIVITIES.ENTRY_ACTIVITIES.ALL_DEPENDENCIES_OF_ENTRY_ARE_DONE':
    "{{ user }} marcó como hecha la última dependencia. {{ entryName === 'tarea' ? 'Esta tarea' : 'Este elemento' }} ya se puede empezar.",
  'ACTIVITIES.LIST_ACTIVITIES.CREATE_ENTRY': '{{ user }} creó {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.DELETE_ENTRY': '{{ user }} eliminó un elemento de {{ list }}.',
  'ACTIVITIES.LIST_ACTIVITIES.DEPRECATE_ENTRY': '{{ user }} archivó {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.MOVE_ENTRY': '{{ user }} movió {{ entry }} desde {{ listFrom }}.',
  'ACTIVITIES.LIST_ACTIVITIES.COPY_ENTRY': '{{ user }} copió {{ entry }} desde {{ listFrom }}.',
  'ACTIVITIES.LIST_ACTIVITIES.MOVE_ENTRY_AWAY': '{{ user }} movió {{ entry }} a {{ listTo }}.',
  'ACTIVITIES.LIST_ACTIVITIES.RESTORE_ENTRY': '{{ user }} restauró {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.DEFAULT': '{{ user }} cambió {{ element }} de {{ entry }} a {{ to }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.DEFAULT_FROM':
    '{{ user }} cambió {{ element }} de {{ entry }}: antes {{ from }}, ahora {{ to }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.CLEAR': '{{ user }} vació {{ element }} de {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.CHECK': '{{ user }} marcó {{ element }} de {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.UNCHECK': '{{ user }} desmarcó {{ element }} de {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.ELEMENT_ONLY': '{{ user }} cambió {{ element }} de {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.BULK.ADD': '{{ user }} añadió {{ added }} a {{ element }} de {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.BULK.REMOVE':
    '{{ user }} quitó {{ removed }} de {{ element }} de {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.BULK.SET': '{{ user }} cambió {{ element }} de {{ entry }} a {{ added }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.BULK.REPLACE':
    '{{ user }} sustituyó {{ removed }} por {{ added }} en {{ element }} de {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.CREATE_CHECKLIST': '{{ user }} añadió una lista de control a {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.DELETE_CHECKLIST':
    '{{ user }} eliminó la lista de control {{ removed }} de {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.UPDATE_CHECKLISTS':
    '{{ user }} cambió las listas de control de {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_DONE': '{{ user }} marcó {{ entry }} como hecho.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_NOT_DONE': '{{ user }} marcó {{ entry }} como pendiente.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRIES_BULK': '{{ user }} cambió {{ count }} {{ entryNamePlural }}.',
  'ACTIVITIES.LIST_ACTIVITIES.COPY_ENTRIES_BULK': '{{ user }} copió {{ count }} {{ entryNamePlural }}.',
  'ACTIVITIES.LIST_ACTIVITIES.IMPORT_ENTRIES_BULK': '{{ user }} importó {{ count }} {{ entryNamePlural }}.',
  'ACTIVITIES.LIST_ACTIVITIES.RENAME_LIST': '{{ user }} cambió el nombre de esta colección de {{ from }} a {{ to }}.',
  'ACTIVITIES.LIST_ACTIVITIES.CREATE_LIST': '{{ user }} creó esta colección.',
  'ACTIVITIES.LIST_ACTIVITIES.DEPRECATE_LIST': '{{ user }} archivó esta colección.',
  'ACTIVITIES.LIST_ACTIVITIES.RESTORE_LIST': '{{ user }} restauró esta colección.',
  'ACTIVITIES.LIST_ACTIVITIES.RENAME_ELEMENT': '{{ user }} cambió el nombre del campo {{ from }} a {{ to }}.',
  'ACTIVITIES.LIST_ACTIVITIES.CHANGE_ELEMENTCATEGORY': '{{ user }} convirtió {{ element }} de {{ from }} a {{ to }}.',
  'ACTIVITIES.LIST_ACTIVITIES.CREATE_ELEMENT': '{{ user }} creó el campo {{ element }}.',
  'ACTIVITIES.LIST_ACTIVITIES.DEPRECATE_ELEMENT': '{{ user }} eliminó el campo {{ element }}.',
  'ACTIVITIES.LIST_ACTIVITIES.ALL_DEPENDENCIES_OF_ENTRY_ARE_DONE':
    '{{ user }} marcó como hecha la última dependencia. {{ entry }} ya se puede empezar.',
  'ACTIVITIES.LIST_ACTIVITIES.RESTORE_ELEMENT': '{{ user }} restauró el campo {{ element }}.',
  'ACTIVITIES.LIST_ACTIVITIES.PUBLISHED_LIST': '{{ user }} publicó esta colección.',
  'ACTIVITIES.LIST_ACTIVITIES.UNPUBLISHED_LIST': '{{ user }} dejó de publicar esta colección.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.CREATE_ENTRY': '{{ user }} creó {{ entry }} en {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.DEPRECATE_ENTRY': '{{ user }} archivó {{ entry }} en {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.DELETE_ENTRY': '{{ user }} eliminó un elemento de {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.MOVE_ENTRY': '{{ user }} movió {{ entry }} desde {{ listFrom }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.COPY_ENTRY': '{{ user }} copió {{ entry }} desde {{ listFrom }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.MOVE_ENTRY_AWAY': '{{ user }} movió {{ entry }} a {{ listTo }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RESTORE_ENTRY': '{{ user }} restauró {{ entry }} en {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.DEFAULT':
    '{{ user }} cambió {{ element }} de {{ entry }} a {{ to }} en {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.DEFAULT_FROM':
    '{{ user }} cambió {{ element }} de {{ entry }} en {{ list }}: antes {{ from }}, ahora {{ to }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.CLEAR': '{{ user }} vació {{ element }} de {{ entry }} en {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.CHECK': '{{ user }} marcó {{ element }} de {{ entry }} en {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.UNCHECK':
    '{{ user }} desmarcó {{ element }} de {{ entry }} en {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.ELEMENT_ONLY':
    '{{ user }} cambió {{ element }} de {{ entry }} en {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.BULK.ADD':
    '{{ user }} añadió {{ added }} a {{ element }} de {{ entry }} en {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.BULK.REMOVE':
    '{{ user }} quitó {{ removed }} de {{ element }} de {{ entry }} en {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.BULK.SET':
    '{{ user }} cambió {{ element }} de {{ entry }} a {{ added }} en {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.BULK.REPLACE':
    '{{ user }} sustituyó {{ removed }} por {{ added }} en {{ element }} de {{ entry }} en {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.CREATE_CHECKLIST':
    '{{ user }} añadió una lista de control a {{ entry }} en {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.DELETE_CHECKLIST':
    '{{ user }} eliminó la lista de control {{ removed }} de {{ entry }} en {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.UPDATE_CHECKLISTS':
    '{{ user }} cambió las listas de control de {{ entry }} en {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_DONE':
    '{{ user }} marcó {{ entry }} como hecho en {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_NOT_DONE':
    '{{ user }} marcó {{ entry }} como pendiente en {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRIES_BULK':
    '{{ user }} cambió {{ count }} {{ entryNamePlural }} en {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.COPY_ENTRIES_BULK':
    '{{ user }} copió {{ count }} {{ entryNamePlural }} en {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.IMPORT_ENTRIES_BULK':
    '{{ user }} importó {{ count }} {{ entryNamePlural }} en {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.CREATE_LIST': '{{ user }} creó la colección {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RENAME_LIST': '{{ user }} cambió el nombre de {{ list }} de {{ from }} a {{ to }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.DEPRECATE_LIST': '{{ user }} archivó la colección {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RESTORE_LIST': '{{ user }} restauró la colección {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.DELETE_LIST': '{{ user }} eliminó la colección {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.CREATE_WORKSPACE': '{{ user }} creó este espacio de trabajo.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RENAME_WORKSPACE':
    '{{ user }} cambió el nombre de este espacio de trabajo de {{ from }} a {{ to }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.DEPRECATE_WORKSPACE': '{{ user }} eliminó este espacio de trabajo.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RESTORE_WORKSPACE': '{{ user }} restauró este espacio de trabajo.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RENAME_ELEMENT':
    '{{ user }} cambió el nombre del campo {{ from }} a {{ to }} en {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.CHANGE_ELEMENTCATEGORY':
    '{{ user }} convirtió {{ element }} de {{ from }} a {{ to }} en {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.CREATE_ELEMENT': '{{ user }} creó el campo {{ element }} en {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.DEPRECATE_ELEMENT': '{{ user }} eliminó el campo {{ element }} en {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.ALL_DEPENDENCIES_OF_ENTRY_ARE_DONE':
    '{{ user }} marcó como hecha la última dependencia. {{ entry }} en {{ list }} ya se puede empezar.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RESTORE_ELEMENT': '{{ user }} restauró el campo {{ element }} en {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.PUBLISHED_LIST': '{{ user }} publicó la colección {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UNPUBLISHED_LIST': '{{ user }} dejó de publicar la colección {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.CREATE_ENTRY': '{{ user }} creó {{ entry }} en {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.DEPRECATE_ENTRY': '{{ user }} archivó {{ entry }} en {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.DELETE_ENTRY': '{{ user }} eliminó un elemento de {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.MOVE_ENTRY': '{{ user }} movió {{ entry }} desde {{ listFrom }}.',
  'ACTIVITIES.USER_ACTIVITIES.COPY_ENTRY': '{{ user }} copió {{ entry }} desde {{ listFrom }}.',
  'ACTIVITIES.USER_ACTIVITIES.MOVE_ENTRY_AWAY': '{{ user }} movió {{ entry }} a {{ listTo }}.',
  'ACTIVITIES.USER_ACTIVITIES.RESTORE_ENTRY': '{{ user }} restauró {{ entry }} en {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.DEFAULT':
    '{{ user }} cambió {{ element }} de {{ entry }} a {{ to }} en {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.DEFAULT_FROM':
    '{{ user }} cambió {{ element }} de {{ entry }} en {{ list }} ({{ workspace }}): antes {{ from }}, ahora {{ to }}.',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.CLEAR':
    '{{ user }} vació {{ element }} de {{ entry }} en {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.CHECK':
    '{{ user }} marcó {{ element }} de {{ entry }} en {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.UNCHECK':
    '{{ user }} desmarcó {{ element }} de {{ entry }} en {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.ELEMENT_ONLY':
    '{{ user }} cambió {{ element }} de {{ entry }} en {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.BULK.ADD':
    '{{ user }} añadió {{ added }} a {{ element }} de {{ entry }} en {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.BULK.REMOVE':
    '{{ user }} quitó {{ removed }} de {{ element }} de {{ entry }} en {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.BULK.SET':
    '{{ user }} cambió {{ element }} de {{ entry }} a {{ added }} en {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.BULK.REPLACE':
    '{{ user }} sustituyó {{ removed }} por {{ added }} en {{ element }} de {{ entry }} en {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.CREATE_CHECKLIST':
    '{{ user }} añadió una lista de control a {{ entry }} en {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.DELETE_CHECKLIST':
    '{{ user }} eliminó la lista de control {{ removed }} de {{ entry }} en {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.UPDATE_CHECKLISTS':
    '{{ user }} cambió las listas de control de {{ entry }} en {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_DONE':
    '{{ user }} marcó {{ entry }} como hecho en {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_NOT_DONE':
    '{{ user }} marcó {{ entry }} como pendiente en {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRIES_BULK':
    '{{ user }} cambió {{ count }} {{ entryNamePlural }} en {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.COPY_ENTRIES_BULK': '{{ user }} copió {{ count }} {{ entryNamePlural }} en {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.IMPORT_ENTRIES_BULK':
    '{{ user }} importó {{ count }} {{ entryNamePlural }} en {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.CREATE_LIST': '{{ user }} creó la colección {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.RENAME_LIST':
    '{{ user }} cambió el nombre de la colección {{ list }} de {{ from }} a {{ to }}.',
  'ACTIVITIES.USER_ACTIVITIES.DEPRECATE_LIST': '{{ user }} archivó la colección {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.RESTORE_LIST': '{{ user }} restauró la colección {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.DELETE_LIST': '{{ user }} eliminó la colección {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.CREATE_WORKSPACE': '{{ user }} creó el espacio de trabajo {{ workspace }}.',
  'ACTIVITIES.USER_ACTIVITIES.RENAME_WORKSPACE':
    '{{ user }} cambió el nombre del espacio de trabajo {{ workspace }} de {{ from }} a {{ to }}.',
  'ACTIVITIES.USER_ACTIVITIES.DEPRECATE_WORKSPACE': '{{ user }} eliminó el espacio de trabajo {{ workspace }}.',
  'ACTIVITIES.USER_ACTIVITIES.RESTORE_WORKSPACE': '{{ user }} restauró el espacio de trabajo {{ workspace }}.',
  'ACTIVITIES.USER_ACTIVITIES.RENAME_ELEMENT':
    '{{ user }} cambió el nombre del campo {{ from }} a {{ to }} en {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.CHANGE_ELEMENTCATEGORY':
    '{{ user }} convirtió {{ element }} de {{ from }} a {{ to }} en {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.CREATE_ELEMENT': '{{ user }} creó el campo {{ element }} en {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.DEPRECATE_ELEMENT': '{{ user }} eliminó el campo {{ element }} en {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.RESTORE_ELEMENT': '{{ user }} restauró el campo {{ element }} en {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.ALL_DEPENDENCIES_OF_ENTRY_ARE_DONE':
    '{{ user }} marcó como hecha la última dependencia. {{ entry }} en {{ list }} ({{ workspace }}) ya se puede empezar.',
  'ACTIVITIES.USER_ACTIVITIES.PUBLISHED_LIST': '{{ user }} publicó la colección {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.UNPUBLISHED_LIST': '{{ user }} dejó de publicar la colección {{ list }}.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.UNKNOWN': 'Actividad desconocida de {{ from }}',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.ADDED_USER_TO_ORGANIZATION': '{{ from }} añadió al usuario {{ user }}.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.ADDED_GROUP_TO_ORGANIZATION': '{{ from }} añadió el grupo {{ group }}.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.ADDED_USER_TO_GROUP': '{{ from }} añadió al usuario {{ user }} a {{ group }}.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.ADDED_SUBGROUP_TO_GROUP':
    '{{ from }} añadió el subgrupo {{ subgroup }} a {{ group }}.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.REMOVED_USER_FROM_ORGANIZATION': '{{ from }} quitó al usuario {{ user }}.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.REMOVED_GROUP_FROM_ORGANIZATION': '{{ from }} quitó el grupo {{ group }}.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.REMOVED_USER_FROM_GROUP':
    '{{ from }} quitó al usuario {{ user }} de {{ group }}.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.REMOVED_SUBGROUP_FROM_GROUP':
    '{{ from }} quitó el subgrupo {{ subgroup }} de {{ group }}.',
  MANAGE_SUBSCRIPTIONS: 'Administrar suscripciones',
  NO_SUBSCRIPTIONS_PLACEHOLDER: 'Sin suscripciones',
};
