/*
 * Writes each sample to a temporary file and checks that describeBytes believes the claim of an
 * Excel type only where the content has no signature of its own.
 */
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { describeBytes } from './describeBytes';

/**
 * 1200 hex digits give 600 bytes: the eight of the signature, then zeros.
 */
const oldWorkbook = Buffer.from('d0cf11e0a1b11ae1'.padEnd(1200, '0'), 'hex');

test.each([
  ['a table that Windows takes for a workbook', 'a;b', 'application/vnd.ms-excel'],
  ['a real workbook, which is no text', oldWorkbook, 'application/x-cfb'],
])('%s is told from its content', async (_, content, mimetype) => {
  const folder = mkdtempSync(path.join(tmpdir(), 'voxnik-'));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  const file = path.join(folder, 'file');
  writeFileSync(file, content);
  expect(await describeBytes(file, 'application/vnd.ms-excel')).toMatchObject({ mimetype, isImage: false });
});
