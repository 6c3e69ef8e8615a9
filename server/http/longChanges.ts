import { isEqual, partition, pick, sumBy, uniqWith } from 'es-toolkit';
import type { SavedEntry } from '@/shared/records/entry';
import { abridged, type SavedAnswer } from '@/shared/requests/savedAnswer';
import { type UserRow, users } from '../accounts/users';
import { type Caller, change, type UserChange } from '../core/change';
import { type Context, perServer } from '../core/Context';
import { inLine } from '../core/inLine';
import { lifetime, onStart } from '../core/lifetime';
import { takeStep, type Portion, tellNews } from '../core/portion';
import { asRefusal, Refusal } from '../core/Refusal';
import { inLanguage, spokenLanguage } from '../core/speech';
import { table } from '../core/table';
import { nextTurn } from '../core/turns';
import { pushInPlaceOfAnswer } from '../live/pushes';
import { changeByRequest } from './authorize';
import type { Exchange } from './identifyCaller';
import { inTurns } from './inTurns';
import { inputOf } from './readInput';
import { type Planned, type Route, routes } from './route';
import { gatherChanges, newestOf, NumberedSave, refreshed } from './savedOnce';

const originKeys = ['appType', 'callerKind', 'grantId', 'answeredConnectionId'] as const;

/** All that it takes to go on with the change after a restart. */
interface StoredRequest extends Pick<Caller, (typeof originKeys)[number]> {
  name: Route['name'];
  params: unknown;
  body: unknown;
  language: string;
  /** The header with the number of the save, if it has one. */
  save?: string;
  /** What all portions need. */
  shared?: unknown;
}

interface ChangeRow {
  id: number;
  userId: number;
  /** Null where the caller numbers no saves. */
  saveKey: string | null;
  request: StoredRequest;
  hasFailed: boolean;
}

interface PortionRow {
  id: number;
  longChangeId: number;
  work: unknown;
  followUp: Portion['followUps'][number] | null;
  outcome: (SavedAnswer & Pick<Portion, 'news'>) | null;
  /** How often a restarted server has begun it. */
  beginnings: number;
}

const longChanges = table<ChangeRow, 'hasFailed'>('longChanges');
const portions = table<PortionRow, 'work' | 'beginnings'>('portions');

export interface Asked {
  caller: Caller & { user: UserRow };
  http: Exchange;
  save?: NumberedSave;
}

/** Of one person. Devices send one after the other. */
const mostUnfinished = 100;

/** Stores what a request means to do, and gives the id under which `finishChange` does it. */
export function storeChange(
  c: UserChange,
  route: Route,
  { caller, http, save }: Asked,
  planned: Planned<unknown, unknown>,
): number {
  const { params, body } = http.request;
  const said = {
    name: route.name,
    params,
    body,
    language: spokenLanguage(),
    save: save?.header,
    shared: planned.shared,
  };
  const request: StoredRequest = { ...pick(caller, originKeys), ...said };
  // Nobody can go on with these.
  longChanges(c).delete({ userId: caller.user.id, saveKey: null, hasFailed: true });
  if (longChanges(c).count({ userId: caller.user.id, hasFailed: false }) >= mostUnfinished)
    throw new Refusal('API_LIMIT_EXCEEDED', 'REFUSALS.TOO_MANY_REQUESTS');
  // Not by the table, which would read the body again.
  const [id] = c.db.column<number>('INSERT INTO longChanges (userId, saveKey, request) VALUES (?, ?, ?) RETURNING id', [
    caller.user.id,
    save?.key ?? null,
    JSON.stringify(request),
  ]);
  portions(c).insertAll(planned.portions.map(work => ({ longChangeId: id!, work })));
  portions(c).insertAll((planned.followUps ?? []).map(followUp => ({ longChangeId: id!, followUp })));
  return id!;
}

