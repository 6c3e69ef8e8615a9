import { rooms, type ServerMessage } from '@/shared/requests/socketMessages';
import { userOfToken } from '../accounts/sessions';
import { type Context, perServer } from '../core/Context';
import { hashOf } from '../core/secrets';
import { isRecord } from '../core/shapes';
import { presentMoment } from '../core/stamp';
import { lists } from '../lists/tables';
import { mayInList } from '../sharing/rights';

/** Sends one message to several connections, so that it is encoded once. */
export type Transport = (connectionIds: string[], message: ServerMessage) => void;

interface Connection {
  id: string;
  transport: Transport;
  token: string | null;
  userId: number | null;
  rooms: Set<string>;
}

export interface Delivery {
  rooms: string[];
  exceptConnectionId?: string;
  /** The same object for all who get the same; null for a reader who gets nothing. */
  messageFor(userId: number | null): ServerMessage | null;
}

/** A device names all its rooms at once when it connects: a few, and one to three for each list in use. */
const mostRoomsAtOnce = 5000;

const tooManyRooms: ServerMessage = {
  messagetype: 'error',
  data: { name: 'Limit reached', message: `A message names at most ${mostRoomsAtOnce} rooms.` },
};

/** The device's pages then ask who is signed in, are refused, and say so. */
const sessionEnded: ServerMessage = { messagetype: 'sync', modelName: 'installations' };

/** Knows who listens in which room. Nobody is in a room without the right to it, not even after losing that right. */
class Hub {
  readonly #connections = new Map<string, Connection>();
  readonly #listeners = new Map<string, Set<Connection>>();

  constructor(private readonly server: Context) {}

  connect(id: string, transport: Transport) {
    const connection: Connection = { id, transport, token: null, userId: null, rooms: new Set() };
    this.#connections.set(id, connection);
    return {
      receive: (message: unknown) => this.#receive(connection, message),
      close: () => {
        for (const room of connection.rooms) this.#leave(connection, room);
        this.#connections.delete(id);
      },
    };
  }

  /** Once per connection, in however many of the rooms it is. */
  deliver({ rooms: names, exceptConnectionId, messageFor }: Delivery): void {
    const listeners = new Set(names.flatMap(name => [...(this.#listeners.get(name) ?? [])]));
    const byUser = new Map<number | null, ServerMessage | null>();
    const batches = new Map<ServerMessage, Map<Transport, string[]>>();
    for (const { id, userId, transport } of listeners) {
      if (id === exceptConnectionId) continue;
      if (!byUser.has(userId)) byUser.set(userId, messageFor(userId));
      const message = byUser.get(userId);
      if (!message) continue;
      const batch = batches.get(message) ?? new Map<Transport, string[]>();
      batches.set(message, batch.set(transport, [...(batch.get(transport) ?? []), id]));
    }
    for (const [message, batch] of batches) {
      const sent = { ...message, moment: presentMoment(this.server) };
      for (const [transport, ids] of batch) transport(ids, sent);
    }
  }

  /**
   * After roles or sessions have changed. Devices whose session has ended hear of it, but not the browser from which the
   * change came (`tokenHash`): there a new session may be about to begin, as after a changed password.
   */
  checkRights(tokenHash?: string): void {
    for (const connection of this.#connections.values()) {
      const { id, token, userId, transport } = connection;
      this.#check(connection);
      if (userId && !connection.userId && hashOf(token!) !== tokenHash) transport([id], sessionEnded);
    }
  }

  #check(connection: Connection) {
    connection.userId = (connection.token && userOfToken(this.server, connection.token)?.id) || null;
    for (const room of connection.rooms) if (!this.#mayJoin(connection.userId, room)) this.#leave(connection, room);
  }

  /** Whatever is malformed or forbidden is skipped in silence: a refusal would be shown to the person as an error. */
  #receive(connection: Connection, message: unknown) {
    if (!isRecord(message) || message.messagetype !== 'rooms' || !Array.isArray(message.rooms)) return;
    if (message.rooms.length > mostRoomsAtOnce) return connection.transport([connection.id], tooManyRooms);
    const names = message.rooms.filter(name => typeof name === 'string');
    if (message.action === 'leave') for (const room of names) this.#leave(connection, room);
    if (message.action !== 'join') return;

    const token = typeof message.accessToken === 'string' ? message.accessToken : null;
    if (token !== connection.token) {
      connection.token = token;
      this.#check(connection);
      if (token && !connection.userId) connection.transport([connection.id], sessionEnded);
    }
    for (const room of names) {
      if (!this.#mayJoin(connection.userId, room)) continue;
      connection.rooms.add(room);
      this.#listeners.set(room, (this.#listeners.get(room) ?? new Set()).add(connection));
    }
  }

  #leave(connection: Connection, room: string) {
    connection.rooms.delete(room);
    const listeners = this.#listeners.get(room);
    listeners?.delete(connection);
    if (listeners?.size === 0) this.#listeners.delete(room);
  }

  #mayJoin(userId: number | null, room: string): boolean {
    const ownRooms = [rooms.user, rooms.userEntries, rooms.userActivities];
    if (userId !== null && ownRooms.some(roomOf => roomOf(userId) === room)) return true;
    const list = lists(this.server).find(room.split('_')[3] ?? '');
    if (!list) return false;
    if (room === rooms.listActivities(list.id)) return mayInList(this.server, userId, list, 'getListActivities');
    const isOfList = room === rooms.listEntries(list.id) || room === rooms.listElements(list.uuid);
    return isOfList && mayInList(this.server, userId, list, 'getListEntries', { orPublished: true });
  }
}

export const hub = perServer(server => new Hub(server));
