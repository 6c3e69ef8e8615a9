import { expect } from 'vitest';
import { elementCategoryIds } from '@/shared/constants/elementCategoryIds';
import { isError } from '@/shared/constants/errorCodes';
import { findByTag } from '@/shared/entries/getTaskData';
import type { Element } from '@/shared/records/element';
import { valueKey } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import { rooms } from '@/shared/requests/socketMessages';
import { testUuid } from '@/shared/testing/records';
import { seededRandom } from '@/shared/testing/seededRandom';
import type { TestPerson, TestServer } from '../../../../server/testing/startTestServer';
import { createHost } from '../../core/createHost';
import { loadReminders } from '../../loaders/loadReminders';
import type { Device } from '../../testing/Device';
import type { ManualClock } from '../../testing/ManualClock';
import { BadNetwork } from './BadNetwork';
import { followScreen } from './followScreen';

export interface Seat {
  person: TestPerson;
  device: Device;
  host: ReturnType<typeof createHost>;
  screen: ReturnType<typeof followScreen>;
  kill(): void;
}

export type SharedList = ReturnType<typeof sharedList>;

function sharedList(list: List, elements: Element[]) {
  const tagged = (tag: string) => findByTag(elements, 'todos', tag)!;
  const outline = elements.find(element => element.elementcategory === elementCategoryIds.Subentries)!;
  return {
    list,
    listId: list.id,
    filesField: tagged('files'),
    dateField: tagged('dueDate'),
    stageField: tagged('stage'),
    title: valueKey(tagged('title'), 'text'),
    /** Holds the task's name, which stays with it through every move. */
    task: valueKey(tagged('notes'), 'text'),
    stage: valueKey(tagged('stage'), 'categories'),
    stages: tagged('stage').elementData.predefinedCategories!.map(label => label.id),
    outline,
    children: valueKey(outline, 'references'),
  };
}

/** For work whose end the history does not wait for. It may well fail, because the network is bad. */
export const unattended = (work: Promise<unknown>) => void work.catch(() => {});

/** Ada and Bo with two shared lists on three devices, one of them with two hosts. */
export class Household {
  readonly network: BadNetwork;
  readonly seats: Seat[] = [];
  readonly lists: SharedList[] = [];
  ada!: TestPerson;
  bo!: TestPerson;
  /** The uuids of the actions that were given up, by whom. */
  readonly dropped = new Map<string, TestPerson>();
  /** How often a device has found that the server had gone back to a backup. */
  noticedRestores = 0;
  /** Bo's access to the second list, while he has one. */
  #accessId: number | undefined;
  #uuids = 0;
  #restore: (() => Promise<void>) | undefined;

  constructor(
    readonly server: TestServer,
    readonly clock: ManualClock,
    /** What happened, for the report of a failure. */
    readonly log: string[],
  ) {
    this.network = new BadNetwork(server, seededRandom(0));
  }

