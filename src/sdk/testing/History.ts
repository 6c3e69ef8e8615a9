import { expect } from 'vitest';
import { isError } from '@/shared/constants/errorCodes';
import { elementCategoryIds } from '@/shared/constants/elementCategoryIds';
import { compareBySortOrder } from '@/shared/entries/entryOrder';
import { findByTag } from '@/shared/entries/getTaskData';
import type { Element } from '@/shared/records/element';
import { valueKey, type Entry } from '@/shared/records/entry';
import { rooms } from '@/shared/requests/socketMessages';
import { testUuid } from '@/shared/testing/records';
import { seededRandom } from '@/shared/testing/seededRandom';
import type { TestPerson, TestServer } from '../../../server/testing/startTestServer';
import { createHost } from '../core/createHost';
import type { ActionObject, DispatchRequest } from '../core/protocol/actions';
import { BadNetwork } from './BadNetwork';
import type { Device } from './Device';
import type { ManualClock } from './ManualClock';

interface Seat {
  person: TestPerson;
  device: Device;
  host: ReturnType<typeof createHost>;
  kill(): void;
}

function keysOf(elements: Element[]) {
  const tagged = (tag: string) => findByTag(elements, 'todos', tag)!;
  const outline = elements.find(element => element.elementcategory === elementCategoryIds.Subentries)!;
  return {
    title: valueKey(tagged('title'), 'text'),
    /** Holds the task's name, which stays with it through every move. */
    task: valueKey(tagged('notes'), 'text'),
    stage: valueKey(tagged('stage'), 'categories'),
    stages: tagged('stage').elementData.predefinedCategories!.map(label => label.id),
    children: valueKey(outline, 'references'),
  };
}

/** Two people work on two shared lists from three devices, one of them with two hosts, while everything goes wrong. */
export class History {
  /** What happened, for the report of a failure. */
  readonly log: string[] = [];
  readonly #random;
  readonly #network;
  readonly #seats: Seat[] = [];
  readonly #keys = new Map<number, ReturnType<typeof keysOf>>();
  #uuids = 0;
  /** Tasks, titles and comments as "task/step", once their dispatch was answered. */
  readonly #answered = { tasks: new Set<string>(), titles: new Set<string>(), comments: new Set<string>() };
  /** In the order in which the server took them. */
  readonly #savedTitles = new Set<string>();
  readonly #deletedTasks = new Set<string>();

