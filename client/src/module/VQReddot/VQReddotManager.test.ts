/*
 * Drives the red-dot tree through its manager and checks what comes out at the nodes, badges and
 * callbacks: sums, signs, order of calls and what stays dark once seen. Badges show nothing of the
 * tree before `init`, so the tests that look at them call it first or check that the waiting
 * bindings are made up for. A restart is played by `forgetSingletons` and another `init`, with the
 * clock moved by hand in between.
 */
import { beforeEach, expect, onTestFinished, test, vi } from "vitest";
import { clock, Handler, UIComponent, uiRoot } from "../../../../engine";
import { freshStart } from "../../../../testing/bench";
import { Reddot, type ReddotBadge } from "../../../res/ui/VQCommon";
import { forgetSingletons } from "../../single";
import { VQActivityFastTbl, VQGamePlayTbl, VQRankTbl } from "../../tbl";
import { ReddotType } from "./ReddotType";
import { VQReddotConst as names } from "./VQReddotConst";
import { VQReddotManager } from "./VQReddotManager";

/**
 * Asked for at each use and not kept, because a test that forgets the singletons would go on with
 * the old tree.
 */
const tree = () => VQReddotManager.ins;
const counts = (...nodes: string[]) => nodes.map((name) => tree().getReddotCount(name));

/** The counts that a node tells after the one at the registration. */
function told(name: string): number[] {
  const heard: number[] = [];
  tree()
    .findNode(name)!
    .registerCountChangedCallback((count) => heard.push(count));
  // Registering tells the current count at once, which is not wanted here. The array is emptied in
  // place because the callback holds on to this very one.
  heard.length = 0;
  return heard;
}

/**
 * The default parent is a new component for each call. A badge directly on `uiRoot` would be bound
 * without a parent, and so without the release that follows the parent's disposal.
 */
function badgeOn(name: string, parent = uiRoot.addChild(new UIComponent())) {
  const badge = parent.addChild(Reddot.create());
  tree().bindReddot(badge, name);
  return badge;
}

function warnings(): string[] {
  const lines: string[] = [];
  // The lines are collected instead of printed, and the spy is taken off even when the test fails,
  // so that later tests have their console back.
  const spy = vi.spyOn(console, "warn").mockImplementation((line: string) => void lines.push(line));
  onTestFinished(() => spy.mockRestore());
  return lines;
}

beforeEach(() => void freshStart());

test("a leaf tells its first count and every change; its parents have the sum", () => {
  const leaf = told(names.guildGiftUp);
  // The first 0 is told although the count was 0 already, because the leaf had not been set
  // before. The second one changes nothing and is silent.
  tree().setReddotCount(names.guildGiftUp, 0);
  tree().setReddotCount(names.guildGiftUp, 0);
  tree().setReddotCount(names.guildGiftUp, 2);
  tree().setReddotCount(names.guildShop, 1);
  // The gift leaf's 2 goes up through `guildGift`; the shop's 1 joins it in `guildYard`, which
  // makes 3 there and above.
  expect(counts(names.guildGift, names.guildYard, names.guildCamp)).toEqual([2, 3, 3]);
  tree().setReddotCount(names.guildGiftUp, 0);
  expect(counts(names.guildGift, names.guildCamp)).toEqual([0, 1]);
  expect(leaf).toEqual([0, 2, 0]);
});

test("a leaf counts once in each of its parents, however often one is added", () => {
  // Children are kept by name, so adding a parent again cannot make the leaf count double: its 2
  // stays 2 in both parents, and `lingbao` hears of one change.
  tree().addParentNode(names.lingbaoLevel1, [names.lingbaoLevel, names.lingbaoTab1]);
  const top = told(names.lingbao);
  tree().setReddotCount(names.lingbaoLevel1, 2);
  expect(counts(names.lingbaoLevel, names.lingbaoTab1)).toEqual([2, 2]);
  expect(top).toEqual([2]);
});

test("a count for a parent and unknown names are logged and change nothing", () => {
  const lines = warnings();
  tree().setReddotCount(names.chat, 5);
  tree().addParentNode("nothing", names.chat);
  // The unknown parent is logged and skipped, and the rest of the list still counts: `question`
  // becomes a child of `chat`, whose 1 below comes from it. The 5 was refused because `chat` has
  // children.
  tree().addParentNode(names.question, ["nobody", names.chat]);
  tree().setReddotCount(names.question, 1);
  // An empty name gives null without a warning, which is why four lines are expected and not five.
  expect([...counts(names.chat, "nowhere"), tree().findNode("")]).toEqual([1, 0, null]);
  expect(lines).toEqual([
    "---- 红点设置错误，只能设置叶子节点，name: chat ----",
    "---- 添加父节点失败，找不到子节点：nothing ----",
    "---- 添加父节点失败，找不到父节点：nobody ----",
    "---- 找不到红点节点：nowhere ----",
  ]);
});

