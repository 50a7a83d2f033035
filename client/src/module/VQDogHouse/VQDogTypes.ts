import type { PointLike } from "../../../../engine/core";
import type { VQFurnitureType } from "../../../message/enums";

/** How he is. The healthy ones differ in his look. */
export enum VQDogCondition {
  Die = 0,
  Ill = 1,
  Healthy = 2,
  Hungry = 3,
  Dirty = 4,
}

export enum VQDogState {
  Idle = "Idle",
  Move = "Move",
  DraggingIn = "DraggingIn",
  Interact = "Interact",
  Ill = "Ill",
  Die = "Die",
}

export enum VQDogEvent {
  DRAGGING_DOG = "DRAGGING_DOG",
  BACK_TO_IDLE = "BACK_TO_IDLE",
  BACK_TO_MOVE = "BACK_TO_MOVE",
  TO_IDLE = "TO_IDLE",
  TO_MOVE = "TO_MOVE",
  TO_INTERACT = "TO_INTERACT",
  TO_SHOWER = "TO_SHOWER",
  END_INTERACT = "END_INTERACT",
  SICKEN = "SICKEN",
  DEAD = "DEAD",
  RECOVER = "RECOVER",
}

/** What the bubble over his head asks for, in the order in which he asks. */
export enum VQDogBubble {
  None = 0,
  Friendship = 1,
  Food = 2,
  Mood = 3,
  Furniture = 4,
}

/** Which of his figures has changed. */
export enum DogFigure {
  Mood = 0,
  Intimacy = 1,
  Satiety = 2,
}

export interface DogChange {
  type: DogFigure;
  old: number;
  newVal: number;
}

/** The kinds of the needs bar. */
export enum DogBar {
  Satiety = 0,
  Mood = 1,
}

/** His skeleton in a condition, and what he plays standing and walking. */
export interface DogLook {
  path: string;
  idle: string;
  run: string;
}

/** A way-point, with the indexes of those that can be walked to from it. */
export interface Pos extends PointLike {
  readonly moveArr: readonly number[];
  /** He likes to stand here. */
  readonly idle?: boolean;
  /** What he uses from here, and where he is while he does; without a place he stays. */
  readonly furniture?: VQFurnitureType;
  readonly playInteractPos?: PointLike;
}
