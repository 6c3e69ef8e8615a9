import type { Scope } from '@/shell/Scope';
import { SubscriptionService } from '@/shell/services';
import { createSubscriptions } from './createSubscriptions';

export const provideSubscriptions = (scope: Scope) => SubscriptionService.provide(() => createSubscriptions(scope));
