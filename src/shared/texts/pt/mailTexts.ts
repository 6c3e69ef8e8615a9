/*
 * Holds the Brazilian Portuguese subjects, bodies, button labels and footers of the mails, plus a
 * few strings under SERVER keys that serve as a connection message and as default names. A mail is
 * put together from several rows sharing a key prefix, so wording has to agree across that group.
 * Several passages exist twice, once with HTML markup and once as plain text, and a change to one
 * normally belongs in its twin too. Slots in double braces, such as {{ user }} or {{ organization
 * }}, are filled in at rendering time, not here.
 */
import type { Translated } from '../Translation';
import type { mailTexts as english } from '../mailTexts';

/**
 * Keep the HTML and plain variants in step: REGISTER_WELCOME.BODY uses paragraphs and br tags
 * where BODY_AS_TEXT uses \n, and the HTML wording says 'botão abaixo' where the text wording says
 * 'link abaixo', as plain text has no button. Rows ending in NO_HTML or TEXT print the address
 * itself instead of an anchor. HOW_TO_RECOVER needs {{ link }} twice, as the target and as the
 * visible text. The MODUS_REGISTER rows speak of activating a new account, their siblings of
 * adding an address to an existing one. Tags and attributes inside the strings are markup and must
 * survive a rewording.
 */
