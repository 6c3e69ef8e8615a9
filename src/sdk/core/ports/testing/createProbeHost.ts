import { newUuid } from '@/shared/uuid';
import type { BuildConstants } from '../../protocol/BuildConstants';
import { scriptedHost } from './scriptedHost';

/** A host that tells where it runs and what it remembers, and that can be made to hang and to die. */
export function createProbeHost(buildConstants: BuildConstants) {
  const state = { id: newUuid(), scope: self.constructor.name, buildConstants, language: '', rooms: [] as string[] };
  const { host, emit } = scriptedHost({
    commands: {
      getSyncStatus: () => state,
      setLanguage: (language: string) => (state.language = language),
      requestSocketRoom: (room: string) => void state.rooms.push(room),
      releaseSocketRoom: (room: string) => void state.rooms.splice(state.rooms.indexOf(room), 1),
      reconnect: () => void emit({ name: 'reconnectSucceeded' }),
      checkConnection: () => new Promise(() => {}),
      disconnect: () => new Promise(() => self.close()),
    },
  });
  return host;
}
