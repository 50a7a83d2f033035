/** What a screen promises for a deed is what the deed brings, also when it is done again on the same day. */
import { expect, onTestFinished, test, vi } from "vitest";
import { stockOf } from "../client/message/applyInventory";
import { eCmdType } from "../client/message/commands";
import {
  eTeambattleType,
  FakeSLGGridTypeEm,
  FightEndCode,
  FightStep,
  GuildFightInfoActionCode,
  unionSLGType,
} from "../client/message/enums";
import { GameSocketManager } from "../client/loginmodule/manager/GameSocketManager";
import { FGUIManager, type FUIBase, type UIInfo, UINameConst } from "../client/src/manager/FGUI";
import { FightLine } from "../client/src/module/combat/manager/FightLine";
import { VQServerCombatMgr2 } from "../client/src/module/combat/manager/server-combat-2";
import type { VQItem } from "../client/src/module/item/VQItem";
import { VQGuildSLGDataMgr } from "../client/src/module/VQGuildWorld/mgr/VQGuildSLGDataMgr";
import { gridDataOf } from "../client/src/module/VQGuildWorld/rules/grid";
import { VQDifengEventTbl, VQMonsterGroupTbl } from "../client/src/tbl";
import { StringUtils } from "../client/src/utils/StringUtils";
import { canTap, tap, type UIList, type UIObject } from "../engine";
import { landOf } from "../server/features/forbiddenLand";
import { addEvent } from "../server/features/guildWorld";
import { explorerOf } from "../server/features/guildWorld/state";
import { joinRoom, requireRoom } from "../server/features/team/rooms";
import { currentLord } from "../server/features/team/lords";
import { cavesOf } from "../server/features/sideModes/earthCracks";
import { guildOf } from "../server/guilds";
import { play, until } from "./bench";
import { ask } from "./commands";
import { moveClock } from "./server";
import { type RunningGame, startGame, type StartOptions } from "./startGame";
import { opened } from "./walking";

const { ReadAndGetReward: FETCH } = GuildFightInfoActionCode;
const { elementLord, forbiddenLandBoss, mainLevel } = eTeambattleType;

/** Of the cracks. */
const TWO_FIGHTS = { mapId: 1, id: 10 };
/** Of the monsters, in ten-thousandths: nobody loses to them. */
const FAINT = 100;

interface Deed {
  name: string;
  options?: StartOptions;
  /** Opens what tells of the reward, and gives its cells. */
  look(game: RunningGame): Promise<UIList<VQItem>>;
  act(game: RunningGame): Promise<unknown>;
}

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
    const had = told.map(({ key }) => stockOf(game.player.data, key));
    await deed.act(game);
    const gained = told.map(({ key }, at) =>
      StringUtils.convertNum(stockOf(game.player.data, key) - had[at]),
    );
    expect(gained, time).toEqual(told.map(({ count }) => count));
  }
});
