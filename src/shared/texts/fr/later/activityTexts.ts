/*
 * Supplies the French wording for subscriptions, comments and the activity feed, under keys typed
 * against the English table. The activity sentences come in families by where they are shown, and
 * the wider the scope, the more they spell out: an entry's own feed says 'cette tâche' or 'cet
 * item', a list's feed names `entry`, and the workspace and user feeds often add `list` and
 * `workspace`. A sentence can therefore not be copied between families without checking its
 * placeholders. These use the syntax that `evaluatePlaceholder` reads, where a name without a
 * value yields undefined and `fillText` then puts in an empty string.
 */
import type { Translated } from '../../Translation';
import type { activityTexts as english } from '../../later/activityTexts';

/**
 * Placeholder names are code and stay untranslated, but the 'tâche' compared with `entryName` is
 * data: it must equal the passed noun exactly. With `entryName` 'tâche' CREATE_ENTRY says 'cette
 * tâche'; another noun, or none, gives 'cet item'. Choices stand in straight single quotes, so an
 * apostrophe inside one must be the curly ’, or the token ends early and the placeholder turns out
 * empty. `from` changes its role: it is the old value in renames and updates, but the acting
 * person in ORGANIZATION_ACTIVITIES, where `user` is the one added or removed. MOVE_ENTRY needs
 * `listFrom`, MOVE_ENTRY_AWAY `listTo`.
 */
