import type { HTMLAttributes } from 'preact';
import { useRef } from 'preact/hooks';
import { classNames } from '../classNames';
import { useArrowNavigation, type ArrowNavigationProps } from './useArrowNavigation';
import './VoxnikUiList.css';

export interface VoxnikUiListProps
  extends ArrowNavigationProps, Omit<HTMLAttributes<HTMLDivElement>, 'class' | 'onSelect' | 'ref'> {
  /**
   * `grouped` draws each section as a card (settings, details), `plain` only parts them (menus, navigation). Without
   * it, the nearest element of class "voxnik-ui-grouped" or "voxnik-ui-plain" decides.
   */
  look?: 'plain' | 'grouped';
  class?: string;
}

export function VoxnikUiList({
  look,
  arrowNavigation,
  onSelect,
  foundFor,
  class: className,
  ...rest
}: VoxnikUiListProps) {
  const list = useRef<HTMLDivElement>(null);
  useArrowNavigation(list, { arrowNavigation, onSelect, foundFor });
  return <div ref={list} class={classNames('voxnik-ui-list', look && `voxnik-ui-${look}`, className)} {...rest} />;
}
