import { expect, test } from 'vitest';
import { describedError, VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import { refusalInWords } from '@/shared/constants/refusalInWords';
import { wordsForError } from './wordsForError';

const general = 'Something went wrong';

test.each([
  [describedError('NOT_AVAILABLE_OFFLINE', 'Not this list.'), false, 'Not available offline', /^Not this list/],
  [VoxnikErrorCodes.NOT_FOUND, true, general, /couldn't find anything/],
  [refusalInWords('NOT_FOUND', 'REFUSALS.SIGN_IN_NOT_SET_UP'), true, general, /^This way of signing in is not set up/],
  [VoxnikErrorCodes.NOT_FOUND, false, general, /not available offline/],
  [describedError('LIST_IS_UPGRADING', 'open'), true, general, /^We are updating your collection/],
  [describedError('LIST_IS_UPGRADING', 'other'), true, general, /^This collection references another/],
  [describedError('UNKNOWN_ERROR', 'SQLITE_BUSY'), true, general, /^Something went wrong, sorry/],
  [undefined, true, general, /^Something went wrong, sorry/],
])('%o (online: %s)', (error, isOnline, title, text) => {
  expect(wordsForError(error, { isOnline, address: 'http://app/c/open/name' })).toEqual({
    title,
    text: expect.stringMatching(text),
  });
});
