/*
 * Drives lists, panels and trees on the shared root with simulated fingers and a stepped clock,
 * then checks where cells stand, which items they show and which events are told. Small helpers
 * build a list of 400 x 450 with cells of 100, so that the expected positions can be reckoned by
 * hand. Root, input, clock and the static hooks of the classes are shared between tests, so views
 * are removed after each one and a test that sets a hook undoes it.
 */
import { afterEach, describe, expect, onTestFinished, test, vi } from "vitest";
import { clock, liveCounts } from "../../core";
import { stage } from "../../display";
import {
  canTap,
  column,
  component,
  controller,
  drag,
  holder,
  type Make,
  tap,
  UIButton,
  UIObject,
  uiRoot,
} from "..";
import type { VectorGraphics } from "../../display/VectorGraphics";
import { list, ListEvent, type ListOptions, panel, tree, TreeNode, type UIList } from ".";
import { UIScrollable } from "./UIScrollable";

const Row = component(
  "ListTest",
  "Row",
  column({ fillX: true }, { m_body: holder({ height: 100 }) }),
  UIButton,
);
/**
 * Lower than a Row, so that lists with both kinds have lines of 40 and 100. The controller lets
 * the tree test read which page its folder is on.
 */
const Head = component(
  "ListTest",
  "Head",
  column({ fillX: true, height: 40 }, { m_expanded: controller(2) }),
);
const Tile = holder({ width: 100, height: 100 });

function show<T extends UIObject>(made: Make<T>): T {
  return uiRoot.addChild(made.create());
}

/** A list of 400 x 450 whose cells carry their item's index. */
function filled<M extends Make>(cell: M | M[], count: number, options: ListOptions = {}) {
  const made = show(list(cell, { width: 400, height: 450, ...options }));
  // The index stored in the cell tells later which item the cell was last rendered for, which
  // matters once cells are reused.
  made.itemRenderer = (index: number, each: UIObject) => (each.data = index);
  made.numItems = count;
  return made;
}

/** Where an item's cell stands in its list's view. */
function placeOf<Cell extends UIObject>(shown: UIList<Cell>, index: number): number[] {
  const cell = shown.cellAt(index);
  if (!cell) throw new Error(`item ${index} has no cell`);
  // Catches a reused cell that was moved to this item's place without being rendered for it.
  expect(cell.data).toBe(index);
  const { x, y } = cell.localToNode(shown);
  // Adding 0 turns -0 into 0; rounding can yield -0, which toEqual holds to be different from 0.
  return [Math.round(x) + 0, Math.round(y) + 0];
}

/** Moves a finger upward from y = 400, one step a frame. */
function swipe(step: number, frames: number): void {
  stage.input.press(200, 400);
  for (let frame = 1; frame <= frames; frame++) {
    // The clock ticks before each move, so that the steps fall into separate frames and the
    // release has a speed to throw with.
    clock.tick();
    stage.input.move(200, 400 - step * frame);
  }
  stage.input.release(200, 400 - step * frames);
}

afterEach(() => uiRoot.removeChildren(true));

