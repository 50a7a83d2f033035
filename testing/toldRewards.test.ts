/** What a screen promises for a deed is what the deed brings, also when it is done again on the same day. */
import { expect, onTestFinished, test, vi } from "vitest";
import { stockOf } from "../client/message/applyInventory";
import { eCmdType, toJson } from "../client/message/commands";
import {
  enumInvZ7Z8Str,
  eTeambattleType,
  eTeamtype,
  FakeSLGGridTypeEm,
  FightEndCode,
  FightStep,
  GuildFightInfoActionCode,
  TombCell,
  unionSLGType,
} from "../client/message/enums";
import { BoomHintData, ExploreChapterBox } from "../client/message/vq/VQExploreProgressMsg";
import type { PointBox } from "../client/res/ui/VQTask";
import { GameSocketManager } from "../client/loginmodule/manager/GameSocketManager";
import { DC } from "../client/src/manager/DataCenter";
import { E } from "../client/src/manager/E";
import { EventName } from "../client/src/manager/EventName";
import { FGUIManager, type FUIBase, type UIInfo, UINameConst } from "../client/src/manager/FGUI";
import { FightLine } from "../client/src/module/combat/manager/FightLine";
import { VQServerCombatMgr2 } from "../client/src/module/combat/manager/server-combat-2";
import type { VQItem } from "../client/src/module/item/VQItem";
import { FGUITipsManager } from "../client/src/module/Tips/FGUITipsManager";
import { VQActivityManager } from "../client/src/module/VQActivity/VQActivityManager";
import { VQBigWorldMapMgr } from "../client/src/module/VQBigWorld/VQBigWorldMapMgr";
import { openBounties } from "../client/src/module/VQDailyWanted/rules";
import { VQDifengCtr } from "../client/src/module/VQDifeng/VQDifengCtr";
import { DrawPool } from "../client/src/module/VQGacha/rules";
import { prizeQuality, setDrawsTowards } from "../client/src/module/VQGacha/rules/chances";
import { GachaPage } from "../client/src/module/VQGacha/VQGachaCtrl";
import { MirageMsg } from "../client/src/module/VQGuildMirage/rules";
import { VQGuildSLGDataMgr } from "../client/src/module/VQGuildWorld/mgr/VQGuildSLGDataMgr";
import { gridDataOf } from "../client/src/module/VQGuildWorld/rules/grid";
import type { PartnerBagView } from "../client/src/module/VQPartner/PartnerBagView";
import { PartnerMainCtrl, PartnerPage } from "../client/src/module/VQPartner/PartnerMainCtrl";
import type { ActivityPage } from "../client/src/module/VQTask/ActivityPage";
import { GoalState } from "../client/src/module/VQTask/rules";
import { VQTeamChapterMgr } from "../client/src/module/VQTeamChapter/VQTeamChapterMgr";
import {
  type ItemKey,
  VQAncientTombExplorationTbl,
  VQDifengEventTbl,
  VQExploreChapterBoxTbl,
  VQGachaGeneralTbl,
  VQGachaSpecialTbl,
  VQMonsterGroupTbl,
  VQTimeBoxTbl,
} from "../client/src/tbl";
import { SECONDS_PER_DAY } from "../client/src/utils/calendar";
import { StringUtils } from "../client/src/utils/StringUtils";
import { canTap, tap, tapText, textsOnScreen, type UIList, type UIObject } from "../engine";
import { runningOf } from "../server/features/activities/Activity";
import { tombOf } from "../server/features/ancientTomb";
import { towerBossesOf } from "../server/features/bossLists";
import { lotteryOf } from "../server/features/draws";
import { meetRivals } from "../server/features/expedition/battles";
import { boardFor, sendBoard } from "../server/features/expedition/trip";
import { landOf } from "../server/features/forbiddenLand";
import { addEvent } from "../server/features/guildWorld";
import { explorerOf } from "../server/features/guildWorld/state";
import { joinRoom, requireRoom } from "../server/features/team/rooms";
import { currentLord } from "../server/features/team/lords";
import { cavesOf } from "../server/features/sideModes/earthCracks";
import { guildOf } from "../server/guilds";
import type { Player } from "../server/Player";
import { grant } from "../server/players";
import { play, until } from "./bench";
import { ask } from "./commands";
import { moveClock } from "./server";
import { type RunningGame, startGame, type StartOptions } from "./startGame";
import { opened } from "./walking";

