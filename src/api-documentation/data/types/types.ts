/*
 * Joins all type definitions into one list, in the order of `typeTitles`.
 */
import type { ApiDocumentationType } from '../ApiDocumentation';
import { ref } from '../structures';
import { enumerations } from './enumerations';
import { identifiers } from './identifiers';
import { records } from './records';
import { typeTitles, type TypeTitle } from './typeTitles';

/**
 * The `Record` makes a title without a definition a compile error.
 */
const definitions: Record<TypeTitle, Omit<ApiDocumentationType, 'title' | 'id'>> = {
  ...identifiers,
  ...enumerations,
  ...records,
  Notification: ref('MinNotification'),
};

/**
 * The id is the title in lower case: `AllId` becomes `allid`.
 */
export const types = typeTitles.map(
  title => ({ ...definitions[title], title, id: title.toLowerCase() }) as ApiDocumentationType,
);
