import { fileUrl } from './serverUrls';

/** The address of a picture, scaled by the server when a width or a height is given. */
export function imageUrl(image: Parameters<typeof fileUrl>[0] & { width?: number; height?: number }): string {
  const size = [image.width && `w=${image.width}`, image.height && `h=${image.height}`].filter(Boolean).join('&');
  return size ? `${fileUrl(image)}/convert?${size}` : fileUrl(image);
}
