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

/** A phone belongs to whoever registered it last. */
export const deviceRoute = route('POST users/me/devices', c => {
  const { deviceToken, operatingSystem } = c.body({
    deviceToken: filledText(4096),
    operatingSystem: oneOf(['iOS', 'Android']),
  });
  forgetDevice(c, deviceToken);
  const token = { sealedToken: seal(c, deviceToken), tokenHash: hashOf(deviceToken) };
  devices(c).insert({ userId: c.user.id, operatingSystem, ...token });
});
