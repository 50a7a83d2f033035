/*
 * Drives whole fights through client and server, from the call that begins them to the main screen
 * afterwards. The usual path is `begin`, `battleScreen`, a skip or `fightUntil`, the settlement
 * and `leaveSettlement`; many tests break it at one point and check that the screen comes free and
 * the end is told as it should be. `heard` and `notices` collect from the moment they are called,
 * so they stand ahead of what they are to record. Some tests build a `ServerWorld` by hand
 * instead, to check turns and inputs without a screen. The groups cover fights computed by the
 * server, several fights in a row, fights the client plays itself, and the older manager.
 */
import { describe, expect, test, vi } from "vitest";
import {
  findNodes,
  liveCounts,
  resources,
  stage,
  tap,
  tapText,
  textsOnScreen,
} from "../../../../engine";
import {
  againstLevel,
  computeFight,
  asOpponent,
  expectReport,
  onServerFight,
} from "../../../../server/features/fights";
import { grant } from "../../../../server/players";
import { play, until } from "../../../../testing/bench";
import { expectSameStock } from "../../../../testing/commands";
import {
  battleScreen,
  expectBackOnMainScreen,
  fightUntil,
  openBattleScreen,
  openSettlement,
  skipFight,
  startFighter,
} from "../../../../testing/fights";
import { untilRest } from "../../../../testing/exploring";
import { heard, notices } from "../../../../testing/heard";
import { restartServer } from "../../../../testing/server";
import { startGame } from "../../../../testing/startGame";
import { opened } from "../../../../testing/walking";
import { eCmdType, type FightResult, toJson } from "../../../message/commands";
import {
  ActorType,
  Camps,
  enumArenaType,
  enumTaskType,
  eTeamtype,
  FightEndCode,
  MainBottomBtnEm,
  PopupType,
  Positions,
  ReportedFight,
  TurnInput,
} from "../../../message/enums";
import type { GhostInitParams } from "../../../message/fight/actorParams";
import { ArenaFightEnd } from "../../../message/game/ArenaMsg";
import { JoinNewSceneGS2C } from "../../../message/game/FightMsg";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import { ItemGS2C } from "../../../message/game/ItemGS2C";
import { JJCFightEnd } from "../../../message/game/JJCMsg";
import { cTeamUser } from "../../../message/vq/teamData";
import { artPainter } from "../../art";
import { FGFightPractice, fightTrials } from "../../debug/fightTrials";
import { sampleLevelUp } from "../../debug/samples";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { PetTowerTbl, VQBossWantedTbl } from "../../tbl";
import { VQSquareDataMgr } from "../fakeWorld/mgr/VQSquareDataMgr";
import { world } from "../fakeWorld/scope";
import { ChatContentVo } from "../chat/ChatContentVo";
import { JumpView } from "../jump/JumpView";
import { ArenaMgr } from "../VQArena/ArenaMgr";
import { ArenaReplay } from "../VQArena/ArenaReplay";
import { VQArenaCrossMgr } from "../VQArenaCross/VQArenaCrossMgr";
import { VQAutoExploreMgr } from "../VQAutoExplore/VQAutoExploreMgr";
import { VQFightMgr } from "../VQFight/VQFightMgr";
import { FakeBackgroundAutoTBMgr } from "../VQLevel/FakeBackgroundAutoTBMgr";
import { VQMagicWeaponMgr } from "../VQMagicWeapon/VQMagicWeaponMgr";
import type { SuitData } from "../VQMagicWeapon/rules/suits";
import { VQTreasureBattleMgr } from "../VQTreasureBattle/VQTreasureBattleMgr";
import { fightBoss, fightLevel, fightPVPJustResult, getCombatLayers } from "./combat-mgr";
import { beginReplay, endReplay } from "./combat-replay";
import { abortFight, GMgr, LINE_CUT_NOTICE, LOAD_FAILED_NOTICE } from "./fightFlow";
import { FGFightMainLevel } from "./manager/FGFightMainLevel";
import { FGFightMainTower } from "./manager/FGFightMainTower";
import { FGFightMonsterReward } from "./manager/FGFightMonsterReward";
import { FGFightSquareBoss } from "./manager/FGFightSquareBoss";
import { FGFightWorldBoss } from "./manager/FGFightWorldBoss";
import { VQServerCombatMgr2 } from "./manager/server-combat-2";
import type { Actor } from "./playback";
import { actorsOf } from "./playback/actors";
import { calcViewPos } from "./playback/board";
import { VQServerCombatMgr } from "./server-combat";
import { ServerWorld } from "./server-world";
import { WorldFightSign } from "./WorldFightSign";

type Running = Awaited<ReturnType<typeof startFighter>>;

const { VQ_FIGHT_OVER } = EventName;
/**
 * The tests expect `Normal` after an end that was played out, `Skip` when the fight was skipped or
 * dismissed, and `Cancel` when it broke off or left the screen for the background.
 */
const { Normal, Skip, Cancel } = FightEndCode;
/** A boss who takes the sample player several rounds. */
const LONG_LEVEL = 27003;
/**
 * The tests count on a loss here, both for the settlement of a lost fight and to make a second
 * team follow the first.
 */
const HOPELESS_LEVEL = 27012;
/** The way to the exploration. */
const EXPLORING = 1211;

/**
 * The answer is false while another fight of the same kind is under way. A refusal by the server
 * comes later, as an end with `Cancel`, and not through this value.
 */
const begin = (fight: Parameters<VQServerCombatMgr2["begin"]>[0]) =>
  VQServerCombatMgr2.ins.begin(fight);

/** As when its script cannot be fetched. */
function breakView(info: { view?: () => Promise<unknown> }): void {
  // `view` is optional in the type, and the cast lets `spyOn` accept it. The rejection comes anew
  // with each call, so a second try to open the window fails as well. `console.error` is silenced
  // because the failure is wanted here.
  vi.spyOn(info as Required<typeof info>, "view").mockRejectedValue(new Error("no network"));
  vi.spyOn(console, "error").mockImplementation(() => {});
}

/**
 * Raises the same event as a reward that arrives, with one item in it. It doesn't wait for a
 * window: whether one opens now or later is what the callers check.
 */
function claim(): void {
  const inv = new InventoryAddGS2C();
  inv.itemArr.push(ItemGS2C.of(205, 1));
  E.ins.event(EventName.START_POPUP, [PopupType.Settlement, inv]);
}

/**
 * Settlements come in two kinds, told apart by `onClickMask`. Those that have it are left by the
 * button a player would tap, the others by their own close method.
 */
