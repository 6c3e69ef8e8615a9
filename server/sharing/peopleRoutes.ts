import { accessTypes } from '@/shared/constants/resources';
import { buildListEmailAddress } from '@/shared/text/buildListEmailAddress';
import { buildInitialsFromFullname } from '@/shared/text/personNames';
import { replaceDiacriticsWithAsciiCharacters } from '@/shared/text/replaceDiacriticsWithAsciiCharacters';
import { mailInvitation } from '../accounts/accountMails';
import { checkedAddress } from '../accounts/addresses';
import { emails, primaryEmailOf, publicUser, publicUsers, users } from '../accounts/users';
import type { UserChange } from '../core/change';
import { Refusal } from '../core/Refusal';
import { flag, integer, nullable, optional, text, uuid } from '../core/shapes';
import { t } from '../core/speech';
import { route } from '../http/route';
import { sendMail } from '../mail/sendMail';
import { announcePerson, scopeOf } from './accessChanges';
import { personBehind } from './invitePerson';
import { acquaintancesOf, knownPerson } from './knownPerson';
import { reachOf } from './reach';
import { mergePerson, replacePerson } from './replacePerson';
import { accesses, membersOfList, requireList, requireWorkspace } from './rights';

const searchLimit = 50;

const folded = (words: string) => replaceDiacriticsWithAsciiCharacters(words).toLowerCase();

const acquaintances = (c: UserChange) => publicUsers(c, acquaintancesOf(c));

function unregistered(c: UserChange, allId: string) {
  const person = users(c).get(allId);
  if (person.registered_at) throw new Refusal('BAD_REQUEST', 'REFUSALS.HAS_ACCOUNT');
  return person;
}

export const peopleRoutes = [
  // Strangers are found only by their whole address.
  route('GET users', c => {
    const { query = '', includeSelf } = c.query({ query: optional(text()), includeSelf: optional(flag) });
    const wanted = folded(query.trim());
    const byAddress = personBehind(c, query.trim());
    const found = byAddress?.registered_at
      ? [publicUser(c, byAddress)]
      : acquaintances(c).filter(
          ({ id, fullname, username }) => id === byAddress?.id || folded(`${fullname}\n${username}`).includes(wanted),
        );
    return { users: found.filter(user => includeSelf !== false || user.id !== c.user.id).slice(0, searchLimit) };
  }),

  route('GET users/:userAllId/public', c => publicUser(c, knownPerson(c, c.params.userAllId))),
  route('GET users/me/views/user-assignments/suggested-users', acquaintances),

  route('GET users/me/matching-accesses/:userAllId', c => {
    const [own = [], others = []] = [c.user, users(c).get(c.params.userAllId)].map(({ id }) => reachOf(c, id).accesses);
    const shared = (type: string) => {
      const idsIn = (held: typeof own) => held.filter(each => each.resourceType === type).map(each => each.resourceId);
      const theirs = new Set(idsIn(others));
      return idsIn(own).filter(id => theirs.has(id));
    };
    return { workspaceIds: shared(accessTypes.WORKSPACE), listIds: shared(accessTypes.LIST) };
  }),

  // The address's owner will get every role of the placeholder, so the caller must be able to give each of them.
  route('POST users/:userAllId/invite', c => {
    const body = c.body({ email: text(), name: nullable(text(100)) });
    const address = checkedAddress(body.email);
    const placeholder = unregistered(c, c.params.userAllId);
    const scopes = accesses(c).all({ userId: placeholder.id, organizationId: null }).map(scopeOf);
    if (!scopes.length) throw new Refusal('NOT_FOUND');
    for (const scope of scopes) {
      if ('listId' in scope) requireList(c, scope.listId, 'createListAccesses', { inTrash: true });
      else requireWorkspace(c, scope.workspaceId, 'createWorkspaceAccesses');
    }

    let person = personBehind(c, address);
    if (person?.id !== placeholder.id && primaryEmailOf(c, placeholder.id))
      throw new Refusal('BAD_REQUEST', 'REFUSALS.INVITED_WITH_OTHER_ADDRESS');
    if (!person) {
      const fullname = body.name?.trim() || placeholder.fullname;
      emails(c).insert({ userId: placeholder.id, email: address, isPrimary: true });
      person = users(c).update(placeholder.id, { fullname, initials: buildInitialsFromFullname(fullname) });
      announcePerson(c, person);
    } else if (person.id !== placeholder.id) mergePerson(c, placeholder, person);
    if (!person.registered_at) mailInvitation(c, primaryEmailOf(c, person.id)!, scopes);
    return publicUser(c, person);
  }),

  route('PUT lists/:listAllId/users/:userAllId/replace', c => {
    const from = unregistered(c, c.params.userAllId);
    const body = c.body({ replacementUserId: integer, replacementUserUuid: optional(uuid) });
    const to = knownPerson(c, body.replacementUserUuid ?? body.replacementUserId);
    const access = accesses(c).first({ listId: c.list.id, userId: from.id });
    if (!access) throw new Refusal('NOT_FOUND');
    if (from.id !== to.id) replacePerson(c, from, to, [access], [c.list.id]);
  }),

  route(
    'POST users/me/sendListAddress',
    c => {
      const hashShape = { type: 'string', customCheck: (value: string) => /^\w{1,100}$/.test(value) } as const;
      const { listId, hash } = c.body({ listId: integer, hash: hashShape });
      const list = requireList(c, listId, 'getList');
      const { inboundMail } = c.settings;
      if (!inboundMail) throw new Refusal('BAD_REQUEST', 'REFUSALS.NO_INCOMING_MAIL');
      const addressFor = (assignee?: string) =>
        buildListEmailAddress({ creator: c.user.username, assignee, listId, hash, domain: inboundMail.domain });
      const examples = publicUsers(c, membersOfList(c, list)).map(({ fullname: user, username }) => {
        const heading = t('LIST_ADD_ONS.EMAIL_TO_LIST.ASSIGNMENT_EXAMPLES.ASSIGNED_TO_USER', { user });
        return `${heading}\n${addressFor(username)}`;
      });
      sendMail(c, {
        to: { name: c.user.fullname, address: primaryEmailOf(c, c.user.id)!.email },
        subject: `${t('LIST_ADD_ONS.EMAIL_TO_LIST.NAME')}: ${list.name}`,
        paragraphs: [t('LIST_ADD_ONS.EMAIL_TO_LIST.DETAILS'), addressFor(), ...examples],
      });
    },
    { isRateLimited: true },
  ),
];
