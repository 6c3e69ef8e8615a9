import { useEffect, useState } from 'preact/hooks';
import { readTableFile } from '@/platform/files/readTableFile';
import { storedFilePath } from '@/platform/files/storedFiles';
import { getAbsolutePath } from '@/platform/url/serverUrls';
import type { FileRecord } from '@/shared/records/entry';
import { useOnceOnline } from '@/shell/device/useOnceOnline';
import { VoxnikStore } from '@/shell/services';
import { fetchBytes } from '@/ui/files/fetchDisplayableUrl';
import { useVoxnikUiSrc } from '@/ui/files/useVoxnikUiSrc';
import { Spinner } from '@/ui/icons/Spinner';
import { LoadFailure } from '@/ui/lists/LoadFailure';
import { VoxnikUiScrollpane } from '@/ui/scroll/VoxnikUiScrollpane';
import type { PreviewMode } from './previewModeOf';

interface Props {
  file: FileRecord;
  mode: PreviewMode;
  onError(error: unknown): void;
  /** Called when the file was loaded, but the browser cannot show it. */
  onUnreadable(): void;
}

/** Longer texts are cut, since their layout would block the page for seconds. */
const LONGEST_TEXT = 1_000_000;

function Fetched({ file, mode, onError, onUnreadable }: Props) {
  const url = useVoxnikUiSrc(storedFilePath(file), { onError });
  if (!url) return <Spinner block />;
  if (mode === 'image') return <img src={url} alt={file.fileName} onError={onUnreadable} />;
  // The sandbox keeps an uploaded page from running scripts and gives it no origin. PDF files go without it, because
  // the browser's viewer does not work there.
  return <iframe src={url} title={file.fileName} sandbox={mode === 'pdf' ? undefined : ''} />;
}

function PlainText({ file, onError }: Props) {
  const [text, setText] = useState<string>();
  useEffect(() => {
    const use = new AbortController();
    fetchBytes(getAbsolutePath(`${storedFilePath(file)}/blob`), use.signal)
      .then(readTableFile)
      .then(
        whole => setText(whole.length > LONGEST_TEXT ? `${whole.slice(0, LONGEST_TEXT)}\n…` : whole),
        error => use.signal.aborted || onError(error),
      );
    return () => use.abort();
  }, []);
  if (text === undefined) return <Spinner block />;
  return (
    <VoxnikUiScrollpane axis="both" tabIndex={0} role="document" aria-label={file.fileName}>
      <pre>{text}</pre>
    </VoxnikUiScrollpane>
  );
}

/**
 * The browser loads the video by itself, with the session's cookie. Its error does not say whether the connection was
 * lost or the format is unknown.
 */
const Video = ({ file, onError, onUnreadable }: Props) => (
  <video controls playsInline aria-label={file.fileName}>
    <source
      src={getAbsolutePath(storedFilePath(file))}
      type={file.mimetype?.trim()}
      onError={error => (VoxnikStore().isOnline() ? onUnreadable() : onError(error))}
    />
  </video>
);

const bodies = { image: Fetched, html: Fetched, pdf: Fetched, csv: PlainText, video: Video };

export function PreviewBody({ mode, ...props }: Omit<Props, 'onError'>) {
  const [failure, setFailure] = useState<{ error: unknown }>();
  const Body = bodies[mode];
  const retry = () => setFailure(undefined);
  useOnceOnline(!!failure, retry);
  if (failure) return <LoadFailure error={failure.error} onRetry={retry} />;
  return <Body {...props} mode={mode} onError={error => setFailure({ error })} />;
}
