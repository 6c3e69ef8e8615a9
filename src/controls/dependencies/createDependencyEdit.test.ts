import { expect, test } from 'vitest';
import { valueKey, valueOf } from '@/shared/records/entry';
import { changeLinks } from '../references/changeLinks';
import { openRelation } from '../testing/openRelation';
import { createDependencyEdit } from './createDependencyEdit';

async function openDependency(tag?: object) {
  const scene = await openRelation('Dependencies');
  const { other, listElement, scope } = scene;
  const [references, tags] = [valueKey(listElement, 'references'), valueKey(listElement, 'tags')];
  const target = await other.add('Before');
  const source = await other.add('After', { [references]: [target.uuid], [tags]: tag && { [target.uuid]: tag } });
  await scene.synchronize();
  const edit = createDependencyEdit(scope, { sourceListEntry: source, targetListEntry: target, listElement });
  async function saved() {
    await scene.context.flush();
    return other.get(source);
  }
  return { ...scene, references, tags, source, target, edit, saved };
}

const stored = { type: 'ss', lag: '-2 week', text: 'Why' };

test.each([
  ['none gets the default', undefined, {}, { type: 'sf', lag: '0 day', text: '' }],
  ['a lead stays negative', stored, { number: '3' }, { ...stored, lag: '-3 week' }],
  ['an empty number is no lag', stored, { number: '' }, { ...stored, lag: '0 day' }],
  ['a unit that is not offered stays', { ...stored, lag: '5 hour' }, { number: '6' }, { ...stored, lag: '6 hour' }],
])('the tag of a dependency: %s', async (_, tag, changes, expected) => {
  const { edit, saved, listElement, target } = await openDependency(tag);
  edit.set(changes);
  await edit.save();
  expect(valueOf(await saved(), listElement, 'tags')).toEqual({ [target.uuid]: expected });
});

test('an unchanged tag is not sent, and a fraction cannot be', async () => {
  const { edit, goOffline, context } = await openDependency(stored);
  await goOffline();
  await edit.save();
  expect(context.getQueue()).toEqual([]);
  edit.set({ number: '1.5' });
  expect(edit.isValid()).toBe(false);
});

test('changing or deleting one dependency keeps those that the device has not heard of', async () => {
  const { edit, saved, other, references, tags, source, target, listElement, goOffline, goOnline } =
    await openDependency(stored);
  await goOffline();
  const { uuid } = await other.add('Theirs');
  const theirs = { [uuid]: { type: 'ff', lag: '1 day', text: '' } };
  await other.update(source, { [references]: [target.uuid, uuid], [tags]: { [target.uuid]: stored, ...theirs } });
  edit.set({ text: 'Because' });
  await edit.save();
  await goOnline();
  expect((await saved())[tags]).toEqual({ [target.uuid]: { ...stored, text: 'Because' }, ...theirs });

  await changeLinks(source, listElement).remove(target);
  const { [references]: left, [tags]: leftTags } = await saved();
  expect([left, leftTags]).toEqual([[uuid], theirs]);
});
