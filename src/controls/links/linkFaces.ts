import type { FieldFaces } from '../FieldType';
import { BrolixUiLinkSettings } from './BrolixUiLinkSettings';
import { BrolixUiLinkFilter } from './BrolixUiLinkFilter';
import { BrolixUiLinkSetValue } from './BrolixUiLinkSetValue';
import { BrolixUiLink } from './BrolixUiLink';
import { editTyped } from '../cells/editTyped';
import { lineInGrid } from '../cells/lineInGrid';
import { typedLink } from './typedLink';
import { LinkCell } from './LinkCell';

export const faces: FieldFaces = {
  Cell: LinkCell,
  edit: editTyped(typedLink),
  inGrid: lineInGrid(typedLink),
  Detail: BrolixUiLink,
  Settings: BrolixUiLinkSettings,
  Filter: BrolixUiLinkFilter,
  setValue: { Editor: BrolixUiLinkSetValue, empty: '' },
};
