/*
 * Builds the list from which the API documentation is opened: overview pages, then a section for
 * each group of routes, then the data types. Typing changes only `query`; each render filters the
 * titles anew and leaves out sections without rows. The row whose address equals that of the
 * current route is marked, and an effect scrolls to it once per address.
 */
import { useLayoutEffect, useRef, useState } from 'preact/hooks';
import { voxnikIsOnMobilePhone } from '@/shell/device/device';
import { RouterService } from '@/shell/services';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogProps } from '@/ui/dialogs/DialogHandle';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { VoxnikUiSearch } from '@/ui/fields/VoxnikUiSearch';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { apiDocumentationData } from './data/apiDocumentationData';
import { apiDocumentationContainerKey } from './documentationDialog';
import { apiDocumentationOverviewPages } from './pages/pageIds';
import { titlesWith } from './titlesWith';

/** What the documentation tells, found by its titles. */
const sectionsFor = (query: string) => [
  {
    header: 'Overview',
    rows: titlesWith(query, apiDocumentationOverviewPages).map(({ id, title }) => ({
      title,
      href: RouterService().href('apiDocumentation.overview', { page: id }),
    })),
  },
  ...apiDocumentationData.groups.map(({ id: group, title: header, description, routes }) => {
    // The overview of a group has the same form of address as its routes, with the word `overview`
    // in place of a route's id.
    const hrefOf = (route: string) => RouterService().href('apiDocumentation.route', { group, route });
    // A route without a title goes by its method and address, as in `GET /api/v1/lists`. This is
    // filled in after the filtering, so `titlesWith` gets the routes as they stand in the data.
    const rows = titlesWith(query, routes).map(({ id, title, href, request }) => ({
      title: title || `${request.method} ${href}`,
      href: hrefOf(id),
    }));
    // The overview row is not matched against the query: it comes along with the first hit among
    // the routes. Without a hit `rows` stays empty, and the whole section is left out.
    return {
      header,
      rows: description && rows.length ? [{ title: 'Overview', href: hrefOf('overview') }, ...rows] : rows,
    };
  }),
  {
    header: 'Data Types',
    rows: titlesWith(query, apiDocumentationData.types).map(({ id, title }) => ({
      title,
      href: RouterService().href('apiDocumentation.type', { typeId: id }),
    })),
  },
];

function Contents({ dialog }: DialogProps) {
  // A destroyed container rejects the dialog, and the submit button leads to the index. For other
  // reasons this handler does nothing.
  dialog.setCloseHandler(({ reasonToClose, reject }) => {
    if (reasonToClose === 'inlineContainerDestroyed') reject();
    else if (reasonToClose === 'submitButtonClicked') void RouterService().go('index');
  });
  const [query, setQuery] = useState('');
  const root = useRef<HTMLDivElement>(null);
  // The address last scrolled to. It is a ref, as writing it must not cause another render.
  const shownHref = useRef<string>(undefined);
  const { name, params } = RouterService().route$.getValue();
  // Made by the same `href` as the rows, because the two are compared as strings.
  const currentHref = name && RouterService().href(name, params);

  // Scrolls to the current row. If the search hides that row, this happens once it is back.
  useLayoutEffect(() => {
    // The effect has no dependency list and runs after every render. Without the comparison, each
    // letter typed into the search would pull the list back to the current row.
    if (voxnikIsOnMobilePhone || shownHref.current === currentHref) return;
    const row = root.current?.querySelector('[aria-current]');
    if (!row) return;
    row.scrollIntoView({ block: 'nearest' });
    shownHref.current = currentHref;
  });

  return (
    <>
      <DialogHeader cancelButton={null} />
      <VoxnikUiSearch placeholder="Search API..." value={query} onChange={setQuery} onEsc={() => setQuery('')} />
      <DialogContent>
        <div ref={root}>
          <VoxnikUiList arrowNavigation={query !== ''}>
            {sectionsFor(query).map(
              ({ header, rows }, index) =>
                rows.length > 0 && (
                  <VoxnikUiListSection key={index} header={header}>
                    {rows.map(({ title, href }) => (
                      <VoxnikUiListRow key={href} title={title} href={href} current={href === currentHref} disclosure />
                    ))}
                  </VoxnikUiListSection>
                ),
            )}
          </VoxnikUiList>
        </div>
      </DialogContent>
    </>
  );
}

/** The list of all pages, routes and types. It is the screen itself, and goes only with that. */
export const ApiDocumentationDialog = () =>
  createDialog({
    title: 'API Documentation',
    containerKey: apiDocumentationContainerKey,
    useAsMaster: true,
    body: Contents,
  });
