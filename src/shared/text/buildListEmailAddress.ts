export interface ListAddress {
  /** A user name, in whose name the entry will be made. */
  creator: string;
  /** The user name of who is to be assigned. */
  assignee?: string | null;
  listId: number;
  hash: string;
  /** Where the server takes in mail. */
  domain: string;
}

/** The address whose mails become entries of a list. */
export const buildListEmailAddress = ({ creator, assignee, listId, hash, domain }: ListAddress): string =>
  `${[creator, ...(assignee ? [assignee] : []), listId, hash].join('+')}@${domain}`;
