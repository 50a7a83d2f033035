// @ownModules: a figure that another file has loaded would come at once.
import { beforeEach, expect, test, vi } from "vitest";
import {
  clock,
  column,
  component,
  controller,
  Controller,
  Coroutine,
  DisplayNode,
  group,
  holder,
  list,
  liveCounts,
  loader,
  type Make,
  SkeletonEvent,
  setPainter,
  sound,
  stage,
  tap,
  text,
  transition,
  UIButton,
  uiRoot,
  whenDrawn,
} from "../../../../engine";
import { loadTables } from "../../../../tables";
import { freshStart, play } from "../../../../testing/bench";
import { pretend } from "../../../../testing/pretend";
import { GameSocketManager, replyKey } from "../../../loginmodule/manager/GameSocketManager";
import { ActorType, Camps, MonsterSubType } from "../../../message/enums";
import { cmdC2G } from "../../../message/envelope";
import type { ActorInitParams } from "../../../message/fight/actorParams";
import { LingBaoBattleData, LingBaoPos } from "../../../message/game/LingBaoMsg";
import { OneRankInfo } from "../../../message/game/OneRankInfo";
import { RankDataGS2C } from "../../../message/game/RankMsg";
import { AntiqueUserData } from "../../../message/vq/VQAntiqueMsg";
import "../../../res/ui/VQBattle";
import { installArt } from "../../art";
import { WorldFightSign } from "../../module/combat/WorldFightSign";
import {
  VQAntiqueTbl,
  VQFightFailedJumpTbl,
  VQLingBaoStarLvTbl,
  VQLingBaoTbl,
  VQMonsterTbl,
} from "../../tbl";
import * as VQViewUtils from ".";

/**
 * The object goes under `uiRoot` because the tests that tap, or measure a place on the stage, need
 * it there. The cast keeps the declared type, so that named members such as `m_t0` stay reachable.
 */
const shown = <T extends Make>(declared: T) =>
  uiRoot.addChild(declared.create()) as ReturnType<T["create"]>;

let log: string[];

// The spy reads the variable `log` when it is called, so each test's lines land in the array made
// for that test. It keeps only the first argument of a call.
beforeEach(() => {
  freshStart();
  loadTables();
  installArt();
  log = [];
  vi.spyOn(console, "log").mockImplementation((line: string) => log.push(line));
});

// All three requests start before any has finished. The tent replaces the monster asked for before
// it, whose promise then gives undefined. The last request, for number -1, finds nothing to show
// and must not drive the tent away.
test("of two skeletons asked for one holder the later shows, on the middle of the lower edge", async () => {
  const place = shown(holder({ width: 200, height: 300 }));
  const [first, second, none] = await Promise.all([
    VQViewUtils.showMonsterBySkin(100101, place),
    VQViewUtils.showTent(7303, place, 2),
    VQViewUtils.showMonster(-1, place),
  ]);
  expect([first, none, place.children]).toEqual([undefined, undefined, [second]]);
  clock.tick();
  // The place follows from the holder of 200 by 300: x is half the width, y the full height. The
  // scale is the third argument of `showTent`.
  expect(second).toMatchObject({
    x: 100,
    y: 300,
    scaleX: 2,
    isPlaying: true,
    templet: { url: "dynamic/slg/tent/狗头帐" },
  });
});

