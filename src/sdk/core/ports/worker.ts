import { createBrowserHost } from '../createBrowserHost';
import { createMessageLoop } from './createMessageLoop';
import { serveFromWorker } from './serveFromWorker';

serveFromWorker(createMessageLoop(createBrowserHost));