describe.each([false, true])("virtual: %s", (virtual) => {
  // Both modes must agree with the same arithmetic. Item 2 of the padded column is centred in the
  // 360 left, at 20 + 130 = 150, and lies at 20 + 2 * 110 = 240. The flow fits three tiles in 400,
  // since four need 430, so item 5 ends the second line at 300, 110.
  test.each<{ options: ListOptions; item: number; place: number[] }>([
    { options: { gap: 10, padding: 20 }, item: 2, place: [150, 240] },
    { options: { layout: "row", gap: 10, align: "start" }, item: 3, place: [330, 0] },
    { options: { columns: 2, gap: 10, lineGap: 30 }, item: 3, place: [110, 130] },
    { options: { layout: "flow", gap: 10, justify: "between" }, item: 5, place: [300, 110] },
  ])("$options puts item $item at $place", ({ options, item, place }) => {
    expect(placeOf(filled(Tile, 50, { ...options, virtual }), item)).toEqual(place);
  });

  // Here `y` is where the row that was first in view stands after the change. At 620 that is row
  // 6, at 600 - 620 = -20. Where the list holds its picture, y stays the same; at the very top the
  // new row is shown instead and pushes the old one to 100. After a full reversal the offset stays
  // at 620, so row 6, now at index 13, stands at 680.
  test.each<{ change: string; items(all: object[]): object[]; scrolled: number; y: number }>([
    { change: "comes first", items: (all) => [{}, ...all], scrolled: 620, y: -20 },
    {
      change: "comes first, seen from the end",
      items: (all) => [{}, ...all],
      scrolled: 1550,
      y: -50,
    },
    { change: "leaves", items: (all) => all.slice(1), scrolled: 620, y: -20 },
    {
      change: "goes from the view to the top",
      items: (all) => [all[7], ...all.toSpliced(7, 1)],
      scrolled: 620,
      y: -20,
    },
    { change: "comes first at the top", items: (all) => [{}, ...all], scrolled: 0, y: 100 },
    { change: "is sorted otherwise", items: (all) => all.toReversed(), scrolled: 620, y: 680 },
  ])("an item that $change moves the rows in view to $y", ({ items, scrolled, y }) => {
    const rows = show(list(Row, { width: 400, height: 450, virtual }));
    const all = Array.from({ length: 20 }, () => ({}));
    // Each draw wraps the rows in new objects, so the data items are never identical from one draw
    // to the next; the row inside is.
    const wrapped = (row: object) => ({ isDue: false, row });
    const draw = (some: object[]) =>
      rows.setData(some.map(wrapped), ({ row }, cell) => (cell.data = row));
    draw(all);
    rows.scrollPane.posY = scrolled;
    const first = all[rows.firstItemInView];
    const changed = items(all);
    draw(changed);
    const at = changed.indexOf(first);
    // Solved for the offset: with one row added in front, row 6 is at index 7, so posY must be 700
    // + 20 = 720.
    expect(rows.scrollPane.posY).toBe(at * 100 - y);
  });

  test("rows of differing height meet, and the ends are reached exactly", () => {
    const rows = filled([Head, Row], 0, { virtual });
    rows.itemProvider = (index) => (index % 5 === 0 ? Head : Row);
    rows.numItems = 200;
    rows.scrollPane.scrollBottom();
    // Five items take 40 + 4 * 100 = 440, so 200 items take 17600 and the last offset is 17150.
    // Item 195 starts at 39 * 440 = 17160, which is 10 below the top of the view.
    expect([195, 196, 199].map((item) => placeOf(rows, item)[1])).toEqual([10, 50, 350]);
    rows.scrollToView(101, true, true);
    clock.tick(300);
    expect([placeOf(rows, 101)[1], rows.firstItemInView]).toEqual([0, 101]);
    rows.scrollPane.scrollTop();
    expect([placeOf(rows, 1), rows.cellAt(1)?.width]).toEqual([[0, 40], 400]);
  });

  test("a tap selects and tells its item; a drag does not, and what is scrolled out takes none", () => {
    const rows = filled(Row, 50, { virtual, selection: "single", y: 200 });
    const tapped: number[] = [];
    rows.onClickItem(null, (_, index) => tapped.push(index));
    // The drag scrolls by 150, as its first 24 do not count. The tap at 190 is above the list,
    // which starts at 200, where scrolled-out rows would lie. The tap at 260 is 60 into the view,
    // so at 210 in the content: item 2.
    drag(rows, 0, -174);
    stage.input.tap(200, 190);
    stage.input.tap(200, 260);
    expect([tapped, rows.selectedIndex]).toEqual([[2], 2]);
    rows.scrollToView(40);
    // A virtual list has no cell for item 2 any more, and the cell that showed it must not carry
    // its selection to another item. Otherwise the cell of item 2 still exists and stays selected.
    expect(rows.cells.filter((cell) => cell.selected).map((cell) => cell.data)).toEqual(
      virtual ? [] : [2],
    );
  });

  test("a smaller count draws no item past it and leaves no empty view", () => {
    const rows = filled(Row, 50, { virtual });
    rows.scrollPane.scrollBottom();
    const drawn: number[] = [];
    // The recorded items must be exactly 0 and 1: nothing past the new count is rendered, and
    // neither of them twice.
    rows.setData([0, 1], (item) => drawn.push(item));
    expect([rows.numChildren, drawn, rows.scrollPane.posY, rows.clipped]).toEqual([
      2,
      [0, 1],
      0,
      false,
    ]);
  });

  test("without a height it is as high as its items, or as those it is fitted to", () => {
    // An explicit undefined overrides the helper's 450. Three rows and two gaps make 320, two rows
    // and one gap 210.
    const rows = filled(Row, 3, { virtual, height: undefined, gap: 10 });
    expect([rows.height, rows.cells.length]).toEqual([320, 3]);
    rows.resizeToFit(2);
    expect(rows.height).toBe(210);
  });

  test("disposed in mid-glide, it leaves nothing behind", () => {
    const before = liveCounts();
    const rows = filled(Row, 30, { virtual });
    const cells = rows.cells;
    rows.numItems = 20;
    swipe(40, 5);
    // No tick lies between the release and this call, so the list is disposed while the throw is
    // still under way.
    rows.dispose();
    expect([liveCounts(), cells.every((cell) => cell.isDisposed)]).toEqual([before, true]);
  });
});

