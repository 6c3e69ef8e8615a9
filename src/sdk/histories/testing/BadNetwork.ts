import type { seededRandom } from '@/shared/testing/seededRandom';
import type { TestServer } from '../../../../server/testing/startTestServer';
import type { HostEnvironment } from '../../core/HostEnvironment';
import type { Device } from '../../testing/Device';
import { settle } from '../../testing/ManualClock';
import { deviceOf, socketOf } from '../../testing/startHost';

export type Chance = ReturnType<typeof seededRandom>;

const FATES = [...Array<'arrives'>(6).fill('arrives'), 'is lost', 'is cut', 'is repeated'] as const;

/**
 * Holds back every request, answer, push and storage step of its devices, and lets chance decide which goes on next
 * and whether it gets there.
 */
export class BadNetwork {
  /** Nothing is lost, repeated or overtaken while this is false. */
  isBad = false;
  /** Sees every request that the server has answered with success. */
  onAccepted: (request: RequestInit) => void = () => {};
  readonly #held: (() => unknown)[] = [];
  readonly #lateCopies: (() => unknown)[] = [];
  #cuts = 0;

  constructor(
    private readonly server: TestServer,
    public random: Chance,
  ) {}

  connect(surroundings: Partial<HostEnvironment>): Device {
    const { server } = this;
    const device = deviceOf(server, {
      ...surroundings,
      fetch: (url, init) => this.#fetch(url, { ...init, signal: undefined }),
      openSocket: (url, listener) =>
        socketOf(server)(url, {
          ...listener,
          onMessage: message => {
            const isUnderWay = this.#send();
            this.#held.push(
              () => !isUnderWay() || (this.isBad && !this.random.below(4)) || listener.onMessage(message),
            );
          },
        }),
    });
    device.beforeCommit = () =>
      this.isBad && !this.random.below(4) && new Promise<void>(resolve => this.#held.push(resolve));
    return device;
  }

  /** Lets one held thing go on, mostly an old one. False if there was none. */
  async proceed(): Promise<boolean> {
    this.server.flushPushes();
    const index = this.isBad ? this.random.below(Math.min(this.#held.length, 8)) : 0;
    const [next] = this.#held.splice(index, 1);
    await next?.();
    await settle();
    return next !== undefined;
  }

  async deliverLateCopy(): Promise<boolean> {
    const [copy] = this.#lateCopies.splice(this.random.below(this.#lateCopies.length), 1);
    await copy?.();
    return copy !== undefined;
  }

  /** The server is away for long, so nothing that is under way arrives any more. */
  cutAll(): void {
    this.#lateCopies.length = 0;
    this.#cuts++;
  }

  /** Tells whether what is sent now is still under way. */
  #send(): () => boolean {
    const cuts = this.#cuts;
    return () => cuts === this.#cuts;
  }

  #fetch(url: string, request: RequestInit): Promise<Response> {
    const isUnderWay = this.#send();
    const deliver = async () => {
      const response = await this.server.fetch(url, request);
      if (response.ok) this.onAccepted(request);
      return response;
    };
    return new Promise((resolve, reject) => {
      const fail = () => reject(new TypeError('Failed to fetch'));
      this.#held.push(async () => {
        if (!isUnderWay()) return fail();
        const fate = this.isBad ? this.random.pick(FATES) : 'arrives';
        if (fate === 'is repeated' || (fate === 'is lost' && this.random.below(2))) this.#lateCopies.push(deliver);
        const response = fate !== 'is lost' && (await deliver());
        if (response && fate !== 'is cut') this.#held.push(() => (isUnderWay() ? resolve(response) : fail()));
        else fail();
      });
    });
  }
}
