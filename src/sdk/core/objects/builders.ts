import type { ActionIdentifiers, ActionName, ActionObjectOf, ActionPayload } from '../protocol/actions';

/** Only builds: nothing is sent until the result is dispatched. */
export type Builder<A extends ActionName> = (
  ...payload: {} extends ActionPayload<A> ? [payload?: ActionPayload<A>] : [payload: ActionPayload<A>]
) => ActionObjectOf<A>;

type ActionsOn<Identifiers> = { [A in ActionName]: Identifiers extends ActionIdentifiers<A> ? A : never }[ActionName];

export const build = <A extends ActionName>(
  action: A,
  identifiers: ActionIdentifiers<A>,
  payload: ActionPayload<A>,
): ActionObjectOf<A> => ({ action, identifiers, payload });

/** For each given name a builder that passes its payload on unchanged. */
export function builders<Identifiers, const Names extends Record<string, ActionsOn<Identifiers>>>(
  identifiers: Identifiers,
  actionsByName: Names,
) {
  const bound = Object.entries(actionsByName).map(([name, action]) => [
    name,
    (payload: unknown) => ({ action, identifiers, payload: payload ?? {} }),
  ]);
  return Object.fromEntries(bound) as { -readonly [Name in keyof Names]: Builder<Names[Name] & ActionName> };
}
