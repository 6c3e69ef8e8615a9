/*
 * Provides the French subjects, paragraphs and button labels from which account, invitation,
 * newsletter and notification e-mails are put together, plus a few `SERVER.` strings that are not
 * mail text. A mail is built from several keys sharing a prefix, with greeting, signature and
 * footer texts kept apart so that different mails can reuse them. Some passages exist twice, once
 * for the HTML body and once for the plain-text body, and the right one has to be chosen for each.
 * As a constant table it holds no state, and the English import serves only for type checking.
 */
import type { Translated } from '../Translation';
import type { mailTexts as english } from '../mailTexts';

/**
 * Paired texts must change together: `BODY` and `BODY_AS_TEXT` say the same thing, one with tags
 * and the other with `\n` breaks, and a tag placed in a text variant would show up literally. In
 * the HTML variants `{{ link }}` and `{{ documentationLink }}` sit inside `href="…"`, so those
 * quotes must survive editing. `HOW_TO_RECOVER` uses `{{ link }}` twice, as target and as visible
 * text. `_MODUS_REGISTER` variants speak of activating a new account, their counterparts of adding
 * an address to an existing one. `GOODBYE.WILLING_TO_SHARE` asks for a reply, so it contradicts
 * `FOOTER.DO_NOT_REPLY` if both appear in one mail.
 */