const { ReadAndGetReward: FETCH } = GuildFightInfoActionCode;
const { elementLord, forbiddenLandBoss, mainLevel } = eTeambattleType;

/** Of the cracks. */
const TWO_FIGHTS = { mapId: 1, id: 10 };
/** In the second lies something certain beside what is drawn; the last opens by the clock. */
const [CHOICE_BOX, PROMOTION_BOX, SLOW_BOX] = [321, 333, 311];
const [WAYSIDE_BOSSES, OPEN_TOWER, TILE, PAPER] = [[1, 4], 4, 2590, 208];
/** The activity whose draws climb a tower, round by round. */
const TOWER = 3608;
/** Treasures of the expedition, for coins and for won fights. */
const MORE_OF_ALL = [16, 18];
/** Of the monsters, in ten-thousandths: nobody loses to them. */
const FAINT = 100;

/**
 * One row of the table. The test calls `look` and then `act`, twice over on the same running game,
 * so both must also work on the state that the first round has left.
 */
interface Deed {
  name: string;
  options?: StartOptions;
  /** Of the cells one comes, by chance. */
  isDrawn?: boolean;
  /** Opens what tells of the reward, and gives its cells. */
  look(game: RunningGame): Promise<Pick<UIList<VQItem>, "cells">>;
  /**
   * Must not resolve before the reward has reached the player, for the stock is compared right
   * after it.
   */
  act(game: RunningGame): Promise<unknown>;
}

/** Equipment and collectibles lie in the bag piece by piece. */
function heldBy({ data }: Player, key: ItemKey): number {
  const { equipArr, depEquArr, collectionArr } = data.bagData;
  const pieces = [...equipArr, ...depEquArr, ...collectionArr];
  // Both ways of holding are added, so a caller need not know whether a key is counted as a number
  // or lies there as pieces.
  return stockOf(data, key) + pieces.filter(({ cfgId }) => cfgId === key).length;
}

/**
 * The cast lets the panel manager take a view of any type; `opened` gets the uncast `view`, so the
 * caller still has typed access to its `ui`.
 */
async function show<V extends FUIBase>(view: UIInfo<V>, args: unknown): Promise<V> {
  FGUIManager.ins.createOrOpenPanel2(view as UIInfo<FUIBase>, { args });
  return opened(view);
}

/** What the button begins is fought by the server alone: nobody needs to watch it. */
async function fightBy(button: UIObject): Promise<void> {
  // Answering `false` in place of the real `begin` keeps the client from playing the fight, while
  // the spy records what it was asked to play.
  const asked = vi.spyOn(VQServerCombatMgr2.ins, "begin").mockReturnValue(false);
  tap(button);
  // The call need not come at once with the tap, so it is waited for. The spy may be taken away
  // only afterwards, or the real fight would begin.
  const fight = await until(() => asked.mock.calls.at(0)?.[0]);
  asked.mockRestore();
  const end = () => FightLine.ins.end(fight.type, fight.cfgID, FightEndCode.Normal, () => {});
  // The end is handed over as the callback of the opening step, so that the server hears of the
  // opening first. Bracket access is TypeScript's way to a member that is not public.
  fight["ask"](FightStep.Open, [], end);
  await play(1000);
}

