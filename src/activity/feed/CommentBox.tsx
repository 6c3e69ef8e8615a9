import type { ComponentChildren, Ref } from 'preact';
import { useImperativeHandle, useRef, useState } from 'preact/hooks';
import { t } from '@/localization/t';
import type { List } from '@/shared/records/list';
import type { PublicUser } from '@/shared/records/user';
import { beginsWord, type Suggestion } from '@/ui/autocomplete/suggestions';
import { typeOver } from '@/ui/autocomplete/textRange';
import { useAutocomplete } from '@/ui/autocomplete/useAutocomplete';
import { VoxnikUiAutocomplete } from '@/ui/autocomplete/VoxnikUiAutocomplete';
import { classNames } from '@/ui/classNames';
import { VoxnikUiDynamicInput, type VoxnikUiDynamicInputProps } from '@/ui/fields/VoxnikUiDynamicInput';
import { userDropTarget } from '@/ui/people/userDropTarget';
import { loadMentionSuggestions } from './loadMentionSuggestions';
import './feed.css';

export interface CommentBoxApi {
  focus(): void;
  startMention(): void;
}

interface Props extends Pick<VoxnikUiDynamicInputProps, 'model' | 'placeholder' | 'autofocus' | 'onEnter' | 'onEsc'> {
  /** Whose people can be mentioned; without it, nobody is suggested. */
  list: List | undefined;
  api?: Ref<CommentBoxApi>;
  /** Buttons at the box's end. */
  children?: ComponentChildren;
}

/** Where a comment is typed. "@" suggests people, and a person's picture that is dropped on it mentions them. */
export function CommentBox({ list, api, children, ...input }: Props) {
  const field = useRef<HTMLDivElement>(null);
  const autocomplete = useAutocomplete(field);
  const [people, setPeople] = useState<Suggestion[]>([]);
  const focus = () => field.current!.focus();
  useImperativeHandle(api ?? null, () => ({ focus, startMention: autocomplete.open }));

  function mention({ username }: PublicUser) {
    if (!field.current || !username) return;
    const text = field.current.textContent;
    typeOver(field.current, text.length, text.length, `${beginsWord(text, text.length) ? '' : ' '}@${username} `);
  }

  return (
    <div
      class={classNames('voxnik-comment-box', list && 'voxnik-user-dnd-target')}
      onClick={event => event.target === event.currentTarget && focus()}
      {...userDropTarget(mention)}
    >
      <VoxnikUiDynamicInput
        {...input}
        ref={field}
        class="voxnik-ui-activities-comment-input"
        resetOnEsc={false}
        // After a failure the earlier suggestions stay.
        onFocus={() => void (list && loadMentionSuggestions(list).then(setPeople, () => {}))}
      />
      {children}
      <VoxnikUiAutocomplete autocomplete={autocomplete} items={people} label={t('ACTIVITIES.MENTION_USER')} />
    </div>
  );
}
