/** The shape of a body. A circle is an ellipse with equal sides. */
export enum EnumCollisionType {
  CIRCLE = "circle",
}

/** Whether a shot has met anything on its way. */
export enum Flipfootballstate {
  WIN = "win",
  LOSE = "lose",
}
