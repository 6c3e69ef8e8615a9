/*
 * Gives the French wording a user sees when a change to a list, task, comment, view, filter or
 * account did not go through. It is a constant lookup table with no logic: a dotted key selects a
 * sentence, and the names in double braces are filled in when that sentence is rendered. The
 * English table is imported as a type only, so it shapes the keys checked at compile time and adds
 * no English strings at run time. Keys starting with `STORE.` describe what failed, while those
 * starting with `ACTION_FAILED_DIALOG.` supply headings and explanations about the cause or the
 * outcome.
 */
import type { Translated } from '../../Translation';
import type { failedActionTexts as english } from '../../later/failedActionTexts';

/**
 * Placeholder names must stay as they are, untranslated, because values are matched to them by
 * name. The two `UPDATE_ENTRY_FAILED` texts hold an expression, so its straight quotes are syntax
 * and must not become typographic ones: `displayString` "Lait" gives `mettre à jour "Lait"`, and
 * an empty one gives `mettre à jour une de vos tâches`. Other texts have no such fallback and
 * would show empty « », which is why the `_GENERIC` variants name no task. `OUTCOME_UNKNOWN`
 * promises that a retry does nothing twice, so it suits only actions that can be repeated without
 * a second effect; `MAY_STILL_HAPPEN` makes no such promise.
 */
