/*
 * Moves equipment between the bag and the positions on the body, breaks pieces up for items, and
 * refines positions. Requests are checked against the player's own data first, then the data is
 * changed and the answer sent. A refinement raises the level of the position, not of a piece, so
 * it outlasts a change of equipment. Both ways of refining gather their costs in one inventory
 * delta and end in the same update of resonance and power.
 */
import { stockOf } from "../../client/message/applyInventory";
import { eCmdType, toJson } from "../../client/message/commands";
import { EquipOwner, FunctionOpenType, ServerCounter } from "../../client/message/enums";
import { InventoryAddGS2C } from "../../client/message/game/Inventory";
import {
  EquipDisassembleMSG,
  type EquipPos,
  EquipPutonC2GS,
  EquipPutonGS2C,
} from "../../client/message/game/UserEquipMsg";
import {
  nextRefine,
  RefineAction,
  resonanceOf,
} from "../../client/src/module/VQEquip/rules/refine";
import { VQEquipmentTbl, VQPetEquipmentTbl } from "../../client/src/tbl";
import { raiseLowest } from "../../client/src/module/VQEquip/rules/raiseLowest";
import type { GameServer } from "../GameServer";
import type { Player } from "../Player";
import { count, grant, pay, refreshPower, requireFunction } from "../players";
import { Refused, refuse } from "../refuse";

/** Putting on, refining and breaking up equipment. */
export function equipment(server: GameServer): void {
  // The answer is all that travels: the client too takes the piece from its bag and puts the old one there.
  server.onRecord(EquipPutonC2GS, (player, { idx, equipId, deputyId, equipBody }) => {
    const { data } = player;
    const piece =
      data.bagData.equipArr.find(({ id }) => id === equipId) ?? refuse(Refused.NoSuchEquip);
    // `idx` names the position, `at` is its place in the array; the answer below carries the
    // latter.
    const at = data.equipData.equipPosArr.findIndex((slot) => slot.idx === idx);
    if (piece.pos !== idx || deputyId !== 0 || equipBody !== 0) refuse(Refused.BadRequest);

    const equPos = data.equipData.equipPosArr[at];
    data.delEquipIns(equipId);
    // The old piece must go to the bag before the next line overwrites the position, or it would
    // be lost.
    data.bagData.equipArr.push(...equPos.equArr);
    equPos.equArr = [piece];
    player.send(EquipPutonGS2C.with({ idx: at, equPos }));
    count(player, ServerCounter.EquipPutOn);
    refreshPower(player);
  });

  server.onRecord(EquipDisassembleMSG, (player, request) => {
    const { data } = player;
    const { type, equipIdArr: ids } = request;
    // Duplicates would be paid for twice: the ids 5 and 5 make a set of one, smaller than the list
    // of two, and are refused.
    if (ids.length === 0 || new Set(ids).size < ids.length) refuse(Refused.BadRequest);
    if (!(type in EquipOwner)) refuse(Refused.BadRequest);
    const isPets = type === EquipOwner.Pet;
    const bag = isPets ? data.bagData.depEquArr : data.bagData.equipArr;
    // All pieces are looked up before the first is deleted, so one unknown id refuses the whole
    // request with nothing lost. A piece whose row names no returns yields nothing.
    const returns = ids.flatMap((id) => {
      const { cfgId } = bag.find((piece) => piece.id === id) ?? refuse(Refused.NoSuchEquip);
      return (isPets ? VQPetEquipmentTbl : VQEquipmentTbl).getCfg(cfgId)?.decomposition ?? [];
    });

    for (const id of ids) data.delEquipIns(id, type);
    // The request itself goes back as the sign of removal, ahead of what the pieces yield.
    player.send(request);
    player.send(grant(player, returns, request.z7z8));
    // Broken-up pet equipment does not count here.
    if (!isPets) count(player, ServerCounter.EquipBrokenUp, ids.length);
  });

  server.onCommand(eCmdType.EquipRefine, (player, [action, idx, level]) => {
    requireFunction(player, FunctionOpenType.EquipQuickRefine, server.now);
    const { equipData } = player.data;
    const inv = new InventoryAddGS2C();
    if (action === RefineAction.One) {
      const slot =
        equipData.equipPosArr.find((one) => one.idx === idx) ?? refuse(Refused.BadRequest);
      // A second tap on the same step must not pay for the next one.
      if (slot.level !== level) refuse(Refused.Outdated);
      refine(player, slot, inv);
    } else if (action === RefineAction.All) {
      refineAll(player, inv);
    } else {
      refuse(Refused.BadRequest);
    }
    // Worked out after the levels have risen, whichever way was taken, and before the power is
    // refreshed.
    equipData.refineSuitId = resonanceOf(equipData.equipPosArr);
    refreshPower(player);
    return { numbers: [action], texts: [toJson(equipData.equipPosArr), toJson(inv)] };
  });
}

/** One step, whose cost is added to `spent`. */
function refine(player: Player, slot: EquipPos, spent: InventoryAddGS2C): void {
  const next = nextRefine(slot, player.data.shipGrade);
  // `nextRefine` gives either the step or, as a string, the reason why there is none.
  if (typeof next === "string") refuse(next);
  // Payment comes before the level, so a refusal here leaves the position unraised.
  spent.addInv(pay(player, next.cost));
  slot.level++;
  count(player, ServerCounter.EquipRefined);
}

/** The lowest goes first, since resonance follows the lowest. */
function refineAll(player: Player, spent: InventoryAddGS2C): void {
  const { equipData, shipGrade } = player.data;
  // Undefined tells `raiseLowest` that this position can go no further; the reason does not matter
  // here.
  const costOf = (slot: EquipPos) => {
    const next = nextRefine(slot, shipGrade);
    return typeof next === "string" ? undefined : next.cost;
  };
  // Stock is looked up while the steps are planned, but the payment is made once, for their sum.
  const { steps, costs } = raiseLowest(equipData.equipPosArr, "level", costOf, (key) =>
    stockOf(player.data, key),
  );
  // Without a single step there is nothing to pay or count, and the player is told so.
  if (steps === 0) refuse("没有可以精炼的部位");
  spent.addInv(pay(player, costs));
  count(player, ServerCounter.EquipRefined, steps);
}
