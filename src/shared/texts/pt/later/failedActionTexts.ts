/*
 * Supplies the Brazilian Portuguese wording for changes that could not be stored or carried out,
 * together with the headings and explanations of the dialog that reports them. The table is flat:
 * a dotted key leads straight to one string, and nothing is computed here. Names in double braces
 * are slots for values that come from whoever renders the row, so a sentence is complete only
 * after they are filled in. Both imports are type-only and vanish when compiled, so loading this
 * table does not load the English one.
 */
import type { Translated } from '../../Translation';
import type { failedActionTexts as english } from '../../later/failedActionTexts';

/**
 * Translate the words around a slot, never the name inside it: {{ list }} or {{ displayString }}
 * must match the value handed in. The two UPDATE_ENTRY_FAILED rows hold an expression instead of a
 * bare name. With displayString "Comprar leite" it yields the title in straight quotes; with an
 * empty one it yields 'uma das suas tarefas', so the sentence still has an object. The backslashes
 * there only keep the double quote from ending the TypeScript string. Delete, archive and reorder
 * solve the same problem with a separate _GENERIC row that has no slot. The \n in
 * CREATE_ENTRY_EXISTS is a real line break.
 */
export const failedActionTexts: Translated<typeof english> = {
  'STORE.UNSTORED_CHANGES.TITLE': 'Mantenha esta janela aberta',
  'STORE.UNSTORED_CHANGES.MESSAGE':
    'Suas últimas alterações só existem nesta janela até chegarem ao servidor ou até haver espaço neste dispositivo.',
  'STORE.USER_NOT_CACHED': 'Usuário fora do cache',
  'STORE.ERROR_MESSAGES.CREATE_LIST_FAILED': 'Não foi possível criar a lista “{{ list }}”.',
  'STORE.ERROR_MESSAGES.CREATE_ENTRY_FAILED': 'Não foi possível criar a tarefa “{{ displayString }}”.',
  'STORE.ERROR_MESSAGES.CREATE_ENTRY_EXISTS':
    'Não foi possível criar a tarefa “{{ displayString }}”.\nParece que ela já existe. Para encontrá-la, cancele esta ação e recarregue a página.',
  'STORE.ERROR_MESSAGES.UPDATE_ENTRY_FAILED':
    "Não foi possível atualizar {{ displayString ? '\"' + displayString + '\"' : 'uma das suas tarefas' }}. Sentimos muito.",
  'STORE.ERROR_MESSAGES.UPDATE_ENTRY_FAILED_WITH_VALUE':
    "Não foi possível atualizar {{ displayString ? '\"' + displayString + '\"' : 'uma das suas tarefas' }}. Sentimos muito. O seguinte valor não foi salvo: {{ value }}.",
  'STORE.ERROR_MESSAGES.DELETE_ENTRY_FAILED': 'Não foi possível excluir a tarefa “{{ displayString }}”.',
  'STORE.ERROR_MESSAGES.DELETE_ENTRY_FAILED_GENERIC': 'Ocorreu um erro ao excluir a tarefa.',
  'STORE.ERROR_MESSAGES.DEPRECATE_ENTRY_FAILED_GENERIC': 'Ocorreu um erro ao arquivar a tarefa.',
  'STORE.ERROR_MESSAGES.DEPRECATE_ENTRY_FAILED': 'Não foi possível arquivar a tarefa “{{ displayString }}”.',
  'STORE.ERROR_MESSAGES.REORDER_ENTRIES_FAILED_GENERIC': 'Ocorreu um erro ao reordenar as tarefas.',
  'STORE.ERROR_MESSAGES.REORDER_ENTRIES_FAILED':
    'Não foi possível reordenar a tarefa “{{ displayString }}”. Sentimos muito.',
  'STORE.ERROR_MESSAGES.WORKSPACE_CREATION_FAILED': 'Não foi possível criar a pasta “{{ workspace }}”',
  'STORE.ERROR_MESSAGES.MOVE_LIST_TO_WORKSPACE_FAILED':
    'Não foi possível mover a lista “{{ list }}” para a pasta “{{ workspace }}”.',
  'STORE.ERROR_MESSAGES.USER_UPDATE_FAILED': 'Não foi possível atualizar seu perfil.',
  'STORE.ERROR_MESSAGES.DEPRECATE_LIST_ENTRY_FILE_FAILED': 'Não foi possível excluir o arquivo “{{ file }}”.',
  'STORE.ERROR_MESSAGES.CREATE_ENTRY_COMMENT_FAILED': 'Não foi possível criar o comentário “{{ message }}”.',
  'STORE.ERROR_MESSAGES.CREATE_LIST_COMMENT_FAILED': 'Não foi possível criar o comentário “{{ message }}”.',
  'STORE.ERROR_MESSAGES.UPDATE_LIST_COMMENT_FAILED': 'Não foi possível alterar o comentário para “{{ message }}”.',
  'STORE.ERROR_MESSAGES.DEPRECATE_LIST_COMMENT_FAILED': 'Não foi possível excluir o comentário “{{ message }}”.',
  'STORE.ERROR_MESSAGES.CREATE_LIST_VIEW_FAILED': 'Não foi possível criar a visualização “{{ name }}”.',
  'STORE.ERROR_MESSAGES.UPDATE_LIST_VIEW_FAILED': 'Não foi possível atualizar a visualização “{{ name }}”.',
  'STORE.ERROR_MESSAGES.REORDER_LIST_VIEW_FAILED': 'Não foi possível reordenar a visualização “{{ name }}”.',
  'STORE.ERROR_MESSAGES.DEPRECATE_LIST_VIEW_FAILED': 'Não foi possível excluir a visualização “{{ name }}”.',
  'STORE.ERROR_MESSAGES.CREATE_LIST_FILTER_FAILED': 'Não foi possível criar o filtro “{{ name }}”.',
  'STORE.ERROR_MESSAGES.UPDATE_LIST_FILTER_FAILED': 'Não foi possível atualizar o filtro “{{ name }}”.',
  'STORE.ERROR_MESSAGES.DEPRECATE_LIST_FILTER_FAILED': 'Não foi possível excluir o filtro “{{ name }}”.',
  'STORE.ERROR_MESSAGES.UPDATE_LIST_ELEMENT_FAILED': 'Não foi possível atualizar o campo “{{ name }}”.',
  'STORE.ERROR_MESSAGES.LIST_ELEMENT_DESCRIPTION_TOO_LONG':
    'Não foi possível salvar o campo “{{ name }}” porque a descrição é longa demais: “{{ description }}”',
  'STORE.ERROR_MESSAGES.UPDATE_MINDMAP_FAILED': 'Não foi possível atualizar o mapa mental.',
  'STORE.ERROR_MESSAGES.ACCEPT_TERMS_FAILED': 'Não foi possível aceitar os termos.',
  'STORE.ERROR_MESSAGES.ACCEPT_PRIVACY_POLICY_FAILED': 'Não foi possível aceitar a política de privacidade.',
  'STORE.ERROR_MESSAGES.WORKSPACE_NOT_CREATED_YET': 'O espaço de trabalho “{{ workspace }}” ainda não foi criado.',
  'STORE.ERROR_MESSAGES.CREATE_EMAIL_FAILED': 'Não foi possível adicionar o endereço de e-mail “{{ email }}”.',
  'STORE.ERROR_MESSAGES.ASSIGN_ROLE_FAILED': 'Não foi possível atribuir uma função a “{{ user }}”.',
  'ACTION_FAILED_DIALOG.SERVER_ERROR_HEADING': 'O servidor retornou o seguinte erro',
  'ACTION_FAILED_DIALOG.FEATURE_NOT_AVAILABLE_OFFLINE':
    'Este recurso não está disponível offline. Conecte-se à internet e tente novamente.',
  'ACTION_FAILED_DIALOG.NOT_SAVED_IN_LIST': 'Estas alterações em “{{ list }}” não foram salvas:',
  'ACTION_FAILED_DIALOG.LOST_WITH_BACKUP':
    'O servidor foi restaurado a partir de um backup que não contém esta pasta, lista, tarefa, campo ou etiqueta.',
  'ACTION_FAILED_DIALOG.FORBIDDEN': 'Parece que você não tem permissão para realizar esta ação.',
  'ACTION_FAILED_DIALOG.NOT_SAVED': 'Não foi possível salvar esta alteração.',
  'ACTION_FAILED_DIALOG.OUTCOME_UNKNOWN':
    'Ainda não se sabe se esta alteração foi feita. Você pode tentar novamente sem receio: nada será feito duas vezes.',
  'ACTION_FAILED_DIALOG.MAY_STILL_HAPPEN': 'É possível que esta alteração ainda seja feita.',
  'ACTION_FAILED_DIALOG.HEADING.CONNECTION_LOST': 'Conexão perdida',
  'ACTION_FAILED_DIALOG.HEADING.AN_ERROR_OCCURRED': 'Ocorreu um erro',
};
