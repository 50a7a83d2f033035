/*
 * Runs the shared interface parts on a stage without a screen and checks what a player would
 * notice: sizes, scroll places, taps, painted parts and badges. A test builds a small component,
 * puts it under `uiRoot`, acts through taps or setters and reads the result from the live nodes.
 * Where work is put off to a later frame, `clock.tick()` must run before the reading. Many
 * expected numbers follow from the layout constants of the parts, so a changed size or gap there
 * has to be worked out again here.
 */
import { beforeEach, expect, test } from "vitest";
import {
  clock,
  column,
  component,
  findNodes,
  group,
  list,
  liveCounts,
  packages,
  stage,
  tap,
  tapText,
  textsOnScreen,
  UIButton,
  type UIImage,
  uiRoot,
  UIText,
} from "../../../../engine";
import { startHeadless } from "../../../../engine/headless";
import type { Drawer, Drawing } from "../../../../engine/res/drawing";
import { openGallery, pageNames } from "../../../gallery/gallery";
import {
  amountPicker,
  button,
  comboBox,
  dialogFrame,
  entrance,
  part,
  question,
  type ReddotBadge,
  rewardList,
  TabMiddle,
  tabs,
  windowFrame,
} from ".";
import { steadyPicture } from "./steadyPicture";

// Begins each test on a fresh stage of the default size; a test that needs another screen calls it
// again with its own.
beforeEach(() => startHeadless());

test("a dialog is as high as its words, stays in the middle, and keeps taps from what is behind", () => {
  const behind = uiRoot.addChild(button("探宝").create());
  behind.onClick(null, () => {});
  const Ask = component(
    "KitTest",
    "Ask",
    dialogFrame({ title: "提示", close: "m_close" }, { m_words: question("确定？") }),
  );
  const ui = uiRoot.addChild(Ask.create());
  const low = ui.m_window.height;
  ui.m_words.text = "确定".repeat(15);
  // The window takes on all the growth of its words: 30 characters in place of 3 make it 63
  // higher.
  expect(ui.m_window.height - low).toBe(55 + 8);
  // Twice the space above plus the height is the whole screen only if the space below is the same.
  expect(ui.m_window.y * 2 + ui.m_window.height).toBe(2160);
  // `tap` throws when something else would receive the touch. Once the dialog is disposed of, the
  // same call has to pass.
  expect(() => tap(behind)).toThrow(/mask/);
  ui.m_close.onClick(null, () => ui.dispose());
  tap(ui.m_close);
  tap(behind);
});

test("tabs and their controller follow one another, and a window follows a longer screen", () => {
  startHeadless(1080, 2400);
  const members = { tabs: tabs("m_c1", { m_all: "全部", m_gifts: "奖励" }) };
  const ui = uiRoot.addChild(
    component("KitTest", "Tabs", windowFrame({ title: "邮件" }, members)).create(),
  );
  tapText("奖励");
  // Both directions are checked: here the tap moves the controller, below the controller moves the
  // tabs.
  expect([ui.m_c1.selectedIndex, ui.m_gifts.m_bg.state]).toEqual([1, "selected"]);
  ui.m_c1.selectedIndex = 0;
  expect([ui.m_all.selected, ui.m_gifts.m_bg.state]).toEqual([true, "normal"]);
  // The screen is 240 higher than 2160, and the window takes all of it.
  expect(ui.m_window.height).toBe(1900 + 240);
});