/** Something of the guild's map, which a team takes alone. */
function target(name: string, type: unionSLGType, cfgid: number, spots: number): Deed {
  // Shared by both methods: `look` stores the event it has just added, `act` sends the team to it.
  // Each round adds a new event, so the second never meets the one already beaten.
  let guid = "";
  return {
    name,
    options: { inGuild: true, settings: { idleResidents: true } },
    async look({ player }) {
      const event = addEvent(guildOf(player)!, { type, cfgid, spots })!;
      guid = event.guid;
      // Gives the client time to hear of the new event, whose data is read from its own manager
      // just below.
      await play();
      const cell = { point: event.point, type: FakeSLGGridTypeEm.Event, key: guid };
      const told = VQGuildSLGDataMgr.ins.getUnionSLGEventData(guid);
      const tip = await show(UINameConst.VQGuildWorldTip2, [gridDataOf(event.point), cell, told]);
      return tip.ui.m_list_reward;
    },
    async act({ server, player }) {
      await ask(eCmdType.unionSLGDispatch, [], [guid]);
      // The march and the fight take the server's time, not frames: after 900 seconds the report
      // is expected to be there.
      await moveClock(server, 900);
      // Goes through a copy, since fetching a reward may change the list of reports while the loop
      // runs.
      for (const report of [...explorerOf(player).reports])
        await ask(eCmdType.slgFightInfoReward, [FETCH], [report.guid]);
      await play();
    },
  };
}

/** Who has no line sees no fight: none has to be played. */
async function offLine(network: RunningGame["network"], goOn: () => void): Promise<void> {
  // The line is marked as down before it is cut, so that the client cannot connect again while
  // `goOn` runs. `goOn` is not awaited: all it does must be done when it returns, or it would run
  // on with the line restored.
  network.isUp = false;
  network.cut();
  goOn();
  network.isUp = true;
  // What happened meanwhile reaches the client only after it has connected again; the two seconds
  // that follow leave room for that.
  await until(() => !GameSocketManager.ins.isReconnecting);
  await play(2000);
}

/** A room's hall. */
function run(name: string, kind: eTeambattleType, landIn: (game: RunningGame) => number): Deed {
  // `landIn` is a function because the current lord and the guild's land can be asked for only
  // once a server is running, while the table is built before.
  return {
    name,
    options: { cLv: 12, shipGrade: 40, inGuild: true },
    async look(game) {
      const { server, player } = game;
      // Each round founds its own team; this relies on `act` having left the room of the round
      // before.
      server.act(player, eCmdType.teamCreate, [kind, landIn(game), 1]);
      for (const mate of server.residents.slice(0, 2)) joinRoom(mate, requireRoom(player));
      await moveClock(server, 6);
      const { VQTeamHallView: usual, VQTeamMapBossHallView: lordHall } = UINameConst;
      // The lord's fight has a hall of its own, but both halls list their rewards in
      // `m_list_kill`.
      const hall = kind === elementLord ? await opened(lordHall) : await opened(usual);
      return hall.ui.m_list_kill;
    },
    async act({ server, player, network }) {
      const room = requireRoom(player);
      // Everything inside is done straight on the server, one step after the other, with no client
      // to show or answer it.
      await offLine(network, () => {
        server.act(player, eCmdType.teamReady, [1], [room.GUID]);
        // At wave 1 a missing run is no reason to stop, since the clock has not moved yet after
        // the player was ready. From wave 2 on, `null` means that the run is over: if it ends with
        // wave 3, the check before wave 4 leaves the loop. Eight waves are the limit.
        for (let wave = 1; wave < 9 && !(room.run === null && wave > 1); wave++) {
          server.moveClock(10);
          server.act(player, eCmdType.teamWaveSeen, [wave]);
        }
        server.act(player, eCmdType.teamFanpai, [1, 0], [room.GUID]);
        // Without leaving, the player would still be in this room when the second round founds a
        // team.
        server.act(player, eCmdType.teamLeave, [], [room.GUID]);
      });
    },
  };
}

/** Until what it brings is there. */
async function press(button: UIObject): Promise<void> {
  tap(button);
  await play(1000);
}

/**
 * The box's controller holds the goal's state as its page index, hence the cast.
 */
const isDue = ({ m_c1 }: PointBox) => (m_c1.selectedIndex as GoalState) === GoalState.CanReceive;

/** No window tells of it. */
async function give(player: Player, key: ItemKey, count: number): Promise<void> {
  // The result of `grant` is sent on, so that the client knows of the goods before a window is
  // opened that depends on them.
  player.send(grant(player, [[key, count]], enumInvZ7Z8Str.floatingText));
  await play();
}

