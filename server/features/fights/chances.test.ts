/*
 * Checks in four modes of play that a fight under way holds on to its chance for the day. `modes`
 * sets up a fresh server and player and wraps the requests of each mode in the same few functions,
 * so that one test can put them all through the same steps.
 */
import { expect, test } from "vitest";
import { eCmdType } from "../../../client/message/commands";
import {
  BossFightAction,
  eTeamtype,
  FightEndCode,
  ReportedFight,
  WorldBossPurchase,
} from "../../../client/message/enums";
import { NewFightEndC2GS } from "../../../client/message/game/FightMsg";
import { MonsterRewardQuickFightC2GS } from "../../../client/message/game/MonsterRewardMsg";
import { DailyLevelQuickFightC2GS } from "../../../client/message/game/PlayModeMsg";
import { BossTowerFight } from "../../../client/message/game/TaskMsg";
import { ladderOf } from "../../../client/src/module/VQDailyLevel/rules";
import {
  VQBossTowerSettingTbl,
  VQBossTowerTbl,
  VQDailyLevelSettingTbl,
  VQWorldBossTbl,
} from "../../../client/src/tbl";
import { freshStart } from "../../../testing/bench";
import { setUpPlayer } from "../development";

/** Each challenge to a wanted one takes one. */
const PAPER = 208;

/** Each request is true when it was carried out. */
interface Mode {
  open(): boolean;
  end(): boolean;
  sweep(): boolean;
  most: number;
}

function modes(): Record<string, Mode> {
  const { server } = freshStart();
  const player = setUpPlayer(server, {
    ...{ account: "阿满", sample: "seasoned", cLv: 20, chapter: 40 },
    stock: { [PAPER]: 2 },
  });
  const fight = (kind: eTeamtype, row: number) => ({
    // `act` gives something truthy when a request is refused, hence the negation.
    open: () => !server.act(player, eCmdType.teamFight, [kind, row, 0, 0], []),
    end: () => !server.act(player, eCmdType.teamFightEnd, [kind, row, FightEndCode.Skip], []),
  });

  const [level] = ladderOf(1);
  const levels = ladderOf(1).map(({ id }) => fight(eTeamtype.dailyLevel, id));
  const posters = [1, 2, 3].map((id) => fight(eTeamtype.monsterReward, id));
  const [boss] = VQBossTowerTbl.rows;
  let wins = 0;
  const towerBoss = (type: BossFightAction) =>
    !server.act(player, BossTowerFight.with({ type, cfgId: boss.id, count: wins }));
  const worldBoss = VQWorldBossTbl.getCfg()!;
  return {
    "daily levels": {
      open: () => levels[0].open(),
      // Ending a fight also drops its level from the list, so the next `open` goes on to the level
      // after it.
      end: () => levels.shift()!.end(),
      sweep: () =>
        !server.act(player, DailyLevelQuickFightC2GS.with({ type: level.type, cfgId: level.id })),
      most: VQDailyLevelSettingTbl.getMaxCount(VQDailyLevelSettingTbl.getCfg(level.type)),
    },
    bounties: {
      open: () => posters[0].open(),
      end: () => posters.shift()!.end(),
      // Sweeps use poster 3, while the two fights that succeed use posters 1 and 2. The limit of 2
      // is the stock of papers.
      sweep: () => !server.act(player, MonsterRewardQuickFightC2GS.with({ cfgId: 3 })),
      most: 2,
    },
    "boss tower": {
      open: () => towerBoss(BossFightAction.Fight),
      // The comparison is always true. It is there to count the win, and `&&` keeps a refused
      // request from being counted.
      end: () =>
        !server.act(player, NewFightEndC2GS.with({ isWin: true, fight: ReportedFight.Boss })) &&
        wins++ >= 0,
      sweep: () => towerBoss(BossFightAction.Sweep) && wins++ >= 0,
      most: VQBossTowerSettingTbl.freeMax,
    },
    "world boss": {
      ...fight(eTeamtype.worldBoss, worldBoss.id),
      // `open` and `end` come from the spread; only the sweep is particular to this mode.
      sweep: () =>
        !server.act(player, eCmdType.worldBossBuy, [WorldBossPurchase.QuickFight, 1], []),
      most: worldBoss.freeTime,
    },
  };
}

test.each(["daily levels", "bounties", "boss tower", "world boss"])(
  "%s: the day's last chance cannot be swept away while it is fought for",
  (name) => {
    const { open, end, sweep, most } = modes()[name];
    // One fight is finished and a second left open, which accounts for two chances.
    expect([open(), end(), open()]).toEqual([true, true, true]);
    let swept = 0;
    while (sweep()) swept++;
    // With 5 chances, one is spent and one held by the open fight, so 3 sweeps succeed. The open
    // fight must still end properly after them.
    expect([end(), swept]).toEqual([true, most - 2]);
    // Now that nothing is left, both ways of using a chance have to be refused.
    expect([open(), sweep()]).toEqual([false, false]);
  },
);
