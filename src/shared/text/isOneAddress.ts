import { isValidEmail } from './isValidEmail';

export const isOneAddress = (text: string): boolean => /^[^\s@]+@[^\s@]+$/.test(text) && isValidEmail(text);
