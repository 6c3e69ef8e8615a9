import { answerQuestion, type PermissionQuestion } from '@/sdk/core/objects/permissionChecks';
import { ownAccesses$ } from '@/shell/ownAccesses';

/**
 * Whether to offer something; the server decides whether it is allowed. Called in markup, it follows the user's roles,
 * without a subscription or a late answer of its own. False, negated or not, until the roles are known.
 */
export function hasPermissions(question: PermissionQuestion): boolean {
  const accesses = ownAccesses$().getValue();
  return accesses !== null && answerQuestion(accesses, question);
}
