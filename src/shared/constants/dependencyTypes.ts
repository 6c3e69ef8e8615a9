const dependency = <const Type extends string, const Text extends string>(type: Type, text: Text) =>
  ({
    type,
    titleTranslateId: `DEPENDENCIES.${text}`,
    explanationTranslateId: `DEPENDENCIES.${text}_EXPLANATION`,
    iconClassNames: `vx vx-gantt-${type}`,
  }) as const;

/** The first letter is the dependent entry's point, the second its predecessor's: s for start, f for finish. */
export const dependencyTypes = {
  sf: dependency('sf', 'START_TO_FINISH'),
  ss: dependency('ss', 'START_TO_START'),
  fs: dependency('fs', 'FINISH_TO_START'),
  ff: dependency('ff', 'FINISH_TO_FINISH'),
};
