/*
 * Builds the parameter entries that routes share. Example values are text even for numbers, since
 * they are put into an address.
 */
import type { ApiDocumentationParameter } from './ApiDocumentation';

type Type = ApiDocumentationParameter['type'];

/** A parameter that must be given. */
export const required = (name: string, type: Type, value: string, description?: string): ApiDocumentationParameter => ({
  name,
  type,
  value,
  description,
  required: true,
});

/**
 * `required: false` has to come after the spread, which brings `required: true`.
 */
export const optional = (...given: Parameters<typeof required>): ApiDocumentationParameter => ({
  ...required(...given),
  required: false,
});

/**
 * Each name below must match the placeholder in a route's address, letter for letter.
 */
export const workspaceAllId = required('workspaceAllId', 'AllId', '7', 'The workspace.');
export const listAllId = required('listAllId', 'AllId', '26', 'The list.');
export const listId = required('listId', 'ID', '26', 'The list.');
export const listShortId = required('listShortId', 'ShortID', 'n8KsD4jWf', 'The list.');
export const listEntryAllId = required('listEntryAllId', 'AllId', '1', 'The entry.');
export const listEntryId = required('listEntryId', 'ID', '1', 'The entry.');
