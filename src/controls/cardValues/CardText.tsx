import type { CardValueProps } from '../FieldType';

export const CardText = ({ text, listElement, class: className }: CardValueProps & { text?: string | null }) =>
  text ? (
    <span class={className} title={listElement.name}>
      <span class="voxnik-one-line-ellipsis">{text}</span>
    </span>
  ) : null;