export const failedActionTexts: Translated<typeof english> = {
  'STORE.UNSTORED_CHANGES.TITLE': 'Gardez cette fenêtre ouverte',
  'STORE.UNSTORED_CHANGES.MESSAGE':
    'Vos dernières modifications n’existent que dans cette fenêtre, jusqu’à ce qu’elles arrivent au serveur ou que cet appareil ait de la place pour elles.',
  'STORE.USER_NOT_CACHED': 'Utilisateur non enregistré sur cet appareil',
  'STORE.ERROR_MESSAGES.CREATE_LIST_FAILED': 'La création de la liste « {{ list }} » n’a pas fonctionné comme prévu.',
  'STORE.ERROR_MESSAGES.CREATE_ENTRY_FAILED':
    'La création de la tâche « {{ displayString }} » n’a pas fonctionné comme prévu.',
  'STORE.ERROR_MESSAGES.CREATE_ENTRY_EXISTS':
    'La création de la tâche « {{ displayString }} » n’a pas fonctionné comme prévu.\nIl semble que cette tâche existe déjà. Pour la retrouver, annulez cette action et rechargez la page.',
  'STORE.ERROR_MESSAGES.UPDATE_ENTRY_FAILED':
    "Nous n'avons pas pu mettre à jour {{ displayString ? '\"' + displayString + '\"' : 'une de vos tâches' }}, nous en sommes désolés.",
  'STORE.ERROR_MESSAGES.UPDATE_ENTRY_FAILED_WITH_VALUE':
    "Nous n'avons pas pu mettre à jour {{ displayString ? '\"' + displayString + '\"' : 'une de vos tâches' }}, nous en sommes désolés. La valeur suivante n'a pas été sauvegardée : {{ value }}.",
  'STORE.ERROR_MESSAGES.DELETE_ENTRY_FAILED':
    'La suppression de la tâche « {{ displayString }} » n’a pas fonctionné comme prévu.',
  'STORE.ERROR_MESSAGES.DELETE_ENTRY_FAILED_GENERIC': 'Une erreur s’est produite lors de la suppression de la tâche.',
  'STORE.ERROR_MESSAGES.DEPRECATE_ENTRY_FAILED_GENERIC': 'Une erreur s’est produite lors de l’archivage de la tâche.',
  'STORE.ERROR_MESSAGES.DEPRECATE_ENTRY_FAILED':
    'L’archivage de la tâche « {{ displayString }} » n’a pas fonctionné comme prévu.',
  'STORE.ERROR_MESSAGES.REORDER_ENTRIES_FAILED_GENERIC': 'Une erreur s’est produite lors du déplacement des tâches.',
  'STORE.ERROR_MESSAGES.REORDER_ENTRIES_FAILED':
    'Le déplacement de la tâche « {{ displayString }} » n’a pas fonctionné comme prévu. Nous en sommes désolés.',
  'STORE.ERROR_MESSAGES.WORKSPACE_CREATION_FAILED':
    'La création du dossier « {{ workspace }} » n’a pas fonctionné comme prévu',
  'STORE.ERROR_MESSAGES.MOVE_LIST_TO_WORKSPACE_FAILED':
    'La liste « {{ list }} » n’a pas pu être déplacée vers le dossier « {{ workspace }} ».',
  'STORE.ERROR_MESSAGES.USER_UPDATE_FAILED': 'La mise à jour de votre profil n’a pas fonctionné comme prévu.',
  'STORE.ERROR_MESSAGES.DEPRECATE_LIST_ENTRY_FILE_FAILED':
    'La suppression du fichier « {{ file }} » n’a pas fonctionné comme prévu.',
  'STORE.ERROR_MESSAGES.CREATE_ENTRY_COMMENT_FAILED':
    'La création du commentaire « {{ message }} » n’a pas fonctionné comme prévu.',
  'STORE.ERROR_MESSAGES.CREATE_LIST_COMMENT_FAILED':
    'La création du commentaire « {{ message }} » n’a pas fonctionné comme prévu.',
  'STORE.ERROR_MESSAGES.UPDATE_LIST_COMMENT_FAILED':
    'La modification du commentaire (« {{ message }} ») n’a pas fonctionné comme prévu.',
  'STORE.ERROR_MESSAGES.DEPRECATE_LIST_COMMENT_FAILED':
    'La suppression du commentaire « {{ message }} » n’a pas fonctionné comme prévu.',
  'STORE.ERROR_MESSAGES.CREATE_LIST_VIEW_FAILED':
    'La création de l’affichage « {{ name }} » n’a pas fonctionné comme prévu.',
  'STORE.ERROR_MESSAGES.UPDATE_LIST_VIEW_FAILED':
    "La mise à jour de l'affichage «{{ name }}» n’a pas fonctionné comme prévu.",
  'STORE.ERROR_MESSAGES.REORDER_LIST_VIEW_FAILED':
    'Le déplacement de l’affichage « {{ name }} » n’a pas fonctionné comme prévu.',
  'STORE.ERROR_MESSAGES.DEPRECATE_LIST_VIEW_FAILED':
    'La suppression de l’affichage « {{ name }} » n’a pas fonctionné comme prévu.',
  'STORE.ERROR_MESSAGES.CREATE_LIST_FILTER_FAILED':
    'La création du filtre « {{ name }} » n’a pas fonctionné comme prévu.',
  'STORE.ERROR_MESSAGES.UPDATE_LIST_FILTER_FAILED':
    'La mise à jour du filtre « {{ name }} » n’a pas fonctionné comme prévu.',
  'STORE.ERROR_MESSAGES.DEPRECATE_LIST_FILTER_FAILED':
    'La suppression du filtre « {{ name }} » n’a pas fonctionné comme prévu.',
  'STORE.ERROR_MESSAGES.UPDATE_LIST_ELEMENT_FAILED':
    'La mise à jour du champ « {{ name }} » n’a pas fonctionné comme prévu.',
  'STORE.ERROR_MESSAGES.LIST_ELEMENT_DESCRIPTION_TOO_LONG':
    'Le champ « {{ name }} » n’a pas pu être enregistré car sa description est trop longue : « {{ description }} »',
  'STORE.ERROR_MESSAGES.UPDATE_MINDMAP_FAILED': 'La mise à jour de la carte mentale n’a pas fonctionné comme prévu.',
  'STORE.ERROR_MESSAGES.ACCEPT_TERMS_FAILED':
    'L’acceptation des conditions d’utilisation n’a pas fonctionné comme prévu.',
  'STORE.ERROR_MESSAGES.ACCEPT_PRIVACY_POLICY_FAILED':
    'L’acceptation de la politique de confidentialité n’a pas fonctionné comme prévu.',
  'STORE.ERROR_MESSAGES.WORKSPACE_NOT_CREATED_YET': 'Le workspace « {{ workspace }} » n’a pas encore été créé.',
  'STORE.ERROR_MESSAGES.CREATE_EMAIL_FAILED':
    'L’ajout de l’adresse e-mail « {{ email }} » n’a pas fonctionné comme prévu.',
  'STORE.ERROR_MESSAGES.ASSIGN_ROLE_FAILED': 'L’attribution d’un rôle à « {{ user }} » n’a pas fonctionné comme prévu.',
  'ACTION_FAILED_DIALOG.SERVER_ERROR_HEADING': 'Le serveur a renvoyé l’erreur suivante',
  'ACTION_FAILED_DIALOG.FEATURE_NOT_AVAILABLE_OFFLINE':
    'Cette fonction n’est pas disponible hors ligne. Connectez-vous à Internet et réessayez.',
  'ACTION_FAILED_DIALOG.NOT_SAVED_IN_LIST': 'Ces modifications dans « {{ list }} » n’ont pas été enregistrées :',
  'ACTION_FAILED_DIALOG.LOST_WITH_BACKUP':
    'Le serveur a été restauré à partir d’une sauvegarde qui ne contient pas ce dossier, cette liste, cette tâche, ce champ ou cette étiquette.',
  'ACTION_FAILED_DIALOG.FORBIDDEN': 'Il semble que vous n’ayez pas l’autorisation d’effectuer cette action.',
  'ACTION_FAILED_DIALOG.NOT_SAVED': 'Cette modification n’a pas pu être enregistrée.',
  'ACTION_FAILED_DIALOG.OUTCOME_UNKNOWN':
    'On ne sait pas encore si cette modification a été effectuée. Vous pouvez réessayer sans risque : rien ne sera fait deux fois.',
  'ACTION_FAILED_DIALOG.MAY_STILL_HAPPEN': 'Il est possible que cette modification soit tout de même effectuée.',
  'ACTION_FAILED_DIALOG.HEADING.CONNECTION_LOST': 'Connexion perdue',
  'ACTION_FAILED_DIALOG.HEADING.AN_ERROR_OCCURRED': 'Une erreur s’est produite',
};
