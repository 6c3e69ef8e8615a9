import { RejectType, type Transition } from '@uirouter/core';
import type { Scope } from '@/shell/Scope';
import { RouterService } from '@/shell/services';

/** A route that was redirected, called off or overtaken by another has not failed. */
export function onRouteFailure(scope: Scope, observer: (error: unknown, transition: Transition) => void): void {
  const stop = RouterService().transitions.onError({}, transition => {
    const { type, detail } = transition.error();
    if (type === RejectType.ERROR && transition.isActive()) observer(detail, transition);
  });
  scope.add(() => stop());
}
