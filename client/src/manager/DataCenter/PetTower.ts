/*
 * Holds the player's state in the pet tower and renews it from four granted server answers. The
 * info answer puts a new record in place; the set, treasure and reward answers only merge their
 * fields into the one already held. An answer that lacks its payload changes nothing and raises no
 * event.
 */
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson } from "../../../message/commands";
import type { cPetTower } from "../../../message/vq/playModeData";
import { E } from "../E";
import { EventName } from "../EventName";
import { AncientTomb } from "./AncientTomb";
import { GSMIns } from "./DC";

/** The day's run through the pet tower. */
export abstract class PetTower extends AncientTomb {
  petTower: cPetTower | undefined;

  override init(): void {
    super.init();
    GSMIns.onGranted(eCmdType.petTowerInfo, this, this.onPetTowerInfo)
      .onGranted(eCmdType.petTowerSet, this, this.onPetTowerSet)
      .onGranted(eCmdType.petTowerTreasure, this, this.onPetTowerTreasure)
      .onGranted(eCmdType.petTowerReward, this, this.onPetTowerReward);
  }

  /** An attribute of the pet in that slot of the tower's lineup; "HP" is what it has left. */
  getPetTowerProp(index: number, key: string): number {
    // Slots count from 0 and hold [name, value] pairs. With [["HP", 350]] in slot 0, (0, "HP")
    // gives 350; a missing record, slot or name gives 0.
    return this.petTower?.petProp[index]?.find(([name]) => name === key)?.[1] ?? 0;
  }

  onPetTowerInfo({ value1: [, tower] }: Granted<eCmdType.petTowerInfo>): void {
    if (!tower) return;
    this.petTower = fromJson(tower);
    E.ins.event(EventName.VQ_PET_TOWER_UPDATE);
  }

  onPetTowerSet({ value1: [, pets, petProp] }: Granted<eCmdType.petTowerSet>): void {
    if (!pets || !petProp) return;
    this.patchPetTower({ pets: fromJson(pets), petProp: fromJson(petProp) });
    E.ins.event(EventName.VQ_PET_TOWER_SET);
  }

  onPetTowerTreasure({
    value1: [, selCards, cards, petProp],
  }: Granted<eCmdType.petTowerTreasure>): void {
    if (!selCards || !cards || !petProp) return;
    this.patchPetTower({
      selCards: fromJson(selCards),
      cards: fromJson(cards),
      petProp: fromJson(petProp),
    });
  }

  onPetTowerReward({ value2: [, rewardLayer] }: Granted<eCmdType.petTowerReward>): void {
    // A refusal names no floor.
    if (rewardLayer === undefined) return;
    // Floor 0 is kept too: only undefined is turned away.
    this.patchPetTower({ rewardLayer });
    E.ins.event(EventName.VQ_PET_TOWER_REWARD);
  }

  private patchPetTower(news: Partial<cPetTower>): void {
    // Merged in place, so whoever holds the record sees the news. Before the first info answer
    // there is no record to merge into, and the news is dropped.
    if (this.petTower) Object.assign(this.petTower, news);
  }
}