// `sex` picks the folder of the body. Clothes and weapon come from `skinCloth` and `skinWeapon` in
// the last row, from `job` and `jobW` in the second, and from defaults in the first, which names
// neither.
test.each([
  { look: { sex: 2 }, skins: ["hero/2/探宝短衫"], weapon: "lantern" },
  { look: { sex: 2, job: 7006, jobW: 7102 }, skins: ["hero/2/铜甲"], weapon: "sword" },
  {
    look: { sex: 1, skinCloth: 7004, skinWeapon: 7107, skinWing: 7201 },
    skins: ["hero/1/蓑衣", "wing/白羽翼"],
    weapon: "spear",
  },
])("a player is shown as $skins with a $weapon", async ({ look, skins, weapon }) => {
  const figures = await VQViewUtils.showPlayer(shown(holder()), { username: "", ...look });
  await whenDrawn();
  // Only the body is told to run. The wing is a skeleton of its own, so finding "run_a" on it as
  // well shows that it follows the body's animation.
  figures[0].play("run_a", true);
  expect(figures.map(({ templet, currentAnimation }) => [templet?.url, currentAnimation])).toEqual(
    skins.map((skin) => [`dynamic/skin/${skin}`, "run_a"]),
  );
  expect(figures[0].slotPicture("weapon")?.key).toBe(`weapon ${weapon}`);
  const isWinged = skins.length > 1;
  // The last figure is the wing if there is one, else the body itself, which never rises above 0.
  // A wing has to change its depth with the pose: in front in "idle_b", behind in "idle_a".
  const inFront = ["idle_b", "idle_a"].map((pose) => {
    figures[0].play(pose, true);
    return figures.at(-1)!.zOrder > 0;
  });
  expect(inFront).toEqual([isWinged, false]); // of his back only
});

// An unchanged look must give back the very same figures, still in mid-animation. Any changed
// part, even a wing taken off with 0, leads to new ones.
test.each([
  { change: {}, stays: true },
  { change: { skinCloth: 7006 }, stays: false },
  { change: { skinWing: 0 }, stays: false },
])(
  "whoever is asked for again goes on breathing: with $change $stays",
  async ({ change, stays }) => {
    const look = { username: "", sex: 1, skinCloth: 7004, skinWeapon: 7107, skinWing: 7201 };
    const place = shown(holder());
    const before = await VQViewUtils.showPlayer(place, look);
    clock.tick(300);
    const played = vi.fn();
    // The listeners are added after the first showing, so they count only what the old figures
    // start because of the second request. That must be nothing, or the breathing would visibly
    // jump back to its beginning.
    for (const figure of before) figure.on(SkeletonEvent.PLAYED, null, played);
    const after = await VQViewUtils.showPlayer(place, { ...look, ...change });
    // Equal counts and a common parent together prove that the place holds the returned figures
    // and no leftover of the earlier ones.
    const isShown =
      after.length === place.numChildren && after.every(({ parent }) => parent === place);
    expect([isShown, after[0] === before[0], played.mock.calls.length]).toEqual([true, stays, 0]);
  },
);

test.each(["stops", "is destroyed", "fails"])(
  "waiting for a skeleton ends when it %s",
  async (end) => {
    const skeleton = (await VQViewUtils.showSK("dynamic/combatVFX/fire_burst", shown(holder())))!;
    // Both handlers are attached before the skeleton is made to end. A rejection is thus never
    // left unhandled, and an event sent at once cannot slip past the wait.
    const outcome = VQViewUtils.playSk("b", skeleton).then(
      () => true,
      () => false,
    );
    if (end === "stops") clock.tick(600);
    else if (end === "fails") skeleton.event(SkeletonEvent.ERROR);
    else skeleton.destroy();
    expect(await outcome).toBe(end !== "fails");
  },
);

// `loopTimes` counts the middle animation only: 2 gives start, a, a, end. With 0 the effect stays
// in the middle one and keeps its place on the layer. An empty `playOrder` plays the animation
// with index 0.
test.each([
  { loopTimes: 2, playOrder: ["start", "a", "end"], plays: "start a a end", ended: true },
  { loopTimes: 0, playOrder: ["start", "a", "end"], plays: "start a", ended: false },
  { loopTimes: 1, playOrder: [], plays: "0", ended: true },
])("a scene effect of $loopTimes loops plays $plays", async ({ plays, ended, ...row }) => {
  const cfg = {
    url: "burst",
    relPosition: [0.5, 0.25] as [number, number],
    scale: 2,
    isMirror: 1,
    ...row,
  };
  const layer = stage.addChild(new DisplayNode());
  const effect = VQViewUtils.beginExploreUIEffect(cfg, layer, 1000, 2000);
  await whenDrawn();
  // `relPosition` is a share of the given size: 0.5 of 1000 and 0.25 of 2000 both give 500.
  // `isMirror` turns only the horizontal scale negative.
  expect(effect.sk).toMatchObject({ x: 500, y: 500, scaleX: -2, scaleY: 2, zOrder: -1 });
  // The first animation has already begun when the listener is added, so its name is entered by
  // hand.
  const played: unknown[] = [row.playOrder[0] ?? 0];
  effect.sk!.on(SkeletonEvent.PLAYED, null, (name: unknown) => played.push(name));
  clock.tick(5000);
  expect([played.join(" "), effect.ended, layer.numChildren]).toEqual([
    plays,
    ended,
    ended ? 0 : 1,
  ]);
});

