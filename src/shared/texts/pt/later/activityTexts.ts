import type { Translated } from '../../Translation';
import type { activityTexts as english } from '../../later/activityTexts';

export const activityTexts: Translated<typeof english> = {
  LIST_SUBSCRIPTION_EXPLANATION: 'Você recebe notificações sobre alterações nas tarefas que segue.',
  AUTOMATICALLY_ASSIGN_ME_TO_ITEMS_WHEN_ASSIGNED: 'Seguir automaticamente as tarefas atribuídas a mim',
  'LIST_UNSUBSCRIBE_DROPDOWN.TEXT':
    'Você pode voltar a seguir quando quiser. Até lá, não receberá notificações sobre alterações nesta lista.',
  'LIST_UNSUBSCRIBE_DROPDOWN.IS_SUBSCRIBED': 'Você segue esta lista.',
  'LIST_ENTRY_UNSUBSCRIBE_DROPDOWN.IS_SUBSCRIBED': 'Você segue esta tarefa.',
  'LIST_UNSUBSCRIBE_DROPDOWN.HEADING': 'Deixar de seguir?',
  SUBSCRIPTIONS: 'O que você segue',
  'FILTER_UNSUBSCRIBE_DROPDOWN.TEXT':
    'Você pode voltar a seguir quando quiser. Até lá, não receberá notificações sobre alterações nos itens deste filtro.',
  'ACTIVITIES.ACTIVITY': 'Atividade',
  'ACTIVITIES.ACTIVITIES': 'Atividades',
  'ACTIVITIES.CONTENT_PLACEHOLDER': 'Adicione comentários e mencione membros da equipe com @',
  'ACTIVITIES.COMMENT': 'Comentário',
  'ACTIVITIES.COMMENTS': 'Comentários',
  'ACTIVITIES.CHANGES': 'Alterações',
  'ACTIVITIES.CHANGES_NEED_CONNECTION': 'As alterações aparecem quando você estiver online novamente.',
  'ACTIVITIES.ADD_COMMENT': 'Adicionar comentário…',
  'ACTIVITIES.MENTION_USER': 'Mencionar um membro',
  'ACTIVITIES.LOAD_MORE_ACTIVITIES': 'Carregar mais atividades',
  'ACTIVITIES.REPLY_TO_COMMENT': 'Responder ao comentário',
  'ACTIVITIES.REPLY_TO_COMMENT_PLACEHOLDER': 'Responder…',
  'ACTIVITIES.REPLY': 'Responder',
  'ACTIVITIES.EDIT': 'Editar',
  'ACTIVITIES.DELETE': 'Excluir',
  'ACTIVITIES.COMMENT_ON_ACTIVITY': 'Comentar esta atividade',
  'ACTIVITIES.COMMENT_ON_ACTIVITY_PLACEHOLDER': 'Comentar…',
  'ACTIVITIES.DELETE_COMMENT_CONFIRMATION.TITLE': 'Quer excluir este comentário?',
  'ACTIVITIES.DELETE_COMMENT_CONFIRMATION.TEXT': 'Esta ação não pode ser desfeita.',
  'ACTIVITIES.ENTRY_ACTIVITIES.CREATE_ENTRY':
    "{{ user }} criou {{ entryName === 'tarefa' ? 'esta tarefa' : 'este item (' + entryName + ')' }}.",
  'ACTIVITIES.ENTRY_ACTIVITIES.DEPRECATE_ENTRY':
    "{{ user }} arquivou {{ entryName === 'tarefa' ? 'esta tarefa' : 'este item (' + entryName + ')' }}.",
  'ACTIVITIES.ENTRY_ACTIVITIES.MOVE_ENTRY':
    "{{ user }} moveu {{ entryName === 'tarefa' ? 'esta tarefa' : 'este item (' + entryName + ')' }} de {{ listFrom }} para cá.",
  'ACTIVITIES.ENTRY_ACTIVITIES.COPY_ENTRY':
    "{{ user }} copiou {{ entryName === 'tarefa' ? 'esta tarefa' : 'este item (' + entryName + ')' }} de {{ listFrom }}.",
  'ACTIVITIES.ENTRY_ACTIVITIES.MOVE_ENTRY_AWAY':
    "{{ user }} moveu {{ entryName === 'tarefa' ? 'esta tarefa' : 'este item (' + entryName + ')' }} para {{ listTo }}.",
  'ACTIVITIES.ENTRY_ACTIVITIES.RESTORE_ENTRY':
    "{{ user }} restaurou {{ entryName === 'tarefa' ? 'esta tarefa' : 'este item (' + entryName + ')' }}.",
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.DEFAULT': '{{ user }} alterou {{ element }} para {{ to }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.DEFAULT_FROM':
    '{{ user }} alterou {{ element }} de {{ from }} para {{ to }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.CLEAR': '{{ user }} limpou {{ element }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.CHECK': '{{ user }} marcou {{ element }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.UNCHECK': '{{ user }} desmarcou {{ element }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.ELEMENT_ONLY': '{{ user }} alterou {{ element }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.BULK.ADD': '{{ user }} adicionou {{ added }} a {{ element }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.BULK.REMOVE': '{{ user }} removeu {{ removed }} de {{ element }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.BULK.SET': '{{ user }} definiu {{ element }} como {{ added }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.BULK.REPLACE':
    '{{ user }} substituiu {{ removed }} em {{ element }} por {{ added }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.CREATE_CHECKLIST': '{{ user }} adicionou uma checklist.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.DELETE_CHECKLIST': '{{ user }} excluiu a checklist {{ removed }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.UPDATE_CHECKLISTS': '{{ user }} atualizou as checklists.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_DONE':
    "{{ user }} concluiu {{ entryName === 'tarefa' ? 'esta tarefa' : 'este item (' + entryName + ')' }}.",
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_NOT_DONE':
    "{{ user }} reabriu {{ entryName === 'tarefa' ? 'esta tarefa' : 'este item (' + entryName + ')' }}.",
  'ACTIVITIES.ENTRY_ACTIVITIES.ALL_DEPENDENCIES_OF_ENTRY_ARE_DONE':
    "{{ user }} concluiu a última dependência. Já é possível começar {{ entryName === 'tarefa' ? 'esta tarefa' : 'este item (' + entryName + ')' }}.",
  'ACTIVITIES.LIST_ACTIVITIES.CREATE_ENTRY': '{{ user }} criou {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.DELETE_ENTRY': '{{ user }} excluiu um item de {{ list }}.',
  'ACTIVITIES.LIST_ACTIVITIES.DEPRECATE_ENTRY': '{{ user }} arquivou {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.MOVE_ENTRY': '{{ user }} moveu {{ entry }} de {{ listFrom }} para cá.',
  'ACTIVITIES.LIST_ACTIVITIES.COPY_ENTRY': '{{ user }} copiou {{ entry }} de {{ listFrom }}.',
  'ACTIVITIES.LIST_ACTIVITIES.MOVE_ENTRY_AWAY': '{{ user }} moveu {{ entry }} para {{ listTo }}.',
  'ACTIVITIES.LIST_ACTIVITIES.RESTORE_ENTRY': '{{ user }} restaurou {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.DEFAULT': '{{ user }} alterou {{ element }} de {{ entry }} para {{ to }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.DEFAULT_FROM':
    '{{ user }} alterou {{ element }} em {{ entry }} de {{ from }} para {{ to }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.CLEAR': '{{ user }} limpou {{ element }} de {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.CHECK': '{{ user }} marcou {{ element }} em {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.UNCHECK': '{{ user }} desmarcou {{ element }} em {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.ELEMENT_ONLY': '{{ user }} alterou {{ element }} de {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.BULK.ADD':
    '{{ user }} adicionou {{ added }} a {{ element }} de {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.BULK.REMOVE':
    '{{ user }} removeu {{ removed }} de {{ element }} em {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.BULK.SET':
    '{{ user }} definiu {{ element }} de {{ entry }} como {{ added }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.BULK.REPLACE':
    '{{ user }} substituiu {{ removed }} por {{ added }} em {{ element }} de {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.CREATE_CHECKLIST': '{{ user }} adicionou uma checklist a {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.DELETE_CHECKLIST':
    '{{ user }} excluiu a checklist {{ removed }} de {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.UPDATE_CHECKLISTS': '{{ user }} atualizou as checklists de {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_DONE': '{{ user }} concluiu {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_NOT_DONE': '{{ user }} reabriu {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRIES_BULK': '{{ user }} alterou {{ count }} {{ entryNamePlural }}.',
  'ACTIVITIES.LIST_ACTIVITIES.COPY_ENTRIES_BULK': '{{ user }} copiou {{ count }} {{ entryNamePlural }}.',
  'ACTIVITIES.LIST_ACTIVITIES.IMPORT_ENTRIES_BULK': '{{ user }} importou {{ count }} {{ entryNamePlural }}.',
  'ACTIVITIES.LIST_ACTIVITIES.RENAME_LIST': '{{ user }} renomeou esta coleção de {{ from }} para {{ to }}.',
  'ACTIVITIES.LIST_ACTIVITIES.CREATE_LIST': '{{ user }} criou esta coleção.',
  'ACTIVITIES.LIST_ACTIVITIES.DEPRECATE_LIST': '{{ user }} arquivou esta coleção.',
  'ACTIVITIES.LIST_ACTIVITIES.RESTORE_LIST': '{{ user }} restaurou esta coleção.',
  'ACTIVITIES.LIST_ACTIVITIES.RENAME_ELEMENT': '{{ user }} renomeou o campo {{ from }} para {{ to }}.',
  'ACTIVITIES.LIST_ACTIVITIES.CHANGE_ELEMENTCATEGORY':
    '{{ user }} converteu {{ element }} de {{ from }} para {{ to }}.',
  'ACTIVITIES.LIST_ACTIVITIES.CREATE_ELEMENT': '{{ user }} criou o campo {{ element }}.',
  'ACTIVITIES.LIST_ACTIVITIES.DEPRECATE_ELEMENT': '{{ user }} excluiu o campo {{ element }}.',
  'ACTIVITIES.LIST_ACTIVITIES.ALL_DEPENDENCIES_OF_ENTRY_ARE_DONE':
    '{{ user }} concluiu a última dependência. Já é possível começar {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.RESTORE_ELEMENT': '{{ user }} restaurou o campo {{ element }}.',
  'ACTIVITIES.LIST_ACTIVITIES.PUBLISHED_LIST': '{{ user }} publicou esta coleção.',
  'ACTIVITIES.LIST_ACTIVITIES.UNPUBLISHED_LIST': '{{ user }} cancelou a publicação desta coleção.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.CREATE_ENTRY': '{{ user }} criou {{ entry }} em {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.DEPRECATE_ENTRY': '{{ user }} arquivou {{ entry }} em {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.DELETE_ENTRY': '{{ user }} excluiu um item de {{ list}}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.MOVE_ENTRY': '{{ user }} moveu {{ entry }} de {{ listFrom }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.COPY_ENTRY': '{{ user }} copiou {{ entry }} de {{ listFrom }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.MOVE_ENTRY_AWAY': '{{ user }} moveu {{ entry }} para {{ listTo }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RESTORE_ENTRY': '{{ user }} restaurou {{ entry }} em {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.DEFAULT':
    '{{ user }} alterou {{ element }} de {{ entry }} em {{ list }} para {{ to }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.DEFAULT_FROM':
    '{{ user }} alterou {{ element }} de {{ entry }} em {{ list }}, de {{ from }} para {{ to }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.CLEAR': '{{ user }} limpou {{ element }} de {{ entry }} em {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.CHECK': '{{ user }} marcou {{ element }} de {{ entry }} em {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.UNCHECK':
    '{{ user }} desmarcou {{ element }} de {{ entry }} em {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.ELEMENT_ONLY':
    '{{ user }} alterou {{ element }} de {{ entry }} em {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.BULK.ADD':
    '{{ user }} adicionou {{ added }} a {{ element }} de {{ entry }} em {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.BULK.REMOVE':
    '{{ user }} removeu {{ removed }} de {{ element }} de {{ entry }} em {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.BULK.SET':
    '{{ user }} definiu {{ element }} de {{ entry }} em {{ list }} como {{ added }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.BULK.REPLACE':
    '{{ user }} substituiu {{ removed }} por {{ added }} em {{ element }} de {{ entry }} em {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.CREATE_CHECKLIST':
    '{{ user }} adicionou uma checklist a {{ entry }} em {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.DELETE_CHECKLIST':
    '{{ user }} excluiu a checklist {{ removed }} de {{ entry }} em {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.UPDATE_CHECKLISTS':
    '{{ user }} atualizou as checklists de {{ entry }} em {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_DONE': '{{ user }} concluiu {{ entry }} em {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_NOT_DONE': '{{ user }} reabriu {{ entry }} em {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRIES_BULK':
    '{{ user }} alterou {{ count }} {{ entryNamePlural }} em {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.COPY_ENTRIES_BULK':
    '{{ user }} copiou {{ count }} {{ entryNamePlural }} em {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.IMPORT_ENTRIES_BULK':
    '{{ user }} importou {{ count }} {{ entryNamePlural }} para {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.CREATE_LIST': '{{ user }} criou a coleção {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RENAME_LIST': '{{ user }} renomeou {{ list }} de {{ from }} para {{ to }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.DEPRECATE_LIST': '{{ user }} arquivou a coleção {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RESTORE_LIST': '{{ user }} restaurou a coleção {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.DELETE_LIST': '{{ user }} excluiu a coleção {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.CREATE_WORKSPACE': '{{ user }} criou este espaço de trabalho',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RENAME_WORKSPACE':
    '{{ user }} renomeou este espaço de trabalho de {{ from }} para {{ to }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.DEPRECATE_WORKSPACE': '{{ user }} excluiu este espaço de trabalho.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RESTORE_WORKSPACE': '{{ user }} restaurou este espaço de trabalho.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RENAME_ELEMENT':
    '{{ user }} renomeou o campo {{ from }} para {{ to }} em {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.CHANGE_ELEMENTCATEGORY':
    '{{ user }} converteu {{ element }} em {{ list }} de {{ from }} para {{ to }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.CREATE_ELEMENT': '{{ user }} criou o campo {{ element }} em {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.DEPRECATE_ELEMENT': '{{ user }} excluiu o campo {{ element }} em {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.ALL_DEPENDENCIES_OF_ENTRY_ARE_DONE':
    '{{ user }} concluiu a última dependência. Já é possível começar {{ entry }} em {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RESTORE_ELEMENT': '{{ user }} restaurou o campo {{ element }} em {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.PUBLISHED_LIST': '{{ user }} publicou a coleção {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UNPUBLISHED_LIST': '{{ user }} cancelou a publicação da coleção {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.CREATE_ENTRY': '{{ user }} criou {{ entry }} em {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.DEPRECATE_ENTRY': '{{ user }} arquivou {{ entry }} em {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.DELETE_ENTRY': '{{ user }} excluiu um item de {{ list}} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.MOVE_ENTRY': '{{ user }} moveu {{ entry }} de {{ listFrom }}.',
  'ACTIVITIES.USER_ACTIVITIES.COPY_ENTRY': '{{ user }} copiou {{ entry }} de {{ listFrom }}.',
  'ACTIVITIES.USER_ACTIVITIES.MOVE_ENTRY_AWAY': '{{ user }} moveu {{ entry }} para {{ listTo }}.',
  'ACTIVITIES.USER_ACTIVITIES.RESTORE_ENTRY': '{{ user }} restaurou {{ entry }} em {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.DEFAULT':
    '{{ user }} alterou {{ element }} de {{ entry }} em {{ list }} ({{ workspace }}) para {{ to }}.',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.DEFAULT_FROM':
    '{{ user }} alterou {{ element }} de {{ entry }} em {{ list }} ({{ workspace }}), de {{ from }} para {{ to }}.',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.CLEAR':
    '{{ user }} limpou {{ element }} de {{ entry }} em {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.CHECK':
    '{{ user }} marcou {{ element }} de {{ entry }} em {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.UNCHECK':
    '{{ user }} desmarcou {{ element }} de {{ entry }} em {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.ELEMENT_ONLY':
    '{{ user }} alterou {{ element }} de {{ entry }} em {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.BULK.ADD':
    '{{ user }} adicionou {{ added }} a {{ element }} de {{ entry }} em {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.BULK.REMOVE':
    '{{ user }} removeu {{ removed }} de {{ element }} de {{ entry }} em {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.BULK.SET':
    '{{ user }} definiu {{ element }} de {{ entry }} em {{ list }} ({{ workspace }}) como {{ added }}.',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.BULK.REPLACE':
    '{{ user }} substituiu {{ removed }} por {{ added }} em {{ element }} de {{ entry }} em {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.CREATE_CHECKLIST':
    '{{ user }} adicionou uma checklist a {{ entry }} em {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.DELETE_CHECKLIST':
    '{{ user }} excluiu a checklist {{ removed }} de {{ entry }} em {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.UPDATE_CHECKLISTS':
    '{{ user }} atualizou as checklists de {{ entry }} em {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_DONE':
    '{{ user }} concluiu {{ entry }} em {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_NOT_DONE':
    '{{ user }} reabriu {{ entry }} em {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRIES_BULK':
    '{{ user }} alterou {{ count }} {{ entryNamePlural }} em {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.COPY_ENTRIES_BULK': '{{ user }} copiou {{ count }} {{ entryNamePlural }} em {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.IMPORT_ENTRIES_BULK':
    '{{ user }} importou {{ count }} {{ entryNamePlural }} para {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.CREATE_LIST': '{{ user }} criou a coleção {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.RENAME_LIST': '{{ user }} renomeou a coleção {{ list }} de {{ from }} para {{ to }}.',
  'ACTIVITIES.USER_ACTIVITIES.DEPRECATE_LIST': '{{ user }} arquivou a coleção {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.RESTORE_LIST': '{{ user }} restaurou a coleção {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.DELETE_LIST': '{{ user }} excluiu a coleção {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.CREATE_WORKSPACE': '{{ user }} criou o espaço de trabalho {{ workspace }}',
  'ACTIVITIES.USER_ACTIVITIES.RENAME_WORKSPACE':
    '{{ user }} renomeou o espaço de trabalho {{ workspace }} de {{ from }} para {{ to }}.',
  'ACTIVITIES.USER_ACTIVITIES.DEPRECATE_WORKSPACE': '{{ user }} excluiu o espaço de trabalho {{ workspace }}.',
  'ACTIVITIES.USER_ACTIVITIES.RESTORE_WORKSPACE': '{{ user }} restaurou o espaço de trabalho {{ workspace }}.',
  'ACTIVITIES.USER_ACTIVITIES.RENAME_ELEMENT': '{{ user }} renomeou o campo {{ from }} para {{ to }} em {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.CHANGE_ELEMENTCATEGORY':
    '{{ user }} converteu {{ element }} em {{ list }} de {{ from }} para {{ to }}.',
  'ACTIVITIES.USER_ACTIVITIES.CREATE_ELEMENT': '{{ user }} criou o campo {{ element }} em {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.DEPRECATE_ELEMENT': '{{ user }} excluiu o campo {{ element }} em {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.RESTORE_ELEMENT': '{{ user }} restaurou o campo {{ element }} em {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.ALL_DEPENDENCIES_OF_ENTRY_ARE_DONE':
    '{{ user }} concluiu a última dependência. Já é possível começar {{ entry }} em {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.PUBLISHED_LIST': '{{ user }} publicou a coleção {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.UNPUBLISHED_LIST': '{{ user }} cancelou a publicação da coleção {{ list }}.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.UNKNOWN': 'Atividade desconhecida de {{ from }}',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.ADDED_USER_TO_ORGANIZATION': '{{ from }} adicionou o usuário {{ user }}.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.ADDED_GROUP_TO_ORGANIZATION': '{{ from }} adicionou o grupo {{ group }}.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.ADDED_USER_TO_GROUP': '{{ from }} adicionou o usuário {{ user }} a {{ group }}.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.ADDED_SUBGROUP_TO_GROUP':
    '{{ from }} adicionou o subgrupo {{ subgroup }} a {{ group }}.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.REMOVED_USER_FROM_ORGANIZATION': '{{ from }} removeu o usuário {{ user }}.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.REMOVED_GROUP_FROM_ORGANIZATION': '{{ from }} removeu o grupo {{ group }}.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.REMOVED_USER_FROM_GROUP':
    '{{ from }} removeu o usuário {{ user }} de {{ group }}.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.REMOVED_SUBGROUP_FROM_GROUP':
    '{{ from }} removeu o subgrupo {{ subgroup }} de {{ group }}.',
  MANAGE_SUBSCRIPTIONS: 'Gerenciar o que você segue',
  NO_SUBSCRIPTIONS_PLACEHOLDER: 'Você ainda não segue nada',
};
