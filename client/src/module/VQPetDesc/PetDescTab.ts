/** The pages of a pet's detail window. */
export enum PetDescTab {
  Level,
  Equip,
  Talent,
  Conflate,
  Desc,
}