async function leaveSettlement(): Promise<void> {
  const view = await until(openSettlement);
  await play(600);
  if ("onClickMask" in view) tapText("离开");
  else view.onClosePanel();
}

describe("a server's fight", () => {
  test("a main level is watched to its end, paid once, and stays cleared", async () => {
    const running = await startFighter();
    const over = heard(VQ_FIGHT_OVER);
    const { mainLevelId } = DC.selfVo.playerData;
    const money = DC.getItemCostNum("MONEY");
    // The trial has already begun this level, so the `begin` below is a second one of the same
    // kind and must give false.
    fightTrials.主线关卡();
    expect(begin(new FGFightMainLevel(mainLevelId))).toBe(false);
    await battleScreen();
    tapText("自动");
    tapText("1倍");
    await fightUntil(openSettlement);
    expect(textsOnScreen()).toEqual(expect.arrayContaining(["胜利", "金币"]));
    // The settlement lies over a battle screen that is still there, and the end has not been told
    // yet. `VQ_FIGHT_OVER` follows only when the settlement is left.
    expect([openBattleScreen() !== undefined, over]).toEqual([true, []]);
    await leaveSettlement();
    await expectBackOnMainScreen();
    expect(over).toEqual([[VQ_FIGHT_OVER, eTeamtype.mainLevel, Normal, true]]);
    expect(DC.getItemCostNum("MONEY")).toBeGreaterThan(money);
    expectSameStock(running.player);
    // The next level could be known to the client alone. After a restart it has to come from what
    // the server has kept.
    await restartServer(running);
    expect(DC.selfVo.playerData.mainLevelId).toBe(mainLevelId + 1);
  });

  test("a loss pays nothing and offers the ways to grow stronger", async () => {
    const { player } = await startFighter();
    const over = heard(VQ_FIGHT_OVER);
    begin(new FGFightPractice(HOPELESS_LEVEL));
    await skipFight();
    await until("前往");
    await leaveSettlement();
    await expectBackOnMainScreen();
    // Only the kind and the lost outcome are fixed; the end code may be any number, since the
    // fight was skipped on the way.
    expect(over).toEqual([[VQ_FIGHT_OVER, eTeamtype.practice, expect.any(Number), false]]);
    expectSameStock(player);
  });

  // `then` is the mishap, started right after `begin`. `level` replaces the player's own main
  // level, and `notice` is the text he must be told. Whatever the mishap, the same end is
  // expected: one `Cancel`, not won, and the level on the server unchanged.
  test.each<{ how: string; level?: number; notice?: string; then(running: Running): unknown }>([
    { how: "is refused", level: 1, then: () => play() },
    {
      how: "loses its line while it is asked for",
      notice: LINE_CUT_NOTICE,
      // The silence comes ahead of the cut so that the request is still without an answer when the
      // line goes.
      then: async ({ network }) => (network.silence(), await play(200), network.cut()),
    },
    {
      how: "loses its line half way",
      notice: LINE_CUT_NOTICE,
      then: async ({ network }) => (await battleScreen(3), network.cut()),
    },
    {
      how: "misses a figure",
      notice: LOAD_FAILED_NOTICE,
      async then() {
        const puppet = () => Promise.reject(new Error("no such figure"));
        vi.spyOn(artPainter, "puppet").mockImplementation(puppet);
        vi.spyOn(console, "error").mockImplementation(() => {});
        // Figures still held from earlier could be shown without `puppet` being asked. They are
        // let go first, so that the fight runs into the failure.
        resources.releaseUnused();
        await until(openBattleScreen);
      },
    },
    { how: "has its screen closed", then: async () => (await battleScreen()).close() },
    {
      how: "is left",
      // Leaving a fight takes two taps: the first only opens a question, and the fight goes on
      // until that is confirmed.
      async then() {
        await battleScreen();
        tapText("退出");
        await until("确定");
        await play(400);
        tapText("确定");
      },
    },
  ])("one that $how ends on the main screen, unpaid", async ({ level, notice, then }) => {
    const running = await startFighter();
    const [over, told] = [heard(VQ_FIGHT_OVER), notices()];
    const { mainLevelId } = DC.selfVo.playerData;
    begin(new FGFightMainLevel(level ?? mainLevelId));
    await then(running);
    // Two of the rows cut the line. The end may be told while the client is still reconnecting, so
    // both conditions must hold before the main screen is looked for.
    await until(() => over.length > 0 && !GSMIns.isReconnecting);
    await expectBackOnMainScreen();
    expect(over).toEqual([[VQ_FIGHT_OVER, eTeamtype.mainLevel, Cancel, false]]);
    if (notice) expect(told).toContain(notice);
    // Only the refused fight sets `level`. Its notice is not named, but there must be exactly one.
    if (level) expect(told).toHaveLength(1);
    // This reads the server's record of the player and not the client's copy, so an advance made
    // on either side of the line would show.
    expect(running.player.data.playerData.mainLevelId).toBe(mainLevelId);
    expectSameStock(running.player);
  });

  test.each(["world boss", "replay"])(
    "a %s whose end window does not load leads back to the main screen",
    async (kind) => {
      const { player } = await startFighter();
      breakView(UINameConst.VQWorldBossSettlementView);
      breakView(UINameConst.VQArenaSettlementReplayView);
      const onExit = vi.fn();
      if (kind === "replay") {
        const { result } = computeFight(againstLevel(player, LONG_LEVEL), 1);
        // The record is stored under the same uuid that the entry below names, which ties the two
        // together.
        ArenaMgr.inst.arenaReplayMap.kept = result;
        const entry = { fightuuid: "kept", isWin: true, selfScore: 1, score: 1 };
        ArenaReplay.ins.play(entry, onExit);
      } else begin(Object.assign(new FGFightWorldBoss(LONG_LEVEL), { type: eTeamtype.practice }));
      (await battleScreen())._world.skip();
      await expectBackOnMainScreen();
      // `onExit` belongs to the replay alone. It must run once although the end window did not
      // load, or whoever started the replay would wait for ever.
      expect(onExit).toHaveBeenCalledTimes(kind === "replay" ? 1 : 0);
    },
  );

  const shown = { top: "VQCombat", result: "VQFightSettlementView" };
  test.each([
    { who: "the player", begins: () => begin(new FGFightPractice(LONG_LEVEL)), ...shown },
    { who: "the player, here", begins: () => fightLevel(LONG_LEVEL), ...shown },
    {
      who: "the exploration",
      // `isActiveOpen: false` marks a fight that the exploration began by itself. It may not push
      // aside the window he is reading, so the mail stays on top both at the start and at the end.
      begins: () => begin(Object.assign(new FGFightPractice(LONG_LEVEL), { isActiveOpen: false })),
      top: "VQMailView",
      result: "VQMailView",
    },
  ])(
    "in auto exploration $top is on top once $who has begun a fight, and $result when it is won",
    async ({ begins, top, result }) => {
      await startFighter();
      VQAutoExploreMgr.ins.autoBtnState = true;
      // Two switches are at work: `autoBtnState` stays true for the whole test, while `isOpen` is
      // turned off before the end. The settlement has to behave the same in that halted state.
      const isOpen = vi.spyOn(VQAutoExploreMgr.ins, "isOpen", "get").mockReturnValue(true);
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQMailView);
      await until(() => FGUIManager.ins.topPageName === "VQMailView");
      begins();
      const { _world: world } = await battleScreen();
      expect(FGUIManager.ins.topPageName).toBe(top);
      // A boss has stopped it: it only stands by.
      isOpen.mockReturnValue(false);
      world.skip();
      await until(openSettlement);
      expect(FGUIManager.ins.topPageName).toBe(result);
      // Only the exploration's row expects the mail on top, so that comparison doubles as the
      // question whose fight it was. After 4000 ms its settlement has closed by itself, while the
      // player's own still waits for him.
      await play(4000);
      // What nobody has asked for nobody needs to close.
      expect(openSettlement() === undefined).toBe(top === "VQMailView");
    },
  );

  test("what the exploration's fight has won stays until he can have read it", async () => {
    await startFighter();
    VQAutoExploreMgr.ins.autoBtnState = true;
    begin(Object.assign(new FGFightPractice(LONG_LEVEL), { isActiveOpen: false }));
    (await battleScreen())._world.skip();
    const { ui } = await opened(UINameConst.VQFightSettlementView);
    // The 60 characters give him more to read. In the test above an exploration's settlement is
    // gone within 4000 ms; this one must still stand after 6000 ms, and then close without a tap.
    ui.m_level.text = "长".repeat(60);
    stage.input.press(5, 5); // he is there
    stage.input.cancel();
    await play(6000);
    expect(openSettlement()).toBeDefined();
    await until(() => !openSettlement());
  });

  test("what he claims in a window is shown there, though the exploration has lost a fight below it", async () => {
    await startFighter();
    vi.spyOn(VQAutoExploreMgr.ins, "isOpen", "get").mockReturnValue(true);
    const { VQMailView, VQGetRewardView, VQPrivatePopView } = UINameConst;
    FGUIManager.ins.show(VQMailView);
    await opened(VQMailView);
    begin(Object.assign(new FGFightPractice(HOPELESS_LEVEL), { isActiveOpen: false }));
    const battle = await battleScreen();
    // Any way to the exploration leads to its fight.
    JumpView.jump(EXPLORING);
    // The jump must bring forward the battle that is already running. A new screen or another page
    // would differ in name, or the old one would not be opening.
    expect([FGUIManager.ins.topPageName, battle.isOpening]).toEqual([battle.uiInfo?.uiName, true]);
    await play(600);
    FGUIManager.ins.show(VQMailView);
    const mails = await opened(VQMailView);
    battle._world.skip();
    await until(openSettlement);
    // The mail covers the settlement at this moment, so the reward may open at once. It would have
    // to wait if the fight's result were what he sees.
    claim();
    (await opened(VQGetRewardView)).close();
    mails.close();
    // A friend's line covers nothing of the fight.
    FGUIManager.ins.show(VQPrivatePopView, ChatContentVo.with({ nickname: "柳青" }));
    await opened(VQPrivatePopView);
    claim();
    await play(1000);
    // The small chat window leaves the settlement in view, so the second claim is held back. It is
    // not lost: the window opens as soon as the settlement is left.
    expect(FGUIManager.ins.getActivePanel(VQGetRewardView.uiName)).toBeUndefined();
    await leaveSettlement();
    await opened(VQGetRewardView);
  });

  test.each([true, false])(
    "what the exploration (auto: %s) fights while he is in his camp leaves him that, with its bar",
    async (isAuto) => {
      const { bar } = await startFighter();
      vi.spyOn(VQAutoExploreMgr.ins, "isOpen", "get").mockReturnValue(isAuto);
      const { VQMainCampsiteView, VQGetRewardView } = UINameConst;
      E.ins.event(EventName.VQ_CHANGE_MAIN_VIEW_INDEX, MainBottomBtnEm.Campsite);
      await opened(VQMainCampsiteView);
      begin(Object.assign(new FGFightPractice(LONG_LEVEL), { isActiveOpen: false }));
      const battle = await battleScreen();
      const { ins: windows } = FGUIManager;
      // The three values are read together, since they must change together: the camp on top with
      // the bar showing, or the battle on top without it. A mixture would leave him a screen with
      // no way out, or a bar across the fight.
      const seen = () => [windows.topPageName, bar.ui.isShowing, FGUIManager.isSpecial2()];
      expect(seen()).toEqual([VQMainCampsiteView.uiName, true, false]);
      // A reward is shown over the camp right away, because the fight below has not taken the
      // screen.
      claim();
      (await opened(VQGetRewardView)).close();
      tap(bar.ui.m_worldBtn);
      await play();
      expect(seen()).toEqual([battle.uiInfo?.uiName, false, true]);
    },
  );

  test("it goes to the background, comes back where it stands, and ends there", async () => {
    const { bar } = await startFighter();
    const over = heard(VQ_FIGHT_OVER);
    // A function and not a stored list, because the cells are read again after the fight has
    // entered and left the background.
    const cells = () => bar.ui.m_bgFightList.cells;
    begin(new FGFightPractice(LONG_LEVEL));
    await battleScreen(4);
    tapText("后台");
    await expectBackOnMainScreen();
    expect(cells()[0].m_progress.value).toBeGreaterThan(0);

    tap(cells()[0]);
    const view = await until(openBattleScreen);
    await play();
    // `battleScreen(4)` let the fight reach its fifth turn, counted from 0. An index of at least 4
    // on return proves that it went on from there; a fight begun anew would stand near 0.
    expect([cells(), view._world.player.globalTurnIndex >= 4]).toEqual([[], true]);
    await until("后台");
    await play(2000);
    tapText("后台");
    await play();
    // With the screen in the background there is no settlement to wait for, so the manager is
    // asked whether the fight is still running.
    await fightUntil(() => !VQServerCombatMgr2.ins.isFighting(eTeamtype.practice));
    expect(cells()[0].m_state.selectedIndex).toBeGreaterThan(0);
    // The moves between screen and background are told as `Cancel`, and `Normal` comes once, as
    // the last. A listener that took the first event for the end of the fight would be wrong here.
    expect(over.map(([, , code]) => code)).toEqual([Cancel, Cancel, Cancel, Normal]);
  });

  test("a won layer ignores the mask, and counts down to the next", async () => {
    await startFighter();
    begin(new FGFightMainTower(1001));
    await fightUntil(openSettlement);
    await play(600);
    const view = await until(() =>
      FGUIManager.ins.getActivePanel(UINameConst.VQFightSettlementView.uiName),
    );
    // On this settlement the mask must do nothing: the steps below need the window to be still
    // there.
    view.onClickMask();
    tapText("自动挑战");
    // He reads what he has won.
    tap(view.ui.m_list_reward.cells[0].m_item);
    // The name of the details window isn't needed: it is whatever page lies on top of the
    // settlement. Until one does, the condition is false and the wait goes on.
    const details = await until(() => {
      const { topPageName: top } = FGUIManager.ins;
      return top !== view.ui.name && FGUIManager.ins.getActivePanel(top);
    });
    // The countdown has to stand still while he reads. Had it run on, these 5 seconds would have
    // used it up and the next fight would have begun.
    await play(5000);
    details.close();
    const titles = [];
    // The samples are taken 0.5, 1.5, 2.5 and 3.5 seconds after the details are closed, in the
    // middle of a second, so that a small delay can't shift a number. They give 3, 2, 1 and 0.
    for (let second = 0; second < 4; second++) {
      await play(second ? 1000 : 500);
      titles.push(view.ui.m_next.title);
    }
    expect(titles).toEqual([3, 2, 1, 0].map((left) => `下一关(${left})`));
    // The popup is asked for just as the count runs out. The next layer, 1002, must begin all the
    // same, and the popup must wait behind it.
    E.ins.event(EventName.START_POPUP, [PopupType.VQRoleLvUp, sampleLevelUp(30)]);
    await play(600);
    expect(VQServerCombatMgr2.ins.running.map(({ cfgID }) => cfgID)).toEqual([1002]);
    await battleScreen();
    // Under the next fight a popup would be seen by nobody, and hold up all others.
    const { VQTipsLvUpView } = UINameConst;
    expect(FGUIManager.ins.uiDic.has(VQTipsLvUpView.uiName)).toBe(false);
    // Ending the fight frees the way for the popup. That it opens now shows that it was put off
    // and not dropped.
    abortFight();
    await opened(VQTipsLvUpView);
  });

  test("a bounty's reward comes in the fight's slot, and is shown over the wanted list", async () => {
    const { player } = await startFighter({ stock: { 208: 1 } });
    begin(new FGFightMonsterReward(1));
    await fightUntil(openSettlement);
    await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQDailyWantedView.uiName));
    // The last name in the order is the topmost, so the settlement lies over the wanted list.
    expect(FGUIManager.ins.pageNameOrderList.slice(-2)).toEqual([
      "VQDailyWantedView",
      "VQFightSettlementView",
    ]);
    expectSameStock(player);
  });

  test("a square boss's end waits for the level-up window, and his last words for the square", async () => {
    await startFighter();
    const showBossAfterDieDialog = vi.spyOn(VQSquareDataMgr.ins, "showBossAfterDieDialog");
    showBossAfterDieDialog.mockImplementation(() => {});
    // `Object.assign` changes the type of this one object only: the fight goes by as practice,
    // while the methods are still those of the square boss.
    begin(Object.assign(new FGFightSquareBoss(1, "guid"), { type: eTeamtype.practice }));
    const { _world: world } = await battleScreen();
    const { VQTipsLvUpView } = UINameConst;
    FGUIManager.ins.createOrOpenPanel2(VQTipsLvUpView, { args: sampleLevelUp(30) });
    const levelUp = await until(() => FGUIManager.ins.getActivePanel(VQTipsLvUpView.uiName));
    world.skip();
    await play(1000);
    // The fight is over, but the level-up window is still open and holds the settlement back. A
    // full second passes, so that one that is merely slow would have appeared.
    expect(openSettlement()).toBeUndefined();
    levelUp.close();
    await until(openSettlement);
    // Two waits are checked one after the other: his last words may come neither with the end of
    // the fight nor with the settlement, only after that has been left.
    expect(showBossAfterDieDialog).not.toHaveBeenCalled();
    await leaveSettlement();
    expect(showBossAfterDieDialog).toHaveBeenCalledOnce();
  });

  test("one that must make way frees the screen at once, and is paid all the same", async () => {
    const { player } = await startFighter();
    const over = heard(VQ_FIGHT_OVER);
    const fight = new FGFightMainLevel(DC.selfVo.playerData.mainLevelId);
    begin(fight);
    await battleScreen();
    fight.dismiss();
    // Nothing is awaited between `dismiss` and this line: the screen must be free within the same
    // call, because whoever asked for it may open something at once.
    expect(openBattleScreen()).toBeUndefined();
    await expectBackOnMainScreen();
    // Dismissed is not the same as cancelled: the code is `Skip` and the fight counts as won, so
    // its pay is due.
    expect(over).toEqual([[VQ_FIGHT_OVER, eTeamtype.mainLevel, Skip, true]]);
    expectSameStock(player);
  });

  test("one that makes way before its script has come leaves the screen free", async () => {
    await startFighter();
    const fight = new FGFightMainLevel(DC.selfVo.playerData.mainLevelId);
    begin(fight);
    // The call comes in the same breath as `begin`, ahead of any answer or script. The second that
    // follows gives a late screen the time to appear if the fight had not been called off.
    fight.dismiss();
    await play(1000);
    await expectBackOnMainScreen();
  });

  test("one whose script hangs shows that it is coming, and gives the screen back", async () => {
    await startFighter();
    const [over, told] = [heard(VQ_FIGHT_OVER), notices()];
    const view = vi.spyOn(UINameConst.VQCombat as Required<typeof UINameConst.VQCombat>, "view");
    // This promise is never settled, so neither success nor failure of the load can end the wait.
    // Only a time limit of the flow itself can.
    view.mockReturnValue(new Promise(() => {}));
    vi.spyOn(console, "error").mockImplementation(() => {});
    begin(new FGFightMainLevel(DC.selfVo.playerData.mainLevelId));
    await play(1000);
    expect(textsOnScreen()).toContain("加载中……");
    // Together with the first second this makes 16. By then the flow must have given up, with one
    // end and one notice.
    await play(15_000);
    expect([over.length, told]).toEqual([1, [LOAD_FAILED_NOTICE]]);
    await expectBackOnMainScreen();
  });

  test("one that the server is slow to compute shows that it is coming, until it has come", async () => {
    const { network } = await startFighter();
    // The answer is held back and not lost, so unlike with the hanging script the fight does come,
    // and the loading text has to go with it.
    network.isHeld = true;
    begin(new FGFightMainLevel(DC.selfVo.playerData.mainLevelId));
    await play(1000);
    expect(textsOnScreen()).toContain("加载中……");
    network.isHeld = false;
    await battleScreen();
    expect(textsOnScreen()).not.toContain("加载中……");
  });

  test("fight after fight leaves no listener, timer, tween or node behind", async () => {
    await startFighter();
    const once = async () => {
      begin(new FGFightPractice(LONG_LEVEL));
      (await battleScreen(3))._world.skip();
      await leaveSettlement();
      await play(5000);
      // The main screen has movements of its own, which come and go.
      await until(() => liveCounts().tweens === 0);
      return { ...liveCounts(), nodes: findNodes(() => true).length };
    };
    // The first run warms up, the second is the measure, and the fourth must equal it. A leak of
    // one node a fight would show as 2 more, since two fights lie between the samples.
    await once(); // what is made with the first fight stays
    const second = await once();
    await once();
    expect(await once()).toEqual(second);
  });
});

