/** `VQFairyFettets.type` */
export enum FettersType {
  ATK = 1,
  HP = 2,
}

/** The books in the order of their tabs. */
export const BOOK_TYPES = [1, 2, 3, 4] as const;

export enum YMLPlayPage {
  Towers = 0,
  Relics = 1,
  Abyss = 2,
}

/** An attribute as a bond lists it. */
export interface FetterProp {
  key: string;
  name: string;
  unit: string;
  val: number;
}