test("a scene effect that is ended while it loads builds nothing", async () => {
  // `setPainter` hands back the painter it replaces. That one is put back before the final check,
  // so that a failing check cannot leave this empty painter to later tests.
  const before = setPainter({ picture: () => undefined, puppet: async () => undefined });
  const cfg = {
    url: "late",
    relPosition: [0, 0] as [number, number],
    scale: 1,
    isMirror: 0,
    loopTimes: 0,
    playOrder: [],
  };
  const layer = new DisplayNode();
  // The effect is ended in the same statement that begins it, before any loading can complete. The
  // layer must still be empty once the loading is over.
  VQViewUtils.endExploreUIEffect(VQViewUtils.beginExploreUIEffect(cfg, layer, 1, 1));
  await whenDrawn();
  setPainter(before);
  expect(layer.numChildren).toBe(0);
});

test("a burst tells its caller at once and clears away with its last frame", async () => {
  const root = shown(holder());
  const onEnd = vi.fn();
  const boomURLInfo = VQViewUtils.parseUIURL("ui://VQEffectBoom/Effect");
  expect(boomURLInfo).toMatchObject({
    pkgURL: "ui://VQEffectBoom",
    pkgName: "VQEffectBoom",
    itemName: "Effect",
  });
  const effect = {
    root,
    toX: 300,
    toY: 400,
    boomURLInfo,
    fly: root.addChild(new DisplayNode()),
    ended: false,
    onEnd,
  };
  VQViewUtils.jiuPaEnterPa(effect);
  // There is no wait between the call and this check: the caller is told at the moment of impact,
  // not after the animation.
  expect(onEnd).toHaveBeenCalledOnce();
  await play(100);
  // Child 0 is the flying object and child 1 the burst. The middle of the burst, not its left
  // edge, must lie on `toX`.
  const { x, width } = root.getChildAt(1).localToGlobalRect();
  expect(x + width / 2).toBe(300);
  await play(700);
  expect([effect.ended, root.numChildren]).toEqual([true, 0]);
});

// From 100 up, the hundreds choose the picture and the remainder the plus sign: 302 gives a_3 with
// a_3_2, while 300 has no plus. `isSp` switches from the a_ pictures to the b_ ones. A text or an
// unknown number shows no badge. Both loaders start with "old", so a picture left from an earlier
// use would be noticed.
test.each([
  { quality: 302, isSp: false, expected: [2, "a_3", "a_3_2"] },
  { quality: 300, isSp: true, expected: [1, "b_3", ""] },
  { quality: 5, isSp: false, expected: [1, "a_5", ""] },
  { quality: "5", isSp: false, expected: [0, "", ""] },
  { quality: 99, isSp: false, expected: [0, "", ""] },
])("the badge of quality $quality", ({ quality, isSp, expected }) => {
  const sign = group({
    m_c1: controller(3),
    m_qualityIcon: loader("old"),
    m_plusNum: loader("old"),
  }).create();
  VQViewUtils.showQualitySign(sign, quality, isSp);
  const item = ({ icon }: { icon: string }) => icon.replace("ui://VQCommon/qualitysign_", "");
  expect([sign.m_c1.selectedIndex, item(sign.m_qualityIcon), item(sign.m_plusNum)]).toEqual(
    expected,
  );
});

