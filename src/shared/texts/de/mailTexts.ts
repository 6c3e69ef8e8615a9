/*
 * Supplies the German wording of the mails, from subject lines and greetings to buttons and footer
 * links, along with a few short `SERVER.` rows that are not mail text. Its shape comes from the
 * English table: both imports are type-only, so they vanish at run time and neither table loads
 * the other. A mail is not one row but several, such as subject, explanation and button label,
 * which share a key prefix and have to read well together. Values like `{{ user }}` stand as named
 * placeholders inside the sentences, and the reader is addressed with the formal "Sie" throughout.
 */
import type { Translated } from '../Translation';
import type { mailTexts as english } from '../mailTexts';

/**
 * The names inside the braces are lookup names, not German words: with `user` as "Ana", 'Hallo {{
 * user }}' is to read "Hallo Ana", while a translated name would find no value. Several messages
 * exist twice, and both rows must change together: `BODY` carries tags where `BODY_AS_TEXT` has
 * `\n\n` between paragraphs, the HTML version speaks of a "Schaltfläche" where the text version
 * says "Link", and the `NO_HTML` rows print the bare address. The `MODUS_REGISTER` rows speak of
 * activating or creating an account, their counterparts of adding an address to an existing one.
 */
export const mailTexts: Translated<typeof english> = {
  'EMAILS.GREET_USER': 'Hallo {{ user }}',
  'EMAILS.GREET_UNKNOWN_USER': 'Guten Tag',
  'EMAILS.REGISTER_WELCOME.SUBJECT': 'Willkommen zu To Do',
  'EMAILS.REGISTER_WELCOME.BODY':
    '<p><h1>Hallo {{ user }},</h1></p><p>willkommen bei Voxnik To Do!</p><p>Voxnik To Do ist eine einfache Aufgabenverwaltung, mit der Sie Aufgaben, Einkaufslisten, Besprechungen und mehr organisieren. Teilen Sie Listen mit Ihrem Team, Ihrer Familie und Ihren Freunden, und halten Sie alle Ihre Geräte auf demselben Stand, auch wenn Sie offline arbeiten.</p><p>Haben Sie Fragen oder Anregungen?<br/>Wir freuen uns, von Ihnen zu hören.</p><p>Viele Grüße<br/>Das Voxnik-Team</p>',
  'EMAILS.REGISTER_WELCOME.BODY_AS_TEXT':
    'Hallo {{ user }},\n\nwillkommen bei Voxnik To Do!\n\nVoxnik To Do ist eine einfache Aufgabenverwaltung, mit der Sie Aufgaben, Einkaufslisten, Besprechungen und mehr organisieren. Teilen Sie Listen mit Ihrem Team, Ihrer Familie und Ihren Freunden, und halten Sie alle Ihre Geräte auf demselben Stand, auch wenn Sie offline arbeiten.\n\nHaben Sie Fragen oder Anregungen? Wir freuen uns, von Ihnen zu hören.\n\nViele Grüße\nDas Voxnik-Team',
  'EMAILS.REGISTER_WELCOME.WHY_DID_YOU_GET_THIS_EMAIL':
    'Sie erhalten diese E-Mail, da Sie sich bei Voxnik registriert haben.',
  'EMAILS.PASSWORD_RESET.SUBJECT': 'Voxnik-Passwort zurücksetzen - {{ user }}',
  'EMAILS.PASSWORD_RESET.HOW_TO_RESET_IN_HTML_VERSION':
    'Sie können Ihr Passwort zurücksetzen, indem Sie auf die Schaltfläche unten klicken. Wenn Sie das nicht angefordert haben, ignorieren Sie diese E-Mail bitte.',
  'EMAILS.PASSWORD_RESET.HOW_TO_RESET_IN_TEXT_VERSION':
    'Sie können Ihr Passwort zurücksetzen, indem Sie auf den Link unten klicken. Wenn Sie das nicht angefordert haben, ignorieren Sie diese E-Mail bitte.',
  'EMAILS.PASSWORD_RESET.RESET_PASSWORD_BUTTON': 'Passwort zurücksetzen',
  'EMAILS.EMAIL_VERIFICATION.SUBJECT': 'Voxnik: E-Mail-Adresse bestätigen - {{ user }}',
  'EMAILS.EMAIL_VERIFICATION.SUBJECT_MODUS_REGISTER': 'Voxnik: Registrierung bestätigen - {{ user }}',
  'EMAILS.EMAIL_VERIFICATION.WHY_CONFIRM':
    'Bitte bestätigen Sie, dass dies Ihre E-Mail-Adresse ist, damit wir sie zu Ihrem Voxnik-Konto hinzufügen können.',
  'EMAILS.EMAIL_VERIFICATION.WHY_CONFIRM_MODUS_REGISTER':
    'Bitte bestätigen Sie, dass dies Ihre E-Mail-Adresse ist, damit wir Ihr Voxnik-Konto aktivieren können.',
  'EMAILS.EMAIL_VERIFICATION.HOW_TO_CONFIRM_IN_HTML_VERSION': 'Klicken Sie zur Bestätigung auf die Schaltfläche unten',
  'EMAILS.EMAIL_VERIFICATION.HOW_TO_CONFIRM_IN_TEXT_VERSION': 'Klicken Sie zur Bestätigung auf den Link unten',
  'EMAILS.EMAIL_VERIFICATION.CONFIRM_BUTTON': 'Adresse bestätigen',
  'EMAILS.EMAIL_VERIFICATION.CLICK_LINK_IF_BUTTON_IS_NOT_WORKING':
    'Wenn das nicht funktioniert, kopieren Sie diesen Link in die Adresszeile Ihres Browsers',
  'EMAILS.EMAIL_VERIFICATION.IGNORE_IF_UNEXPECTED':
    'Wenn Sie diese E-Mail-Adresse nicht zu Ihrem Voxnik-Konto hinzugefügt haben, ignorieren oder löschen Sie diese E-Mail einfach.',
  'EMAILS.EMAIL_VERIFICATION.IGNORE_IF_UNEXPECTED_MODUS_REGISTER':
    'Wenn Sie kein Voxnik-Konto erstellt haben, ignorieren oder löschen Sie diese E-Mail einfach.',
  'EMAILS.NOTIFICATION.TAKE_ME_THERE': 'Jetzt ansehen',
  'EMAILS.NOTIFICATION.REMINDER': 'Erinnerung',
  'EMAILS.NEWSLETTER_CONFIRM.SUBJECT': 'Bitte bestätigen Sie Ihre E-Mail-Adresse',
  'EMAILS.NEWSLETTER_CONFIRM.TEXT':
    'Danke, dass Sie den Voxnik Newsletter abonniert haben. Um Ihre E-Mail Adresse zu bestätigen, klicken Sie bitte auf den unten stehenden Button.',
  'EMAILS.NEWSLETTER_CONFIRM.CONFIRM': 'Ja, das ist meine E-Mail-Adresse',
  'EMAILS.NEWSLETTER_CONFIRM.EXPLANATION':
    'Mit dieser Bestätigung stellen wir sicher, dass Sie unseren Newsletter selbst abonniert haben und niemand Ihre E-Mail-Adresse missbraucht.',
  'EMAILS.NEWSLETTER_CONFIRM.THANKS_FOR_SIGNING_UP': 'Willkommen, und danke für Ihr Abonnement!',
  'EMAILS.REGISTER_INVITE.SUBJECT': '{{ sender }} hat Sie zu Voxnik eingeladen',
  'EMAILS.REGISTER_INVITE.TEXT':
    '{{ sender }} hat Sie zu Voxnik eingeladen. Klicken Sie auf die Schaltfläche unten, um sich zu registrieren:',
  'EMAILS.ORGANIZATION_PASSWORD_INVITE.SUBJECT': '{{ sender }} hat Sie zu Voxnik eingeladen',
  'EMAILS.ORGANIZATION_PASSWORD_INVITE.TEXT':
    '{{ sender }} hat Sie zu Voxnik eingeladen. Klicken Sie auf die Schaltfläche unten, um ein Passwort festzulegen. Danach können Sie sich mit dieser E-Mail-Adresse anmelden.',
  'EMAILS.ORGANIZATION_PASSWORD_INVITE.SET_PASSWORD': 'Passwort festlegen',
  'EMAILS.ORGANIZATION_SAML_INVITE.SUBJECT': '{{ sender }} hat Sie zu Voxnik eingeladen',
  'EMAILS.ORGANIZATION_SAML_INVITE.TEXT':
    '{{ sender }} hat Sie zu Voxnik eingeladen. Klicken Sie auf die Schaltfläche unten, um sich über Single Sign-On anzumelden.',
  'EMAILS.ORGANIZATION_GOODBYE.SUBJECT': 'Sie wurden aus {{ organization }} entfernt',
  'EMAILS.ORGANIZATION_GOODBYE.TEXT':
    'Sie wurden aus {{ organization }} entfernt. Deshalb wurde Ihr Voxnik-Konto gelöscht.',
  'EMAILS.ORGANIZATION_ACQUISITION.SUBJECT': 'Sie wurden zu {{ organization }} eingeladen',
  'EMAILS.ORGANIZATION_ACQUISITION.TEXT':
    'Sie wurden in die Organisation „{{ organization }}“ eingeladen. Wenn Sie beitreten, gehen Ihr Konto und alle seine Daten an diese Organisation über. Sie kann Ihr Konto dann verwalten und sogar löschen.',
  'EMAILS.ORGANIZATION_ACQUISITION.LEARN_MORE_HTML':
    'Wenn Sie mehr erfahren oder vor dem Beitritt Daten von Ihrem Konto trennen möchten, die nichts mit {{ organization }} zu tun haben, <a href="{{ documentationLink }}" target="_blank" clicktracking="off">klicken Sie hier</a>.',
  'EMAILS.ORGANIZATION_ACQUISITION.LEARN_MORE_TEXT':
    'Wenn Sie mehr erfahren oder vor dem Beitritt Daten von Ihrem Konto trennen möchten, die nichts mit {{ organization }} zu tun haben, besuchen Sie {{ documentationLink }}',
  'EMAILS.ORGANIZATION_ACQUISITION.WARNING':
    'Diese Einladung kommt von {{ name }} ({{ email }}). Fahren Sie nicht fort, wenn Sie diesen Namen oder diese E-Mail-Adresse nicht kennen.',
  'EMAILS.ORGANIZATION_ACQUISITION.JOIN_ORGANIZATION': '{{ organization }} beitreten',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.SUBJECT': 'E-Mail abgelehnt - Betreff: {{ subject }}',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.COULD_NOT_PROCESS': 'Ihre E-Mail an uns konnte nicht verarbeitet werden.',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.REASON': 'Grund',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.EMAIL': 'E-Mail',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.SEE_DOCUMENTATION':
    'Für mehr Informationen werfen Sie einen Blick auf unsere <a href="{{ documentationLink }}">Wissensdatenbank</a>.',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.SEE_DOCUMENTATION_NO_HTML':
    'Mehr Informationen finden Sie in der Dokumentation unter {{ documentationLink }}.',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.DEFAULT_REASON':
    'Beim Erstellen eines Items aus Ihrer E-Mail ist ein unerwarteter Fehler aufgetreten.',
  'EMAILS.GOODBYE.SUBJECT': 'Schade, dass Sie gehen!',
  'EMAILS.GOODBYE.SIGNATURE_TOP': 'Vielen Dank',
  'EMAILS.GOODBYE.THANK_YOU':
    'Danke, dass Sie bei Voxnik dabei waren. Schade, dass Sie gehen, aber wir verstehen, dass Voxnik nicht für alle das Richtige ist.',
  'EMAILS.GOODBYE.WILLING_TO_SHARE':
    'Vielleicht verraten Sie uns, warum Sie Voxnik nicht mehr verwenden möchten? Antworten Sie einfach auf diese E-Mail, sie erreicht mich direkt. Ich freue mich über Ihre Rückmeldung.',
  'EMAILS.PASSWORD_CHANGED.SUBJECT': 'Ihr Passwort wurde geändert',
  'EMAILS.PASSWORD_CHANGED.CHANGE_DETECTED': 'Ihr Voxnik-Passwort wurde geändert.',
  'EMAILS.PASSWORD_CHANGED.HOW_TO_RECOVER':
    'Wenn Sie das nicht selbst waren, erhalten Sie hier wieder Zugriff auf Ihr Konto: <a href="{{ link }}">{{ link }}</a>.',
  'EMAILS.PASSWORD_CHANGED.HOW_TO_RECOVER_NO_HTML':
    'Wenn Sie das nicht selbst waren, erhalten Sie hier wieder Zugriff auf Ihr Konto: {{ link }}.',
  'EMAILS.PASSWORD_CHANGED.DO_NOT_REPLY':
    'Bitte antworten Sie auf diese E-Mail nicht mit Ihrem Passwort. Wir fragen Sie nie danach, und Sie sollten es niemandem verraten.',
  'EMAILS.TWO_FACTOR_DISABLED.SUBJECT': 'Zwei-Faktor-Authentifizierung ist ausgeschaltet',
  'EMAILS.TWO_FACTOR_DISABLED.TEXT':
    'Unser Team hat die Zwei-Faktor-Authentifizierung für Ihr Voxnik-Konto ausgeschaltet. Für die Anmeldung genügt jetzt Ihr Passwort. In Ihrem Profil können Sie die Zwei-Faktor-Authentifizierung wieder einschalten.',
  'EMAILS.TWO_FACTOR_DISABLED.IF_UNEXPECTED':
    'Wenn Sie nicht darum gebeten haben, ändern Sie bitte jetzt Ihr Passwort und schreiben Sie uns.',
  'EMAILS.SIGNATURE.TOP': 'Viele Grüße',
  'EMAILS.FOOTER.DO_NOT_REPLY': 'Diese E-Mail wurde automatisch erstellt. Bitte antworten Sie nicht darauf.',
  'EMAILS.FOOTER.CONNECT_WITH_US': 'Folgen Sie uns',
  'EMAILS.FOOTER.LEGAL_NOTICE': 'Impressum',
  'EMAILS.FOOTER.PRIVACY_POLICY': 'Datenschutzerklärung',
  'EMAILS.FOOTER.TERMS_OF_SERVICE': 'Nutzungsbedingungen',
  'SERVER.CONNECTED': 'Verbunden. Sie können dieses Fenster jetzt schließen.',
  'SERVER.DEFAULT_TAG_NAME': 'Favorit',
  'SERVER.DEFAULT_FOLDER_NAME': 'Meine Listen',
};
