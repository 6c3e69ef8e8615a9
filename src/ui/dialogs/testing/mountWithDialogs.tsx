import type { ComponentChild } from 'preact';
import type { DeviceKind } from '@/shell/device/device';
import { mount } from '@/testing/mount';
import { provideUiServices } from '../../provideUiServices';
import { VoxnikUiToasts } from '../../toasts/VoxnikUiToasts';
import { DialogHost } from '../DialogHost';
import { createDocks, DockService } from '../docks/DockService';

/** Like `mount`, with dialogs, toasts and confirmations, and with docks that no earlier test has arranged. */
export async function mountWithDialogs(content: ComponentChild, kind?: DeviceKind) {
  DockService.provide(() => createDocks({ remembersSettings: false }));
  provideUiServices();
  const withHost = (child: ComponentChild) => (
    <>
      <DialogHost />
      {child}
      <VoxnikUiToasts />
    </>
  );
  const mounted = await mount(withHost(content), kind);
  return { ...mounted, rerender: (child: ComponentChild) => mounted.rerender(withHost(child)) };
}
