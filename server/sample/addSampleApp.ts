import type { Context } from '../core/Context';
import { hashOf, newSecret } from '../core/secrets';
import { clients, grants } from '../oauth/tables';

/** An outside app that the person has registered and let in. Nobody knows its secret until they reset it. */
export function addSampleApp(c: Context, userId: number): void {
  const url = 'https://planner.example';
  const { id: clientId } = clients(c).insert({
    userId,
    name: 'Week Planner',
    url,
    redirectUri: `${url}/callback`,
    privacyPolicyUrl: `${url}/privacy`,
    termsOfServiceUrl: `${url}/terms`,
    secretHash: hashOf(newSecret()),
  });
  grants(c).insert({ userId, clientId });
}
