/*
 * Lays out the statistics: the checks with input fields come first, then one Ranking for each
 * admin query. A Ranking receives a function that sends its request, a text for failure and a
 * function that turns the answer into markup, so the component keeps no state of its own. The
 * helpers above it phrase counts and names, and lines builds the markup function for answers that
 * are lists.
 */
import type { ComponentChildren } from 'preact';
import { filesize } from '@/localization/filesize';
import { shorten } from '@/shared/text/shorten';
import { InternalApiRestClient } from '@/shell/services';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { Checks } from './Checks';
import { Ranking } from './Ranking';

/**
 * Gives "1 team", "0 teams" and "3 teams". It only adds an s, so it suits words that form their
 * plural that way.
 */
const plural = (count: number, word: string) => `${count} ${word}${count === 1 ? '' : 's'}`;
/**
 * Picks the verb by the same test that plural uses for the noun, so the two agree: "There is 1
 * collection", "There are 3 collections".
 */
const thereAre = (count: number, word: string) => `There ${count === 1 ? 'is' : 'are'} ${plural(count, word)}`;
/**
 * The tooltip carries the id, such as #12, because two long names may look alike once they are
 * shortened.
 */
const named = (id: number, name: string) => <i title={`#${id}`}>{shorten(name)}</i>;

/**
 * Takes the way to draw one item and returns a function for the whole list, which is the form a
 * Ranking expects as its child. The comma in the type parameter keeps TSX from reading it as a
 * tag. The index serves as key because Item promises no id. An empty answer gives a single entry,
 * "None", instead of a bare list.
 */
const lines =
  <Item,>(lineOf: (item: Item) => ComponentChildren) =>
  (items: readonly Item[]) => (
    <ul>
      {items.map((item, index) => (
        <li key={index}>{lineOf(item)}</li>
      ))}
      {!items.length && <li>None</li>}
    </ul>
  );

/**
 * The general counts arrive as one object and not as a list, so that Ranking writes its own markup
 * while the others go through lines. Rows that are plain text return a template string; those that
 * need an element for the tooltip return a fragment. Team owners are shown with their full name,
 * whereas names of collections and teams pass through named and are shortened.
 */
export function AdminStatistics() {
  // One client is shared by the load functions below. Wrapping each request in an arrow function
  // means that rendering sends nothing by itself; a request goes out when its load is called. The
  // shape of each answer follows from the route name, so a changed route also changes which fields
  // its child can take apart.
  const rest = InternalApiRestClient();
  return (
    <VoxnikUiList look="grouped">
      <Checks />
      <Ranking
        header="General Statistics"
        load={() => rest('GET admin/general-count-data')}
        failure="Loading the general count data did not work."
        onDemand
      >
        {({ workspaces, emptyWorkspaces, lists, entries }) => (
          <ul>
            <li>
              There are {workspaces} Teams, {emptyWorkspaces} of which don't contain any collections.
            </li>
            <li>There are {lists} Collections.</li>
            <li>There are {entries} Items.</li>
          </ul>
        )}
      </Ranking>
      <Ranking
        header="Email Domains"
        load={() => rest('GET admin/emails-grouped-by-domain')}
        failure="Loading the emails grouped by domain did not work."
      >
        {lines(({ domainName, domainCount }) => `${domainName} was used ${plural(domainCount, 'time')}`)}
      </Ranking>
      <Ranking
        header="Collections (grouped by the number of members)"
        load={() => rest('GET admin/lists-grouped-by-member-count')}
        failure="Loading the collections grouped by the number of members did not work."
      >
        {lines(
          ({ listCount, accessCount }) => `${thereAre(listCount, 'collection')} with ${plural(accessCount, 'member')}`,
        )}
      </Ranking>
      <Ranking
        header="Collections (sorted by file data)"
        load={() => rest('GET admin/lists-sorted-by-file-data')}
        failure="Loading the collections sorted by file data did not work."
      >
        {lines(({ listId, listName, fileCount, aggregatedSize }) => (
          <>
            {named(listId, listName)} contains {fileCount} files ({filesize(aggregatedSize)}).
          </>
        ))}
      </Ranking>
      <Ranking
        header="Collections (sorted by item counts)"
        load={() => rest('GET admin/lists-sorted-by-entry-count')}
        failure="Loading the collections sorted by item counts did not work."
        onDemand
      >
        {lines(({ listId, listName, entryCount }) => (
          <>
            {named(listId, listName)} contains {entryCount} items.
          </>
        ))}
      </Ranking>
      <Ranking
        header="Teams (grouped by the number of members)"
        load={() => rest('GET admin/workspaces-grouped-by-member-count')}
        failure="Loading the teams grouped by the number of members did not work."
      >
        {lines(
          ({ workspaceCount, accessCount }) =>
            `${thereAre(workspaceCount, 'team')} with ${plural(accessCount, 'member')}`,
        )}
      </Ranking>
      <Ranking
        header="Teams (grouped by the number of collections)"
        load={() => rest('GET admin/count-workspaces-grouped-by-list-count')}
        failure="Loading the teams grouped by the number of collections did not work."
      >
        {lines(
          ({ workspaceCount, listCount }) =>
            `${thereAre(workspaceCount, 'team')} with ${plural(listCount, 'collection')}`,
        )}
      </Ranking>
      <Ranking
        header="Team Ownership (Accounts)"
        load={() => rest('GET admin/count-workspace-accesses-grouped-by-owner')}
        failure="Loading the team accesses grouped by owner did not work."
      >
        {lines(({ userId, userFullname, workspaceCount }) => (
          <>
            <i title={`#${userId}`}>{userFullname}</i> owns {plural(workspaceCount, 'team')}.
          </>
        ))}
      </Ranking>
      <Ranking
        header="Teams (sorted by item counts)"
        load={() => rest('GET admin/workspaces-sorted-by-entry-count')}
        failure="Loading the teams sorted by item counts did not work."
        onDemand
      >
        {lines(({ workspaceId, workspaceName, entryCount }) => (
          <>
            {named(workspaceId, workspaceName)} contains {entryCount} items.
          </>
        ))}
      </Ranking>
    </VoxnikUiList>
  );
}
