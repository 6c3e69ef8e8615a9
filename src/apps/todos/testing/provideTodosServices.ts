import { onTestFinished } from 'vitest';
import type { Session } from '@/accounts/session/createSession';
import { provideSubscriptions } from '@/activity/subscriptions/provideSubscriptions';
import { provideListData } from '@/lists/data/provideListData';
import { loadLaterTexts } from '@/localization/textTables';
import { forwardEvents } from '@/sdk/core/facade/forwardEvents';
import type { RestClient } from '@/sdk/core/server/createRestClient';
import { deviceOf, startHost } from '@/sdk/testing/startHost';
import type { User } from '@/shared/records/user';
import { rooms } from '@/shared/requests/socketMessages';
import { appConfigProvider } from '@/shell/appConfig';
import { ObservableValue } from '@/shell/ObservableValue';
import { Scope } from '@/shell/Scope';
import { ApiRestClient, AuthenticationService, VoxnikStore } from '@/shell/services';
import type { TestPerson, TestServer } from '../../../../server/testing/startTestServer';
import { todosAnswers } from '../flavour/todosAnswers';

/** The services of a signed-in person's page, without the page, over the real data layer and server. */
export async function provideTodosServices(server: TestServer, person: TestPerson) {
  const host = await startHost(deviceOf(server), person);
  const { voxnik } = host;
  const scope = new Scope();
  onTestFinished(() => scope.destroy());
  scope.add(forwardEvents(voxnik));

  const user$ = new ObservableValue<User | null>(person.user);
  scope.add(voxnik.currentUser().subscribe(user => user$.setValue(user)));
  const session: Partial<Session> = {
    currentUser$: user$,
    requestCurrentUser: async () => user$.getValue(),
    isGuest: () => !user$.getValue(),
    getUserSettings: () => user$.getValue()?.settings ?? {},
  };

  await loadLaterTexts();
  appConfigProvider.assignInContext(todosAnswers);
  VoxnikStore.provide(() => voxnik);
  ApiRestClient.provide(() => person.call as RestClient);
  AuthenticationService.provide(() => session as Session);
  provideListData(scope);
  provideSubscriptions(scope);

  return {
    ...host,
    scope,
    user$,
    hearPushes: () => voxnik.requestSocketRoom(rooms.user(person.id)),
    async setOnline(isOnline: boolean) {
      host.device.setOnline(isOnline);
      await voxnik.checkConnection();
    },
  };
}
