/*
 * Three requests work on a pet's talent tree: learning the next node, choosing one of two ways,
 * and resetting. Each begins with `treeOf`, which checks the right to talents and finds the
 * player's tree or makes a fresh one. Upgrades note what they cost in the tree's own ledger,
 * `inv`, and a reset pays back from the old tree before it is forgotten.
 */
import { FunctionOpenType, PET_QUALITY_SSS } from "../../../client/message/enums";
import { DeputyGS2C } from "../../../client/message/game/DeputyGS2C";
import { InventoryAddGS2C } from "../../../client/message/game/Inventory";
import {
  type PetTalenData,
  SelectTalentGroupC2GS,
  UserPetTalenResetC2GS,
  UserPetTalenResetGS2C,
  UserPetTalenUpgradeC2GS,
  UserPetTalenUpgradeGS2C,
} from "../../../client/message/game/userPetTalenMsg";
import { itemsOf, paysInPets } from "../../../client/src/module/VQPet/rules/costs";
import { nextTalent } from "../../../client/src/module/VQPet/rules/talents";
import {
  freshTalent,
  talentRefund,
  talentRefusal,
  TRANSFER_LEVEL,
  withNode,
} from "../../../client/src/module/VQPetTalent/rules";
import { petTalentOf } from "../../../client/src/module/VQProp/fightProps";
import { type ItemPair, VQPetTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { grant, pay, requireFunction } from "../../players";
import { Refused, refuse } from "../../refuse";
import { consumePets, ownPet, refreshPets, sparePets } from "./herd";

/** The talents of starred pets. A tree belongs to a kind of pet, and outlives the pet itself. */
export function talents(server: GameServer): void {
  const treeOf = (player: Player, petId: number) => {
    requireFunction(player, FunctionOpenType.PetTalent, server.now);
    const pet = ownPet(player, petId);
    const row = VQPetTbl.getCfg(pet.cfgId);
    // Kinds of pet without a tree and kinds below SSS are turned away here, so the handlers can
    // rely on `row`.
    if (!row?.frontTalentgroup || row.quality < PET_QUALITY_SSS) refuse(Refused.ConditionUnmet);
    // A fresh tree is not yet in the player's record. The upgrade and the reset put theirs there
    // through `keep`.
    const held = petTalentOf(player.data, row.frontTalentgroup, row.talentGroupA, row.talentGroupB);
    return { pet, row, talent: held ?? freshTalent(row) };
  };

  server.onRecord(UserPetTalenUpgradeC2GS, (player, { petId, talentGroup, costPetIdArr }) => {
    const { pet, row, talent } = treeOf(player, petId);
    const node = nextTalent(row, talent) ?? refuse(Refused.TopLevel);
    // The next node is worked out here, not taken from the client. A request made for another
    // group, say before the way was changed, must not pay for a node the player did not see.
    if (node.talentGroup !== talentGroup) refuse(Refused.Outdated);
    const refusal = talentRefusal(node, row, player.data.cLv);
    if (refusal) refuse(refusal);
    const offered = sparePets(player, costPetIdArr, pet);
    if (!paysInPets(node.cost, offered)) refuse(Refused.ConditionUnmet);

    player.send(pay(player, itemsOf(node.cost)));
    consumePets(player, offered);
    const petTalenData = withNode(talent, node);
    // The cost must be noted before the tree is sent, or the client would get a ledger without
    // this step.
    invest(petTalenData, itemsOf(node.cost), offered);
    keep(player, petTalenData);
    player.send(UserPetTalenUpgradeGS2C.with({ petTalenData, costPetIdArr }));
    refreshPets(player);
  });

  // Changing the way is free, and what was learned on the old one counts on the new.
  server.onRecord(SelectTalentGroupC2GS, (player, { petId, talentGroup }) => {
    const { talent } = treeOf(player, petId);
    if (talent.frontTalentLv < TRANSFER_LEVEL) refuse(Refused.ConditionUnmet);
    if (![talent.talentGroupA, talent.talentGroupB].includes(talentGroup))
      refuse(Refused.BadRequest);
    if (talentGroup === talent.selectTalent) refuse(Refused.Outdated);
    talent.selectTalent = talentGroup;
    // Only a stage of 0 becomes 1. Whoever changes his way at stage 3 stays at 3.
    talent.talentStage ||= 1;
    player.send(talent);
    refreshPets(player);
  });

  server.onRecord(UserPetTalenResetC2GS, (player, { petId }) => {
    const { row, talent } = treeOf(player, petId);
    // An empty ledger means that nothing was spent, so there is nothing to give back.
    if (talent.inv.length === 0) refuse(Refused.ConditionUnmet);
    // `talent` still refers to the old tree, so the refund can be worked out from it after the
    // fresh one has taken its place.
    const petTalenData = freshTalent(row);
    keep(player, petTalenData);
    player.send(
      UserPetTalenResetGS2C.with({ petTalenData, inv: [grant(player, talentRefund(talent))] }),
    );
    refreshPets(player);
  });
}

/**
 * Leaves one tree for each `frontTalentGroup`: an older one of the same group is dropped and the
 * new one goes to the end.
 */
function keep({ data: { userPetTaletData: trees } }: Player, talent: PetTalenData): void {
  const others = trees.petTalenArr.filter(
    (one) => one.frontTalentGroup !== talent.frontTalentGroup,
  );
  trees.petTalenArr = [...others, talent];
}

/** Of a pet only the kind is noted: its levels have been paid back. */
function invest(talent: PetTalenData, items: ItemPair[], pets: DeputyGS2C[]): void {
  // The first upgrade creates the one entry in which all later costs add up. A numeric key is an
  // item, any other a currency: [7, 5] adds 5 of item 7.
  const ledger = (talent.inv[0] ??= new InventoryAddGS2C());
  for (const [key, count] of items) {
    if (typeof key === "number") ledger.addItem(key, count);
    else ledger.addCurrency(key, count);
  }
  ledger.deputyArr.push(...pets.map(({ cfgId }) => DeputyGS2C.with({ cfgId })));
}