/** One of a box in the bag. */
async function ownBox({ player }: RunningGame, id: number) {
  // A new box comes with each call, so the second round has one to open too.
  await give(player, id, 1);
  FGUITipsManager.ins.showVQTips(id, { isSelf: true });
  return (await opened(UINameConst.VQTipsNormalView)).ui;
}

/**
 * Uses the window that `ownBox` has left open; it does not open one itself.
 */
const useBox = async () => press((await opened(UINameConst.VQTipsNormalView)).ui.m_btn_use);

/** One of those along the bar of a page. */
function pointBox(name: string, view: UIInfo<ActivityPage>, points: ItemKey): Deed {
  return {
    name,
    async look({ player }) {
      // Points are added in each round, as the box that the first round has emptied is no longer
      // due and another must become so.
      await give(player, points, 20);
      const { cells } = (await show(view, undefined)).ui.m_list_reward;
      // Only boxes that can be claimed now are told of. The button is the whole box, the reward
      // the item inside it.
      return { cells: cells.filter(isDue).map(({ m_item }) => m_item) };
    },
    async act() {
      // Searches again with the same test as `look`, so that the box pressed is the one whose item
      // was told.
      await press((await opened(view)).ui.m_list_reward.cells.find(isDue)!);
    },
  };
}

/**
 * Each row gets a game of its own in the test below, so its options concern that row alone.
 * Between `look` and `act` the window mostly stays open, and `act` finds it again with `opened`.
 */
