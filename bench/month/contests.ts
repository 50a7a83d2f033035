/** The fights of a day: posters, wanted bosses, the arena, levels and towers. */
import { stockOf } from "../../client/message/applyInventory";
import { eCmdType, toJson } from "../../client/message/commands";
import {
  ArenaRewardKind,
  BossFightAction,
  enumTaskType,
  eTeamtype,
  FunctionOpenType,
  ReportedFight,
} from "../../client/message/enums";
import { ArenaRewardTakenC2GS, ArenaStartC2GS } from "../../client/message/game/ArenaMsg";
import { JoinNewSceneC2GS, NewFightEndC2GS } from "../../client/message/game/FightMsg";
import {
  MonsterRewardQuickFightC2GS,
  MonsterRewardTakenBossC2GS,
} from "../../client/message/game/MonsterRewardMsg";
import { DailyLevelQuickFightC2GS } from "../../client/message/game/PlayModeMsg";
import { StartShangJinBossFight } from "../../client/message/game/TaskMsg";
import type { cPetTower, DailyLevelRecord } from "../../client/message/vq/playModeData";
import { isUnlocked, wantedList } from "../../client/src/module/VQBossWanted/rules";
import {
  DailyLevelState,
  ladderOf,
  stateOfLevel,
} from "../../client/src/module/VQDailyLevel/rules";
import {
  canChallenge,
  canSkip,
  costOf,
  isBossHidden,
  isRewardDue,
  openBounties,
} from "../../client/src/module/VQDailyWanted/rules";
import {
  VQArenaTargetRewardTbl,
  type VQBossWantedTbl,
  VQDailyLevelSettingTbl,
  VQDailyLevelTbl,
  VQMainLevelTbl,
} from "../../client/src/tbl";
import { againstLevel, againstPlayer, computeFight } from "../../server/features/fights";
import { fight } from "./explore";
import type { Phone } from "./Phone";

const [BOUNTIES, MATCHES, LEVELS, MOST_STOREYS] = [2, 5, 4, 12];
/** The list of rivals can be changed by then. */
const MATCH_SECONDS = 90;

/** Two posters, and whoever comes out once his followers are gone. */
export function hunt(phone: Phone): void {
  const { data } = phone;
  let done = 0;
  for (const land of data.monsterRewardData.mapInfos) {
    // A common poster is passed over once BOUNTIES are done, counted over all lands together. The
    // boss is held back only while hidden, though a win over him raises the count as well.
    for (const row of openBounties(land)) {
      if (row.ifBoss ? isBossHidden(land) : done >= BOUNTIES) continue;
      if (!costOf(row).every(([key, amount]) => stockOf(data, key) >= amount)) continue;
      // Where skipping is allowed the quick fight saves the real one. Either way only a success
      // adds 1 to done, so a refused or lost fight doesn't use up one of the two.
      if (canSkip(row, data))
        done += Number(phone.send(MonsterRewardQuickFightC2GS.with({ cfgId: row.id })));
      else if (canChallenge(row, data))
        done += Number(fight(phone, eTeamtype.monsterReward, row.id));
    }
    if (isRewardDue(land)) phone.send(MonsterRewardTakenBossC2GS.with({ geoId: land.geoId }));
  }
}

/** One wanted boss: the best that he can beat. */
export function huntBoss(phone: Phone): void {
  const { data, player } = phone;
  if (!phone.has(FunctionOpenType.BossWanted)) return;
  // The count is read at the moment of sending, since an answer to the request before may have
  // brought a new one.
  const begin = (type: BossFightAction, cfgId: number) => {
    const count = phone.toldNumber(eCmdType.bossWantedData);
    return phone.send(StartShangJinBossFight.with({ type, cfgId, count }));
  };
  // A function and not a value: the list is parsed from the last answer on each call, so the sweep
  // below sees a win from just before.
  const beaten = () => phone.told<number[]>(eCmdType.bossWantedData) ?? [];
  const open = wantedList
    .rows()
    .filter((row) => isUnlocked(row, { today: 0, bought: 0, beaten: beaten() }, data));
  const next = open.find(({ id }) => !beaten().includes(id));
  if (next && begin(BossFightAction.Fight, next.id)) {
    // The phone works out the fight itself and reports the result, as the start request alone
    // doesn't settle it.
    const { isWin } = computeFight(
      againstLevel(player, (next as VQBossWantedTbl).mainLevelId),
      phone.now,
    );
    phone.send(NewFightEndC2GS.with({ isWin, fight: ReportedFight.Boss }));
  }
  // The last of the beaten list, which may be the boss just won. It is swept until the server
  // refuses; with an empty list nothing is swept.
  const best = beaten().at(-1);
  if (best) while (begin(BossFightAction.Sweep, best));
}

