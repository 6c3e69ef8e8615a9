import { expect, onTestFinished, test } from 'vitest';
import { backgroundStyles, backgroundThemes, backgroundTypes } from '@/shared/constants/backgrounds';
import { Scope } from '@/shell/Scope';
import { createBackgroundEdit, newBackground, type StartOfEdit } from './createBackgroundEdit';

const { ADMIN_COLOR, ADMIN_TEXTURE, ADMIN_THEMES } = backgroundTypes;
const { DARK, DARK_TRANSPARENT, TRON } = backgroundThemes;

function edit(background: StartOfEdit) {
  const scope = new Scope();
  onTestFinished(() => scope.destroy());
  return createBackgroundEdit(scope, background);
}

test('a kind brings its own themes, and its switches stand as before when it is chosen again', () => {
  const c = edit(newBackground(ADMIN_COLOR));
  c.colorHex$.setValue('  ');
  c.isDark$.setValue(true);
  expect(c.edited$.getValue()).toEqual({
    type: ADMIN_COLOR,
    theme: DARK,
    colorHex: null,
    fileId: null,
    previewFileShortId: null,
    resourceTags: [],
  });
  c.type$.setValue(ADMIN_THEMES);
  expect(c.edited$.getValue()?.theme).toBe(TRON);
  c.type$.setValue(ADMIN_COLOR);
  c.isTransparent$.setValue(true);
  expect(c.edited$.getValue()?.theme).toBe(DARK_TRANSPARENT);
});

test('a texture needs its picture, and a style goes with a picture alone', () => {
  const c = edit({ ...newBackground(ADMIN_TEXTURE), id: 1, fileId: 'file', style: backgroundStyles.TILE });
  expect(c.edited$.getValue()).toMatchObject({ fileId: 'file', style: backgroundStyles.TILE });
  c.type$.setValue(ADMIN_COLOR);
  expect(c.edited$.getValue()).toMatchObject({ fileId: null });
  c.type$.setValue(ADMIN_TEXTURE);
  c.fileId$.setValue(null);
  expect(c.edited$.getValue()).toBeNull();
  c.type$.setValue(ADMIN_THEMES);
  expect(c.edited$.getValue()).not.toHaveProperty('style');
});

test("a chosen tag replaces all of its app's, and no other app's", () => {
  const tag = (appType: string, name: string) => ({ appType, tag: name });
  const kept = [tag('todos', 'visible'), tag('todos', 'old'), tag('base', 'strange')];
  const c = edit({ ...newBackground(ADMIN_COLOR), resourceTags: kept });
  c.setTag('todos', 'visible');
  expect(c.edited$.getValue()?.resourceTags).toEqual(kept);
  c.setTag('todos', 'dark-default');
  expect(c.edited$.getValue()?.resourceTags).toEqual([tag('base', 'strange'), tag('todos', 'dark-default')]);
  c.setTag('base', null);
  expect(c.edited$.getValue()?.resourceTags).toEqual([tag('todos', 'dark-default')]);
});