const deeds: Deed[] = [
  {
    // Once beaten, it is swept from the page of the next one.
    name: "a daily level",
    options: { cLv: 11, shipGrade: 60 },
    async look() {
      const { ui } = await show(UINameConst.VQDailyLevelChallengeView, [1]);
      // Whether the sweep button can be tapped decides which list is the promise: the one for
      // sweeping or the one for the fight. `act` asks the same question, and the two must agree.
      return canTap(ui.m_sweepBtn) ? ui.m_list_sweep : ui.m_list_reward;
    },
    async act() {
      const { m_challengeBtn, m_sweepBtn } = (await opened(UINameConst.VQDailyLevelChallengeView))
        .ui;
      if (!canTap(m_sweepBtn)) return fightBy(m_challengeBtn);
      tap(m_sweepBtn);
      // A sweep has no fight to be ended, so a short wait is enough.
      return play();
    },
  },
  {
    name: "a chapter's boss",
    options: { cLv: 12 },
    look: async () =>
      (await show(UINameConst.VQExploreTriggeredBossLeaderView, [3])).ui.m_list_reward,
    act: async () =>
      fightBy((await opened(UINameConst.VQExploreTriggeredBossLeaderView)).ui.m_btn_start),
  },
  {
    name: "each fight of a crack's event",
    options: {
      cLv: 12,
      prepare: (player) => void (cavesOf(player)[TWO_FIGHTS.mapId].event[TWO_FIGHTS.id] = [0, 0]),
    },
    async look() {
      await ask(eCmdType.getWaNew);
      const event = VQDifengEventTbl.getCfg(TWO_FIGHTS.id);
      return (await show(UINameConst.VQDiFengFightView, event)).ui.m_rewards;
    },
    act: async () => fightBy((await opened(UINameConst.VQDiFengFightView)).ui.m_btn_fight),
  },
  {
    name: "who bars the way",
    options: {
      prepare({ data, server }) {
        // The hints need an end in the future, counted from the server's clock; a day outlasts
        // both rounds.
        const eT = server.now + SECONDS_PER_DAY;
        data.z7z8Data.boomData.hintArr = WAYSIDE_BOSSES.map((cfgId) =>
          BoomHintData.with({ guid: `met${cfgId}`, cfgId, eT }),
        );
      },
    },
    async look({ player }) {
      // Takes whoever is first in the list. There are two bosses for two rounds: the one beaten
      // has to leave the list before the next look.
      const [{ guid }] = player.data.z7z8Data.boomData.hintArr;
      return (await show(UINameConst.VQFastBoomEventHintView, guid)).ui.m_list_reward;
    },
    act: async () => fightBy((await opened(UINameConst.VQFastBoomEventHintView)).ui.m_btn_fight),
  },
  {
    name: "a rival on the expedition's board",
    options: { cLv: 11, shipGrade: 40 },
    async look({ player }) {
      const board = boardFor(player);
      board.held = MORE_OF_ALL;
      // The rivals must be there before the loop below can weaken them. Shifting by 4 divides by
      // 16, so a power of 16000 becomes 1000.
      meetRivals(player);
      // Nobody loses to them.
      for (const rival of board.rivals) rival.combatPower >>= 4;
      // The board was changed on the server only. Unless it is sent, the window would show the
      // client its former state.
      sendBoard(player);
      await play();
      return (await show(UINameConst.ExpeditionFightView, undefined)).ui.m_rival2.m_rewards;
    },
    act: async () =>
      fightBy((await opened(UINameConst.ExpeditionFightView)).ui.m_rival2.m_btn_fight),
  },
  {
    name: "a floor of a silent tower",
    options: { shipGrade: 90 },
    look: async () => (await show(UINameConst.VQMuteTowerEnterView, OPEN_TOWER)).ui.m_rewards,
    async act() {
      tap((await opened(UINameConst.VQMuteTowerEnterView)).ui.m_btn_bind);
      // This deed does not go through `fightBy`: the settlement opens by itself and is closed here
      // as the player would do it.
      (await opened(UINameConst.VQFightSettlementView)).onClosePanel();
      await play(1000);
    },
  },
  {
    // Whoever is at home is met before the next.
    name: "a ruined treasure",
    options: { cLv: 11, stock: { [TILE]: 30 } },
    look: async () =>
      (await show(UINameConst.VQRelicsTreasureView, undefined)).ui.m_list.cells[0].m_rewards,
    async act() {
      const { m_btn } = (await opened(UINameConst.VQRelicsTreasureView)).ui.m_list.cells[0];
      // The button's title tells the two cases apart: with "会一会" somebody is there to be fought,
      // otherwise the tap itself brings the treasure.
      return m_btn.title === "会一会" ? fightBy(m_btn) : press(m_btn);
    },
  },
  {
    name: "a poster",
    options: { stock: { [PAPER]: 9 } },
    async look({ player }) {
      const [land] = player.data.monsterRewardData.mapInfos;
      // Ordinary posters only, without bosses. The list is made anew in each round, so a poster
      // that is done gives way to the next one.
      const [next] = openBounties(land).filter(({ ifBoss }) => !ifBoss);
      return (await show(UINameConst.VQDailyWantedTipsView, next.id)).ui.m_rewards;
    },
    async act({ player }) {
      const [{ geoId }] = player.data.monsterRewardData.mapInfos;
      // The fight is begun from the page of the land, not from the poster's own window that `look`
      // has opened.
      await press((await show(UINameConst.VQDailyWantedView, geoId)).ui.m_btn_fight);
    },
  },
  target("a stray on the guild's map", unionSLGType.monster, 1, 2),
  target("a great one", unionSLGType.jijie, 22, 3),
  target("a golden pig", unionSLGType.monster, 61, 8),
  run("the map's boss", elementLord, ({ server }) => currentLord(server)!.id),
  run("a land's gate", mainLevel, () => 1),
  run("the forbidden land", forbiddenLandBoss, ({ player }) => landOf(guildOf(player)!).boss),
  {
    name: "a land's box",
    // Land 1 gets status 0, which is open, and the others 1. Both the server's data and the
    // client's are set, because nothing is sent here. As this is done in each round, the box is
    // full again for the second.
    async look({ player }) {
      // One tap takes all that are open: the others are empty already.
      for (const { z7z8Data } of [player.data, DC.selfVo])
        for (const { mainLandId } of VQExploreChapterBoxTbl.rows)
          z7z8Data.exBox[mainLandId] = Object.assign(new ExploreChapterBox(), {
            status: Number(mainLandId > 1),
          });
      return (await show(UINameConst.VQExploreChapterBoxView, [])).ui.m_list.cells[0].m_rewards;
    },
    async act() {
      const { cells } = (await opened(UINameConst.VQExploreChapterBoxView)).ui.m_list;
      await press(cells[0].m_claim);
    },
  },
  {
    // He can carry no more: until the tap it stays the same.
    name: "what the dog has brought home",
    async look({ server }) {
      // The gain of a whole day is awaited in each round, so there is something to fetch the
      // second time too.
      await moveClock(server, SECONDS_PER_DAY);
      return (await show(UINameConst.VQIdleRewardView, undefined)).ui.m_itemList;
    },
    act: async () => press((await opened(UINameConst.VQIdleRewardView)).ui.m_receiveBtn),
  },
  {
    name: "what surely lies in a box",
    // The box's window has two lists: `m_contents` for what is certain, and `m_finds`, used by the
    // next row, for what is drawn.
    look: async (game) => (await ownBox(game, PROMOTION_BOX)).m_contents.m_list,
    act: useBox,
  },
  {
    name: "what may lie in a box",
    isDrawn: true,
    look: async (game) => (await ownBox(game, PROMOTION_BOX)).m_finds.m_list,
    act: useBox,
  },
  {
    name: "a slow box",
    options: { cLv: 13, chapter: 22 },
    isDrawn: true,
    look: async (game) => (await ownBox(game, SLOW_BOX)).m_finds.m_list,
    async act({ server }) {
      // Using this box does not open it but leads to the partners' screen. There it is picked from
      // the bag, lies in a slot for its time, and is opened by the slot's button.
      tap((await opened(UINameConst.VQTipsNormalView)).ui.m_btn_use);
      await opened(UINameConst.PartnerMainView);
      const { ui } = PartnerMainCtrl.ins.pageAt(PartnerPage.Bag) as PartnerBagView;
      tap(ui.m_list.cells.find(({ cfgId }) => cfgId === SLOW_BOX)!);
      await play();
      // The table's `opentime` is passed on as seconds of the server's clock. Before that the
      // slot's button would not yet give the contents.
      await moveClock(server, VQTimeBoxTbl.getCfg(SLOW_BOX)!.opentime);
      await press(ui.m_slot0.m_btn);
    },
  },
  {
    name: "what is chosen from a box",
    async look(game) {
      const [option] = (await ownBox(game, CHOICE_BOX)).m_optionList.cells;
      // The choice is made while looking, since `act` only presses the button for use. The cell
      // told must therefore be that of the chosen option.
      tap(option.m_more);
      return { cells: [option.m_item] };
    },
    act: useBox,
  },
  pointBox("a box for the day's points", UINameConst.VQDailyTaskView, "STORYEXP"),
  pointBox("a box for the week's points", UINameConst.VQWeeklyQuestsView, "WEEKEXP"),
  {
    // The next land's, once this one's is empty.
    name: "the chest of a crack",
    options: { cLv: 14, chapter: 22, prepare: (player) => void (cavesOf(player)[1].digs = 120) },
    async look() {
      // Asked in each round: `sendFinish`, read below, must already tell of the chest that was
      // emptied in the first.
      await ask(eCmdType.getWaNew);
      const { waDatas } = VQDifengCtr.ins;
      VQBigWorldMapMgr.ins.curSelectMapId = waDatas![1].sendFinish ? 2 : 1;
      return (await show(UINameConst.VQDiFengChestView, undefined)).ui.m_rewards;
    },
    act: async () => press((await opened(UINameConst.VQDiFengChestView)).ui.m_claim),
  },
  {
    name: "the great chest of a tomb walked for two torches",
    options: { cLv: 12, stock: { 210: 4 } },
    async look({ player }) {
      // Each round enters the tomb again, and the state written below belongs to the run that this
      // begins.
      await ask(eCmdType.enterTomb, [1, 2]);
      const { tombData: run } = tombOf(player);
      // Instead of walking through the tomb, the run's progress is written straight into the
      // server's state, so that the event which `act` asks for can be reached at once.
      run.keyEventCount = 3;
      run.event[24] = { type: TombCell.Nothing, x: 4, y: 5, status: 1, temp: 1 };
      // Brings the written state to the client; the window opened next would otherwise show the
      // run as it was on entering.
      await ask(eCmdType.getTombData);
      const layer = VQAncientTombExplorationTbl.getCfg(1);
      const { cells } = (await show(UINameConst.VQAncientTombRewardView, layer)).ui.m_list;
      // Of the rows, that whose state is 1 holds the promise. If none is in that state, the test
      // stops here with an error.
      return cells.find(({ m_state }) => m_state.selectedIndex === 1)!.m_rewards;
    },
    act: () => ask(eCmdType.tombEvent, [25]),
  },
  {
    name: "a boss of the tower who was beaten once",
    options: { cLv: 12, prepare: (player) => void towerBossesOf(player).beaten.push(1) },
    async look() {
      const { m_list } = (await show(UINameConst.VQBossTowerView, undefined)).ui;
      // The wanted row is the last one. The list is scrolled to its end before the cell is read,
      // and `act` relies on the same place when it takes `at(-1)`.
      m_list.scrollPane.scrollBottom();
      return m_list.cells.at(-1)!.m_rewards;
    },
    act: async () =>
      press((await opened(UINameConst.VQBossTowerView)).ui.m_list.cells.at(-1)!.m_btn_sweep),
  },
  {
    name: "a kind word for the mirage",
    options: { inGuild: true },
    isDrawn: true,
    look: async () =>
      (await show(UINameConst.VQGuildMirageMsgView, [MirageMsg.Blessing])).ui.m_rewards,
    act: async () => press((await opened(UINameConst.VQGuildMirageMsgView)).ui.m_btn_send),
  },
  {
    name: "the boss of a chapter for teams",
    options: { cLv: 12, shipGrade: 40 },
    look: async () => (await show(UINameConst.VQTeamChapterMainView, undefined)).ui.m_rewards,
    async act({ server, player, network }) {
      const { teamInstance } = eTeamtype;
      // The level is read from the window, so the fight is for the very chapter whose rewards were
      // told.
      const { id } = (await opened(UINameConst.VQTeamChapterMainView)).getCurConfig();
      await ask(eCmdType.teamBossInvite, [teamInstance]);
      // The invited mates are known to the client's manager after the answer. They are read before
      // the line is cut, as the callback below cannot wait for anything.
      const { teamates } = VQTeamChapterMgr.ins;
      const names = [player, ...teamates].map(({ username }) => username);
      await offLine(network, () => {
        // The server must hear of the beginning before the end, and both name the same chapter.
        server.act(player, eCmdType.teamChapterFight, [id], [toJson(names)]);
        server.act(player, eCmdType.teamFightEnd, [teamInstance, id, FightEndCode.Normal]);
      });
    },
  },
  {
    name: "a round of draws",
    options: { serverDay: 29 },
    async look({ player }) {
      // The count of draws is set on the server instead of drawing, and set again in the second
      // round.
      runningOf(player)
        .find(({ row }) => row.id === TOWER)!
        .setAll({ allCount: 5 });
      // The client hears of it with the next answer.
      await ask(eCmdType.getWaNew);
      VQActivityManager.ins.openPage(VQActivityManager.ins.getNodeByCfgId(TOWER)!);
      const { cells } = (await opened(UINameConst.VQActivityLotteryPage)).ui.m_list;
      // The red mark shows a cell that can be claimed. `act` searches by the same mark, so it
      // presses the cell whose items were told.
      const { m_item, m_second } = cells.find((cell) => cell.m_red.visible)!;
      // A cell may hold one or two prizes; a hidden second one is no promise and is left out.
      return { cells: m_second.visible ? [m_item, m_second] : [m_item] };
    },
    async act() {
      const { cells } = (await opened(UINameConst.VQActivityLotteryPage)).ui.m_list;
      await press(cells.find((cell) => cell.m_red.visible)!);
    },
  },
];

