import { globals } from '../globals';

/** The address of a file that is shipped with the client. */
export const getStaticPath = (path: string) => path.replace(/^\/*/, globals.isMobileApp ? '' : '/');