test("another tab or filter begins a list at its top, unless the view scrolls; a redraw leaves it", () => {
  const Row = component("KitTest", "TabRow", group({ width: 900, height: 150 }, {}));
  const Faces = component("KitTest", "Faces", tabs("m_c4", { m_still: "小脸", m_moving: "动图" }));
  // Four kinds of chooser stand around one list. `m_faces` is a component of its own, so its tabs
  // turn only a part of the window and must leave `m_rows` alone.
  const members = {
    tabs: tabs("m_c1", { m_all: "全部", m_gifts: "奖励", m_notes: "来信" }),
    m_faces: Faces,
    m_days: list(TabMiddle, { layout: "row", height: 110, selection: "single" }),
    m_kind: comboBox(["金", "木"]),
    m_rows: list(Row, { grow: 1, fillX: true, virtual: true }),
  };
  const ui = uiRoot.addChild(
    component("KitTest", "Choices", windowFrame({ title: "邮件" }, members)).create(),
  );
  const { m_rows: rows, m_c1: page } = ui;
  ui.m_days.setData(["一", "二"], (title, tab) => (tab.title = title));
  ui.m_days.selectedIndex = 0;
  // A locked tab is not chosen by a tap, so it may not scroll anything either.
  ui.m_notes.m_c1.selectedPage = "locked";
  rows.numItems = 50;
  // Scrolls to 3000 anew before each choice, so the cases don't lean on one another. The tick lets
  // the tab's delayed `keep` run, which must not put a list that is still showing back to 3000.
  const placeAfter = (choose: () => void) => {
    rows.scrollPane.setPosY(3000);
    choose();
    clock.tick();
    return rows.scrollPane.posY;
  };
  const chooseKind = () => {
    tap(ui.m_kind);
    tapText("木");
  };
  const [other, same] = [() => tapText("奖励"), () => tapText("一")];
  expect([other, () => tapText("二"), chooseKind].map(placeAfter)).toEqual([0, 0, 0]);
  // The second case left the other day chosen; with this one selected again, `same` is a tap on
  // the open tab, which changes nothing.
  tapText("一");
  const redraw = () => void (rows.numItems = 49);
  const left = [same, redraw, () => tapText("来信"), () => tapText("动图")];
  expect(left.map(placeAfter)).toEqual([3000, 3000, 3000, 3000]);
  // Back to the first page, or the tap on the second would be no change. The lists are brought to
  // their top before the controller changes, so the listener's 600 comes last and stands.
  page.selectedIndex = 0;
  page.onChanged(null, () => rows.scrollPane.setPosY(600));
  expect(placeAfter(other)).toBe(600);
});

test("a page's list is found where it was left, unless a filter has been chosen meanwhile", () => {
  const Row = component("KitTest", "PageRow", group({ width: 900, height: 150 }, {}));
  const rows = () => list(Row, { height: 900, fillX: true, virtual: true });
  const members = {
    tabs: tabs("m_c1", { m_levels: "等级", m_tasks: "任务" }),
    lands: tabs("m_land", { m_plain: "平原", m_hills: "山里" }),
    levels: column({ fillX: true }, { m_rows: rows() }).shownOn("m_c1", 0),
  };
  const ui = uiRoot.addChild(
    component("KitTest", "Pages", windowFrame({ title: "通行证" }, members)).create(),
  );
  ui.m_rows.numItems = 50;
  // Ticks after every tap: only then is the page out of sight, and `keep` can put its list back to
  // 3000 and note which controller hid it.
  const placeAfter = (...titles: string[]) => {
    ui.m_rows.scrollPane.setPosY(3000);
    for (const title of titles) {
      tapText(title);
      clock.tick();
    }
    return ui.m_rows.scrollPane.posY;
  };
  // The way back uses the controller that hid the list, so its place holds. In the second run the
  // filter is another controller, so the hidden list goes to its top.
  expect(placeAfter("任务", "等级")).toBe(3000);
  expect(placeAfter("任务", "山里", "等级")).toBe(0);
});

test("height lines fill the paper that few rows leave empty", () => {
  const Row = component("KitTest", "PaperRow", group({ width: 900, height: 150 }, {}));
  const members = { m_rows: list(Row, { grow: 1, fillX: true }) };
  const Page = component("KitTest", "Paper", windowFrame({ title: "邮件" }, members));
  const { m_rows } = uiRoot.addChild(Page.create());
  // Two or three rows, 300 or 450 high, leave paper to fill, and twelve, 1800 high, leave none.
  // Three after twelve shows that the lines come back.
  const drawings = [2, 12, 3].map((count) => {
    m_rows.numItems = count;
    clock.tick();
    return m_rows.graphics.view.children.length;
  });
  expect(drawings).toEqual([1, 0, 1]);
});

