import type { WikiViewSettings } from '@/collection/viewModel/viewSettings';
import type { ViewModule } from '@/collection/viewTypes/ViewModule';
import { createWiki, type Wiki } from './createWiki';
import { VoxnikWikiView } from './VoxnikWikiView';
import { WikiSettings } from './WikiSettings';

export const wikiView: ViewModule<WikiViewSettings, Wiki> = {
  create: createWiki,
  View: VoxnikWikiView,
  Settings: WikiSettings,
};
