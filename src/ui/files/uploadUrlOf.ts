/** A Files field of a list. Without both, files are the person's own pictures, such as a background. */
export interface UploadPlace {
  list?: { id: number } | null;
  element?: { id: number } | null;
}

export function uploadUrlOf({ list, element }: UploadPlace): string {
  return list && element ? `/api/v1/lists/${list.id}/elements/${element.id}/files` : '/api/v1/files';
}
