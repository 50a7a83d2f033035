/*
 * Presses, moves and releases a pointer over a headless formation, and checks which handler of the
 * dragger is told and with which numbers. formOf builds the platforms by hand, without a room or a
 * server, and gathers every call in one mock, so a wrong or a second call shows up as well as a
 * lacking one. The later tests measure the speech bubbles on the stage: they have to fit its
 * width, stay apart within a row, and lie over older ones.
 */
import { expect, test, vi } from "vitest";
import { DisplayNode, stage, uiRoot } from "../../../../engine";
import { startHeadless } from "../../../../engine/headless";
import { TeamFormation } from "../../../res/ui/VQTeamForm";
import { VQTeamForm } from "./VQTeamForm";
import { VQTeamFormDragger } from "./VQTeamFormDragger";
import { VQTeamGroup } from "./VQTeamGroup";

const [PET, HERO, SOUL] = [0, 1, 2];
const OWN_GROUP = 0;

/** The player's group stands in the middle, with its hero in the far row, as do the others'. */
function formOf(leads: boolean) {
  startHeadless();
  const ui = uiRoot.addChild(TeamFormation.create()).setXY(0, 400);
  const form = new VQTeamForm(ui);
  form.myGroupIdx = OWN_GROUP;
  form.tbls.forEach((tbl, at) => {
    const rowIdx = form.getRowByTblIdx(at);
    tbl.m_c4.selectedIndex = [HERO, PET, PET, SOUL][rowIdx];
    tbl.m_spine.addChild(new DisplayNode());
    // The soul lamps in row 3 get a figure but no data, so a platform without data is covered as
    // well.
    if (rowIdx === 3) return;
    const pos = [9, 1, 2][rowIdx];
    // The hero's place is 9 here and the pets' are 1 and 2, so petSwitch is true for pets alone.
    tbl.data = { groupIdx: form.getGroupIdxByTblIdx(at), rowIdx, pos, petSwitch: pos !== 9 };
  });
  const dragger = new VQTeamFormDragger(form);
  const told = vi.fn<(what: string, from: number, to?: number) => void>();
  dragger.switchGroup = leads;
  dragger.switchGroupHandler = (from, to) => told("groups", from, to);
  dragger.switchPosHandler = (from, to) => told("places", from, to);
  dragger.tblClickHandler = ({ groupIdx, rowIdx }) => told("tap", groupIdx, rowIdx);
  dragger.resetTblMouse();
  /** The chest of whoever stands there: it is what a finger aims at. */
  const spotOf = (tblIdx: number) => form.getTbl(tblIdx).localToGlobal(0, -100);
  return { form, dragger, told, spotOf };
}

// Platforms count three to a row, so 1 is the hero in the middle column and 4 the pet in the row
// after him. Places are told as platform numbers, but groups as group numbers: the middle column
// is group 0, the left one 1 and the right one 2, so a leader's drag from 0 to 2 tells groups 1
// and 2.
test.each<{ from: number; to: number; leads: boolean; groups?: number; tells?: unknown[] }>([
  { from: 4, to: 1, leads: false, tells: ["places", 4, 1] },
  { from: 1, to: 2, leads: false, tells: undefined },
  { from: 1, to: 2, leads: true, tells: ["groups", 0, 2] },
  { from: 0, to: 2, leads: true, tells: ["groups", 1, 2] },
  { from: 0, to: 2, leads: true, groups: 2, tells: undefined }, // a team of two has no third column
  { from: 0, to: 1, leads: false, tells: undefined }, // a stranger's hero can only be tapped
  { from: 4, to: 0, leads: true, tells: ["groups", 0, 1] }, // even a pet takes the leader's group along
  { from: 3, to: 1, leads: true, tells: undefined }, // a stranger's pet takes no press
  { from: 4, to: 10, leads: false, tells: undefined }, // the soul lamps stay where they are
  { from: 0, to: 0, leads: false, tells: ["tap", 1, 0] },
])("from $from to $to, leader $leads: $tells", ({ from, to, leads, groups = 3, tells }) => {
  const { form, dragger, told, spotOf } = formOf(leads);
  dragger.groups = groups;
  const [start, end] = [spotOf(from), spotOf(to)];
  stage.input.press(start.x, start.y);
  // Without any move between press and release the gesture counts as a tap, as in the last case.
  if (from !== to) stage.input.move(end.x, end.y);
  stage.input.release(end.x, end.y);
  expect(told.mock.calls).toEqual(tells ? [tells] : []);
  // However the drag ended, each figure has to be back on a platform, one apiece, and no drop mark
  // may stay lit.
  expect(form.tbls.every((tbl) => tbl.m_spine.children.length === 1)).toBe(true);
  expect(form.tbls.some((tbl) => tbl.m_drop.selectedIndex === 1)).toBe(false);
});