test("a reused cell loses the glow that is still on its way", async () => {
  const [behind, over] = [loader().create(), loader().create()];
  VQViewUtils.setItemIconEff(behind, over, 6);
  // The second call comes while the effect of quality 6 is still loading. When that load finishes,
  // it must not fill `over`, which quality 4 leaves empty.
  VQViewUtils.setItemIconEff(behind, over, 4);
  await play();
  expect([behind.url, over.url]).toEqual(["ui://VQEffectEquipIconBg4/VQEffectEquipIconBg_4", ""]);
});

test("a cell of a scrolled list is tapped where it is shown", () => {
  const rows = shown(
    list(holder({ width: 300, height: 100 }), { width: 300, height: 300, x: 0, y: 0 }),
  );
  rows.numItems = 10;
  rows.scrollPane.posY = 200;
  // Row 2 starts at 200 in the list's content. Scrolled by 200 it is shown from 0 to 100, so 50
  // hits it, while 250, where it would lie unscrolled, misses.
  expect([50, 250].map((y) => VQViewUtils.isClickUI(10, y, rows.cells[2]))).toEqual([true, false]);
});

test("numbered members run to the first gap; pets stack by height, then by number", () => {
  expect(
    VQViewUtils.collectFields({ m_item1: "a", m_item2: "b", m_item4: "d" }, "m_item", 1),
  ).toEqual(["a", "b"]);
  const at = (y: number) => holder({ y });
  const m_group = group({
    m_pos1: at(50),
    m_pos2: at(10),
    m_pos3: at(50),
    m_pos4: at(0),
    m_pos5: at(90),
    m_pos6: at(20),
  }).create();
  VQViewUtils.updatePetPos({ m_group });
  // Sorted by y the slots are 4, 2, 6, 1, 3, 5, and each gets its rank as its order. Slots 1 and 3
  // both stand at 50; the stable sort keeps the lower number first, so their order does not
  // flicker.
  expect(VQViewUtils.collectFields(m_group, "m_pos").map((slot) => slot.sortingOrder)).toEqual([
    4, 2, 5, 1, 6, 3,
  ]);
});

// Ten Chinese characters at size 10 are 100 wide, and ten digits at size 20 are too, since a digit
// counts half. An exact fit is accepted, so the second text keeps its size.
test.each([
  ["一二三四五六七八九十", 10],
  ["0123456789", 20],
])("%s in a field of 100 gets size %i", (text, size) => {
  const field = { text, width: 100, fontSize: 20 };
  VQViewUtils.resizeFontSize(field);
  expect(field.fontSize).toBe(size);
});

test("an index outside the pages selects the nearest and says so", () => {
  const pages = Object.assign(new Controller(["a", "b", "c"]), { name: "c1" });
  expect(
    [5, -1, 1].map((index) => (VQViewUtils.setCtrlSafeIdx(pages, index), pages.selectedIndex)),
  ).toEqual([2, 0, 1]);
  expect(log).toEqual([
    "设置了控制器c1的索引为5失败 安全的设置为2",
    "设置了控制器c1的索引为-1失败 安全的设置为0",
  ]);
});

test("progress runs evenly between milestones, whatever their distances", () => {
  // The milestones stand at 20, 60 and 100 on the bar. A score of 30 is halfway from 10 to 50 and
  // so gets 40; 525 is halfway from 50 to 1000 and gets 80. A score equal to a milestone stands
  // exactly on it, and one past the last stays at 100.
  const values = [0, 5, 10, 30, 50, 525, 2000].map((score) =>
    VQViewUtils.calcProgress(score, [10, 50, 1000], 20),
  );
  expect(values).toEqual([0, 10, 20, 40, 60, 80, 100]);
});