export const mailTexts: Translated<typeof english> = {
  'EMAILS.GREET_USER': 'Olá, {{ user }}',
  'EMAILS.GREET_UNKNOWN_USER': 'Olá',
  'EMAILS.REGISTER_WELCOME.SUBJECT': 'Boas-vindas ao Voxnik To Do, {{ user }}!',
  'EMAILS.REGISTER_WELCOME.BODY':
    '<p><h1>Olá, {{ user }}!</h1></p><p>Boas-vindas ao Voxnik To Do!</p><p>O Voxnik To Do é um gerenciador simples que ajuda você a organizar tarefas, listas de compras, reuniões e muito mais. Compartilhe listas com sua equipe, sua família e seus amigos e mantenha todos os seus dispositivos sincronizados, mesmo trabalhando offline.</p><p>Se tiver dúvidas ou sugestões, vamos adorar saber.</p><p>Um abraço,<br/>Equipe Voxnik</p>',
  'EMAILS.REGISTER_WELCOME.BODY_AS_TEXT':
    'Olá, {{ user }}!\n\nBoas-vindas ao Voxnik To Do!\n\nO Voxnik To Do é um gerenciador simples que ajuda você a organizar tarefas, listas de compras, reuniões e muito mais. Compartilhe listas com sua equipe, sua família e seus amigos e mantenha todos os seus dispositivos sincronizados, mesmo trabalhando offline.\n\nSe tiver dúvidas ou sugestões, vamos adorar saber.\n\nUm abraço,\nEquipe Voxnik',
  'EMAILS.REGISTER_WELCOME.WHY_DID_YOU_GET_THIS_EMAIL':
    'Você está recebendo este e-mail porque se cadastrou no {{ appName }}.',
  'EMAILS.PASSWORD_RESET.SUBJECT': 'Redefinição de senha do Voxnik – {{ user }}',
  'EMAILS.PASSWORD_RESET.HOW_TO_RESET_IN_HTML_VERSION':
    'Para redefinir sua senha, clique no botão abaixo. Se você não pediu a redefinição, ignore este e-mail.',
  'EMAILS.PASSWORD_RESET.HOW_TO_RESET_IN_TEXT_VERSION':
    'Para redefinir sua senha, clique no link abaixo. Se você não pediu a redefinição, ignore este e-mail.',
  'EMAILS.PASSWORD_RESET.RESET_PASSWORD_BUTTON': 'Redefinir senha',
  'EMAILS.EMAIL_VERIFICATION.SUBJECT': 'Confirmação de e-mail do Voxnik – {{ user }}',
  'EMAILS.EMAIL_VERIFICATION.SUBJECT_MODUS_REGISTER': 'Confirmação de cadastro no Voxnik – {{ user }}',
  'EMAILS.EMAIL_VERIFICATION.WHY_CONFIRM':
    'Só precisamos ter certeza de que este endereço de e-mail é seu antes de adicioná-lo à sua conta do Voxnik.',
  'EMAILS.EMAIL_VERIFICATION.WHY_CONFIRM_MODUS_REGISTER':
    'Só precisamos ter certeza de que este endereço de e-mail é seu antes de ativar sua conta do Voxnik.',
  'EMAILS.EMAIL_VERIFICATION.HOW_TO_CONFIRM_IN_HTML_VERSION': 'Clique no botão abaixo para confirmar',
  'EMAILS.EMAIL_VERIFICATION.HOW_TO_CONFIRM_IN_TEXT_VERSION': 'Clique no link abaixo para confirmar',
  'EMAILS.EMAIL_VERIFICATION.CONFIRM_BUTTON': 'Confirmar endereço',
  'EMAILS.EMAIL_VERIFICATION.CLICK_LINK_IF_BUTTON_IS_NOT_WORKING':
    'Se o link acima não funcionou, copie este link e cole-o na barra de endereços',
  'EMAILS.EMAIL_VERIFICATION.IGNORE_IF_UNEXPECTED':
    'Se você não adicionou este e-mail à sua conta do Voxnik, ignore ou exclua esta mensagem.',
  'EMAILS.EMAIL_VERIFICATION.IGNORE_IF_UNEXPECTED_MODUS_REGISTER':
    'Se você não criou uma conta do Voxnik, ignore ou exclua este e-mail.',
  'EMAILS.NOTIFICATION.TAKE_ME_THERE': 'Ver agora',
  'EMAILS.NOTIFICATION.REMINDER': 'Lembrete',
  'EMAILS.NEWSLETTER_CONFIRM.SUBJECT': 'Confirme seu endereço de e-mail',
  'EMAILS.NEWSLETTER_CONFIRM.TEXT':
    'Agradecemos sua inscrição na newsletter do Voxnik. Para confirmar seu endereço de e-mail {{ email }}, clique no botão abaixo.',
  'EMAILS.NEWSLETTER_CONFIRM.CONFIRM': 'Sim, este é meu endereço de e-mail',
  'EMAILS.NEWSLETTER_CONFIRM.EXPLANATION':
    'Com esta confirmação garantimos que foi você quem se inscreveu para receber nossa newsletter e que este endereço de e-mail não foi usado indevidamente por terceiros.',
  'EMAILS.NEWSLETTER_CONFIRM.THANKS_FOR_SIGNING_UP': 'Boas-vindas e agradecemos a inscrição!',
  'EMAILS.REGISTER_INVITE.SUBJECT': '{{ sender }} convidou você para o Voxnik',
  'EMAILS.REGISTER_INVITE.TEXT':
    'Você recebeu um convite de {{ sender }} para o Voxnik. Clique no botão abaixo para se cadastrar:',
  'EMAILS.ORGANIZATION_PASSWORD_INVITE.SUBJECT': '{{ sender }} convidou você para o Voxnik',
  'EMAILS.ORGANIZATION_PASSWORD_INVITE.TEXT':
    'Você recebeu um convite de {{ sender }} para o Voxnik. Clique no botão abaixo para definir uma senha; depois, você pode entrar com este endereço de e-mail.',
  'EMAILS.ORGANIZATION_PASSWORD_INVITE.SET_PASSWORD': 'Definir senha',
  'EMAILS.ORGANIZATION_SAML_INVITE.SUBJECT': '{{ sender }} convidou você para o Voxnik',
  'EMAILS.ORGANIZATION_SAML_INVITE.TEXT':
    'Você recebeu um convite de {{ sender }} para o Voxnik. Clique no botão abaixo para entrar com login único.',
  'EMAILS.ORGANIZATION_GOODBYE.SUBJECT': 'Você não faz mais parte de {{ organization }}',
  'EMAILS.ORGANIZATION_GOODBYE.TEXT':
    'Você não faz mais parte de {{ organization }}. Por isso, sua conta do Voxnik foi excluída.',
  'EMAILS.ORGANIZATION_ACQUISITION.SUBJECT': 'Você recebeu um convite de {{ organization }}',
  'EMAILS.ORGANIZATION_ACQUISITION.TEXT':
    'Você recebeu um convite para entrar na organização “{{ organization }}”. Ao entrar, sua conta e todos os seus dados são transferidos para esta organização, que poderá gerenciar sua conta e até excluí-la.',
  'EMAILS.ORGANIZATION_ACQUISITION.LEARN_MORE_HTML':
    'Para saber mais, ou para separar da sua conta os dados que não têm relação com {{ organization }} antes de aceitar o convite, <a href="{{ documentationLink }}" target="_blank" clicktracking="off">clique aqui</a>.',
  'EMAILS.ORGANIZATION_ACQUISITION.LEARN_MORE_TEXT':
    'Para saber mais, ou para separar da sua conta os dados que não têm relação com {{ organization }} antes de aceitar o convite, acesse {{ documentationLink }}',
  'EMAILS.ORGANIZATION_ACQUISITION.WARNING':
    'Este convite foi enviado por {{ name }} ({{ email }}). Não continue se você não reconhece este nome ou endereço de e-mail.',
  'EMAILS.ORGANIZATION_ACQUISITION.JOIN_ORGANIZATION': 'Entrar em {{ organization }}',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.SUBJECT': 'E-mail recusado – Assunto: {{ subject }}',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.COULD_NOT_PROCESS': 'Não foi possível processar o e-mail que você nos enviou.',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.REASON': 'Motivo',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.EMAIL': 'E-mail',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.SEE_DOCUMENTATION':
    'Consulte a <a href="{{ documentationLink }}">documentação</a> para mais informações.',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.SEE_DOCUMENTATION_NO_HTML':
    'Consulte a documentação em {{ documentationLink }} para mais informações.',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.DEFAULT_REASON':
    'Ocorreu um erro inesperado ao criar um item a partir do seu e-mail.',
  'EMAILS.GOODBYE.SUBJECT': 'É uma pena ver você ir!',
  'EMAILS.GOODBYE.SIGNATURE_TOP': 'Agradecemos',
  'EMAILS.GOODBYE.THANK_YOU':
    'Agradecemos por você ter feito parte do Voxnik. É uma pena ver você ir, mas entendemos que o Voxnik não é para todo mundo.',
  'EMAILS.GOODBYE.WILLING_TO_SHARE':
    'Se puder, conte por que você decidiu deixar de usar o Voxnik. Basta responder a este e-mail para falar diretamente comigo. Vou gostar muito de ler sua opinião.',
  'EMAILS.PASSWORD_CHANGED.SUBJECT': 'Sua senha foi alterada',
  'EMAILS.PASSWORD_CHANGED.CHANGE_DETECTED': 'Queremos avisar que sua senha do Voxnik foi alterada.',
  'EMAILS.PASSWORD_CHANGED.HOW_TO_RECOVER':
    'Se não foi você, recupere o acesso pelo formulário em <a href="{{ link }}">{{ link }}</a>.',
  'EMAILS.PASSWORD_CHANGED.HOW_TO_RECOVER_NO_HTML': 'Se não foi você, recupere o acesso pelo formulário em {{ link }}.',
  'EMAILS.PASSWORD_CHANGED.DO_NOT_REPLY':
    'Não responda a este e-mail com sua senha. Nunca pediremos sua senha e recomendamos que você não a compartilhe com ninguém.',
  'EMAILS.TWO_FACTOR_DISABLED.SUBJECT': 'A autenticação de dois fatores está desativada',
  'EMAILS.TWO_FACTOR_DISABLED.TEXT':
    'Nossa equipe desativou a autenticação de dois fatores da sua conta do Voxnik, então basta sua senha para entrar. Você pode ativá-la novamente no seu perfil.',
  'EMAILS.TWO_FACTOR_DISABLED.IF_UNEXPECTED': 'Se você não pediu isso, altere sua senha agora e fale conosco.',
  'EMAILS.SIGNATURE.TOP': 'Um abraço',
  'EMAILS.FOOTER.DO_NOT_REPLY': 'Este é um e-mail automático. Não responda.',
  'EMAILS.FOOTER.CONNECT_WITH_US': 'Siga-nos',
  'EMAILS.FOOTER.LEGAL_NOTICE': 'Aviso legal',
  'EMAILS.FOOTER.PRIVACY_POLICY': 'Política de Privacidade',
  'EMAILS.FOOTER.TERMS_OF_SERVICE': 'Termos de Serviço',
  'SERVER.CONNECTED': 'Conectado. Você já pode fechar esta janela.',
  'SERVER.DEFAULT_TAG_NAME': 'Favorito',
  'SERVER.DEFAULT_FOLDER_NAME': 'Minhas listas',
};