  constructor(
    private readonly server: TestServer,
    private readonly clock: ManualClock,
    private readonly seed: number,
  ) {
    this.#random = seededRandom(seed);
    this.#network = new BadNetwork(server, this.#random);
    this.#network.onAccepted = ({ body }) => {
      const [, title] = /"title (\S+?)"/.exec(String(body)) ?? [];
      if (title) this.#savedTitles.add(title);
    };
  }

  async run(steps: number): Promise<void> {
    try {
      await this.#setUp();
      this.#network.isBad = true;
      for (let step = 0; step < steps; step++) await this.#step(step);
      await this.#calmDown();
      await this.#check();
    } finally {
      for (const seat of this.#seats) seat.kill();
    }
  }

  readonly #newUuid = () => testUuid(this.seed % 10_000, ++this.#uuids);

  async #setUp() {
    const ada = await this.server.register(`Ada ${this.seed}`);
    const bo = await this.server.register(`Bo ${this.seed}`);
    for (const name of ['Home', 'Work']) {
      const list = await ada.createList(name);
      const params = { listAllId: list.id };
      const body = [{ name: 'Subtasks', elementcategory: elementCategoryIds.Subentries }];
      await ada.call('POST lists/:listAllId/elements', { params, body });
      await ada.share(list, bo, 'listAdmin');
      this.#keys.set(list.id, keysOf(await ada.call('GET lists/:listAllId/elements', { params })));
    }
    for (const person of [ada, ada, bo]) {
      const device = this.#network.connect({ clock: this.clock, newUuid: this.#newUuid });
      const seat = this.#start(person, device);
      this.#seats.push(seat);
      await seat.host.context.signIn(structuredClone({ user: person.user, token: person.token }));
      for (const listId of this.#keys.keys()) await seat.host.commands.createListSynchronization!({ listId });
    }
    this.#seats.push(this.#start(ada, this.#seats[0]!.device));
    await this.#calmDown();
  }

  #start(person: TestPerson, device: Device): Seat {
    const { environment, kill } = device.startProcess();
    const host = createHost(environment);
    for (const roomOf of [rooms.user, rooms.userEntries, rooms.userActivities]) {
      void host.commands.requestSocketRoom!(roomOf(person.id));
    }
    void host.context.ensureListStateIsLoaded(...this.#keys.keys());
    return { person, device, host, kill };
  }

  #restart(index: number) {
    const { person, device, kill } = this.#seats[index]!;
    kill();
    this.#seats[index] = this.#start(person, device);
  }

  async #step(step: number) {
    const { below, pick } = this.#random;
    const index = below(this.#seats.length);
    const seat = this.#seats[index]!;
    const chance = below(100);
    const note = (text: string) => this.log.push(`${step}: host ${index} ${text}`);
    if (chance < 45) note(this.#act(seat, step));
    else if (chance < 50) {
      note('is killed');
      this.#restart(index);
    } else if (chance < 56) seat.device.setOnline(below(3) > 0);
    else if (chance < 62) seat.host.context.synchronization.synchronizeAll().catch(() => {});
    else if (chance < 67) await this.#network.deliverLateCopy();
    else if (chance < 72) await this.clock.advance(pick([0, 1000, 1000, 15_000]));
    this.#answerQuestions();
    for (let turns = below(12); turns > 0; turns--) await this.#network.proceed();
  }

  /** Does something that the host's screen offers. */
  #act({ host }: Seat, step: number): string {
    const { below, pick } = this.#random;
    const listId = pick([...this.#keys.keys()]);
    const keys = this.#keys.get(listId)!;
    const all = host.context.data.entries(listId).all().sort(compareBySortOrder);
    const live = all.filter(entry => !entry.deprecated_at);
    const isMovedAway = ({ uuid }: Entry) =>
      [...this.#keys.keys()].some(id => host.context.data.entries(id).find('movedFrom', uuid));
    const trashed = pick(all.filter(entry => entry.deprecated_at && !isMovedAway(entry)));
    const [entry, other] = [pick(live), pick(live)];
    const taskOf = (of: Entry) => of[keys.task] as string;
    const send = (action: string, on: { uuid?: string } | undefined, payload: object, onAnswered?: () => void) => {
      const request = { action, identifiers: { listId, ...on }, payload } as ActionObject;
      void host.dispatch({ ...request, uuid: this.#newUuid() } as DispatchRequest).then(onAnswered);
      return `${action} ${JSON.stringify([listId, on, payload])}`;
    };
    const task = `task${step}`;
    const values = { [keys.task]: task, [keys.title]: task };
    const noteTask = () => this.#answered.tasks.add(task);
    if (!entry || !below(5)) return send('CREATE_LIST_ENTRY', { uuid: this.#newUuid() }, values, noteTask);

    const on = { uuid: entry.uuid };
    const mark = `${taskOf(entry)}/${step}`;
    const rename = () =>
      send('UPDATE_LIST_ENTRY', on, { [keys.title]: `title ${mark}` }, () => this.#answered.titles.add(mark));
    return pick([
      rename,
      rename,
      () => send('UPDATE_LIST_ENTRY', on, { [keys.stage]: [pick(keys.stages)] }),
      () => send('DEPRECATE_LIST_ENTRY', on, { deprecated_at: new Date(this.clock.now()) }),
      () => (other === entry ? rename() : send('REORDER_LIST_ENTRY', on, { beforeAnchorUuid: other.uuid })),
      () =>
        other === entry
          ? rename()
          : send('UPDATE_LIST_ENTRY', on, { [keys.children]: [other.uuid], updateAction: 'append' }),
      () => (trashed ? send('RESTORE_LIST_ENTRY', { uuid: trashed.uuid }, {}) : rename()),
      () => {
        if (!trashed) return rename();
        this.#deletedTasks.add(taskOf(trashed));
        return send('DELETE_LIST_ENTRY', { uuid: trashed.uuid }, {});
      },
      () => {
        const uuid = this.#newUuid();
        const ids = { uuid, listEntryUuid: entry.uuid };
        return send('CREATE_LIST_ENTRY_COMMENT', ids, { uuid, message: mark }, () => this.#answered.comments.add(mark));
      },
      () =>
        send('MOVE_LIST_ENTRIES_TO_LIST', undefined, {
          targetListId: [...this.#keys.keys()].find(id => id !== listId),
          listEntryUuids: [entry.uuid],
          listEntryUuidMap: { [entry.uuid]: this.#newUuid() },
        }),
    ])();
  }

  /** People try again after trouble with the network, and give up what the server refuses. */
  #answerQuestions() {
    for (const { host } of this.#seats) {
      const { action, error } = host.context.getOpenQuestion() ?? {};
      if (!error) continue;
      const isRefused = !isError(error, 'UNKNOWN_ERROR', 'NOT_AVAILABLE_OFFLINE');
      if (isRefused) this.log.push(`refused with ${error.code}: ${JSON.stringify(action)}`);
      host.context.answerQuestion(isRefused ? 'drop' : 'retry');
    }
  }

  async #calmDown() {
    this.#network.isBad = false;
    for (const { device } of this.#seats) device.setOnline(true);
    const drain = async () => {
      for (let turns = 0; ; turns++) {
        expect(turns, 'it comes to rest').toBeLessThan(5000);
        const hasQuestions = this.#seats.some(({ host }) => host.context.getOpenQuestion());
        this.#answerQuestions();
        if (!(await this.#network.proceed()) && !hasQuestions && !(await this.#network.proceed())) return;
      }
    };
    await drain();
    await this.clock.advance(15_000);
    await drain();
    while (await this.#network.deliverLateCopy());
    for (let round = 0; round < 2; round++) {
      for (const { host } of this.#seats) host.context.synchronization.synchronizeAll().catch(() => {});
      await drain();
    }
  }

  async #check() {
    const { person } = this.#seats[0]!;
    const onServer = new Map<number, Entry[]>();
    const comments: string[] = [];
    for (const listAllId of this.#keys.keys()) {
      const params = { listAllId };
      const body = { allowDeprecated: true, limit: 1000 };
      onServer.set(listAllId, await person.call('POST lists/:listAllId/entries/filter', { params, body }));
      const feed = await person.call('POST lists/:listAllId/activities/sync', {
        params,
        body: { filter: 2, limit: 200 },
      });
      comments.push(...feed.activities.flatMap(comment => (comment.deprecated_at ? [] : comment.message!)));
    }

    const compare = (where: string) => {
      this.#seats.forEach(({ host: { context } }, index) => {
        expect(context.getQueue(), `queue of host ${index}`).toEqual([]);
        for (const [listId, entries] of onServer) {
          const held = context.data.entries(listId).all();
          expect(held.sort(compareBySortOrder), `${where} of host ${index}`).toEqual(
            entries.toSorted(compareBySortOrder),
          );
        }
      });
    };
    compare('screen');
    for (const [index, { device }] of this.#seats.entries()) {
      device.setOnline(false);
      this.#restart(index);
    }
    await this.clock.advance(0);
    compare('store');

    const everywhere = [...onServer.values()].flat();
    const movedAway = new Set(everywhere.map(entry => entry.originData?.uuid));
    const present = (task: string) =>
      everywhere.filter(
        entry =>
          entry[this.#keys.get(entry.listId)!.task] === task && !(entry.deprecated_at && movedAway.has(entry.uuid)),
      );
    const ofTask = (task: string, marks: Iterable<string>) => [...marks].filter(mark => mark.startsWith(`${task}/`));
    for (const task of this.#answered.tasks) {
      const entries = present(task);
      if (this.#deletedTasks.has(task)) {
        expect(entries.filter(entry => !entry.deprecated_at).length, `${task} is there at most once`).toBeLessThan(2);
        continue;
      }
      expect(entries, `${task} is there once`).toHaveLength(1);
      const saved = ofTask(task, this.#savedTitles);
      expect(saved, 'every title was saved').toEqual(expect.arrayContaining(ofTask(task, this.#answered.titles)));
      expect(entries[0]!.displayString, 'the last save wins').toBe(saved.length ? `title ${saved.at(-1)}` : task);
      expect(ofTask(task, comments), 'comments add up').toEqual(
        expect.arrayContaining(ofTask(task, this.#answered.comments)),
      );
      expect(entries[0]!.comment_count, 'no comment counts twice').toBe(new Set(ofTask(task, comments)).size);
    }
  }
}
