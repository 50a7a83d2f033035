/*
 * Answers the one command of the candles: drawing, buying candles, and claiming rewards for score
 * or level. A draw works on a copy of the counters for its kind, lets luck and guarantees choose
 * each prize, and stores the copy only once `buy` has taken the cost and given the prizes. The
 * level is raised apart from that, on waking and after answers, and decides from which row of
 * yields a draw picks.
 */
import { eCmdType, toJson } from "../../../client/message/commands";
import {
  enumInvZ7Z8Str,
  FunctionOpenType,
  SacrificeAction,
  ServerCounter,
} from "../../../client/message/enums";
import type {
  SacrificeResult,
  VQ_AntiqueSacrificeOne,
} from "../../../client/message/vq/VQAntiqueMsg";
import { mergePairs } from "../../../client/src/module/item/rules";
import {
  drawsTowards,
  HUNDRED_DRAWS,
  isLevelRewardReached,
  isScoreDue,
  levelReached,
  levelsOf,
  lingbaoQuality,
  pieceOfStar,
  SacrificeKind,
  sacrificeOf,
  scoreTrackOf,
  setDrawsTowards,
  YIELDS,
} from "../../../client/src/module/VQSacrifice/rules";
import {
  type ItemPair,
  VQAntiqueSacrificeRewardTbl,
  VQAntiqueSacrificeSpecialTbl,
  type VQAntiqueSacrificeTbl,
  type VQAntiqueSacrificeUpgradeTbl,
  VQLingBaoTbl,
} from "../../../client/src/tbl";
import type { Chance } from "../../../engine/core";
import type { GameServer } from "../../GameServer";
import type { Answer, Player } from "../../Player";
import { buy, count, drawByWeights, grant, requireFunction, times } from "../../players";
import { Refused, refuse } from "../../refuse";
import { wholeNumber } from "../../requests";
import { resetTime } from "../../resetTime";

type Reply = Answer<eCmdType.antiqueSacrifice>;

/** The candles that call lingbao: draws, levels, and what is claimed for many draws. */
export function sacrifice(server: GameServer): void {
  // Nothing is sent on waking; after an answer, the player hears of a new level at once.
  server.onWake((player) => void raiseLevel(player, server.now));
  server.onAnswered((player) => {
    if (raiseLevel(player, server.now)) player.send(player.data.vq_antique.sacrifice.copyOne());
  });

  server.onCommand(eCmdType.antiqueSacrifice, (player, [what, amount, action]): Reply => {
    const { Draw, Buy, Score, Level } = SacrificeAction;
    const { sacrifice: held } = player.data.vq_antique;
    // Both claims mark themselves as taken before they call this, so the copy sent here already
    // shows it.
    const claimed = (reward: readonly ItemPair[]): Reply => {
      player.send(held.copyOne());
      return { numbers: [action], texts: ["", toJson(grant(player, reward)), "", ""] };
    };
    if (action === Score) {
      // The track is read before `scoreTaken` rises, so `track.next` still points at the reward
      // being claimed.
      const track = scoreTrackOf(held);
      if (!isScoreDue(track)) refuse(Refused.ConditionUnmet);
      held.scoreTaken++;
      return claimed(track.rows[track.next].reward);
    }
    if (action === Level) {
      const row = VQAntiqueSacrificeRewardTbl.getCfg(what) ?? refuse(Refused.BadRequest);
      if (held.levelTaken.includes(row.id)) refuse(Refused.AlreadyClaimed);
      if (!isLevelRewardReached(held, row)) refuse(Refused.ConditionUnmet);
      held.levelTaken.push(row.id);
      return claimed(row.reward);
    }
    const row = sacrificeOf(what) ?? refuse(Refused.BadRequest);
    const { LingBao, MiracleSacrifice } = FunctionOpenType;
    const isMiracle = row.type === Number(SacrificeKind.Passive);
    requireFunction(player, isMiracle ? MiracleSacrifice : LingBao, server.now);
    const units = wholeNumber(amount, 1, HUNDRED_DRAWS);
    const [cost] = row.cost;
    if (action === Buy) {
      // A row without a price cannot be bought. Otherwise both sides grow alike: 10 units cost ten
      // times the price and bring ten times the candle that one draw uses.
      const price = row.price.slice(0, 1);
      if (price.length === 0) refuse(Refused.BadRequest);
      const inv = buy(player, times(price, units), times([cost], units));
      return { numbers: [action], texts: ["", toJson(inv), "", ""] };
    }
    if (action !== Draw) refuse(Refused.BadRequest);
    return draw(player, row, units);
  });
}

