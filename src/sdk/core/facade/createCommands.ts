import type { PostMessageAndAwaitResponse } from '../ports/connectToHost';
import type { CommandAnswer, CommandName, CommandParams } from '../protocol/commands';
import { voxnikSDKConstants } from '../protocol/voxnikSDKConstants';

export type FacadeCommands = { [C in CommandName]: (params: CommandParams<C>) => Promise<CommandAnswer<C>> };

/** One function for each of the host's commands. The host checks their parameters. */
export const createCommands = (request: PostMessageAndAwaitResponse) =>
  Object.fromEntries(
    Object.keys(voxnikSDKConstants.commands).map(name => [
      name,
      (params: unknown) => request({ type: 'commandRequest', function: name, params }),
    ]),
  ) as FacadeCommands;
