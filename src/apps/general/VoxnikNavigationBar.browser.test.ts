import { expect, test } from 'vitest';
import '@/css/app.css';
import '@/collection/page/ListPage.css';
import './VoxnikNavigationBar.css';

const long = 'Projects of the northern branch office in the coming year';

test.each([
  { name: 'Trip', tools: 400, lines: 1, isWhole: true },
  { name: 'Trip', tools: 500, lines: 2, isWhole: true },
  { name: long, tools: 300, lines: 1, isWhole: false },
  { name: long, tools: 500, lines: 2, isWhole: true },
])('beside 300 px of marks and $tools px of buttons, $name takes $lines line(s)', ({ name, tools, lines, isWhole }) => {
  document.body.innerHTML = `
    <header style="width: 820px">
      <div class="voxnik-navigation-bar"></div>
      <div class="voxnik-navigation-bar__sub-header">
        <div class="voxnik-navigation-bar__left">
          <h1 class="voxnik-list-name"><span class="voxnik-one-line-ellipsis">${name}</span></h1>
          <div style="flex: none; width: 300px; height: 32px"></div>
        </div>
        <div class="voxnik-navigation-bar__right"><div style="width: ${tools}px; height: 32px"></div></div>
      </div>
    </header>`;
  const [left, right, title] = ['.voxnik-navigation-bar__left', '.voxnik-navigation-bar__right', 'h1 span'].map(
    selector => document.querySelector(selector)!,
  );
  const [{ right: end, bottom }, { left: begin, top }] = [
    left!.getBoundingClientRect(),
    right!.getBoundingClientRect(),
  ];
  expect(top >= bottom ? 2 : 1).toBe(lines);
  expect(lines === 2 || begin >= end, 'apart').toBe(true);
  expect(title!.scrollWidth <= title!.clientWidth).toBe(isWhole);
  document.body.innerHTML = '';
});
