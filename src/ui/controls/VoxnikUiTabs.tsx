import { useKeysWhileFocused } from '@/shell/input/useKeys';
import { classNames } from '../classNames';
import { useModel, type ModelProps } from '../useModel';
import './VoxnikUiTabs.css';

export interface VoxnikUiTabsProps<Tab> extends ModelProps<Tab> {
  tabs: readonly Tab[];
  getKey?: (tab: Tab) => unknown;
  getTitle?: (tab: Tab) => string;
  isDisabled?: (tab: Tab) => boolean;
  /** What is being chosen, for a screen reader. */
  label?: string;
  class?: string;
}

const steps: Record<string, ((index: number) => number) | undefined> = {
  ArrowLeft: index => index - 1,
  ArrowRight: index => index + 1,
  Home: () => 0,
  End: () => -1,
};

/** A segmented strip of which one tab is selected: at first, and unless it is bound, the first. */
export function VoxnikUiTabs<Tab>(props: VoxnikUiTabsProps<Tab>) {
  const { tabs, getKey = tab => tab, getTitle = String, isDisabled = () => false } = props;
  const [selected, select] = useModel(props, tabs[0]!);
  const isSelected = (tab: Tab) => selected !== undefined && getKey(tab) === getKey(selected);
  const enabled = tabs.filter(tab => !isDisabled(tab));
  const tabStop = enabled.find(isSelected) ?? enabled[0];
  const keys = useKeysWhileFocused({ accepts: event => !!steps[event.key] });

  function move(event: KeyboardEvent & { currentTarget: HTMLElement }) {
    const step = steps[event.key];
    if (!step) return;
    event.preventDefault();
    const buttons = [...event.currentTarget.querySelectorAll<HTMLElement>(':enabled')];
    const next = buttons.at(step(buttons.indexOf(event.target as HTMLElement)) % buttons.length);
    next?.focus();
    next?.click();
  }

  return (
    <div class={classNames('voxnik-ui-tabs', props.class)}>
      <div class="voxnik-ui-tabs__inner" role="tablist" aria-label={props.label} onKeyDown={move}>
        {tabs.map(tab => (
          <button
            key={getKey(tab)}
            type="button"
            role="tab"
            class={classNames('voxnik-ui-tab voxnik-one-line-ellipsis', isSelected(tab) && 'voxnik-ui-tab--selected')}
            title={getTitle(tab)}
            aria-selected={isSelected(tab)}
            tabIndex={tab === tabStop ? 0 : -1}
            disabled={isDisabled(tab)}
            onClick={() => isSelected(tab) || select(tab)}
            {...keys}
          >
            {getTitle(tab)}
          </button>
        ))}
      </div>
    </div>
  );
}
