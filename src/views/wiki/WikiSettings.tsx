import { viewSettingsContainerKey } from '@/collection/viewSettings/viewSettingsContainerKey';
import { t } from '@/localization/t';
import type { Element } from '@/shared/records/element';
import { voxnikIsOnMobilePhone } from '@/shell/device/device';
import { VoxnikUiSlider } from '@/ui/controls/VoxnikUiSlider';
import { VoxnikUiSwitch } from '@/ui/controls/VoxnikUiSwitch';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { SwitchVisibleElementsDialog } from '../common/SwitchVisibleElementsDialog';
import { chooseField } from './chooseField';
import { LEAST_WIDTH, type Wiki } from './createWiki';

interface FieldRowProps {
  icon?: string;
  title: string;
  options(): Element[];
  field: Element;
  onChosen(field: Element): void;
}

const FieldRow = ({ icon, title, options, field, onChosen }: FieldRowProps) => (
  <DialogToggle
    mode="dropdown"
    showHeader
    containerKey={viewSettingsContainerKey}
    open={() => chooseField({ title, options: options(), initialOption: field })}
    onResult={chosen => chosen && onChosen(chosen)}
  >
    {toggle => (
      <VoxnikUiListRow
        {...toggle}
        {...{ icon, title }}
        right={<span class="voxnik-one-line-ellipsis">{field.name}</span>}
        disclosure
      />
    )}
  </DialogToggle>
);

/** The wiki's own rows in the dialog of its settings, which saves them or takes them back. */
export function WikiSettings({ controller: wiki }: { controller: Wiki }) {
  const { view } = wiki;
  const elements = wiki.allowedVisibleElements();
  const [widthTitle, tableTitle] = [
    t('WIKI_VIEW.VIEW_SETTINGS.CONTAINER_WIDTH'),
    t('WIKI_VIEW.VIEW_SETTINGS.SHOW_NAVIGATION'),
  ];
  return (
    <>
      <VoxnikUiListSection header={t('WIKI_VIEW.VIEW_SETTINGS.ELEMENTS')}>
        <DialogToggle
          mode="dropdown"
          containerKey={viewSettingsContainerKey}
          open={() => SwitchVisibleElementsDialog({ view, elements, defaultToHidden: true })}
        >
          {toggle => (
            <VoxnikUiListRow
              {...toggle}
              icon="vx vx-column"
              title={t('WIKI_VIEW.VIEW_SETTINGS.SHOWN_ELEMENTS')}
              right={view.getVisibleElements(elements).length}
              disclosure
            />
          )}
        </DialogToggle>
        <FieldRow
          icon="vx vx-text"
          title={t('WIKI_VIEW.VIEW_SETTINGS.TEXTFIELD')}
          options={wiki.textElements}
          field={wiki.textElement()}
          onChosen={wiki.selectTextElement}
        />
      </VoxnikUiListSection>
      {!voxnikIsOnMobilePhone && (
        <VoxnikUiListSection header={widthTitle}>
          <VoxnikUiListRow
            title={
              <VoxnikUiSlider
                label={widthTitle}
                integer
                minValue={LEAST_WIDTH}
                maxValue={Math.max(LEAST_WIDTH + 1, wiki.maxWidth$.getValue())}
                value={wiki.selectedWidth()}
                onChange={wiki.selectWidth}
              />
            }
          />
        </VoxnikUiListSection>
      )}
      <VoxnikUiListSection header={t('WIKI_VIEW.NAVIGATION')}>
        <VoxnikUiListRow
          title={tableTitle}
          onClick={wiki.toggleShowNavigation}
          right={<VoxnikUiSwitch label={tableTitle} value={wiki.showsNavigation()} readonly />}
        />
        <FieldRow
          title={t('WIKI_VIEW.VIEW_SETTINGS.GROUP_BY')}
          options={wiki.groupingElements}
          field={wiki.groupByElement$.getValue()}
          onChosen={wiki.selectGroupByElement}
        />
      </VoxnikUiListSection>
    </>
  );
}