  readonly newUuid = () => testUuid(1, ++this.#uuids);

  async setUp(): Promise<void> {
    const ada = (this.ada = await this.server.register('Ada'));
    const bo = (this.bo = await this.server.register('Bo'));
    for (const name of ['Home', 'Work']) {
      const list = await ada.createList(name);
      const params = { listAllId: list.id };
      const body = [{ name: 'Subtasks', elementcategory: elementCategoryIds.Subentries }];
      await ada.call('POST lists/:listAllId/elements', { params, body });
      this.#accessId = (await ada.share(list, bo, 'listAdmin')).access.id;
      this.lists.push(sharedList(list, await ada.call('GET lists/:listAllId/elements', { params })));
    }
    for (const person of [ada, ada, bo]) {
      const seat = this.#start(person, this.network.connect({ clock: this.clock, newUuid: this.newUuid }));
      this.seats.push(seat);
      await seat.host.context.signIn(structuredClone({ user: person.user, token: person.token }));
    }
    this.seats.push(this.#start(ada, this.seats[0]!.device));
    await this.#drain();
    await this.clock.advance(0);
    await this.#synchronize();
  }

  listsOf(person: TestPerson): SharedList[] {
    return person === this.bo && !this.#accessId ? this.lists.slice(0, 1) : this.lists;
  }

  /** Takes the second list away from Bo, or gives it back. */
  async toggleAccess(): Promise<string> {
    const [{ list }, accessAllId] = [this.lists[1]!, this.#accessId];
    if (accessAllId) {
      const params = { listAllId: list.id, accessAllId };
      await this.ada.call('DELETE lists/:listAllId/accesses/:accessAllId', { params });
    }
    this.#accessId = accessAllId ? undefined : (await this.ada.share(list, this.bo, 'listAdmin')).access.id;
    return `Bo ${accessAllId ? 'loses' : 'regains'} list ${list.id}`;
  }

  async restartServer(restart: () => Promise<void> = this.server.restart): Promise<void> {
    for (const { device } of this.seats) device.cutSockets();
    await restart();
  }

  /** Backs the server up or, if that was done before, goes back to that copy. True if so. */
  async backUpOrRestore(): Promise<boolean> {
    const restore = this.#restore;
    this.#restore ??= this.server.backUp();
    if (restore) {
      this.network.cutAll();
      await this.restartServer(restore);
    }
    return restore !== undefined;
  }

  restart(index: number): void {
    const { person, device, kill } = this.seats[index]!;
    kill();
    this.seats[index] = this.#start(person, device);
  }

  /** People try again after trouble with the network, and give up what the server refuses. False if none is asked. */
  answerQuestions(): boolean {
    const asked = this.seats.filter(({ host }) => host.context.getOpenQuestion());
    for (const { host, person } of asked) {
      const question = host.context.getOpenQuestion()!;
      const isRefused = !isError(question.error, 'UNKNOWN_ERROR', 'NOT_AVAILABLE_OFFLINE');
      for (const { action, error } of isRefused ? [question, ...(question.alike ?? [])] : []) {
        this.log.push(`refused with ${error.code}: ${action.action} ${JSON.stringify(action.identifiers)}`);
        this.dropped.set(action.uuid, person);
      }
      host.context.answerQuestion(isRefused ? 'drop' : 'retry');
    }
    return asked.length > 0;
  }

  /** The network is good again, and everybody synchronizes twice. */
  async calmDown(): Promise<void> {
    this.network.isBad = false;
    for (const { device } of this.seats) device.setOnline(true);
    await this.#drain();
    // Second by second, so that no request times out whose answer is merely held back.
    for (let second = 0; second < 15; second++) {
      await this.clock.advance(1000);
      await this.#drain();
    }
    while (await this.network.deliverLateCopy());
    for (let round = 0; round < 2; round++) await this.#synchronize();
  }

  async #synchronize(): Promise<void> {
    for (const { context } of this.seats.map(seat => seat.host)) {
      unattended(context.userResources.syncAll().then(() => this.#keepListsOffline(context)));
      unattended(context.synchronization.synchronizeAll());
      unattended(loadReminders(context));
    }
    await this.#drain();
  }

  #keepListsOffline({ data, synchronization }: Seat['host']['context']): void {
    const listIds = this.lists.flatMap(({ listId }) => (data.lists.get(listId) ? listId : []));
    unattended(synchronization.keepOfflineOnly(listIds));
  }

  /** A host, with what a page asks of it. */
  #start(person: TestPerson, device: Device): Seat {
    const { environment, kill } = device.startProcess();
    const host = createHost(environment);
    const { context } = host;
    for (const roomOf of [rooms.user, rooms.userEntries, rooms.userActivities]) {
      void host.commands.requestSocketRoom!(roomOf(person.id));
    }
    host.onEvent(event => {
      if (event.name === 'legacyEvent' && event.args[0] === 'voxnik-server-restored') {
        this.noticedRestores++;
        seat.screen = followScreen(host, listIds);
      }
      if (event.name !== 'resourceChanged') return;
      if (event.resource === 'LIST' && event.changes.added) queueMicrotask(() => this.#keepListsOffline(context));
    });
    const listIds = this.lists.map(list => list.listId);
    const seat = { person, device, host, kill, screen: followScreen(host, listIds) };
    return seat;
  }

  async #drain(): Promise<void> {
    for (let turns = 0; turns < 5000; turns++) {
      const wasAsked = this.answerQuestions();
      if (!(await this.network.proceed()) && !wasAsked && !(await this.network.proceed())) return;
    }
    expect.unreachable('It does not come to rest.');
  }
}
