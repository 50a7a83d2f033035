/*
 * Answers one command with two actions: a summon, which pays, draws prizes and leaves bubbles, and
 * the taking of a ripe bubble. The pool follows from the number of days since the server opened.
 * The player's record holds the prize counts and the bubbles, and both actions end in the same
 * answer, built from the record after it has changed. The run of plain draws is kept apart, in
 * missesOf.
 */
import { eCmdType, toJson } from "../../../client/message/commands";
import { SummonAction } from "../../../client/message/enums";
import type { InventoryAddGS2C } from "../../../client/message/game/Inventory";
import { HorcruxBubbleData } from "../../../client/message/vq/VQHorcruxMsg";
import { COLOURS } from "../../../client/src/module/VQHQ/rules/props";
import {
  bubbleLimits,
  CRYSTALS,
  ripeTime,
  summonCost,
  SUMMONS,
} from "../../../client/src/module/VQHQ/rules/summon";
import { type ItemPair, VQHQ2PrayerTbl, VQHQ2SetTbl } from "../../../client/src/tbl";
import { dayNumber } from "../../../client/src/utils/calendar";
import type { GameServer } from "../../GameServer";
import type { Answer, Player } from "../../Player";
import { buy, drawByWeights, grant, times } from "../../players";
import { Refused, refuse } from "../../refuse";
import { resetTime } from "../../resetTime";
import { playerState } from "../../state";

enum Prize {
  Big,
  Small,
  Plain,
}

/** Draws in a row that have brought neither a big nor a small prize. */
const missesOf = playerState("soulSummon", () => ({ plain: 0 }));

/** The soul summon, and the bubbles that hang over the pool afterwards. */
export function summon(server: GameServer, require: (player: Player) => void): void {
  server.onCommand(eCmdType.horcrux5, (player, [action, value]) => {
    require(player);
    const record = player.data.vq_horcruxData;
    const answer = (results: ItemPair[], inv: InventoryAddGS2C): Answer<eCmdType.horcrux5> => {
      const { countBig, countSmall, allCount, paoArr } = record;
      return {
        numbers: [action, countBig, countSmall, allCount],
        texts: [toJson(results), toJson(inv), toJson(paoArr)],
      };
    };

    if (action === SummonAction.TakeBubble) {
      // A bubble is named by the time at which it ripens, not by its place in the list.
      const bubble = record.paoArr.find(({ time }) => time === value) ?? refuse(Refused.Outdated);
      if (bubble.time > server.now) refuse(Refused.TooEarly);
      record.paoArr.splice(record.paoArr.indexOf(bubble), 1);
      return answer([], grant(player, [[bubble.item, bubble.num]]));
    }
    if (action !== SummonAction.Summon || !SUMMONS.includes(value)) refuse(Refused.BadRequest);
    const day = dayNumber(player.data.svrOpenTime, server.now, resetTime());
    const pool = VQHQ2PrayerTbl.getCfgByKFDay(day) ?? refuse(Refused.NotOpen);
    // The price is checked before the dice are thrown.
    const paid = buy(player, summonCost(pool, value), times(pool.extra, value));
    const results = Array.from({ length: value }, () => draw(player, pool));
    // The prizes join the inventory that buy returned, so price, extras and prizes go out in one
    // answer.
    paid.addInv(grant(player, results), false);
    record.allCount += value;
    for (let i = 0; i < value; i++) leaveBubble(player, server.now);
    return answer(results, paid);
  });
}

function draw(player: Player, pool: VQHQ2PrayerTbl): ItemPair {
  const record = player.data.vq_horcruxData;
  const misses = missesOf(player);
  // Either limit empties both counts: with [2, 10], the second big prize resets them even if only
  // three small ones have come.
  const [mostBig, mostSmall] = pool.reward_max;
  // The three weights in reward_pool_rate stand in the order big, small, plain.
  let prize = drawByWeights(
    player.chance,
    [Prize.Big, Prize.Small, Prize.Plain],
    pool.reward_pool_rate,
  );
  // Were clear_rate_60 set to 10, nine plain draws in a row would turn a tenth plain one into a
  // small prize. A big or small prize sets the run back to 0; otherwise it goes on from one summon
  // to the next.
  if (prize === Prize.Plain && misses.plain + 1 >= pool.clear_rate_60) prize = Prize.Small;
  misses.plain = prize === Prize.Plain ? misses.plain + 1 : 0;
  if (prize === Prize.Big) record.countBig++;
  if (prize === Prize.Small) record.countSmall++;
  // With the last one of a kind the pool is filled anew: no prize that can still come counts as gone.
  if (record.countBig >= mostBig || record.countSmall >= mostSmall)
    Object.assign(record, { countBig: 0, countSmall: 0 });
  const { chance } = player;
  if (prize === Prize.Big) return drawByWeights(chance, pool.reward_big, pool.reward_big_rate);
  if (prize === Prize.Small)
    return drawByWeights(chance, pool.reward_small, pool.reward_small_rate);
  return drawByWeights(chance, pool.reward, pool.reward_rate);
}

/** A crystal, as long as there is room for one more. */
function leaveBubble({ data, chance }: Player, now: number): void {
  const { paoArr } = data.vq_horcruxData;
  // Were ten drawn with room for three, the first three would leave bubbles and the other seven
  // none.
  if (paoArr.length >= bubbleLimits()[0]) return;
  const colour = drawByWeights(chance, [...COLOURS], VQHQ2SetTbl.getCfg(1)?.clear_rate_color);
  const time = ripeTime(paoArr, now);
  paoArr.push(HorcruxBubbleData.with({ item: CRYSTALS[colour], num: 1, time }));
}
