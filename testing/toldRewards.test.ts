/** What a screen promises for a deed is what the deed brings, also when it is done again on the same day. */
import { expect, onTestFinished, test, vi } from "vitest";
import { stockOf } from "../client/message/applyInventory";
import { eCmdType } from "../client/message/commands";
import {
  enumInvZ7Z8Str,
  eTeambattleType,
  FakeSLGGridTypeEm,
  FightEndCode,
  FightStep,
  GuildFightInfoActionCode,
  unionSLGType,
} from "../client/message/enums";
import type { PointBox } from "../client/res/ui/VQTask";
import { GameSocketManager } from "../client/loginmodule/manager/GameSocketManager";
import { FGUIManager, type FUIBase, type UIInfo, UINameConst } from "../client/src/manager/FGUI";
import { FightLine } from "../client/src/module/combat/manager/FightLine";
import { VQServerCombatMgr2 } from "../client/src/module/combat/manager/server-combat-2";
import type { VQItem } from "../client/src/module/item/VQItem";
import { FGUITipsManager } from "../client/src/module/Tips/FGUITipsManager";
import { VQActivityManager } from "../client/src/module/VQActivity/VQActivityManager";
import { VQGuildSLGDataMgr } from "../client/src/module/VQGuildWorld/mgr/VQGuildSLGDataMgr";
import { gridDataOf } from "../client/src/module/VQGuildWorld/rules/grid";
import { GoalState } from "../client/src/module/VQTask/rules";
import { type ItemKey, VQDifengEventTbl, VQMonsterGroupTbl } from "../client/src/tbl";
import { StringUtils } from "../client/src/utils/StringUtils";
import { canTap, tap, type UIList, type UIObject } from "../engine";
import { runningOf } from "../server/features/activities/Activity";
import { landOf } from "../server/features/forbiddenLand";
import { addEvent } from "../server/features/guildWorld";
import { explorerOf } from "../server/features/guildWorld/state";
import { joinRoom, requireRoom } from "../server/features/team/rooms";
import { currentLord } from "../server/features/team/lords";
import { cavesOf } from "../server/features/sideModes/earthCracks";
import { guildOf } from "../server/guilds";
import type { Player } from "../server/Player";
import { grant } from "../server/player";
import { play, until } from "./bench";
import { ask } from "./commands";
import { moveClock } from "./server";
import { type RunningGame, startGame, type StartOptions } from "./startGame";
import { opened } from "./walking";

const { ReadAndGetReward: FETCH } = GuildFightInfoActionCode;
const { elementLord, forbiddenLandBoss, mainLevel } = eTeambattleType;

/** Of the cracks. */
const TWO_FIGHTS = { mapId: 1, id: 10 };
const [WELCOME_BOX, CHOICE_BOX] = [332, 321];
/** The activity whose draws climb a tower, round by round. */
const TOWER = 3608;
/** Of the monsters, in ten-thousandths: nobody loses to them. */
const FAINT = 100;

interface Deed {
  name: string;
  options?: StartOptions;
  /** Opens what tells of the reward, and gives its cells. */
  look(game: RunningGame): Promise<Pick<UIList<VQItem>, "cells">>;
  act(game: RunningGame): Promise<unknown>;
}

/** Collectibles lie in the bag piece by piece. */
const heldBy = ({ data }: Player, key: ItemKey): number =>
  stockOf(data, key) + data.bagData.collectionArr.filter(({ cfgId }) => cfgId === key).length;

async function show<V extends FUIBase>(view: UIInfo<V>, args: unknown): Promise<V> {
  FGUIManager.ins.createOrOpenPanel2(view as UIInfo<FUIBase>, { args });
  return opened(view);
}

/** What the button begins is fought by the server alone: nobody needs to watch it. */
async function fightBy(button: UIObject): Promise<void> {
  const asked = vi.spyOn(VQServerCombatMgr2.ins, "begin").mockReturnValue(false);
  tap(button);
  const fight = await until(() => asked.mock.calls.at(0)?.[0]);
  asked.mockRestore();
  const end = () => FightLine.ins.end(fight.type, fight.cfgID, FightEndCode.Normal, () => {});
  fight["ask"](FightStep.Open, [], end);
  await play(1000);
}

