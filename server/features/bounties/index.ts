/** The wanted posters of each land: groups one after another, the boss last. */
import { stockOf } from "../../../client/message/applyInventory";
import {
  eRankType,
  eTeamtype,
  FunctionOpenType,
  ServerCounter,
} from "../../../client/message/enums";
import {
  MonsterRewardExploreMapInfo,
  MonsterRewardQuickFightC2GS,
  MonsterRewardQuickFightGS2C,
  MonsterRewardTakenBossC2GS,
  MonsterRewardTakenBossGS2C,
  UserMonsterRewardData,
} from "../../../client/message/game/MonsterRewardMsg";
import type { InventoryAddGS2C } from "../../../client/message/game/Inventory";
import { reachedLands } from "../../../client/src/module/VQBigWorld/rules";
import {
  bountiesOf,
  canSkip,
  costOf,
  isBossHidden,
  isLastGroup,
  isWholeGroupDone,
} from "../../../client/src/module/VQDailyWanted/rules";
import {
  conditionProgress,
  isMet,
  type ItemPair,
  UpgradeconditionTbl,
  VQDailyWantedTbl,
  VQMonsterRewardLvTbl,
} from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { count, grant, hasEarnedFunction, pay, sync } from "../../players";
import { Refused, refuse } from "../../refuse";
import { effortsOf, explorationsTo } from "../../residents/life";
import { playerState } from "../../state";
import { againstLevel, onServerFight, openFight } from "../fights";
import { onRanking } from "../rankings";

const FIRST_GROUP = 1;
/** A player who takes two a day brings one in on 45 explorations; residents let some hang. */
const RESIDENTS = { fromLevel: 12, explorationsEach: 75 };

/** All that he has ever brought in; the lands forget what is put up anew. */
const huntsOf = playerState("bounties", () => ({ done: 0 }));
/** Lands whose last boss fell on an earlier day: once his reward is fetched, they are put up anew at once. */
const overdueOf = playerState("overdueBounties", () => ({ lands: [] as number[] }));

/**
 * Posters go up when a land is reached, are done with by a fight or a skip, and end with a boss
 * whose reward is fetched by hand. That fetching moves the land on to its next group or, after the
 * last, leaves it waiting for the new day. Fights and skips share requireOpen, requireCost and
 * finish, so both follow the same rules.
 */
export function bounties(server: GameServer): void {
  /** Puts up the first posters of the lands that have been reached since. */
  function postNew(player: Player): MonsterRewardExploreMapInfo[] {
    // Skips lands that already have an entry and those for which the table holds no group.
    const { mapInfos } = player.data.monsterRewardData;
    const lands = reachedLands(player.data).filter(
      (geoId) =>
        !mapInfos.some((one) => one.geoId === geoId) &&
        VQDailyWantedTbl.getMaxGroupIdByGeoId(geoId) > 0,
    );
    // While the function is not yet earned nothing is stored, so the same lands are found again on
    // a later call and posted then.
    if (lands.length === 0 || !hasEarnedFunction(player, FunctionOpenType.DailyWanted, server.now))
      return [];
    const posted = lands.map((geoId) =>
      MonsterRewardExploreMapInfo.with({ geoId, groupId: FIRST_GROUP }),
    );
    // These are the stored objects themselves, which is why the caller sends copies.
    mapInfos.push(...posted);
    return posted;
  }

  onRanking(server, eRankType.bounties, (player) => {
    // A player's rank is his lasting count of finished posters, which does not fall when a land is
    // put up anew.
    if (!player.isResident) return huntsOf(player).done;
    const { fromLevel, explorationsEach } = RESIDENTS;
    // Residents are ranked by effort beyond that needed for level 12: 300 explorations more give 4
    // posters, and anyone below it gets 0 instead of a negative number.
    const efforts = effortsOf(player, eRankType.bounties) - explorationsTo(fromLevel);
    return Math.floor(Math.max(efforts, 0) / explorationsEach);
  });
  // Posted without a message on waking; only lands posted after an answered request are sent one
  // by one.
  server.onWake((player) => void postNew(player));
  server.onAnswered((player) => {
    for (const land of postNew(player)) player.send(land.copyOne());
  });

  server.onNewDay((player) => {
    const { mapInfos } = player.data.monsterRewardData;
    if (mapInfos.length === 0) return;
    // Lands whose last reward has been fetched start again first. Their finished list is then
    // empty, so the next step does not take them for overdue.
    for (const land of mapInfos) if (land.takenBossReward) putUpAnew(land);
    // The list is made from scratch each day. A land whose reward is still waiting qualifies
    // again, so it is not lost by this.
    overdueOf(player).lands = mapInfos
      .filter((land) => isLastGroup(land) && isWholeGroupDone(land))
      .map(({ geoId }) => geoId);
    // The receipt is not sent; sync brings the changed stock to the client instead.
    grant(player, dailyRewardOf(player));
    sync(player, "currency", "bagData");
    if (player.connection) player.send(player.data.monsterRewardData.copyOne());
  });

  // Opening only checks the paper; it is paid in finish after a win, so a lost fight costs
  // nothing.
  onServerFight(server, eTeamtype.monsterReward, (player, { row: id }) => {
    const { row } = requireOpen(player, id);
    requireCost(player, row);
    return {
      fight: againstLevel(player, row.bossFightId),
      settle({ isWin }) {
        if (!isWin) return;
        // The poster may have been done with by hand while the fight was going on.
        const { land } = requireOpen(player, id);
        return {
          reward: finish(player, land, row),
          bounties: UserMonsterRewardData.with({ mapInfos: [land.copyOne()] }),
        };
      },
    };
  });

  server.onRecord(MonsterRewardQuickFightC2GS, (player, { cfgId }) => {
    const { land, row } = requireOpen(player, cfgId);
    if (!canSkip(row, player.data)) refuse(Refused.ConditionUnmet);
    // A poster may be skipped while another is being fought for, and the paper for that fight has
    // to be left over. With no fight open and so no row, the default in requireCost applies and
    // nothing is held back.
    const fought = VQDailyWantedTbl.getCfg(openFight(player, eTeamtype.monsterReward)?.row ?? 0);
    requireCost(player, row, fought);
    const invArr = [finish(player, land, row)];
    player.send(MonsterRewardQuickFightGS2C.with({ invArr, monsterRewardData: land.copyOne() }));
  });

  // The boss's reward can be fetched once its whole group is done. Where the land goes next
  // depends on whether the group was the last and whether the day has changed since.
  server.onRecord(MonsterRewardTakenBossC2GS, (player, { geoId }) => {
    const land = landOf(player, geoId) ?? refuse(Refused.BadRequest);
    if (land.takenBossReward) refuse(Refused.AlreadyClaimed);
    if (!isWholeGroupDone(land)) refuse(Refused.ConditionUnmet);
    // Picked before the land changes below, because its group decides which posters are meant.
    const boss = bountiesOf(land).find((row) => row.ifBoss);
    const overdue = overdueOf(player);
    // An overdue land has already waited past its day, so it starts again at once and leaves the
    // list. A last group finished today is only marked as fetched and starts again on the new day.
    // Any other group gives way to the next, with an empty finished list.
    if (overdue.lands.includes(geoId)) {
      putUpAnew(land);
      overdue.lands = overdue.lands.filter((other) => other !== geoId);
    } else if (isLastGroup(land)) land.takenBossReward = true;
    else Object.assign(land, { groupId: land.groupId + 1, finishIds: [] });
    const invArr = [grant(player, boss?.reward ?? [])];
    player.send(MonsterRewardTakenBossGS2C.with({ invArr, monsterRewardData: land.copyOne() }));
  });
}

