/** The idle animations of figures on screens. */
export enum UIAniEm {
  Idle = "idle_a",
  /** Greets now and then. */
  Idle2 = "idle2_a",
}
