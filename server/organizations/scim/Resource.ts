import type { Change } from '../../core/change';
import type { Context } from '../../core/Context';
import type { OrganizationRow } from '../tables';
import { ScimRefusal } from './ScimRefusal';

export type Values = Record<string, unknown>;

/** A kind of record that identity providers manage, stored in rows of ours. */
export interface Resource<Row> {
  /** The attributes that a provider can set, as they are before it has set any. */
  empty: Values;
  all(c: Context, organization: OrganizationRow): readonly Row[];
  find(c: Context, organization: OrganizationRow, id: string): Row | undefined;
  /** All of `empty`, and what only we set. */
  valuesOf(c: Context, organization: OrganizationRow, row: Row): Values & { id: string };
  create(c: Change, organization: OrganizationRow, given: Values): Row;
  update(c: Change, organization: OrganizationRow, row: Row, before: Values, after: Values): Row;
  remove(c: Change, organization: OrganizationRow, row: Row): void;
}

export const addressOf = (c: Context, { id }: OrganizationRow, ...path: (string | number)[]): string =>
  [`${c.settings.publicUrl}/api/scim/v2/organizations/${id}`, ...path].join('/');

const longestText = 255;

export function textOf(values: Values, key: string): string | null {
  const value = values[key] ?? '';
  if (typeof value !== 'string' || value.length > longestText)
    throw new ScimRefusal('invalidValue', `"${key}" must be a text with at most ${longestText} characters.`);
  return value.trim() || null;
}
