import { useLayoutEffect, useState } from 'preact/hooks';
import { lazyComponent } from '@/shell/components/lazyComponent';
import { loader } from '@/shell/loader';
import { storedDockedEntries } from './storedDockedEntries';

const Bar = lazyComponent(
  loader(() => import('./VoxnikDockedEntries')),
  module => module.VoxnikDockedEntries,
);

const hasEntries = () => (storedDockedEntries.read() ?? '[]') !== '[]';

/** Fetches the bar's code once an entry is docked. */
export function LateDockedEntries() {
  const [isShown, setIsShown] = useState(hasEntries);
  useLayoutEffect(() => storedDockedEntries.onChange(() => setIsShown(hasEntries())), []);
  return isShown ? <Bar /> : null;
}
