import { listAddons } from '@/shared/constants/addons';
import { viewTypes } from '@/shared/constants/viewTypes';
import { valueKey } from '@/shared/records/entry';
import { newUuid } from '@/shared/uuid';
import { openList } from '../entries/testing/openList';
import { addWithFile, formWith, redPicture } from '../files/testing/upload';
import { furnishOrganization } from '../organizations/testing/furnishOrganization';
import type { TestPerson, TestServer } from './startTestServer';

export type FurnishedAccount = Awaited<ReturnType<typeof furnishedAccount>>;

/**
 * A new person with one record of every kind, an organization only if wanted. Each of its private texts holds `word`;
 * `member` works in its list.
 */
export async function furnishedAccount(server: TestServer, word: string, member: TestPerson, hasOrganization = false) {
  const person = await server.register(`Person ${newUuid()}`);
  const { call } = person;
  const name = { name: word };
  const workspace = await call('POST workspaces', { body: name });
  const inWorkspace = { workspaceAllId: workspace.id };
  const list = await openList(person, await person.createList(word, workspace.id));
  const otherList = await openList(person, word);
  const trashedList = await person.createList(word);
  await call('DELETE lists/:listAllId', { params: { listAllId: trashedList.id } });
  const { params } = list;
  const hash = newUuid();
  const settings = { ...list.list.settings, [listAddons.ICAL_LINK.key]: { hash } };
  await call('PUT lists/:listAllId', { params, body: { settings } });

  const fields = {
    notes: list.tagged('notes'),
    stage: list.tagged('stage'),
    date: list.tagged('dueDate'),
    persons: list.tagged('assignments'),
    files: list.tagged('files'),
    number: await list.addField('Number', word),
    outline: await list.addField('Subentries', word),
    dependencies: await list.addField('Dependencies', word),
    references: await list.addField('References', word, { elementData: { childListUUID: otherList.list.uuid } }),
  };
  const { access } = await person.share(list.list, member, 'listUser');
  const { access: workspaceAccess } = await call('POST workspaces/:workspaceAllId/accesses', {
    params: inWorkspace,
    body: { userId: member.id, userUuid: member.user.uuid },
  });
  const invitedAddress = `${newUuid()}@example.com`;
  const invited = await call('POST lists/:listAllId/invites', { params, body: { email: invitedAddress } });

  const { file, entry } = await addWithFile(person, list, formWith(await redPicture(4, 4), word));
  const checklist = { uuid: newUuid(), name: word, items: [{ text: word, checked: false }] };
  await list.update(entry, {
    [list.titleKey]: word,
    [valueKey(fields.date, 'date')]: '2090-01-01T00:00:00.000Z',
    checklists: [checklist],
  });
  const [neighbour, referenced] = [await list.add(word), await otherList.add(word)];
  const trashed = await list.trash(await list.add(word));
  const onEntry = list.at(entry);
  const rule = await call('POST lists/:listAllId/elements/:elementAllId/entries/:entryAllId/recurrence/rules', {
    params: { ...onEntry, ...list.atField(fields.date) },
    body: { frequency: 'DAILY', interval: 1, type: 'task', dateTimeStart: '2090-01-01T00:00:00.000Z', timezone: 'UTC' },
  });
  const upload = async () => (await call('POST files', { body: formWith(await redPicture(4, 4), word) }))[0]!;
  const relative = { listId: list.list.id, elementId: fields.date.id, offset: '1 day' };
  const { clientId } = await call('POST oauth/clients', {
    body: { clientName: 'App', redirectUri: 'https://app.example' },
  });
  const asked = await person.send('GET oauth/authorize', { query: { client_id: clientId } });

  return {
    organization: hasOrganization ? await furnishOrganization(server, person, word) : null,
    clientId,
    requestKey: asked.headers.get('location')!.split('=')[1]!,
    person,
    member,
    workspace,
    list,
    otherList,
    trashedList,
    hash,
    fields,
    access,
    workspaceAccess,
    invited,
    invitedAddress,
    file,
    checklist,
    entry: await list.get(entry),
    neighbour,
    referenced,
    trashed,
    rule,
    // On an entry that nobody comments on, so that no call leaves.
    webhook: await call('POST webhooks', {
      body: { triggerType: 4, url: `https://1.1.1.1/${word}`, listId: list.list.id, listEntryId: trashed.id },
    }),
    picture: await upload(),
    background: await call('POST backgrounds/lists/:listAllId', { params, body: { fileId: (await upload()).id } }),
    view: await call('POST users/me/lists/:listAllId/views', { params, body: { ...name, type: viewTypes.LIST } }),
    personalView: await call('GET users/me/calendar/preferred'),
    filter: await call('POST users/me/lists/:listAllId/filters', { params, body: { ...name, isPublic: true } }),
    comment: await call('POST users/me/lists/:listAllId/entries/:entryAllId/activities', {
      params: onEntry,
      body: { message: word },
    }),
    workspaceComment: await call('POST users/me/workspaces/:workspaceAllId/activities', {
      params: inWorkspace,
      body: { message: word },
    }),
    tag: await call('POST users/me/tags', { body: { ...name, colorHex: '#123456' } }),
    reminder: (
      await call('POST users/me/reminders', { body: { reminders: [{ ...relative, entryId: entry.id }] } })
    )[0]!,
    reminderTemplate: await call('POST users/me/reminders/templates', { body: { reminderTemplate: relative } }),
    email: (await call('POST users/me/emails', { body: { email: `${newUuid()}@example.com` } })).emails[1]!,
  };
}
