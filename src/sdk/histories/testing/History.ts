/*
 * Plays one random day of a household, drawn step by step from a seed, and then checks that
 * nothing whose saving was confirmed has been lost. A run sets the household up, spoils the
 * network, takes the steps, lets everything settle, compares the pictures and finally holds the
 * remaining promises against them. The deeds fill the shared promises, while a callback on the
 * network separately records titles as the server accepts them. A return to a backup rolls both
 * records back, so they are weighed only at the very end.
 */
import { remove, uniq } from 'es-toolkit';
import { expect } from 'vitest';
import { textTypes } from '@/shared/constants/formats';
import { valueOf, type Entry } from '@/shared/records/entry';
import { keepBoth, titleGap } from '@/shared/text/keepBoth';
import { seededRandom } from '@/shared/testing/seededRandom';
import type { TestPerson } from '../../../../server/testing/startTestServer';
import { deeds, Promises, type Deed, type Promised } from './deeds';
import { expectEditsKept } from './editDeeds';
import { expectAllEqual, type Picture } from './expectAllEqual';
import { unattended, type Household, type Seat } from './Household';

/** What happens in the histories of one kind. What is named twice happens twice as often. */
export interface Theme {
  deeds: Deed[];
  /** The server restarts, and Bo loses and regains a list. */
  hasUpheavals?: boolean;
  /** The server goes back to a backup. */
  hasRestores?: boolean;
}

const plain = (text: string) => ({ text, textType: textTypes.PLAIN });
const joined = (held: string, typed: string, base: string) => keepBoth(plain(held), plain(typed), base, titleGap).text;

/** A household's day, during which everything goes wrong. */
export class History {
  readonly #promises = new Promises();
  /** In the order in which the server took them, each with the title that it began from. */
  #savedTitles = new Map<string, string>();
  /**
   * A snapshot made when the server is backed up. The household keeps its first copy, so this is
   * filled once and each return starts from it again.
   */
  #titlesInBackup = new Map<string, string>();
  /**
   * Stays true once Bo's access has been toggled, even after he regains the list, because what he
   * gave up meanwhile stays given up.
   */
  #hasLostAccess = false;
  #hasGoneBack = false;