/** The unfinished change of an earlier try of the same save. */
export function findChange(server: Context, { caller, save }: Asked): number | undefined {
  if (!save) return undefined;
  const sql = 'SELECT id FROM longChanges WHERE userId = ? AND saveKey = ?';
  const [id] = server.db.column<number>(sql, [caller.user.id, save.key]);
  if (id !== undefined) server.db.run('UPDATE longChanges SET hasFailed = 0 WHERE id = ? AND hasFailed', [id]);
  return id;
}

/** Long work stops here when the server does. */
async function ownTurn(server: Context) {
  await nextTurn(server);
  if (lifetime(server).hasEnded) throw new Error('A long change goes on when the server starts again.');
}

const abridgeAll = <Value>(value: Value) =>
  (Array.isArray(value) ? value.map(each => abridged('', each)) : value) as Value;

const abridgedAnswer = ({ answer, changedEntries }: SavedAnswer): SavedAnswer => ({
  answer: abridgeAll(answer),
  changedEntries: abridgeAll(changedEntries),
});

const countOf = ({ answer }: SavedAnswer) => (Array.isArray(answer) ? answer.length : 0);

/** One long change as this server carries it out. */
class LongChange {
  /** With its entries abridged. Whole, all that the change has touched would stay in memory to its end. */
  readonly #made: SavedAnswer[];
  readonly #news: Portion['news'];
  #left: PortionRow[];
  /** How many records these are. */
  #answered: number;
  #refusal: Refusal | undefined;

  constructor(
    private readonly server: Context,
    private readonly row: ChangeRow,
    private readonly isLeftOver: boolean,
  ) {
    const rows = portions(server).all({ longChangeId: row.id });
    this.#made = rows.flatMap(({ outcome }) => outcome ?? []);
    this.#answered = sumBy(this.#made, countOf);
    this.#news = rows.flatMap(({ outcome }) => outcome?.news ?? []);
    this.#left = rows.filter(({ outcome }) => !outcome);
  }

