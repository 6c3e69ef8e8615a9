import type { Change } from '../core/change';
import { hashOf, seal } from '../core/secrets';
import { filledText, oneOf } from '../core/shapes';
import { table } from '../core/table';
import { route } from '../http/route';

interface Device {
  id: number;
  userId: number;
  sealedToken: string;
  tokenHash: string;
  operatingSystem: string;
}

const devices = table<Device>('devices');

export const forgetDevice = (c: Change, deviceToken: string) => devices(c).delete({ tokenHash: hashOf(deviceToken) });

const deviceToken = filledText(4096);

export const deviceRoutes = [
  // A phone gets the notifications of the person who has registered it last.
  route('POST users/me/devices', c => {
    const device = c.body({ deviceToken, operatingSystem: oneOf(['iOS', 'Android']) });
    forgetDevice(c, device.deviceToken);
    const token = { sealedToken: seal(c, device.deviceToken), tokenHash: hashOf(device.deviceToken) };
    devices(c).insert({ userId: c.user.id, operatingSystem: device.operatingSystem, ...token });
  }),
  route('DELETE users/me/devices', c => {
    devices(c).delete({ userId: c.user.id, tokenHash: hashOf(c.body({ deviceToken }).deviceToken) });
  }),
];
