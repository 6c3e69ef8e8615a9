import { isEqual, omit } from 'es-toolkit';
import type { Settings } from '@/shared/edits/mergeSettings';

/**
 * Makes one of two waiting updates of a record that has settings under `key`. They stay two if the later one did not
 * begin where the earlier one ended: as one, they would pass off what a colleague changed in between as their own.
 */
export const foldEdits =
  <Key extends string>(key: Key) =>
  <Payload extends { [K in Key]?: Settings } & { mergeBase?: { [K in Key]?: Settings } }>(
    earlier: Payload,
    later: Payload,
  ): Payload | undefined => {
    const [first, second] = [earlier[key], later[key]] as (Settings | undefined)[];
    if (!first || !second || !later.mergeBase)
      return { ...earlier, ...later, mergeBase: (second ? later : earlier).mergeBase };

    const between: Settings = later.mergeBase[key] ?? {};
    const goesOn = (name: string) => !(name in first) || isEqual(first[name] ?? null, between[name] ?? null);
    if (!earlier.mergeBase || !Object.keys(second).every(goesOn)) return undefined;
    const base = { ...omit(between, Object.keys(first)), ...earlier.mergeBase[key] };
    return { ...earlier, ...later, [key]: { ...first, ...second }, mergeBase: { [key]: base } };
  };
