/** `VQPet.type`: the same numbers as `UnitType`. */
export enum PetTypeEm {
  Animal = 1,
  Machine = 2,
  Sprite = 3,
}

export enum FakeWorldMosnterMonsterTypeEm {
  HundredAnimal = 1,
  HolyMachine = 2,
  Ghost = 3,
}

/** The hundreds are the pet's type. */
export enum PetBreedEm {
  Animal1 = 101,
  Animal2 = 102,
  Animal3 = 103,
  Animal4 = 104,
  Machine1 = 201,
  Machine2 = 202,
  Machine3 = 203,
  Machine4 = 204,
  Sprite1 = 301,
  Sprite2 = 302,
  Sprite3 = 303,
  Sprite4 = 304,
}

// A quality code is grade x 100 + plus; each rebirth adds 1000.
export const PET_QUALITY_S = 500;
export const PET_QUALITY_SSS = 700;

export enum FairyBookType {
  BaiShou = 1,
  ShenJi = 2,
  GuLing = 3,
  Boss = 4,
}

/** The dog's furniture; it uses none of the kinds 6 to 8. */
export enum VQFurnitureType {
  None = 0,
  Bed = 1,
  Table = 2,
  Chair = 3,
  Kitchen = 4,
  Bathtub = 5,
  Clock = 6,
  FishTank = 7,
  Bookshelf = 8,
  Balcony = 9,
}