// Compares what the cells promise with the growth of the player's stock on the server. The second
// round runs on the same game, where a reward for a first time only must no longer be promised.
test.each(deeds)("$name brings what was told, the first time and the second", async (deed) => {
  // The first start of a process loads the tables.
  const game = await startGame(deed.options);
  // The table's rows are shared by all tests in this process, so the former values are kept to be
  // put back.
  const groups = VQMonsterGroupTbl.rows.map((row) => ({ row, attAdj: row.attAdj }));
  for (const { row } of groups) row.attAdj = FAINT;
  // Registered before the rounds begin, so the rows are restored even when a check fails.
  onTestFinished(() => groups.forEach(({ row, attAdj }) => (row.attAdj = attAdj)));
  for (const time of ["first", "second"]) {
    const { cells } = await deed.look(game);
    // With no cells, the lists compared at the end would both be empty and agree.
    expect(cells, time).not.toEqual([]);
    // A label says that it comes by luck, or how much at most; a tick that it has come already.
    const told = cells
      .filter(({ levelText }) => levelText === "")
      .map(({ cfgId: key, m_count, m_state }) => ({
        key,
        count: m_state.selectedPage === "claimed" ? "0" : m_count.text || "1",
      }));
    // Counted after `look`, which may itself grant boxes or points, and before `act`, so that only
    // the deed's own effect is measured.
    const had = told.map(({ key }) => heldBy(game.player, key));
    await deed.act(game);
    // The growth is written as the game writes numbers, because the cells give their amounts as
    // text, shortened where they are large.
    const gained = told.map(({ key }, at) =>
      StringUtils.convertNum(heldBy(game.player, key) - had[at]),
    );
    // The first cell of which something came. With gains of "0", "3", "0" this is 1. If nothing
    // came, `findIndex` gives -1 and the maximum makes it 0, so the first cell is still due and
    // the check fails as it should.
    const drawn = Math.max(
      0,
      gained.findIndex((count) => count !== "0"),
    );
    // For a draw, only the cell that came is held to its amount: told "2", "3", "5" with the
    // second drawn, "0", "3", "0" is due. Otherwise every cell must bring what it says.
    const due = told.map(({ count }, at) => (deed.isDrawn && at !== drawn ? "0" : count));
    expect(gained, time).toEqual(due);
    // The next round has to open its windows anew, or `opened` could find one that still shows the
    // first round.
    FGUIManager.ins.closeAllPanel();
    await play(600);
  }
});