describe("several fights in a row", () => {
  // Gives back a function that computes the same fight anew with other inputs, so that results
  // differ by the inputs alone. The blue side is doubled, and as the level is hopeless the second
  // team comes to its turn after the first has lost.
  async function twoTeams() {
    const { player } = await startFighter();
    const lineup = againstLevel(player, HOPELESS_LEVEL);
    const twice = { ...lineup, blue: [...lineup.blue, ...lineup.blue] };
    return (inputs: Parameters<typeof computeFight>[2] = []) => computeFight(twice, 1, inputs);
  }

  // There are 18 turns. Half of them is 9, still in the first fight. 0.6 makes 10.8, cut to 10;
  // the first fight has used up 10, so this is turn 0 of the second. At 1 the cursor stands at
  // index 2, behind the last fight.
  test.each([
    { progress: 0.5, cursor: { playerIndex: 0, turnIndex: 9, globalIndex: 9 } },
    { progress: 0.6, cursor: { playerIndex: 1, turnIndex: 0, globalIndex: 10 } },
    { progress: 1, cursor: { playerIndex: 2, turnIndex: 0, globalIndex: 18 } },
  ])("of 10 and 8 turns, $progress is $cursor", async ({ progress, cursor }) => {
    await startGame();
    // The turns are empty places, cast to the wanted type: the cursor depends on how many there
    // are, not on what is in them.
    const turns = [10, 8].map((length) => Array.from({ length })) as FightResult["turns"];
    const world = new ServerWorld(
      getCombatLayers(),
      { turns, redUnits: [], blueUnits: [] },
      undefined,
      {},
    );
    expect(world.getPlayCursor(progress)).toEqual(cursor);
    world.destroy();
  });

  test.each(["watched", "skipped"])("a replay %s leaves the enemy as computed", async (how) => {
    const { result, statistics } = (await twoTeams())();
    const counted = heard(EventName.VQ_COMBAT_NEXT_RED_UNITS_COUNTER);
    const onEnd = vi.fn();
    const handle = beginReplay(result, WorldFightSign.SanShan, "fightSite2.jpg", onEnd);
    const view = await battleScreen();
    // A replay takes no input, so the button must answer false.
    expect(view.onBigSkillBtnClick(0)).toBe(false);
    if (how === "skipped") tapText("跳过");
    await fightUntil(() => onEnd.mock.calls.length > 0);
    const reds = view._world.player.actors.filter(({ camp }) => camp === Camps.Red);
    // `statistics[1]` belongs to the second fight. The enemy keeps his wounds from one team to the
    // next, so both fights must have been applied for the numbers to match.
    expect(reds.map(({ hp }) => hp)).toEqual(statistics[1].red.map(({ lastHP }) => lastHP));
    // The pause between two teams is counted down as 3, 2, 1 when it is watched. A skipped replay
    // goes through no pause, so nothing is counted.
    expect(counted.map(([, seconds]) => seconds)).toEqual(how === "skipped" ? [] : [3, 2, 1]);
    endReplay(handle);
    await expectBackOnMainScreen();
    // `onEnd` has already run when `endReplay` closes the screen, and closing must not call it
    // again.
    expect(onEnd).toHaveBeenCalledOnce();
  });

  test("each team runs in before the enemy who waits there, with round 1, a full clock and its own wards", async () => {
    const { player } = await startFighter();
    const lineup = againstLevel(player, HOPELESS_LEVEL);
    // Ghosts are taken out of the team first, so that the lamp added below is the only difference
    // between the two.
    const dark = lineup.blue[0].filter(({ type }) => type !== ActorType.Ghost);
    const lamp: GhostInitParams = {
      ...{ uid: 999, type: ActorType.Ghost, pos: Positions.NormalPosGhost, cfgID: 5201 },
      ...{ baseLevel: 0, skills: [] },
    };
    const lit = [...dark, lamp];
    const { result } = computeFight({ ...lineup, blue: [lit, dark] }, 1);
    beginReplay(result, WorldFightSign.SanShan, "fightSite2.jpg", () => {});
    const view = await battleScreen();
    const { player: played } = view._world;
    // Read once for each team: the round shown, whether the clock is nearly full, and whether
    // there are wards. Wards left over from the first team would make the last value true again.
    const seen = () => [view.ui.m_round.title, view._time > 290_000, played.shields.length > 0];
    const first = seen();
    await fightUntil(() => view._world.curPlayerIndex === 1);
    await play(100);
    expect([first, seen()]).toEqual([
      ["1/30", true, true],
      ["1/30", true, false],
    ]);
    // The enemy has not left the board, while the next team runs in.
    const stands = ({ view: { sk, tilePos } }: Actor) => sk?.x === calcViewPos(tilePos).x;
    // 100 ms into the second fight none of the blue figures stands on its tile yet, since they are
    // still running in, while at least one red figure is in place.
    expect([Camps.Blue, Camps.Red].map((camp) => actorsOf(played, camp).some(stands))).toEqual([
      false,
      true,
    ]);
  });

  test("a replay counts to the fight's own limit, and shows suits only beside the player himself", async () => {
    const { player } = await startFighter();
    const suit = { suitId: 1, wearCount: 2, minQuality: 4, activeEffNum: 1 };
    // The suit is reported whoever is asked about, so what hides the button for the stranger can
    // only be the name on the units.
    vi.spyOn(VQMagicWeaponMgr, "getActiveSuitDatas").mockReturnValue([suit as SuitData]);
    const { result } = computeFight(againstLevel(player, LONG_LEVEL), 1);
    const seen = [];
    for (const username of [player.username, "stranger"]) {
      const blue = result.blueUnits[0].map((unit) => ({ ...unit, username }));
      // The limit of 8 is put into the record itself. The test above shows 30 without it, so a
      // title of "1/8" proves that the record's own limit is used.
      const record = { ...result, blueUnits: [blue], roundMax: 8 };
      const handle = beginReplay(record, WorldFightSign.SanShan, "fightSite2.jpg", () => {});
      const { ui } = await battleScreen();
      seen.push([ui.m_round.title, ui.m_btn_suit.visible]);
      endReplay(handle);
      await expectBackOnMainScreen();
    }
    expect(seen).toEqual([
      ["1/8", true],
      ["1/8", false],
    ]);
  });

  test("three players side by side are named from the top lane down, and their camp after the leader", async () => {
    const { player } = await startFighter();
    const lineup = againstLevel(player, LONG_LEVEL);
    const hero = lineup.blue[0].find(({ type }) => type === ActorType.Hero)!;
    // Places are given in the order of the list, 0 to 2, and the leader is the last. So neither
    // the first place nor the top lane can be mistaken for his.
    const team = ["甲", "乙", "丙"].map((name, pos) => {
      return { ...hero, name, pos, uid: 100 + pos, isLeader: name === "丙" };
    });
    const { result } = computeFight({ ...lineup, blue: [team] }, 1);
    beginReplay(result, WorldFightSign.Team, "fightSite2.jpg", () => {});
    const { m_blue, m_teamHeads, m_line0, m_line1, m_line2 } = (await battleScreen()).ui;
    const names = [m_line0, m_line1, m_line2].map(({ m_name }) => m_name.text);
    // From the top lane down the names belong to places 1, 0 and 2: place 0 stands in the middle.
    expect([m_teamHeads.visible, names]).toEqual([true, ["乙", "甲", "丙"]]);
    expect(m_blue.m_name.text).toBe("丙");
  });

  test("an input in the second fight goes on there; one that fails is dropped and costs no turn", async () => {
    const compute = await twoTeams();
    const { result } = compute();
    const [first, second] = result.turns.map(({ length }) => length);
    const castFn = vi.fn(async (inputs) => compute(inputs).result as FightResult | undefined);
    // The half turn keeps the start clear of a boundary. With 10 and 8 turns it would be 12.5 of
    // 18, which is cut to 12: turn 2 of the second fight. That is why the inputs below carry the
    // frame `first + 2`.
    const startProgress = (first + 2.5) / (first + second);
    const world = new ServerWorld(getCombatLayers(), result, castFn, { startProgress });
    world.update(0, 1);
    // One answer without a result stands for a cast that fails. The input is then taken back out
    // of `inputs`, and the turns stay those of the first computation.
    castFn.mockResolvedValueOnce(undefined);
    world.castBigSkillWithInput(TurnInput.CastBigSkill1);
    await play();
    expect([world.inputs, world.player.turns]).toEqual([[], result.turns[1]]);

    for (const input of [TurnInput.CastBigSkill2, TurnInput.AutoCast]) {
      world.castBigSkillWithInput(input);
      await play();
    }
    // No `update` runs between the two casts, so both have the same frame. The second request
    // repeats the first input, because the fight is computed from the whole list; the failed one
    // is not in it.
    expect(castFn.mock.lastCall?.[0]).toEqual([
      { frame: first + 2, input: TurnInput.CastBigSkill2 },
      { frame: first + 2, input: TurnInput.AutoCast },
    ]);
    expect(world.player.turns).toEqual(world.fightResult.turns[1]);

    world.castBigSkillWithInput(TurnInput.None);
    world.skip();
    // Skipping needs one more answer, which can't come within the same call. The world therefore
    // runs on until that has arrived, and has stopped after the `play` below.
    expect(world.running).toBe(true);
    await play();
    expect(world.running).toBe(false);
    // Nobody taps in what is skipped.
    const autoCast = { frame: first + 2, input: TurnInput.AutoCast };
    expect(castFn.mock.lastCall?.[0].at(-1)).toEqual(autoCast);
    world.destroy();
  });

  test("an auto switch that did not reach the server is told again a turn later", async () => {
    const { result } = (await twoTeams())();
    const castFn = vi.fn(async () => undefined);
    const world = new ServerWorld(getCombatLayers(), result, castFn, {});
    // The switch is told anew on each pass, but only one request a turn may go out: 4 calls by the
    // time the index has reached 4, for the turns 0 to 3. The `play` lets each refusal arrive
    // before the next pass.
    while (world.player.globalTurnIndex < 4) {
      world.autoCastBigSkill();
      world.update(0.1, 1);
      await play();
    }
    expect(castFn).toHaveBeenCalledTimes(4);
    world.destroy();
  });
});

