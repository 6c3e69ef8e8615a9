import { h, type ComponentType } from 'preact';
import { appConfig, type ReplaceableComponents } from '../appConfig';

interface Props<Name extends keyof ReplaceableComponents> {
  component: Name;
  attributes: ReplaceableComponents[Name];
  /** Shown unless the flavour replaces or drops it. */
  general?: ComponentType<ReplaceableComponents[Name]>;
}

export function DynamicComponent<Name extends keyof ReplaceableComponents>({
  component,
  attributes,
  general,
}: Props<Name>) {
  const replacement = appConfig.getComponent(component, attributes);
  const shown = replacement === undefined ? general : replacement;
  return shown ? h(shown, attributes) : null;
}
