/*
 * Provides the Korean subjects, bodies, button labels and footers of the mails the service sends:
 * welcome, password reset, address verification, invitations, organization changes, rejected
 * incoming mail, security notices and farewell. A mail is put together from several keys that
 * share a prefix, with common pieces such as the greeting, signature and footer kept under their
 * own keys. The last three keys, under SERVER, are not mail texts but a connection message and the
 * default names for a tag and a folder. The English table is imported for its type alone, which
 * this table is checked against.
 */
import type { Translated } from '../Translation';
import type { mailTexts as english } from '../mailTexts';

/**
 * Several texts exist twice, once for HTML mail and once for plain text, and both must change
 * together. The welcome body uses `<p>` and `<br/>` in one and `\n` in the other; the reset and
 * verification hints speak of a button (버튼) in HTML and a link (링크) in text. Keys ending in
 * MODUS_REGISTER are the sign-up wording, the ones without it cover adding an address to an
 * existing account. In HOW_TO_RECOVER `{{ link }}` stands both in `href` and as the visible text,
 * so both places need it. Tags and attributes, including `clicktracking="off"`, are markup and
 * must survive translation unchanged.
 */
export const mailTexts: Translated<typeof english> = {
  'EMAILS.GREET_USER': '{{ user }}님, 안녕하세요',
  'EMAILS.GREET_UNKNOWN_USER': '안녕하세요',
  'EMAILS.REGISTER_WELCOME.SUBJECT': '{{ user }}님, Voxnik To Do에 오신 것을 환영합니다!',
  'EMAILS.REGISTER_WELCOME.BODY':
    '<p><h1>{{ user }}님, 안녕하세요.</h1></p><p>Voxnik To Do에 오신 것을 환영합니다!</p><p>Voxnik To Do는 할 일, 장보기 목록, 회의 등을 정리하도록 도와주는 간단한 할 일 관리 앱입니다. 팀, 가족, 친구와 목록을 공유하고, 오프라인에서 작업할 때도 모든 기기를 같은 상태로 유지하세요.</p><p>궁금한 점이나 의견이 있으시면 언제든지 알려주세요.</p><p>감사합니다.<br/>Voxnik 팀</p>',
  'EMAILS.REGISTER_WELCOME.BODY_AS_TEXT':
    '{{ user }}님, 안녕하세요.\n\nVoxnik To Do에 오신 것을 환영합니다!\n\nVoxnik To Do는 할 일, 장보기 목록, 회의 등을 정리하도록 도와주는 간단한 할 일 관리 앱입니다. 팀, 가족, 친구와 목록을 공유하고, 오프라인에서 작업할 때도 모든 기기를 같은 상태로 유지하세요.\n\n궁금한 점이나 의견이 있으시면 언제든지 알려주세요.\n\n감사합니다.\nVoxnik 팀',
  'EMAILS.REGISTER_WELCOME.WHY_DID_YOU_GET_THIS_EMAIL': '{{ appName }}에 가입하셨기 때문에 이 이메일을 보내드립니다.',
  'EMAILS.PASSWORD_RESET.SUBJECT': 'Voxnik 비밀번호 재설정 - {{ user }}',
  'EMAILS.PASSWORD_RESET.HOW_TO_RESET_IN_HTML_VERSION':
    '아래 버튼을 클릭하면 비밀번호를 재설정할 수 있습니다. 비밀번호 재설정을 요청하지 않으셨다면 이 이메일을 무시해주세요.',
  'EMAILS.PASSWORD_RESET.HOW_TO_RESET_IN_TEXT_VERSION':
    '아래 링크를 클릭하면 비밀번호를 재설정할 수 있습니다. 비밀번호 재설정을 요청하지 않으셨다면 이 이메일을 무시해주세요.',
  'EMAILS.PASSWORD_RESET.RESET_PASSWORD_BUTTON': '비밀번호 재설정',
  'EMAILS.EMAIL_VERIFICATION.SUBJECT': 'Voxnik 이메일 확인 - {{ user }}',
  'EMAILS.EMAIL_VERIFICATION.SUBJECT_MODUS_REGISTER': 'Voxnik 회원가입 확인 - {{ user }}',
  'EMAILS.EMAIL_VERIFICATION.WHY_CONFIRM':
    '이 이메일 주소를 Voxnik 계정에 추가하기 전에 본인의 주소인지 확인하려고 합니다.',
  'EMAILS.EMAIL_VERIFICATION.WHY_CONFIRM_MODUS_REGISTER':
    'Voxnik 계정을 활성화하기 전에 본인의 이메일 주소인지 확인하려고 합니다.',
  'EMAILS.EMAIL_VERIFICATION.HOW_TO_CONFIRM_IN_HTML_VERSION': '아래 버튼을 클릭하여 확인해주세요',
  'EMAILS.EMAIL_VERIFICATION.HOW_TO_CONFIRM_IN_TEXT_VERSION': '아래 링크를 클릭하여 확인해주세요',
  'EMAILS.EMAIL_VERIFICATION.CONFIRM_BUTTON': '주소 확인',
  'EMAILS.EMAIL_VERIFICATION.CLICK_LINK_IF_BUTTON_IS_NOT_WORKING':
    '위 링크가 작동하지 않으면 다음 링크를 복사하여 주소창에 붙여넣어주세요',
  'EMAILS.EMAIL_VERIFICATION.IGNORE_IF_UNEXPECTED':
    '이 이메일을 Voxnik 계정에 추가하지 않으셨다면 이 메일을 무시하거나 삭제해주세요.',
  'EMAILS.EMAIL_VERIFICATION.IGNORE_IF_UNEXPECTED_MODUS_REGISTER':
    'Voxnik 계정을 만들지 않으셨다면 이 메일을 무시하거나 삭제해주세요.',
  'EMAILS.NOTIFICATION.TAKE_ME_THERE': '바로 가기',
  'EMAILS.NOTIFICATION.REMINDER': '미리 알림',
  'EMAILS.NEWSLETTER_CONFIRM.SUBJECT': '이메일 주소를 확인해주세요',
  'EMAILS.NEWSLETTER_CONFIRM.TEXT':
    'Voxnik 뉴스레터를 신청해주셔서 감사합니다. 이메일 주소({{ email }})를 확인하려면 아래 버튼을 클릭해주세요.',
  'EMAILS.NEWSLETTER_CONFIRM.CONFIRM': '네, 제 이메일 주소입니다',
  'EMAILS.NEWSLETTER_CONFIRM.EXPLANATION':
    '이 확인 절차를 통해 본인이 직접 뉴스레터를 신청했으며 다른 사람이 이메일 주소를 도용하지 않았음을 확인합니다.',
  'EMAILS.NEWSLETTER_CONFIRM.THANKS_FOR_SIGNING_UP': '신청해주셔서 감사합니다. 환영합니다!',
  'EMAILS.REGISTER_INVITE.SUBJECT': '{{ sender }}님이 Voxnik에 초대하였습니다',
  'EMAILS.REGISTER_INVITE.TEXT': '{{ sender }}님이 Voxnik에 초대하였습니다. 가입하려면 아래 버튼을 클릭해주세요:',
  'EMAILS.ORGANIZATION_PASSWORD_INVITE.SUBJECT': '{{ sender }}님이 Voxnik에 초대하였습니다',
  'EMAILS.ORGANIZATION_PASSWORD_INVITE.TEXT':
    '{{ sender }}님이 Voxnik에 초대하였습니다. 아래 버튼을 클릭하여 비밀번호를 설정하면 이 이메일 주소로 로그인할 수 있습니다.',
  'EMAILS.ORGANIZATION_PASSWORD_INVITE.SET_PASSWORD': '비밀번호 설정',
  'EMAILS.ORGANIZATION_SAML_INVITE.SUBJECT': '{{ sender }}님이 Voxnik에 초대하였습니다',
  'EMAILS.ORGANIZATION_SAML_INVITE.TEXT':
    '{{ sender }}님이 Voxnik에 초대하였습니다. 아래 버튼을 클릭하여 싱글 사인온으로 로그인해주세요.',
  'EMAILS.ORGANIZATION_GOODBYE.SUBJECT': '{{ organization }}에서 제외되었습니다',
  'EMAILS.ORGANIZATION_GOODBYE.TEXT': '{{ organization }}에서 제외되었습니다. 이에 따라 Voxnik 계정이 삭제되었습니다.',
  'EMAILS.ORGANIZATION_ACQUISITION.SUBJECT': '{{ organization }}에 초대되었습니다',
  'EMAILS.ORGANIZATION_ACQUISITION.TEXT':
    '"{{ organization }}" 조직에 초대되었습니다. 가입하면 계정과 모든 데이터가 이 조직으로 이전되며, 조직에서 계정을 관리하고 삭제할 수도 있습니다.',
  'EMAILS.ORGANIZATION_ACQUISITION.LEARN_MORE_HTML':
    '자세히 알아보거나, 초대를 수락하기 전에 {{ organization }} 조직과 관련 없는 데이터를 계정에서 분리하려면 <a href="{{ documentationLink }}" target="_blank" clicktracking="off">여기를 클릭해주세요</a>.',
  'EMAILS.ORGANIZATION_ACQUISITION.LEARN_MORE_TEXT':
    '자세히 알아보거나, 초대를 수락하기 전에 {{ organization }} 조직과 관련 없는 데이터를 계정에서 분리하려면 다음 주소를 방문해주세요: {{ documentationLink }}',
  'EMAILS.ORGANIZATION_ACQUISITION.WARNING':
    '{{ name }}({{ email }})님이 보낸 초대입니다. 모르는 이름이나 이메일 주소라면 진행하지 마세요.',
  'EMAILS.ORGANIZATION_ACQUISITION.JOIN_ORGANIZATION': '{{ organization }} 가입',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.SUBJECT': '거부된 이메일 - 제목: {{ subject }}',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.COULD_NOT_PROCESS': '보내주신 이메일을 처리할 수 없습니다.',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.REASON': '이유',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.EMAIL': '이메일',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.SEE_DOCUMENTATION':
    '자세한 내용은 <a href="{{ documentationLink }}">문서</a>를 참고해주세요.',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.SEE_DOCUMENTATION_NO_HTML':
    '자세한 내용은 다음 문서를 참고해주세요: {{ documentationLink }}',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.DEFAULT_REASON': '이메일로 항목을 만들던 중 예기치 않은 오류가 발생하였습니다.',
  'EMAILS.GOODBYE.SUBJECT': '떠나신다니 아쉽습니다',
  'EMAILS.GOODBYE.SIGNATURE_TOP': '감사합니다',
  'EMAILS.GOODBYE.THANK_YOU':
    '그동안 Voxnik과 함께해주셔서 감사합니다. 떠나신다니 아쉽지만, Voxnik이 모든 분께 맞을 수는 없다는 것을 잘 알고 있습니다.',
  'EMAILS.GOODBYE.WILLING_TO_SHARE':
    '괜찮으시다면 Voxnik을 그만 사용하기로 하신 이유를 알려주세요. 이 이메일에 답장하시면 저에게 바로 전달됩니다. 소중한 의견 기다리겠습니다.',
  'EMAILS.PASSWORD_CHANGED.SUBJECT': '비밀번호가 변경되었습니다',
  'EMAILS.PASSWORD_CHANGED.CHANGE_DETECTED': 'Voxnik 비밀번호가 변경되어 알려드립니다.',
  'EMAILS.PASSWORD_CHANGED.HOW_TO_RECOVER':
    '직접 변경하지 않으셨다면 <a href="{{ link }}">{{ link }}</a>에서 계정을 되찾을 수 있습니다.',
  'EMAILS.PASSWORD_CHANGED.HOW_TO_RECOVER_NO_HTML':
    '직접 변경하지 않으셨다면 다음 주소에서 계정을 되찾을 수 있습니다: {{ link }}',
  'EMAILS.PASSWORD_CHANGED.DO_NOT_REPLY':
    '비밀번호를 적어 이 이메일에 답장하지 마세요. 저희는 절대로 비밀번호를 묻지 않으며, 누구에게도 비밀번호를 알려주지 않으시기를 당부드립니다.',
  'EMAILS.TWO_FACTOR_DISABLED.SUBJECT': '2단계 인증이 해제되었습니다',
  'EMAILS.TWO_FACTOR_DISABLED.TEXT':
    '담당 직원이 Voxnik 계정의 2단계 인증을 해제하여 이제 비밀번호만으로 로그인할 수 있습니다. 프로필에서 다시 켤 수 있습니다.',
  'EMAILS.TWO_FACTOR_DISABLED.IF_UNEXPECTED':
    '요청하신 적이 없다면 지금 바로 비밀번호를 변경하고 저희에게 문의해주세요.',
  'EMAILS.SIGNATURE.TOP': '감사합니다',
  'EMAILS.FOOTER.DO_NOT_REPLY': '자동으로 발송된 이메일입니다. 답장하지 마세요.',
  'EMAILS.FOOTER.CONNECT_WITH_US': '소셜 미디어',
  'EMAILS.FOOTER.LEGAL_NOTICE': '법적 고지',
  'EMAILS.FOOTER.PRIVACY_POLICY': '개인정보 처리방침',
  'EMAILS.FOOTER.TERMS_OF_SERVICE': '서비스 약관',
  'SERVER.CONNECTED': '연결되었습니다. 이 창을 닫아도 됩니다.',
  'SERVER.DEFAULT_TAG_NAME': '즐겨찾기',
  'SERVER.DEFAULT_FOLDER_NAME': '내 목록',
};
