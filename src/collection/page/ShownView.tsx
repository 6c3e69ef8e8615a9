import { useErrorBoundary } from 'preact/hooks';
import { useController } from '@/shell/useController';
import { useViewSettings } from '../viewSettings/useViewSettings';
import type { AnyViewModule, ViewInputs } from '../viewTypes/ViewModule';

interface Props {
  module: AnyViewModule;
  inputs: ViewInputs;
}

function RunningView({ module: { create, View, Settings }, inputs }: Props) {
  const controller: unknown = useController(create, inputs);
  useViewSettings(Settings ? <Settings controller={controller} /> : null);
  return <View controller={controller} />;
}

/** If a view throws while it starts or is drawn, it is reported as failed, and the page around it goes on working. */
export function ShownView(props: Props) {
  const [error] = useErrorBoundary(props.inputs.onFailure);
  return error ? null : <RunningView {...props} />;
}
