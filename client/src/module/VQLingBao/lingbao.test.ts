/*
 * Plays the lingbao screens by touch against a running game and server, and checks rules, tables
 * and refusals directly. The screen tests start a game, often from `rich`, find display objects on
 * the stage and compare what the client holds with what the server keeps. Answers arrive with a
 * delay, so `play` lets time pass and `until` waits for a condition; a few tests leave out that
 * wait on purpose to catch the client between request and answer.
 */
import { expect, test } from "vitest";
import {
  drag,
  findNodes,
  stage,
  tap,
  tapText,
  textsOnScreen,
  type UIObject,
} from "../../../../engine";
import { grant } from "../../../../server/players";
import { setCustomData } from "../../../../server/players/customData";
import { Refused } from "../../../../server/refuse";
import { play, until } from "../../../../testing/bench";
import { ask, expectSameStock } from "../../../../testing/commands";
import { heard, notices } from "../../../../testing/heard";
import { pointedAt } from "../../../../testing/newcomer";
import { restartServer } from "../../../../testing/server";
import { startGame, type StartOptions } from "../../../../testing/startGame";
import { opened, tapThrough } from "../../../../testing/walking";
import { eCmdType } from "../../../message/commands";
import { CustomIndexEm, CustomKey, FunctionOpenType } from "../../../message/enums";
import {
  LingBaoOnBattleC2GS,
  LingBaoPresetRenameC2GS,
  LingBaoSlotUpLvC2GS,
  LingBaoSynthesizeC2GS,
} from "../../../message/game/LingBaoMsg";
import type { MessageBase } from "../../../message/messageBase";
import type { UI_VQLingBaoStarupView } from "../../../res/ui/VQLingBao/growth";
import type { UI_VQLingBaoView } from "../../../res/ui/VQLingBao/main";
import type { StarCell } from "../../../res/ui/VQLingBao/parts";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import {
  VQFunctionOpenTbl,
  VQLingBaoPosTbl,
  VQLingBaoTbl,
  VQNoviceGuideTbl,
  VQPlayerLevelTbl,
} from "../../tbl";
import { getHeroSkills } from "../combat/combat-player/heroSkills";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { LingBaoBagItem } from "./LingBaoBagItem";
import { openDevelop } from "./lingbaoLook";
import { DevelopPage } from "./VQLingBaoDevelopMainCtrl";
import { LingBaoSlot } from "./LingBaoSlot";
import { isPosOpen, propsOf, SlotType } from "./rules";
import { VQLingBaoMgr } from "./VQLingBaoMgr";

const { VQLingBaoMainView, VQLingBaoDevelopMainView, VQLingBaoAdvanceSuccessView } = UINameConst;
const rich: StartOptions = {
  shipGrade: 40,
  cLv: 12,
  stock: { MONEY: 900_000, 635: 900, 2545: 60, 5501: 90, 5504: 60, 620: 10 },
  prepare: (player) =>
    void grant(player, [
      [5001, 1],
      [5002, 1],
      [5007, 1],
    ]),
};

/**
 * The way in is the combat power label, whose number varies, so it is found by its prefix. The
 * slots are awaited separately, because an opened panel need not have drawn them yet.
 */
async function atTree(options = rich) {
  const running = await startGame(options);
  const power = textsOnScreen().find((text) => text.startsWith("战力"));
  await tapThrough(power ?? "战力", "灵宝");
  await opened(VQLingBaoMainView);
  await until(() => findNodes((node) => node instanceof LingBaoSlot).length > 0);
  return running;
}

const placed = () =>
  DC.selfVo.lingbaobattleData.lingbaoArr.map(({ pos, lingbao }) => [pos, lingbao.cfgId]);
/**
 * The cast hides that nothing may be found; the result is then undefined, which the drag test
 * relies on with `??`. Look a slot up again after a change rather than keeping it.
 */
const slotAt = (pos: number) =>
  findNodes((node) => node instanceof LingBaoSlot && node.pos === pos)[0] as LingBaoSlot;
/**
 * Gives the indexes of the star cells whose entry animation is playing at this moment, so the
 * result depends on when it is asked.
 */
