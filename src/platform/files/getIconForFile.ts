import { thirdPartyFileProviders as providers } from '@/shared/constants/resources';
import type { StoredFile } from './storedFiles';

const anyFile = 'fa fa-file-o';

const providerIcons = new Map<string, string>([
  [providers.BOX, 'fa fa-square'],
  [providers.DROPBOX, 'fa fa-dropbox'],
  [providers.ONE_DRIVE, 'fa fa-windows'],
  [providers.GOOGLE_DRIVE, 'fa fa-google'],
  [providers.LINK, 'fa fa-external-link'],
]);

const office = 'vnd.openxmlformats-officedocument';
const application = (...subtypes: string[]) => subtypes.map(subtype => `application/${subtype}`);
const withMacros = (program: string, ...kinds: string[]) => kinds.map(kind => `vnd.${program}.${kind}.macroEnabled.12`);

const typesByIcon = {
  'fa fa-file-text-o': ['text/plain'],
  'fa fa-file-excel-o': application(
    'xls',
    'x-xls',
    'msexcel',
    'x-excel',
    'x-msexcel',
    'x-ms-excel',
    'vnd.ms-excel',
    'x-dos_ms_excel',
    `${office}.spreadsheetml.sheet`,
  ),
  'fa fa-file-powerpoint-o': application(
    'vnd.ms-powerpoint',
    ...withMacros('ms-powerpoint', 'addin', 'template', 'slideshow', 'presentation'),
    ...['template', 'slideshow', 'presentation'].map(kind => `${office}.presentationml.${kind}`),
  ),
  'fa fa-file-word-o': application(
    'msword',
    ...withMacros('ms-word', 'document', 'template'),
    ...['document', 'template'].map(kind => `${office}.wordprocessingml.${kind}`),
  ),
  'fa fa-file-pdf-o': application('pdf', 'x-pdf'),
  'fa fa-play': ['video/mp4', 'video/ogg', 'video/webm'],
};

const getIconForProvider = (provider: string) => providerIcons.get(provider) ?? anyFile;

export function getIconForFile({ provider, mimetype }: Pick<StoredFile, 'provider' | 'mimetype'>): string {
  if (provider) return getIconForProvider(provider);
  if (mimetype?.startsWith('image/')) return 'fa fa-file-image-o';
  return Object.entries(typesByIcon).find(([, types]) => types.includes(mimetype ?? ''))?.[0] ?? anyFile;
}
