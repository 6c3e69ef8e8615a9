import { uniq } from 'es-toolkit';
import { getTaskData } from '@/shared/entries/getTaskData';
import { getAllFilterTerms } from '@/shared/filters/getAllFilterTerms';
import { compileSources, type ListScope, type Source } from '@/shared/questions/compileSources';
import { tallyList } from '@/shared/questions/listCounts';
import type { Tally } from '@/shared/questions/Tally';
import type { HostContext } from '../../core/HostContext';
import { notFound } from '../fallbacks';
import { KeptResults, readerOf, type Dependencies } from './KeptResults';
import { Selection } from './Selection';

/** More than there are stored first pages, which are all asked again after a change. */
const KEPT_QUESTIONS = 24;

/** Answers questions from the entries in memory, and keeps the answers current for the next time. */
export class LocalEntries {
  readonly #selections: KeptResults<Selection>;
  readonly #tallies: KeptResults<Tally>;

  constructor(private readonly host: HostContext) {
    this.#selections = new KeptResults(host, KEPT_QUESTIONS);
    this.#tallies = new KeptResults(host, KEPT_QUESTIONS);
  }

  /** Whether the copy is the one to ask. It lacks what was trashed before it was made, which only the server has. */
  canAnswer(listId: number, { allowDeprecated, onlyDeprecated }: Pick<Source, 'allowDeprecated' | 'onlyDeprecated'>) {
    const { isListAvailableOffline, connection } = this.host;
    return isListAvailableOffline(listId) && !((allowDeprecated || onlyDeprecated) && connection.isOnline());
  }

  /** Fails while the list's fields are unknown: a filter would pass over its terms on them. */
  scopeOf(listId: number): ListScope {
    const { data, environment } = this.host;
    if (!data.elements(listId).isKnown && !this.host.isListAvailableOffline(listId)) notFound();
    const listElements = data.elements(listId).all();
    return {
      listElements,
      taskData: getTaskData({ list: data.lists.get(listId) ?? {}, listElements, appType: environment.build.appType }),
      currentUser: data.currentUser.get(),
      userTagAssignments: data.userTagAssignments.all().filter(assignment => assignment.listId === listId),
      now: environment.clock.now(),
    };
  }

  /** All that is held of a list, in no promised order. */
  open(listId: number) {
    const { data } = this.host;
    return { entries: data.entries(listId).all(), listElements: data.elements(listId).all() };
  }

  /** The lists' entries must have been loaded. */
  select(sources: Source[]): Selection {
    const { data, environment } = this.host;
    const dependencies = this.#dependenciesOf(sources);
    return this.#selections.get(dependencies, () => {
      const rules = compileSources(sources, listId => this.scopeOf(listId));
      const collections = dependencies.listIds.map(listId => data.entries(listId));
      return new Selection(collections, rules, environment.clock);
    });
  }

  /** The list's entries must have been loaded. */
  tally(source: Source): Tally {
    const { listId } = source;
    return this.#tallies.get(this.#dependenciesOf([source]), () =>
      tallyList(this.host.data.entries(listId).values(), source, this.scopeOf(listId)),
    );
  }

  /**
   * Computes an answer once the sources' entries are loaded. One that a screen begins with is also stored, so that
   * the next start has it before them. `name` tells apart the questions on the same sources.
   */
  async answer<Answer>(name: string, sources: Source[], skip: number, compute: () => Answer): Promise<Answer> {
    const { question, listIds } = this.#questionOf(name, sources);
    if (skip === 0 && listIds.length > 0 && listIds.every(this.host.isListAvailableOffline)) {
      return this.host.firstPages.answer({ question, listIds, compute });
    }
    await this.host.ensureListStateIsLoaded(...listIds);
    return compute();
  }

  /** For a screen that began before its lists had their copies: the next start has its answer all the same. */
  answerNextStart(name: string, sources: Source[], compute: () => unknown): void {
    this.host.firstPages.note({ ...this.#questionOf(name, sources), compute });
  }

  #questionOf(name: string, sources: Source[]) {
    const { key, listIds } = this.#dependenciesOf(sources);
    return { question: `${name} ${key}`, listIds };
  }

  #dependenciesOf(sources: Source[]): Dependencies & { listIds: number[] } {
    const terms = sources.flatMap(source => getAllFilterTerms(source.filter));
    const readsDates = terms.some(term => term.dateType != null);
    return {
      key: JSON.stringify([sources, readsDates && readerOf(this.host)]),
      listIds: uniq(sources.map(source => source.listId)),
      readsTags: terms.some(term => term.type === 'userTags'),
    };
  }
}
