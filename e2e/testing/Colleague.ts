import { performance } from 'node:perf_hooks';
import type { Page } from 'playwright-core';
import { isError } from '@/shared/constants/errorCodes';
import type { Entry } from '@/shared/records/entry';
import type { seededRandom } from '@/shared/testing/seededRandom';
import type { TestPerson, TestServer } from '../../server/testing/startTestServer';
import type { Shop } from './createShop';
import type { Sight } from './watchSight';

type Kind = 'add' | 'rename' | 'move' | 'archive';

interface Deed {
  kind: Kind;
  uuid: string;
  /** Whether the entry leaves the other person's screen. */
  hides: boolean;
  begun: number;
  /** When the other person's page had heard of it. */
  ended: number;
}

interface Input {
  server: TestServer;
  account: TestPerson;
  shop: Shop;
  /** The other person's. */
  page: Page;
  note(text: string): void;
}

/** Somebody who changes the same list through the server, at any moment. */
export class Colleague {
  #deeds: Deed[] = [];
  #count = 0;
  #underWay: Promise<unknown>[] = [];

  constructor(private readonly input: Input) {}

  /** Mostly with an entry near the one that the other person has selected. `isSpared` names those to leave as they are. */
  async act(random: ReturnType<typeof seededRandom>, { rows, selected }: Sight, isSpared: (uuid: string) => boolean) {
    const { account, shop, note } = this.input;
    const { keys, screen, at } = shop;
    const place = rows.findIndex(({ uuid }) => uuid === selected);
    const near = random.below(3) && place >= 0 ? rows.slice(Math.max(0, place - 1), place + 3) : rows;
    const row = random.pick(near);
    const wanted: Kind = random.pick(['add', 'add', 'rename', 'rename', 'move', 'archive']);
    const kind = row && !(wanted === 'rename' && isSpared(row.uuid)) ? wanted : 'add';
    const name = `b${++this.#count}${random.below(4) ? 'z' : 'x'}`;
    const entry = { ...shop.entry(name, 9), sortOrder: random.pick(['highest', 'lowest']) };
    const uuid = kind === 'add' ? entry.uuid : row!.uuid;
    const that = { params: { ...at.params, entryAllId: uuid } };

    const deeds = {
      add: () => {
        note(`    Bob adds ${name} as the ${entry.sortOrder}`);
        return account.call('POST lists/:listAllId/entries', { ...at, body: entry });
      },
      rename: async () => {
        note(`    Bob renames "${row!.text}" to ${name}`);
        const known = await account.call('GET lists/:listAllId/entries/:entryAllId', that);
        if (shop.isTitled(known.displayString)) return known;
        const body = { [keys.title]: name, mergeBase: { displayString: known.displayString } };
        return account.call('PUT lists/:listAllId/entries/:entryAllId', { ...that, body });
      },
      move: () => {
        note(`    Bob moves "${row!.text}" ${screen === 'board' ? 'to Done' : 'to the top'}`);
        if (screen !== 'board')
          return account.call('PUT lists/:listAllId/entries/:entryAllId/reorder', {
            ...that,
            body: { beforeAnchorUuid: null },
          });
        return account.call('PUT lists/:listAllId/entries/:entryAllId', {
          ...that,
          body: { [keys.stage]: [shop.done] },
        });
      },
      archive: () => {
        note(`    Bob archives "${row!.text}"`);
        return account.call('DELETE lists/:listAllId/entries/:entryAllId', that);
      },
    };
    const hides = kind === 'archive' || (kind === 'rename' && name.endsWith('x') && screen !== 'table');
    const deed = { kind, uuid, hides, begun: performance.now(), ended: Infinity };
    this.#deeds.push(deed);
    const done = deeds[kind]()
      .then(entry => this.#arrive(deed, entry))
      // A row that has only just begun is not there for others.
      .catch(error => {
        if (!isError(error, 'NOT_FOUND')) throw error;
        this.#deeds = this.#deeds.filter(each => each !== deed);
      });
    this.#underWay.push(done);
    if (random.below(2)) await done;
  }

  async #arrive(deed: Deed, { uuid, updated_at }: Entry) {
    this.input.server.flushPushes();
    await this.input.page.waitForFunction(entry => sight.hasHeard(entry), { uuid, updated_at }, { polling: 10 });
    deed.ended = performance.now();
  }

  async arrived() {
    await Promise.all(this.#underWay);
    this.#underWay = [];
  }

  has = (kind: Kind, uuid: string) => this.#deeds.some(deed => deed.kind === kind && deed.uuid === uuid);

  #deedsOn = (uuid: string, since: number, until = Infinity) =>
    this.#deeds.filter(deed => deed.uuid === uuid && deed.begun <= until && deed.ended >= since);

  hasActed = (since: number) => this.#deeds.some(({ ended }) => ended >= since);
  /** Whether the entry may have come to another place since then. */
  touched = (uuid: string, since: number) => this.#deedsOn(uuid, since).some(({ hides }) => !hides);
  /** Whether it may have left the other person's screen. */
  tookAway = (uuid: string, since: number, until?: number) =>
    this.#deedsOn(uuid, since, until).some(({ hides }) => hides);
}