describe("the client's own fights", () => {
  test.each([
    { taskType: enumTaskType.type_tianti, sign: WorldFightSign.Ladder },
    { taskType: enumTaskType.type_arena, sign: WorldFightSign.Arena },
    { taskType: enumTaskType.type_arena2, sign: WorldFightSign.EliteArena },
    { taskType: enumTaskType.type_jjc, sign: undefined },
  ])(
    "task $taskType is a duel with the sign $sign, reported after its end",
    async ({ taskType, sign }) => {
      const { player, server } = await startFighter();
      const userList = [player, server.residents[40]].map(asOpponent);
      player.send(JoinNewSceneGS2C.with({ taskType, userList }));
      await play(250);
      // After 250 ms the duel is announced but doesn't hold the screen yet. A line cut at this
      // stage is a case of its own, tried in the next test.
      expect(GMgr.claim).toBeUndefined();
      const view = await until(openBattleScreen);
      expect([view._world.options.fightSign, view.ui.m_hud.visible]).toEqual([sign, true]);
      const reports: unknown[] = [];
      // The callback runs when the report reaches the server, and notes which battle screen is
      // open then. `undefined` proves that the screen was left first.
      expectReport(player, ReportedFight.Duel, againstLevel(player, 1), (isWin) =>
        reports.push([isWin, openBattleScreen()]),
      );
      await skipFight();
      expect(reports).toEqual([[VQFightMgr.ins.win, undefined]]);
    },
  );

  // The moments lie along the way of a duel: announced at 100 ms, in preparation at 310 ms, in its
  // third turn, and at its end. All of them must lead back to the same state.
  test.each([
    { when: "ahead of its first frame", then: () => play(100) },
    { when: "while it is prepared", then: () => play(310) },
    { when: "half way", then: () => battleScreen(2) },
    {
      when: "as its end is reported",
      then: async () => (await battleScreen())._world.skip(),
      isTold: true,
    },
  ])("a duel whose line is cut $when leads back to auto exploration", async ({ then, isTold }) => {
    const { player, server, network } = await startFighter({ stock: { POWER: 100 } });
    await untilRest();
    VQAutoExploreMgr.ins.switchButton(true);
    const told = notices();
    const userList = [player, server.residents[40]].map(asOpponent);
    player.send(JoinNewSceneGS2C.with({ taskType: enumTaskType.type_arena, userList }));
    // The duel has sent the exploration to the background, where it goes on by itself. Cutting the
    // line earlier would not show whether it is brought back.
    await until(() => FakeBackgroundAutoTBMgr.ins.isAuto);
    await then();
    network.cut();
    await until(() => !GSMIns.isReconnecting && player.connection);
    await until(() => world().isWorldLoaded);
    expect([VQFightMgr.isFighting, openBattleScreen()]).toEqual([false, undefined]);
    // `isTold` reverses the expectation: when the duel was already over as the line went, there is
    // no fight left to break off, and this notice must not be given.
    expect(told.includes(LINE_CUT_NOTICE)).toBe(!isTold);
  });

  // Lets the server take the report and answer it with the end of the duel. The first row of the
  // table leaves this out, so its report is not expected and gets refused.
  const endWith = (player: Running["player"], win: boolean) =>
    expectReport(player, ReportedFight.Duel, againstLevel(player, 1), () =>
      player.send(ArenaFightEnd.with({ win })),
    );
  test.each<{ how: string; prepare?(player: Running["player"]): void; then?(): Promise<void> }>([
    { how: "whose report is refused" },
    {
      how: "whose cards are swept away",
      prepare: (player) => endWith(player, true),
      async then() {
        const { uiName } = UINameConst.VQArenaSettlementCardView;
        // The cards are closed from outside, without a choice. The duel must count as settled all
        // the same.
        (await until(() => FGUIManager.ins.getActivePanel(uiName))).close();
      },
    },
    {
      how: "whose settlement does not load",
      prepare(player) {
        breakView(UINameConst.VQArenaSettlementView);
        endWith(player, false);
      },
    },
  ])("a duel $how leads back to auto exploration", async ({ prepare, then }) => {
    const { player, server } = await startFighter({ stock: { POWER: 100 } });
    await untilRest();
    VQAutoExploreMgr.ins.switchButton(true);
    const userList = [player, server.residents[40]].map(asOpponent);
    player.send(JoinNewSceneGS2C.with({ taskType: enumTaskType.type_arena, userList }));
    const view = await battleScreen();
    // This has to stand ahead of the skip: the report follows the end of the fight, and an
    // expectation set up later would miss it.
    prepare?.(player);
    expect(FakeBackgroundAutoTBMgr.ins.isAuto).toBe(true);
    view._world.skip();
    await then?.();
    await until(() => !FakeBackgroundAutoTBMgr.ins.isAuto && world().isWorldLoaded);
    // Being back in the exploration is not enough: a duel that still counted as open would keep
    // `mayDuel` false and block the next one.
    expect([VQFightMgr.isFighting, VQFightMgr.ins.mayDuel()]).toEqual([false, true]);
  });

  test("a rival for a treasure who is met on the way to a duel waits", async () => {
    const { player, server } = await startFighter();
    vi.spyOn(VQAutoExploreMgr.ins, "isOpen", "get").mockReturnValue(true);
    const userList = [player, server.residents[40]].map(asOpponent);
    player.send(JoinNewSceneGS2C.with({ taskType: enumTaskType.type_arena, userList }));
    // Both messages go out with no time between them, so the rival arrives after the duel is
    // announced but before its screen is there. He is kept in `waiting` and the duel goes on.
    player.push(eCmdType.encounterMet, { numbers: [1, 1], texts: [toJson(userList[1]), ""] });
    const view = await battleScreen();
    expect([view._world.options.fightSign, VQTreasureBattleMgr.ins.waiting?.id]).toEqual([
      WorldFightSign.Arena,
      1,
    ]);
  });

  test("the next duel waits until the last one is settled", async () => {
    const { network } = await startFighter({ settings: { idleResidents: true } });
    ArenaMgr.inst.askRivals(enumArenaType.common);
    await play();
    const said = notices();
    const [first, second] = DC.selfVo.arenaData.fightUserList;
    ArenaMgr.inst.challenge(first);
    await play(100);
    ArenaMgr.inst.challenge(second);
    const view = await battleScreen();
    // From here the server's answer to the report can't arrive. The fight has ended on the screen
    // but is not settled, and the next two challenges fall into that gap.
    network.isHeld = true;
    view._world.skip();
    await play(500);
    ArenaMgr.inst.challenge(second);
    VQArenaCrossMgr.ins.intoFight(second.username, 0);
    network.isHeld = false;
    await play(1000);
    // Three refusals for three tries: one while the first duel was being prepared, two while its
    // settlement was outstanding, one of these from the other arena. Had one of them been queued
    // instead, a screen would be open now.
    expect([said.splice(0), openBattleScreen()]).toEqual([
      Array(3).fill("上一场还没完，稍等"),
      undefined,
    ]);
    ArenaMgr.inst.challenge(second);
    await until(openBattleScreen);
  });

  test.each(["duel", "level", "replay", "contest"])(
    "what the exploration fights by itself makes way for a %s",
    async (kind) => {
      const { player, server } = await startFighter();
      const boss = Object.assign(new FGFightPractice(LONG_LEVEL), { isActiveOpen: false });
      begin(boss);
      await battleScreen();
      const userList = [player, server.residents[40]].map(asOpponent);
      if (kind === "level") begin(new FGFightMainLevel(DC.selfVo.playerData.mainLevelId));
      else if (kind === "contest") VQTreasureBattleMgr.tatakai(userList[1], "battle-tomb");
      else if (kind === "replay") {
        const { result } = computeFight(againstLevel(player, LONG_LEVEL), 1);
        beginReplay(result, WorldFightSign.Arena, "fightSite2.jpg", () => {});
      } else player.send(JoinNewSceneGS2C.with({ taskType: enumTaskType.type_arena, userList }));
      // The exploration's battle screen is already open, so a screen alone proves nothing. The
      // world must first be another than the boss's.
      const view = await until(() => GMgr.world !== boss.world && openBattleScreen());
      expect(view._world).toBe(GMgr.world);
    },
  );

  test("one that the exploration fights by itself is named when the player begins one of its kind", async () => {
    await startFighter();
    const told = notices();
    const fights = [false, false, true].map((isActiveOpen) =>
      begin(Object.assign(new FGFightPractice(LONG_LEVEL), { isActiveOpen })),
    );
    // The first begins and the other two are refused. There is one notice and not two: the
    // exploration's own second try fails in silence, and only the player is told why.
    expect([fights, told]).toEqual([[true, false, false], ["战斗还在进行，等它打完吧"]]);
  });

  test("a second fight is not begun beside the first, and a level ends only after its settlement", async () => {
    await startFighter();
    const [callback, second] = [vi.fn(), vi.fn()];
    fightLevel(1, callback);
    // This fight asks for a result only and shows nothing, but it is refused as well. Its callback
    // must not be called later either, as the last check shows.
    expect(fightPVPJustResult(DC.selfVo, second)).toBe(false);
    await fightUntil(openSettlement);
    expect(callback).not.toHaveBeenCalled();
    await leaveSettlement();
    await expectBackOnMainScreen();
    expect([callback.mock.calls[0][0], second.mock.calls]).toEqual([true, []]);
  });

  test("a wanted boss is reported once, and his end is told once, also when his screen is swept away", async () => {
    const { player } = await startFighter();
    const [over, reports] = [heard(VQ_FIGHT_OVER), vi.fn()];
    expectReport(player, ReportedFight.Boss, againstLevel(player, 1), reports);
    fightBoss(VQBossWantedTbl.getAllCfg()[0], 1000, 0);
    await fightUntil(openSettlement);
    // The settlement is open and the battle screen is closed beneath it. That could end the fight
    // a second time, so the report and the end are both counted.
    openBattleScreen()?.close();
    await expectBackOnMainScreen();
    expect(reports.mock.calls).toEqual([[true]]);
    expect(over).toEqual([[VQ_FIGHT_OVER, eTeamtype.petMiJing, Normal, true]]);
  });

  test("a wanted boss whose end does not reach the server has not been beaten", async () => {
    const { network } = await startFighter();
    const [over, told] = [heard(VQ_FIGHT_OVER), notices()];
    fightBoss(VQBossWantedTbl.getAllCfg()[0], 1000, 0);
    const { _world: world } = await battleScreen();
    network.silence();
    world.skip();
    await play(200);
    // The skip has brought the fight to its end, but without the server's answer no settlement may
    // open, since it would show a victory that the server does not know of.
    expect(openSettlement()).toBeUndefined();
    network.cut();
    await until(() => over.length > 0 && !GSMIns.isReconnecting);
    await expectBackOnMainScreen();
    // The line is lost with the report unanswered, so the end is told as cancelled and not won,
    // whatever the fight on the screen had shown.
    expect(over).toEqual([[VQ_FIGHT_OVER, eTeamtype.petMiJing, Cancel, false]]);
    expect(told).toContain(LINE_CUT_NOTICE);
  });

  test("the cross-server arena's end stores the rank and opens its settlement with both", async () => {
    const { player } = await startFighter();
    // No duel is fought here, so the rank before it is set by hand. The window's data then hold 40
    // as the old rank and 31 as the new one, while the best rank, 29, goes to the player's own
    // data.
    VQFightMgr.ins.lastRank = 40;
    player.send(JJCFightEnd.with({ win: true, rank: 31, best_rank: 29 }));
    const { uiName } = UINameConst.VQArenaCrossFightSettlementView;
    const view = await until(() => FGUIManager.ins.getActivePanel(uiName));
    expect([view.data, DC.selfVo.jjcData.best_rank]).toEqual([[true, 40, 31, undefined], 29]);
  });
});