// The second tap lands on the row that moved up into the place of the first. Within 150 ms it
// counts as the rest of a double tap and must not remove "b" as well; after 350 ms it is a tap of
// its own and does.
test.each<{ taps: string; pause: number; filling: "data" | "count"; left: string }>([
  { taps: "a double tap", pause: 150, filling: "data", left: "bcd" },
  { taps: "a double tap", pause: 150, filling: "count", left: "bcd" },
  { taps: "two taps", pause: 350, filling: "data", left: "cd" },
])("$taps on a row that goes, of a list filled by $filling", ({ pause, filling, left }) => {
  const rows = show(list(Row, { width: 400, height: 450 }));
  let items = ["a", "b", "c", "d"].map((name) => ({ name }));
  const draw = () => {
    if (filling === "data") rows.setData(items, (item, cell) => render(item, cell));
    else rows.numItems = items.length;
  };
  const render = (item: object, cell: UIObject) =>
    cell.setClick(() => {
      items = items.filter((one) => one !== item);
      draw();
    });
  rows.itemRenderer = (index, cell) => render(items[index], cell);
  draw();
  for (let taps = 0; taps < 2; taps++) {
    stage.input.tap(200, 50);
    clock.tick(pause);
  }
  expect(items.map(({ name }) => name).join("")).toBe(left);
});

test("a virtual list reuses a handful of cells, and keeps its children in the items' order", () => {
  const rows = filled(Row, 10_000, { virtual: true });
  const seen = new Set<UIObject>();
  // Short steps, a turn back, far jumps and an offset beyond the end, which is held at 1,000,000 -
  // 450.
  for (const pos of [0, 130, 260, 170, 20, 500_000, 499_900, 1e9]) {
    rows.scrollPane.posY = pos;
    const { cells } = rows;
    for (const cell of cells) seen.add(cell);
    expect(rows.children.map((cell) => cell.data)).toEqual(
      cells.map((_, at) => rows.childIndexToItemIndex(at)),
    );
  }
  // A view of 450 touches at most six rows of 100, as from 170 to 620, so no position may need a
  // seventh cell.
  expect(seen.size).toBeLessThanOrEqual(6);
  expect([placeOf(rows, 9999), rows.itemIndexToChildIndex(0)]).toEqual([[0, 350], -1]);
});

test("rows that come in above with another height than was guessed do not push the picture", () => {
  const chat = filled(Row, 0, { virtual: true });
  chat.itemRenderer = (index, cell) => {
    cell.data = index;
    // Heights run from 30 to 199 and jump from row to row: item 1 gets 67, item 5 gets 45. A guess
    // for a line not yet measured is therefore usually wrong.
    cell.m_body.height = 30 + ((index * 37) % 170);
  };
  chat.numItems = 500;
  chat.scrollPane.scrollBottom();
  for (let step = 0; step < 40; step++) {
    const item = chat.firstItemInView;
    const [, y] = placeOf(chat, item);
    chat.scrollPane.posY -= 90;
    // Scrolling up by 90 must move the row by exactly 90, whatever the rows that came in above
    // turned out to measure.
    expect(placeOf(chat, item)[1]).toBe(y + 90);
  }
});

