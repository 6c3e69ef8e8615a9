/*
 * Supplies the Russian wording for the mails the program sends, such as welcome, password reset,
 * address confirmation, invitations and goodbye, plus a few server rows. It is a plain table from
 * key to sentence with no logic of its own. The English table is imported only as a type, so it
 * sets which rows are expected here without being loaded at run time. Names, links and addresses
 * are not in the sentences: they stand as {{ ... }} marks to be filled in when a mail is built.
 * Some messages come twice, once with HTML markup and once as plain text.
 */
import type { Translated } from '../Translation';
import type { mailTexts as english } from '../mailTexts';

/**
 * The words inside {{ }} are names for values, so they stay in English and keep their spelling.
 * Rows in HTML and text pairs must change together: BODY uses <p> and <br/> where BODY_AS_TEXT
 * uses \n, and the HTML wording speaks of a button where the text wording speaks of a link.
 * MODUS_REGISTER rows speak of a new account, their plain partners of an address being added to
 * one. Inserted names cannot be inflected, so sentences are built around the base form: "{{ sender
 * }} приглашает" is in the present tense, which also fits a sender of either gender. Readers are
 * addressed with a capital "Вы".
 */
export const mailTexts: Translated<typeof english> = {
  'EMAILS.GREET_USER': 'Здравствуйте, {{ user }}!',
  'EMAILS.GREET_UNKNOWN_USER': 'Здравствуйте!',
  'EMAILS.REGISTER_WELCOME.SUBJECT': 'Добро пожаловать в Voxnik To Do, {{ user }}!',
  'EMAILS.REGISTER_WELCOME.BODY':
    '<p><h1>Здравствуйте, {{ user }}!</h1></p><p>Добро пожаловать в Voxnik To Do!</p><p>Voxnik To Do — это простой менеджер задач, который помогает навести порядок в делах, списках покупок, встречах и многом другом. Делитесь списками с командой, семьей и друзьями. Данные на всех Ваших устройствах будут совпадать, даже если Вы работаете без сети.</p><p>Если у Вас есть вопросы или пожелания, напишите нам — мы будем рады.</p><p>Всего доброго,<br/>команда Voxnik</p>',
  'EMAILS.REGISTER_WELCOME.BODY_AS_TEXT':
    'Здравствуйте, {{ user }}!\n\nДобро пожаловать в Voxnik To Do!\n\nVoxnik To Do — это простой менеджер задач, который помогает навести порядок в делах, списках покупок, встречах и многом другом. Делитесь списками с командой, семьей и друзьями. Данные на всех Ваших устройствах будут совпадать, даже если Вы работаете без сети.\n\nЕсли у Вас есть вопросы или пожелания, напишите нам — мы будем рады.\n\nВсего доброго,\nкоманда Voxnik',
  'EMAILS.REGISTER_WELCOME.WHY_DID_YOU_GET_THIS_EMAIL':
    'Вы получили это письмо, потому что зарегистрировались в {{ appName }}.',
  'EMAILS.PASSWORD_RESET.SUBJECT': 'Сброс пароля Voxnik — {{ user }}',
  'EMAILS.PASSWORD_RESET.HOW_TO_RESET_IN_HTML_VERSION':
    'Чтобы сбросить пароль, нажмите кнопку ниже. Если Вы не запрашивали сброс пароля, просто не обращайте внимания на это письмо.',
  'EMAILS.PASSWORD_RESET.HOW_TO_RESET_IN_TEXT_VERSION':
    'Чтобы сбросить пароль, перейдите по ссылке ниже. Если Вы не запрашивали сброс пароля, просто не обращайте внимания на это письмо.',
  'EMAILS.PASSWORD_RESET.RESET_PASSWORD_BUTTON': 'Сбросить пароль',
  'EMAILS.EMAIL_VERIFICATION.SUBJECT': 'Подтверждение адреса эл. почты Voxnik — {{ user }}',
  'EMAILS.EMAIL_VERIFICATION.SUBJECT_MODUS_REGISTER': 'Подтверждение регистрации в Voxnik — {{ user }}',
  'EMAILS.EMAIL_VERIFICATION.WHY_CONFIRM':
    'Прежде чем добавить этот адрес в Ваш аккаунт Voxnik, нам нужно убедиться, что он действительно Ваш.',
  'EMAILS.EMAIL_VERIFICATION.WHY_CONFIRM_MODUS_REGISTER':
    'Прежде чем активировать Ваш аккаунт Voxnik, нам нужно убедиться, что этот адрес действительно Ваш.',
  'EMAILS.EMAIL_VERIFICATION.HOW_TO_CONFIRM_IN_HTML_VERSION': 'Нажмите кнопку ниже, чтобы подтвердить адрес',
  'EMAILS.EMAIL_VERIFICATION.HOW_TO_CONFIRM_IN_TEXT_VERSION': 'Перейдите по ссылке ниже, чтобы подтвердить адрес',
  'EMAILS.EMAIL_VERIFICATION.CONFIRM_BUTTON': 'Подтвердить адрес',
  'EMAILS.EMAIL_VERIFICATION.CLICK_LINK_IF_BUTTON_IS_NOT_WORKING':
    'Если ссылка выше не сработала, скопируйте эту ссылку и вставьте ее в адресную строку',
  'EMAILS.EMAIL_VERIFICATION.IGNORE_IF_UNEXPECTED':
    'Если Вы не добавляли этот адрес в свой аккаунт Voxnik, просто удалите это письмо или не обращайте на него внимания.',
  'EMAILS.EMAIL_VERIFICATION.IGNORE_IF_UNEXPECTED_MODUS_REGISTER':
    'Если Вы не создавали аккаунт Voxnik, просто удалите это письмо или не обращайте на него внимания.',
  'EMAILS.NOTIFICATION.TAKE_ME_THERE': 'Открыть',
  'EMAILS.NOTIFICATION.REMINDER': 'Напоминание',
  'EMAILS.NEWSLETTER_CONFIRM.SUBJECT': 'Подтвердите адрес эл. почты',
  'EMAILS.NEWSLETTER_CONFIRM.TEXT':
    'Спасибо, что подписались на рассылку Voxnik. Чтобы подтвердить адрес {{ email }}, нажмите кнопку ниже.',
  'EMAILS.NEWSLETTER_CONFIRM.CONFIRM': 'Да, это мой адрес',
  'EMAILS.NEWSLETTER_CONFIRM.EXPLANATION':
    'Подтверждение показывает, что на рассылку подписались именно Вы и никто другой не воспользовался Вашим адресом.',
  'EMAILS.NEWSLETTER_CONFIRM.THANKS_FOR_SIGNING_UP': 'Добро пожаловать и спасибо за подписку!',
  'EMAILS.REGISTER_INVITE.SUBJECT': '{{ sender }} приглашает Вас в Voxnik',
  'EMAILS.REGISTER_INVITE.TEXT': '{{ sender }} приглашает Вас в Voxnik. Нажмите кнопку ниже, чтобы зарегистрироваться:',
  'EMAILS.ORGANIZATION_PASSWORD_INVITE.SUBJECT': '{{ sender }} приглашает Вас в Voxnik',
  'EMAILS.ORGANIZATION_PASSWORD_INVITE.TEXT':
    '{{ sender }} приглашает Вас в Voxnik. Нажмите кнопку ниже и задайте пароль. После этого Вы сможете войти с этим адресом эл. почты.',
  'EMAILS.ORGANIZATION_PASSWORD_INVITE.SET_PASSWORD': 'Задать пароль',
  'EMAILS.ORGANIZATION_SAML_INVITE.SUBJECT': '{{ sender }} приглашает Вас в Voxnik',
  'EMAILS.ORGANIZATION_SAML_INVITE.TEXT':
    '{{ sender }} приглашает Вас в Voxnik. Нажмите кнопку ниже, чтобы войти через единый вход.',
  'EMAILS.ORGANIZATION_GOODBYE.SUBJECT': 'Вы больше не состоите в {{ organization }}',
  'EMAILS.ORGANIZATION_GOODBYE.TEXT': 'Вас исключили из {{ organization }}, поэтому Ваш аккаунт Voxnik удален.',
  'EMAILS.ORGANIZATION_ACQUISITION.SUBJECT': 'Приглашение в {{ organization }}',
  'EMAILS.ORGANIZATION_ACQUISITION.TEXT':
    'Вас пригласили в организацию «{{ organization }}». Если Вы согласитесь, Ваш аккаунт со всеми данными перейдет этой организации. Она сможет управлять Вашим аккаунтом и даже удалить его.',
  'EMAILS.ORGANIZATION_ACQUISITION.LEARN_MORE_HTML':
    'Чтобы узнать больше или отделить от аккаунта данные, не связанные с {{ organization }}, прежде чем принять приглашение, <a href="{{ documentationLink }}" target="_blank" clicktracking="off">нажмите здесь</a>.',
  'EMAILS.ORGANIZATION_ACQUISITION.LEARN_MORE_TEXT':
    'Чтобы узнать больше или отделить от аккаунта данные, не связанные с {{ organization }}, прежде чем принять приглашение, откройте {{ documentationLink }}',
  'EMAILS.ORGANIZATION_ACQUISITION.WARNING':
    'Это приглашение отправил пользователь {{ name }} ({{ email }}). Если это имя или адрес Вам незнакомы, не продолжайте.',
  'EMAILS.ORGANIZATION_ACQUISITION.JOIN_ORGANIZATION': 'Присоединиться к {{ organization }}',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.SUBJECT': 'Письмо отклонено — тема: {{ subject }}',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.COULD_NOT_PROCESS': 'Мы не смогли обработать Ваше письмо.',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.REASON': 'Причина',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.EMAIL': 'Эл. почта',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.SEE_DOCUMENTATION':
    'Подробнее — в <a href="{{ documentationLink }}">документации</a>.',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.SEE_DOCUMENTATION_NO_HTML': 'Подробнее — в документации: {{ documentationLink }}',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.DEFAULT_REASON':
    'При создании элемента из Вашего письма произошла непредвиденная ошибка.',
  'EMAILS.GOODBYE.SUBJECT': 'Жаль, что Вы уходите!',
  'EMAILS.GOODBYE.SIGNATURE_TOP': 'Спасибо',
  'EMAILS.GOODBYE.THANK_YOU':
    'Спасибо, что были с Voxnik. Нам жаль, что Вы уходите, но мы понимаем: Voxnik подходит не всем.',
  'EMAILS.GOODBYE.WILLING_TO_SHARE':
    'Если не трудно, расскажите, почему Вы решили отказаться от Voxnik. Просто ответьте на это письмо, и ответ придет прямо ко мне. Ваш отзыв мне очень поможет.',
  'EMAILS.PASSWORD_CHANGED.SUBJECT': 'Ваш пароль изменен',
  'EMAILS.PASSWORD_CHANGED.CHANGE_DETECTED': 'Сообщаем, что Ваш пароль в Voxnik изменен.',
  'EMAILS.PASSWORD_CHANGED.HOW_TO_RECOVER':
    'Если это сделали не Вы, восстановите доступ с помощью формы на <a href="{{ link }}">{{ link }}</a>.',
  'EMAILS.PASSWORD_CHANGED.HOW_TO_RECOVER_NO_HTML':
    'Если это сделали не Вы, восстановите доступ с помощью формы на {{ link }}.',
  'EMAILS.PASSWORD_CHANGED.DO_NOT_REPLY':
    'Не отправляйте пароль в ответ на это письмо. Мы никогда не спрашиваем пароль и настоятельно советуем никому его не сообщать.',
  'EMAILS.TWO_FACTOR_DISABLED.SUBJECT': 'Двухфакторная аутентификация отключена',
  'EMAILS.TWO_FACTOR_DISABLED.TEXT':
    'Наши сотрудники отключили двухфакторную аутентификацию для Вашего аккаунта Voxnik, и теперь для входа достаточно одного пароля. Включить ее снова можно в профиле.',
  'EMAILS.TWO_FACTOR_DISABLED.IF_UNEXPECTED': 'Если Вы об этом не просили, сразу смените пароль и напишите нам.',
  'EMAILS.SIGNATURE.TOP': 'Всего доброго',
  'EMAILS.FOOTER.DO_NOT_REPLY': 'Это письмо создано автоматически. Отвечать на него не нужно.',
  'EMAILS.FOOTER.CONNECT_WITH_US': 'Мы в соцсетях',
  'EMAILS.FOOTER.LEGAL_NOTICE': 'Правовая информация',
  'EMAILS.FOOTER.PRIVACY_POLICY': 'Политика конфиденциальности',
  'EMAILS.FOOTER.TERMS_OF_SERVICE': 'Условия использования',
  'SERVER.CONNECTED': 'Подключено. Это окно можно закрыть.',
  'SERVER.DEFAULT_TAG_NAME': 'Избранное',
  'SERVER.DEFAULT_FOLDER_NAME': 'Мои списки',
};
