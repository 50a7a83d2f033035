/*
 * Runs the timed upgrades of a player's treasure pot, the gifts for levels and qualities reached,
 * and the bursts that come with the day's explorations. All of it works on the player's
 * `vq_treasurepot` record, in which an `eT` of 0 means that no upgrade is running and another
 * value is the second at which it ends. An upgrade is paid for and started, may be shortened once
 * by the guild and repeatedly by items, and raises the level only when the client asks to end it.
 * Bursts are looked for after answered requests, and their count starts anew each day.
 */
import { eCmdType } from "../../../client/message/commands";
import { enumInvZ7Z8Str, FunctionOpenType, RewardSendType } from "../../../client/message/enums";
import { toJson } from "../../../client/message/json";
import { mergePairs } from "../../../client/src/module/item/rules";
import {
  qualityGift,
  QualityKind,
  rewardedQualities,
  speedStep,
  UpEnd,
} from "../../../client/src/module/VQSlotExplore/rules";
import { VQExploreEventExtraTbl, VQTreasurepotTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import { requireGuild } from "../../guilds";
import type { Player } from "../../Player";
import { drawRow, grant, pay, requireFunction, sync } from "../../players";
import { Refused, refuse } from "../../refuse";
import { wholeNumber } from "../../requests";
import { burstPet, burstPiece, potRowOf } from "./potFinds";
import { holdRivalBack } from "./treasureContests";

/** Each guild mate takes this off an upgrade. */
const HELP_SECONDS = 120;
/**
 * Caps the help at 10 × 120 = 1,200 seconds, however large the guild is.
 */
const MOST_HELPERS = 10;
/** The client's clock may run this far ahead. */
const CLOCK_SLACK_SECONDS = 2;

export function treasurePot(server: GameServer): void {
  const requirePot = (player: Player) => {
    requireFunction(player, FunctionOpenType.TreasurePot, server.now);
    const pot = player.data.vq_treasurepot;
    return { pot, row: VQTreasurepotTbl.getCfg(pot.curId) ?? refuse(Refused.BadRequest) };
  };
  /** A request names the level that his screen shows. */
  const requireLevel = (player: Player, curId: number) => {
    // A request sent from an old screen, or sent twice across a level change, is refused before
    // anything is paid.
    const { pot, row } = requirePot(player);
    return curId === pot.curId ? { pot, row } : refuse(Refused.Outdated);
  };

  // The bursts go by the fights of the day.
  server.onNewDay((player) => {
    const pot = player.data.vq_treasurepot;
    // A pot at 0 has not been started. Setting all three to 1 means that the first level counts as
    // claimed and seen.
    if (pot.curId === 0) pot.curId = pot.bigId = pot.sE = 1;
    // These go back together. If only `extra` did, yesterday's explorations would make the same
    // bursts due at once; if only `battleTimes` did, today's bursts would count as given.
    pot.extra = player.data.vq_exploreChapterData.battleTimes = 0;
    sync(player, "vq_treasurepot", "vq_exploreChapterData");
  });
  server.onAnswered(burstIfDue);

  server.onCommand(eCmdType.treasurepot_1, (player, [curId]) => {
    const { pot, row } = requireLevel(player, curId);
    if (pot.eT !== 0) refuse(Refused.TooEarly);
    if (curId === VQTreasurepotTbl.maxLevel) refuse(Refused.TopLevel);
    const inv = pay(player, row.need);
    pot.eT = server.now + row.up_time;
    return { numbers: [pot.eT], texts: [pot.uHid, toJson(inv)] };
  });

  server.onCommand(eCmdType.treasurepot_2, (player, [how, curId, , item = 0, amount = 0]) => {
    const { pot } = requireLevel(player, curId);
    if (pot.eT === 0) refuse(Refused.Outdated);
    // The step is the number of seconds that one item takes off. It stays 0 when the player merely
    // ends an upgrade whose time is up, and an item that gives 0 is refused.
    const step = how === UpEnd.SpeedUp ? speedStep(item) || refuse(Refused.BadRequest) : 0;
    if (!step && pot.eT > server.now + CLOCK_SLACK_SECONDS) refuse(Refused.TooEarly);
    // Takes no more items than the time left needs. With 500 seconds left and a step of 300, a
    // request for 5 uses 2; if the time is up already, none is used.
    const used =
      step &&
      Math.min(wholeNumber(amount, 1), Math.max(0, Math.ceil((pot.eT - server.now) / step)));
    const inv = pay(player, used ? [[item, used]] : []);
    pot.eT -= used * step;
    // Clearing `uHid` lets the guild help again with the next upgrade.
    if (pot.eT <= server.now + CLOCK_SLACK_SECONDS)
      Object.assign(pot, { curId: curId + 1, eT: 0, uHid: "" });
    return { numbers: [pot.curId, pot.eT], texts: [pot.uHid, toJson(inv)] };
  });

  server.onCommand(eCmdType.treasurepot_3, (player, [curId]) => {
    const { pot } = requireLevel(player, curId);
    // The player himself does not count as a helper.
    const helpers = Math.min(MOST_HELPERS, requireGuild(player).members.length - 1);
    if (pot.eT === 0) refuse(Refused.Outdated);
    if (pot.uHid) refuse(Refused.AlreadyHelped);
    if (helpers === 0) refuse("团里就你一个，先招几个人");
    pot.uHid = `pot_${curId}`;
    // Four mates take off 480 seconds, but the end never moves before the present. The level does
    // not rise here: the client still has to end the upgrade.
    pot.eT = Math.max(server.now, pot.eT - helpers * HELP_SECONDS);
    return { numbers: [pot.eT], texts: [pot.uHid] };
  });

  server.onCommand(eCmdType.treasurepot_4, (player, [curId]) => {
    const { pot } = requireLevel(player, curId);
    if (pot.bigId >= curId) refuse(Refused.AlreadyClaimed);
    // One claim covers each level since the last one: with `bigId` 3 at level 6, the rows of 4, 5
    // and 6 are paid together.
    const due = VQTreasurepotTbl.rows.filter(({ pot_lv }) => pot_lv > pot.bigId && pot_lv <= curId);
    const inv = grant(
      player,
      due.flatMap((row) => row.super_reward ?? []),
    );
    pot.bigId = curId;
    return { numbers: [curId], texts: [toJson(inv)] };
  });

  server.onCommand(eCmdType.treasurepot_5, (player, [quality, kind]) => {
    const { pot, row } = requirePot(player);
    // This is the player's own list, so the `push` below records the claim. Pets and the other
    // kind are claimed separately, even for the same quality.
    const claimed = kind === QualityKind.Pet ? pot.pqurArr : pot.qurArr;
    if (!rewardedQualities(row, kind).includes(quality)) refuse(Refused.ConditionUnmet);
    if (claimed.includes(quality)) refuse(Refused.AlreadyClaimed);
    claimed.push(quality);
    return { numbers: [quality, kind], texts: [toJson(grant(player, qualityGift(quality)))] };
  });

  // `sE` is the highest level whose arrival the player has seen.
  server.onCommand(eCmdType.treasurepot_6, (player, [curId]) => {
    requireLevel(player, curId).pot.sE = curId;
    return { numbers: [curId, curId] };
  });
}

/**
 * The row's reward, one thing from a lot that the pot's level has opened, and a piece of equipment.
 * The day's first burst brings a pet besides. Several that are due at once make one.
 */
function burstIfDue(player: Player): void {
  const { vq_treasurepot: pot, vq_exploreChapterData } = player.data;
  const due = VQExploreEventExtraTbl.rows.filter(
    ({ id, explore_val }) => id > pot.extra && explore_val <= vq_exploreChapterData.battleTimes,
  );
  if (due.length === 0) return;
  // Before the pot is earned nothing is given and `extra` does not move, so the day's bursts stay
  // due.
  const row = potRowOf(player);
  if (!row) return;
  // A lot that this level lacks is left out. The index still counts all three places, so each lot
  // keeps its own weight.
  const lots = [row.extra_reward1, row.extra_reward2, row.extra_reward3].flatMap((things, at) =>
    things ? { things, weight: row.extra_reward_val[at] } : [],
  );
  const rewards = due.flatMap(({ id, reward }) => {
    const { things } = drawRow(player.chance, lots);
    return [
      ...reward,
      things[player.chance.int(0, things.length - 1)],
      ...burstPiece(player, row),
      ...(id === 1 ? burstPet(player, row) : []),
    ];
  });
  const inv = grant(player, mergePairs(rewards));
  // It has a show of its own, in place of the reward window.
  inv.z7z8Str = enumInvZ7Z8Str.noPopSettlement;
  inv.reward_send = RewardSendType.dabao;
  // Added as a count but compared with row ids above, so the ids must run 1, 2, 3 with thresholds
  // that do not fall. From 1, with rows 2 and 3 due, it becomes 3.
  pot.extra += due.length;
  sync(player, "vq_treasurepot");
  player.send(inv);
  // His window would lie over the show.
  holdRivalBack(player);
}