test.each([4, 7])(
  "a tap on the sign below pet %i means that pet, not whoever is nearer",
  (tblIdx) => {
    const { form, told } = formOf(false);
    const sign = form.getTbl(tblIdx).localToGlobal(70, 35);
    stage.input.press(sign.x, sign.y);
    stage.input.release(sign.x, sign.y);
    expect(told.mock.calls).toEqual([["tap", 0, form.getRowByTblIdx(tblIdx)]]);
  },
);

test("a figure that is drawn anew while it is carried does not come back twice", () => {
  const { form, dragger, spotOf } = formOf(false);
  const [start, over] = [spotOf(4), spotOf(7)];
  stage.input.press(start.x, start.y);
  stage.input.move(over.x, over.y);
  // During the drag the figure has left its platform, whose m_spine is empty; the node added next
  // stands for the new drawing.
  expect([dragger.moveInIdx, form.getTbl(4).m_spine.children.length]).toEqual([7, 0]);
  form.getTbl(4).m_spine.addChild(new DisplayNode());
  stage.input.release(2, 2);
  // One child means that the new figure stayed and the carried one was dropped; putting the
  // carried one back too would make two.
  expect(form.getTbl(4).m_spine.children).toHaveLength(1);
  expect(form.ui.m_dragArea.children).toHaveLength(0);
});

test.each([0, 1, 2])("what the hero in column %i says is read whole, above his head", (column) => {
  const { m_bubble: bubble, y } = formOf(false).form.getTbl(column);
  bubble.m_say.text = "我站中间，两边都能躲。";
  bubble.visible = true;
  const words = bubble.localToGlobalRect();
  expect([words.x > 0, words.x + words.width < stage.width]).toEqual([true, true]);
  // The form stands at 400 and the platform at y within it, so the limit is the height that spotOf
  // aims at, 100 above the platform's origin.
  expect(words.y + words.height).toBeLessThan(400 + y - 100);
});

test.each([0, 1, 2])("in row %i three who speak at once are all read", (row) => {
  const { form } = formOf(false);
  const said = [0, 1, 2].map((column) => {
    const { m_bubble: bubble } = form.getTbl(column + form.col * row);
    bubble.m_say.text = "我站中间，两边都能躲。";
    bubble.visible = true;
    return bubble.localToGlobalRect();
  });
  // Left and right edges are listed column by column; if they are already in rising order, no
  // bubble reaches into the next.
  const edges = said.flatMap(({ x, right }) => [x, right]);
  expect(edges).toEqual(edges.toSorted((a, b) => a - b));
  expect([edges[0] > 0, edges[5] < stage.width]).toEqual([true, true]);
});

test("whoever speaks last is read over what the others have said", () => {
  startHeadless();
  const ui = uiRoot.addChild(TeamFormation.create());
  const group = new VQTeamGroup(ui);
  // Hero 0 speaks after hero 2, so his bubble has to be the last child, which is drawn on top.
  for (const hero of [2, 0]) group.heroSay(hero, "谁带了汤？");
  expect(ui.m_talk.children.at(-1)).toBe(group.form.getTbl(0).m_bubble);
});
