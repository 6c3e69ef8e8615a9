import { useLayoutEffect, useRef, useState } from 'preact/hooks';
import { t } from '@/localization/t';
import { Button } from '@/ui/buttons/Button';
import { classNames } from '@/ui/classNames';
import { Icon } from '@/ui/icons/Icon';
import { RenderedText } from './RenderedText';
import type { TypedText } from '@/shared/text/TypedText';

const block = 'voxnik-control-textfield';

/**
 * Shows a text according to its type. A long one is cut at the height that the style sheet sets, until the person
 * expands it.
 */
export function ShownText({ onCollapse, ...typed }: TypedText & { onCollapse(): void }) {
  const frame = useRef<HTMLDivElement>(null);
  const [isLarge, setLarge] = useState(false);
  const [showsAll, setShowsAll] = useState(false);
  // Observed and not measured once, because pictures and embeds load later and make the text longer.
  useLayoutEffect(() => {
    if (showsAll) return;
    const box = frame.current!;
    const observer = new ResizeObserver(() => setLarge(box.scrollHeight > box.clientHeight + 1));
    observer.observe(box.firstElementChild!);
    return () => observer.disconnect();
  }, [showsAll]);

  function toggle(event: MouseEvent) {
    event.preventDefault();
    if (showsAll) onCollapse();
    setShowsAll(!showsAll);
  }

  return (
    <div class={`${block}__text`}>
      <div
        ref={frame}
        class={classNames(!showsAll && `${block}__window`, !showsAll && isLarge && `${block}__window--cut`)}
      >
        <RenderedText {...typed} />
      </div>
      {isLarge && (
        <Button kind="link" size="small" class={`${block}__more`} aria-expanded={showsAll} onClick={toggle}>
          {t(showsAll ? 'CONTROLS.TEXTFIELD.SHOW_LESS_TEXT' : 'CONTROLS.TEXTFIELD.SHOW_MORE_TEXT')}
          <Icon name={showsAll ? 'vx vx-max' : 'vx vx-arrow-open'} />
        </Button>
      )}
    </div>
  );
}
