import { mapValues } from 'es-toolkit';
import { type App, apps, defaultApp } from '@/shared/constants/apps';
import { deviceTimezone } from '@/shared/dates/zonedTime';
import type { List } from '@/shared/records/list';
import { completeAccount, createPerson, installApp } from '../accounts/createAccount';
import { storeSettings } from '../accounts/ownUser';
import { hashNewPassword } from '../accounts/passwords';
import { emails, primaryEmailOf, type UserRow } from '../accounts/users';
import { momentOf, plantList, plantTask, todoField } from '../clones/plantList';
import { addComment } from '../comments/commentRoutes';
import { type Change, change, type UserChange } from '../core/change';
import { isoTime } from '../core/Clock';
import type { Context } from '../core/Context';
import { randomText } from '../core/secrets';
import { files } from '../files/files';
import type { Received } from '../files/receiveUploads';
import { updateField } from '../fields/fieldChanges';
import { schemaOf } from '../fields/schemaOf';
import { homeFolder } from '../lists/homeFolder';
import { updateList } from '../lists/listChanges';
import { isInbox } from '../lists/resourceTags';
import { lists, userTags } from '../lists/tables';
import { createWorkspace } from '../lists/workspaceChanges';
import { subscribe } from '../notifications/subscriptions';
import { createReminder, derivedAlarm } from '../reminders/reminderChanges';
import { setRole } from '../sharing/accessChanges';
import { changeTags } from '../tags/tagAssignments';
import { addGeneralSample } from './addGeneralSample';
import { addSampleApp } from './addSampleApp';
import { addSampleCalendar } from './addSampleCalendar';
import { addSampleGantt } from './addSampleGantt';
import { addSampleMindmap } from './addSampleMindmap';
import { addSampleOlderMindmap } from './addSampleOlderMindmap';
import { addSampleOrganization } from './addSampleOrganization';
import { addSampleOutline } from './addSampleOutline';
import { addSamplePersonalCalendar } from './addSamplePersonalCalendar';
import { addSampleView } from './addSampleView';
import { addSampleWiki } from './addSampleWiki';
import { repeat } from './repeat';
import { storeSampleFiles } from './sampleFiles';
import { inboxes, type Person, sampleLists, type SampleTask } from './sampleLists';

const accounts = {
  Anna: { fullname: 'Anna Keller', address: 'anna@example.com' },
  Bert: { fullname: 'Bert Lang', address: 'bert@example.com' },
};

interface Cast {
  people: Record<Person, UserRow>;
  stored: Map<string, Received>;
}

const actAs = <Result>(outer: Context, user: UserRow, work: (c: UserChange) => Result, app: App = defaultApp) =>
  change(outer, { user, appType: app.type }, work);

const newPassword = () =>
  `${randomText(6, 'abcdefghjkmnpqrstuvwxyz')}-${randomText(4, '23456789')}-${randomText(6, 'abcdefghjkmnpqrstuvwxyz')}`;

function addTask(c: UserChange, list: List, task: SampleTask, { people, stored }: Cast) {
  const userId = c.user.id;
  const place = { listId: list.id, elementId: todoField(c, list.id, 'files').id, uploaderId: userId };
  const entry = plantTask(c, list.id, {
    ...task,
    personIds: task.who?.map(name => people[name].id),
    fileIds: task.files?.map(name => files(c).insert({ ...stored.get(name)!, ...place }).id),
  });
  if (task.isStarred) changeTags(c, userId, entry, () => [userTags(c).first({ userId, isPrimary: true })!.id]);
  if (task.remindAt)
    createReminder(c, entry, { userId, ...derivedAlarm(c, momentOf(c, task.due ?? 1, task.remindAt)) });
  if (task.repeats)
    repeat(c, entry, todoField(c, list.id, 'dueDate').id, task.repeats, momentOf(c, task.due ?? 0, task.at));
  for (const [author, words] of task.comments ?? []) {
    const message = words.replaceAll(/@(\w+)/g, (_, name: Person) => `@${people[name].username}`);
    actAs(c, people[author], as => addComment(as, list, { message }, entry));
  }
}

