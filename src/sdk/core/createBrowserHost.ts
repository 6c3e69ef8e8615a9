import { browserEnvironment } from './browserEnvironment';
import { createHost } from './createHost';
import type { BuildConstants } from './protocol/BuildConstants';
import type { Host } from './protocol/Host';

export const createBrowserHost = (build: BuildConstants): Host => createHost(browserEnvironment(build));