export const mailTexts: Translated<typeof english> = {
  'EMAILS.GREET_USER': 'Bonjour {{ user }}',
  'EMAILS.GREET_UNKNOWN_USER': 'Bonjour',
  'EMAILS.REGISTER_WELCOME.SUBJECT': 'Bienvenue sur Voxnik To Do, {{ user }} !',
  'EMAILS.REGISTER_WELCOME.BODY':
    '<p><h1>Bonjour {{ user }},</h1></p><p>Bienvenue sur Voxnik To Do !</p><p>Voxnik To Do est un gestionnaire de tâches simple qui vous aide à organiser vos tâches, vos listes de courses, vos réunions et bien plus encore. Partagez des listes avec votre équipe, votre famille et vos amis, et gardez tous vos appareils synchronisés, même quand vous travaillez hors ligne.</p><p>Si vous avez des questions ou des remarques, nous serons heureux de vous lire.</p><p>Bien à vous,<br/>L’Équipe Voxnik</p>',
  'EMAILS.REGISTER_WELCOME.BODY_AS_TEXT':
    'Bonjour {{ user }},\n\nBienvenue sur Voxnik To Do !\n\nVoxnik To Do est un gestionnaire de tâches simple qui vous aide à organiser vos tâches, vos listes de courses, vos réunions et bien plus encore. Partagez des listes avec votre équipe, votre famille et vos amis, et gardez tous vos appareils synchronisés, même quand vous travaillez hors ligne.\n\nSi vous avez des questions ou des remarques, nous serons heureux de vous lire.\n\nBien à vous,\nL’Équipe Voxnik',
  'EMAILS.REGISTER_WELCOME.WHY_DID_YOU_GET_THIS_EMAIL':
    'Vous recevez cet e-mail parce que vous vous êtes inscrit à Voxnik.',
  'EMAILS.PASSWORD_RESET.SUBJECT': 'Réinitialisation de votre mot de passe Voxnik - {{ user }}',
  'EMAILS.PASSWORD_RESET.HOW_TO_RESET_IN_HTML_VERSION':
    'Vous pouvez réinitialiser votre mot de passe en cliquant sur le bouton ci-dessous. Si vous n’avez pas demandé de réinitialisation, veuillez ignorer cet e-mail.',
  'EMAILS.PASSWORD_RESET.HOW_TO_RESET_IN_TEXT_VERSION':
    'Vous pouvez réinitialiser votre mot de passe en cliquant sur le lien ci-dessous. Si vous n’avez pas demandé de réinitialisation, veuillez ignorer cet e-mail.',
  'EMAILS.PASSWORD_RESET.RESET_PASSWORD_BUTTON': 'Réinitialiser le mot de passe',
  'EMAILS.EMAIL_VERIFICATION.SUBJECT': 'Confirmation de votre adresse e-mail Voxnik - {{ user }}',
  'EMAILS.EMAIL_VERIFICATION.SUBJECT_MODUS_REGISTER': 'Confirmation de votre inscription à Voxnik - {{ user }}',
  'EMAILS.EMAIL_VERIFICATION.WHY_CONFIRM':
    'Nous devons simplement nous assurer que cette adresse e-mail est bien la vôtre avant de l’ajouter à votre compte Voxnik.',
  'EMAILS.EMAIL_VERIFICATION.WHY_CONFIRM_MODUS_REGISTER':
    'Nous devons simplement nous assurer que cette adresse e-mail est bien la vôtre avant d’activer votre compte Voxnik.',
  'EMAILS.EMAIL_VERIFICATION.HOW_TO_CONFIRM_IN_HTML_VERSION': 'Cliquez sur le bouton ci-dessous pour confirmer',
  'EMAILS.EMAIL_VERIFICATION.HOW_TO_CONFIRM_IN_TEXT_VERSION': 'Cliquez sur le lien ci-dessous pour confirmer',
  'EMAILS.EMAIL_VERIFICATION.CONFIRM_BUTTON': 'Confirmer l’adresse',
  'EMAILS.EMAIL_VERIFICATION.CLICK_LINK_IF_BUTTON_IS_NOT_WORKING':
    'Si le lien ci-dessus ne fonctionne pas, vous pouvez copier et coller ce lien dans votre barre d’adresse',
  'EMAILS.EMAIL_VERIFICATION.IGNORE_IF_UNEXPECTED':
    'Si vous n’avez pas ajouté cette adresse e-mail à votre compte Voxnik, ignorez ou supprimez simplement cet e-mail.',
  'EMAILS.EMAIL_VERIFICATION.IGNORE_IF_UNEXPECTED_MODUS_REGISTER':
    'Si vous n’avez pas créé de compte Voxnik, ignorez ou supprimez simplement cet e-mail.',
  'EMAILS.NOTIFICATION.TAKE_ME_THERE': 'Y aller',
  'EMAILS.NOTIFICATION.REMINDER': 'Rappel',
  'EMAILS.NEWSLETTER_CONFIRM.SUBJECT': 'Veuillez confirmer votre adresse e-mail',
  'EMAILS.NEWSLETTER_CONFIRM.TEXT':
    'Merci de vous être inscrit à la newsletter de Voxnik. Pour confirmer votre adresse e-mail {{ email }}, veuillez cliquer sur le bouton ci-dessous.',
  'EMAILS.NEWSLETTER_CONFIRM.CONFIRM': 'Oui, c’est mon adresse e-mail',
  'EMAILS.NEWSLETTER_CONFIRM.EXPLANATION':
    'Cette confirmation nous assure que vous vous êtes vous-même inscrit à notre newsletter et que personne d’autre n’a utilisé votre adresse e-mail à votre insu.',
  'EMAILS.NEWSLETTER_CONFIRM.THANKS_FOR_SIGNING_UP': 'Bienvenue, et merci de votre inscription !',
  'EMAILS.REGISTER_INVITE.SUBJECT': '{{ sender }} vous invite à rejoindre Voxnik',
  'EMAILS.REGISTER_INVITE.TEXT':
    '{{ sender }} vous a invité à rejoindre Voxnik. Cliquez sur le bouton ci-dessous pour vous inscrire :',
  'EMAILS.ORGANIZATION_PASSWORD_INVITE.SUBJECT': '{{ sender }} vous invite à rejoindre Voxnik',
  'EMAILS.ORGANIZATION_PASSWORD_INVITE.TEXT':
    '{{ sender }} vous a invité à rejoindre Voxnik. Cliquez sur le bouton ci-dessous pour définir un mot de passe. Vous pourrez ensuite vous connecter avec cette adresse e-mail.',
  'EMAILS.ORGANIZATION_PASSWORD_INVITE.SET_PASSWORD': 'Définir un mot de passe',
  'EMAILS.ORGANIZATION_SAML_INVITE.SUBJECT': '{{ sender }} vous invite à rejoindre Voxnik',
  'EMAILS.ORGANIZATION_SAML_INVITE.TEXT':
    '{{ sender }} vous a invité à rejoindre Voxnik. Cliquez sur le bouton ci-dessous pour vous connecter par authentification unique.',
  'EMAILS.ORGANIZATION_GOODBYE.SUBJECT': 'Vous avez été retiré de {{ organization }}',
  'EMAILS.ORGANIZATION_GOODBYE.TEXT':
    'Vous avez été retiré de {{ organization }}. Votre compte Voxnik a donc été supprimé.',
  'EMAILS.ORGANIZATION_ACQUISITION.SUBJECT': 'Vous avez été invité à rejoindre {{ organization }}',
  'EMAILS.ORGANIZATION_ACQUISITION.TEXT':
    'Vous avez été invité à rejoindre l’organisation « {{ organization }} ». Si vous la rejoignez, votre compte et toutes ses données seront transférés à cette organisation, qui pourra alors gérer votre compte et même le supprimer.',
  'EMAILS.ORGANIZATION_ACQUISITION.LEARN_MORE_HTML':
    'Pour en savoir plus, ou pour séparer de votre compte les données sans rapport avec {{ organization }} avant d’accepter l’invitation, <a href="{{ documentationLink }}" target="_blank" clicktracking="off">cliquez ici</a>.',
  'EMAILS.ORGANIZATION_ACQUISITION.LEARN_MORE_TEXT':
    'Pour en savoir plus, ou pour séparer de votre compte les données sans rapport avec {{ organization }} avant d’accepter l’invitation, consultez {{ documentationLink }}',
  'EMAILS.ORGANIZATION_ACQUISITION.WARNING':
    'Cette invitation a été envoyée par {{ name }} ({{ email }}). Ne continuez pas si vous ne reconnaissez pas ce nom ou cette adresse e-mail.',
  'EMAILS.ORGANIZATION_ACQUISITION.JOIN_ORGANIZATION': 'Rejoindre {{ organization }}',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.SUBJECT': 'E-mail refusé - Objet : {{ subject }}',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.COULD_NOT_PROCESS':
    'Nous n’avons pas pu traiter l’e-mail que vous nous avez envoyé.',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.REASON': 'Raison',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.EMAIL': 'E-mail',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.SEE_DOCUMENTATION':
    'Pour plus d\'informations, veuillez consulter notre <a href="{{ documentationLink }}">documentation</a>.',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.SEE_DOCUMENTATION_NO_HTML':
    'Pour plus d’informations, veuillez consulter notre documentation : {{ documentationLink }}.',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.DEFAULT_REASON':
    'Une erreur inattendue s’est produite lors de la création d’un item à partir de votre e-mail.',
  'EMAILS.GOODBYE.SUBJECT': 'Nous regrettons votre départ.',
  'EMAILS.GOODBYE.SIGNATURE_TOP': 'Merci',
  'EMAILS.GOODBYE.THANK_YOU':
    'Merci d’avoir fait partie de Voxnik. Nous regrettons votre départ, mais nous comprenons que Voxnik ne convienne pas à tout le monde.',
  'EMAILS.GOODBYE.WILLING_TO_SHARE':
    'Si vous le voulez bien, nous aimerions savoir pourquoi vous avez cessé d’utiliser Voxnik. Répondez simplement à cet e-mail pour me contacter directement. Je vous lirai avec reconnaissance.',
  'EMAILS.PASSWORD_CHANGED.SUBJECT': 'Votre mot de passe a été changé',
  'EMAILS.PASSWORD_CHANGED.CHANGE_DETECTED': 'Nous vous informons que votre mot de passe Voxnik a été changé.',
  'EMAILS.PASSWORD_CHANGED.HOW_TO_RECOVER':
    'Si vous n’êtes pas à l’origine de ce changement, vous pouvez récupérer votre accès avec le formulaire à l’adresse <a href="{{ link }}">{{ link }}</a>.',
  'EMAILS.PASSWORD_CHANGED.HOW_TO_RECOVER_NO_HTML':
    'Si vous n’êtes pas à l’origine de ce changement, vous pouvez récupérer votre accès avec le formulaire à l’adresse {{ link }}.',
  'EMAILS.PASSWORD_CHANGED.DO_NOT_REPLY':
    'Ne répondez pas à cet e-mail en donnant votre mot de passe. Nous ne vous le demanderons jamais, et nous vous déconseillons vivement de le communiquer à qui que ce soit.',
  'EMAILS.TWO_FACTOR_DISABLED.SUBJECT': 'La double authentification est désactivée',
  'EMAILS.TWO_FACTOR_DISABLED.TEXT':
    'Notre équipe a désactivé la double authentification de votre compte Voxnik : votre mot de passe suffit donc pour vous connecter. Vous pouvez la réactiver dans votre profil.',
  'EMAILS.TWO_FACTOR_DISABLED.IF_UNEXPECTED':
    'Si vous ne l’avez pas demandé, changez votre mot de passe dès maintenant et contactez-nous.',
  'EMAILS.SIGNATURE.TOP': 'Cordialement',
  'EMAILS.FOOTER.DO_NOT_REPLY': 'Cet e-mail a été généré automatiquement. Merci de ne pas y répondre.',
  'EMAILS.FOOTER.CONNECT_WITH_US': 'Suivez-nous',
  'EMAILS.FOOTER.LEGAL_NOTICE': 'Mentions légales',
  'EMAILS.FOOTER.PRIVACY_POLICY': 'Politique de confidentialité',
  'EMAILS.FOOTER.TERMS_OF_SERVICE': 'Conditions d’utilisation',
  'SERVER.CONNECTED': 'Connecté. Vous pouvez fermer cette fenêtre.',
  'SERVER.DEFAULT_TAG_NAME': 'Favori',
  'SERVER.DEFAULT_FOLDER_NAME': 'Mes listes',
};