function addLists(outer: Change, cast: Cast) {
  const { Anna, Bert } = cast.people;
  for (const [name, user] of Object.entries(cast.people))
    actAs(outer, user, c => {
      storeSettings(c, user.id, { welcomeDialogDismissed: true });
      const inbox = lists(c).all({ created_by: user.id }).find(isInbox)!;
      for (const task of inboxes[name as Person]) addTask(c, inbox, task, cast);
    });

  const folders = actAs(outer, Anna, c => {
    const [Home, Work] = ['Home', 'Work'].map(name => createWorkspace(c, { name }).id) as [number, number];
    setRole(c, { workspaceId: Home }, Bert.id, 'workspaceAdmin');
    return { Home, Work };
  });
  for (const plan of sampleLists)
    actAs(outer, cast.people[plan.owner], c => {
      const list = plantList(c, plan, {
        workspaceId: plan.folder ? folders[plan.folder] : homeFolder(c, c.user.id).id,
      });
      if (plan.isShared) setRole(c, { listId: list.id }, (plan.owner === 'Anna' ? Bert : Anna).id, 'listAdmin');
      for (const task of plan.tasks) addTask(c, list, task, cast);
      if (plan.isShared) subscribe(c, { userId: Anna.id, listId: list.id, filterId: null, listEntryId: null });
    });
}

/**
 * Two people with lists of their own and shared ones, dated around today. Returns how to sign in as them, which cannot
 * be found out later; nothing when they exist already.
 */
export async function addSampleData(server: Context): Promise<{ address: string; password: string }[]> {
  if (emails(server).count({ email: Object.values(accounts).map(account => account.address) })) return [];
  const passwords = mapValues(accounts, newPassword);
  const hashes = {
    Anna: await hashNewPassword(server, passwords.Anna),
    Bert: await hashNewPassword(server, passwords.Bert),
  };
  const stored = await storeSampleFiles(server);

  change(server, { user: null, appType: defaultApp.type }, c => {
    const people = mapValues(accounts, ({ fullname, address }, name) => {
      const now = isoTime(c.clock.now());
      const details = { fullname, timezone: deviceTimezone(), terms_accepted_at: now, privacy_policy_accepted_at: now };
      return completeAccount(c, createPerson(c, fullname, address), { ...details, passwordHash: hashes[name] });
    });
    addLists(c, { people, stored });
    const general = addGeneralSample(c, people.Anna.id, [people.Bert.id]);
    addSampleView(c, people.Anna.id, general);
    const handbook = addSampleWiki(c, people.Anna.id, general);
    actAs(c, people.Anna, own => {
      const owner = schemaOf(own, handbook.list.id).elements.find(({ name }) => name === 'Owner')!;
      updateField(own, owner, { visibleInPublicList: false });
      updateList(own, handbook.list, { isPublic: true });
    });
    const launch = addSampleCalendar(c, people.Anna.id, general.folder.id);
    const plan = addSampleGantt(c, people.Anna.id, general.folder.id);
    addSampleMindmap(c, people.Anna.id, addSampleOutline(c, people.Anna.id, general.folder.id));
    const ideas = actAs(c, people.Bert, own => createWorkspace(own, { name: 'Ideas' }), apps.base);
    const party = addSampleOlderMindmap(c, people.Bert.id, ideas.id);
    actAs(c, people.Bert, own => setRole(own, { listId: party.list.id }, people.Anna.id, 'listAdmin'), apps.base);
    for (const { id } of Object.values(people)) {
      // Whoever has no folder of the general app yet is given an empty one.
      installApp(c, id, apps.base.type);
      addSamplePersonalCalendar(c, id, [
        { list: launch.list, date: launch.fields.date },
        { list: plan.list, date: plan.fields.date },
        { list: general.list, date: general.fields.Due },
      ]);
    }
    addSampleApp(c, people.Anna.id);
    addSampleOrganization(c, people.Anna.id, people.Bert.id, general.folder.id);
    // Only now, so that a mail host is sent nothing of all the above.
    for (const { id } of Object.values(people)) emails(c).update(primaryEmailOf(c, id)!.id, { isVerified: true });
  });
  return Object.values(mapValues(accounts, ({ address }, name) => ({ address, password: passwords[name] })));
}