/** Gives the power of all who were offered, against his own. */
export function spar(phone: Phone): number[] {
  const { data, world } = phone;
  const offered: number[] = [];
  if (!phone.has(FunctionOpenType.Arena)) return offered;
  phone.send(new ArenaStartC2GS());
  for (let match = 0; match < MATCHES && data.arenaData.challengeTimes > 0; match++) {
    // Sorted as a copy, so the list in the record keeps its order. He picks the weakest.
    const [rival] = [...data.arenaData.fightUserList].sort((a, b) => a.combatPower - b.combatPower);
    // A rival of 120 against his own 100 is noted as 1.2. Everyone on the list is noted before
    // each match, so one who stays on it counts again.
    offered.push(...data.arenaData.fightUserList.map((one) => one.combatPower / data.combatPower));
    const request = { taskType: enumTaskType.type_arena, tar_username: rival.username };
    if (phone.send(JoinNewSceneC2GS.with(request))) {
      const other = world.server.findPlayer(rival.username)!;
      const { isWin } = computeFight(againstPlayer(phone.player, other), phone.now);
      phone.send(NewFightEndC2GS.with({ isWin }));
    }
    // This moves the clock of the whole world, and what falls due meanwhile happens. Without it
    // the new list asked for next could come too early.
    world.pass(MATCH_SECONDS);
    phone.send(ArenaStartC2GS.with({ isRefresh: true }));
  }
  // Stands after the matches, so that today's fights count towards the targets. Those already
  // taken are left out.
  for (const { id: rewardId, fight_val } of VQArenaTargetRewardTbl.getAllCfg())
    if (fight_val <= data.arenaData.dayFights && !data.arenaData.dayTargets.includes(rewardId))
      phone.send(ArenaRewardTakenC2GS.with({ rewardType: ArenaRewardKind.DailyTarget, rewardId }));
  return offered;
}

/** One daily level of each kind, the main levels and the towers. */
export function climb(phone: Phone): void {
  const { data } = phone;
  for (const { id: kind } of VQDailyLevelSettingTbl.getAllCfg()) {
    const record = phone.told<Record<string, DailyLevelRecord>>(eCmdType.dailyLevelData)?.[kind];
    // With nothing cleared the level is 0, so the next one sought is level 1.
    const beaten = VQDailyLevelTbl.getCfg(record?.cleared ?? 0)?.level ?? 0;
    const next = ladderOf(kind).find(({ level }) => level === beaten + 1);
    const isOpen =
      next &&
      next.power <= data.combatPower &&
      stateOfLevel(next, record, data.cLv) !== DailyLevelState.Locked;
    if (isOpen) fight(phone, eTeamtype.dailyLevel, next.id);
    // Read again after the fight, because a win may have raised what is cleared. That level is
    // then swept until a refusal.
    const cfgId = phone.told<Record<string, DailyLevelRecord>>(eCmdType.dailyLevelData)?.[kind]
      ?.cleared;
    if (cfgId) while (phone.send(DailyLevelQuickFightC2GS.with({ type: kind, cfgId })));
  }
  for (let wins = 0; wins < LEVELS; wins++) {
    // Read anew each round, as a win moves him on to another level. He stops before a level whose
    // grade or power is above his own, and after a fight that isn't won.
    const { mainLevelId } = data.playerData;
    const row = VQMainLevelTbl.getCfg(mainLevelId);
    if (!row || row.need_grade > data.shipGrade || row.needFight > data.combatPower) break;
    if (!fight(phone, eTeamtype.mainLevel, mainLevelId)) break;
  }
}

/** The pet tower, as far up as the lineup gets today. */
export function climbPetTower(phone: Phone): void {
  const tower = () => phone.told<cPetTower>(eCmdType.petTowerInfo);
  const ids = phone.data.deputyData.deputyPosArr.map(({ deputy }) => deputy.id);
  // The lineup is sent only while the tower has no start, so a climb under way keeps the one it
  // has.
  if (!tower()?.start) phone.ask(eCmdType.petTowerSet, [], [toJson(ids)]);
  for (let fights = 0; fights < MOST_STOREYS; fights++) {
    // Each call reads the last answer, so layer follows the wins. Open treasure choices are
    // settled before the next fight, each with option 1.
    const { layer = 0, selCards = {} } = tower() ?? {};
    for (const storey of Object.keys(selCards))
      phone.ask(eCmdType.petTowerTreasure, [Number(storey), 1]);
    if (!fight(phone, eTeamtype.petTower, layer, "", 1)) break;
  }
  const { layerMax = 0, rewardLayer = 0 } = tower() ?? {};
  // One request names the highest storey, and only if it lies above the last one rewarded.
  if (layerMax > rewardLayer) phone.ask(eCmdType.petTowerReward, [layerMax]);
}
