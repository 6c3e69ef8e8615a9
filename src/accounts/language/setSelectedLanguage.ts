import { describeError } from '@/localization/describeError';
import { t } from '@/localization/t';
import { VoxnikLanguageService } from '@/localization/VoxnikLanguageService';
import type { LanguageRecord } from '@/shared/constants/languages';
import { AuthenticationService, ToastService } from '@/shell/services';

/**
 * A guest's choice takes effect at once. A user's is also saved: where its files cannot be had, it takes effect as
 * soon as they can.
 */
export async function setSelectedLanguage({ key }: LanguageRecord): Promise<void> {
  const session = AuthenticationService();
  try {
    if (session.isGuest()) return void (await VoxnikLanguageService.selectLanguage(key));
    await session.updateUserSettings({ language: key });
    // Done first, so that the notice is already in the new language.
    await VoxnikLanguageService.selectLanguage(key);
    ToastService().create({
      message: t('PROFILE.SETTINGS.LANGUAGE.SUCCESS'),
      showReloadButton: true,
      showLinkButton: true,
      linkText: t('PROFILE.SETTINGS.LANGUAGE.LATER'),
      uniqueKey: 'voxnik-profile-settings--language-change-success',
    });
  } catch (error) {
    ToastService().create({
      type: 'error',
      message: Object(error).description ? describeError(error) : t('PROFILE.SETTINGS.LANGUAGE.ERROR'),
      showOkayButton: true,
      uniqueKey: session.isGuest() ? undefined : 'voxnik-profile-settings--language-change-failed',
    });
  }
}
