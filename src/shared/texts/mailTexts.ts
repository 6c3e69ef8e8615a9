/** Only the server needs these. */
export const mailTexts = {
  'EMAILS.GREET_USER': 'Hi {{ user }}',
  'EMAILS.GREET_UNKNOWN_USER': 'Hi there',
  'EMAILS.REGISTER_WELCOME.SUBJECT': 'Welcome to Voxnik To Do, {{ user }}!',
  'EMAILS.REGISTER_WELCOME.BODY':
    '<p><h1>Hello {{ user }},</h1></p><p>Welcome to Voxnik To Do!</p><p>Voxnik To Do is a simple task manager that helps you organize your tasks, shopping lists, meetings and more. Share lists with your team, family and friends, and keep all your devices in sync, even when you work offline.</p><p>If you have any questions or feedback, we would love to hear from you.</p><p>All the best,<br/>The Voxnik Team</p>',
  'EMAILS.REGISTER_WELCOME.BODY_AS_TEXT':
    'Hello {{ user }},\n\nWelcome to Voxnik To Do!\n\nVoxnik To Do is a simple task manager that helps you organize your tasks, shopping lists, meetings and more. Share lists with your team, family and friends, and keep all your devices in sync, even when you work offline.\n\nIf you have any questions or feedback, we would love to hear from you.\n\nAll the best,\nThe Voxnik Team',
  'EMAILS.REGISTER_WELCOME.WHY_DID_YOU_GET_THIS_EMAIL':
    "You're receiving this email because you signed up for {{ appName }}.",
  'EMAILS.PASSWORD_RESET.SUBJECT': 'Voxnik Password Reset - {{ user }}',
  'EMAILS.PASSWORD_RESET.HOW_TO_RESET_IN_HTML_VERSION':
    'You can reset your password by clicking the button below. If you did not request a password reset, please ignore this email.',
  'EMAILS.PASSWORD_RESET.HOW_TO_RESET_IN_TEXT_VERSION':
    'You can reset your password by clicking the link below. If you did not request a password reset, please ignore this email.',
  'EMAILS.PASSWORD_RESET.RESET_PASSWORD_BUTTON': 'Reset Password',
  'EMAILS.EMAIL_VERIFICATION.SUBJECT': 'Voxnik Email Confirmation - {{ user }}',
  'EMAILS.EMAIL_VERIFICATION.SUBJECT_MODUS_REGISTER': 'Voxnik Registration Confirmation - {{ user }}',
  'EMAILS.EMAIL_VERIFICATION.WHY_CONFIRM':
    'We just need to make sure this is your email address before we add it to your Voxnik account.',
  'EMAILS.EMAIL_VERIFICATION.WHY_CONFIRM_MODUS_REGISTER':
    'We just need to make sure this is your email address before we activate your Voxnik account.',
  'EMAILS.EMAIL_VERIFICATION.HOW_TO_CONFIRM_IN_HTML_VERSION': 'Click the button below to confirm',
  'EMAILS.EMAIL_VERIFICATION.HOW_TO_CONFIRM_IN_TEXT_VERSION': 'Click the link below to confirm',
  'EMAILS.EMAIL_VERIFICATION.CONFIRM_BUTTON': 'Confirm Address',
  'EMAILS.EMAIL_VERIFICATION.CLICK_LINK_IF_BUTTON_IS_NOT_WORKING':
    'If the link above didn’t work, you can copy and paste this link into your address bar',
  'EMAILS.EMAIL_VERIFICATION.IGNORE_IF_UNEXPECTED':
    'If you didn’t add this email to your Voxnik account, please just ignore or delete this email.',
  'EMAILS.EMAIL_VERIFICATION.IGNORE_IF_UNEXPECTED_MODUS_REGISTER':
    'If you didn’t create a Voxnik account, please just ignore or delete this email.',
  'EMAILS.NOTIFICATION.TAKE_ME_THERE': 'Take me there',
  'EMAILS.NOTIFICATION.REMINDER': 'Reminder',
  'EMAILS.NEWSLETTER_CONFIRM.SUBJECT': 'Please confirm your email address',
  'EMAILS.NEWSLETTER_CONFIRM.TEXT':
    'Thank you for signing up for the Voxnik newsletter. To confirm your email address {{ email }}, please click the button below.',
  'EMAILS.NEWSLETTER_CONFIRM.CONFIRM': 'Yes, this is my email address',
  'EMAILS.NEWSLETTER_CONFIRM.EXPLANATION':
    'With this confirmation we ensure that you personally signed up to receive our newsletter and that this email address has not been misused by a third party.',
  'EMAILS.NEWSLETTER_CONFIRM.THANKS_FOR_SIGNING_UP': 'Welcome, and thanks for signing up!',
  'EMAILS.REGISTER_INVITE.SUBJECT': '{{ sender }} invited you to join Voxnik',
  'EMAILS.REGISTER_INVITE.TEXT':
    'You have been invited by {{ sender }} to join Voxnik. Click the button below to register:',
  'EMAILS.ORGANIZATION_PASSWORD_INVITE.SUBJECT': '{{ sender }} invited you to join Voxnik',
  'EMAILS.ORGANIZATION_PASSWORD_INVITE.TEXT':
    'You have been invited by {{ sender }} to join Voxnik. Click the button below to set a password, then you can login using this email address.',
  'EMAILS.ORGANIZATION_PASSWORD_INVITE.SET_PASSWORD': 'Set password',
  'EMAILS.ORGANIZATION_SAML_INVITE.SUBJECT': '{{ sender }} invited you to join Voxnik',
  'EMAILS.ORGANIZATION_SAML_INVITE.TEXT':
    'You have been invited by {{ sender }} to join Voxnik. Click the button below to login using single sign on.',
  'EMAILS.ORGANIZATION_GOODBYE.SUBJECT': 'You have been removed from {{ organization }}',
  'EMAILS.ORGANIZATION_GOODBYE.TEXT':
    'You have been removed from {{ organization }}. Because of this, your Voxnik account has been deleted.',
  'EMAILS.ORGANIZATION_ACQUISITION.SUBJECT': 'You have been invited to {{ organization }}',
  'EMAILS.ORGANIZATION_ACQUISITION.TEXT':
    'You have been invited to join the organization "{{ organization }}". Joining transfers your account and all of its data to this organization, which can then manage your account and even delete it.',
  'EMAILS.ORGANIZATION_ACQUISITION.LEARN_MORE_HTML':
    'To learn more, or to separate data unrelated to {{ organization }} from your account before you accept the invitation, <a href="{{ documentationLink }}" target="_blank" clicktracking="off">click here</a>.',
  'EMAILS.ORGANIZATION_ACQUISITION.LEARN_MORE_TEXT':
    'To learn more, or to separate data unrelated to {{ organization }} from your account before you accept the invitation, visit {{ documentationLink }}',
  'EMAILS.ORGANIZATION_ACQUISITION.WARNING':
    "This invitation was sent by {{ name }} ({{ email }}). Do not proceed if you don't recognize this name or email address.",
  'EMAILS.ORGANIZATION_ACQUISITION.JOIN_ORGANIZATION': 'Join {{ organization }}',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.SUBJECT': 'Email rejected - Subject: {{ subject }}',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.COULD_NOT_PROCESS': 'We could not process the email you sent to us.',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.REASON': 'Reason',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.EMAIL': 'Email',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.SEE_DOCUMENTATION':
    'Please see the <a href="{{ documentationLink }}">documentation</a> for more information.',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.SEE_DOCUMENTATION_NO_HTML':
    'Please see the documentation at {{ documentationLink }} for more information.',
  'EMAILS.EMAIL_TO_COLLECTION_ERROR.DEFAULT_REASON':
    'An unexpected error occurred when creating an item from your email.',
  'EMAILS.GOODBYE.SUBJECT': "We're sad to see you go!",
  'EMAILS.GOODBYE.SIGNATURE_TOP': 'Thank you',
  'EMAILS.GOODBYE.THANK_YOU':
    "Thank you for being a part of Voxnik. We're sorry to see you go, but we understand that Voxnik isn't for everyone.",
  'EMAILS.GOODBYE.WILLING_TO_SHARE':
    "If you'd be willing to share, we'd love to learn a little about why you decided to stop using Voxnik. Just reply to this email to contact me directly. I'd be grateful to read your feedback.",
  'EMAILS.PASSWORD_CHANGED.SUBJECT': 'Your password has changed',
  'EMAILS.PASSWORD_CHANGED.CHANGE_DETECTED': 'We wanted to let you know that your Voxnik password has changed.',
  'EMAILS.PASSWORD_CHANGED.HOW_TO_RECOVER':
    'If you did not perform this action, you can recover access by using the form at <a href="{{ link }}">{{ link }}</a>.',
  'EMAILS.PASSWORD_CHANGED.HOW_TO_RECOVER_NO_HTML':
    'If you did not perform this action, you can recover access by using the form at {{ link }}.',
  'EMAILS.PASSWORD_CHANGED.DO_NOT_REPLY':
    'Please do not reply to this email with your password. We will never ask for your password, and we strongly discourage you from sharing it with anyone.',
  'EMAILS.TWO_FACTOR_DISABLED.SUBJECT': 'Two factor authentication is off',
  'EMAILS.TWO_FACTOR_DISABLED.TEXT':
    'Our staff has disabled two factor authentication for your Voxnik account, so your password alone lets you in. You can enable it again in your profile.',
  'EMAILS.TWO_FACTOR_DISABLED.IF_UNEXPECTED':
    'If you did not ask for this, please change your password now and contact us.',
  'EMAILS.SIGNATURE.TOP': 'Cheers',
  'EMAILS.FOOTER.DO_NOT_REPLY': 'This is an automatically generated email. Please do not reply.',
  'EMAILS.FOOTER.CONNECT_WITH_US': 'Connect with us',
  'EMAILS.FOOTER.LEGAL_NOTICE': 'Legal Notice',
  'EMAILS.FOOTER.PRIVACY_POLICY': 'Privacy Policy',
  'EMAILS.FOOTER.TERMS_OF_SERVICE': 'Terms of Service',
  'SERVER.CONNECTED': 'Connected. You can close this window.',
  'SERVER.DEFAULT_TAG_NAME': 'Favorite',
  'SERVER.DEFAULT_FOLDER_NAME': 'My Lists',
};
