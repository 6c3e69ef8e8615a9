/*
 * Supplies the Traditional Chinese wording of the emails, plus a few `SERVER.` strings such as the
 * default names of a tag and a folder. The table is one flat constant: a dotted key leads straight
 * to a string, and nothing is computed here. `Translated<typeof english>` ties it to the English
 * table at compile time. Both imports are type-only, so they vanish at run time and load no
 * English text. Placeholders in double braces are still unfilled in these strings, so whoever uses
 * a text has to supply the values.
 */
import type { Translated } from '../Translation';
import type { mailTexts as english } from '../mailTexts';

/**
 * Names inside double braces, such as `user` or `documentationLink`, are keys for the caller's
 * data: translate around them and keep their spelling. Some texts come in two forms. `BODY` has
 * HTML tags where `BODY_AS_TEXT` has `\n`, with the same wording, so an edit to one belongs in the
 * other too. The `_IN_HTML_VERSION` strings speak of a button (按鈕), the `_IN_TEXT_VERSION` strings
 * of a link (連結). The `_MODUS_REGISTER` variants are worded for a new account, their counterparts
 * without that ending mostly for an address being added to an existing one.
 */
export const mailTexts: Translated<typeof english> = {
  'EMAILS.GREET_USER': '{{ user }}，您好',
  'EMAILS.GREET_UNKNOWN_USER': '您好',
  'EMAILS.REGISTER_WELCOME.SUBJECT': '歡迎使用 Voxnik To Do，{{ user }}！',
  'EMAILS.REGISTER_WELCOME.BODY':
    '<p><h1>{{ user }}，您好：</h1></p><p>歡迎使用 Voxnik To Do！</p><p>Voxnik To Do 是簡單的任務管理工具，協助您整理任務、購物清單、會議等。您可以與團隊、家人和朋友共用清單，並讓所有裝置保持同步，即使離線工作也沒問題。</p><p>如果您有任何問題或意見，歡迎隨時與我們聯絡。</p><p>祝一切順心，<br/>Voxnik 團隊</p>',
  'EMAILS.REGISTER_WELCOME.BODY_AS_TEXT':
    '{{ user }}，您好：\n\n歡迎使用 Voxnik To Do！\n\nVoxnik To Do 是簡單的任務管理工具，協助您整理任務、購物清單、會議等。您可以與團隊、家人和朋友共用清單，並讓所有裝置保持同步，即使離線工作也沒問題。\n\n如果您有任何問題或意見，歡迎隨時與我們聯絡。\n\n祝一切順心，\nVoxnik 團隊',
  'EMAILS.REGISTER_WELCOME.WHY_DID_YOU_GET_THIS_EMAIL': '您收到這封電子郵件，是因為您註冊了 {{ appName }}。',
  'EMAILS.PASSWORD_RESET.SUBJECT': 'Voxnik 密碼重設 - {{ user }}',
  'EMAILS.PASSWORD_RESET.HOW_TO_RESET_IN_HTML_VERSION':
    '點一下下方按鈕，即可重設密碼。如果您未要求重設密碼，請忽略這封電子郵件。',
  'EMAILS.PASSWORD_RESET.HOW_TO_RESET_IN_TEXT_VERSION':
    '點一下下方連結，即可重設密碼。如果您未要求重設密碼，請忽略這封電子郵件。',
  'EMAILS.PASSWORD_RESET.RESET_PASSWORD_BUTTON': '重設密碼',
  'EMAILS.EMAIL_VERIFICATION.SUBJECT': 'Voxnik 電子郵件確認 - {{ user }}',
  'EMAILS.EMAIL_VERIFICATION.SUBJECT_MODUS_REGISTER': 'Voxnik 註冊確認 - {{ user }}',
  'EMAILS.EMAIL_VERIFICATION.WHY_CONFIRM': '將此電子郵件地址加入您的 Voxnik 帳號之前，我們需要確認這是您的地址。',
  'EMAILS.EMAIL_VERIFICATION.WHY_CONFIRM_MODUS_REGISTER':
    '啟用您的 Voxnik 帳號之前，我們需要確認這是您的電子郵件地址。',
  'EMAILS.EMAIL_VERIFICATION.HOW_TO_CONFIRM_IN_HTML_VERSION': '點一下下方按鈕以確認',
  'EMAILS.EMAIL_VERIFICATION.HOW_TO_CONFIRM_IN_TEXT_VERSION': '點一下下方連結以確認',
  'EMAILS.EMAIL_VERIFICATION.CONFIRM_BUTTON': '確認地址',
  'EMAILS.EMAIL_VERIFICATION.CLICK_LINK_IF_BUTTON_IS_NOT_WORKING': '如果上方連結無法使用，您可以複製此連結並貼到網址列',
  'EMAILS.EMAIL_VERIFICATION.IGNORE_IF_UNEXPECTED':
    '如果您未將此電子郵件加入您的 Voxnik 帳號，請忽略或刪除這封電子郵件。',
  'EMAILS.EMAIL_VERIFICATION.IGNORE_IF_UNEXPECTED_MODUS_REGISTER':
    '如果您未建立 Voxnik 帳號，請忽略或刪除這封電子郵件。',
  'EMAILS.NOTIFICATION.TAKE_ME_THERE': '前往查看',
  'EMAILS.NOTIFICATION.REMINDER': '提醒',
  'EMAILS.NEWSLETTER_CONFIRM.SUBJECT': '請確認您的電子郵件地址',
  'EMAILS.NEWSLETTER_CONFIRM.TEXT':
    '感謝您訂閱 Voxnik 電子報。若要確認您的電子郵件地址 {{ email }}，請點一下下方按鈕。',
  'EMAILS.NEWSLETTER_CONFIRM.CONFIRM': '是的，這是我的電子郵件地址',
  'EMAILS.NEWSLETTER_CONFIRM.EXPLANATION':
    '透過此確認，我們可以確保是您本人訂閱了電子報，且此電子郵件地址未遭第三方濫用。',
  'EMAILS.NEWSLETTER_CONFIRM.THANKS_FOR_SIGNING_UP': '歡迎，感謝您的訂閱！',
  'EMAILS.REGISTER_INVITE.SUBJECT': '{{ sender }} 邀請您加入 Voxnik',
  'EMAILS.REGISTER_INVITE.TEXT': '{{ sender }} 邀請您加入 Voxnik。點一下下方按鈕即可註冊：',
  'EMAILS.ORGANIZATION_PASSWORD_INVITE.SUBJECT': '{{ sender }} 邀請您加入 Voxnik',
  'EMAILS.ORGANIZATION_PASSWORD_INVITE.TEXT':
    '{{ sender }} 邀請您加入 Voxnik。點一下下方按鈕設定密碼，之後即可使用此電子郵件地址登入。',
  'EMAILS.ORGANIZATION_PASSWORD_INVITE.SET_PASSWORD': '設定密碼',
  'EMAILS.ORGANIZATION_SAML_INVITE.SUBJECT': '{{ sender }} 邀請您加入 Voxnik',
  'EMAILS.ORGANIZATION_SAML_INVITE.TEXT': '{{ sender }} 邀請您加入 Voxnik。點一下下方按鈕，即可使用單一登入來登入。',
  'EMAILS.ORGANIZATION_GOODBYE.SUBJECT': '您已從 {{ organization }} 中移除',
  'EMAILS.ORGANIZATION_GOODBYE.TEXT': '您已從 {{ organization }} 中移除。因此，您的 Voxnik 帳號已刪除。',
  'EMAILS.ORGANIZATION_ACQUISITION.SUBJECT': '您已獲邀加入 {{ organization }}',
  'EMAILS.ORGANIZATION_ACQUISITION.TEXT':
    '您已獲邀加入組織「{{ organization }}」。加入後，您的帳號及其所有資料都會轉移給此組織，此組織可以管理甚至刪除您的帳號。',
  'EMAILS.ORGANIZATION_ACQUISITION.LEARN_MORE_HTML':
    '若要瞭解詳情，或要在接受邀請之前將與 {{ organization }} 無關的資料從帳號中分離，請<a href="{{ documentationLink }}" target="_blank" clicktracking="off">點一下這裡</a>。',
  'EMAILS.ORGANIZATION_ACQUISITION.LEARN_MORE_TEXT':
    '若要瞭解詳情，或要在接受邀請之前將與 {{ organization }} 無關的資料從帳號中分離，請前往 {{ documentationLink }}',
  'EMAILS.ORGANIZATION_ACQUISITION.WARNING':
    '此邀請由 {{ name }} ({{ email }}) 寄出。如果您不認得此姓名或電子郵件地址，請勿繼續。',
  'EMAILS.ORGANIZATION_ACQUISITION.JOIN_ORGANIZATION': '加入 {{ organization }}',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.SUBJECT': '電子郵件遭拒 - 主旨：{{ subject }}',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.COULD_NOT_PROCESS': '我們無法處理您寄來的電子郵件。',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.REASON': '原因',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.EMAIL': '電子郵件',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.SEE_DOCUMENTATION':
    '如需詳細資訊，請參閱<a href="{{ documentationLink }}">說明文件</a>。',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.SEE_DOCUMENTATION_NO_HTML': '如需詳細資訊，請參閱說明文件：{{ documentationLink }}',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.DEFAULT_REASON': '從您的電子郵件建立項目時發生未預期的錯誤。',
  'EMAILS.GOODBYE.SUBJECT': '很遺憾您要離開！',
  'EMAILS.GOODBYE.SIGNATURE_TOP': '謝謝您',
  'EMAILS.GOODBYE.THANK_YOU': '感謝您成為 Voxnik 的一員。很遺憾您要離開，但我們瞭解 Voxnik 並不適合每個人。',
  'EMAILS.GOODBYE.WILLING_TO_SHARE':
    '如果您願意分享，我們很想瞭解您停止使用 Voxnik 的原因。直接回覆這封電子郵件即可與我聯絡。非常感謝您的寶貴意見。',
  'EMAILS.PASSWORD_CHANGED.SUBJECT': '您的密碼已變更',
  'EMAILS.PASSWORD_CHANGED.CHANGE_DETECTED': '我們想通知您，您的 Voxnik 密碼已變更。',
  'EMAILS.PASSWORD_CHANGED.HOW_TO_RECOVER':
    '如果這不是您本人的操作，您可以使用 <a href="{{ link }}">{{ link }}</a> 的表單重新取得存取權。',
  'EMAILS.PASSWORD_CHANGED.HOW_TO_RECOVER_NO_HTML':
    '如果這不是您本人的操作，您可以使用 {{ link }} 的表單重新取得存取權。',
  'EMAILS.PASSWORD_CHANGED.DO_NOT_REPLY':
    '請勿在回覆這封電子郵件時附上您的密碼。我們絕不會詢問您的密碼，也強烈建議您不要與任何人分享。',
  'EMAILS.TWO_FACTOR_DISABLED.SUBJECT': '雙重驗證已關閉',
  'EMAILS.TWO_FACTOR_DISABLED.TEXT':
    '我們的工作人員已停用您 Voxnik 帳號的雙重驗證，因此現在只需密碼即可登入。您可以在個人檔案中重新啟用。',
  'EMAILS.TWO_FACTOR_DISABLED.IF_UNEXPECTED': '如果您未提出此要求，請立即變更密碼並與我們聯絡。',
  'EMAILS.SIGNATURE.TOP': '祝好',
  'EMAILS.FOOTER.DO_NOT_REPLY': '這是自動產生的電子郵件，請勿回覆。',
  'EMAILS.FOOTER.CONNECT_WITH_US': '與我們保持聯繫',
  'EMAILS.FOOTER.LEGAL_NOTICE': '法律聲明',
  'EMAILS.FOOTER.PRIVACY_POLICY': '隱私權政策',
  'EMAILS.FOOTER.TERMS_OF_SERVICE': '服務條款',
  'SERVER.CONNECTED': '已連結。您可以關閉此視窗。',
  'SERVER.DEFAULT_TAG_NAME': '最愛',
  'SERVER.DEFAULT_FOLDER_NAME': '我的清單',
};
