import { createContext } from 'preact';

/** Inside a menu, a row that does something is spoken as an item of it. */
export const IsInMenu = createContext(false);
