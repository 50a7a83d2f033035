import type { Json } from "../json";
import type { cPetTower } from "../vq/playModeData";
import type { eCmdType } from "./eCmdType";
import type { Command, Push } from "./layout";

export interface PetsCommands {
  /** Binds a partner to a pet; an empty list frees it. */
  [eCmdType.friendToDeputy]: Command<{
    strvalue: [petId: string, partnerIds: Json<number[]>];
    texts: [petId: string, fIdArr: Json<number[]>];
  }>;
  /** Forms every bond that the pets meet. The reply, which also comes at a login, lists all that are formed. */
  [eCmdType.petBond]: Command<{ texts: [bondIds: Json<number[]>] }>;
  /** The equipment in the bag that waits for pets which have left the lineup of late. */
  [eCmdType.petOutfits]: Command<{ texts: [pieceIds: Json<number[]>] }>;
  [eCmdType.petTowerInfo]: Push<{ texts: [tower: Json<cPetTower>] }>;
  [eCmdType.petTowerSet]: Command<{
    strvalue: [petIds: Json<number[]>];
    texts: [pets: Json<cPetTower["pets"]>, petProp: Json<cPetTower["petProp"]>];
  }>;
  /** Takes one of the cards on offer at that floor, counted from 1; -1 takes none. */
  [eCmdType.petTowerTreasure]: Command<{
    value: [layer: number, offer: number];
    texts: [
      selCards: Json<cPetTower["selCards"]>,
      cards: Json<cPetTower["cards"]>,
      petProp: Json<cPetTower["petProp"]>,
    ];
  }>;
  /** Collects the first-time rewards up to that floor; they come as a bag change of their own. */
  [eCmdType.petTowerReward]: Command<{ value: [layer: number]; numbers: [rewardLayer: number] }>;
  /** The reply, which also comes at a login and each day, counts the purchases by row. */
  [eCmdType.petTowerShop]: Command<{
    value: [id: number, count?: number];
    texts: [bought: Json<Record<string, number>>];
  }>;
}
