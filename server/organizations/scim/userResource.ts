import { isEqual, keyBy } from 'es-toolkit';
import { buildInitialsFromFullname } from '@/shared/text/personNames';
import { emails, type UserRow, users } from '../../accounts/users';
import type { Change } from '../../core/change';
import type { Context } from '../../core/Context';
import { Refusal } from '../../core/Refusal';
import { isRecord } from '../../core/shapes';
import { isUuid } from '../../core/table';
import { announcePerson } from '../../sharing/accessChanges';
import { inviteMember } from '../inviteMember';
import { createMember, deleteMember, requireManageable, setActive } from '../membership';
import { groupMembers, groups, type MemberRow, members, type OrganizationRow } from '../tables';
import { changeAddress } from './changeAddress';
import { addressOf, type Resource, textOf, type Values } from './Resource';
import { ScimRefusal } from './ScimRefusal';

/** Some providers write booleans as "True" and "False". */
function flagOf(values: Values, key: string): boolean | null {
  const text = String(values[key] ?? '').toLowerCase();
  if (!['', 'true', 'false'].includes(text)) throw new ScimRefusal('invalidValue', `"${key}" must be true or false.`);
  return text ? text === 'true' : null;
}

function mailAddressOf(given: unknown): string | null {
  const all = (Array.isArray(given) ? given : []).filter(isRecord);
  const chosen = all.findLast(email => flagOf(email, 'primary')) ?? all.find(email => email.type === 'work') ?? all[0];
  return chosen ? textOf(chosen, 'value') : null;
}

function read(values: Values) {
  const name = isRecord(values.name) ? values.name : {};
  const [givenName, familyName] = [textOf(name, 'givenName'), textOf(name, 'familyName')];
  return {
    userName: textOf(values, 'userName'),
    externalId: textOf(values, 'externalId'),
    givenName,
    familyName,
    /** The best one first. */
    fullNames: [
      textOf(values, 'displayName'),
      textOf(name, 'formatted'),
      [givenName, familyName].filter(Boolean).join(' '),
    ],
    address: mailAddressOf(values.emails),
    isActive: flagOf(values, 'active'),
  };
}

function requireFreeName(c: Change, { id: organizationId }: OrganizationRow, userName: string | null, ownId?: number) {
  if (
    userName &&
    members(c)
      .all({ organizationId, userName })
      .some(({ id }) => id !== ownId)
  )
    throw new Refusal('RESOURCE_ALREADY_EXISTS', `There is a user "${userName}" already.`);
}

function rename(c: Change, userId: number, fullname: string) {
  if (users(c).get(userId).fullname === fullname) return;
  announcePerson(c, users(c).update(userId, { fullname, initials: buildInitialsFromFullname(fullname) }));
}

interface Person {
  id: number;
  member: MemberRow;
  user: UserRow;
  address: string | undefined;
}

/** Read together: providers look people up one by one, each time among all. */
function peopleOf(c: Context, found: readonly MemberRow[]): Person[] {
  const ids = found.map(member => member.id);
  const userById = keyBy(users(c).all({ id: ids }), user => user.id);
  const emailOf = keyBy(emails(c).all({ userId: ids, isPrimary: true }), email => email.userId);
  return found.map(member => ({
    id: member.id,
    member,
    user: userById[member.id]!,
    address: emailOf[member.id]?.email,
  }));
}

export const userResource: Resource<Person> = {
  empty: {
    userName: null,
    externalId: null,
    displayName: null,
    name: { formatted: null, givenName: null, familyName: null },
    active: null,
    emails: [],
  },

  all: (c, { id }) => peopleOf(c, members(c).all({ organizationId: id })),

  find(c, organization, id) {
    const user = isUuid(id) && users(c).find(id);
    return user ? peopleOf(c, members(c).all({ id: user.id, organizationId: organization.id }))[0] : undefined;
  },

  valuesOf(c, organization, { member, user, address }) {
    const { uuid, fullname, updated_at } = user;
    const { userName, givenName, familyName, externalId, isActive } = member;
    return {
      id: uuid,
      externalId,
      userName: userName ?? address,
      displayName: fullname,
      name: { formatted: fullname, givenName, familyName },
      active: isActive,
      emails: address ? [{ value: address, type: 'work', primary: true }] : [],
      /** Only read where a filter or an answer needs it. */
      get groups() {
        const inside = groupMembers(c).all({ userId: member.id });
        return groups(c)
          .all({ id: inside.map(({ groupId }) => groupId), isAllUsers: false })
          .map(({ id, name }) => ({
            value: String(id),
            display: name,
            $ref: addressOf(c, organization, 'Groups', id),
            type: 'direct',
          }));
      },
      meta: {
        resourceType: 'User',
        created: member.created_at,
        lastModified: [member.updated_at, updated_at].sort().at(-1),
        location: addressOf(c, organization, 'Users', uuid),
      },
    };
  },

  create(c, organization, given) {
    const { userName, externalId, givenName, familyName, fullNames, address, isActive } = read(given);
    if (!userName) throw new ScimRefusal('invalidValue', 'A user needs a "userName".');
    requireFreeName(c, organization, userName);
    const name = (fullNames.find(Boolean) ?? '').slice(0, 100);
    const { id } = createMember(c, organization.id, { name, email: address ?? userName, by: 'scim', externalId });
    members(c).update(id, { userName, givenName, familyName });
    if (isActive === false) setActive(c, id, false, 'scim');
    else inviteMember(c, organization.id, id);
    return peopleOf(c, [members(c).get(id)])[0]!;
  },

  /** Only what the provider has changed, so that whatever people have changed themselves stays. */
  update(c, organization, person, before, after) {
    const [old, now] = [read(before), read(after)];
    if (isEqual(old, now)) return person;
    const { id } = requireManageable(c, organization.id, person.id);
    const { givenName, familyName, externalId, userName } = now;
    if (userName !== old.userName) {
      if (!userName) throw new ScimRefusal('invalidValue', 'A user needs a "userName".');
      requireFreeName(c, organization, userName, id);
      members(c).update(id, { userName });
    }
    members(c).update(id, { givenName, familyName, externalId });
    const fullname = now.fullNames.find((name, index) => name && name !== old.fullNames[index]);
    if (fullname) rename(c, id, fullname.slice(0, 100));
    if (now.address && now.address !== old.address) changeAddress(c, organization, users(c).get(id), now.address);
    if (now.isActive !== null && now.isActive !== old.isActive) {
      setActive(c, id, now.isActive, 'scim');
      if (now.isActive && !users(c).get(id).registered_at) inviteMember(c, organization.id, id);
    }
    return peopleOf(c, [members(c).get(id)])[0]!;
  },

  remove: (c, organization, { id }) => deleteMember(c, organization.id, id, 'scim'),
};
