import { useEffect, useState } from 'preact/hooks';
import { readTableFile } from '@/platform/files/readTableFile';
import { storedFilePath } from '@/platform/files/storedFiles';
import { getAbsolutePath } from '@/platform/url/serverUrls';
import type { FileRecord } from '@/shared/records/entry';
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
  /** The file is here, but this browser cannot draw it. */
  onUnreadable(): void;
}

/** Laying out more text would hold up the page for seconds. */
const LONGEST_TEXT = 1_000_000;

function Fetched({ file, mode, onError, onUnreadable }: Props) {
  const url = useVoxnikUiSrc(storedFilePath(file), { onError });
  if (!url) return <Spinner block />;
  if (mode === 'image') return <img src={url} alt={file.fileName} onError={onUnreadable} />;
  // An uploaded page gets no origin and runs no script. A browser's PDF viewer refuses to work in a sandbox.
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

/** The browser streams it, and the session's cookie lets it in. It does not tell a lost connection from an unknown codec. */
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
  if (failure) return <LoadFailure error={failure.error} onRetry={() => setFailure(undefined)} />;
  return <Body {...props} mode={mode} onError={error => setFailure({ error })} />;
}
