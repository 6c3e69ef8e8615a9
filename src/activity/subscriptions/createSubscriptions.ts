import { describeError } from '@/localization/describeError';
import { eventBus } from '@/shared/eventBus';
import type { Subscription } from '@/shared/records/activity';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { ApiRestClient, AuthenticationService, ToastService, VoxnikStore } from '@/shell/services';
import { requireConnection } from '@/ui/dialogs/requireConnection';
import type { Followed } from './Followed';

const keyOf = ({ listId, filterId, listEntryId }: Followed) => [listId, filterId, listEntryId].join();

function send(method: 'GET' | 'POST' | 'DELETE', { listId: listAllId, filterId, listEntryId }: Followed) {
  const rest = ApiRestClient();
  const name = `${method} users/me/subscriptions/lists/:listAllId` as const;
  const body = method === 'POST' ? {} : undefined;
  if (filterId) return rest(`${name}/filter/:filterAllId`, { params: { listAllId, filterAllId: filterId }, body });
  if (listEntryId) return rest(`${name}/entries/:entryAllId`, { params: { listAllId, entryAllId: listEntryId }, body });
  return rest(name, { params: { listAllId }, body });
}

/** What the user follows. Only the server knows: it is asked once about each thing on show, and pushes what changes. */
export function createSubscriptions(scope: Scope) {
  const voxnik = VoxnikStore();
  /** Never copied: thousands of followed tasks may be moved at once, and each of them is a push of its own. */
  const answers$ = new ObservableValue(new Map<string, boolean>());
  /**
   * What need not be asked again. Each request stores a mark of its own; if another one has replaced it, the answer is
   * outdated.
   */
  const asked = new Map<string, symbol>();

  function store(things: Followed[], isSubscribed: boolean) {
    const answers = answers$.getValue();
    for (const key of things.map(keyOf)) {
      asked.set(key, Symbol());
      answers.set(key, isSubscribed);
    }
    answers$.setValue(answers);
  }

  function ask(followed: Followed) {
    const [key, mark] = [keyOf(followed), Symbol()];
    asked.set(key, mark);
    send('GET', followed).then(
      found => asked.get(key) === mark && store([followed], !!found),
      () => asked.get(key) === mark && asked.delete(key),
    );
  }

  /** Keeps showing the old answers. Every component that shows one is drawn again, and so asks again. */
  function doubtAnswers() {
    asked.clear();
    answers$.setValue(answers$.getValue());
  }

  async function change(followed: Followed, isSubscribed: boolean): Promise<boolean> {
    try {
      requireConnection();
      await send(isSubscribed ? 'POST' : 'DELETE', followed);
      store([followed], isSubscribed);
      return true;
    } catch (error) {
      const message = describeError(error);
      ToastService().create({ type: 'error', message, showOkayButton: true, uniqueKey: message });
      return false;
    }
  }

  scope.add(eventBus.on('socket::push::subscriptions', ({ action, data }) => store(data, action !== 'delete')));
  // Changes that the server announces while the connection is down are lost.
  scope.add(voxnik.onConnectionChanged(({ onLine }) => onLine && doubtAnswers()));
  scope.add(eventBus.on('voxnik-activities-outdated', doubtAnswers));

  return {
    /** For markup, which then follows the answer. False until the server has answered. */
    isUserSubscribedTo(followed: Followed): boolean {
      const key = keyOf(followed);
      if (!asked.has(key) && !AuthenticationService().isGuest() && voxnik.isOnline()) ask(followed);
      return answers$.getValue().get(key) ?? false;
    },

    /** Neither fails: they tell the person what went wrong, and give false. */
    subscribeMeTo: (followed: Followed) => change(followed, true),
    unsubscribeMeFrom: (followed: Followed) => change(followed, false),

    async getSubscriptionsForMe(): Promise<Subscription[]> {
      const before = new Map(asked);
      const all = await ApiRestClient()('GET users/me/subscriptions');
      const notOvertaken = all.filter(each => asked.get(keyOf(each)) === before.get(keyOf(each)));
      store(notOvertaken, true);
      return all;
    },
  };
}

export type Subscriptions = ReturnType<typeof createSubscriptions>;