test.each([false, true])("rows far taller than the first are reached too (loop: %s)", (loop) => {
  const rows = filled(Row, 0, { virtual: true, loop });
  rows.itemRenderer = (index, cell) => {
    cell.data = index;
    // The first row is the only one measured at the start, so guesses made from it are far too
    // short for the others.
    cell.m_body.height = index === 0 ? 10 : 300;
  };
  rows.numItems = 500;
  if (loop) rows.scrollPane.posY = 100_000;
  else rows.scrollPane.scrollBottom();
  // At the very end the last row of 300 stands at 450 - 300 = 150. A looping list has no end, so
  // there only the jump that follows is checked.
  expect(loop || placeOf(rows, 499)[1] === 150).toBe(true);
  rows.scrollToView(250, false, true);
  expect(placeOf(rows, 250)[1]).toBe(0);
});

test("a looping list runs on past both ends", () => {
  const wheel = filled(Tile, 7, { layout: "row", loop: true, align: "start" });
  wheel.scrollPane.posX = -150;
  // Seven tiles make a lap of 700. From -150 to 250 the view touches the last two tiles of the lap
  // before and the first three of this one.
  expect([wheel.cells.map((cell) => cell.data), placeOf(wheel, 0)]).toEqual([
    [5, 6, 0, 1, 2],
    [150, 0],
  ]);
  // 100 laps of 700 and another 650, which falls within item 6.
  wheel.scrollPane.posX = 70_650;
  expect(wheel.firstItemInView).toBe(6);
});

test("a throw glides on and ends once; a press stops it without a tap", () => {
  const rows = filled(Row, 500, { virtual: true });
  const [ended, tapped] = [vi.fn(), vi.fn()];
  rows.on(ListEvent.SCROLL_END, null, ended).onClickItem(null, tapped);
  swipe(50, 6);
  clock.tick(3000);
  // The finger covered only 300, so the rest is the glide.
  expect(rows.scrollPane.posY).toBeGreaterThan(1000);
  expect(ended).toHaveBeenCalledOnce();
  swipe(50, 6);
  clock.tick(100);
  const caught = rows.scrollPane.posY;
  // The list is still gliding after 100 ms. This press holds it where it is, and the row beneath
  // must not hear a tap.
  stage.input.tap(200, 200);
  clock.tick(500);
  expect([rows.scrollPane.posY, tapped.mock.calls]).toEqual([caught, []]);
});

// The pause before the release takes the speed away, so then the distance alone decides: a drag of
// 300 is past half a page, one of 60 is not. Released at once, the same 60 is a throw and turns
// the page.
test.each([
  { way: "slow", frames: 10, then: 200, at: 400 },
  { way: "short and fast", frames: 2, then: 0, at: 400 },
  { way: "short and slow", frames: 2, then: 200, at: 0 },
])("a $way drag over pages ends on one, without a turn on the way", ({ frames, then, at }) => {
  const pages = filled(holder({ width: 400, height: 450 }), 5, { layout: "row" });
  pages.scrollPane.restsAt = (x) => Math.round(x / 400) * 400;
  stage.input.press(390, 200);
  for (let frame = 1; frame <= frames; frame++) {
    clock.tick();
    stage.input.move(390 - frame * 30, 200);
  }
  clock.tick(then);
  stage.input.release(390 - frames * 30, 200);
  const way: number[] = [pages.scrollPane.posX];
  for (let frame = 0; frame < 40; frame++) {
    clock.tick();
    way.push(pages.scrollPane.posX);
  }
  expect(way.at(-1)).toBe(at);
  // The offsets must already be in order, rising to the next page or falling back to the first.
  // Any turn on the way would break that.
  expect(way).toEqual(way.toSorted((a, b) => (at > 0 ? a - b : b - a)));
});

// Five rows leave 50 to scroll. The finger pulls 390, so the list is dragged past its end. Without
// give it stops at 50 and no pull is told; with it, the pull is told once on release.
test.each([
  { elasticDistance: 240, pulls: 1 },
  { elasticDistance: 0, pulls: 0 },
])(
  "pulled past the end with a give of $elasticDistance, it comes back",
  ({ elasticDistance, pulls }) => {
    const rows = filled(Row, 5, { elasticDistance });
    const pulled = vi.fn();
    rows.on(ListEvent.PULL_UP_RELEASE, null, pulled);
    swipe(39, 10);
    expect(rows.scrollPane.posY).toBeLessThanOrEqual(50 + elasticDistance);
    clock.tick(1000);
    expect([rows.scrollPane.posY, rows.scrollPane.isScrolling, pulled.mock.calls.length]).toEqual([
      50,
      false,
      pulls,
    ]);
  },
);

