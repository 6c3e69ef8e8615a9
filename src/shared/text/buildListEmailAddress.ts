// Reserved names, which belong to nobody: a deployment that receives mail puts its own here.
const mailDomains = {
  development: 'lists.development.voxnik.invalid',
  staging: 'lists.staging.voxnik.invalid',
  production: 'lists.voxnik.invalid',
};

interface ListAddress {
  creator: string;
  assignee?: string | null;
  listId: number;
  hash: string;
  env?: string;
}

/** The address whose mails become entries of a list. */
export function buildListEmailAddress({ creator, assignee, listId, hash, env }: ListAddress): string {
  const domain = mailDomains[env === 'staging' || env === 'production' ? env : 'development'];
  return `${[creator, ...(assignee ? [assignee] : []), listId, hash].join('+')}@${domain}`;
}