const starsComing = () =>
  (findNodes((node) => "m_gain" in node) as StarCell[]).flatMap((cell, at) =>
    cell.m_gain.playing ? at : [],
  );
const inBag = (id: number) =>
  findNodes((node) => node instanceof LingBaoBagItem && node.entry?.id === id)[0] as LingBaoBagItem;

test("the tree's guide points at a lingbao in the bag, and waits until there is one", async () => {
  const { player } = await startGame({
    shipGrade: 40,
    cLv: 12,
    // The bag is emptied and each guide but type 15 is recorded as seen, so that no other guide
    // can be the one pointing.
    prepare(newcomer) {
      newcomer.data.bagData.lingbaoArr = [];
      const others = Object.keys(VQNoviceGuideTbl.typeDic).filter((type) => type !== "15");
      const seen = others.map((type) => `${type},9`);
      setCustomData(newcomer, CustomIndexEm.VQOtherGuide, CustomKey.VQOtherGuideRecord, seen);
    },
  });
  E.ins.event(EventName.VQ_OPEN_OR_CLOSE_LING_BAO_MAIN_VIEW, [true]);
  await opened(VQLingBaoMainView);
  await play(2000);
  expect(pointedAt()?.name).toBeUndefined();
  // The grant happens on the server's player, and its result is handed to the client by hand,
  // since no request was made that would bring it.
  DC.addInventoryToC(grant(player, [[5001, 1]]));
  await until(pointedAt);
  expect(pointedAt() === inBag(5001)).toBe(true);
});

/**
 * Drags from the centre of the thing to a point in the middle of the target's width, 60 below its
 * top. A thing at x 100 and 80 wide, carried to a target at x 400 and 120 wide, moves by 400 + 60
 * - 100 - 40 = 320. The wait afterwards leaves time for the server's answer.
 */
async function carry(thing: UIObject, target: UIObject): Promise<void> {
  const [from, to] = [thing, target].map((one) => one.localToGlobalRect());
  drag(thing, to.x + to.width / 2 - from.x - from.width / 2, to.y + 60 - from.y - from.height / 2);
  await play(400);
}