  constructor(
    private readonly household: Household,
    private readonly theme: Theme,
    private readonly seed: number,
  ) {
    household.network.onAccepted = ({ body }) => {
      // In either order: a change that goes back to where its task came from is written anew.
      const title = /_text":"title (\S+?)"/.exec(String(body))?.[1];
      // The base may be an empty string, hence the comparison with undefined below. The first
      // acceptance of a title counts: a repeated request must not replace the base recorded for
      // it.
      const base = /"mergeBase":\{"displayString":"(.*?)"/.exec(String(body))?.[1];
      if (title && base !== undefined && !this.#savedTitles.has(title)) this.#savedTitles.set(title, base);
    };
  }

  /** Each step draws its own chance, so that the others stay much the same when one is left out. */
  async run(steps: number[]): Promise<void> {
    const { household } = this;
    try {
      await household.setUp();
      household.network.isBad = true;
      for (const step of steps) await this.#step(step);
      await household.calmDown();
      const pictures = await expectAllEqual(household);
      if (!this.#hasGoneBack) expect(household.noticedRestores, 'false alarms').toBe(0);
      // Pruned here and not at the restore, because a dispatch still pending then can be answered
      // later and add its promise. The array is changed in place, so expectEditsKept gets the
      // shortened list too.
      remove(this.#promises.given, promise => !this.#promises.lasting.has(promise.actionUuid));
      this.#expectPromisesKept(pictures);
      await expectEditsKept(household, this.#promises, pictures.get(household.ada)!);
    } finally {
      for (const seat of household.seats) seat.kill();
    }
  }

  async #step(step: number): Promise<void> {
    const { household, theme } = this;
    const { network, seats, clock } = household;
    // The network draws from the same generator as the step. Seed 3 at step 7 gives 3007, and so
    // would seed 2 at step 1007, so step numbers have to stay below 1000 to keep seeds apart.
    const random = (network.random = seededRandom(this.seed * 1000 + step));
    const { below, pick } = random;
    const index = below(seats.length);
    const seat = seats[index]!;
    // Of a hundred values, 45 act, 5 kill a host, 6 switch a device on or off, 6 synchronize, 5
    // deliver a late copy and 5 advance the clock. Those from 72 to 78 depend on the theme, with
    // upheavals asked before restores. From 79 on, only the common end of the step happens.
    const chance = below(100);
    const note = (text: string) => household.log.push(`${step}: ${text}`);

    if (chance < 45) {
      note(`host ${index} acts`);
      const { data, initialLoad } = seat.host.context;
      await initialLoad;
      // While everything is read anew, there is nothing to act on.
      if (data.lists.size && data.userTags.size)
        await deeds(household, this.#promises, seat, random, step)[pick(theme.deeds)]();
    } else if (chance < 50) {
      note(`host ${index} is killed`);
      household.restart(index);
    } else if (chance < 56) {
      const isOnline = below(3) > 0;
      note(`host ${index} is ${isOnline ? 'online' : 'offline'}`);
      seat.device.setOnline(isOnline);
    } else if (chance < 62) {
      note(`host ${index} synchronizes`);
      unattended(seat.host.context.synchronization.synchronizeAll());
    } else if (chance < 67) await network.deliverLateCopy();
    else if (chance < 72) await clock.advance(pick([0, 1000, 1000, 15_000]));
    else if (theme.hasUpheavals && chance < 74) {
      note('the server restarts');
      await household.restartServer();
    } else if (theme.hasUpheavals && chance < 79) {
      this.#hasLostAccess = true;
      note(await household.toggleAccess());
    } else if (theme.hasRestores && chance < 79) {
      const isRestored = await household.backUpOrRestore();
      note(`the server ${isRestored ? 'goes back to the copy' : 'is backed up'}`);
      if (isRestored) this.#forgetWhatWasSaved();
      else this.#titlesInBackup = new Map(this.#savedTitles);
    }
    // People answer in about one step of three, and the network takes 0 to 11 turns. Requests and
    // questions can thus stay open across steps and run into later trouble.
    if (!below(3)) household.answerQuestions();
    for (let turns = below(12); turns > 0; turns--) await network.proceed();
  }

  /** Only what still waits on a device can outlast the return to a backup. */
  #forgetWhatWasSaved(): void {
    this.#hasGoneBack = true;
    // Copied again, because titles accepted from now on must not slip into the snapshot that the
    // next return needs.
    this.#savedTitles = new Map(this.#titlesInBackup);
    const { lasting } = this.#promises;
    const { seats } = this.household;
    const holds = (seat: Seat, uuid: string) => seat.host.context.getQueue().some(action => action.uuid === uuid);
    // One of a device's hosts may have saved what another still holds.
    const isWaiting = (uuid: string) =>
      seats.some(({ device }) => seats.every(seat => seat.device !== device || holds(seat, uuid)));
    // Seats 0 and 3 share a device: if 0 still queues an action that 3 no longer holds, it is let
    // go. So are actions from before the backup, since only the queues decide.
    for (const uuid of lasting) if (!isWaiting(uuid)) lasting.delete(uuid);
  }

  #expectPromisesKept(pictures: Map<TestPerson, Picture>): void {
    const { ada, bo, lists, dropped } = this.household;
    const { given, deleted, moved } = this.#promises;
    // Ada created both lists and keeps her access to them, so her picture is enough for tasks and
    // comments. Reminders are gathered from everyone's pictures.
    const everywhere = pictures.get(ada)!.lists.flatMap(list => list.entries);
    const comments = pictures.get(ada)!.lists.flatMap(list => list.comments);
    const reminders = [...pictures.values()].flatMap(picture => picture.reminders.map(reminder => reminder.uuid));
    const movedAway = new Set(everywhere.map(entry => entry.originData?.uuid));
    const listOf = (entry: Entry) => lists.find(list => list.listId === entry.listId)!;
    // The refusals that people have to accept. A move out of the lost list takes along what was done after it.
    const isExcused = (uuid: string) =>
      this.#hasGoneBack ? dropped.has(uuid) : this.#hasLostAccess && dropped.get(uuid) === bo;
    const stranded = [...moved].flatMap(([uuid, task]) => (isExcused(uuid) ? task : []));
    // A promise falls if its own action was excused, or if it built on a move that was. If Bo
    // moves task4, comments on it and the move is refused for his lost access, the comment is no
    // longer demanded, but the task itself still is.
    const stands = ({ actionUuid, person, task, kind }: Promised) =>
      !isExcused(actionUuid) && !((this.#hasGoneBack || person === bo) && kind !== 'task' && stranded.includes(task));

    for (const { task } of given.filter(promise => promise.kind === 'task' && stands(promise))) {
      const entries = everywhere.filter(
        entry => entry[listOf(entry).task] === task && !(entry.deprecated_at && movedAway.has(entry.uuid)),
      );
      const live = entries.filter(entry => !entry.deprecated_at);
      const promised = (kind: Promised['kind']) =>
        given.flatMap(promise =>
          promise.task === task && promise.kind === kind && stands(promise) ? promise.mark : [],
        );
      // The slash keeps names apart that begin alike: `task1/5` belongs to task1, `task12/5` does
      // not.
      const ofTask = (marks: Iterable<string>) => [...marks].filter(mark => mark.startsWith(`${task}/`));

      // A repeating chore has an entry for each of its days, so only two entries with the same
      // day, or both without one, are duplicates. Trashed entries count too, unless somebody tried
      // to delete the task for good.
      const days = (deleted.has(task) ? live : entries).map(entry => valueOf(entry, listOf(entry).dateField, 'date'));
      expect(days, `${task} is there at most once for each day`).toEqual(uniq(days));
      if (deleted.has(task)) continue;
      expect(entries, `${task} is there`).not.toEqual([]);

      const saved = ofTask(this.#savedTitles.keys());
      // More may be saved than was promised, since a request can be accepted without its answer
      // getting back.
      expect(saved, 'every title was saved').toEqual(expect.arrayContaining(promised('title')));
      expect(ofTask(comments), 'comments add up').toEqual(expect.arrayContaining(promised('comment')));
      const files = entries.map(entry =>
        (valueOf(entry, listOf(entry).filesField, 'filesData') ?? []).map(file => file.fileName),
      );
      expect(files.flat(), 'files add up').toEqual(expect.arrayContaining(promised('file')));
      expect(files, 'no file is there twice').toEqual(files.map(uniq));
      if (!this.#hasLostAccess) {
        const wanted = promised('reminder').filter(uuid => !deleted.has(uuid));
        expect(reminders, 'reminders add up').toEqual(expect.arrayContaining(wanted));
      }
      if (task.startsWith('chore')) continue;
      // Replays the saved titles in the order of acceptance, starting from the task's name, which
      // is also its first title. If `title task4/6` and `title task4/9` both began from `task4`,
      // the second finds the first one held instead of its base, so it must not simply replace it.
      const title = saved.reduce((held, mark) => joined(held, `title ${mark}`, this.#savedTitles.get(mark)!), task);
      expect(entries[0]!.displayString, 'a title replaces only the one that it began from').toBe(title);
      expect(entries[0]!.comment_count, 'no comment counts twice').toBe(uniq(ofTask(comments)).length);
    }
  }
}
