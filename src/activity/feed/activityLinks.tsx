import type { ComponentChildren } from 'preact';
import { getEntryHref, getListHref } from '@/platform/url/routeTargets';
import type { Activity } from '@/shared/records/activity';
import { Link } from '@/shell/components/Link';
import { classNames } from '@/ui/classNames';

interface LinkProps {
  class?: string;
  children: ComponentChildren;
}

type Named = { shortId?: string | null; name?: string | null };

export const listOf = ({ listShortId, listName }: Activity): Named => ({ shortId: listShortId, name: listName });

export function ListLink({ list: { shortId, name }, ...link }: LinkProps & { list: Named }) {
  return <Link {...link} href={shortId && getListHref({ listShortId: shortId, listName: name ?? undefined })} />;
}

/** Struck through if the entry is in the archive. */
export function EntryLink({ activity, ...link }: LinkProps & { activity: Activity }) {
  const { listShortId, listEntryShortId: entryShortId, listEntryDisplayString, listEntryDeprecated_at } = activity;
  const entryName = listEntryDisplayString ?? undefined;
  return (
    <Link
      {...link}
      class={classNames(link.class, listEntryDeprecated_at && 'strike-through')}
      href={listShortId && entryShortId && getEntryHref({ listShortId, entryShortId, entryName })}
    />
  );
}
