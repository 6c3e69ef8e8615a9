import { serverSetup$ } from '@/platform/serverSetup';
import { globals } from '@/shell/globals';

/** The server's public address, even when this page was opened under another one. */
export const serverAddress = (): string => serverSetup$.getValue().publicUrl ?? new URL(globals.serverUrl).origin;