/** Something of the guild's map, which a team takes alone. */
function target(name: string, type: unionSLGType, cfgid: number, spots: number): Deed {
  let guid = "";
  return {
    name,
    options: { inGuild: true, settings: { idleResidents: true } },
    async look({ player }) {
      const event = addEvent(guildOf(player)!, { type, cfgid, spots })!;
      guid = event.guid;
      await play();
      const cell = { point: event.point, type: FakeSLGGridTypeEm.Event, key: guid };
      const told = VQGuildSLGDataMgr.ins.getUnionSLGEventData(guid);
      const tip = await show(UINameConst.VQGuildWorldTip2, [gridDataOf(event.point), cell, told]);
      return tip.ui.m_list_reward;
    },
    async act({ server, player }) {
      await ask(eCmdType.unionSLGDispatch, [], [guid]);
      await moveClock(server, 900);
      for (const report of [...explorerOf(player).reports])
        await ask(eCmdType.slgFightInfoReward, [FETCH], [report.guid]);
      await play();
    },
  };
}

/** A room's hall. The player goes on where he has no line, so that no screen of the run has to be played. */
function run(name: string, kind: eTeambattleType, landIn: (game: RunningGame) => number): Deed {
  return {
    name,
    options: { cLv: 12, shipGrade: 40, inGuild: true },
    async look(game) {
      const { server, player } = game;
      server.act(player, eCmdType.teamCreate, [kind, landIn(game), 1]);
      for (const mate of server.residents.slice(0, 2)) joinRoom(mate, requireRoom(player));
      await moveClock(server, 6);
      const { VQTeamHallView: usual, VQTeamMapBossHallView: lordHall } = UINameConst;
      const hall = kind === elementLord ? await opened(lordHall) : await opened(usual);
      return hall.ui.m_list_kill;
    },
    async act({ server, player, network }) {
      const room = requireRoom(player);
      network.isUp = false;
      network.cut();
      server.act(player, eCmdType.teamReady, [1], [room.GUID]);
      for (let wave = 1; wave < 9 && !(room.run === null && wave > 1); wave++) {
        server.moveClock(10);
        server.act(player, eCmdType.teamWaveSeen, [wave]);
      }
      server.act(player, eCmdType.teamFanpai, [1, 0], [room.GUID]);
      server.act(player, eCmdType.teamLeave, [], [room.GUID]);
      network.isUp = true;
      await until(() => !GameSocketManager.ins.isReconnecting);
      await play(2000);
    },
  };
}

/** What it brings comes in a window, which is closed again. */
async function claimBy(button: UIObject): Promise<void> {
  tap(button);
  tap((await opened(UINameConst.VQGetRewardView)).ui.m_mask);
  await play(1000);
}

const isDue = ({ m_c1 }: PointBox) => (m_c1.selectedIndex as GoalState) === GoalState.CanReceive;

/** No window tells of it. */
async function give(player: Player, key: ItemKey, count: number): Promise<void> {
  player.send(grant(player, [[key, count]], enumInvZ7Z8Str.floatingText));
  await play();
}

/** One of a box in the bag. */
async function ownBox({ player }: RunningGame, id: number) {
  await give(player, id, 1);
  FGUITipsManager.ins.showVQTips(id, { isSelf: true });
  return (await opened(UINameConst.VQTipsNormalView)).ui;
}

const useBox = async () => claimBy((await opened(UINameConst.VQTipsNormalView)).ui.m_btn_use);