test("on a broad screen a place keeps its size and goes on mirrored, also when it changes", () => {
  startHeadless(1440, 2160);
  const drawn = (key: string): Drawing => ({ key, box: [0, 0, 540, 1080], svg: () => "<svg/>" });
  const place = uiRoot.addChild(steadyPicture("").create());
  place.source = drawn("night");
  place.source = drawn("day");
  // Reads the live children, so that the change from night to day must have reached the mirrored
  // copies too.
  const parts = () =>
    place.children.map((part) => {
      const { source, x, width, visible } = part as UIImage;
      return [(source as Drawing).key, x, width, visible];
    });
  clock.tick(16);
  // The picture keeps its 1080 in the middle of 1440, from 180 to 1260. One copy begins at 1260,
  // the other ends at 180 (-900 + 1080), and a shade covers each strip of 180.
  expect(parts()).toEqual([
    ["day", 1260, 1080, true],
    ["day", -900, 1080, true],
    ["steadyShade-1,0", 0, 180, true],
    ["steadyShade1,0", 1260, 180, true],
  ]);
  place.source = "";
  clock.tick(16);
  // The four parts remain as children and are merely invisible.
  expect(parts().map(([, , , visible]) => visible)).toEqual([false, false, false, false]);
});

test("on a tall screen a place stays under what is laid out from the top, and goes on mirrored", () => {
  startHeadless(1080, 2400);
  const place = uiRoot.addChild(steadyPicture("", { fromTop: true }).create());
  place.source = { key: "den", box: [0, 0, 540, 1080], svg: () => "<svg/>" };
  clock.tick(16);
  const parts = place.children.map(({ y, height }) => [y, height]);
  // The picture fills 0 to 2160 and its copy begins right at its foot. The second part begins 240
  // above that seam and ends with the screen, at 2400.
  expect(parts).toEqual([
    [2160, 2160],
    [1920, 480],
  ]);
});

test("a grey button still takes taps, and gets its colours back", () => {
  const claim = uiRoot.addChild(button("领取", { kind: "plain" }).create());
  // Taken before the button turns grey, to compare with afterwards.
  const { style } = claim.m_title;
  let taps = 0;
  claim.onClick(null, () => taps++).grayed = true;
  tap(claim);
  expect([taps, claim.m_bg.state]).toEqual([1, "disabled"]);
  claim.grayed = false;
  expect([claim.m_bg.state, claim.m_title.style]).toEqual(["normal", style]);
});

test("from an entrance's medal to the foot of its name no finger falls through", () => {
  const mail = uiRoot.addChild(entrance("邮件", "mail").create().set({ x: 200, y: 200 }));
  let taps = 0;
  mail.onClick(null, () => taps++);
  const foot = mail.height + 40;
  // Taps every unit of height down the middle, to 40 below the entrance's own box; a single gap
  // would leave the count short.
  for (let y = 1; y < foot; y++) stage.input.tap(200 + mail.width / 2, 200 + y);
  expect(taps).toBe(foot - 1);
});

test("a part is painted again as it was, though its text is let go", () => {
  const draw = part("window").create().source as Drawer;
  const drawing = draw(600, 400);
  const first = drawing.svg();
  for (let side = 100; side < 200; side++) draw(side, side); // beyond what is remembered
  // Both the drawing held since the start and one asked for anew must give the same text after a
  // hundred other sizes.
  expect([drawing.svg(), draw(600, 400).svg()]).toEqual([first, first]);
});

