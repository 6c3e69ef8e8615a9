import { serverSetup$ } from '@/platform/serverSetup';
import { globals } from '@/shell/globals';

/** As the server names itself to others, by whatever name this page was reached. */
export const serverAddress = (): string => serverSetup$.getValue().publicUrl ?? new URL(globals.serverUrl).origin;
