import { getStaticPath } from '../dom/getStaticPath';
import { AuthenticationService, VoxnikMobileService } from '../services';

const SOUND_ID = 'sound_1';

let preloading: Promise<unknown> | undefined;
let audio: HTMLAudioElement | undefined;

async function play(path: string) {
  if (VoxnikMobileService.isProvided() && VoxnikMobileService().canPlayAudio()) {
    await (preloading ??= VoxnikMobileService().preloadAudio(SOUND_ID, path));
    await VoxnikMobileService().playAudio(SOUND_ID);
  } else {
    audio ??= new Audio(path);
    audio.currentTime = 0;
    await audio.play();
  }
}

export const SoundService = {
  isSoundEnabled: () =>
    AuthenticationService.isProvided() && AuthenticationService().getUserSettings().soundEnabled === true,

  /** Does not look at the setting. A sound that cannot be played is not worth an error. */
  playTaskCompleteSound: (): Promise<void> => play(getStaticPath('sounds/task-complete.wav')).catch(() => {}),
};
