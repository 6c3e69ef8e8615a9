import { attempt } from 'es-toolkit';
import type { BuildConstants } from '../protocol/BuildConstants';
import type { FirstAnswer, PageMessage, SdkRequest } from '../protocol/messages';
import type { KeyValueStore } from './KeyValueStore';

declare global {
  /** Names the build and the screen. Left by the start page wherever it can ask ahead. */
  var voxnikStartPlace: string | undefined;
}

/** Read by the start page (scripts/quickStart.mjs). */
export const FIRST_QUESTIONS = 'voxnik-sdk-first-questions';
const KEPT_STARTS = 8;

interface Start {
  place: string;
  message: Extract<PageMessage, { type: 'askAhead' }>;
}

const readingCommands = [
  'getWorkspacesWithListsForMe',
  'getBackground',
  'getDefaultBackground',
  'isListAvailableOffline',
];

const onlyReads = (request: SdkRequest) =>
  request.type === 'loadRequest' || (request.type === 'commandRequest' && readingCommands.includes(request.function));

/**
 * A first screen asks a dozen questions, most of which follow from an answer before, and it asks the same ones at every
 * start. So the start page puts last time's to the host together, before any other code has run. Only questions are
 * stored. An answer is given once, to the very same question, and only if nothing has changed since the host gave it.
 */
export class FirstQuestions {
  #answers = new Map<string, unknown>();
  /** Until the first screen stands. */
  #asked: Map<string, SdkRequest> | undefined = new Map();

  constructor(
    private readonly storage: KeyValueStore,
    private readonly place: string,
    private readonly buildConstants: BuildConstants,
  ) {}

  offer(answers: FirstAnswer[]): void {
    this.#answers = new Map(answers.map(({ question, result }) => [JSON.stringify(question), result]));
  }

  /** Notes the request for the next start, and gives its answer if that is here already. */
  take(request: SdkRequest): { result: unknown } | undefined {
    if (!this.#asked || !onlyReads(request)) return;
    const key = JSON.stringify(request);
    this.#asked.set(key, request);
    const result = this.#answers.get(key);
    return this.#answers.delete(key) ? { result } : undefined;
  }

  end(): void {
    if (!this.#asked) return;
    const { storage, place, buildConstants } = this;
    const own: Start = { place, message: { type: 'askAhead', buildConstants, questions: [...this.#asked.values()] } };
    const [, others] = attempt(() =>
      (JSON.parse(storage.getItem(FIRST_QUESTIONS)!) as Start[]).filter(start => start.place !== place),
    );
    storage.setItem(FIRST_QUESTIONS, JSON.stringify([own, ...(others ?? [])].slice(0, KEPT_STARTS)));
    this.#asked = undefined;
    this.offer([]);
  }
}
