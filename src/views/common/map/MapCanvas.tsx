import { Component, type ComponentChildren, type ComponentType, type HTMLAttributes } from 'preact';
import { useLayoutEffect, useRef } from 'preact/hooks';
import { useController } from '@/shell/useController';
import type { Scope } from '@/shell/Scope';
import { usePinchToZoom } from '@/ui/layout/usePinchToZoom';
import { classNames } from '@/ui/classNames';
import { useDragScrollable } from '@/ui/scroll/useDragScrollable';
import { VoxnikUiScrollpane } from '@/ui/scroll/VoxnikUiScrollpane';
import { NODE_ID, type MapCanvasController } from './createMapCanvas';
import type { MapNode, PlacedNode } from './MapNode';
import './MapCanvas.css';

type NodeProps = Pick<HTMLAttributes<HTMLDivElement>, 'class' | 'style'> & Record<string, unknown>;

export interface MapCanvasProps {
  map: MapCanvasController;
  /** A second prefix for the class names of all parts, as in "voxnik-mindmap-view-v2__node". */
  block: string;
  /**
   * Draws a node's card. It is drawn again only when the node object is another one, or a signal that it reads changes.
   */
  Node: ComponentType<{ node: MapNode }>;
  /** The path's data, counted from the node's left edge at the bottom of its card. */
  linkPath(placed: PlacedNode, parent: PlacedNode): string;
  /** Further props of a node's element, such as classes or attributes that mark it as a drop target. */
  nodeProps?(placed: PlacedNode): NodeProps;
  onLinkClick?(id: string, event: MouseEvent): void;
  /** Further elements on the map. They scroll and zoom with the nodes. */
  children?: ComponentChildren;
}

/** The CSS variable `--least-line` sets how thin lines may get on a zoomed-out map. */
const lineOf = ({ lineWidth }: MapNode) => `max(${lineWidth}px, var(--least-line, 0px) / var(--zoom))`;

/** A component of its own, so that moving a node does not draw its card again. */
class NodeContent extends Component<Pick<MapCanvasProps, 'Node'> & { node: MapNode }> {
  override shouldComponentUpdate({ node, Node }: this['props']) {
    return node !== this.props.node || Node !== this.props.Node;
  }

  render() {
    const { Node, node } = this.props;
    return <Node node={node} />;
  }
}

/** One observer for all nodes, which reports them together. */
function observeHeights(scope: Scope, map: MapCanvasController) {
  const observer = new ResizeObserver(entries =>
    map.setHeights(entries.map(({ target, contentRect }) => [target.getAttribute(NODE_ID)!, contentRect.height])),
  );
  scope.add(() => observer.disconnect());
  return observer;
}

interface NodeElementProps extends Pick<MapCanvasProps, 'map' | 'block' | 'Node' | 'nodeProps'> {
  placed: PlacedNode;
  heights: ResizeObserver;
}

function NodeElement({ map, block, Node, nodeProps, placed, heights }: NodeElementProps) {
  const element = useRef<HTMLDivElement>(null);
  const { node, x, y, width } = placed;
  const { class: className, style, ...attributes } = nodeProps?.(placed) ?? {};
  useLayoutEffect(() => {
    const { current } = element;
    if (current) heights.observe(current);
    return () => current && heights.unobserve(current);
  }, [heights]);
  return (
    <div
      ref={element}
      {...attributes}
      {...{ [NODE_ID]: node.id }}
      class={classNames(
        'voxnik-map__node',
        placed.parent ? `${block}__node` : `voxnik-map__node--root ${block}__root`,
        placed.parent && map.mayMove(node.id) && 'voxnik-map__node--movable',
        className as string,
      )}
      style={{
        ...(style as object),
        '--branch': node.color,
        width: `${width}px`,
        translate: `${x}px ${y}px`,
        borderBottomWidth: lineOf(node),
      }}
      onPointerDown={event => map.press(event, node.id)}
      onClick={() => map.click(node.id)}
    >
      <NodeContent Node={Node} node={node} />
    </div>
  );
}

function Links({ map, block, linkPath, onLinkClick }: MapCanvasProps) {
  return (
    <svg class={`voxnik-map__links ${block}__connection`} aria-hidden="true">
      {map.drawn$.getValue().links.map(placed => (
        <path
          key={placed.node.id}
          class={classNames(`${block}__connection-path`, onLinkClick && 'voxnik-map__link--clickable')}
          d={linkPath(placed, placed.parent!)}
          transform={`translate(${placed.x},${placed.y + placed.height})`}
          stroke={placed.node.color}
          style={{ strokeWidth: lineOf(placed.node) }}
          onClick={event => onLinkClick?.(placed.node.id, event)}
        />
      ))}
    </svg>
  );
}

function Cards(props: MapCanvasProps) {
  const heights = useController(observeHeights, props.map);
  return props.map.drawn$
    .getValue()
    .cards.map(placed => <NodeElement key={placed.node.id} {...props} placed={placed} heights={heights} />);
}

/** Shows a map: a pane that scrolls natively, and on it the cards over one drawing of all links. Fills its container. */
export function MapCanvas(props: MapCanvasProps) {
  const { map, block } = props;
  const pane = useRef<HTMLDivElement>(null);
  const canvas = useRef<HTMLDivElement>(null);
  const layer = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => map.attach({ pane: pane.current!, canvas: canvas.current!, layer: layer.current! }), [map]);
  useDragScrollable(pane, { ignoreSelector: '.voxnik-map__node:not(.voxnik-map__node--root)' });
  usePinchToZoom(pane, map.zoom$);
  return (
    <VoxnikUiScrollpane ref={pane} axis="both" class={`voxnik-map ${block}__scroller`}>
      <div ref={canvas} class={`voxnik-map__canvas ${block}__canvas`}>
        <div ref={layer} class="voxnik-map__layer">
          <Links {...props} />
          <Cards {...props} />
          {props.children}
        </div>
      </div>
    </VoxnikUiScrollpane>
  );
}