test("a lingbao is dragged onto the tree, raised and advanced, and all is there after a restart", async () => {
  const running = await atTree();
  const power = DC.selfVo.combatPower;
  // A thumb that rests on another one meanwhile takes nothing out of the hand.
  const [thumb, from, to] = [inBag(5002), inBag(5001), slotAt(1)].map((one) =>
    one.localToGlobal(60, 60),
  );
  // Touches 1 and 2 are the strangers; the one without an id does the dragging. Both strangers are
  // cancelled before the release, so the drag has to survive their end as well as their start.
  stage.input.press(thumb.x, thumb.y, 1);
  stage.input.press(from.x, from.y);
  stage.input.press(540, 300, 2); // and one lands beside everything
  stage.input.move(to.x, to.y);
  for (const id of [1, 2]) stage.input.cancel(id);
  stage.input.release(to.x, to.y);
  await play(400);
  await carry(inBag(5002), slotAt(2));
  // By now 5001 may have left the bag, in which case it is taken from slot 1. Dropping it on the
  // occupied slot 2 swaps the two rather than pushing 5002 out.
  await carry(inBag(5001) ?? slotAt(1), slotAt(2));
  expect(placed()).toEqual([
    [1, 5002],
    [2, 5001],
  ]);
  expect(DC.selfVo.combatPower).toBeGreaterThan(power);
  expect(getHeroSkills(running.player.data).map(({ id }) => id)).toEqual(
    expect.arrayContaining([62120, 62110]),
  );
  // The shelf on which it does not fit, and the slot that opens at 51.
  await carry(slotAt(2), slotAt(11));
  await carry(slotAt(2), slotAt(3));
  expect(placed()).toHaveLength(2);

  const told = notices();
  tapText("一键升级");
  await play(150);
  tapText("一键升级"); // a thumb that trembles is not told what the first tap has used up
  await play(300);
  // Two slots rise from 0 to 60, which makes the 120. The exact list also proves that the second
  // tap added no message.
  expect(told).toEqual(["位置一共升了120级", expect.stringMatching("^用去")]);
  const { slotArr } = DC.selfVo.lingbaobattleData;
  expect(slotArr.map(({ lv }) => lv)).toEqual([60, 60]); // as high as his title lets them
  const raiseAll = findNodes(({ name }) => name === "btn_easyUp")[0] as UIObject;
  expect(raiseAll.grayed).toBe(true);

  tap(slotAt(2));
  await tapThrough("培养");
  await opened(VQLingBaoDevelopMainView);
  const fragments = DC.getItemCostNum(5501);
  await tapThrough("换残片", "兑换");
  tap((await opened(UINameConst.VQGetRewardView)).ui.m_mask);
  // One of the ten 620 is paid for one fragment. The fragments are compared with a count taken
  // just before, as the test's earlier steps may have changed it.
  expect([620, 5501].map((id) => DC.getItemCostNum(id))).toEqual([9, fragments + 1]);
  await play(400);
  const raised = DC.selfVo.combatPower;
  await tapThrough("升星");
  // The first star's animation must end before the second tap, or its index would still be in the
  // list and the check for the new star alone would fail.
  await until(() => starsComing().length === 0);
  tapText("升星");
  await until(() => starsComing().length > 0);
  expect(starsComing()).toEqual([2]); // the new one alone
  await play(400);
  for (let star = 2; star < 5; star++) await tapThrough("升星");
  await tapThrough("进阶");
  await opened(VQLingBaoAdvanceSuccessView);
  expect(textsOnScreen()).toContain("另得灵宝心得x9");
  // Five stars and the advance are six rows: 100 becomes 106.
  expect(VQLingBaoMgr.ins.getLingBaoStarLv(5001)).toBe(106);
  expect(DC.selfVo.combatPower).toBeGreaterThan(raised);
  expectSameStock(running.player);

  const { player } = await restartServer(running);
  // The player returned here is the one the server has after its restart, so a change that was
  // never saved would show up as a difference.
  expect(DC.selfVo.lingbaobattleData).toEqual(player.data.lingbaobattleData);
  expect(placed()).toEqual([
    [1, 5002],
    [2, 5001],
  ]);
});

test("two that are put up before the first is answered take a slot each", async () => {
  await startGame(rich);
  const { ins } = VQLingBaoMgr;
  const { curPresetId } = DC.selfVo.lingbaoUserData;
  // Nothing is awaited between the two, so `freePos` must count the slot promised to 5001 though
  // the server has not confirmed it. Otherwise both would be sent to slot 1.
  for (const id of [5001, 5002])
    ins.sendLingBaoBattleMsg(curPresetId, id, ins.freePos(SlotType.Active));
  await play();
  expect(placed()).toEqual([
    [1, 5001],
    [2, 5002],
  ]);
  expect(ins.freePos(SlotType.Active)).toBe(0); // the third opens later

  // So it is with whole sets: the one that is chosen last holds, though it lies there as yet.
  ins.applySuggestion({ lingbao1: [5002, 5001], lingbao2: [], core: 0 });
  // This set equals what the client still shows as placed. If it were dropped as no change, the
  // answer to the set before would leave the two swapped.
  ins.applySuggestion({ lingbao1: [5001, 5002], lingbao2: [], core: 0 });
  await play();
  expect(placed()).toEqual([
    [1, 5001],
    [2, 5002],
  ]);
});

test("a star that comes after another lingbao has been chosen does not advance that one", async () => {
  await startGame({
    ...rich,
    // The shared preparation has to run first, because it grants the 5002 that is then moved five
    // rows up.
    prepare: (one, server) => {
      rich.prepare?.(one, server);
      // One star short of the next quality.
      one.data.bagData.lingbaoArr.find(({ cfgId }) => cfgId === 5002)!.starLvId += 5;
    },
  });
  openDevelop(DevelopPage.Star, { slot: 0, cfgId: 5001 });
  await opened(VQLingBaoDevelopMainView);
  await until("升星");
  await play(400);
  const ui = findNodes((node) => "m_btn_starUp" in node)[0] as UI_VQLingBaoStarupView;
  const cellOf = (id: number) =>
    ui.m_list.cells.find(({ m_slot }) => m_slot.m_icon.url === VQLingBaoMgr.ins.getIcon(id))!;
  tap(ui.m_btn_starUp);
  tap(cellOf(5002));
  // The screen already shows 5002 in state 1 while 5001 is still at row 100, which proves that the
  // answer is outstanding. Without this check the test could pass without ever meeting the
  // overlap.
  expect([ui.m_state.selectedIndex, VQLingBaoMgr.ins.getLingBaoStarLv(5001)]).toEqual([1, 100]);
  await until(() => VQLingBaoMgr.ins.getLingBaoStarLv(5001) > 100);
  await play(400);
  expect(FGUIManager.ins.getActivePanel(VQLingBaoAdvanceSuccessView.uiName)).toBeUndefined();
});