test("of a row inside a panel, the one along the finger scrolls; the wheel moves the inner", () => {
  const content = column({
    m_row: list(Tile, { layout: "row", fillX: true }),
    m_foot: holder({ height: 900, width: 50, opaque: true }),
  });
  const page = show(
    component("ListTest", "Page", { m_panel: panel(content, { width: 400, height: 450 }) }),
  );
  page.m_row.numItems = 20;
  const positions = () =>
    [page.m_row.scrollPane.posX, page.m_panel.scrollPane.posY].map(Math.round);
  // The sideways drag moves the row by 100 and the wheel adds 30. The drag up on the same row goes
  // to the panel, which moves by 20 while the row keeps its 130.
  drag(page.m_row, -124, 0);
  stage.input.wheel(200, 50, 30);
  expect(positions()).toEqual([130, 0]);
  drag(page.m_row, 0, -44);
  expect(positions()).toEqual([130, 20]);
  page.m_panel.scrollPane.scrollBottom();
  // The content is 100 + 900 high, so the panel ends at 550, where the row has left the view and
  // can no longer be tapped.
  expect([positions(), canTap(page.m_row)]).toEqual([[130, 550], false]);
});

test("a list follows the finger that moves, though a thumb rests on it and its end is shown meanwhile", () => {
  const rows = filled(Row, 20);
  const tapped: number[] = [];
  rows.onClickItem(null, (_, index) => tapped.push(index));
  rows.scrollPane.scrollBottom();
  // Pointer 1 rests while pointer 2 drags down by 124, of which 100 count. They are taken off the
  // end as it is after the 21st row was added, not as it was at the press.
  stage.input.press(390, 50, 1);
  stage.input.press(200, 100, 2);
  rows.numItems = 21;
  rows.scrollPane.scrollBottom();
  stage.input.move(200, 224, 2);
  stage.input.tap(200, 400); // a third finger, on what moves
  stage.input.release(200, 224, 2);
  stage.input.release(390, 50, 1);
  expect([rows.scrollPane.posY, tapped]).toEqual([2100 - 450 - 100, []]);
});

test("a throw flies as far on a phone so slow that all of it lies between two frames", () => {
  const { input } = stage;
  onTestFinished(() => void (input.heardAt = undefined));
  // Both runs send the finger the same 320 in 80 ms. In the slow one the press and a single move
  // arrive with no frame between them, so the speed has to come from the times of the events, not
  // from the frames.
  const thrown = [16, 200].map((frameMs) => {
    const rows = filled(Row, 60);
    clock.step(frameMs);
    for (let ms = 0; ms <= 80; ms += 16) {
      input.heardAt = ms;
      if (ms === 0) input.press(200, 400);
      else if (frameMs < 20 || ms === 80) input.move(200, 400 - ms * 4);
      if (frameMs < 20) clock.step(frameMs);
    }
    input.release(200, 80);
    clock.tick(3000);
    return rows.scrollPane.posY;
  });
  expect(thrown[0]).toBeGreaterThan(1000);
  // One digit of precision: the distances may differ by less than 5 percent.
  expect(thrown[1] / thrown[0]).toBeCloseTo(1, 1);
});

test("whoever begins to drag takes the list over from what has moved it since his press", () => {
  const rows = filled(Row, 20);
  stage.input.press(200, 400);
  rows.scrollPane.scrollBottom(true);
  // Moves the finger by 124 while the list is still animating to its end. The drag counts from
  // where the list stood at the press, so it gives 100, and a second later the animation has not
  // taken over again.
  stage.input.move(200, 276);
  clock.tick(1000);
  expect([rows.scrollPane.posY, rows.scrollPane.isDragged]).toEqual([100, true]);
  stage.input.release(200, 276);
});

