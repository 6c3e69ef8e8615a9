import { useState } from 'preact/hooks';
import { t } from '@/localization/t';
import { canBeShownAsImage } from '@/platform/files/storedFiles';
import { imageUrl } from '@/platform/url/imageUrl';
import type { Element } from '@/shared/records/element';
import { valueOf, type Entry, type FileRecord } from '@/shared/records/entry';
import { useOnceOnline } from '@/shell/device/useOnceOnline';
import { useVoxnikUiSrc } from '@/ui/files/useVoxnikUiSrc';
import { Icon } from '@/ui/icons/Icon';

/** The newest picture in a Files field. */
export const pictureOf = (entry: Entry, element: Element): FileRecord | undefined =>
  valueOf(entry, element, 'filesData')?.findLast(canBeShownAsImage);

export function BadgeImage({ file }: { file: FileRecord }) {
  const src = imageUrl({ fileId: file.shortId, listId: file.listId, height: 300, relative: true });
  const [failedSrc, setFailedSrc] = useState<string>();
  const hasFailed = failedSrc === src;
  const url = useVoxnikUiSrc(hasFailed ? undefined : src, { cacheResult: true, onError: () => setFailedSrc(src) });
  const retry = () => setFailedSrc(undefined);
  useOnceOnline(hasFailed, retry);

  function onClick(event: MouseEvent) {
    event.preventDefault();
    retry();
  }

  return (
    <span class="voxnik-badge-image" onClick={hasFailed ? onClick : undefined}>
      {url && <img src={url} alt="" draggable={false} />}
      {!url && !hasFailed && <Icon name="vx vx-spinner fa-spin" />}
      {hasFailed && <Icon name="vx vx-updated" label={t('BUTTONS.RETRY')} />}
    </span>
  );
}