const deeds: Deed[] = [
  {
    // Once beaten, it is swept.
    name: "a daily level",
    options: { cLv: 11, shipGrade: 60 },
    async look() {
      const { ui } = await show(UINameConst.VQDailyLevelChallengeView, [1]);
      return canTap(ui.m_challengeBtn) ? ui.m_list_reward : ui.m_list_sweep;
    },
    async act() {
      const { m_challengeBtn, m_sweepBtn } = (await opened(UINameConst.VQDailyLevelChallengeView))
        .ui;
      if (canTap(m_challengeBtn)) return fightBy(m_challengeBtn);
      tap(m_sweepBtn);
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
  target("a stray on the guild's map", unionSLGType.monster, 1, 2),
  target("a great one", unionSLGType.jijie, 22, 3),
  target("a golden pig", unionSLGType.monster, 61, 8),
  run("the map's boss", elementLord, ({ server }) => currentLord(server)!.id),
  run("a land's gate", mainLevel, () => 1),
  run("the forbidden land", forbiddenLandBoss, ({ player }) => landOf(guildOf(player)!).boss),
  {
    // The next land's comes first once this one is empty.
    name: "a land's box",
    look: async () =>
      (await show(UINameConst.VQExploreChapterBoxView, [])).ui.m_list.cells[0].m_rewards,
    async act() {
      const { cells } = (await opened(UINameConst.VQExploreChapterBoxView)).ui.m_list;
      await claimBy(cells[0].m_claim);
    },
  },
  {
    name: "a box whose contents are certain",
    look: async (game) => (await ownBox(game, WELCOME_BOX)).m_contentList,
    act: useBox,
  },
  {
    name: "what is chosen from a box",
    async look(game) {
      const [option] = (await ownBox(game, CHOICE_BOX)).m_optionList.cells;
      tap(option.m_more);
      return { cells: [option.m_item] };
    },
    act: useBox,
  },
  {
    name: "a box for the day's points",
    async look({ player }) {
      await give(player, "STORYEXP", 20);
      const { cells } = (await show(UINameConst.VQDailyTaskView, [])).ui.m_list_reward;
      return { cells: cells.filter(isDue).map(({ m_item }) => m_item) };
    },
    async act() {
      const page = await opened(UINameConst.VQDailyTaskView);
      await claimBy(page.ui.m_list_reward.cells.find(isDue)!);
      page.close();
    },
  },
  {
    name: "a round of draws",
    options: { serverDay: 29 },
    async look({ player }) {
      runningOf(player)
        .find(({ row }) => row.id === TOWER)!
        .setAll({ allCount: 5 });
      // The client hears of it with the next answer.
      await ask(eCmdType.getWaNew);
      VQActivityManager.ins.openPage(VQActivityManager.ins.getNodeByCfgId(TOWER)!);
      const { cells } = (await opened(UINameConst.VQActivityLotteryPage)).ui.m_list;
      const { m_item, m_second } = cells.find((cell) => cell.m_red.visible)!;
      return { cells: m_second.visible ? [m_item, m_second] : [m_item] };
    },
    async act() {
      const { cells } = (await opened(UINameConst.VQActivityLotteryPage)).ui.m_list;
      await claimBy(cells.find((cell) => cell.m_red.visible)!);
    },
  },
];

test.each(deeds)("$name brings what was told, the first time and the second", async (deed) => {
  const groups = VQMonsterGroupTbl.rows.map((row) => ({ row, attAdj: row.attAdj }));
  for (const { row } of groups) row.attAdj = FAINT;
  onTestFinished(() => groups.forEach(({ row, attAdj }) => (row.attAdj = attAdj)));
  const game = await startGame(deed.options);
  for (const time of ["first", "second"]) {
    const { cells } = await deed.look(game);
    expect(cells, time).not.toEqual([]);
    // A label says that it comes by luck, or how much at most; a tick that it has come already.
    const told = cells
      .filter(({ levelText }) => levelText === "")
      .map(({ cfgId: key, m_count, m_state }) => ({
        key,
        count: m_state.selectedPage === "claimed" ? "0" : m_count.text || "1",
      }));
    const had = told.map(({ key }) => heldBy(game.player, key));
    await deed.act(game);
    const gained = told.map(({ key }, at) =>
      StringUtils.convertNum(heldBy(game.player, key) - had[at]),
    );
    expect(gained, time).toEqual(told.map(({ count }) => count));
  }
});
