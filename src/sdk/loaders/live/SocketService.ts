import { ChangeCallbackMixin } from '@/shared/ChangeCallbackMixin';
import type { RoomRequest, ServerMessage } from '@/shared/requests/socketMessages';
import type { Engine } from '../../core/engine/Engine';
import type { ConnectionChecker } from '../../core/HostContext';
import type { HostEnvironment, SocketTransport } from '../../core/HostEnvironment';

/** The screens are not told of a shorter one. */
const LONG_OUTAGE = 30_000;
/** Not every server confirms a join. */
const CONFIRMATION_TIME_LIMIT = 2000;

export interface Joining {
  rooms: string[];
  /** The connection is new: whatever was pushed before it is lost. */
  isOpening: boolean;
  /** Since when, by the device's clock, the rooms have not been heard. */
  since: number;
}

/** The host's one real-time connection and its rooms, which outlive every connection. */
export class SocketService {
  #transport: SocketTransport | undefined;
  #phase: 'closed' | 'opening' | 'open' = 'closed';
  #closedAt: number | undefined;
  #outage: { cancelReport(): void; isReported: boolean } | undefined;
  /** The token under which the connection is in its rooms. */
  #token: string | null = null;
  readonly #requestCounts = new Map<string, number>();
  /** The last wish of this turn for each room. */
  readonly #unsent = new Map<string, RoomRequest['action']>();
  readonly #messages = ChangeCallbackMixin<ServerMessage>();
  readonly #joinings = ChangeCallbackMixin<Joining>();

  readonly onMessage = this.#messages.onChange;
  /** Called once the server pushes what happens in the rooms. */
  readonly onJoined = this.#joinings.onChange;

  constructor(
    private readonly environment: HostEnvironment,
    private readonly host: Pick<Engine, 'serverData' | 'onChange' | 'emit'>,
    private readonly connection: ConnectionChecker,
  ) {}

  /** Opens the connection and keeps it open. The stored token must have been read. */
  startup(): void {
    let wasOnline = this.connection.isOnline();
    this.connection.onConnectionChanged(({ onLine }) => {
      // After an outage the transport may wait for minutes before it tries again, so this does not wait for it.
      const hasReturned = onLine && !wasOnline;
      // When probes begin to fail, the open connection may be dead too, and is opened anew. Only once: each opening
      // leads to a probe, and probes may go on failing while the socket gets through.
      const isInDoubt = wasOnline && !onLine;
      wasOnline = onLine;
      if ({ closed: onLine, opening: hasReturned, open: isInDoubt }[this.#phase]) this.reconnect();
    });
    // A change of token opens a new connection, so that no push for the former user can still arrive.
    this.host.onChange(() => {
      if (this.#phase === 'open' && this.#token !== this.host.serverData.accessToken.get()) this.reconnect();
    });
    this.reconnect();
  }

  reconnect(): void {
    this.close();
    this.#phase = 'opening';
    const { serverUrl, appType } = this.environment.build;
    this.#transport = this.environment.openSocket(`${serverUrl}/?appType=${encodeURIComponent(appType)}`, {
      onOpen: () => this.#markOpen(),
      onClose: () => this.#markClosed(),
      onMessage: message => this.#receive(message),
    });
  }

  /** Until the next probe finds the server. */
  close(): void {
    this.#transport?.close();
    this.#transport = undefined;
    this.#markClosed();
  }

  /** The connection's id while it is open. */
  getSparkId(): string | undefined {
    return this.#phase === 'open' ? this.#transport?.id : undefined;
  }

  requestRoomByName(name: string): void {
    const count = this.#requestCounts.get(name) ?? 0;
    this.#requestCounts.set(name, count + 1);
    if (count === 0) this.#sendSoon(name, 'join');
  }

  releaseRoomByName(name: string): void {
    const count = this.#requestCounts.get(name) ?? 0;
    if (count > 1) return void this.#requestCounts.set(name, count - 1);
    this.#requestCounts.delete(name);
    this.#sendSoon(name, 'leave');
  }

  /** Requested and not released, whether or not the connection is open. */
  isRoomActive(name: string): boolean {
    return this.#requestCounts.has(name);
  }

  #markOpen(): void {
    this.#phase = 'open';
    this.#token = this.host.serverData.accessToken.get();
    this.#unsent.clear();
    this.#join({ rooms: [...this.#requestCounts.keys()], isOpening: true, since: this.#closedAt! });
    this.#outage?.cancelReport();
    if (this.#outage?.isReported) this.host.emit({ name: 'reconnectSucceeded' });
    this.#outage = undefined;
  }

  #markClosed(): void {
    if (this.#phase === 'open' || this.#closedAt === undefined) this.#closedAt = this.environment.clock.now();
    if (this.#phase === 'open') {
      const cancelReport = this.environment.clock.after(LONG_OUTAGE, () => {
        outage.isReported = true;
        this.host.emit({ name: 'reconnectFailed' });
      });
      const outage = (this.#outage = { cancelReport, isReported: false as boolean });
    }
    this.#phase = 'closed';
  }

  #receive(message: unknown): void {
    if (typeof message === 'object' && message !== null && 'messagetype' in message) {
      this.#messages.triggerChange(message as ServerMessage);
    } else console.error('SocketService :: Socket message was malformed and could not be read!', message);
  }

  #sendSoon(name: string, action: RoomRequest['action']): void {
    if (!this.#unsent.size) this.environment.clock.after(0, () => this.#sendWishes());
    this.#unsent.set(name, action);
  }

  #sendWishes(): void {
    const wishing = (action: RoomRequest['action']) =>
      [...this.#unsent.keys()].filter(name => this.#unsent.get(name) === action);
    const [toJoin, toLeave] = [wishing('join'), wishing('leave')];
    this.#unsent.clear();
    if (this.#phase !== 'open') return;
    if (toJoin.length) this.#join({ rooms: toJoin, isOpening: false, since: this.environment.clock.now() });
    if (toLeave.length) this.#send('leave', toLeave);
  }

  #join(joining: Joining): void {
    if (!joining.rooms.length) return void this.#joinings.triggerChange(joining);
    const report = () => this.#joinings.triggerChange(joining);
    const cancelTimer = this.environment.clock.after(CONFIRMATION_TIME_LIMIT, report);
    // A late confirmation is reported again, because nothing was heard from the rooms until then.
    this.#send('join', joining.rooms, () => {
      cancelTimer();
      report();
    });
  }

  #send(action: RoomRequest['action'], rooms: string[], onConfirmed?: () => void): void {
    this.#transport?.send({ messagetype: 'rooms', action, rooms, accessToken: this.#token }, onConfirmed);
  }
}
