import { VoxnikErrorCodes } from '@/shared/constants/errorCodes';

const { API_LIMIT_EXCEEDED, BAD_REQUEST } = VoxnikErrorCodes;

/** The answer to a program that asks too often. */
export const tooManyRequests = {
  error: {
    statusCode: API_LIMIT_EXCEEDED.statusCode,
    code: API_LIMIT_EXCEEDED.code,
    name: API_LIMIT_EXCEEDED.name,
    description: 'You exceeded the maximum number of requests.',
  },
};

/** The answer to a request for "this-is-an-invalid-list". */
export const invalidList = {
  error: {
    statusCode: BAD_REQUEST.statusCode,
    code: BAD_REQUEST.code,
    name: BAD_REQUEST.name,
    description: 'This collection does not exist or has been deleted.',
  },
};