export const activityTexts: Translated<typeof english> = {
  LIST_SUBSCRIPTION_EXPLANATION: 'Vous serez informé des modifications des tâches auxquelles vous êtes abonné.',
  AUTOMATICALLY_ASSIGN_ME_TO_ITEMS_WHEN_ASSIGNED: 'M’abonner automatiquement aux tâches qui me sont assignées',
  'LIST_UNSUBSCRIBE_DROPDOWN.TEXT':
    'Vous pouvez vous réabonner à tout moment. D’ici là, vous ne serez pas informé des modifications de cette liste.',
  'LIST_UNSUBSCRIBE_DROPDOWN.IS_SUBSCRIBED': 'Vous êtes abonné à cette liste.',
  'LIST_ENTRY_UNSUBSCRIBE_DROPDOWN.IS_SUBSCRIBED': 'Vous êtes abonné à cette tâche.',
  'LIST_UNSUBSCRIBE_DROPDOWN.HEADING': 'Se désabonner ?',
  SUBSCRIPTIONS: 'Abonnements',
  'FILTER_UNSUBSCRIBE_DROPDOWN.TEXT':
    'Vous pouvez vous réabonner à tout moment. D’ici là, vous ne serez pas informé des modifications des items qui correspondent à ce filtre.',
  'ACTIVITIES.ACTIVITY': 'Activité',
  'ACTIVITIES.ACTIVITIES': 'Activités',
  'ACTIVITIES.CONTENT_PLACEHOLDER': 'Ajoutez des commentaires et @mentionnez les membres de votre équipe',
  'ACTIVITIES.COMMENT': 'Commentaire',
  'ACTIVITIES.COMMENTS': 'Commentaires',
  'ACTIVITIES.CHANGES': 'Modifications',
  'ACTIVITIES.CHANGES_NEED_CONNECTION': 'Les modifications s’afficheront dès que vous serez de nouveau en ligne.',
  'ACTIVITIES.ADD_COMMENT': 'Ajouter un commentaire...',
  'ACTIVITIES.MENTION_USER': 'Mentionner un membre',
  'ACTIVITIES.LOAD_MORE_ACTIVITIES': 'Charger plus d’activités',
  'ACTIVITIES.REPLY_TO_COMMENT': 'Répondre au commentaire',
  'ACTIVITIES.REPLY_TO_COMMENT_PLACEHOLDER': 'Répondre...',
  'ACTIVITIES.REPLY': 'Répondre',
  'ACTIVITIES.EDIT': 'Modifier',
  'ACTIVITIES.DELETE': 'Supprimer',
  'ACTIVITIES.COMMENT_ON_ACTIVITY': 'Commenter cette activité',
  'ACTIVITIES.COMMENT_ON_ACTIVITY_PLACEHOLDER': 'Commenter...',
  'ACTIVITIES.DELETE_COMMENT_CONFIRMATION.TITLE': 'Voulez-vous supprimer ce commentaire ?',
  'ACTIVITIES.DELETE_COMMENT_CONFIRMATION.TEXT': 'Cette action est irréversible.',
  'ACTIVITIES.ENTRY_ACTIVITIES.CREATE_ENTRY':
    "{{ user }} a créé {{ entryName === 'tâche' ? 'cette tâche' : 'cet item' }}.",
  'ACTIVITIES.ENTRY_ACTIVITIES.DEPRECATE_ENTRY':
    "{{ user }} a archivé {{ entryName === 'tâche' ? 'cette tâche' : 'cet item' }}.",
  'ACTIVITIES.ENTRY_ACTIVITIES.MOVE_ENTRY':
    "{{ user }} a déplacé {{ entryName === 'tâche' ? 'cette tâche' : 'cet item' }} depuis {{ listFrom }}.",
  'ACTIVITIES.ENTRY_ACTIVITIES.COPY_ENTRY':
    "{{ user }} a copié {{ entryName === 'tâche' ? 'cette tâche' : 'cet item' }} depuis {{ listFrom }}.",
  'ACTIVITIES.ENTRY_ACTIVITIES.MOVE_ENTRY_AWAY':
    "{{ user }} a déplacé {{ entryName === 'tâche' ? 'cette tâche' : 'cet item' }} vers {{ listTo }}.",
  'ACTIVITIES.ENTRY_ACTIVITIES.RESTORE_ENTRY':
    "{{ user }} a restauré {{ entryName === 'tâche' ? 'cette tâche' : 'cet item' }}.",
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.DEFAULT': '{{ user }} a modifié {{ element }} : {{ to }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.DEFAULT_FROM':
    '{{ user }} a modifié {{ element }} de {{ from }} à {{ to }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.CLEAR': '{{ user }} a vidé {{ element }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.CHECK': '{{ user }} a coché {{ element }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.UNCHECK': '{{ user }} a décoché {{ element }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.ELEMENT_ONLY': '{{ user }} a modifié {{ element }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.BULK.ADD': '{{ user }} a ajouté {{ added }} à {{ element }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.BULK.REMOVE': '{{ user }} a retiré {{ removed }} de {{ element }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.BULK.SET': '{{ user }} a défini {{ element }} : {{ added }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.BULK.REPLACE':
    '{{ user }} a remplacé {{ removed }} par {{ added }} dans {{ element }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.CREATE_CHECKLIST': '{{ user }} a ajouté une checklist.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.DELETE_CHECKLIST': '{{ user }} a supprimé la checklist {{ removed }}.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.UPDATE_CHECKLISTS': '{{ user }} a modifié les checklists.',
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_DONE':
    "{{ user }} a terminé {{ entryName === 'tâche' ? 'cette tâche' : 'cet item' }}.",
  'ACTIVITIES.ENTRY_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_NOT_DONE':
    "{{ user }} a rouvert {{ entryName === 'tâche' ? 'cette tâche' : 'cet item' }}.",
  'ACTIVITIES.ENTRY_ACTIVITIES.ALL_DEPENDENCIES_OF_ENTRY_ARE_DONE':
    "{{ user }} a terminé la dernière dépendance. {{ entryName === 'tâche' ? 'Cette tâche' : 'Cet item' }} peut maintenant commencer.",
  'ACTIVITIES.LIST_ACTIVITIES.CREATE_ENTRY': '{{ user }} a créé {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.DELETE_ENTRY': '{{ user }} a supprimé un item de {{ list }}.',
  'ACTIVITIES.LIST_ACTIVITIES.DEPRECATE_ENTRY': '{{ user }} a archivé {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.MOVE_ENTRY': '{{ user }} a déplacé {{ entry }} depuis {{ listFrom }}.',
  'ACTIVITIES.LIST_ACTIVITIES.COPY_ENTRY': '{{ user }} a copié {{ entry }} depuis {{ listFrom }}.',
  'ACTIVITIES.LIST_ACTIVITIES.MOVE_ENTRY_AWAY': '{{ user }} a déplacé {{ entry }} vers {{ listTo }}.',
  'ACTIVITIES.LIST_ACTIVITIES.RESTORE_ENTRY': '{{ user }} a restauré {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.DEFAULT': '{{ user }} a modifié {{ element }} de {{ entry }} : {{ to }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.DEFAULT_FROM':
    '{{ user }} a modifié {{ element }} de {{ entry }} : {{ from }} devient {{ to }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.CLEAR': '{{ user }} a vidé {{ element }} de {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.CHECK': '{{ user }} a coché {{ element }} de {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.UNCHECK': '{{ user }} a décoché {{ element }} de {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.ELEMENT_ONLY': '{{ user }} a modifié {{ element }} de {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.BULK.ADD': '{{ user }} a ajouté {{ added }} à {{ element }} de {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.BULK.REMOVE':
    '{{ user }} a retiré {{ removed }} de {{ element }} de {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.BULK.SET': '{{ user }} a défini {{ element }} de {{ entry }} : {{ added }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.BULK.REPLACE':
    '{{ user }} a remplacé {{ removed }} par {{ added }} dans {{ element }} de {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.CREATE_CHECKLIST': '{{ user }} a ajouté une checklist à {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.DELETE_CHECKLIST':
    '{{ user }} a supprimé la checklist {{ removed }} de {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.UPDATE_CHECKLISTS': '{{ user }} a modifié les checklists de {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_DONE': '{{ user }} a terminé {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_NOT_DONE': '{{ user }} a rouvert {{ entry }}.',
  'ACTIVITIES.LIST_ACTIVITIES.UPDATE_ENTRIES_BULK': '{{ user }} a modifié {{ count }} {{ entryNamePlural }}.',
  'ACTIVITIES.LIST_ACTIVITIES.COPY_ENTRIES_BULK': '{{ user }} a copié {{ count }} {{ entryNamePlural }}.',
  'ACTIVITIES.LIST_ACTIVITIES.IMPORT_ENTRIES_BULK': '{{ user }} a importé {{ count }} {{ entryNamePlural }}.',
  'ACTIVITIES.LIST_ACTIVITIES.RENAME_LIST': '{{ user }} a renommé cette collection de {{ from }} en {{ to }}.',
  'ACTIVITIES.LIST_ACTIVITIES.CREATE_LIST': '{{ user }} a créé cette collection.',
  'ACTIVITIES.LIST_ACTIVITIES.DEPRECATE_LIST': '{{ user }} a archivé cette collection.',
  'ACTIVITIES.LIST_ACTIVITIES.RESTORE_LIST': '{{ user }} a restauré cette collection.',
  'ACTIVITIES.LIST_ACTIVITIES.RENAME_ELEMENT': '{{ user }} a renommé le champ {{ from }} en {{ to }}.',
  'ACTIVITIES.LIST_ACTIVITIES.CHANGE_ELEMENTCATEGORY': '{{ user }} a converti {{ element }} de {{ from }} en {{ to }}.',
  'ACTIVITIES.LIST_ACTIVITIES.CREATE_ELEMENT': '{{ user }} a créé le champ {{ element }}.',
  'ACTIVITIES.LIST_ACTIVITIES.DEPRECATE_ELEMENT': '{{ user }} a supprimé le champ {{ element }}.',
  'ACTIVITIES.LIST_ACTIVITIES.ALL_DEPENDENCIES_OF_ENTRY_ARE_DONE':
    '{{ user }} a terminé la dernière dépendance. {{ entry }} peut maintenant commencer.',
  'ACTIVITIES.LIST_ACTIVITIES.RESTORE_ELEMENT': '{{ user }} a restauré le champ {{ element }}.',
  'ACTIVITIES.LIST_ACTIVITIES.PUBLISHED_LIST': '{{ user }} a publié cette collection.',
  'ACTIVITIES.LIST_ACTIVITIES.UNPUBLISHED_LIST': '{{ user }} a cessé de publier cette collection.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.CREATE_ENTRY': '{{ user }} a créé {{ entry }} dans {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.DEPRECATE_ENTRY': '{{ user }} a archivé {{ entry }} dans {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.DELETE_ENTRY': '{{ user }} a supprimé un item de {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.MOVE_ENTRY': '{{ user }} a déplacé {{ entry }} depuis {{ listFrom }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.COPY_ENTRY': '{{ user }} a copié {{ entry }} depuis {{ listFrom }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.MOVE_ENTRY_AWAY': '{{ user }} a déplacé {{ entry }} vers {{ listTo }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RESTORE_ENTRY': '{{ user }} a restauré {{ entry }} dans {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.DEFAULT':
    '{{ user }} a modifié {{ element }} de {{ entry }} dans {{ list }} : {{ to }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.DEFAULT_FROM':
    '{{ user }} a modifié {{ element }} de {{ entry }} dans {{ list }} : {{ from }} devient {{ to }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.CLEAR':
    '{{ user }} a vidé {{ element }} de {{ entry }} dans {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.CHECK':
    '{{ user }} a coché {{ element }} de {{ entry }} dans {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.UNCHECK':
    '{{ user }} a décoché {{ element }} de {{ entry }} dans {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.ELEMENT_ONLY':
    '{{ user }} a modifié {{ element }} de {{ entry }} dans {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.BULK.ADD':
    '{{ user }} a ajouté {{ added }} à {{ element }} de {{ entry }} dans {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.BULK.REMOVE':
    '{{ user }} a retiré {{ removed }} de {{ element }} de {{ entry }} dans {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.BULK.SET':
    '{{ user }} a défini {{ element }} de {{ entry }} dans {{ list }} : {{ added }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.BULK.REPLACE':
    '{{ user }} a remplacé {{ removed }} par {{ added }} dans {{ element }} de {{ entry }} ({{ list }}).',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.CREATE_CHECKLIST':
    '{{ user }} a ajouté une checklist à {{ entry }} dans {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.DELETE_CHECKLIST':
    '{{ user }} a supprimé la checklist {{ removed }} de {{ entry }} dans {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.UPDATE_CHECKLISTS':
    '{{ user }} a modifié les checklists de {{ entry }} dans {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_DONE': '{{ user }} a terminé {{ entry }} dans {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_NOT_DONE':
    '{{ user }} a rouvert {{ entry }} dans {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UPDATE_ENTRIES_BULK':
    '{{ user }} a modifié {{ count }} {{ entryNamePlural }} dans {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.COPY_ENTRIES_BULK':
    '{{ user }} a copié {{ count }} {{ entryNamePlural }} dans {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.IMPORT_ENTRIES_BULK':
    '{{ user }} a importé {{ count }} {{ entryNamePlural }} dans {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.CREATE_LIST': '{{ user }} a créé la collection {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RENAME_LIST': '{{ user }} a renommé {{ list }} de {{ from }} en {{ to }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.DEPRECATE_LIST': '{{ user }} a archivé la collection {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RESTORE_LIST': '{{ user }} a restauré la collection {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.DELETE_LIST': '{{ user }} a supprimé la collection {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.CREATE_WORKSPACE': '{{ user }} a créé ce workspace.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RENAME_WORKSPACE': '{{ user }} a renommé ce workspace de {{ from }} en {{ to }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.DEPRECATE_WORKSPACE': '{{ user }} a supprimé ce workspace.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RESTORE_WORKSPACE': '{{ user }} a restauré ce workspace.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RENAME_ELEMENT':
    '{{ user }} a renommé le champ {{ from }} en {{ to }} dans {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.CHANGE_ELEMENTCATEGORY':
    '{{ user }} a converti {{ element }} de {{ from }} en {{ to }} dans {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.CREATE_ELEMENT': '{{ user }} a créé le champ {{ element }} dans {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.DEPRECATE_ELEMENT': '{{ user }} a supprimé le champ {{ element }} dans {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.ALL_DEPENDENCIES_OF_ENTRY_ARE_DONE':
    '{{ user }} a terminé la dernière dépendance. {{ entry }} ({{ list }}) peut maintenant commencer.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.RESTORE_ELEMENT': '{{ user }} a restauré le champ {{ element }} dans {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.PUBLISHED_LIST': '{{ user }} a publié la collection {{ list }}.',
  'ACTIVITIES.WORKSPACE_ACTIVITIES.UNPUBLISHED_LIST': '{{ user }} a cessé de publier la collection {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.CREATE_ENTRY': '{{ user }} a créé {{ entry }} dans {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.DEPRECATE_ENTRY': '{{ user }} a archivé {{ entry }} dans {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.DELETE_ENTRY': '{{ user }} a supprimé un item de {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.MOVE_ENTRY': '{{ user }} a déplacé {{ entry }} depuis {{ listFrom }}.',
  'ACTIVITIES.USER_ACTIVITIES.COPY_ENTRY': '{{ user }} a copié {{ entry }} depuis {{ listFrom }}.',
  'ACTIVITIES.USER_ACTIVITIES.MOVE_ENTRY_AWAY': '{{ user }} a déplacé {{ entry }} vers {{ listTo }}.',
  'ACTIVITIES.USER_ACTIVITIES.RESTORE_ENTRY': '{{ user }} a restauré {{ entry }} dans {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.DEFAULT':
    '{{ user }} a modifié {{ element }} de {{ entry }} dans {{ list }} ({{ workspace }}) : {{ to }}.',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.DEFAULT_FROM':
    '{{ user }} a modifié {{ element }} de {{ entry }} dans {{ list }} ({{ workspace }}) : {{ from }} devient {{ to }}.',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.CLEAR':
    '{{ user }} a vidé {{ element }} de {{ entry }} dans {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.CHECK':
    '{{ user }} a coché {{ element }} de {{ entry }} dans {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.UNCHECK':
    '{{ user }} a décoché {{ element }} de {{ entry }} dans {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.ELEMENT_ONLY':
    '{{ user }} a modifié {{ element }} de {{ entry }} dans {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.BULK.ADD':
    '{{ user }} a ajouté {{ added }} à {{ element }} de {{ entry }} dans {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.BULK.REMOVE':
    '{{ user }} a retiré {{ removed }} de {{ element }} de {{ entry }} dans {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.BULK.SET':
    '{{ user }} a défini {{ element }} de {{ entry }} dans {{ list }} ({{ workspace }}) : {{ added }}.',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.BULK.REPLACE':
    '{{ user }} a remplacé {{ removed }} par {{ added }} dans {{ element }} de {{ entry }} ({{ list }}, {{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.CREATE_CHECKLIST':
    '{{ user }} a ajouté une checklist à {{ entry }} dans {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.DELETE_CHECKLIST':
    '{{ user }} a supprimé la checklist {{ removed }} de {{ entry }} dans {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.UPDATE_CHECKLISTS':
    '{{ user }} a modifié les checklists de {{ entry }} dans {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_DONE':
    '{{ user }} a terminé {{ entry }} dans {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRY.MARKED_AS_NOT_DONE':
    '{{ user }} a rouvert {{ entry }} dans {{ list }} ({{ workspace }}).',
  'ACTIVITIES.USER_ACTIVITIES.UPDATE_ENTRIES_BULK':
    '{{ user }} a modifié {{ count }} {{ entryNamePlural }} dans {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.COPY_ENTRIES_BULK':
    '{{ user }} a copié {{ count }} {{ entryNamePlural }} dans {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.IMPORT_ENTRIES_BULK':
    '{{ user }} a importé {{ count }} {{ entryNamePlural }} dans {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.CREATE_LIST': '{{ user }} a créé la collection {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.RENAME_LIST': '{{ user }} a renommé la collection {{ list }} de {{ from }} en {{ to }}.',
  'ACTIVITIES.USER_ACTIVITIES.DEPRECATE_LIST': '{{ user }} a archivé la collection {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.RESTORE_LIST': '{{ user }} a restauré la collection {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.DELETE_LIST': '{{ user }} a supprimé la collection {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.CREATE_WORKSPACE': '{{ user }} a créé le workspace {{ workspace }}.',
  'ACTIVITIES.USER_ACTIVITIES.RENAME_WORKSPACE':
    '{{ user }} a renommé le workspace {{ workspace }} de {{ from }} en {{ to }}.',
  'ACTIVITIES.USER_ACTIVITIES.DEPRECATE_WORKSPACE': '{{ user }} a supprimé le workspace {{ workspace }}.',
  'ACTIVITIES.USER_ACTIVITIES.RESTORE_WORKSPACE': '{{ user }} a restauré le workspace {{ workspace }}.',
  'ACTIVITIES.USER_ACTIVITIES.RENAME_ELEMENT': '{{ user }} a renommé le champ {{ from }} en {{ to }} dans {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.CHANGE_ELEMENTCATEGORY':
    '{{ user }} a converti {{ element }} de {{ from }} en {{ to }} dans {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.CREATE_ELEMENT': '{{ user }} a créé le champ {{ element }} dans {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.DEPRECATE_ELEMENT': '{{ user }} a supprimé le champ {{ element }} dans {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.RESTORE_ELEMENT': '{{ user }} a restauré le champ {{ element }} dans {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.ALL_DEPENDENCIES_OF_ENTRY_ARE_DONE':
    '{{ user }} a terminé la dernière dépendance. {{ entry }} ({{ list }}, {{ workspace }}) peut maintenant commencer.',
  'ACTIVITIES.USER_ACTIVITIES.PUBLISHED_LIST': '{{ user }} a publié la collection {{ list }}.',
  'ACTIVITIES.USER_ACTIVITIES.UNPUBLISHED_LIST': '{{ user }} a cessé de publier la collection {{ list }}.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.UNKNOWN': 'Activité inconnue de {{ from }}',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.ADDED_USER_TO_ORGANIZATION': '{{ from }} a ajouté l’utilisateur {{ user }}.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.ADDED_GROUP_TO_ORGANIZATION': '{{ from }} a ajouté le groupe {{ group }}.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.ADDED_USER_TO_GROUP':
    '{{ from }} a ajouté l’utilisateur {{ user }} à {{ group }}.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.ADDED_SUBGROUP_TO_GROUP':
    '{{ from }} a ajouté le sous-groupe {{ subgroup }} à {{ group }}.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.REMOVED_USER_FROM_ORGANIZATION': '{{ from }} a retiré l’utilisateur {{ user }}.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.REMOVED_GROUP_FROM_ORGANIZATION': '{{ from }} a retiré le groupe {{ group }}.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.REMOVED_USER_FROM_GROUP':
    '{{ from }} a retiré l’utilisateur {{ user }} de {{ group }}.',
  'ACTIVITIES.ORGANIZATION_ACTIVITIES.REMOVED_SUBGROUP_FROM_GROUP':
    '{{ from }} a retiré le sous-groupe {{ subgroup }} de {{ group }}.',
  MANAGE_SUBSCRIPTIONS: 'Gérer les abonnements',
  NO_SUBSCRIPTIONS_PLACEHOLDER: 'Aucun abonnement',
};
