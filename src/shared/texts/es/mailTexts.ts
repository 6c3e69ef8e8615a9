/*
 * Holds the Spanish text of the e-mails sent for registration, password and address changes,
 * invitations, rejected messages and account closure, together with three short SERVER texts that
 * are not mail at all. Subjects, paragraphs, button labels and footer lines are separate entries,
 * so a complete mail is put together elsewhere from several keys. Where a mail has both an HTML
 * and a plain text form, the wording exists twice under sibling keys, and a change to one normally
 * has to be repeated in the other. The English table is used only as a type, and values in double
 * braces are filled in by the caller.
 */
import type { Translated } from '../Translation';
import type { mailTexts as english } from '../mailTexts';

/**
 * Markup belongs only in entries meant for the HTML form: REGISTER_WELCOME.BODY uses paragraph and
 * break tags where BODY_AS_TEXT has line feeds, and tags placed in the latter would show up
 * literally. Pairs are not named uniformly: look for BODY_AS_TEXT, IN_TEXT_VERSION,
 * LEARN_MORE_TEXT and NO_HTML. The HTML wording speaks of a button where the text wording speaks
 * of a link. In PASSWORD_CHANGED.HOW_TO_RECOVER the link value appears twice, as the target and as
 * the visible text, so replace every occurrence. The MODUS_REGISTER variants talk about activating
 * a new account, their plain siblings about adding an address to an existing one.
 */
