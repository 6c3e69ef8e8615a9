/*
 * Lists records with a search field above them and shows a spinner, a load failure, the rows or a
 * placeholder, depending on what has arrived. The query is local state; the records come from
 * outside and are filtered again on each render. What is searched and how a row looks is left to
 * the caller through textsOf and children, so the same page serves users and groups.
 */
import type { ComponentChildren } from 'preact';
import { useState } from 'preact/hooks';
import { PagedRows } from '@/access/members/PagedRows';
import { t } from '@/localization/t';
import type { TextKey } from '@/shared/texts/TextKey';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { OfflineNotice } from '@/ui/dialogs/OfflineNotice';
import { VoxnikUiSearch } from '@/ui/fields/VoxnikUiSearch';
import { Spinner } from '@/ui/icons/Spinner';
import { ContentPlaceholder } from '@/ui/lists/ContentPlaceholder';
import { LoadFailure } from '@/ui/lists/LoadFailure';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import type { Followed } from '@/shell/followRead';

interface Props<Item> {
  records: Followed<readonly Item[]>;
  explanation?: TextKey;
  icon: string;
  /** In place of the rows, with a query and without one. */
  noMatch: TextKey;
  /**
   * Without it, an empty list with no query shows no placeholder.
   */
  noRecords?: TextKey;
  /** What the search looks through. */
  textsOf(item: Item): readonly string[];
  children(item: Item): ComponentChildren;
}

/** The content of a page that lists an organization's users or groups. */
export function SearchablePage<Item>({ records, explanation, textsOf, children, ...texts }: Props<Item>) {
  const [query, setQuery] = useState('');
  // An empty query is contained in every text, so it keeps each item that has at least one. Spaces
  // alone count as no query.
  const wanted = query.trim().toLowerCase();
  const error = records.error$.getValue();
  // Stays undefined while there are no records, which leads to the error or the spinner. An empty
  // array is truthy and leads to the list. Since this is tested before the error, records that are
  // already there stay visible when a later load fails.
  const found = records.value$
    .getValue()
    ?.filter(item => textsOf(item).some(text => text.toLowerCase().includes(wanted)));
  const placeholder = wanted ? texts.noMatch : texts.noRecords;

  return (
    <DialogContent>
      {explanation && (
        <VoxnikUiList>
          <VoxnikUiListSection>
            <VoxnikUiListRow kind="information" multiline title={t(explanation)} />
          </VoxnikUiListSection>
        </VoxnikUiList>
      )}
      <VoxnikUiSearch value={query} onChange={setQuery} />
      {found ? (
        <>
          <VoxnikUiList arrowNavigation>
            <OfflineNotice />
            <VoxnikUiListSection>
              <PagedRows items={found}>{children}</PagedRows>
            </VoxnikUiListSection>
          </VoxnikUiList>
          {found.length === 0 && placeholder && <ContentPlaceholder icon={texts.icon} title={t(placeholder)} />}
        </>
      ) : error ? (
        <LoadFailure error={error} onRetry={records.load} />
      ) : (
        <Spinner block />
      )}
    </DialogContent>
  );
}
