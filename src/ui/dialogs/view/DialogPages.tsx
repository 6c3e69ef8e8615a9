import { useLayoutEffect, useMemo, useRef, useState } from 'preact/hooks';
import { classNames } from '../../classNames';
import type { DialogContainer } from '../DialogContainer';
import type { DialogPage } from '../DialogPage';
import { NearestDialogPage } from '../useDialog';
import { afterAnimations } from './afterAnimations';
import { useDialogKeys } from './useDialogKeys';

interface PageProps {
  page: DialogPage;
  place: 'master' | 'current' | 'outgoing' | 'covered';
  hasKeys: boolean;
}

function Page({ page, place, hasKeys }: PageProps) {
  useDialogKeys(page, hasKeys);
  const body = useMemo(() => <page.body dialog={page.handle} data={page.data} />, [page]);
  // Only the fields of the first render leave the focus alone. Later ones appear because the person asked for them.
  useLayoutEffect(() => void (page.config.comesByItself = false), [page]);
  return (
    <div
      class={classNames(
        'voxnik-ui-dialog__page voxnik-ui-dialog__body',
        place === 'master'
          ? 'voxnik-ui-dialog__master voxnik-ui-plain'
          : `voxnik-ui-dialog__details voxnik-ui-dialog__page--${place}`,
      )}
      dialog-id={page.handle.id}
      inert={place === 'outgoing' || place === 'covered'}
    >
      <NearestDialogPage.Provider value={page}>{body}</NearestDialogPage.Provider>
    </div>
  );
}

/** The slide from one page to another: it keeps the outgoing page in sight, and lets the height follow smoothly. */
function usePageTurn(container: DialogContainer, area: { current: HTMLElement | null }) {
  const { master, current, previous } = container.stack$.getValue();
  const shown = useRef(current);
  const turn = useMemo(() => {
    const outgoing = shown.current;
    shown.current = current;
    if (!outgoing || !current || outgoing === current) return;
    const isForwards = outgoing === previous;
    // No slide when a page replaces another beside the master, nor while the container itself is still opening.
    if (isForwards ? container.isYoung : current.handle.id > outgoing.handle.id) return;
    return { outgoing, direction: isForwards ? 'next' : 'previous', fromHeight: area.current?.offsetHeight };
  }, [current]);
  const [finished, setFinished] = useState<typeof turn>();

  useLayoutEffect(() => {
    if (!turn) return;
    const element = area.current!;
    const page = element.querySelector(':scope > .voxnik-ui-dialog__page--current')!;
    const [slide] = page.getAnimations();
    const heights = [turn.fromHeight, element.offsetHeight];
    const growth =
      slide && !master && heights[0] !== heights[1]
        ? element.animate(
            { height: heights.map(height => `${height}px`) },
            { duration: slide.effect!.getTiming().duration as number, easing: 'ease' },
          )
        : undefined;
    const stopWaiting = afterAnimations(page, () => setFinished(turn));
    return () => {
      stopWaiting();
      growth?.cancel();
    };
  }, [turn]);

  return turn === finished ? undefined : turn;
}

/** All pages are siblings, so that none loses its state when it is covered or becomes the master. */
export function DialogPages({ container }: { container: DialogContainer }) {
  const area = useRef<HTMLDivElement>(null);
  const { all, master, current } = container.stack$.getValue();
  const turn = usePageTurn(container, area);
  const isFloating = container.mode$.getValue() !== 'inline' && !container.isLeaving$.getValue();
  const pages = turn && !all.includes(turn.outgoing) ? [...all, turn.outgoing] : all;
  const placeOf = (page: DialogPage) =>
    page === master ? 'master' : page === current ? 'current' : page === turn?.outgoing ? 'outgoing' : 'covered';

  return (
    <div
      ref={area}
      class={classNames(
        'voxnik-ui-dialog__master-and-details',
        turn && `voxnik-ui-dialog--transition-to-${turn.direction}-page`,
      )}
    >
      {pages.map(page => (
        <Page key={page.handle.id} page={page} place={placeOf(page)} hasKeys={isFloating && !page.isClosed} />
      ))}
    </div>
  );
}
