/** The idle animations of figures on screens. */
export enum UIAniEm {
  Idle = "idle_a",
  /** Greets now and then. */
  Idle2 = "idle2_a",
  /** Sits with closed eyes. */
  Idle5 = "idle5_a",
}

/** What lies on the ground in the exploration. */
export enum DropType {
  Item = 0,
  Equip = 1,
}