test("a ranking's rows lie behind those of the rankings before it", () => {
  const rankDataArr = [1, 2, 3].map(() => new OneRankInfo());
  // Five numbers describe each ranking, led by its id and its count of rows. Ranking 7 owns two
  // rows, so the single row of ranking 9 is at index 2 of the shared array. The id may be given as
  // a text or as a number.
  const reply = RankDataGS2C.with({
    rankIdArr: [7, 2, 3, 50, 0, 9, 1, 0, 0, 0],
    rankDataArr,
  });
  expect(VQViewUtils.getRankInfo(reply, "9").ranks[0]).toBe(rankDataArr[2]);
  expect(VQViewUtils.getRankInfo(reply, 7)).toMatchObject({
    ranks: { length: 2 },
    selfRank: 2,
    selfScore: 50,
  });
});

test.each([
  { afterMs: 2900, outcome: "answered" },
  { afterMs: 3100, outcome: "failed" },
])("a wait of 3 s with a reply after $afterMs ms has $outcome", async ({ afterMs, outcome }) => {
  // As the real one does, sending blanks the envelope.
  vi.spyOn(GameSocketManager.ins, "sendServer").mockImplementation(
    (msg) => !!Object.assign(msg, { mType: 0 }),
  );
  // Because sending sets `mType` to 0, the wait has to note the 42 beforehand. Otherwise it would
  // listen for the wrong reply key and both cases would fail.
  const request = Object.assign(new cmdC2G(), { mType: 42 });
  const wait = VQViewUtils.sendAndWaitMsg(3, {}, request).then(
    () => "answered",
    () => "failed",
  );
  // The clock moves before the reply is sent. After 2900 ms the wait is still open; after 3100 ms
  // the limit of 3 s has passed and the reply can no longer rescue it.
  clock.tick(afterMs);
  GameSocketManager.ins.event(replyKey(42));
  expect(await wait).toBe(outcome);
});

test("a leaf swings away from its goal and lands on it; a pop-up rises and ends itself", async () => {
  const [leaf, sign, skill] = [
    { x: 500, y: 0 },
    shown(holder({ y: 300, visible: false })),
    { x: 0, y: 0 },
  ];
  VQViewUtils.fallenLeaf(leaf, 100, 200, 1, 60);
  VQViewUtils.popup(sign, 100, 1000);
  void VQViewUtils.moveSkillUIEffect(new Coroutine(), skill, [10, 20, 200, 400, 30, 40, 200]);
  await clock.run(500);
  // Halfway, the leaf's straight path would be at x 300, and the swing of 60 carries it to 360.
  // The sign has already risen 75 of its 100, so it slows towards the top. The skill still rests
  // at its first point.
  expect([leaf.x, leaf.y, sign.y, sign.alpha, skill.x].map(Math.round)).toEqual([
    360, 100, 225, 1, 10,
  ]);
  await clock.run(520);
  expect([leaf, sign.isDisposed, skill]).toEqual([{ x: 100, y: 200 }, true, { x: 30, y: 40 }]);
});

test("a cast resets its totals, the fight's total counts red damage only, and the mask lingers 800 ms", () => {
  const ui = group({
    m_maskState: controller(2),
    m_damageVis: controller(2),
    m_totalVType: controller(2),
    m_damageValue: text(""),
    m_healValue: text(""),
    m_lab_totalDamage: text(""),
  }).create();
  const lit: number[] = [];
  // Each cast sets its own sums back to 0, so after the second they hold 40 + 1 and 5. The blue
  // point counts in the cast's damage but not in the fight's total, which is 30 + 40.
  for (const damage of [30, 40]) {
    VQViewUtils.onBattleCastShowMask(ui, lit, [damage]);
    VQViewUtils.onTotalDamageOrHealShow(ui, true, damage, Camps.Red);
    VQViewUtils.onTotalDamageOrHealShow(ui, true, 1, Camps.Blue);
    VQViewUtils.onTotalDamageOrHealShow(ui, false, 5, Camps.Red);
  }
  expect([lit, ui.m_damageValue.text, ui.m_healValue.text, ui.m_lab_totalDamage.text]).toEqual([
    [30, 40],
    "41",
    "5",
    "70",
  ]);
  VQViewUtils.onBattleCastShowMask(ui, lit);
  clock.tick(790);
  // The new cast begins 790 ms after the last one ended, and the timer of that end still fires at
  // 800 ms. The mask is therefore off again, although target 1 stays in the list.
  VQViewUtils.onBattleCastShowMask(ui, lit, [1]);
  clock.tick(10);
  expect([lit, ui.m_maskState.selectedIndex]).toEqual([[1], 0]);
});

