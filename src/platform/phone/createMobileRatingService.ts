import type { PhoneShell } from './PhoneShell';

export function createMobileRatingService({ rating }: Partial<PhoneShell>) {
  return {
    isSupported: () => !!rating,
    /** In the app where the system can ask there, else in the store. */
    async openRatings(): Promise<unknown> {
      if (!rating) throw new Error('Review plugin is not installed.');
      return (await rating.isInAppRatingSupported()) ? rating.rateInApp() : rating.openStore();
    },
  };
}

export type MobileRatingService = ReturnType<typeof createMobileRatingService>;
