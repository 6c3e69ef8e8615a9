import type { FieldFaces } from '../FieldType';
import { BrolixUiPersonsFilter } from '../persons/BrolixUiPersonsFilter';
import { BrolixUiStatic } from './BrolixUiStatic';
import { AuthorCell, copyOfAuthor } from './staticCells';

/** Who created, changed or archived an entry. */
export const faces: FieldFaces = {
  Cell: AuthorCell,
  inGrid: { copy: copyOfAuthor },
  Detail: BrolixUiStatic,
  Filter: BrolixUiPersonsFilter,
};