/** The screens that tell what comes with the next draw at the latest. */
test.each([
  {
    ...{ pool: DrawPool.Pet, ticket: 201 },
    open: () => E.ins.event(EventName.OPEN_OR_CLOSE_GACHA_VIEW, [true, GachaPage.Pet]),
  },
  {
    ...{ pool: DrawPool.Treasure, ticket: 202 },
    open: () => FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGachaAntiqueView),
  },
])("with a full count pool $pool gives what was promised", async ({ pool, ticket, open }) => {
  // Ties the pool to its row in the table; the lottery and the rules of its guarantee are both
  // found through it.
  const row = VQGachaGeneralTbl.getCfg(pool)!;
  await startGame({
    cLv: 13,
    chapter: 44,
    stock: { [ticket]: 10 },
    prepare(player) {
      const lottery = lotteryOf(player, row);
      lottery.freeCount = 0;
      // Each rule is left one draw short of its guarantee: where `xb_num` is 10, the count becomes
      // 9, and the single draw below must fulfil it.
      for (const rule of VQGachaSpecialTbl.getArrByType(row.type))
        setDrawsTowards(lottery, rule, rule.xb_num - 1);
    },
  });
  open();
  // Waits for the sentence that one more draw surely brings something; its wording carries both
  // the grade and the amount.
  const words = await until(() => textsOnScreen().find((text) => text.includes("再抽1次，必得")));
  // Takes the character before "品" as the grade and, where fragments are promised, the number
  // after "×". So "奇品碎片×20" gives "奇" and "20", while "奇品" alone leaves the count at its default
  // "1".
  const [, grade, count = "1"] = /(.)品(?:碎片×(\d+))?/.exec(words)!;
  tapText("抽1次");
  const { cells } = (await opened(UINameConst.VQGachaRewardView)).ui.m_list_reward;
  // One draw is made, so the promised prize has to be the first cell.
  const { cfgId, m_count } = cells[0].m_item;
  // The grades stand in rising order, and a place in the string is a quality in hundreds: "奇" is
  // at index 4, which makes 5 and asks for a quality of 500. An unknown character would give 0.
  expect([prizeQuality(cfgId) / 100, m_count.text || "1"]).toEqual([
    "凡良精珍奇绝神".indexOf(grade) + 1,
    count,
  ]);
});
