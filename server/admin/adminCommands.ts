import { defaultApp } from '@/shared/constants/apps';
import { type Change, change } from '../core/change';
import type { Context } from '../core/Context';
import { Refusal } from '../core/Refusal';
import { organizationCommand } from '../organizations/foundOrganization';
import { staffCommand } from './staffCommand';

export interface AdminCommand {
  /** What follows the command's name. */
  usage: string;
  /** Returns what to tell, or null to show how the command is used. A `Refusal` tells why nothing has changed. */
  run(c: Change, words: string[]): string | null;
}

/**
 * What `npm run admin -- <name> …` can do. Nobody signs in for it: who reaches the data folder could do all of it by
 * hand.
 */
const adminCommands: Record<string, AdminCommand> = {
  staff: staffCommand,
  organization: organizationCommand,
};

export function runAdminCommand(server: Context, [name = '', ...words]: string[]): string {
  const command = Object.hasOwn(adminCommands, name) ? adminCommands[name] : undefined;
  const answer = command && change(server, { user: null, appType: defaultApp.type }, c => command.run(c, words));
  if (answer) return answer;
  const lines = Object.entries(adminCommands).map(([each, { usage }]) => `  npm run admin -- ${each} ${usage}`);
  throw new Refusal('BAD_REQUEST', ['Usage:', ...lines].join('\n'));
}
