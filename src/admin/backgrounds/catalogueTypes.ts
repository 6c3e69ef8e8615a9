import { t } from '@/localization/t';
import { backgroundTypes } from '@/shared/constants/backgrounds';

const names = ['ADMIN_COLOR', 'ADMIN_IMAGE', 'ADMIN_TEXTURE', 'ADMIN_THEMES'] as const;

/** In the order in which people are offered them. */
export const catalogueTypes = (): { id: number; title: string }[] =>
  names.map(name => ({ id: backgroundTypes[name], title: t(`BACKGROUNDS.TYPES.${name}`) }));
