/** The doors between the rooms: knocking, what lies behind them, and the charges that money buys. */
import { eCmdType, toJson } from "../../../client/message/commands";
import { QinLingItemCode, QinLingRoomType } from "../../../client/message/enums";
import {
  Charge,
  dateOffset,
  doorLife,
  doorNumber,
  isOnSale,
  knockDamage,
  picksOf,
  roomTypeOf,
  weeksUntilTrial,
} from "../../../client/src/module/VQQinLing/rules";
import {
  type ItemPair,
  VQQinlingBaokuTbl,
  VQQinlingGiftTbl,
  VQQinLingSettingTbl as Settings,
} from "../../../client/src/tbl";
import { SECONDS_PER_WEEK, weekStart } from "../../../client/src/utils/calendar";
import type { Chance } from "../../../engine/core";
import type { GameServer } from "../../GameServer";
import { guildOf } from "../../guilds";
import { sell } from "../../orders";
import { drawByWeights, grant, pay } from "../../players";
import { Refused, refuse } from "../../refuse";
import { distinctIn, wholeNumber } from "../../requests";
import { currentPhase, giveCharge, infoAnswer, recordOf, requireVault, weekOf } from "./record";
import { roomIdOf } from "./rooms";

/**
 * Registers the three vault commands and the sale of gift packs. A door's whole state lies in the
 * player's record: `baokuHP` is worn down by knocks, `rewards` holds the finds once it has given
 * way, and `level` has by then already moved on. A filled `rewards` blocks knocking until the
 * player has picked.
 */
export function vault(server: GameServer): void {
  server.onCommand(eCmdType.qinlingTrialOpenBaoku, (player, [charge]) => {
    wholeNumber(charge, Charge.Normal, Charge.Power);
    const record = requireVault(player);
    // The next door to open would overwrite `rewards`, so finds that have not been picked must be
    // gone first.
    if (record.rewards.length > 0) refuse("先把门后的东西拿走");
    if (roomTypeOf(record.level) !== QinLingRoomType.BaoKu) refuse(Refused.Outdated);
    const kind = charge === Charge.Power ? "powerChargeCount" : "normalChargeCount";
    if (record[kind] <= 0) refuse("敲门的力气用完了");
    // Taken only after every check above, so a refused knock costs no charge.
    record[kind]--;
    // What a knock has to spare is lost: with 30 left, a knock of 50 gives 0, and the next door
    // starts at its full life.
    record.baokuHP = Math.max(0, record.baokuHP - knockDamage(charge));
    if (record.baokuHP === 0) {
      // Drawn before `level` rises, since the finds belong to the door just opened; `doorLife`
      // below needs the new level.
      record.rewards = findsBehind(player.chance, doorNumber(record.level));
      record.level++;
      record.baokuHP = doorLife(record.level);
    }
    const { level, baokuHP, normalChargeCount, powerChargeCount, rewards } = record;
    const phase = currentPhase(server);
    return {
      numbers: [charge, phase, level, baokuHP, normalChargeCount, powerChargeCount],
      texts: [toJson(rewards)],
    };
  });

  server.onCommand(eCmdType.qinlingTrialGetBaokuReward, (player, _, [text]) => {
    const record = requireVault(player);
    const { rewards } = record;
    // Positions count from 1, hence the `at - 1` when picking.
    const chosen = distinctIn(text).map((at) => wholeNumber(at, 1, rewards.length));
    // The number of picks must match exactly. The test for none stands on its own, so that an
    // empty choice is refused even if `picksOf` should give 0.
    if (chosen.length === 0 || chosen.length !== picksOf(rewards)) refuse(Refused.BadRequest);
    const picked = chosen.map((at) => rewards[at - 1]) as ItemPair[];
    const inv = grant(player, picked);
    // The finds that were not chosen are dropped here, and knocking is possible again.
    record.rewards = [];
    return { texts: [toJson(chosen), toJson(inv)] };
  });

  server.onCommand(eCmdType.qinlingTrialBuyCharge, (player, [charge]) => {
    requireVault(player);
    // Prices are stored from index 0, so charge 1 reads the first.
    const price = Settings.charge_price?.[wholeNumber(charge, Charge.Normal, Charge.Power) - 1];
    // A missing price refuses while the argument is still being worked out, before `pay` is
    // called.
    const spent = pay(player, price ? [price] : refuse(Refused.OffSale));
    const { NormalCharge, PowerCharge } = QinLingItemCode;
    giveCharge(player, charge === Charge.Power ? PowerCharge : NormalCharge);
    return { texts: [toJson(spent)] };
  });

  sell(server, (player, { id }) => {
    const pack = VQQinlingGiftTbl.getAllCfg().find(({ chargeId }) => chargeId === id);
    if (!pack) return undefined;
    const mayBuy = guildOf(player) && isOnSale(pack, weekOf(server), server.now);
    const { gifts } = recordOf(player);
    const bought = gifts[pack.id] ?? 0;
    const left = pack.limitcount - bought;
    // Sold out goes before off sale: a player who has bought 2 of 2 is told so even when the sale
    // is over or he has no guild.
    return {
      refusal: left <= 0 ? Refused.SoldOut : mayBuy ? undefined : Refused.OffSale,
      deliver() {
        recordOf(player).gifts[pack.id] = bought + 1;
        player.push(eCmdType.qinlingTrialInfo, infoAnswer(player, roomIdOf(player)));
        return pack.reward;
      },
      term: { endsAt: roundEnd(server), left, worth: () => pack.reward },
    };
  });
}

/** When the packs are counted anew. */
const roundEnd = (server: GameServer): number =>
  weekStart(server.now, dateOffset()) +
  (1 + weeksUntilTrial(weekOf(server) + 1)) * SECONDS_PER_WEEK;

/** The better the door, the more of everything. */
function findsBehind(chance: Chance, door: number): [number | string, number][] {
  // Doors beyond the table use its last row; an empty table yields no finds.
  const row = VQQinlingBaokuTbl.getCfg(door) ?? VQQinlingBaokuTbl.getAllCfg().at(-1);
  if (!row) return [];
  const steps = [
    [row.reward_imterval_1, row.reward_weight_1],
    [row.reward_imterval_2, row.reward_weight_2],
    [row.reward_imterval_3, row.reward_weight_3],
    [row.reward_imterval_4, row.reward_weight_4],
    [row.reward_imterval_5, row.reward_weight_5],
    [row.reward_imterval_6, row.reward_weight_6],
    [row.reward_imterval_7, row.reward_weight_7],
    [row.reward_imterval_8, row.reward_weight_8],
  ];
  const kinds = [...row.baoku_reward_item.keys()];
  // Each find draws its kind afresh, so one kind can turn up twice.
  return Array.from({ length: Settings.type2RewardGroup_num ?? 0 }, () => {
    const kind = drawByWeights(chance, kinds, row.baoku_reward_weight);
    const [amounts, weights] = steps[kind];
    const step = drawByWeights(chance, [...weights.keys()], weights);
    // `amounts` needs one bound more than there are weights: with amounts 10, 20, 50 and weights
    // 3, 1, step 0 draws between 10 and 20, step 1 between 20 and 50.
    return [row.baoku_reward_item[kind], chance.int(amounts[step], amounts[step + 1])];
  });
}