test("callbacks run at once and then newest first; a one-shot and one that leaves hear no more", () => {
  const node = tree().findNode(names.question)!;
  node.setCount(3);
  const calls: string[] = [];
  const note = (who: string, count: number) => calls.push(`${who}${count}`);
  // The type is written out because the handler refers to itself within its own initialiser.
  const leaver: Handler = new Handler(null, (count: number) => {
    note("b", count);
    if (count === 4) node.unRegisterCountChangedCallback(leaver);
  });
  const handlers = [new Handler(null, note, ["a"]), leaver, Handler.create(null, note, ["c"])];
  // The first handler comes twice and is taken once. The one-shot runs here and is never put on
  // the list.
  for (const handler of [...handlers, handlers[0]]) node.registerCountChangedCallback(handler);
  node.setCount(4);
  node.setCount(5);
  // At 4 the list runs backwards, b before a. Then b takes itself off during its own call, which
  // must not make the loop miss a; at 5 only a is left.
  expect(calls.join(" ")).toBe("a3 b3 c3 b4 a4 a5");
});

test("a badge follows from the start-up on, while hidden too, until its parent is disposed", () => {
  const parent = uiRoot.addChild(new UIComponent());
  const badges = [badgeOn(names.chat, parent), badgeOn(names.chat, parent)];
  // Both the bindings and this count come before `init`, which has to bring them together.
  tree().setReddotCount(names.chatCallWorld, 1);
  tree().init();
  expect(badges.map((badge) => badge.visible)).toEqual([true, true]);

  // Taking the parent off the stage does not end the bindings, and `unbindReddot` does nothing, so
  // the 7 still arrives.
  parent.removeFromParent();
  tree().unbindReddot(names.chat, parent);
  tree().setReddotCount(names.chatCallWorld, 7);
  expect(badges.map((badge) => badge.count)).toEqual([7, 7]);
  parent.dispose();
  // No count changes after the disposal, so the sweep of disposed badges has not run: the list can
  // be empty only because the parent's removal event released them.
  expect(tree().findNode(names.chat)!.reddotArr).toEqual([]);
});

test("the badge of a reused cell shows only the node that it was bound to last, or none", () => {
  tree().init();
  const badge = badgeOn(names.question);
  // Binding again must take the badge off `question`, or that node's next count would light it.
  tree().bindReddot(badge, names.mojin);
  tree().setReddotCount(names.question, 1);
  expect(badge.visible).toBe(false);
  tree().setReddotCount(names.mojin, 1);
  expect(badge.visible).toBe(true);
  // Without a name the badge moves to a node whose count stays 0, so it goes dark and `mojin` no
  // longer reaches it.
  tree().bindReddot(badge, undefined);
  tree().setReddotCount(names.mojin, 2);
  expect(badge.visible).toBe(false);
});

test("a parent is red where one of its lit children is, else the arrow; news call only where they lie", () => {
  tree().init();
  const shown = ({ visible, m_style: style }: ReddotBadge) => (visible ? style.selectedPage : "");
  const badges = [names.role, names.headTitle].map((name) => badgeOn(name));
  tree().setReddotType(names.playerLvTask, ReddotType.GreenArrow);
  const pages = [
    [names.headTitle, 2] as const,
    [names.playerLvTask, 1] as const,
    [names.playerLvGift, 1] as const,
    [names.playerLvGift, 0] as const,
    [names.playerLvTask, 0] as const,
  ].map(([name, count]) => {
    tree().setReddotCount(name, count);
    return badges.map(shown).join();
  });
  // Each entry is the sign of `role` and then that of `headTitle`. The news alone leaves `role`
  // dark, a lit improvement gives it the arrow, and a general child outweighs that with the dot.
  // Taking the counts back undoes these steps one by one.
  expect(pages).toEqual([",dot", "arrow,dot", "dot,dot", "arrow,dot", ",dot"]);
});