  async finish(): Promise<SavedAnswer> {
    while (this.#left.length) {
      await ownTurn(this.server);
      try {
        if (this.isLeftOver) this.#noteBeginning(this.#left[0]!);
        this.#make(this.#left[0]!);
      } catch (error) {
        this.#giveUp(error);
      }
    }
    await ownTurn(this.server);
    const saved = this.#joined();
    await ownTurn(this.server);
    const note = this.#save()?.prepareNote(saved);
    await ownTurn(this.server);
    change(this.server, this.#caller(), c => {
      tellNews(c, this.#news);
      note?.(c);
      longChanges(c).delete({ id: this.row.id });
    });
    if (!this.#refusal) return saved;
    for await (const entries of inTurns(this.server, this.#caller(), saved.changedEntries, refreshed)) {
      change(this.server, this.#caller(), c => pushInPlaceOfAnswer(c, entries as SavedEntry[]));
    }
    throw this.#refusal;
  }

  /** As they are now. */
  #caller() {
    return { ...pick(this.row.request, originKeys), user: users(this.server).get(this.row.userId) };
  }

  #save() {
    const { save } = this.row.request;
    return save === undefined ? undefined : new NumberedSave(this.server, this.#caller(), save);
  }

  /** What was begun at two starts and never ended has probably ended the server itself, and would do so at every start. */
  #noteBeginning({ id, beginnings }: PortionRow) {
    if (beginnings >= 2) throw new Error('A long change has stopped the server twice, and is given up.');
    this.server.db.run('UPDATE portions SET beginnings = beginnings + 1 WHERE id = ?', [id]);
  }

  #make({ id, work, followUp }: PortionRow) {
    const { server } = this;
    const { request } = this.row;
    const route = routes(server).find(({ name }) => name === request.name)!;
    const portion: Portion = { answered: this.#answered, news: [], followUps: [] };
    const caller = { ...this.#caller(), portion };
    const perform = () =>
      followUp
        ? change(server, caller, c => takeStep(c, followUp))
        : changeByRequest(server, route, caller, inputOf(request), c =>
            route.handle(c, work as never, request.shared as never),
          );

    let left = this.#left.slice(1);
    const saved = gatherChanges(server, caller, perform, (c, made) => {
      const isNew = (step: unknown) => !left.some(row => isEqual(row.followUp, step));
      const followUps = uniqWith(portion.followUps, isEqual).filter(isNew);
      const further = followUps.map(step => ({ longChangeId: this.row.id, followUp: step }));
      const [own, others] = partition(left, row => !row.followUp);
      // What goes on ends first. Others, such as the numbers in outlines, would have to begin anew after each of its steps.
      left = [...own, ...portions(c).insertAll(further), ...others];
      portions(c).update(id, { outcome: { ...abridgedAnswer(made), news: portion.news } });
    });
    this.#left = left;
    this.#made.push(abridgedAnswer(saved));
    this.#answered += countOf(saved);
    this.#news.push(...portion.news);
  }

  /** After a refusal, what was made stands and is still followed up. After a fault only the sender may try again. */
  #giveUp(error: unknown) {
    const refusal = asRefusal(error);
    if (!refusal) {
      this.server.db.run('UPDATE longChanges SET hasFailed = 1 WHERE id = ?', [this.row.id]);
      throw error;
    }
    const [refused, ...others] = this.#left;
    const dropped = [refused!, ...others.filter(({ followUp }) => !followUp)];
    // What somebody has deleted meanwhile needs no follow-up.
    const isRefused = !refused!.followUp || refusal.key !== 'NOT_FOUND';
    // In one go, or a kill in between would make a success of it.
    this.server.db.transaction(() => {
      portions(this.server).delete({ id: dropped.map(({ id }) => id) });
      if (isRefused) this.#save()?.noteRefusal(refusal);
    });
    this.#left = others.filter(({ followUp }) => followUp);
    if (isRefused) this.#refusal ??= refusal;
  }

  #joined(): SavedAnswer {
    const answers = this.#made.flatMap(({ answer }) => (answer === null ? [] : [answer]));
    return {
      answer: answers.length && answers.every(Array.isArray) ? answers.flat() : (answers.at(-1) ?? null),
      changedEntries: newestOf(this.#made.flatMap(({ changedEntries }) => changedEntries)),
    };
  }
}

/** Whether a change that will be gone on with has to do with the record of this uuid. */
export const isLeftToChange = (c: Context, uuid: string): boolean =>
  c.db.column('SELECT 1 FROM longChanges WHERE NOT hasFailed AND instr(request, ?)', [uuid]).length > 0;

const running = perServer(() => new Map<number, Promise<SavedAnswer>>());

/** In bytes. A request takes many times as much of the memory as in the database. */
const longRequest = 250_000;

/**
 * Ends when all portions are made. Whoever asks while they are being made waits for the same end. Changes with long
 * requests run one after the other, because each is in memory until its end, and no person has more than one in that line.
 */
export function finishChange(server: Context, id: number, { isLeftOver = false } = {}): Promise<SavedAnswer> {
  const known = running(server).get(id);
  if (known) return known;
  const sql = 'SELECT userId, octet_length(request) AS length FROM longChanges WHERE id = ?';
  const stored = server.db.get<{ userId: number; length: number }>(sql, [id]);
  if (!stored) throw new Refusal('NOT_FOUND');
  const finish = async () => {
    await ownTurn(server);
    const row = longChanges(server).get(id);
    return inLanguage(row.request.language, () => new LongChange(server, row, isLeftOver).finish());
  };
  const ending =
    stored.length > longRequest
      ? inLine(server, `person ${stored.userId}`, () => inLine(server, 'long requests', finish))
      : finish();
  running(server).set(id, ending);
  return ending.finally(() => running(server).delete(id));
}

/** What a stopped server has left unfinished. */
export const goOnWithChanges = onStart(server => {
  for (const id of server.db.column<number>('SELECT id FROM longChanges WHERE NOT hasFailed ORDER BY id'))
    finishChange(server, id, { isLeftOver: true }).catch(error => asRefusal(error) ?? console.error(error));
});
