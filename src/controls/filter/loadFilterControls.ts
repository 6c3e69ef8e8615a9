import { loader } from '@/shell/loader';

/** The editor of a filter's terms, whose code comes when it is first asked for. */
export const loadFilterControls = loader(() => import('./VoxnikFilterTerms'));