function draw(player: Player, row: VQAntiqueSacrificeTbl, draws: number): Reply {
  const { data, chance } = player;
  const { sacrifice: held } = data.vq_antique;
  // Levels count from 1 and places from 0: level 3 reads index 2. A level of 0 is treated as the
  // first.
  const level = levelsOf(row.type).at(Math.max(held.lv, 1) - 1) ?? refuse(Refused.NotOpen);
  // Drawn with a copy: nothing is counted before it is paid.
  const one: VQ_AntiqueSacrificeOne = {
    ...(held.oneDic[row.type] ?? { cfgId: row.type, allCount: 0, count2: 0, count3: 0 }),
  };
  const presents: ItemPair[] = [];
  // The count rises before the lot is drawn, so the first draw sees 1. Presents are looked up at
  // each step because their number must match exactly: ten draws from 95 meet 100 at the fifth,
  // which a look at the final 105 would miss.
  const prizes = Array.from({ length: draws }, () => {
    one.allCount++;
    presents.push(...presentsAt(row, one.allCount));
    return drawOne(chance, row, level, one);
  });
  // This must come before `buy`: once the prizes are in the bag, a new lingbao would be taken for
  // one he had already.
  const results = resultsOf(player, prizes);
  const inv = buy(player, times(row.cost.slice(0, 1), draws), mergePairs(prizes));
  held.oneDic[row.type] = one;
  count(player, ServerCounter.Sacrifices, draws);
  const present =
    presents.length > 0 ? toJson(grant(player, presents, enumInvZ7Z8Str.bigSacrifice)) : "";
  return {
    numbers: [SacrificeAction.Draw],
    texts: [toJson(one), toJson(inv), toJson(results), present],
  };
}

/** By the chances that the screens show, and never later than a guarantee says. */
function drawOne(
  chance: Chance,
  row: VQAntiqueSacrificeTbl,
  level: VQAntiqueSacrificeUpgradeTbl,
  one: VQ_AntiqueSacrificeOne,
): ItemPair {
  // The name that is drawn is also the column of the level's row from which the entry is picked.
  const yields = drawByWeights(chance, YIELDS, row.drop);
  const entry = chance.pick(level[yields]);
  // Behind a lingbao stands its quality, behind anything else its number.
  let prize: ItemPair = yields === "lingbao_chips" ? entry : [entry[0], 1];
  const promised = row.special_quality.map(pieceOfStar);
  // The first candle of a kind is never lit in vain: ten of them take a week.
  const isFirst = one.allCount === 1;
  // The last tier that is due wins. With a count of 10 and nine draws behind it, 9 + 1 reaches 10
  // and the guarantee falls due on this draw.
  const due = promised.findLast(
    (_, tier) => (isFirst && tier === 0) || drawsTowards(one, tier) + 1 >= row.count[tier],
  );
  // Luck that is as good as the promise keeps its prize.
  if (due && lingbaoQuality(Number(prize[0])) < lingbaoQuality(due)) prize = [due, 1];
  const quality = lingbaoQuality(Number(prize[0]));
  // Each tier is counted by quality, whether or not its guarantee was due: a fine prize sets back
  // the tiers it satisfies, and the others move one draw closer.
  promised.forEach((piece, tier) => {
    const isMet = quality >= lingbaoQuality(piece);
    setDrawsTowards(one, tier, isMet ? 0 : drawsTowards(one, tier) + 1);
  });
  return prize;
}

/** What long patience brings, once. The other rows tell of the guarantees. */
const presentsAt = ({ type }: VQAntiqueSacrificeTbl, draws: number): ItemPair[] =>
  VQAntiqueSacrificeSpecialTbl.getAllCfg()
    .filter((row) => !row.reset && row.sacrifice_id === type && row.sacrifice_num === draws)
    .flatMap(({ reward }) => reward);

/** A lingbao that he has, or that came a moment before, falls to fragments. */
function resultsOf({ data }: Player, prizes: readonly ItemPair[]): SacrificeResult[] {
  // The set grows along the way: of two equal new ones, the first is shown whole and the second as
  // its `fragNum` of fragments.
  const owned = new Set(data.bagData.lingbaoArr.map(({ cfgId }) => cfgId));
  return prizes.map(([key, num]) => {
    const id = Number(key);
    const lingbao = VQLingBaoTbl.getCfg(id);
    if (!lingbao) return { id, num };
    if (owned.has(id)) return { id, num: lingbao.fragNum, isDecompose: true };
    owned.add(id);
    return { id, num: 1 };
  });
}

/** Whether it has risen. It never falls. */
function raiseLevel({ data }: Player, now: number): boolean {
  const { sacrifice: held } = data.vq_antique;
  const level = levelReached(data, now, resetTime());
  // A lower or equal result leaves the stored level alone, and false tells the caller that there
  // is nothing to send.
  if (level <= held.lv) return false;
  held.lv = level;
  return true;
}