// With side 112, gap 14 and padding 8, three cells need 380 and four 506. At 370 only 10 is
// lacking, less than a third of a cell, so the row becomes 380 and a fourth reward hides 126. At
// 400 the fourth has barely begun, so the row becomes 506 - 8 - 84 = 414 and hides 92.
test.each([
  { maxWidth: 370, hidden: [0, 126], rule: "all but holds its last reward makes room for it" },
  { maxWidth: 400, hidden: [0, 92], rule: "barely begins the next one shows a quarter of it" },
])("a row that $rule, and scrolls from there on", ({ maxWidth, hidden }) => {
  const rewards = uiRoot.addChild(rewardList({ side: 112, maxWidth }).create());
  const beyond = [3, 4].map((count) => {
    rewards.show(Array.from({ length: count }, () => ["GOLD", 1]));
    clock.tick();
    return rewards.scrollPane.contentWidth - rewards.width;
  });
  expect(beyond).toEqual(hidden);
});

test("the last rewards of a grid stand in its middle, below centred words", () => {
  const rewards = uiRoot.addChild(rewardList({ side: 112, columns: 4 }).create());
  rewards.show(Array.from({ length: 6 }, () => ["GOLD", 1]));
  clock.tick();
  const [first, last] = [rewards.cells[4], rewards.cells[5]];
  // Cells 4 and 5 are the whole second row; the sum equals the width only if the space left of
  // them matches the space right of them.
  expect(first.x + last.x + last.width).toBe(rewards.width);
});

test("an amount stays within its limits, however it is chosen", () => {
  const picker = uiRoot.addChild(amountPicker().with({ min: 2, max: 20 }).create());
  const heard: number[] = [];
  picker.onChanged(null, ({ value }) => heard.push(value));
  // Less at 2 and more at 20 change nothing and are not heard, so these four taps yield just 3 and
  // 20.
  for (const control of [picker.m_less, picker.m_more, picker.m_max, picker.m_more]) tap(control);
  for (const typed of ["15", "", "999"]) {
    tap(picker.m_input);
    picker.m_input.type(typed);
    picker.max = 20; // as the stock changes while he types
    // While he types, the value is already kept within the limits and heard, as 999 becomes 20,
    // but the text stays as typed until it is submitted.
    expect([picker.m_input.text, heard.at(-1)]).toEqual([typed, picker.value]);
    picker.m_input.submit();
  }
  picker.max = 0;
  // A maximum below the minimum gives way to it: the text shows 2, and the listener hears nothing
  // of this change.
  expect([heard, picker.m_input.text]).toEqual([[3, 20, 15, 2, 20], "2"]);
});

test("a badge shows its node's count and type, and beats only while it is seen", () => {
  // Created by its name, as the tree of red dots would get it, so the class bound to the
  // declaration is tested too. It can beat only while fewer than three others do.
  const badge = uiRoot.addChild(packages.createObject("VQCommon", "Reddot")) as ReddotBadge;
  badge.setType({}, 1);
  badge.reddotCountChanged({ count: 120 });
  expect([textsOnScreen(), badge.m_t0.playing]).toEqual([["99+"], true]);
  badge.setType({}, 6);
  // The green page has no number, so the text goes although the count is still 120.
  expect([textsOnScreen(), badge.m_icon.part]).toEqual([[], "greenDot"]);
  badge.reddotCountChanged({ count: 0 });
  expect([badge.visible, badge.m_t0.playing]).toEqual([false, false]);
});

test.each(pageNames)(
  "the gallery's page %s keeps the least sizes and leaves nothing behind",
  (page) => {
    // Counted before the page opens, so that whatever outlives its disposal shows as a difference.
    const before = liveCounts();
    const gallery = openGallery(page);
    clock.tick(100);
    // A button may be drawn smaller than 96 if its `tapArea` makes up for it: one 60 high with an
    // area of 96 passes.
    const tooSmall = findNodes(
      (node) =>
        (node instanceof UIText && node.fontSize < 30) ||
        (node instanceof UIButton &&
          Math.max(Math.min(node.width, node.height), node.tapArea) < 96),
    );
    expect(tooSmall).toEqual([]);
    gallery.dispose();
    // What was put off to the next frame has to run before the counts are compared.
    clock.tick();
    expect(liveCounts()).toEqual(before);
  },
);
