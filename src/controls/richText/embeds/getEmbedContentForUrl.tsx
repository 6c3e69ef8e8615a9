import { escape } from 'es-toolkit';
import type { VNode } from 'preact';
import { VoxnikListBadge } from '@/lists/home/VoxnikListBadge';
import { CollectionService, VoxnikStore, WorkspacesAndListsLiveCache } from '@/shell/services';
import { RelationParts } from '../../RelationParts';
import { embedTargetOf, type EmbedTarget } from './embedTargetOf';
import { SnippetFrame } from './SnippetFrame';

function widgetSnippet({ appName, widgetUrl }: EmbedTarget & { name: 'integrations' }) {
  const script = new URL(widgetUrl);
  const id = 'voxnik-integrations-widget';
  for (const [key, value] of Object.entries({ services: appName, limit: '10', html_id: id }))
    script.searchParams.set(key, value);
  return `<div id="${id}"></div><script src="${escape(script.href)}"></script>`;
}

/**
 * What is shown in place of a link that is marked as an embed. If there is nothing to show, or loading fails, the link
 * stays.
 */
export async function getEmbedContentForUrl(url: string): Promise<VNode | undefined> {
  const target = embedTargetOf(url);
  if (!target) return;
  if (target.name === 'integrations') return <SnippetFrame html={widgetSnippet(target)} title={url} />;
  if (target.name === 'outside') {
    const { html } = await VoxnikStore().getExternalOembedSnippet({ url });
    return html ? <SnippetFrame html={html} title={url} /> : undefined;
  }

  const list = await WorkspacesAndListsLiveCache().getList({ shortId: target.listShortId });
  if (!list) return;
  if (target.name === 'list') return <VoxnikListBadge list={list} />;
  const entries = VoxnikStore().entries({ listId: list.id });
  const listEntry = await entries.loadEntryUsingAllId({ listEntryAllId: target.entryId });
  const { Badge } = RelationParts();
  const openAsModal = CollectionService().getList()?.id !== list.id;
  return <Badge {...{ list, listEntry, openAsModal }} maxListElements={4} imagePosition="left" />;
}
