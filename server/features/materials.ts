/*
 * Lets players pay to dig at one pile per material type and counts the piles they finish for a
 * weekly ranking of that type. A request works on a copy of the pile, draws the finds dig by dig,
 * settles cost and finds in one deal and then stores the copy. Residents do not dig at real piles:
 * hourly rolls add straight to their scores, and the week's end runs those rolls before it settles
 * the rankings.
 */
import { eCmdType, toJson } from "../../client/message/commands";
import { FunctionOpenType } from "../../client/message/enums";
import { OneMaterialData } from "../../client/message/vq/VQExploreProgressMsg";
import { currentPile, digsLeft } from "../../client/src/module/VQMaterial/rules";
import { VQMaterialSetTbl } from "../../client/src/tbl";
import type { Chance } from "../../engine/core";
import type { GameServer } from "../GameServer";
import type { Player } from "../Player";
import { buy, requireFunction, times } from "../players";
import { Refused, refuse } from "../refuse";
import { wholeNumber } from "../requests";
import { onResidentHours } from "../residents/hours";
import { resetTime } from "../resetTime";
import { drawDrops } from "./explore/steps";
import { addScore, keennessIn, onRanking, settleRanking } from "./rankings";

/** The share of digs whose finds count twice. */
const CRITICAL_SHARE = 0.1;
/**
 * `float_rate` is in ten-thousandths: 2000 lets a dig take from 0.8 to 1.2 of its even share.
 */
const CERTAIN = 10_000;
/** The week's rankings count piles. */
const [WEEK_MAIL, MONDAY] = [7800, 1];
/** They dig too, one hour in so many: most of them a pile a week, the keenest, who buy picks, some twenty. */
const RESIDENTS = { everySeconds: 3600, share: 0.05, piles: 0.12, bought: 3 };

/** The material collection: each dig draws finds, and a pile that is dug out gives more. */
export function materials(server: GameServer): void {
  for (const { rank } of VQMaterialSetTbl.getCfgAll()) onRanking(server, rank);
  // Here `times` is the number of hours to make up for, not the imported function. Each resident
  // rolls once an hour, so a week of 168 hours gives about 8.4 digs, and at 0.12 piles each that
  // is about one pile.
  const digs = onResidentHours(server, "materialResidents", RESIDENTS.everySeconds, (times) => {
    for (const one of server.residents)
      for (let hour = 0; hour < times; hour++)
        if (one.chance.random() < RESIDENTS.share) digOfResident(one);
  });
  server.schedule.weekly("materialWeek", MONDAY, resetTime(), () => {
    // Must come before the settling, or these scores would miss the week that is ending.
    digs();
    for (const { rank, name } of VQMaterialSetTbl.getCfgAll())
      settleRanking(server, rank, {
        ...{ mail: WEEK_MAIL, resets: true },
        values: (place) => [name, place],
      });
  });

  server.onResident("materials", (resident) => {
    const { data, chance } = resident;
    for (const { type } of VQMaterialSetTbl.getCfgAll()) {
      const allCount = chance.int(0, Math.floor(data.shipGrade / 4));
      data.materialData.dic[type] = OneMaterialData.with({ type, allCount });
    }
    digOfResident(resident);
  });

  server.onCommand(eCmdType.materialGet, (player, [type, asked]) => {
    requireFunction(player, FunctionOpenType.Activity, server.now);
    const setting = VQMaterialSetTbl.getCfg(type) ?? refuse(Refused.BadRequest);
    // A copy, because `dig` changes the pile before `buy` has taken the cost. If the deal is
    // refused, the record still holds the old pile.
    const pile = pileOf(player, type).copyOne();
    const digs = wholeNumber(asked, 1, digsLeft(pile));
    const { chance } = player;
    const { allCount } = pile;
    let isCritical = false;
    const finds = Array.from({ length: digs }).flatMap(() => {
      const drops = setting.drop_config.flatMap((row) => drawDrops(chance, row));
      const isDouble = chance.random() < CRITICAL_SHARE;
      isCritical ||= isDouble;
      // A critical dig doubles what was drawn, but not the `get_item` bonus for a pile dug out.
      // The flag in the answer is set when at least one dig of the batch was critical.
      return [...times(drops, isDouble ? 2 : 1), ...(dig(pile, chance) ? setting.get_item : [])];
    });
    const inv = buy(player, times(setting.cost_item, digs), finds);
    player.data.materialData.dic[type] = pile;
    if (pile.allCount > allCount) addScore(player, setting.rank, pile.allCount - allCount);
    return { numbers: [type, digs, Number(isCritical)], texts: [toJson(pile), toJson(inv)] };
  });
}

/**
 * The high power keeps buying to the keenest: a keenness of 0.9 adds about 3 × 0.08 = 0.24 piles
 * to the base of 0.12, a keenness of 1 adds the full 3.
 */
function digOfResident(resident: Player): void {
  const { piles, bought } = RESIDENTS;
  for (const { rank } of VQMaterialSetTbl.getCfgAll())
    addScore(
      resident,
      rank,
      resident.chance.whole(piles + bought * keennessIn(resident, rank) ** 24),
    );
}

/**
 * A pile made here is not yet in the record; the caller has to store it.
 */
function pileOf({ data }: Player, type: number): OneMaterialData {
  return data.materialData.dic[type] ?? OneMaterialData.with({ type });
}

/** True when the pile is dug out. Until then at least `lastfight_vol` is left of it. */
function dig(pile: OneMaterialData, chance: Chance): boolean {
  const { total_vol, fight_num, lastfight_vol, float_rate } = currentPile(pile);
  if (++pile.count >= fight_num) {
    pile.allCount++;
    // A `volNum` of 0 stands for an untouched pile, which is why the next dig starts from
    // `total_vol`.
    pile.count = pile.volNum = 0;
    return true;
  }
  // With a volume of 1000, 5 digs and a rate of 2000, the first dig takes 160 to 240 and leaves
  // 760 to 840.
  const taken = (total_vol / fight_num) * (1 + chance.between(-float_rate, float_rate) / CERTAIN);
  pile.volNum = Math.max(lastfight_vol, Math.round((pile.volNum || total_vol) - taken));
  return false;
}
