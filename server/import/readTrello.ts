import { sortBy } from 'es-toolkit';
import type { Context } from '../core/Context';
import type { ImportedEntry } from './buildImportedList';
import { requireTrello } from './outsideServices';
import { pathStep, readFromService, withQuery } from './readFromService';
import { checklistOf, notesWithLinks, type OutsideLink, timeValue } from './taskValues';

interface Placed {
  id: string;
  name: string;
  pos: number;
}

interface Label {
  id: string;
  name: string;
  color: string | null;
}

interface Card extends Placed {
  idList: string;
  idLabels: string[];
  desc: string;
  due: string | null;
  dueComplete: boolean;
  attachments?: OutsideLink[];
  checklists?: (Placed & { checkItems: (Placed & { state: string })[] })[];
}

export interface TrelloContent {
  columns: readonly { id: string; name: string }[];
  labels: readonly { id: string; name: string; colorHex: string }[];
  entries: readonly ImportedEntry[];
}

/** The service's colours in our palette. */
const colors: Readonly<Record<string, string>> = {
  green: '#2e9e55',
  yellow: '#e8b909',
  orange: '#f08c1a',
  red: '#d92c3a',
  purple: '#8a56d6',
  blue: '#1670e0',
  sky: '#4db2f0',
  lime: '#8cbf36',
  pink: '#e0559b',
  black: '#2c2c2e',
};
const noColor = '#c6c9ce';

/** Most colours also come in a lighter and a darker shade, such as "sky_light". */
const colorOf = ({ color }: Label) => colors[color?.split('_')[0] ?? ''] ?? noColor;

/** The most that one answer holds. */
const cardsPerPage = 1000;
const mostPages = 20;

function entryOf(card: Card): ImportedEntry {
  return {
    values: {
      title: { text: card.name },
      column: { labels: [card.idList] },
      stage: { labels: [card.dueComplete ? 'done' : 'todo'] },
      labels: { labels: card.idLabels },
      notes: { text: notesWithLinks(card.desc, card.attachments ?? []) },
      dueDate: card.due ? timeValue(card.due) : {},
    },
    checklists: sortBy(card.checklists ?? [], ['pos']).flatMap(({ name, checkItems }) =>
      checklistOf(
        sortBy(checkItems, ['pos']).map(item => ({ text: item.name, checked: item.state === 'complete' })),
        name,
      ),
    ),
  };
}

/** All of a board that is not archived, from left to right, by version 1 of the service's interface. */
export async function readTrello(
  c: Pick<Context, 'settings'>,
  { token, boardId }: { token: string; boardId: string },
): Promise<TrelloContent> {
  const { key, apiUrl } = requireTrello(c);
  const authorization = `OAuth oauth_consumer_key="${key}", oauth_token="${encodeURIComponent(token)}"`;
  const ask = <Answer>(path: string, query: Parameters<typeof withQuery>[1]) =>
    readFromService<Answer>(
      'Trello',
      withQuery(`${apiUrl}/1/boards/${pathStep(boardId)}/${path}`, query),
      authorization,
    );

  const columns = sortBy(await ask<Placed[]>('lists', { filter: 'open', fields: 'name,pos' }), ['pos']);
  const labels = await ask<Label[]>('labels', { fields: 'name,color', limit: 1000 });
  const cards: Card[] = [];
  let before: string | undefined;
  for (let page = 0; page < mostPages; page++) {
    const found = await ask<Card[]>('cards', {
      fields: 'name,desc,due,dueComplete,idList,idLabels,pos',
      attachments: true,
      attachment_fields: 'name,url',
      checklists: 'all',
      limit: cardsPerPage,
      before,
    });
    cards.push(...found);
    if (found.length < cardsPerPage) break;
    // The newest come first, and ids begin with the time.
    before = found.map(({ id }) => id).sort()[0];
  }
  const columnIds = columns.map(({ id }) => id);
  const visible = cards.filter(({ idList }) => columnIds.includes(idList));
  const inOrder = sortBy(visible, [({ idList }) => columnIds.indexOf(idList), 'pos']);
  // Every board comes with a label for each colour, most of which nobody ever names or uses.
  const isWanted = ({ id, name }: Label) => name || visible.some(({ idLabels }) => idLabels.includes(id));
  return {
    columns,
    labels: labels.filter(isWanted).map(label => ({
      id: label.id,
      name: label.name || (label.color ?? '–'),
      colorHex: colorOf(label),
    })),
    entries: inOrder.map(entryOf),
  };
}
