import type { StoredFile } from '@/platform/files/storedFiles';
import { VoxnikDesktopService } from '@/shell/services';

export type PreviewMode = 'image' | 'html' | 'pdf' | 'csv' | 'video';

const modes = new Map<string, PreviewMode>([
  ['text/html', 'html'],
  ['application/pdf', 'pdf'],
  ['text/csv', 'csv'],
  ['application/vnd.ms-excel', 'csv'],
  ['video/mp4', 'video'],
  ['video/ogg', 'video'],
  ['video/webm', 'video'],
]);

/** A browser without a viewer, as on Android, would download the file in place of showing it. */
const showsPdf = () =>
  VoxnikDesktopService.isProvided() ? VoxnikDesktopService().canPreviewPDFInIframe() : navigator.pdfViewerEnabled;

export function previewModeOf({ mimetype }: StoredFile): PreviewMode | undefined {
  const type = mimetype?.trim() ?? '';
  const mode = type.startsWith('image/') ? 'image' : modes.get(type);
  return mode === 'pdf' && !showsPdf() ? undefined : mode;
}
