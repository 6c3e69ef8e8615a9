import { sample } from 'es-toolkit';
import { categoryColors } from '@/shared/constants/categoryColors';

/** One of those that the palette offers, so that it can be chosen again. */
export const randomTagColor = () => sample(categoryColors.filter(color => !color.showOnlyInExtendedPicker)).colorHex;
