import { createMessageLoop } from '../createMessageLoop';
import { serveFromWorker } from '../serveFromWorker';
import { createProbeHost } from './createProbeHost';

serveFromWorker(createMessageLoop(createProbeHost));
