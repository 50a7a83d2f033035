/*
 * Changes who stands in the lineup and settles what pets leaving it hand on. The request is
 * checked completely first; then `seat` swaps the pets, passes levels and outfit to heirs and
 * returns the rest to the bag. The formation, achievement count and pet stats follow, and the
 * heirs are announced last, once everything is in place.
 */
import { enumInvZ7Z8Str, ServerCounter } from "../../../client/message/enums";
import { DeputyEquipPos, type DeputyGS2C } from "../../../client/message/game/DeputyGS2C";
import { FormationOne, SetFormationC2GS } from "../../../client/message/game/FormationMsg";
import { InventoryAddGS2C } from "../../../client/message/game/Inventory";
import { DeputyPos } from "../../../client/message/game/UserDeputyData";
import { DEFAULT_FORMATION, HERO_ID } from "../../../client/message/lineup";
import { lineupRefusal, SLOT_OPEN_IDS } from "../../../client/src/module/VQPet/rules/formation";
import { bequestOf, closedGems } from "../../../client/src/module/VQPet/rules/inheritance";
import { levelCost } from "../../../client/src/module/VQPet/rules/conversion";
import { wornByPet } from "../../../client/src/module/VQProp/fightProps";
import { lineupPets } from "../../../client/src/module/VQProp/power";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { book, count, requireFunction, sync } from "../../players";
import { Refused, refuse } from "../../refuse";
import { tellHeirs } from "./heirs";
import { giveBack, ownPet, refreshPets, takeFromBag } from "./herd";
import { dressAgain, noteOutfit, notePaidBack } from "./oldOutfits";

/** The formation names who stands where; `deputyPosArr` holds those pets, and the bag the others. */
export function formation(server: GameServer): void {
  server.onRecord(SetFormationC2GS, (player, request) => {
    const { formation_type, idx, deputyId } = request.formation;
    // Both lists must be equally long and free of repeats: slots 1, 2, 3 with pets A, A, B fail
    // because the set holds only two.
    const isWhole = [idx, deputyId].every(
      (list) => new Set(list).size === idx.length && list.length === idx.length,
    );
    if (formation_type !== DEFAULT_FORMATION || !isWhole || !deputyId.includes(HERO_ID))
      refuse(Refused.BadRequest);
    // Slots count from 1, so 0 or a number past the list finds no id and is refused.
    for (const slot of idx)
      requireFunction(player, SLOT_OPEN_IDS[slot - 1] ?? refuse(Refused.BadRequest), server.now);
    // The hero has a place in the formation but no entry in `deputyPosArr`, so he is left out
    // here.
    const places = deputyId
      .flatMap((id, at) =>
        id === HERO_ID
          ? []
          : Object.assign(new DeputyPos(), { idx: idx[at], deputy: ownPet(player, id) }),
      )
      .sort((a, b) => a.idx - b.idx);
    const refusal = lineupRefusal(places.map(({ deputy }) => deputy));
    if (refusal) refuse(refusal);

    const { data } = player;
    // Read before `seat` changes the lineup; the newcomers are found by comparing with it.
    const before = lineupPets(data);
    const heirs = seat(player, places);
    data.formationData.formationArr = [
      FormationOne.with({ idx: [...idx], deputyId: [...deputyId] }),
    ];
    sync(player, "formationData");
    player.send(data.deputyData);
    const fromBag = lineupPets(data).filter((pet) => !before.includes(pet));
    for (const pet of fromBag) dressAgain(player, pet);
    // The count is the most that have ever stood there together.
    const most = data.achieveData.getType1One(ServerCounter.PetsInLineup, 0)?.[0].val ?? 0;
    // The counter adds up, so only the gain is counted: with a best of 3 and 5 pets now, 2 is
    // added.
    if (places.length > most) count(player, ServerCounter.PetsInLineup, places.length - most);
    refreshPets(player);
    tellHeirs(player, heirs);
  });
}

/** A pet from the bag inherits from the one that it puts out of the lineup. Gives the heirs by those. */
function seat(player: Player, places: DeputyPos[]): Map<DeputyGS2C, DeputyGS2C> {
  const { data } = player;
  const heirs = new Map<DeputyGS2C, DeputyGS2C>();
  const before = lineupPets(data);
  const after = places.map(({ deputy }) => deputy);
  const returned = new InventoryAddGS2C();
  returned.z7z8Str = enumInvZ7Z8Str.noPopSettlement;
  for (const { idx, deputy: leaver } of data.deputyData.deputyPosArr) {
    // A pet that merely moves to another slot has not left, and keeps everything.
    if (after.includes(leaver)) continue;
    // The heir must take the leaver's own slot and come from outside the old lineup. If a pet
    // already in the lineup moves there, nobody inherits.
    const heir = places.find(
      (place) => place.idx === idx && !before.includes(place.deputy),
    )?.deputy;
    // Has to come before `bequeath`, which changes what the leaver wears.
    noteOutfit(player, leaver);
    if (heir) {
      bequeath(player, leaver, heir);
      heirs.set(leaver, heir);
    }
    // After a bequest these are the pieces that the heir did not keep, his own old ones included;
    // without an heir, all that the leaver wore.
    returned.depEquArr.push(...wornByPet(leaver.equipArr.at(0)));
    for (const gem of leaver.gemIdArr) if (gem) returned.addItem(gem, 1);
    // The leaver gets new empty arrays rather than having the old ones emptied, because the heir
    // may now hold the same `fIdArr`.
    returned.deputyArr.push(Object.assign(leaver, { equipArr: [], gemIdArr: [], fIdArr: [] }));
  }
  takeFromBag(player, after);
  data.deputyData.deputyPosArr = places;
  if (returned.deputyArr.length > 0) player.send(book(player, returned));
  return heirs;
}

/**
 * The two trade levels where the heir gains by it; levels that it cannot hold are paid back. What
 * does not suit the heir stays with the leaver.
 */
function bequeath(player: Player, leaver: DeputyGS2C, heir: DeputyGS2C): void {
  // Worked out before either pet is changed.
  const bequest = bequestOf(leaver, heir);
  // With the leaver at 80, the heir at 10 and a bequest of 60, the cost of levels 60 to 80 is paid
  // back, the leaver drops to 10 and the heir rises to 60.
  if (bequest.lv > heir.lv) {
    const lost = leaver.lv - bequest.lv;
    if (lost > 0) notePaidBack(player, leaver, bequest.lv, leaver.lv);
    giveBack(player, lost, levelCost(leaver.cfgId, bequest.lv, leaver.lv));
    leaver.lv = heir.lv;
  }
  const kept = wornByPet(bequest.equipArr.at(0));
  const worn = [leaver, heir].flatMap(({ equipArr }) => wornByPet(equipArr.at(0)));
  const rest = worn.filter((piece) => !kept.includes(piece));
  leaver.equipArr = [DeputyEquipPos.with({ pos1: rest })];
  // Gems that the heir cannot take and those he had before go to the leaver, from whom `seat`
  // returns them to the bag.
  leaver.gemIdArr = [...closedGems(bequest, leaver.gemIdArr), ...heir.gemIdArr];
  // Must stay last: the lines above still need the heir's old level, equipment and gems.
  Object.assign(heir, bequest, { fIdArr: leaver.fIdArr });
}
