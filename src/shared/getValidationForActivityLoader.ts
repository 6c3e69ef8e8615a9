import { activityTypes } from './constants/activityTypes';
import type { ParameterSchema } from './validateParameters';

const schema = {
  filter: {
    type: 'number',
    default: activityTypes.FILTER.NONE,
    customCheck: (value: unknown) => Object.values<unknown>(activityTypes.FILTER).includes(value),
  },
  skip: { type: 'number', default: 0 },
  limit: { type: 'number', default: 25 },
  loadFromCache: { type: 'boolean', default: false },
} as const satisfies ParameterSchema;

/** The parameters that every loader of activities takes. */
export const getValidationForActivityLoader = () => schema;
