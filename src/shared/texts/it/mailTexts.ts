/*
 * Supplies the Italian wording for outgoing emails, plus three short server strings: a connection
 * message and two default names. It is plain data in one flat object, where the dots in a key are
 * part of the key and create no nesting. The English object is imported only as a type, so it ties
 * the keys here to the English ones at compile time and adds nothing at runtime. Nothing here
 * fills in the double-brace placeholders; they stay literal text until a consumer replaces them,
 * so their names must stay untranslated.
 */
import type { Translated } from '../Translation';
import type { mailTexts as english } from '../mailTexts';

/**
 * Several messages exist twice, once with markup and once as plain text, and both must be edited
 * together. REGISTER_WELCOME.BODY uses paragraph tags where BODY_AS_TEXT uses \n, and
 * PASSWORD_CHANGED.HOW_TO_RECOVER needs {{ link }} twice, as target and as visible label, while
 * its NO_HTML twin needs it once. With user = Anna, GREET_USER reads "Ciao Anna";
 * GREET_UNKNOWN_USER has no placeholder, so it works without a name. Keys ending in MODUS_REGISTER
 * word the same step for a new account instead of an added address. Italian apostrophes require
 * double-quoted strings, or a backslash where the HTML itself contains double quotes.
 */
export const mailTexts: Translated<typeof english> = {
  'EMAILS.GREET_USER': 'Ciao {{ user }}',
  'EMAILS.GREET_UNKNOWN_USER': 'Ciao',
  'EMAILS.REGISTER_WELCOME.SUBJECT': 'Ti diamo il benvenuto in Voxnik To Do, {{ user }}!',
  'EMAILS.REGISTER_WELCOME.BODY':
    '<p><h1>Ciao {{ user }},</h1></p><p>ti diamo il benvenuto in Voxnik To Do!</p><p>Voxnik To Do è un task manager semplice che ti aiuta a organizzare task, liste della spesa, riunioni e molto altro. Condividi le liste con il tuo team, la famiglia e gli amici e tieni sincronizzati tutti i tuoi dispositivi, anche quando lavori offline.</p><p>Se hai domande o suggerimenti, scrivici: ci farà piacere.</p><p>A presto,<br/>il team di Voxnik</p>',
  'EMAILS.REGISTER_WELCOME.BODY_AS_TEXT':
    'Ciao {{ user }},\n\nti diamo il benvenuto in Voxnik To Do!\n\nVoxnik To Do è un task manager semplice che ti aiuta a organizzare task, liste della spesa, riunioni e molto altro. Condividi le liste con il tuo team, la famiglia e gli amici e tieni sincronizzati tutti i tuoi dispositivi, anche quando lavori offline.\n\nSe hai domande o suggerimenti, scrivici: ci farà piacere.\n\nA presto,\nil team di Voxnik',
  'EMAILS.REGISTER_WELCOME.WHY_DID_YOU_GET_THIS_EMAIL':
    'Ricevi questa email perché hai creato un account per {{ appName }}.',
  'EMAILS.PASSWORD_RESET.SUBJECT': 'Reimpostazione della password di Voxnik - {{ user }}',
  'EMAILS.PASSWORD_RESET.HOW_TO_RESET_IN_HTML_VERSION':
    "Per reimpostare la password, clicca sul pulsante qui sotto. Se non l'hai richiesto tu, ignora questa email.",
  'EMAILS.PASSWORD_RESET.HOW_TO_RESET_IN_TEXT_VERSION':
    "Per reimpostare la password, clicca sul link qui sotto. Se non l'hai richiesto tu, ignora questa email.",
  'EMAILS.PASSWORD_RESET.RESET_PASSWORD_BUTTON': 'Reimposta password',
  'EMAILS.EMAIL_VERIFICATION.SUBJECT': "Conferma dell'email di Voxnik - {{ user }}",
  'EMAILS.EMAIL_VERIFICATION.SUBJECT_MODUS_REGISTER': 'Conferma della registrazione a Voxnik - {{ user }}',
  'EMAILS.EMAIL_VERIFICATION.WHY_CONFIRM':
    'Prima di aggiungere questo indirizzo email al tuo account Voxnik, vogliamo assicurarci che sia tuo.',
  'EMAILS.EMAIL_VERIFICATION.WHY_CONFIRM_MODUS_REGISTER':
    'Prima di attivare il tuo account Voxnik, vogliamo assicurarci che questo indirizzo email sia tuo.',
  'EMAILS.EMAIL_VERIFICATION.HOW_TO_CONFIRM_IN_HTML_VERSION': 'Per confermare, clicca sul pulsante qui sotto',
  'EMAILS.EMAIL_VERIFICATION.HOW_TO_CONFIRM_IN_TEXT_VERSION': 'Per confermare, clicca sul link qui sotto',
  'EMAILS.EMAIL_VERIFICATION.CONFIRM_BUTTON': 'Conferma indirizzo',
  'EMAILS.EMAIL_VERIFICATION.CLICK_LINK_IF_BUTTON_IS_NOT_WORKING':
    'Se il link qui sopra non funziona, copia questo e incollalo nella barra degli indirizzi',
  'EMAILS.EMAIL_VERIFICATION.IGNORE_IF_UNEXPECTED':
    'Se non hai aggiunto tu questa email al tuo account Voxnik, ignora o elimina questo messaggio.',
  'EMAILS.EMAIL_VERIFICATION.IGNORE_IF_UNEXPECTED_MODUS_REGISTER':
    'Se non hai creato tu un account Voxnik, ignora o elimina questo messaggio.',
  'EMAILS.NOTIFICATION.TAKE_ME_THERE': 'Apri',
  'EMAILS.NOTIFICATION.REMINDER': 'Promemoria',
  'EMAILS.NEWSLETTER_CONFIRM.SUBJECT': 'Conferma il tuo indirizzo email',
  'EMAILS.NEWSLETTER_CONFIRM.TEXT':
    "Grazie per l'iscrizione alla newsletter di Voxnik. Per confermare il tuo indirizzo email {{ email }}, clicca sul pulsante qui sotto.",
  'EMAILS.NEWSLETTER_CONFIRM.CONFIRM': 'Sì, questo è il mio indirizzo email',
  'EMAILS.NEWSLETTER_CONFIRM.EXPLANATION':
    "Con questa conferma ci assicuriamo che l'iscrizione alla newsletter venga proprio da te e che nessun altro abbia usato il tuo indirizzo email.",
  'EMAILS.NEWSLETTER_CONFIRM.THANKS_FOR_SIGNING_UP': "Ti diamo il benvenuto e grazie per l'iscrizione!",
  'EMAILS.REGISTER_INVITE.SUBJECT': '{{ sender }} ti ha invitato in Voxnik',
  'EMAILS.REGISTER_INVITE.TEXT':
    '{{ sender }} ti ha invitato in Voxnik. Clicca sul pulsante qui sotto per registrarti:',
  'EMAILS.ORGANIZATION_PASSWORD_INVITE.SUBJECT': '{{ sender }} ti ha invitato in Voxnik',
  'EMAILS.ORGANIZATION_PASSWORD_INVITE.TEXT':
    '{{ sender }} ti ha invitato in Voxnik. Clicca sul pulsante qui sotto per impostare una password: poi potrai accedere con questo indirizzo email.',
  'EMAILS.ORGANIZATION_PASSWORD_INVITE.SET_PASSWORD': 'Imposta password',
  'EMAILS.ORGANIZATION_SAML_INVITE.SUBJECT': '{{ sender }} ti ha invitato in Voxnik',
  'EMAILS.ORGANIZATION_SAML_INVITE.TEXT':
    '{{ sender }} ti ha invitato in Voxnik. Clicca sul pulsante qui sotto per accedere con il Single Sign-On.',
  'EMAILS.ORGANIZATION_GOODBYE.SUBJECT': 'Non fai più parte di {{ organization }}',
  'EMAILS.ORGANIZATION_GOODBYE.TEXT':
    'Non fai più parte di {{ organization }}. Per questo il tuo account Voxnik è stato eliminato.',
  'EMAILS.ORGANIZATION_ACQUISITION.SUBJECT': 'Invito a unirti a {{ organization }}',
  'EMAILS.ORGANIZATION_ACQUISITION.TEXT':
    "Hai ricevuto un invito a unirti all'organizzazione “{{ organization }}”. Se accetti, il tuo account e tutti i suoi dati passeranno a questa organizzazione, che potrà gestire il tuo account e anche eliminarlo.",
  'EMAILS.ORGANIZATION_ACQUISITION.LEARN_MORE_HTML':
    'Per saperne di più, o per separare dal tuo account i dati che non riguardano {{ organization }} prima di accettare l\'invito, <a href="{{ documentationLink }}" target="_blank" clicktracking="off">clicca qui</a>.',
  'EMAILS.ORGANIZATION_ACQUISITION.LEARN_MORE_TEXT':
    "Per saperne di più, o per separare dal tuo account i dati che non riguardano {{ organization }} prima di accettare l'invito, visita {{ documentationLink }}",
  'EMAILS.ORGANIZATION_ACQUISITION.WARNING':
    'Questo invito è stato inviato da {{ name }} ({{ email }}). Se non riconosci questo nome o questo indirizzo email, non procedere.',
  'EMAILS.ORGANIZATION_ACQUISITION.JOIN_ORGANIZATION': 'Unisciti a {{ organization }}',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.SUBJECT': 'Email rifiutata - Oggetto: {{ subject }}',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.COULD_NOT_PROCESS': "Non siamo riusciti a elaborare l'email che ci hai inviato.",
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.REASON': 'Motivo',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.EMAIL': 'Email',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.SEE_DOCUMENTATION':
    'Per saperne di più, leggi la <a href="{{ documentationLink }}">documentazione</a>.',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.SEE_DOCUMENTATION_NO_HTML':
    'Per saperne di più, leggi la documentazione: {{ documentationLink }}',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.DEFAULT_REASON':
    'Si è verificato un errore imprevisto nel creare un item dalla tua email.',
  'EMAILS.GOODBYE.SUBJECT': 'Ci dispiace che tu vada via!',
  'EMAILS.GOODBYE.SIGNATURE_TOP': 'Grazie',
  'EMAILS.GOODBYE.THANK_YOU':
    'Grazie per aver fatto parte di Voxnik. Ci dispiace che tu vada via, ma capiamo che Voxnik non è adatto a tutti.',
  'EMAILS.GOODBYE.WILLING_TO_SHARE':
    'Se ti va, ci farebbe piacere sapere perché hai deciso di non usare più Voxnik. Rispondi a questa email per scrivermi direttamente: leggerò volentieri la tua opinione.',
  'EMAILS.PASSWORD_CHANGED.SUBJECT': 'La tua password è stata cambiata',
  'EMAILS.PASSWORD_CHANGED.CHANGE_DETECTED': 'Ti informiamo che la password del tuo account Voxnik è stata cambiata.',
  'EMAILS.PASSWORD_CHANGED.HOW_TO_RECOVER':
    'Se non l\'hai cambiata tu, puoi recuperare l\'accesso con il modulo su <a href="{{ link }}">{{ link }}</a>.',
  'EMAILS.PASSWORD_CHANGED.HOW_TO_RECOVER_NO_HTML':
    "Se non l'hai cambiata tu, puoi recuperare l'accesso con il modulo su {{ link }}.",
  'EMAILS.PASSWORD_CHANGED.DO_NOT_REPLY':
    'Non rispondere a questa email indicando la tua password. Non te la chiederemo mai e ti sconsigliamo vivamente di comunicarla a chiunque.',
  'EMAILS.TWO_FACTOR_DISABLED.SUBJECT': "L'autenticazione a due fattori è disattivata",
  'EMAILS.TWO_FACTOR_DISABLED.TEXT':
    "Il nostro personale ha disattivato l'autenticazione a due fattori per il tuo account Voxnik, quindi ora per accedere basta la password. Puoi riattivarla nel tuo profilo.",
  'EMAILS.TWO_FACTOR_DISABLED.IF_UNEXPECTED': "Se non l'hai chiesto tu, cambia subito la password e contattaci.",
  'EMAILS.SIGNATURE.TOP': 'A presto',
  'EMAILS.FOOTER.DO_NOT_REPLY': 'Questa email è stata generata automaticamente. Non rispondere.',
  'EMAILS.FOOTER.CONNECT_WITH_US': 'Seguici',
  'EMAILS.FOOTER.LEGAL_NOTICE': 'Note legali',
  'EMAILS.FOOTER.PRIVACY_POLICY': 'Informativa sulla privacy',
  'EMAILS.FOOTER.TERMS_OF_SERVICE': 'Termini di servizio',
  'SERVER.CONNECTED': 'Collegamento riuscito. Puoi chiudere questa finestra.',
  'SERVER.DEFAULT_TAG_NAME': 'Preferiti',
  'SERVER.DEFAULT_FOLDER_NAME': 'Le mie liste',
};
