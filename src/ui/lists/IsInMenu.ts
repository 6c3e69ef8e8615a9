import { createContext } from 'preact';

/** Tells rows that they are inside a menu, where screen readers must know them as menu items. */
export const IsInMenu = createContext(false);
