import type { FieldFaces } from '../FieldType';
import { BrolixUiLinkSettings } from './BrolixUiLinkSettings';

export const faces: FieldFaces = { Settings: BrolixUiLinkSettings };
