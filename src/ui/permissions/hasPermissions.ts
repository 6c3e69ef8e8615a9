import { answerQuestion, type PermissionQuestion } from '@/sdk/core/objects/permissionChecks';
import { ownAccesses$ } from '@/shell/ownAccesses';

/**
 * Whether to offer something; the server decides whether it is allowed. Answers at once. Called in markup, it follows
 * the user's roles. Until these are known the answer is false, also to a negated question.
 */
export function hasPermissions(question: PermissionQuestion): boolean {
  const accesses = ownAccesses$().getValue();
  return accesses !== null && answerQuestion(accesses, question);
}
