/*
 * Gives the Spanish wording shown when a change could not be saved, sent or carried out, plus the
 * window texts for changes that have not yet reached the server. It holds data only: a flat object
 * that maps a dotted key to a message, with the dots being part of the key and not a path into
 * nested objects. The English table is imported purely as a type, so it shapes what is accepted
 * here but loads nothing at run time. Code that shows a message picks the key and supplies the
 * values named between double braces; the reader is addressed formally, as usted, throughout.
 */
import type { Translated } from '../../Translation';
import type { failedActionTexts as english } from '../../later/failedActionTexts';

/**
 * Placeholder names such as displayString, list or workspace are part of the contract with the
 * caller, so translate around them and leave them unchanged. The two UPDATE_ENTRY_FAILED messages
 * hold an expression, not just a name: with displayString "Leche" the first reads No hemos podido
 * actualizar "Leche". Lo sentimos. With an empty displayString it falls back to "uno de sus
 * items". Their outer quotes are double because the expression needs its own single-quoted
 * strings. The GENERIC variants take no values, which suits cases where the task's name is not at
 * hand. CREATE_ENTRY_EXISTS contains a line break between the failure and the advice.
 */
export const failedActionTexts: Translated<typeof english> = {
  'STORE.UNSTORED_CHANGES.TITLE': 'Deje abierta esta ventana',
  'STORE.UNSTORED_CHANGES.MESSAGE':
    'Sus últimos cambios solo existen en esta ventana hasta que lleguen al servidor o este dispositivo tenga espacio para ellos.',
  'STORE.USER_NOT_CACHED': 'El usuario no está guardado en este dispositivo',
  'STORE.ERROR_MESSAGES.CREATE_LIST_FAILED': 'No se ha podido crear la lista “{{ list }}”.',
  'STORE.ERROR_MESSAGES.CREATE_ENTRY_FAILED': 'No se ha podido crear la tarea “{{ displayString }}”.',
  'STORE.ERROR_MESSAGES.CREATE_ENTRY_EXISTS':
    'No se ha podido crear la tarea “{{ displayString }}”.\nParece que esta tarea ya existe. Para encontrarla, cancele esta acción y vuelva a cargar la página.',
  'STORE.ERROR_MESSAGES.UPDATE_ENTRY_FAILED':
    "No hemos podido actualizar {{ displayString ? '\"' + displayString + '\"' : 'uno de sus items' }}. Lo sentimos.",
  'STORE.ERROR_MESSAGES.UPDATE_ENTRY_FAILED_WITH_VALUE':
    "No hemos podido actualizar {{ displayString ? '\"' + displayString + '\"' : 'uno de sus items' }}. Lo sentimos. No se ha guardado el siguiente valor: {{ value }}.",
  'STORE.ERROR_MESSAGES.DELETE_ENTRY_FAILED': 'No se ha podido eliminar la tarea “{{ displayString }}”.',
  'STORE.ERROR_MESSAGES.DELETE_ENTRY_FAILED_GENERIC': 'Se ha producido un error al eliminar la tarea.',
  'STORE.ERROR_MESSAGES.DEPRECATE_ENTRY_FAILED_GENERIC': 'Se ha producido un error al archivar la tarea.',
  'STORE.ERROR_MESSAGES.DEPRECATE_ENTRY_FAILED': 'No se ha podido archivar la tarea “{{ displayString }}”.',
  'STORE.ERROR_MESSAGES.REORDER_ENTRIES_FAILED_GENERIC': 'Se ha producido un error al cambiar el orden de las tareas.',
  'STORE.ERROR_MESSAGES.REORDER_ENTRIES_FAILED':
    'No se ha podido cambiar de lugar la tarea “{{ displayString }}”. Lo sentimos.',
  'STORE.ERROR_MESSAGES.WORKSPACE_CREATION_FAILED': 'No se ha podido crear la carpeta “{{ workspace }}”',
  'STORE.ERROR_MESSAGES.MOVE_LIST_TO_WORKSPACE_FAILED':
    'No se ha podido mover la lista “{{ list }}” a la carpeta “{{ workspace }}”.',
  'STORE.ERROR_MESSAGES.USER_UPDATE_FAILED': 'No se ha podido actualizar su perfil.',
  'STORE.ERROR_MESSAGES.DEPRECATE_LIST_ENTRY_FILE_FAILED': 'No se ha podido eliminar el archivo “{{ file }}”.',
  'STORE.ERROR_MESSAGES.CREATE_ENTRY_COMMENT_FAILED': 'No se ha podido crear el comentario “{{ message }}”.',
  'STORE.ERROR_MESSAGES.CREATE_LIST_COMMENT_FAILED': 'No se ha podido crear el comentario “{{ message }}”.',
  'STORE.ERROR_MESSAGES.UPDATE_LIST_COMMENT_FAILED': 'No se ha podido cambiar el comentario a “{{ message }}”.',
  'STORE.ERROR_MESSAGES.DEPRECATE_LIST_COMMENT_FAILED': 'No se ha podido eliminar el comentario “{{ message }}”.',
  'STORE.ERROR_MESSAGES.CREATE_LIST_VIEW_FAILED': 'No se ha podido crear la vista “{{ name }}”.',
  'STORE.ERROR_MESSAGES.UPDATE_LIST_VIEW_FAILED': 'No se ha podido actualizar la vista “{{ name }}”.',
  'STORE.ERROR_MESSAGES.REORDER_LIST_VIEW_FAILED': 'No se ha podido cambiar de lugar la vista “{{ name }}”.',
  'STORE.ERROR_MESSAGES.DEPRECATE_LIST_VIEW_FAILED': 'No se ha podido eliminar la vista “{{ name }}”.',
  'STORE.ERROR_MESSAGES.CREATE_LIST_FILTER_FAILED': 'No se ha podido crear el filtro “{{ name }}”.',
  'STORE.ERROR_MESSAGES.UPDATE_LIST_FILTER_FAILED': 'No se ha podido actualizar el filtro “{{ name }}”.',
  'STORE.ERROR_MESSAGES.DEPRECATE_LIST_FILTER_FAILED': 'No se ha podido eliminar el filtro “{{ name }}”.',
  'STORE.ERROR_MESSAGES.UPDATE_LIST_ELEMENT_FAILED': 'No se ha podido actualizar el campo “{{ name }}”.',
  'STORE.ERROR_MESSAGES.LIST_ELEMENT_DESCRIPTION_TOO_LONG':
    'No se ha podido guardar el campo “{{ name }}” porque la descripción es demasiado larga: “{{ description }}”',
  'STORE.ERROR_MESSAGES.UPDATE_MINDMAP_FAILED': 'No se ha podido actualizar el mapa mental.',
  'STORE.ERROR_MESSAGES.ACCEPT_TERMS_FAILED': 'No se han podido aceptar los términos.',
  'STORE.ERROR_MESSAGES.ACCEPT_PRIVACY_POLICY_FAILED': 'No se ha podido aceptar la política de privacidad.',
  'STORE.ERROR_MESSAGES.WORKSPACE_NOT_CREATED_YET': 'El espacio de trabajo “{{ workspace }}” aún no se ha creado.',
  'STORE.ERROR_MESSAGES.CREATE_EMAIL_FAILED':
    'No se ha podido añadir la dirección de correo electrónico “{{ email }}”.',
  'STORE.ERROR_MESSAGES.ASSIGN_ROLE_FAILED': 'No se ha podido asignar un rol a “{{ user }}”.',
  'ACTION_FAILED_DIALOG.SERVER_ERROR_HEADING': 'El servidor ha devuelto el siguiente error',
  'ACTION_FAILED_DIALOG.FEATURE_NOT_AVAILABLE_OFFLINE':
    'Esta función no está disponible sin conexión. Conéctese a Internet e inténtelo de nuevo.',
  'ACTION_FAILED_DIALOG.NOT_SAVED_IN_LIST': 'Estos cambios en “{{ list }}” no se han guardado:',
  'ACTION_FAILED_DIALOG.LOST_WITH_BACKUP':
    'El servidor se restauró a partir de una copia de seguridad que no contiene esta carpeta, lista, tarea, campo o etiqueta.',
  'ACTION_FAILED_DIALOG.FORBIDDEN': 'Parece que no tiene permiso para realizar esta acción.',
  'ACTION_FAILED_DIALOG.NOT_SAVED': 'No se ha podido guardar este cambio.',
  'ACTION_FAILED_DIALOG.OUTCOME_UNKNOWN':
    'Todavía no se sabe si este cambio se ha realizado. Puede volver a intentarlo sin problema: nada se hará dos veces.',
  'ACTION_FAILED_DIALOG.MAY_STILL_HAPPEN': 'Es posible que este cambio aún se realice.',
  'ACTION_FAILED_DIALOG.HEADING.CONNECTION_LOST': 'Se ha perdido la conexión',
  'ACTION_FAILED_DIALOG.HEADING.AN_ERROR_OCCURRED': 'Se ha producido un error',
};
