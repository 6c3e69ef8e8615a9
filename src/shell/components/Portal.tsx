import { createContext, createPortal, type ComponentChildren } from 'preact';
import { useContext, useLayoutEffect, useRef, useState } from 'preact/hooks';
import { PortalStacks } from './PortalStacks';

export type PortalName =
  | `voxnik-navigation-bar:${
      | 'view-specific'
      | 'list-name'
      | 'workspace-lists'
      | 'list-views'
      | 'list-users'
      | 'list-filters'
      | 'list-activities'
      | 'entries-bulk-actions'
      | 'user-view-header'}`
  | `voxnik-mobile-footer:${'center' | 'right'}`
  | `voxnik-ui-dialog:${'title--master' | 'title--details' | 'submit-button' | 'cancel-button' | 'back-button'}`;

interface PortalProps {
  name: PortalName;
  children?: ComponentChildren;
}

const pageStacks = new PortalStacks();
const NearestStacks = createContext(pageStacks);

/** Gives the hosts and portals inside it names of their own. Those outside of any container share the page's. */
export function PortalContainer({ children }: { children?: ComponentChildren }) {
  const [stacks] = useState(() => new PortalStacks());
  return <NearestStacks.Provider value={stacks}>{children}</NearestStacks.Provider>;
}

/** Shows the latest portal of its name, or else its own children. It makes no box of its own. */
export function PortalHost({ name, children }: PortalProps) {
  const stacks = useContext(NearestStacks);
  const host = useRef<HTMLDivElement>(null);
  return (
    <>
      <div ref={host} data-portal-host={name} style="display:contents" />
      <Effect run={() => stacks.showIn(name, host.current!)} name={name} />
      <Content name={name} place="bottom">
        {children}
      </Content>
    </>
  );
}

/**
 * Shows its children in the host of that name. Under a later portal they keep their state, and return when it leaves.
 */
export function Portal({ name, children }: PortalProps) {
  return (
    <Content name={name} place="top">
      {children}
    </Content>
  );
}

/** A portal to a host of the page, also from inside a container such as a docked dialog. */
export const PagePortal = (props: PortalProps) => (
  <NearestStacks.Provider value={pageStacks}>
    <Portal {...props} />
  </NearestStacks.Provider>
);

function Content({ name, place, children }: PortalProps & { place: 'top' | 'bottom' }) {
  const stacks = useContext(NearestStacks);
  const [element] = useState(() => {
    const element = document.createElement('div');
    element.style.display = 'contents';
    return element;
  });
  return (
    <>
      <Effect run={() => stacks.add(name, element, place)} name={name} />
      {createPortal(children, element)}
    </>
  );
}

/**
 * An effect that runs before those of its later siblings, which therefore can measure themselves and take the focus.
 */
function Effect({ run, name }: { run: () => () => void; name: PortalName }) {
  useLayoutEffect(run, [name]);
  return null;
}
