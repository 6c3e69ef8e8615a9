import type { SdkRequest } from '../protocol/messages';

type CommandRequest = Extract<SdkRequest, { type: 'commandRequest' }>;

/**
 * The commands of one window whose effect lives only in the host's memory. The window repeats them to a new host,
 * and a host undoes them for a window that is gone.
 */
export class LastingCommands {
  #requests: CommandRequest[] = [];

  note(request: SdkRequest): void {
    if (request.type !== 'commandRequest') return;
    switch (request.function) {
      case 'setLanguage':
      case 'startBackgroundSynchronization':
        this.#forgetOne(held => held.function === request.function);
        this.#requests.push(request);
        break;
      case 'requestSocketRoom':
        this.#requests.push(request);
        break;
      case 'releaseSocketRoom':
        this.#forgetOne(held => held.function === 'requestSocketRoom' && held.params === request.params);
    }
  }

  /** Hands them over and forgets them. */
  take(): CommandRequest[] {
    return this.#requests.splice(0);
  }

  #forgetOne(test: (held: CommandRequest) => boolean) {
    const index = this.#requests.findIndex(test);
    if (index >= 0) this.#requests.splice(index, 1);
  }
}
