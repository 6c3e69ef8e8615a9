import { parseAst } from 'vite';
import { expect, test } from 'vitest';
import { keysNamedIn } from '../../scripts/textsWithCode.mjs';

const keys = ['INBOX', 'LIST.TITLE', 'LIST.MOVE_ONE', 'LIST.COPY_ONE', 'LISTS.TITLE', 'FILE.NAME', 'FILE.ASK.YES'];

test.each([
  ["const rows = [{ title: open ? 'INBOX' : `FILE.NAME` }]", ['INBOX', 'FILE.NAME']],
  ['t(`LIST.${word}`)', ['LIST.TITLE', 'LIST.MOVE_ONE', 'LIST.COPY_ONE']],
  ['t(`LIST.${copies ? `COPY` : `MOVE`}_ONE`)', ['LIST.MOVE_ONE', 'LIST.COPY_ONE']],
  ['t(`${question}.TITLE`)', ['LIST.TITLE', 'LISTS.TITLE']],
  ["const stem = 'FILE'; t(`${stem}.${a}_${b}`)", ['FILE.NAME', 'FILE.ASK.YES']],
  ["ask('FILE.ASK')", ['FILE.ASK.YES']],
  ["load('LIST', `${name}-${ending}`, `(${count} LIST`) // INBOX", []],
])('the script %s carries %j', (code, expected) => {
  expect(keysNamedIn(parseAst(code), keys)).toEqual(expected);
});
