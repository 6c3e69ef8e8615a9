import { testHistories } from './testing/testHistories';

testHistories({
  deeds: ['add', 'add', 'add', 'rename', 'tick', 'trash', 'reorder', 'nest', 'delete', 'comment', 'star', 'move'],
  hasRestores: true,
});
