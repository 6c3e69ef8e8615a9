import { Component } from 'preact';
import { useRef } from 'preact/hooks';
import { editInLargeEditor } from '@/controls/text/editInLargeEditor';
import { t } from '@/localization/t';
import type { Entry } from '@/shared/records/entry';
import { Link } from '@/shell/components/Link';
import { voxnikIsOnMobilePhone } from '@/shell/device/device';
import { useController } from '@/shell/useController';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { useMasonry } from '@/ui/layout/useMasonry';
import { createPageEdit } from './createPageEdit';
import type { Wiki } from './createWiki';
import type { WikiGroup } from './groupListEntriesByElement';
import { createHomeTextEdit, homeTextOf } from './homeText';
import { PageEditor } from './PageEditor';
import { PageText } from './PageText';
import { usePageKeys } from './usePageKeys';
import { VoxnikWikiFilterBadge } from './VoxnikWikiFilterBadge';
import { WikiPane } from './WikiPane';

const block = 'voxnik-wiki-view__navigation';

/** A wiki may have thousands of pages, so a link is drawn again only when its entry has changed. */
class PageLink extends Component<{ wiki: Wiki; listEntry: Entry }> {
  override shouldComponentUpdate({ listEntry }: this['props']) {
    return listEntry !== this.props.listEntry;
  }

  render({ wiki, listEntry }: this['props']) {
    return <Link href={wiki.hrefOf(listEntry)}>{wiki.nameOf(listEntry)}</Link>;
  }
}

function Group({ wiki, group }: { wiki: Wiki; group: WikiGroup }) {
  const { listEntry, groupName, children, filterCounts } = group;
  return (
    <section>
      <div class={`${block}__group`}>
        <h2>{listEntry ? <PageLink {...{ wiki, listEntry }} /> : groupName}</h2>
        <VoxnikWikiFilterBadge counts={filterCounts} />
        {children.map(child => (
          <PageLink key={child.uuid} wiki={wiki} listEntry={child} />
        ))}
      </div>
    </section>
  );
}

function TableOfContents({ wiki }: { wiki: Wiki }) {
  const grid = useRef<HTMLDivElement>(null);
  useMasonry(grid);
  const { groups, counts } = wiki.contents$.getValue();
  return (
    <nav class={block} aria-label={t('WIKI_VIEW.NAVIGATION')}>
      <VoxnikWikiFilterBadge counts={counts} name={t('WIKI_VIEW.GROUPS_SHOWN')} />
      <div ref={grid} class={`${block}__groups`}>
        {groups.map(group => (
          <Group key={group.id} {...{ wiki, group }} />
        ))}
      </div>
    </nav>
  );
}

/** The wiki's home: a text of its own, and all its pages. */
export function VoxnikWikiViewLandingPage({ wiki }: { wiki: Wiki }) {
  const { view, list$ } = wiki;
  const edit = useController(scope => createPageEdit(scope, createHomeTextEdit(scope, view, reportDialogFailure)));
  const [label, canEdit] = [t('NAVIGATION.HOME'), wiki.mayUpdateHome()];

  function begin() {
    if (!canEdit) return;
    if (!voxnikIsOnMobilePhone) return edit.start();
    editInLargeEditor(scope => createHomeTextEdit(scope, view, reportDialogFailure), {
      title: list$.getValue().name,
    }).catch(reportDialogFailure);
  }
  const keys = usePageKeys({ identifier: 'voxnik-wiki-view-landing-page', edit, begin });

  return (
    <WikiPane wiki={wiki} place="home" isEditing={edit.isEditing()} {...keys}>
      {edit.isEditing() ? (
        <PageEditor edit={edit} label={label} />
      ) : (
        <>
          <div class="voxnik-wiki-view__main-text">
            <PageText typed={homeTextOf(view)} label={label} canEdit={canEdit} onEdit={begin} />
          </div>
          {wiki.showsNavigation() && <TableOfContents wiki={wiki} />}
        </>
      )}
    </WikiPane>
  );
}
