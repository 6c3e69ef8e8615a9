/*
 * Mounts the header of one column in a browser, in a box 150px wide, and checks by measured boxes
 * that the long name and the sort button do not overlap. The cases cross the two kinds of device
 * with a text and a number field, because the header gives number columns a class of their own.
 * The desktop cases are also sorted, which changes the button's icon.
 */
import { expect, test } from 'vitest';
import { page } from 'vitest/browser';
import { ViewModel } from '@/collection/viewModel/ViewModel';
import { elementCategoryIds } from '@/shared/constants/elementCategoryIds';
import type { Element } from '@/shared/records/element';
import type { List } from '@/shared/records/list';
import type { UserView } from '@/shared/records/view';
import { mount } from '@/testing/mount';
import { ColumnHeader } from './ColumnHeader';

const { Textfield, Number } = elementCategoryIds;

test.each([
  ['phone', Textfield, undefined],
  ['phone', Number, undefined],
  ['desktop', Textfield, 'asc'],
  ['desktop', Number, 'asc'],
] as const)('on a %s, a long name of a column leaves room for its sort button', async (kind, type, direction) => {
  const name = 'Responsibilities of the departments';
  const field = { id: 1, uuid: 'field', name, elementcategory: type, elementData: {} } as Element;
  await mount(
    <div style="position: relative; width: 150px; display: grid">
      <ColumnHeader
        list={{} as List}
        listElements={[field]}
        view={new ViewModel({ settings: {} } as UserView)}
        field={field}
        place={{} as never}
        item={{ class: '' }}
        handle={{}}
        width={{ now: 150, least: 50, onChange() {}, onEnd() {} }}
        direction={direction}
        aggregations={null}
        getFilterTree={() => ({}) as never}
        onSort={() => {}}
      />
    </div>,
    kind,
  );
  const text = page.getByText(name).element().getBoundingClientRect();
  const button = page.getByRole('button', { name: /^Sort/ }).element().getBoundingClientRect();
  // The button may stand on either side of the name. Edges that just touch pass, such as a name
  // ending at 120 and a button beginning there.
  expect(text.right <= button.left || button.right <= text.left).toBe(true);
});