// The columns are the cell, whether the list listens for its items, whether the cell has a click
// handler, and the sounds expected. A button with both handlers must still sound once.
test.each([
  ["a cell of a list that listens", Tile, true, false, 1],
  ["a cell with a tap of its own", Tile, false, true, 1],
  ["a cell that only shows", Tile, false, false, 0],
  ["a button, once", Row, true, true, 1],
  ["a silent button", Row.with({ silent: true }), true, true, 0],
])("a tap on %s clicks", (_, cell: Make, listens, hasOwn, clicks) => {
  const click = vi.fn<() => void>();
  UIObject.clickSound = click;
  onTestFinished(() => void (UIObject.clickSound = undefined));
  const rows = filled(cell, 3);
  if (listens) rows.onClickItem(null, () => {});
  if (hasOwn) rows.cells[1].setClick(() => {});
  stage.input.tap(200, 150);
  expect(click).toHaveBeenCalledTimes(clicks);
});

test("a tap on a folder flips it before the event, and the selection stays with its node", () => {
  const nodes = show(tree([Head, Row], { width: 400, height: 450 }));
  nodes.nodeRenderer = (node, cell) => (cell.data = node.data);
  const [first, second] = ["a", "b"].map((name) => {
    const folder = nodes.rootNode.addChild(new TreeNode(name, true));
    folder.addChild(new TreeNode(`${name}1`));
    return folder;
  });
  const heard: unknown[] = [];
  // Records what a listener finds at the moment of the event: the folder is already open and its
  // cell already on the second page.
  nodes.onClickItem(null, (cell) =>
    heard.push(nodes.nodeOf(cell)?.expanded, "m_expanded" in cell && cell.m_expanded.selectedIndex),
  );
  tap(nodes.getChildAt(0));
  // The folder "b" is still closed; selecting its child opens it, so four lines are shown.
  nodes.selectedNode = second.children[0];
  expect([heard, nodes.cells.map((cell) => cell.data)]).toEqual([
    [true, 1],
    ["a", "a1", "b", "b1"],
  ]);
  first.removeFromParent();
  // Without "a" and "a1" the selected node moves from index 3 to 1. A selection kept by index
  // would be lost here.
  expect([nodes.selectedNode?.data, nodes.numItems]).toEqual(["b1", 2]);
});

test("a list that is scrolled before it is first drawn draws nothing on the way", () => {
  const shown = filled(Row, 100, { virtual: true });
  const drawn = new Set<number>();
  shown.itemRenderer = (index, cell) => drawn.add((cell.data = index));
  shown.scrollToView(60);
  expect(placeOf(shown, 60)).toEqual([0, 350]);
  // With item 60 at the lower edge the view starts at 5650, within item 56. Item 0 is the only
  // earlier one drawn, because its size tells how far to scroll.
  expect([...drawn].filter((index) => index < 56)).toEqual([0]);
  shown.dispose();
});

test("a row that leads to a cell lets its neighbours look in, where it has any", () => {
  const row = filled(Tile, 20, { layout: "row", gap: 10, height: 100 });
  const places = [3, 9, 4, 0, 19].map((at) => {
    row.scrollToView(at);
    return placeOf(row, at)[0];
  });
  // A tile is led to 35 short of the edge it comes in from, which leaves the gap of 10 and 25 of
  // its neighbour: 400 - 100 - 35 = 265 on the right, 35 on the left. The first and last tiles
  // have no neighbour there and stand at the edge.
  expect(places).toEqual([265, 265, 35, 0, 300]);
});

test("drawn anew, a list that leads to its subject stays where it was scrolled to since", () => {
  const rows = filled(Row, 40);
  const draw = (subject: number) => {
    rows.setData(Array.from({ length: 40 }, (_, id) => ({ id })));
    rows.leadTo(subject);
    clock.tick();
    return rows.scrollPane.posY;
  };
  // The elements are evaluated in order, so the offset is set to 700 between two draws for the
  // same subject. The second leaves it there; a new subject moves the list to 3100 - 450 = 2650.
  expect([draw(20), (rows.scrollPane.posY = 700), draw(20), draw(30)]).toEqual([
    1650, 700, 700, 2650,
  ]);
  // Taken off and put back, the list counts as newly shown and leads to the same subject again.
  rows.removeFromParent();
  uiRoot.addChild(rows);
  rows.scrollPane.posY = 0;
  expect(draw(30)).toBe(2650);
});

test("a paced list fills its view over a few frames, and keeps up with scrolling from then on", () => {
  const shown = filled(Row, 100, { virtual: true, linesAFrame: 2 });
  const counts = [0, 1, 2, 3].map(() => (clock.tick(), shown.cells.length));
  // Two more lines are granted each frame until the view is full: the fifth row ends it, as the
  // sixth would start at 500.
  expect(counts).toEqual([2, 4, 5, 5]);
  shown.scrollToView(50, false, true);
  // No tick comes between the jump and this check, so the whole new view must have been filled at
  // once.
  expect(placeOf(shown, 54)).toEqual([0, 400]);
  shown.dispose();
});