describe("the first manager", () => {
  test("a tournament is fought once; the pet tower's screen comes back however its fight ends", async () => {
    const { server, player } = await startFighter();
    const settle = vi.fn(() => ({ reward: grant(player, [[201, 2]]) }));
    // The tournament gets its fight and its payment from here. The reward is granted inside
    // `settle`, so a second call would pay twice, and its calls are counted below.
    onServerFight(server, eTeamtype.biWuDaHui, () => ({
      fight: againstLevel(player, LONG_LEVEL),
      settle,
    }));
    const [shown, warn] = [heard(EventName.EXPEDITIONVISIBLE), vi.spyOn(console, "warn")];
    warn.mockImplementation(() => {});
    VQServerCombatMgr.ins.beginPetTower(1, 1, PetTowerTbl.getAllCfg()[0]);
    // The pet tower's fight is broken off before it has been shown. Its screen was hidden at the
    // start and has to come back on this path as well.
    abortFight();
    VQServerCombatMgr.ins.beginBiWuDaHui();
    // The tournament has already been asked for, so this start is turned away with a warning and
    // leaves the running one alone.
    VQServerCombatMgr.ins.beginJiJingZhiTa(1);
    expect(warn).toHaveBeenCalledWith("server already started");
    await battleScreen();
    tapText("自动");
    await skipFight();
    await leaveSettlement();
    await expectBackOnMainScreen();
    expect(settle.mock.calls).toMatchObject([[{ endCode: Skip }]]);
    // Hidden once and shown once, both by the pet tower: the tournament after it must not touch
    // that screen.
    expect(shown.map(([, isShown]) => isShown)).toEqual([false, true]);
    expectSameStock(player);
  });

  test("teammates stand in the fight's order, the unknown first", async () => {
    await startGame();
    const mates = ["a", "c", "x"].map((username) => Object.assign(new cTeamUser(), { username }));
    const own = DC.selfVo.username;
    const order = VQServerCombatMgr.ins.makePlayersForCombat(mates, ["c", "a", own]);
    // The order list decides, not the order of the teammates: "c" comes before "a". "x" is not in
    // the list and goes to the front, and the player himself is added although he is not among the
    // teammates handed in.
    expect(order.map(({ username }) => username)).toEqual(["x", "c", "a", own]);
  });
});
