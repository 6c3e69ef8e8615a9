import { appByType } from '@/shared/constants/apps';
import { validateParameters } from '@/shared/validateParameters';
import type { HostContext } from '../HostContext';
import type { Commands } from '../protocol/commands';

export function backgroundCommands({ rest, write, data, environment }: HostContext) {
  return {
    getDefaultBackground(params) {
      const { appType } = environment.build;
      const tags = appByType(appType)?.interfaces?.backgrounds;
      const wanted = params?.dark ? tags?.darkDefault : tags?.lightDefault;
      const backgrounds = data.backgrounds.all();
      return (
        backgrounds.find(({ resourceTags }) =>
          resourceTags.some(each => each.appType === appType && each.tag === wanted),
        ) ?? backgrounds[0]
      );
    },
    async getBackground(given) {
      const params = validateParameters(given, { backgroundId: { type: 'number', customCheck: Number.isInteger } });
      try {
        const background = await rest('GET backgrounds/:backgroundId', { params });
        write(draft => draft.backgrounds.set(background)).catch(console.error);
        return background;
      } catch (error) {
        return data.backgrounds.get(params.backgroundId) ?? Promise.reject(error);
      }
    },
  } satisfies Partial<Commands>;
}
