/*
 * Supplies the Italian messages shown when a change could not be stored or carried out. The STORE
 * keys say which operation failed and usually name the affected object through a placeholder,
 * while the ACTION_FAILED_DIALOG keys give the headings and general reasons, such as a missing
 * permission, a lost connection or an unknown outcome. The table only holds templates: whoever
 * looks up a key has to supply the values that its text mentions, for example list and workspace
 * together for MOVE_LIST_TO_WORKSPACE_FAILED.
 */
import type { Translated } from '../../Translation';
import type { failedActionTexts as english } from '../../later/failedActionTexts';

/**
 * The two UPDATE_ENTRY_FAILED texts choose their object inside the placeholder: displayString
 * "Report" gives aggiornare "Report", while an empty or undefined one gives "uno dei tuoi
 * oggetti". The create, delete, archive and reorder texts have no such fallback, so a missing name
 * would leave the quotes with nothing useful in them; the GENERIC variants for delete, archive and
 * reorder need no name. CREATE_ENTRY_EXISTS contains a real line break, visible only where the
 * display preserves it. OUTCOME_UNKNOWN promises that a retry does nothing twice, so it fits only
 * operations whose repetition has no second effect.
 */
export const failedActionTexts: Translated<typeof english> = {
  'STORE.UNSTORED_CHANGES.TITLE': 'Tieni aperta questa finestra',
  'STORE.UNSTORED_CHANGES.MESSAGE':
    'Le tue ultime modifiche esistono solo in questa finestra, finché non raggiungono il server o su questo dispositivo non si libera spazio.',
  'STORE.USER_NOT_CACHED': 'Utente non presente nella cache',
  'STORE.ERROR_MESSAGES.CREATE_LIST_FAILED': 'Non è stato possibile creare la lista “{{ list }}”.',
  'STORE.ERROR_MESSAGES.CREATE_ENTRY_FAILED': 'Non è stato possibile creare il task “{{ displayString }}”.',
  'STORE.ERROR_MESSAGES.CREATE_ENTRY_EXISTS':
    'Non è stato possibile creare il task “{{ displayString }}”.\nSembra che esista già. Per trovarlo, prova ad annullare questa operazione e a ricaricare la pagina.',
  'STORE.ERROR_MESSAGES.UPDATE_ENTRY_FAILED':
    "Non è stato possibile aggiornare {{ displayString ? '\"' + displayString + '\"' : 'uno dei tuoi oggetti' }}, ci dispiace.",
  'STORE.ERROR_MESSAGES.UPDATE_ENTRY_FAILED_WITH_VALUE':
    "Non è stato possibile aggiornare {{ displayString ? '\"' + displayString + '\"' : 'uno dei tuoi oggetti' }}, ci dispiace. Il seguente valore non è stato salvato: {{ value }}.",
  'STORE.ERROR_MESSAGES.DELETE_ENTRY_FAILED': 'Non è stato possibile eliminare il task “{{ displayString }}”.',
  'STORE.ERROR_MESSAGES.DELETE_ENTRY_FAILED_GENERIC': "Si è verificato un errore durante l'eliminazione del task.",
  'STORE.ERROR_MESSAGES.DEPRECATE_ENTRY_FAILED_GENERIC': "Si è verificato un errore durante l'archiviazione del task.",
  'STORE.ERROR_MESSAGES.DEPRECATE_ENTRY_FAILED': 'Non è stato possibile archiviare il task “{{ displayString }}”.',
  'STORE.ERROR_MESSAGES.REORDER_ENTRIES_FAILED_GENERIC': 'Si è verificato un errore durante il riordinamento dei task.',
  'STORE.ERROR_MESSAGES.REORDER_ENTRIES_FAILED':
    'Non è stato possibile riordinare il task “{{ displayString }}”, ci dispiace.',
  'STORE.ERROR_MESSAGES.WORKSPACE_CREATION_FAILED': 'Non è stato possibile creare la cartella “{{ workspace }}”',
  'STORE.ERROR_MESSAGES.MOVE_LIST_TO_WORKSPACE_FAILED':
    'Non è stato possibile spostare la lista “{{ list }}” nella cartella “{{ workspace }}”.',
  'STORE.ERROR_MESSAGES.USER_UPDATE_FAILED': 'Non è stato possibile aggiornare il tuo profilo.',
  'STORE.ERROR_MESSAGES.DEPRECATE_LIST_ENTRY_FILE_FAILED': 'Non è stato possibile eliminare il file “{{ file }}”.',
  'STORE.ERROR_MESSAGES.CREATE_ENTRY_COMMENT_FAILED': 'Non è stato possibile creare il commento “{{ message }}”.',
  'STORE.ERROR_MESSAGES.CREATE_LIST_COMMENT_FAILED': 'Non è stato possibile creare il commento “{{ message }}”.',
  'STORE.ERROR_MESSAGES.UPDATE_LIST_COMMENT_FAILED': 'Non è stato possibile modificare il commento in “{{ message }}”.',
  'STORE.ERROR_MESSAGES.DEPRECATE_LIST_COMMENT_FAILED': 'Non è stato possibile eliminare il commento “{{ message }}”.',
  'STORE.ERROR_MESSAGES.CREATE_LIST_VIEW_FAILED': 'Non è stato possibile creare la vista “{{ name }}”.',
  'STORE.ERROR_MESSAGES.UPDATE_LIST_VIEW_FAILED': 'Non è stato possibile aggiornare la vista “{{ name }}”.',
  'STORE.ERROR_MESSAGES.REORDER_LIST_VIEW_FAILED': 'Non è stato possibile spostare la vista “{{ name }}”.',
  'STORE.ERROR_MESSAGES.DEPRECATE_LIST_VIEW_FAILED': 'Non è stato possibile eliminare la vista “{{ name }}”.',
  'STORE.ERROR_MESSAGES.CREATE_LIST_FILTER_FAILED': 'Non è stato possibile creare il filtro “{{ name }}”.',
  'STORE.ERROR_MESSAGES.UPDATE_LIST_FILTER_FAILED': 'Non è stato possibile aggiornare il filtro “{{ name }}”.',
  'STORE.ERROR_MESSAGES.DEPRECATE_LIST_FILTER_FAILED': 'Non è stato possibile eliminare il filtro “{{ name }}”.',
  'STORE.ERROR_MESSAGES.UPDATE_LIST_ELEMENT_FAILED': 'Non è stato possibile aggiornare il campo “{{ name }}”.',
  'STORE.ERROR_MESSAGES.LIST_ELEMENT_DESCRIPTION_TOO_LONG':
    'Non è stato possibile salvare il campo “{{ name }}” perché la descrizione è troppo lunga: “{{ description }}”',
  'STORE.ERROR_MESSAGES.UPDATE_MINDMAP_FAILED': 'Non è stato possibile aggiornare la mappa mentale.',
  'STORE.ERROR_MESSAGES.ACCEPT_TERMS_FAILED': 'Non è stato possibile accettare i termini.',
  'STORE.ERROR_MESSAGES.ACCEPT_PRIVACY_POLICY_FAILED': "Non è stato possibile accettare l'informativa sulla privacy.",
  'STORE.ERROR_MESSAGES.WORKSPACE_NOT_CREATED_YET': 'Il workspace “{{ workspace }}” non è ancora stato creato.',
  'STORE.ERROR_MESSAGES.CREATE_EMAIL_FAILED': "Non è stato possibile aggiungere l'indirizzo email “{{ email }}”.",
  'STORE.ERROR_MESSAGES.ASSIGN_ROLE_FAILED': 'Non è stato possibile assegnare un ruolo a “{{ user }}”.',
  'ACTION_FAILED_DIALOG.SERVER_ERROR_HEADING': 'Il server ha risposto con questo errore',
  'ACTION_FAILED_DIALOG.FEATURE_NOT_AVAILABLE_OFFLINE':
    'Questa funzione non è disponibile offline. Connettiti a Internet e riprova.',
  'ACTION_FAILED_DIALOG.NOT_SAVED_IN_LIST': 'Queste modifiche in “{{ list }}” non sono state salvate:',
  'ACTION_FAILED_DIALOG.LOST_WITH_BACKUP':
    'Il server è stato ripristinato da un backup che non contiene questa cartella, questa lista, questo task, questo campo o questa etichetta.',
  'ACTION_FAILED_DIALOG.FORBIDDEN': "Sembra che tu non abbia l'autorizzazione per questa operazione.",
  'ACTION_FAILED_DIALOG.NOT_SAVED': 'Non è stato possibile salvare questa modifica.',
  'ACTION_FAILED_DIALOG.OUTCOME_UNKNOWN':
    'Non si sa ancora se questa modifica è stata eseguita. Puoi riprovare senza problemi: nulla verrà fatto due volte.',
  'ACTION_FAILED_DIALOG.MAY_STILL_HAPPEN': 'È possibile che questa modifica venga comunque eseguita.',
  'ACTION_FAILED_DIALOG.HEADING.CONNECTION_LOST': 'Connessione persa',
  'ACTION_FAILED_DIALOG.HEADING.AN_ERROR_OCCURRED': 'Si è verificato un errore',
};
