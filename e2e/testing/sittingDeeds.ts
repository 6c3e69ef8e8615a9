import { range } from 'es-toolkit';
import type { ScreenName, Shop } from './createShop';
import { type Field, NEW, NONE, type Sitting } from './Sitting';

/** One of the things that a person does at a screen. */
export function sittingDeeds(ann: Sitting, { screen, fields }: Shop): Promise<void> {
  const { random } = ann;
  const times = range(1 + random.below(4));
  /** Whoever is quick looks up only where it is not clear what comes next. */
  const isQuick = random.below(2) > 0;
  const mayGoOn = async () => (isQuick && ann.at.length === 1 && ann.at[0] !== NONE) || ann.look();

  // ---- Cells

  async function selectCell(field: Field): Promise<boolean> {
    const row = random.pick((await ann.see()).rows);
    const cell = `[role=row][list-entry-uuid="${row?.uuid}"] [list-element-uuid="${fields[field]}"]`;
    const uuid = row && (await ann.click(cell));
    if (!uuid) return false;
    ann.note(`Ann clicks the ${field} of "${ann.nameOf(uuid)}", and presses Esc`);
    if (!(await ann.until(now => now.field?.uuid === uuid, 'The click opens'))) return false;
    await ann.page.keyboard.press('Escape');
    return ann.look();
  }

  async function fillCell(field: Field, lastKey: 'Enter' | 'ArrowDown' | 'ArrowUp'): Promise<boolean> {
    if (!(await ann.type(field, { isQuick }))) return false;
    await ann.go(lastKey);
    ann.endWord();
    return mayGoOn();
  }

  async function fillColumn() {
    const field = random.pick(['title', 'price'] as const);
    if (!(await selectCell(field))) return;
    for (const _ of times) {
      if (!ann.isTaken(field, ann.at[0])) {
        if (!(await fillCell(field, random.pick(['Enter', 'Enter', 'ArrowDown', 'ArrowUp'])))) return;
      } else {
        await ann.go('ArrowDown');
        if (!(await mayGoOn())) return;
      }
    }
    await ann.look();
  }

  async function fillRow() {
    if (!(await selectCell('title'))) return;
    const [uuid] = ann.at;
    if (ann.isTaken('title', uuid) || ann.isTaken('price', uuid) || !(await ann.type('title', { isQuick }))) return;
    await ann.tab();
    ann.endWord();
    if (!(isQuick || (await ann.look())) || !(await ann.type('price', { isQuick }))) return;
    if (screen === 'table' && random.below(2)) await ann.tab();
    else await ann.go('Enter');
    ann.endWord();
    // What follows a row that has just been hidden goes nowhere.
    if (isQuick && ann.at.includes(NONE)) await ann.type('title', { isQuick });
    else await ann.look();
  }

  async function payRows() {
    if (!(await selectCell('price'))) return;
    await ann.press('ArrowRight');
    for (const _ of times) {
      const { selected } = await ann.press('Space');
      ann.tick(isQuick ? ann.at[0] : selected);
      await ann.go('ArrowDown');
      if (ann.at.includes(NEW)) break;
      if (!(await mayGoOn())) return;
    }
    await ann.look();
  }

  async function addRows() {
    ann.note('Ann presses "Add Item…"');
    // A row that has just come may push the button away.
    if (await ann.click('.voxnik-collection-row--add-entry')) return ann.page.keyboard.press('Escape');
    ann.at = [NEW];
    if (!(await ann.look())) return;
    for (const _ of times) if (!(await fillCell('title', 'Enter'))) return;
    await ann.look();
  }

  async function archiveRow() {
    if (!(await selectCell('title'))) return;
    // A row without a title may have only begun. There is nothing to archive then.
    if (ann.nameOf(ann.at[0]!).includes('Task')) return;
    await ann.archive();
    await ann.go('ArrowDown');
    if ((await ann.look()) && !ann.isTaken('title', ann.at[0]) && (await fillCell('title', 'Enter'))) await ann.look();
  }

  // ---- Cards

  async function selectCard(): Promise<boolean> {
    // One leaves a text field, the other clears the selection.
    for (const key of ['Escape', 'Escape']) await ann.page.keyboard.press(key);
    const row = random.pick((await ann.see()).rows);
    const uuid = row && (await ann.click(`main .voxnik-badge[list-entry-uuid="${row.uuid}"]`, 'Alt'));
    if (!uuid) return false;
    ann.note(`Ann selects "${ann.nameOf(uuid)}"`);
    return ann.look();
  }

  async function nameCard(): Promise<boolean> {
    if (ann.isTaken('title', ann.at[0])) return true;
    if (!(await ann.type('title', { isQuick, firstKey: 'Enter' }))) return false;
    await ann.press('Enter');
    ann.endWord();
    return true;
  }

  async function nameCards() {
    if (!(await selectCard())) return;
    // On a slow device, nobody can know what the colleague has just changed.
    ann.isAlone = isQuick && random.below(2) > 0;
    if (ann.isAlone) ann.note('  on a slow device');
    await ann.page.evaluate(delay => void (sight.frameDelay = delay), ann.isAlone ? 500 : 0);
    for (const _ of times) {
      if (!(await nameCard())) break;
      await ann.go('ArrowDown');
      if (!(await mayGoOn())) break;
    }
    ann.isAlone = false;
    await ann.page.evaluate(() => void (sight.frameDelay = 0));
    if (ann.at.length > 0) await ann.look();
  }

  async function addCards() {
    ann.note('Ann goes to "Add Task…"');
    await ann.page.locator('main').getByRole('textbox').first().click();
    for (const _ of times) {
      const { text } = ann.beginWord('title', [NEW]);
      for (const key of [...text, 'Enter']) await ann.press(key);
      ann.endWord();
    }
  }

  async function archiveCard() {
    if (!(await selectCard())) return;
    const { nextToIt } = await ann.archive();
    ann.at = [nextToIt ?? NONE];
    if (!(await ann.look())) return;
    await ann.go('ArrowDown');
    if (await ann.look()) await nameCard();
  }

  // ---- Boxes

  async function tickBoxes() {
    await ann.isAtRest();
    const now = await ann.see();
    const all = await ann.page.evaluate(() =>
      Array.from(
        document.querySelectorAll('main :is(.voxnik-badge [role=checkbox], .voxnik-entry-cell-content__checkbox)'),
        box => ({
          uuid: box.closest('[list-entry-uuid]')!.getAttribute('list-entry-uuid'),
          ...(box.getBoundingClientRect().toJSON() as DOMRect),
        }),
      ),
    );
    // A row without a title may have only begun, and then goes as soon as another is pressed.
    const boxes = all.filter(({ uuid }) => !ann.nameOf(uuid, now).includes('Task'));
    const first = random.below(boxes.length);
    let last = -Infinity;
    ann.note('Ann looks where these stand');
    for (const { uuid, ...box } of boxes.slice(first, first + times.length)) {
      const { under, time, ...now } = await ann.clickAt(box);
      ann.tick(under, now);
      // Rows hold still for a second after each tick.
      if (under !== uuid && time - last < 900) throw new Error('The rows moved between two ticks');
      if (under !== uuid) return;
      last = time;
      // Not before the first tick: until then, rows may move.
      await ann.letColleagueAct();
    }
    if (screen !== 'table' || !boxes[0]) return;
    await ann.go('ArrowDown');
    await ann.look();
  }

  const withCards = [nameCards, nameCards, nameCards, addCards, archiveCard, tickBoxes];
  const deeds: Record<ScreenName, (() => Promise<void>)[]> = {
    table: [fillColumn, fillColumn, fillRow, payRows, addRows, archiveRow, tickBoxes],
    gantt: [fillColumn, fillColumn, fillRow, addCards, archiveRow],
    board: withCards,
    list: withCards,
  };
  return random.pick(deeds[screen])();
}
