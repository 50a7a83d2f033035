/** The side lines that end on the player's word: each kind has its own test and price. */
import { ExploreEventType, ServerCounter } from "../../../client/message/enums";
import {
  ExploreRouletteTurnC2GS,
  ExploreRouletteTurnGS2C,
  ExploreSubLineFinishC2GS,
} from "../../../client/message/game/ExploreMapMsg";
import {
  elementValueOf,
  fittingPet,
  itemRowOf,
  MOST_HELPERS,
  npcHelperName,
  ownsArtifact,
  rewardOf,
} from "../../../client/src/module/VQBigWorld/rules";
import { skipCostOf } from "../../../client/src/module/mini-games/rules";
import {
  type ItemPair,
  VQExploreSideEventArtifactTbl,
  VQExploreSideEventElementTbl,
  VQExploreSideEventElePartnerTbl,
  VQExploreSideEventMinigameTbl,
  VQExploreSideEventPowerTbl,
  VQExploreSideEventRouletteTbl,
  type VQExploreSideEventTbl,
} from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import { guildOf } from "../../guilds";
import type { Player } from "../../Player";
import { buy, count, drawRow } from "../../players";
import { Refused, refuse } from "../../refuse";
import { finishSideLine, requireOpenLine } from "./lands";

/**
 * Both handlers go through requireOpenLine and end in finishSideLine. Between the two they differ:
 * the first settles cost and reward in a single step, while the wheel is paid turn by turn and may
 * take several requests before its line ends.
 */
export function sideLines(server: GameServer): void {
  server.onRecord(ExploreSubLineFinishC2GS, (player, request) => {
    const open = requireOpenLine(player, request.subLineId);
    // The kind's test runs here and refuses by throwing, before anything is paid or counted.
    const cost = costToFinish(player, open.row, request);
    const reward = rewardOf(open.row);
    // With neither cost nor reward nothing is booked, and the finish message carries an empty
    // list.
    const deltas = cost.length + reward.length > 0 ? [buy(player, cost, reward)] : [];
    // Counted for a skipped game as well as a played one, and before finishSideLine, so that a
    // line waiting on this counter can open in the same answer.
    if (open.row.exploreSideType === ExploreEventType.Minigame)
      count(player, ServerCounter.MiniGames);
    finishSideLine(player, open, deltas);
  });

  // Each prize is won once; the last one ends the line.
  server.onRecord(ExploreRouletteTurnC2GS, (player, { subLineId }) => {
    const open = requireOpenLine(player, subLineId, ExploreEventType.Roulette);
    const wheel =
      VQExploreSideEventRouletteTbl.getCfg(open.row.exploreSideEventId) ??
      refuse(Refused.BadRequest);
    // Each weight is tied to its slot before the won ones are filtered out, because filtering
    // shifts positions. With slot 1 of four won, the rest are still 0, 2 and 3, and the drawn
    // number still points at the right bonus.
    const left = wheel.rate
      .map((weight, slot) => ({ weight, slot }))
      .filter(({ slot }) => !open.line.roulettes.includes(slot));
    const { slot } = drawRow(player.chance, left);
    // Paid before the slot is noted: if buy throws, the slot has not been used up.
    const reward = [buy(player, wheel.cost, [wheel.bonus[slot]])];
    open.line.roulettes.push(slot);
    player.send(open.land.copyOne());
    player.send(ExploreRouletteTurnGS2C.with({ subLineId, roulette: slot, reward }));
    // The list was made before this turn, so a length of 1 means that the last prize has just been
    // won. The prize has already gone out with the turn, so the line ends without a further
    // reward.
    if (left.length === 1) finishSideLine(player, open);
  });
}

/** Refuses a line whose condition is not met, and the kinds that end in another way. */
function costToFinish(
  player: Player,
  row: VQExploreSideEventTbl,
  { itemId, friendUsernames }: ExploreSubLineFinishC2GS,
): ItemPair[] {
  const { data } = player;
  const id = row.exploreSideEventId;
  // A kind that only asks for a condition costs nothing when it holds, which is the empty list;
  // otherwise the refusal ends the request.
  const freeIf = (holds: boolean) => (holds ? [] : refuse(Refused.ConditionUnmet));
  switch (row.exploreSideType) {
    case ExploreEventType.Dialogue:
    case ExploreEventType.Notes:
    case ExploreEventType.Merchant:
      return [];
    case ExploreEventType.SpecialItem:
      // Nothing is tested here: the items become the price, and taking them is left to buy in the
      // caller.
      return itemRowOf(row)?.cost ?? [];
    case ExploreEventType.Minigame:
      // An item id asks for a skip and brings its cost; without one there is no price.
      return itemId
        ? skipCostOf(VQExploreSideEventMinigameTbl.getCfg(id) ?? refuse(Refused.BadRequest), itemId)
        : [];
    case ExploreEventType.Artifact:
      return freeIf(ownsArtifact(data, VQExploreSideEventArtifactTbl.getCfg(id)?.condition ?? 0));
    case ExploreEventType.Pet:
      // Any pet that fittingPet finds will do; only its presence matters and it is not used up.
      return freeIf(fittingPet(data, row) !== undefined);
    case ExploreEventType.Power:
      return freeIf(data.combatPower >= (VQExploreSideEventPowerTbl.getCfg(id)?.condition ?? 0));
    case ExploreEventType.Element:
      return freeIf(areStrongEnough(player, id, friendUsernames));
    default:
      return refuse(Refused.BadRequest);
  }
}

/** Helpers are the contest's own companions and the player's guild mates. */
function areStrongEnough(player: Player, id: number, names: string[]): boolean {
  const contest = VQExploreSideEventElementTbl.getCfg(id) ?? refuse(Refused.BadRequest);
  // A set drops repeats, so three names with one given twice leave 2 and are refused. Otherwise
  // one helper's strength would be added twice.
  if (names.length > MOST_HELPERS || new Set(names).size < names.length) refuse(Refused.BadRequest);
  // The contest's own companions are looked for first, then guild mates other than the player. A
  // name that fits neither refuses the whole request instead of counting as 0.
  const valueOf = (name: string): number => {
    const npc = contest.elePartner.find((one) => npcHelperName(one) === name);
    if (npc) return VQExploreSideEventElePartnerTbl.getCfg(npc)?.power ?? 0;
    const mate = guildOf(player)?.members.find((one) => one !== player && one.username === name);
    return elementValueOf(mate?.data ?? refuse(Refused.NoSuchPlayer));
  };
  // The sum has to reach the condition, and equal is enough: helpers worth 300 and 250 pass a
  // condition of 550. With no names the sum is 0, as the player's own strength is not added.
  return names.reduce((sum, name) => sum + valueOf(name), 0) >= contest.condition;
}