export const mailTexts: Translated<typeof english> = {
  'EMAILS.GREET_USER': 'Hola, {{ user }}:',
  'EMAILS.GREET_UNKNOWN_USER': 'Hola:',
  'EMAILS.REGISTER_WELCOME.SUBJECT': 'Le damos la bienvenida a Voxnik To Do, {{ user }}',
  'EMAILS.REGISTER_WELCOME.BODY':
    '<p><h1>Hola, {{ user }}:</h1></p><p>Le damos la bienvenida a Voxnik To Do.</p><p>Voxnik To Do es un gestor de tareas sencillo que le ayuda a organizar sus tareas, listas de la compra, reuniones y mucho más. Comparta listas con su equipo, su familia y sus amigos, y mantenga todos sus dispositivos sincronizados, también cuando trabaje sin conexión.</p><p>Si tiene alguna pregunta o sugerencia, estaremos encantados de leerla.</p><p>Un cordial saludo,<br/>El equipo de Voxnik</p>',
  'EMAILS.REGISTER_WELCOME.BODY_AS_TEXT':
    'Hola, {{ user }}:\n\nLe damos la bienvenida a Voxnik To Do.\n\nVoxnik To Do es un gestor de tareas sencillo que le ayuda a organizar sus tareas, listas de la compra, reuniones y mucho más. Comparta listas con su equipo, su familia y sus amigos, y mantenga todos sus dispositivos sincronizados, también cuando trabaje sin conexión.\n\nSi tiene alguna pregunta o sugerencia, estaremos encantados de leerla.\n\nUn cordial saludo,\nEl equipo de Voxnik',
  'EMAILS.REGISTER_WELCOME.WHY_DID_YOU_GET_THIS_EMAIL': 'Recibe este correo porque se ha registrado en {{ appName }}.',
  'EMAILS.PASSWORD_RESET.SUBJECT': 'Restablecer la contraseña de Voxnik - {{ user }}',
  'EMAILS.PASSWORD_RESET.HOW_TO_RESET_IN_HTML_VERSION':
    'Puede restablecer su contraseña con el botón de abajo. Si no lo ha solicitado, ignore este correo.',
  'EMAILS.PASSWORD_RESET.HOW_TO_RESET_IN_TEXT_VERSION':
    'Puede restablecer su contraseña con el enlace de abajo. Si no lo ha solicitado, ignore este correo.',
  'EMAILS.PASSWORD_RESET.RESET_PASSWORD_BUTTON': 'Restablecer contraseña',
  'EMAILS.EMAIL_VERIFICATION.SUBJECT': 'Confirmación del correo electrónico de Voxnik - {{ user }}',
  'EMAILS.EMAIL_VERIFICATION.SUBJECT_MODUS_REGISTER': 'Confirmación del registro en Voxnik - {{ user }}',
  'EMAILS.EMAIL_VERIFICATION.WHY_CONFIRM':
    'Solo necesitamos comprobar que esta dirección de correo electrónico es suya antes de añadirla a su cuenta de Voxnik.',
  'EMAILS.EMAIL_VERIFICATION.WHY_CONFIRM_MODUS_REGISTER':
    'Solo necesitamos comprobar que esta dirección de correo electrónico es suya antes de activar su cuenta de Voxnik.',
  'EMAILS.EMAIL_VERIFICATION.HOW_TO_CONFIRM_IN_HTML_VERSION': 'Haga clic en el botón de abajo para confirmarla',
  'EMAILS.EMAIL_VERIFICATION.HOW_TO_CONFIRM_IN_TEXT_VERSION': 'Haga clic en el enlace de abajo para confirmarla',
  'EMAILS.EMAIL_VERIFICATION.CONFIRM_BUTTON': 'Confirmar dirección',
  'EMAILS.EMAIL_VERIFICATION.CLICK_LINK_IF_BUTTON_IS_NOT_WORKING':
    'Si el enlace de arriba no funciona, copie este enlace y péguelo en la barra de direcciones',
  'EMAILS.EMAIL_VERIFICATION.IGNORE_IF_UNEXPECTED':
    'Si no ha añadido esta dirección a su cuenta de Voxnik, ignore o elimine este correo.',
  'EMAILS.EMAIL_VERIFICATION.IGNORE_IF_UNEXPECTED_MODUS_REGISTER':
    'Si no ha creado ninguna cuenta de Voxnik, ignore o elimine este correo.',
  'EMAILS.NOTIFICATION.TAKE_ME_THERE': 'Abrir',
  'EMAILS.NOTIFICATION.REMINDER': 'Recordatorio',
  'EMAILS.NEWSLETTER_CONFIRM.SUBJECT': 'Confirme su dirección de correo electrónico',
  'EMAILS.NEWSLETTER_CONFIRM.TEXT':
    'Gracias por suscribirse al boletín de Voxnik. Para confirmar su dirección de correo electrónico {{ email }}, haga clic en el botón de abajo.',
  'EMAILS.NEWSLETTER_CONFIRM.CONFIRM': 'Sí, esta es mi dirección',
  'EMAILS.NEWSLETTER_CONFIRM.EXPLANATION':
    'Con esta confirmación nos aseguramos de que ha solicitado personalmente nuestro boletín y de que nadie ha hecho un mal uso de esta dirección de correo electrónico.',
  'EMAILS.NEWSLETTER_CONFIRM.THANKS_FOR_SIGNING_UP': 'Le damos la bienvenida. Gracias por suscribirse.',
  'EMAILS.REGISTER_INVITE.SUBJECT': '{{ sender }} le ha invitado a unirse a Voxnik',
  'EMAILS.REGISTER_INVITE.TEXT':
    '{{ sender }} le ha invitado a unirse a Voxnik. Haga clic en el botón de abajo para registrarse:',
  'EMAILS.ORGANIZATION_PASSWORD_INVITE.SUBJECT': '{{ sender }} le ha invitado a unirse a Voxnik',
  'EMAILS.ORGANIZATION_PASSWORD_INVITE.TEXT':
    '{{ sender }} le ha invitado a unirse a Voxnik. Haga clic en el botón de abajo para elegir una contraseña; después podrá iniciar sesión con esta dirección de correo electrónico.',
  'EMAILS.ORGANIZATION_PASSWORD_INVITE.SET_PASSWORD': 'Elegir contraseña',
  'EMAILS.ORGANIZATION_SAML_INVITE.SUBJECT': '{{ sender }} le ha invitado a unirse a Voxnik',
  'EMAILS.ORGANIZATION_SAML_INVITE.TEXT':
    '{{ sender }} le ha invitado a unirse a Voxnik. Haga clic en el botón de abajo para entrar con el inicio de sesión único.',
  'EMAILS.ORGANIZATION_GOODBYE.SUBJECT': 'Ya no forma parte de {{ organization }}',
  'EMAILS.ORGANIZATION_GOODBYE.TEXT':
    'Le han quitado de {{ organization }}. Por este motivo, su cuenta de Voxnik se ha eliminado.',
  'EMAILS.ORGANIZATION_ACQUISITION.SUBJECT': 'Invitación para unirse a {{ organization }}',
  'EMAILS.ORGANIZATION_ACQUISITION.TEXT':
    'Le han invitado a unirse a la organización “{{ organization }}”. Al unirse, su cuenta y todos sus datos pasan a esta organización, que podrá administrar su cuenta e incluso eliminarla.',
  'EMAILS.ORGANIZATION_ACQUISITION.LEARN_MORE_HTML':
    'Para obtener más información, o para separar de su cuenta los datos que no tengan relación con {{ organization }} antes de aceptar la invitación, <a href="{{ documentationLink }}" target="_blank" clicktracking="off">haga clic aquí</a>.',
  'EMAILS.ORGANIZATION_ACQUISITION.LEARN_MORE_TEXT':
    'Para obtener más información, o para separar de su cuenta los datos que no tengan relación con {{ organization }} antes de aceptar la invitación, visite {{ documentationLink }}',
  'EMAILS.ORGANIZATION_ACQUISITION.WARNING':
    'Esta invitación la ha enviado {{ name }} ({{ email }}). No continúe si no reconoce este nombre o esta dirección de correo electrónico.',
  'EMAILS.ORGANIZATION_ACQUISITION.JOIN_ORGANIZATION': 'Unirse a {{ organization }}',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.SUBJECT': 'Correo rechazado - Asunto: {{ subject }}',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.COULD_NOT_PROCESS': 'No hemos podido procesar el correo que nos ha enviado.',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.REASON': 'Motivo',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.EMAIL': 'Correo electrónico',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.SEE_DOCUMENTATION':
    'Encontrará más información en la <a href="{{ documentationLink }}">documentación</a>.',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.SEE_DOCUMENTATION_NO_HTML':
    'Encontrará más información en la documentación: {{ documentationLink }}',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.DEFAULT_REASON':
    'Se ha producido un error inesperado al crear un elemento a partir de su correo.',
  'EMAILS.GOODBYE.SUBJECT': 'Sentimos que se vaya',
  'EMAILS.GOODBYE.SIGNATURE_TOP': 'Gracias',
  'EMAILS.GOODBYE.THANK_YOU':
    'Gracias por haber formado parte de Voxnik. Sentimos que se vaya, pero entendemos que Voxnik no es para todo el mundo.',
  'EMAILS.GOODBYE.WILLING_TO_SHARE':
    'Si no le importa contárnoslo, nos gustaría saber por qué ha decidido dejar de usar Voxnik. Solo tiene que responder a este correo para escribirme directamente. Le agradeceré mucho su opinión.',
  'EMAILS.PASSWORD_CHANGED.SUBJECT': 'Su contraseña ha cambiado',
  'EMAILS.PASSWORD_CHANGED.CHANGE_DETECTED': 'Le informamos de que la contraseña de su cuenta de Voxnik ha cambiado.',
  'EMAILS.PASSWORD_CHANGED.HOW_TO_RECOVER':
    'Si no ha sido usted, puede recuperar el acceso con el formulario de <a href="{{ link }}">{{ link }}</a>.',
  'EMAILS.PASSWORD_CHANGED.HOW_TO_RECOVER_NO_HTML':
    'Si no ha sido usted, puede recuperar el acceso con el formulario de {{ link }}.',
  'EMAILS.PASSWORD_CHANGED.DO_NOT_REPLY':
    'No responda a este correo con su contraseña. Nunca se la pediremos, y le recomendamos encarecidamente que no la comparta con nadie.',
  'EMAILS.TWO_FACTOR_DISABLED.SUBJECT': 'La autenticación de dos factores está desactivada',
  'EMAILS.TWO_FACTOR_DISABLED.TEXT':
    'Nuestro equipo ha desactivado la autenticación de dos factores de su cuenta de Voxnik, así que ahora basta con su contraseña para entrar. Puede volver a activarla en su perfil.',
  'EMAILS.TWO_FACTOR_DISABLED.IF_UNEXPECTED':
    'Si no lo ha solicitado, cambie su contraseña ahora mismo y póngase en contacto con nosotros.',
  'EMAILS.SIGNATURE.TOP': 'Saludos',
  'EMAILS.FOOTER.DO_NOT_REPLY': 'Este correo se ha generado automáticamente. No responda a este mensaje.',
  'EMAILS.FOOTER.CONNECT_WITH_US': 'Síganos',
  'EMAILS.FOOTER.LEGAL_NOTICE': 'Aviso legal',
  'EMAILS.FOOTER.PRIVACY_POLICY': 'Política de privacidad',
  'EMAILS.FOOTER.TERMS_OF_SERVICE': 'Términos de servicio',
  'SERVER.CONNECTED': 'Conexión establecida. Ya puede cerrar esta ventana.',
  'SERVER.DEFAULT_TAG_NAME': 'Favorito',
  'SERVER.DEFAULT_FOLDER_NAME': 'Mis listas',
};
