/*
 * Runs histories of these deeds with upheavals switched on; `move` is listed twice.
 */
import { testHistories } from './testing/testHistories';

testHistories({
  deeds: [
    'add',
    'addChore',
    'rename',
    'tick',
    'trash',
    'delete',
    'comment',
    'attach',
    'star',
    'remind',
    'move',
    'move',
  ],
  hasUpheavals: true,
});
