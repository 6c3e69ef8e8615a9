import { testHistories } from './testing/testHistories';

testHistories({
  deeds: ['add', 'add', 'rename', 'rename', 'tick', 'trash', 'reorder', 'nest', 'restore', 'delete', 'comment', 'move'],
});
