/** A page of `all`, counted from 1. */
export function listResponse<Item>(all: readonly Item[], startIndex = 1, count = all.length) {
  // A start below 1 counts as 1 and a negative count as 0. Start 2 with count 1 slices from 1 to
  // 2.
  const start = Math.max(startIndex, 1);
  const page = all.slice(start - 1, start - 1 + Math.max(count, 0));
  return {
    schemas: ['urn:ietf:params:scim:api:messages:2.0:ListResponse'],
    totalResults: all.length,
    startIndex: start,
    itemsPerPage: page.length,
    Resources: page,
  };
}