test("presets keep their own places; fragments make a lingbao; the atlas rises", async () => {
  const { player, network } = await atTree();
  await carry(inBag(5001), slotAt(1));
  const mgr = VQLingBaoMgr.ins;
  const [presets] = findNodes((node) => "m_look" in node) as UI_VQLingBaoView["m_preset"][];
  const told = notices();
  // Holding the network keeps the change of preset unanswered, so the drag starts from a tree that
  // still shows the first preset. It must neither empty that preset nor raise a notice, and going
  // back finds 5001 in slot 1.
  network.isHeld = true;
  tap(presets.m_btn_right);
  await carry(slotAt(1), inBag(5002)); // which still shows the preset before
  network.isHeld = false;
  await play(400);
  expect([placed(), told]).toEqual([[], []]);
  tap(presets.m_btn_left);
  await play(400);
  expect(placed()).toEqual([[1, 5001]]);
  const looks: number[] = [];
  // Two taps move the look from 0 to 2 before the first answer is in. The three rounds without a
  // tap let answers arrive, and none may set the look back to 1.
  for (const steps of [true, true, false, false, false]) {
    if (steps) tap(presets.m_btn_right); // the second time before the first answer
    await play(1);
    looks.push(presets.m_look.selectedIndex);
  }
  expect([looks, placed()]).toEqual([[1, 2, 2, 2, 2], []]);
  mgr.sendPresetSaveMsg(1);
  await play(100);
  expect(placed()).toEqual([[1, 5001]]);
  expect(mgr.checkLevelUp()).toBe(true);
  // Only what is placed has a level, also where he comes from one in the bag.
  openDevelop(DevelopPage.Star, { slot: 0, cfgId: 5007 });
  await tapThrough("位置升级", "升级");
  expect(mgr.getSlotLv(1)).toBe(1);
  await tapThrough("灵宝升星"); // and finds the one in the bag again
  expect(textsOnScreen()).toContain(VQLingBaoTbl.getCfg(5007)?.name);
  FGUIManager.ins.closePanel(VQLingBaoDevelopMainView.uiName);
  await play(400);
  await carry(slotAt(1), inBag(5002));
  expect([placed(), mgr.checkLevelUp()]).toEqual([[], false]); // what lies empty is not raised

  const { ins: dots } = VQReddotManager;
  expect(dots.getReddotCount(VQReddotConst.lingbaoCompose1)).toBe(1);
  // 5004 is not owned yet, and tapping its entry in the bag composes it from the fragments in
  // stock. The red dot must go out afterwards.
  tap(inBag(5004));
  await until(() => mgr.getLingBaoStarLv(5004));
  await until(() => !dots.getReddotCount(VQReddotConst.lingbaoCompose1));
  FGUIManager.ins.closePanel(UINameConst.VQGetRewardView.uiName);
  const insight = DC.getItemCostNum(2545);
  const updates = heard(EventName.VQ_LING_BAO_BATTLE_UPDATE);
  mgr.sendTujianLvUp();
  await play(100);
  expect([DC.selfVo.lingbaobattleData.tujianLv, DC.getItemCostNum(2545)]).toEqual([
    1,
    insight - 16,
  ]);
  expect(updates.length).toBeGreaterThan(0);
  // Asked of the server directly when the atlas already stands at 1, this has to be refused, and
  // the stock comparison below then shows that nothing was paid on one side alone.
  expect((await ask(eCmdType.lingbaoTuJian, [1])).refusal).not.toBe(0);
  expectSameStock(player);
});