test("a tap goes to no other row that comes under the finger, though the rows are wrapped anew", () => {
  const rows = show(list(Row, { width: 400, height: 450 }));
  const tapped: number[] = [];
  rows.onClickItem(null, (_, index) => tapped.push(index));
  const all = [{}, {}, {}];
  const draw = (some: object[]) => rows.setData(some.map((row) => ({ isDue: false, row })));
  const tapAcross = (some: object[]) => {
    // Keeps the two taps far enough apart not to count as a double tap.
    clock.tick(400);
    stage.input.press(200, 150);
    draw(some);
    stage.input.release(200, 150);
  };
  draw(all);
  tapAcross(all);
  // The press is on the second row, but by the release another row is under the finger. Neither of
  // the two may be tapped, so only the first round is recorded.
  tapAcross([{}, ...all]);
  expect(tapped).toEqual([1]);
});

// At 500 the edge falls exactly between two rows, at 450 it halves one, which shows by itself that
// more follows. With a gap of 20 and a height of 494, rows end at 460 and start at 480, so the
// fade lies mainly over the gap and the sign is still needed.
test.each([
  { edge: "hard between two rows", count: 20, height: 500, isTold: true },
  { edge: "that no finger moves", count: 20, height: 500, isFixed: true, isTold: false },
  { edge: "hard within a row", count: 20, height: 450, isTold: false },
  { edge: "hard after the last row", count: 5, height: 500, isTold: false },
  {
    edge: "fading between two rows",
    count: 20,
    height: 494,
    gap: 20,
    ground: "#fff",
    isTold: true,
  },
  { edge: "fading over a row", count: 20, height: 450, gap: 20, ground: "#fff", isTold: false },
])(
  "an edge $edge: a sign for more is $isTold",
  ({ count, height, gap, ground, isFixed, isTold }) => {
    let sign: VectorGraphics | undefined;
    UIScrollable.groundBehind = () => ground;
    UIScrollable.drawMore = (pen) => (sign = pen);
    onTestFinished(() => void (UIScrollable.groundBehind = UIScrollable.drawMore = undefined));
    const rows = filled(Row, count, { height, gap, virtual: true });
    rows.scrollPane.touchEffect = !isFixed;
    clock.tick();
    // The hook runs only when a sign is first needed, so a sign that was never made counts as
    // hidden.
    expect(sign?.view.visible ?? false).toBe(isTold);
    rows.scrollPane.posY = 100;
    clock.tick();
    expect(sign?.view.visible ?? false).toBe(false);
  },
);

test("a row of cells that goes on beyond its right edge says so there", () => {
  let sign: VectorGraphics | undefined;
  UIScrollable.drawMore = (pen) => (sign = pen);
  // The fades, and the sign with them, are drawn only if this hook exists. Returning no colour
  // makes the edge hard.
  UIScrollable.groundBehind = () => undefined;
  onTestFinished(() => void (UIScrollable.groundBehind = UIScrollable.drawMore = undefined));
  const tiles = filled(Tile, 9, { layout: "row", align: "start" });
  clock.tick();
  // The edge at 400 falls between the fourth and fifth tile, so none is cut. The sign stands on
  // that edge at half the height, 225.
  expect([sign?.view.visible, sign?.view.x, sign?.view.y]).toEqual([true, 400, 225]);
  tiles.scrollPane.posX = 50;
  clock.tick();
  expect(sign?.view.visible).toBe(false);
});

test("what fills a list's empty room moves with the list's edge", () => {
  const drawn: number[] = [];
  UIScrollable.fillRoom = ({ height }) => drawn.push(height);
  onTestFinished(() => void (UIScrollable.fillRoom = undefined));
  const rows = filled(Row, 1, { height: 1200 });
  clock.tick();
  rows.height = 900;
  clock.tick();
  // The row ends at 100 both times and leaves far more than 400 free. Only the list's own end has
  // changed, and that alone must cause a new drawing.
  expect(drawn).toEqual([1200, 900]);
});
