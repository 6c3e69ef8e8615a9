import { useLayoutEffect, useState } from 'preact/hooks';
import { lazyComponent } from '@/shell/components/lazyComponent';
import { loader } from '@/shell/loader';
import { AuthenticationService } from '@/shell/services';
import { storedDockedEntries } from './storedDockedEntries';

const Bar = lazyComponent(
  loader(() => import('./VoxnikDockedEntries')),
  module => module.VoxnikDockedEntries,
);

const hasEntries = () => (storedDockedEntries.read() ?? '[]') !== '[]';

/** Fetches the bar's code once an entry is docked. The page's frame stays when a session ends, the bar does not. */
export function LateDockedEntries() {
  const [isShown, setIsShown] = useState(hasEntries);
  useLayoutEffect(() => storedDockedEntries.onChange(() => setIsShown(hasEntries())), []);
  return isShown && !AuthenticationService().isGuest() ? <Bar /> : null;
}
