/*
 * Answers the requests to wear, buy, improve and exchange looks, and dresses residents as they
 * grow. Two records lie side by side: `vq_dfData` holds looks with their stars, `fashion_clothes`
 * the pieces that can be worn, and buying a look writes to both. Handlers check first, then take
 * payment where there is one, and alter the player last. What follows from a change, such as props
 * and learned skills, is not worked out in the handlers but in `settle`, which hangs on the
 * server's hooks.
 */
import { eCmdType, toJson } from "../../../client/message/commands";
import { FashionPartType, FashionPropType, FunctionOpenType } from "../../../client/message/enums";
import {
  FashionTakeOffC2GS,
  FashionTakeOffGS2C,
  FashionWearC2GS,
  FashionWearGS2C,
} from "../../../client/message/game/FashionMsg";
import { OneDressFashion } from "../../../client/message/vq/VQLooksMsg";
import {
  isTopStar,
  type LookRow,
  lookRow,
  looksOfKind,
  MEDAL_SLOTS,
  ownsLook,
  PAID,
  pieceOfLook,
} from "../../../client/src/module/VQFashion/rules/looks";
import { takeOff, wear } from "../../../client/src/module/VQFashion/rules/worn";
import { VQFashionClothesTbl } from "../../../client/src/tbl";
import type { CommandHandler, GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { buy, pay, requireFunction, sync, times } from "../../players";
import { stockOf } from "../../../client/message/applyInventory";
import { Refused, refuse } from "../../refuse";
import { wholeNumber } from "../../requests";
import { onGrowth } from "../../residents/growth";
import { packs } from "./packs";
import { wearLookSkill } from "./skills";
import { addPiece, settle, settleWardrobe } from "./wardrobe";

/** Clothes, weapons, wings, tents and medals: where they come from, who wears them, and their stars. */
export function fashion(server: GameServer): void {
  packs(server);
  onGrowth(server, adorn);
  server.onWake(settle);
  server.onAnswered(settle);

  server.onRecord(FashionWearC2GS, fashionWear);
  server.onRecord(FashionTakeOffC2GS, fashionTakeOff);
  server.onCommand(eCmdType.dressFashion1, fashion1);
  server.onCommand(eCmdType.dressFashion2, fashion2);
  server.onCommand(eCmdType.dressFashion3, fashion3);
  server.onCommand(eCmdType.dressFashion4, fashion4);
  server.onCommand(eCmdType.dressFashion5, fashion5);
}

function fashionWear(player: Player, { fashionId, idx }: FashionWearC2GS): void {
  const { data } = player;
  requireFunction(player, FunctionOpenType.Fashion, player.server.now);
  const piece = VQFashionClothesTbl.getCfg(fashionId) ?? refuse(Refused.BadRequest);
  // From here on the slot is the checked one, and the answer carries it too: for anything but a
  // medal the client gets 0 back, whatever it sent.
  const slot = slotOf(piece.part_type, idx);
  if (!data.fashionData.fashion_clothes.includes(fashionId)) refuse(Refused.ConditionUnmet);
  wear(data, piece, slot);
  sendLooks(player);
  player.send(FashionWearGS2C.with({ fashionId, idx: slot }));
}

function fashionTakeOff(player: Player, { fashionType, idx }: FashionTakeOffC2GS): void {
  requireFunction(player, FunctionOpenType.Fashion, player.server.now);
  // A numeric enum also has its values as keys, so `in` accepts the numbers of known parts.
  if (!(fashionType in FashionPartType)) refuse(Refused.BadRequest);
  const slot = slotOf(fashionType, idx);
  takeOff(player.data, fashionType, slot);
  sendLooks(player);
  player.send(FashionTakeOffGS2C.with({ fashionType, idx: slot }));
}

/**
 * Buys a look for one of its activation items and enters it at star 1, together with the piece
 * that lets it be worn.
 */
const fashion1: CommandHandler<eCmdType.dressFashion1> = (player, [id, kind]) => {
  const { data } = player;
  const row = paidLook(player, kind, id);
  const looks = looksOfKind(data.vq_dfData, kind);
  // A row without a gender suits everybody.
  if (row.gender && row.gender !== data.sex) refuse(Refused.BadRequest);
  // Must come before the payment: a second purchase would cost an item and set the stars back to
  // 1.
  if (looks[id]) refuse(Refused.Outdated);
  const inv = pay(player, [[row.activate_cost ?? 0, 1]]);
  looks[id] = OneDressFashion.with({ cfgId: id, star: 1 });
  addPiece(player, pieceOfLook(kind, id, data.sex));
  // The pieces go out on their own, since the texts of the answer hold only the looks and the
  // inventory.
  player.send(data.fashionData);
  return { numbers: [id, kind], texts: [toJson(data.vq_dfData), toJson(inv)] };
};

const fashion2: CommandHandler<eCmdType.dressFashion2> = (player, [id, star, item, kind]) => {
  const { data } = player;
  const row = paidLook(player, kind, id);
  const look = looksOfKind(data.vq_dfData, kind)[id] ?? refuse(Refused.ConditionUnmet);
  if (isTopStar(look.star)) refuse(Refused.TopLevel);
  // A second tap on the same star must not pay for the next one.
  if (star !== look.star) refuse(Refused.Outdated);
  // The client names the item it pays with, so it has to be one of the two that this row accepts.
  if (item !== row.activate_cost && item !== row.start_cost) refuse(Refused.BadRequest);
  const inv = pay(player, [[item, 1]]);
  look.star++;
  return { numbers: [id, look.star, kind], texts: [toJson(data.vq_dfData), toJson(inv)] };
};

/**
 * Trades in the whole stock of a look's activation item at once, allowed only when its stars are
 * full. With 4 in stock, all 4 are taken and the row's `rechange` is given 4 times.
 */
const fashion3: CommandHandler<eCmdType.dressFashion3> = (player, [id, kind]) => {
  const { data } = player;
  const row = paidLook(player, kind, id);
  const item = row.activate_cost ?? 0;
  const spare = stockOf(data, item);
  // A look that he does not own counts as star 0 here.
  if (!isTopStar(looksOfKind(data.vq_dfData, kind)[id]?.star ?? 0)) refuse(Refused.ConditionUnmet);
  if (spare < 1) refuse(Refused.TooFewItems);
  const inv = buy(player, [[item, spare]], times(row.rechange, spare));
  return { numbers: [kind], texts: [toJson(inv)] };
};

/**
 * One command for both ways: it takes the look off if it is the one worn, and puts it on
 * otherwise. The answer holds 0 or the id accordingly.
 */
const fashion4: CommandHandler<eCmdType.dressFashion4> = (player, [id, kind]) => {
  const { data } = player;
  requireFunction(player, FunctionOpenType.Fashion, player.server.now);
  if (!ownsLook(data, kind, id)) refuse(Refused.ConditionUnmet);
  const piece =
    VQFashionClothesTbl.getCfg(pieceOfLook(kind, id, data.sex)) ?? refuse(Refused.BadRequest);
  const worn = { [FashionPropType.Hero]: data.job, [FashionPropType.Weapon]: data.jobW };
  // A kind that is not among these three yields undefined, which equals no id, so such a look is
  // put on and not taken off.
  const isWorn = { ...worn, [FashionPropType.Tent]: data.jobT }[kind] === id;
  if (isWorn) takeOff(data, piece.part_type);
  else wear(data, piece);
  sendLooks(player);
  return { numbers: [isWorn ? 0 : id, kind], texts: [toJson(data.vq_dfData)] };
};

const fashion5: CommandHandler<eCmdType.dressFashion5> = (player, [id, kind]) => {
  const row = paidLook(player, kind, id);
  // The star comes from the player's own record and not from the request, because it decides which
  // skill the look gives.
  const look = looksOfKind(player.data.vq_dfData, kind)[id] ?? refuse(Refused.ConditionUnmet);
  const isWorn = wearLookSkill(player, kind, row, look.star);
  return { numbers: [isWorn ? id : 0, kind], texts: [toJson(player.data.vq_dfData)] };
};

/**
 * The common gate of the commands that deal in paid looks: it hands back a row only if the
 * function is open, the row exists and its type is `PAID`.
 */
function paidLook(player: Player, kind: number, id: number): LookRow {
  requireFunction(player, FunctionOpenType.Fashion, player.server.now);
  const row = lookRow(kind, id) ?? refuse(Refused.BadRequest);
  return row.fashion_type === PAID ? row : refuse(Refused.BadRequest);
}

/**
 * Medals have slots from 0 to `MEDAL_SLOTS - 1`; any other part has just slot 0, and the number
 * sent for it is ignored.
 */
const slotOf = (part: number, slot: number): number =>
  part === FashionPartType.MEDAL ? wholeNumber(slot, 0, MEDAL_SLOTS - 1) : 0;

/**
 * The full set goes out each time, so callers need not know which fields `wear` or `takeOff` has
 * touched.
 */
function sendLooks(player: Player): void {
  sync(
    player,
    "skinCloth",
    "skinWeapon",
    "skinWing",
    "skinTent",
    "skinMedal",
    "job",
    "jobW",
    "jobT",
  );
}

const WINGS = [7201, 7202, 7203];
const TENTS = [7301, 7302, 7303];
const MEDALS = [7401, 7402, 7403, 7404, 7405];
/** From this level on a resident has more to show than clothes and a weapon. */
const FINERY_LEVEL = 18;

function adorn(resident: Player): void {
  const { data, chance } = resident;
  // The tent doubles as the mark that the finery has been handed out. It is set below whatever the
  // other rolls bring, so later growth does not roll again.
  if (data.shipGrade >= FINERY_LEVEL && !data.skinTent) {
    if (chance.random() < 0.3) data.skinWing = chance.pick(WINGS);
    if (chance.random() < 0.5) data.skinMedal = [chance.pick(MEDALS), 0, 0];
    data.skinTent = chance.pick(TENTS);
  }
  const { skinCloth, skinWeapon, skinWing, skinTent, skinMedal } = data;
  for (const id of [skinCloth, skinWeapon, skinWing, skinTent, ...skinMedal]) {
    const piece = VQFashionClothesTbl.getCfg(id);
    // Empty places hold 0, and an id without a row has nothing to put on.
    if (!piece) continue;
    addPiece(resident, id);
    wear(data, piece);
  }
  // Last, because the props are worked out from the pieces added above. `settle` would pass a
  // resident over.
  settleWardrobe(resident);
}