/**
 * The group number is left alone, so a land that has come to its last group repeats that one.
 */
const putUpAnew = (land: MonsterRewardExploreMapInfo) =>
  Object.assign(land, { finishIds: [], takenBossReward: false });

const landOf = ({ data }: Player, geoId: number): MonsterRewardExploreMapInfo | undefined =>
  data.monsterRewardData.mapInfos.find((land) => land.geoId === geoId);

/**
 * Gives the poster and its land if it can be taken on now. It runs when a fight is opened and
 * again when it is won, since the land may have changed in between.
 */
function requireOpen(player: Player, id: number) {
  const row = VQDailyWantedTbl.getCfg(id) ?? refuse(Refused.BadRequest);
  const land = landOf(player, row.geoId) ?? refuse(Refused.NotOpen);
  // A poster of another group and one already finished are both signs of an old screen, so they
  // share a refusal.
  if (row.groupId !== land.groupId || land.finishIds.includes(id)) refuse(Refused.Outdated);
  if (player.data.cLv < row.playerLevel) refuse(Refused.TitleTooLow);
  if (row.ifBoss && isBossHidden(land)) refuse(Refused.ConditionUnmet);
  return { land, row };
}

/** The paper of a poster that he fights for stays his. */
function requireCost(player: Player, row: VQDailyWantedTbl, fought = row): void {
  // Fighting for the same poster needs no reserve, as that paper is the very one to be paid. If
  // the fight is for another that costs 2 of an item and this one costs 3 of it, the player must
  // own 5.
  const held = fought === row ? [] : costOf(fought);
  for (const [key, amount] of costOf(row)) {
    // Only the same item counts as held; a different kind of paper sets nothing aside.
    const kept = held.find(([other]) => other === key)?.[1] ?? 0;
    if (stockOf(player.data, key) < amount + kept) refuse(Refused.TooFewItems);
  }
}

/** By the highest level that has been reached without a gap. */
function dailyRewardOf({ data }: Player): ItemPair[] {
  const rows = VQMonsterRewardLvTbl.getAllCfg();
  // Finds the first row whose condition is not met. A later row that is met does not help past
  // such a gap, and a row without a condition never stops the search. If the first unmet row is at
  // index 3, the reward is that of index 2.
  const next = rows.findIndex(({ upgrade_condition: id }) => {
    const condition = UpgradeconditionTbl.getCfg(id);
    return (
      condition &&
      !isMet(conditionProgress(data, condition.type, condition.param1, condition.param2))
    );
  });
  return rows.at(next < 0 ? -1 : next - 1)?.daily_reward ?? [];
}

/** What a boss is worth is fetched by hand. */
function finish(
  player: Player,
  land: MonsterRewardExploreMapInfo,
  row: VQDailyWantedTbl,
): InventoryAddGS2C {
  // The price opens the receipt and an ordinary poster's reward is added to it, so the client gets
  // both in one. A boss brings only the price here.
  const inv = pay(player, costOf(row));
  if (!row.ifBoss) inv.addInv(grant(player, row.reward), false);
  // From here on requireOpen refuses the poster, which keeps it from being paid out a second time
  // by a fight that ends later.
  land.finishIds.push(row.id);
  // Kept apart from the land's finished list, which is emptied with each new group.
  huntsOf(player).done++;
  count(player, ServerCounter.Bounties);
  if (row.ifBoss) count(player, ServerCounter.BossesBeaten);
  return inv;
}