test("one key that can pay for no level is told what is missing", async () => {
  // There is money but none of 635, so the exact list demands a single notice that names the
  // spring and not the money.
  await atTree({ shipGrade: 40, cLv: 12, lingbao: [5001], stock: { MONEY: 200, 635: 0 } });
  const said = notices();
  await tapThrough("一键升级");
  await until(() => said.length > 0);
  expect(said).toEqual(["灵宝灵泉不足"]);
});

test("the atlas opens at its level", async () => {
  await startGame({
    // The level is written into the player's data before the start; a stored 20 must appear as
    // 21级, one higher.
    prepare: ({ data }) => void (data.lingbaobattleData.tujianLv = 20),
  });
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQLingBaoBagLvView, {});
  await until("21级");
});

test("the title that opens the further slots finds the first of them ready", () => {
  // The first requirement's second value is the title. The row before it gives the highest level
  // reachable without that title, and the first added slot must unlock no later, so it is ready as
  // soon as the title is gained.
  const [[, title]] = VQFunctionOpenTbl.getCfg(FunctionOpenType.PassiveLingBaoPos)!.require;
  const level = VQPlayerLevelTbl.getCfg(title - 1)!.rolelv_limit;
  const added = VQLingBaoPosTbl.getCfgByType(SlotType.Passive).filter(
    ({ id }) => !isPosOpen(id, false),
  );
  expect(added[0].unlockLv).toBeLessThanOrEqual(level);
});

test("a slot's level strengthens only what the star gives, and a type only its own attributes", () => {
  // `propsOf` takes the star row, the slot's level and the lingbao, in that order. Only the keys
  // are compared here, at slot level 10, so an attribute brought in by the level alone would
  // lengthen the list; the exact values follow for level 1.
  const keys = (id: number, star: number) => propsOf(star, 10, id).map(([key]) => key);
  expect([keys(5001, 100), keys(5007, 700)]).toEqual([
    ["ATK", "SPEED", "SKILL_DMG"],
    ["HP", "DEF", "SKILL_DMG_REDUCE"],
  ]);
  expect(propsOf(100, 1, 5001)).toEqual([
    ["ATK", 12],
    ["SPEED", 1],
    ["SKILL_DMG", 21],
  ]);
});

test("what the server refuses changes nothing", async () => {
  const { player, server } = await startGame(rich);
  // Records go straight to the server, past the checks of the client, so the refusals are the
  // server's own.
  const refusalOf = (record: MessageBase) => server.act(player, record);
  const put = (lingbaoId: number, pos: number, presetId = 1) =>
    refusalOf(LingBaoOnBattleC2GS.with({ presetId, lingbaoId, pos }));
  const rename = (presetName: string) =>
    refusalOf(LingBaoPresetRenameC2GS.with({ presetId: 2, presetName }));
  const before = JSON.stringify([player.data.lingbaoUserData, player.data.lingbaobattleData]);
  // The expected reasons are matched by place, so a case added here needs its reason at the same
  // index below.
  expect(
    [
      put(5003, 1), // not owned
      put(5001, 11), // a passive slot
      put(5001, 3), // opens at 51
      put(5007, 14, 4), // no such preset
      put(5001, 0), // lies nowhere
      refusalOf(LingBaoSlotUpLvC2GS.with({ slot: 1, oneKey: 0 })), // never had a lingbao
      refusalOf(LingBaoSynthesizeC2GS.with({ lingbaoId: 5001 })), // owned already
      rename("一二三四五六七"),
    ].map(Number),
  ).toEqual([
    Refused.BadRequest,
    Refused.BadRequest,
    Refused.LevelTooLow,
    Refused.BadRequest,
    Refused.Outdated,
    Refused.BadRequest,
    Refused.Outdated,
    Refused.NameTooLong,
  ]);
  // Comparing the text of both records also catches a request that was refused after it had
  // changed something.
  expect(JSON.stringify([player.data.lingbaoUserData, player.data.lingbaobattleData])).toBe(before);
});
