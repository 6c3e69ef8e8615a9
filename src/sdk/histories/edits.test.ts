import { testHistories } from './testing/testHistories';

testHistories({
  deeds: [
    'addSubtask',
    'addSubtask',
    'addSubtask',
    'tickSubtask',
    'rewordSubtask',
    'removeSubtask',
    'attach',
    'attach',
    'reverseFiles',
    'setUpView',
    'setUpView',
    'setUpList',
    'writeLine',
    'writeLine',
    'setUpAccount',
    'addLabel',
    'renameLabel',
    'move',
  ],
});
