import type { BodyOf } from '@/shared/requests/requests';

export type FileLink = BodyOf<'POST lists/:listAllId/elements/:elementAllId/fileLinks'>['files'][number];

/** A vendor's chooser. Its script is fetched only when the person asks for it. */
export interface CloudPicker {
  title: string;
  icon: string;
  /** No links for a cancel. */
  chooseFiles(): Promise<FileLink[]>;
}
