import { uniq } from 'es-toolkit';
import type { Entry } from '@/shared/records/entry';
import { seededRandom } from '@/shared/testing/seededRandom';
import type { TestPerson } from '../../server/testing/startTestServer';
import type { Colleague } from './Colleague';
import { type Shop, wares } from './createShop';
import type { Device } from './openDevice';
import type { Sight } from './watchSight';

/** Where the selection may belong besides an entry: to a row that only now begins, or nowhere. */
export const [NEW, NONE] = ['a new row', 'nothing'];

export type Field = 'title' | 'price';

interface Word {
  text: string;
  field: Field;
  /** The uuids of the entries that the person may mean, or `NEW`. */
  meant: string[];
  /** Those that a new row cannot be. */
  known: Set<string>;
  /** When the person last saw the selection where it belongs. */
  since: number;
  ended: number;
}

/** Where the selection belonged before the last key, and where that leads. */
interface Way {
  from: string[];
  step: 1 | -1;
  isEnter: boolean;
}

interface Input {
  device: Device;
  account: TestPerson;
  shop: Shop;
  colleague: Colleague;
  note(text: string): void;
  /** In ms. What the page does not show by then counts as wrong. */
  patience: number;
}

/**
 * A person at one screen, who always knows which entry the next key should reach. If the page sees that differently,
 * it is wrong, unless the colleague has taken that very entry away.
 */
export class Sitting {
  random = seededRandom(0);
  /** The colleague pauses. */
  isAlone = false;
  /** The uuids of the entries at one of which the selection must be. Empty if that is anybody's guess. */
  at: string[] = [];
  #way: Way | null = null;
  /** The last sight of the place at which the selection was. */
  #before: Sight = { rows: [], selected: null, nextToIt: null, field: null };
  /** When the page last showed the selection where it belongs. */
  #since = 0;
  /** The entry of the row that was begun last, until the selection leaves it. */
  #addedLast: string | null = null;
  /** The entries that the person's own changes hide. */
  readonly #hidden = new Set<string>();
  readonly #words: Word[] = [];
  readonly #ticks: { uuid: string; isSure: boolean }[] = [];
  readonly #archived = new Set<string>();

  constructor(private readonly input: Input) {}

  async begin() {
    const { shop } = this.input;
    await this.page.goto(shop.path);
    for (const name of wares) await this.page.locator('main').getByText(name, { exact: true }).first().waitFor();
    await this.page.evaluate(listId => sight.listenTo(listId), shop.at.params.listAllId);
  }