test("a button of the play hall has the sum of its own group's modes, and their sign", () => {
  // Set before `init`, so the button gets its first sum as the handlers are registered, not from a
  // later change.
  tree().setReddotCount(names.playArenaCommonShop, 2);
  tree().init();
  const { m_style: style } = badgeOn(names.play);
  expect(style.selectedPage).toBe("arrow");
  tree().setReddotCount(names.playLadderWeekReward, 1);
  // Members help with ruins before they may hunt themselves: the way there is the guild's.
  tree().setReddotCount(names.guildRuinHuntXiezhu, 1);
  const { playBtn0, playBtn1, playBtn2, playBtn3 } = names;
  // The shop's 2 and the ladder's 1 make 3 on the third button. The help with ruins adds to none
  // of the four.
  expect(counts(playBtn0, playBtn1, playBtn2, playBtn3)).toEqual([0, 0, 3, 0]);
  expect(style.selectedPage).toBe("dot");

  // A find that he could pay for, and then a bet that has won: the count stays.
  const { m_style: leisure } = badgeOn(names.playBtn5);
  const pages = [ReddotType.GreenArrow, ReddotType.General].map((type) => {
    tree().setReddotType(names.nationalTreasure, type);
    // In the second round the count is 1 already and the node ignores it. The button can turn to
    // the dot only through the change of type.
    tree().setReddotCount(names.nationalTreasure, 1);
    return leisure.selectedPage;
  });
  expect(pages).toEqual(["arrow", "dot"]);
});

test("the names that tables and features build have nodes", () => {
  const lines = warnings();
  tree().init();
  const keys = [
    ...VQGamePlayTbl.getAllCfg().map((row) => row.red),
    ...VQActivityFastTbl.getAllCfg().map((row) => row.reddotName),
    ...VQRankTbl.getAllCfg().map((row) => names.rank + row.id),
  ];
  // Rows without a key are passed over. The ranks' keys are entered by `init`, so this can't be
  // checked before it.
  expect(keys.filter((key) => key && !tree().findNode(names[key]))).toEqual([]);

  const [page] = tree().getPresentRedArr(names.dogFriendshipPresent, 101);
  // Names under a land may have no node yet: the first count makes it together with its missing
  // ancestors, so even a leaf several levels down adds to `towerList`.
  for (const leaf of [page, "exploreMainBoss.Land3", `${names.towerList}.3.tower.fight`])
    tree().setReddotCount(leaf, 1);
  expect(counts(names.dogFriendshipPresent, names.exploreMainBoss, names.towerList)).toEqual([
    1, 1, 1,
  ]);
  expect(lines).toEqual([]);
});

// An ordinary dot compares counts, whatever the day: 1 after a seen 1 is dark, while 2 shows
// whole, not as the 1 that was added. A daily dot compares only the day.
test.each([
  { name: names.diggingShopFirst, days: 1, count: 1, shown: 0 },
  { name: names.diggingShopFirst, days: 0, count: 2, shown: 2 },
  { name: names.kaiFuGiftDaily, days: 0, count: 1, shown: 0 },
  { name: names.kaiFuGiftDaily, days: 1, count: 1, shown: 1 },
])("$name, once seen: $days days later a count of $count shows $shown", (row) => {
  tree().init();
  tree().setReddotCount(row.name, 1);
  tree().setReddotCount(row.name, 0, true);
  // The second look finds 0 to count. It must not overwrite the 1 that an ordinary dot has stored,
  // or the same 1 would call again after the restart.
  tree().setReddotCount(row.name, 0, true);
  forgetSingletons();
  clock.now += row.days * 86_400_000;
  tree().init();
  tree().setReddotCount(row.name, row.count);
  expect(counts(row.name)).toEqual([row.shown]);
});

test.each([
  { at: 1, then: [0, 1] },
  { at: 0, then: [1] },
])(
  "a daily dot looked at with $at to count stays dark that day, whatever comes and goes",
  (row) => {
    const { mainFastCost: name } = names;
    const show = (count: number) => {
      tree().setReddotCount(name, count);
      return counts(name)[0];
    };
    tree().init();
    show(row.at);
    tree().setReddotCount(name, 0, true);
    // In the second row the look was at 0, and the 1 that comes later that day still stays dark.
    expect(row.then.map(show)).toEqual(row.then.map(() => 0));
    clock.now += 86_400_000;
    expect(show(1)).toBe(1);
  },
);

test("a daily dot that was seen calls again when the game's day turns, not at midnight", () => {
  // The offset is written into the time, so the result does not depend on the zone of the machine.
  const at = (time: string) => Date.parse(`2024-03-${time}+08:00`);
  clock.now = at("04T22:00");
  tree().init();
  tree().setReddotCount(names.kaiFuGiftDaily, 1);
  const shown = ["05T00:20", "05T05:00", "06T00:20", "06T05:00"].map((time) => {
    // Each round looks at the dot at the time where the last one ended, and the look is stored
    // even at 0. So 00:20 is compared with 22:00, then 05:00 with 00:20, and only the latter
    // crosses the turn of the day.
    tree().setReddotCount(names.kaiFuGiftDaily, 0, true);
    clock.now = at(time);
    forgetSingletons();
    tree().init();
    tree().setReddotCount(names.kaiFuGiftDaily, 1);
    return counts(names.kaiFuGiftDaily)[0];
  });
  expect(shown).toEqual([0, 1, 0, 1]);
});
