import { useVoxnikUiBackgroundSrc } from '@/ui/files/useVoxnikUiSrc';

/** Keeps its room while the picture loads. */
export const TemplatePicture = ({ src }: { src: string }) => (
  <span class="voxnik-templates__picture" style={{ backgroundImage: useVoxnikUiBackgroundSrc(src) }} />
);
