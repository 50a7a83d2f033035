/** A tent is drawn as it stands in the camp, and here it fills the room. */
export const TENT_SCALE = 3;