test("active lingbao come by their places, and a press shows one on the ready bar unless it cools down", () => {
  const [star] = VQLingBaoStarLvTbl.getAllCfg();
  const rows = VQLingBaoTbl.getAllCfg();
  const data = new LingBaoBattleData();
  data.lingbaoArr = [3, 1, 12, 2].map((pos, i) => {
    const place = LingBaoPos.with({ pos });
    if (pos !== 2) Object.assign(place.lingbao, { cfgId: rows[i].id, starLvId: star.id });
    return place;
  });
  const infos = VQViewUtils.getHeroLingBaoInfos(data);
  // The lingbao come sorted by place, 1 before 3. Place 2 holds none and place 12 is not an active
  // one, so both are left out. The message's own array must keep its order, hence the check that
  // its first entry is still 3.
  expect([infos.map((info) => info.lingbaoCFG), data.lingbaoArr[0].pos]).toEqual([
    [rows[1], rows[0]],
    3,
  ]);

  const skillBtn = shown(group({ m_t0: transition([{ duration: 1 }]) }));
  const bar = group({ visible: false }, { m_quality: controller(8), m_icon_fb: loader() }).create();
  const button = {
    skillId: 1,
    isInCD: true,
    canCast: true,
    skillBtn,
    fbSkillReadyBar: bar,
    lingbaoInfo: infos[0],
  };
  // A press during the cooldown is refused, but it is answered by the button's transition; the bar
  // stays hidden.
  expect([VQViewUtils.onBigSkillBtnClick(button), skillBtn.m_t0.playing, bar.visible]).toEqual([
    false,
    true,
    false,
  ]);
  expect(VQViewUtils.onBigSkillBtnClick({ ...button, isInCD: false })).toBe(true);
  expect([bar.m_quality.selectedIndex + 1, bar.m_icon_fb.url]).toEqual([
    star.quality,
    `dynamic/icon/VQdropIcon/${rows[1].pic}.png`,
  ]);
});

test("a shortcut after a lost fight jumps to its feature and then tells the view", () => {
  const calls: unknown[] = [];
  pretend({ JumpView: { jump: (id: number) => calls.push(id) } });
  const Cell = component(
    "Test",
    "Way",
    column({ width: 300, height: 100 }, { m_desc: text("") }),
    UIButton,
  );
  const ways = shown(list(Cell, { width: 300, height: 2000 }));
  VQViewUtils.initBeStrong(ways, () => calls.push("left"));
  // Row 1 of the table matches cell 1 only as long as both of the first two rows name a panel that
  // exists, since `initBeStrong` drops the others.
  const row = VQFightFailedJumpTbl.getAllCfg()[1];
  tap(ways.cells[1]);
  expect([ways.cells[1].m_desc.text, calls]).toEqual([row.dec, [row.moduleID, "left"]]);
});

// Anything that is no number counts as step 0, so the next is 1. "1.9" is cut to 1, and the step
// after it, 2, lies past the last one, which gives 0 for none.
test.each([
  [undefined, 1],
  ["junk", 1],
  ["1.9", 0],
])("with %s stored the next guide step is %i", (stored, step) => {
  pretend({ DataCenter: { ins: { getCustomData: () => stored } } });
  expect(VQViewUtils.getNextBigSkillGuildState()).toBe(step);
});

// Without a row for the team, the usual battle music remains; otherwise the row's `fight_bgm`
// decides.
test.each([
  { team: undefined, music: "battle" },
  { team: { fight_bgm: 205 }, music: "boss" },
])("a team boss is fought to the $music music", ({ team, music }) => {
  pretend({ VQTeamCtrl: { getCurrTeamCfg: () => team } });
  VQViewUtils.onRoundBattleStartSetBGMusic(WorldFightSign.TeamBoss);
  expect(sound.music).toBe(`dynamic/sound/music/${music}.mp3`);
});

