import { useRef } from 'preact/hooks';
import { t } from '@/localization/t';
import { Portal } from '@/shell/components/Portal';
import { useObserveSize } from '@/shell/dom/useObserveSize';
import { Button } from '@/ui/buttons/Button';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { Spinner } from '@/ui/icons/Spinner';
import { chooseField } from './chooseField';
import type { Wiki } from './createWiki';
import { VoxnikWikiEntry } from './VoxnikWikiEntry';
import { VoxnikWikiViewLandingPage } from './VoxnikWikiViewLandingPage';
import { WikiNavigation } from './WikiNavigation';
import './VoxnikWikiView.css';

function NavigationButton({ wiki }: { wiki: Wiki }) {
  const title = t('WIKI_VIEW.NAVIGATION');
  return (
    <DialogToggle
      mode="dropdown"
      modeOnMobilePhone="modal"
      isForm={false}
      title={title}
      dockableAs="wikiNavigation"
      preferredDockMode="innerLeft"
      dialogClassNames={['voxnik-ui-dialog--full-height']}
      body={({ dialog }) => <WikiNavigation {...{ wiki, dialog }} />}
    >
      {toggle => (
        <Button {...toggle} class="voxnik-textbutton" icon="vx vx-mode-list" title={title}>
          <span class="voxnik-button__label">{title}</span>
        </Button>
      )}
    </DialogToggle>
  );
}

function GroupByButton({ wiki }: { wiki: Wiki }) {
  const title = t('WIKI_VIEW.VIEW_SETTINGS.GROUP_BY');
  return (
    <DialogToggle
      mode="dropdown"
      open={() =>
        chooseField({ title, options: wiki.groupingElements(), initialOption: wiki.groupByElement$.getValue() })
      }
      onResult={field => {
        if (field) wiki.selectGroupByElement(field);
        wiki.save().catch(reportDialogFailure);
      }}
    >
      {toggle => (
        <Button {...toggle} class="voxnik-textbutton" icon="vx vx-column" title={title}>
          <span class="voxnik-button__label">{title}</span>
        </Button>
      )}
    </DialogToggle>
  );
}

function Page({ wiki }: { wiki: Wiki }) {
  if (!wiki.isLoaded()) return <Spinner block />;
  const page = wiki.page$.getValue();
  if (!page) return <VoxnikWikiViewLandingPage wiki={wiki} />;
  const element = wiki.textElement();
  return <VoxnikWikiEntry key={`${page.listEntry.uuid} ${element.uuid}`} {...{ wiki, element, ...page }} />;
}

export function VoxnikWikiView({ controller: wiki }: { controller: Wiki }) {
  const area = useRef<HTMLDivElement>(null);
  useObserveSize(area, { width$: wiki.maxWidth$ });
  return (
    <div ref={area} class="voxnik-wiki-view">
      <Portal name="voxnik-navigation-bar:view-specific">
        <NavigationButton wiki={wiki} />
        <GroupByButton wiki={wiki} />
      </Portal>
      <Page wiki={wiki} />
    </div>
  );
}