  get page() {
    return this.input.device.page;
  }
  note = (text: string) => this.input.note(text);
  see = () => this.page.evaluate(() => sight.now());
  isAtRest = () => this.input.device.isAtRest();
  nameOf = (uuid: string | null, now = this.#before) =>
    [...now.rows, ...this.#before.rows].find(row => row.uuid === uuid)?.text ?? uuid ?? NONE;

  // ---- Looking

  #isAt = (uuid: string) =>
    this.at.includes(uuid) ||
    (this.at.includes(NEW) &&
      !this.#before.rows.some(row => row.uuid === uuid) &&
      !this.input.colleague.has('add', uuid));

  #isDisturbed = () => this.at.length === 0 || this.at.some(uuid => this.input.colleague.tookAway(uuid, this.#since));

  /** If the colleague takes an entry away at the last moment, the key that leads to it goes on to the next one. */
  #isBeside(uuid: string) {
    const uuids = this.#before.rows.map(row => row.uuid);
    return this.at.some(each => Math.abs(uuids.indexOf(each) - uuids.indexOf(uuid)) === 1);
  }

  /** Null if the colleague has come in between, so that the person has to begin anew. */
  async until(isTrue: (now: Sight) => unknown, promise: string): Promise<Sight | null> {
    const latest = performance.now() + this.input.patience;
    for (;;) {
      const now = await this.see();
      // What the colleague did at that moment may have been there before the key's turn came.
      if (this.#way && this.input.colleague.hasActed(this.#since)) this.#goOn(this.#way, now);
      if (isTrue(now)) return now;
      if (this.#isDisturbed()) {
        this.at = [];
        return null;
      }
      if (performance.now() > latest) {
        const wanted = this.at.map(uuid => `"${this.nameOf(uuid, now)}"`).join(' or ');
        const field = now.field
          ? `, and the field of "${this.nameOf(now.field.uuid, now)}" has "${now.field.text}"`
          : '';
        throw new Error(`${promise} ${wanted}, but "${this.nameOf(now.selected, now)}" is selected${field}`);
      }
      await this.page.evaluate(() => new Promise(done => setTimeout(done)));
    }
  }

  #standAt(uuid: string | null, now: Sight) {
    const isNew = this.at.includes(NEW) && !this.at.includes(uuid!);
    if (isNew) this.#addedLast = uuid;
    else if (uuid !== this.#addedLast) this.#addedLast = null;
    this.at = uuid ? [uuid] : [];
    if (uuid) this.#before = now;
    this.#way = null;
    this.#since = performance.now();
  }

  /** Waits until the page shows the selection where it belongs. False if the person has to begin anew. */
  async look(): Promise<boolean> {
    const now = await this.until(
      ({ field, selected }) => !field && (selected ? this.#isAt(selected) : this.at.includes(NONE)),
      'The selection belongs to',
    );
    if (now) this.#standAt(now.selected, now);
    return this.at.length > 0;
  }

  // ---- Keys and presses

  async letColleagueAct() {
    const { colleague } = this.input;
    if (!this.isAlone && !this.random.below(12))
      await colleague.act(this.random, await this.see(), uuid => this.isTaken('title', uuid));
  }

  /** Returns what the person saw at that moment. */
  async press(key: string): Promise<Sight> {
    await this.letColleagueAct();
    await this.page.keyboard.press(key);
    const now = await this.page.evaluate(() => sight.atLastInput);
    if (now.rows.some(({ uuid }) => this.at.includes(uuid))) this.#before = now;
    return now;
  }

  /** Where a key leads to from the first or last row. */
  #edge(from: string, step: 1 | -1): string {
    const { screen } = this.input.shop;
    // An empty new row needs no other one.
    const isFilled = this.#hidden.has(from) || this.#words.some(({ meant }) => meant.includes(from));
    const isEmpty = from === this.#addedLast && !isFilled;
    if (screen === 'table' && step > 0) return isEmpty ? from : NEW;
    if (screen === 'list' ? step < 0 : screen === 'board' && step > 0) return NONE;
    return this.#hidden.has(from) ? NONE : from;
  }

  /** Where an arrow key leads to, or the Enter that ends an edit. */
  #leadsTo(from: string, step: 1 | -1, now: Sight, isEnter: boolean): string[] {
    const { screen } = this.input.shop;
    const column = [...now.rows, ...this.#before.rows].find(({ uuid }) => uuid === from)?.column;
    const uuids = now.rows.filter(row => row.column === column).map(({ uuid }) => uuid);
    const place = uuids.indexOf(from);
    const isLast = from === NEW || from === this.#addedLast;
    // No further row follows one that the colleague has taken away.
    if (screen === 'table' && isLast && isEnter)
      return this.input.colleague.tookAway(from, this.#since) ? [NEW, NONE] : [NEW];
    if (place >= 0) {
      const beyond = step > 0 ? uuids.slice(place + 1) : uuids.slice(0, place).reverse();
      const [next] = beyond;
      const lasting = beyond.find(uuid => !this.#hidden.has(uuid)) ?? this.#edge(from, step);
      // What the person has just hidden may still be shown, and may have gone when the key's turn comes.
      const found = uniq([next ?? lasting, lasting]);
      return isLast && step > 0 ? uniq([...found, NEW]) : found;
    }
    if (isLast || this.input.colleague.touched(from, this.#since)) return [];
    // What stands in its place now may be told by the number of rows above or by the neighbours.
    const old = this.#before.rows.map(({ uuid }) => uuid);
    const gone = old.indexOf(from);
    if (gone < 0) return [];
    const isThere = (uuid: string) => uuids.includes(uuid);
    const neighbour = step > 0 ? old.slice(gone + 1).find(isThere) : old.slice(0, gone).findLast(isThere);
    const found = [neighbour, uuids[step > 0 ? gone : gone - 1]].filter(uuid => uuid !== undefined);
    return uniq(neighbour ? found : [...found, screen === 'table' && step > 0 ? NEW : NONE]);
  }

  async go(key: 'ArrowDown' | 'ArrowUp' | 'Enter') {
    this.note(`  presses ${key}`);
    const now = await this.press(key);
    this.#way = { from: this.at, step: key === 'ArrowUp' ? -1 : 1, isEnter: key === 'Enter' };
    this.at = [];
    this.#goOn(this.#way, now);
  }

  #goOn({ from, step, isEnter }: Way, now: Sight) {
    this.at = uniq([...this.at, ...from.flatMap(uuid => this.#leadsTo(uuid, step, now, isEnter))]);
  }

  /** From a row that the edit hides, it leads nowhere. */
  async tab() {
    this.note('  presses Tab');
    await this.press('Tab');
    this.#way = null;
    this.at = this.at.map(uuid => (this.#hidden.has(uuid) ? NONE : uuid));
  }

  /** Presses the middle of what the selector finds. The result is the entry that was there at that moment. */
  async click(selector: string, modifier?: 'Alt'): Promise<string | null> {
    const box = await this.page.evaluate(
      wanted => document.querySelector(wanted)?.getBoundingClientRect().toJSON() as DOMRect | undefined,
      selector,
    );
    if (!box) return null;
    if (modifier) await this.page.keyboard.down(modifier);
    const { under } = await this.clickAt(box);
    if (modifier) await this.page.keyboard.up(modifier);
    return under;
  }

  /** Presses the middle of this area, whatever stands there by now. */
  async clickAt({ x, y, width, height }: Pick<DOMRect, 'x' | 'y' | 'width' | 'height'>) {
    await this.page.mouse.click(x + width / 2, y + height / 2);
    const now = await this.page.evaluate(() => sight.atLastInput);
    this.at = now.under ? [now.under] : [];
    this.#before = now;
    this.#way = null;
    this.#since = performance.now();
    return now;
  }

  // ---- Changes

  isTaken(field: Field, uuid: string | undefined): boolean {
    const text = this.#before.rows.find(row => row.uuid === uuid)?.text ?? '';
    const isMeant = this.#words.some(word => word.field === field && word.meant.includes(uuid!));
    return isMeant || this.input.shop[field === 'title' ? 'isTitled' : 'isPriced'](text);
  }

  /** A text that nobody has typed before. Every third one hides its entry. */
  beginWord(field: Field, meant = this.at): Word {
    const number = this.#words.length + 1;
    const hides = !this.random.below(3);
    const text = field === 'title' ? `a${number}${hides ? 'x' : 'z'}` : String((hides ? 700 : 100) + number);
    const known = new Set(this.#before.rows.map(({ uuid }) => uuid));
    const word = { text, field, meant, known, since: this.#since, ended: Infinity };
    this.#words.push(word);
    this.note(`  types ${text}`);
    return word;
  }

  endWord() {
    this.#words.at(-1)!.ended = performance.now();
  }

  /**
   * Types a word behind the selected text. Whoever is quick does not look where the selection is. False if the
   * colleague has taken the entry away.
   */
  async type(field: Field, { isQuick = false, firstKey }: { isQuick?: boolean; firstKey?: 'Enter' } = {}) {
    const word = this.beginWord(field);
    const { text } = word;
    const { selected } = await this.press(firstKey ?? text[0]!);
    for (const key of text.slice(firstKey ? 0 : 1)) await this.press(key);
    if (!isQuick) {
      if (selected && !this.#isAt(selected)) throw new Error(`Without a key, "${this.nameOf(selected)}" was selected`);
      word.meant = this.at = [selected ?? NONE];
    }
    if (this.at.includes(NONE)) this.at = [];
    const now = await this.until(({ field }) => field?.text.endsWith(text), `"${text}" belongs to`);
    if (!now) {
      await this.page.keyboard.press('Escape');
      return false;
    }
    const { uuid } = now.field!;
    if (!this.#isAt(uuid) && !(this.#isDisturbed() && this.#isBeside(uuid))) {
      const wanted = this.at.map(each => `"${this.nameOf(each)}"`).join(' or ');
      throw new Error(`"${text}" belongs to ${wanted}, not to "${this.nameOf(uuid, now)}"`);
    }
    word.meant = [uuid];
    this.#standAt(uuid, now);
    if (this.input.shop.screen === 'table' ? Number(text) > 500 : text.endsWith('x')) this.#hidden.add(uuid);
    return true;
  }

  tick(uuid: string | null | undefined, now?: Sight) {
    if (!uuid || uuid === NONE) return;
    this.note(`  ticks "${this.nameOf(uuid, now)}"`);
    this.#ticks.push({ uuid, isSure: !this.#isDisturbed() });
    if (this.input.shop.screen === 'table') this.#hidden.add(uuid);
  }

  async archive(): Promise<Sight> {
    const now = await this.press('Delete');
    this.note(`  archives "${this.nameOf(now.selected, now)}"`);
    if (now.selected) this.#archived.add(now.selected);
    if (now.selected) this.#hidden.add(now.selected);
    return now;
  }

  // ---- The end

  #lineOf = (entry: Entry) => {
    const { keys, isDone } = this.input.shop;
    const marks = [entry[keys.paid] && 'paid', isDone(entry) && 'done', entry.deprecated_at && 'archived'];
    return [entry.displayString, entry[keys.price], ...marks].filter(Boolean).join(' ');
  };

  /** Whatever is not as the person meant it. */
  #faultsIn(entries: Entry[]): string[] {
    const { shop, colleague } = this.input;
    const { keys, screen } = shop;
    const faults: string[] = [];
    const mayBeLost = ({ meant, since, ended }: Word) =>
      meant.some(uuid => uuid === NONE || colleague.tookAway(uuid, since, ended));
    for (const word of this.#words) {
      const { text, field, meant, known } = word;
      const holders = entries.filter(entry =>
        field === 'title' ? entry.displayString.includes(text) : entry[keys.price] === Number(text),
      );
      const isMeant = ({ uuid }: Entry) =>
        meant.includes(uuid) || (meant.includes(NEW) && !known.has(uuid) && !colleague.has('add', uuid));
      if (holders.length === 0 && !mayBeLost(word)) faults.push(`"${text}" is lost`);
      if (holders.length > 1) faults.push(`"${text}" stands in several entries`);
      for (const entry of holders)
        if (!isMeant(entry)) faults.push(`"${text}" was not meant for "${this.#lineOf(entry)}"`);
    }
    for (const entry of entries) {
      const { uuid, displayString } = entry;
      const isTouched =
        colleague.has('archive', uuid) ||
        (screen === 'board' && colleague.has('move', uuid)) ||
        this.#ticks.some(({ isSure }) => !isSure);
      const isTicked = !!(screen === 'table' ? entry[keys.paid] : shop.isDone(entry));
      const ticks = this.#ticks.filter(tick => tick.uuid === uuid).length;
      const isArchived = this.#archived.has(uuid) || colleague.has('archive', uuid);
      const isCutOff = this.#words.some(word => word.meant.includes(uuid) && mayBeLost(word));
      if (displayString.split(/a\d+[xz]/).length > 2) faults.push(`"${displayString}" holds two words`);
      if (!isCutOff && !shop.isWhole(displayString)) faults.push(`"${displayString}" holds a part of a word`);
      if (!isTouched && isTicked !== ticks % 2 > 0) faults.push(`"${this.#lineOf(entry)}" was ticked ${ticks} times`);
      if (!entry.deprecated_at === isArchived)
        faults.push(`"${this.#lineOf(entry)}" was ${isArchived ? '' : 'not '}archived by anybody`);
    }
    return faults;
  }

  /** The last change may only be on its way, so this waits for it. */
  async hasKeptAll() {
    const { device, account, shop, colleague, patience } = this.input;
    await colleague.arrived();
    const body = { allowDeprecated: true };
    const latest = performance.now() + patience;
    for (;;) {
      await device.hasSaved();
      const entries = await account.call('POST lists/:listAllId/entries/filter', { ...shop.at, body });
      const faults = this.#faultsIn(entries);
      if (faults.length === 0) return;
      if (performance.now() < latest) continue;
      this.note(`At the end there are: ${entries.map(this.#lineOf).join(', ')}`);
      throw new Error(faults.join('\n'));
    }
  }
}
