import { lazyComponent } from '@/shell/components/lazyComponent';
import { loader } from '@/shell/loader';

export const OlderViewSections = lazyComponent(
  loader(() => import('./OlderViewSections')),
  module => module.OlderViewSections,
);
