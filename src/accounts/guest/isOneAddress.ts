import { isValidEmail } from '@/shared/text/isValidEmail';

export const isOneAddress = (text: string): boolean => /^[^\s@]+@[^\s@]+$/.test(text) && isValidEmail(text);