test("only chiefs and leaders get a title; the skill's pop-up ends itself", async () => {
  const label = group({ m_title: text("{lv=0}阶"), m_icon: loader() }).create();
  VQViewUtils.showMonsterTitle(4, 2, label);
  // Type 3 has no title picture, so the call returns before it touches the label, which keeps the
  // level and picture of the call before.
  VQViewUtils.showMonsterTitle(9, 3, label);
  expect([label.m_title.plainText, label.icon]).toEqual([
    "4阶",
    "dynamic/icon/VQMonsterTitle/title7.png",
  ]);
  const pop = VQViewUtils.popBigSkillUIEffect(uiRoot, "dynamic/sign/fire.png", 300, 500);
  await play(1100);
  expect(pop.isDisposed).toBe(true);
});

test.each(["ends", "is disposed of"])(
  "the wait for a transition is over when it %s",
  async (how) => {
    const ui = shown(component("Test", "Box", { m_t0: transition([], { duration: 1 }) }));
    const over = vi.fn();
    void VQViewUtils.transitionComplete(ui.m_t0).then(over);
    await play(500);
    expect(over).not.toHaveBeenCalled();
    if (how !== "ends") ui.dispose();
    await play(how === "ends" ? 550 : 50);
    // One call and no live timer show that the frame-by-frame check behind the wait is cleared in
    // both cases. After a disposal, 50 ms are enough for it to notice.
    expect([over.mock.calls.length, liveCounts().timers]).toEqual([1, 0]);
  },
);

// The player's 1000 is compared with shares of the recommended power. Against 1200, 90 percent is
// 1080 and too much, 75 percent is 900 and reached, hence level 2. Against 1001 only the full
// amount is missed.
test.each([
  [1000, 0],
  [1001, 1],
  [1200, 2],
  [5000, 3],
])("a power of 1000 against %i falls short by %i", (recommended, level) => {
  pretend({ DataCenter: { ins: { selfVo: { combatPower: 1000 } } } });
  const label = { color: "" };
  expect(
    VQViewUtils.setPowerText(VQViewUtils.PowerTextChangePropEm.TextColor, label, recommended),
  ).toBe(level);
  expect(label.color === VQViewUtils.UIColor.GREEN).toBe(level === 0);
});

test("a unit is named by its player or by the row of its kind; only a boss monster is a boss", () => {
  const nameOf = (params: object) => VQViewUtils.getActorName(params as ActorInitParams);
  const boss = VQMonsterTbl.getAllCfg().find(({ subType }) => subType === MonsterSubType.BOSS)!;
  expect([
    nameOf({ type: ActorType.Hero, name: "阿满" }),
    nameOf({ type: ActorType.Monster, cfgID: boss.id }),
    nameOf({ type: ActorType.Pet, cfgID: -1 }),
  ]).toEqual(["阿满", boss.name, ""]);
  // The same id is asked for twice: the kind of unit has to be checked too, as a pet's number may
  // equal that of a boss.
  expect(
    [ActorType.Monster, ActorType.Pet].map((type) => VQViewUtils.isBigBoss(type, boss.id)),
  ).toEqual([true, false]);
});

test("of the magic weapons' slots only those that hold one are listed", () => {
  const [{ id, element }] = VQAntiqueTbl.getAllCfg();
  const weapons = new AntiqueUserData().copydata({
    equipPos1: { 1: { antiqueId: 0 }, 2: { antiqueId: id } },
  });
  expect(VQViewUtils.getHeroAntiqueInfos(weapons)).toEqual([
    { antiqueID: id, star: 0, damageType: element },
  ]);
  // Ids and levels are two maps with the same slot numbers as keys. Slot 1 holds id 0, which means
  // empty, and is skipped; slot 2 takes its level from the same key.
  expect(
    VQViewUtils.getValidAntiqueInfos({ antiqueIds: { 1: 0, 2: id }, antiqueLvs: { 2: 7 } }),
  ).toEqual([{ antiqueID: id, antiqueLV: 7 }]);
});
