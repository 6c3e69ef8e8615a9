import { render, type ComponentChild } from 'preact';
import { onTestFinished } from 'vitest';
import { page } from 'vitest/browser';
import '@/css/app.css';
import { loadLaterTexts } from '@/localization/textTables';
import { adoptDevice, type DeviceKind } from '@/shell/device/device';
import { deviceClasses } from '@/shell/device/deviceClasses';
import { DimensionsService } from '@/shell/device/DimensionsService';
import { watchInput } from '@/shell/input/watchInput';
import { Scope } from '@/shell/Scope';

const android = 'Mozilla/5.0 (Linux; Android 14) AppleWebKit/537.36 Chrome/130.0.0.0';

const devices = {
  phone: { width: 390, height: 844, userAgent: `${android} Mobile Safari/537.36`, maxTouchPoints: 5 },
  tablet: { width: 820, height: 1180, userAgent: `${android} Safari/537.36`, maxTouchPoints: 5 },
  desktop: { width: 1280, height: 800, userAgent: 'Mozilla/5.0 (X11; Linux) Chrome/130.0.0.0', maxTouchPoints: 0 },
};

/**
 * Shows something in a page that poses as the device: its size, its body classes, the values of `device.ts` and the
 * page-wide input listeners. All of it ends with the test.
 */
export async function mount(content: ComponentChild, kind: DeviceKind = 'desktop') {
  const scope = new Scope();
  onTestFinished(() => scope.destroy());

  await loadLaterTexts();
  const device = devices[kind];
  if (innerWidth !== device.width || innerHeight !== device.height) await page.viewport(device.width, device.height);
  adoptDevice(device);
  scope.add(() => adoptDevice(navigator));

  // Tests run in a frame, the app does not.
  const classes = ['voxnik-body', 'voxnik-light-theme', ...deviceClasses()].filter(
    name => name !== 'voxnik-inside-iframe',
  );
  document.body.classList.add(...classes);
  scope.add(() => document.body.classList.remove(...classes));
  watchInput(scope);
  DimensionsService.init(scope);

  const container = document.body.appendChild(document.createElement('div'));
  const unmount = scope.add(() => {
    render(null, container);
    container.remove();
  });
  const rerender = (newContent: ComponentChild) => render(newContent, container);
  rerender(content);
  return { container, rerender, unmount, scope };
}
