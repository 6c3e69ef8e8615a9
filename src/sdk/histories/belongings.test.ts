import { testHistories } from './testing/testHistories';

testHistories({
  deeds: [
    'addChore',
    'endChore',
    'tick',
    'tick',
    'attach',
    'attach',
    'star',
    'unstar',
    'remind',
    'forget',
    'move',
    'move',
  ],
});
