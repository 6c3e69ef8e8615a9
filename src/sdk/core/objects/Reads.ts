import type { Loading } from '../facade/Loading';
import type { Subscriptions } from '../facade/Subscriptions';

/**
 * What the facade's objects read with. The objects hold no state of their own, so screens make them freely; each takes
 * only its own keys from what it is given, so that a whole record can stand for its identifiers.
 */
export interface Reads {
  loaders: Loading['loaders'];
  makeSubscribe: Subscriptions['makeSubscribe'];
}
