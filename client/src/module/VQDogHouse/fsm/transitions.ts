/*
 * Lays down the dog's state graph: each class ties one event to the states it may start from and
 * the one it leads to. The states raise TO_MOVE, TO_IDLE, TO_INTERACT and END_INTERACT themselves,
 * while the other events have to come from outside them. A new edge needs both a class here and an
 * entry in dogTransitions.
 */
import { FSMTransition } from "../../fsm/FSMTransition";
import { VQDogEvent, VQDogState } from "../VQDogTypes";

const { Idle, Move, DraggingIn, Interact, Ill, Die } = VQDogState;

class DogTransition extends FSMTransition<VQDogState, VQDogEvent> {}

/** He can be picked up only while he stands or walks. */
export class DragTransition extends DogTransition {
  override from = [Idle, Move];
  override to = DraggingIn;
  override event = VQDogEvent.DRAGGING_DOG;
}

export class DraggingInToIdleTransition extends DogTransition {
  override from = DraggingIn;
  override to = Idle;
  override event = VQDogEvent.BACK_TO_IDLE;
}

export class DraggingInToMoveTransition extends DogTransition {
  override from = DraggingIn;
  override to = Move;
  override event = VQDogEvent.BACK_TO_MOVE;
}

export class ToMoveTransition extends DogTransition {
  /**
   * Move is a source too, so that a new aim can reach him while he is already walking.
   */
  override from = [Idle, Move];
  override to = Move;
  override event = VQDogEvent.TO_MOVE;
}

/** He walks to the tub first. */
export class ToShowerTransition extends DogTransition {
  override from = [Idle, Move];
  override to = Move;
  override event = VQDogEvent.TO_SHOWER;
}

export class ToIdleTransition extends DogTransition {
  override from = Move;
  override to = Idle;
  override event = VQDogEvent.TO_IDLE;
}

export class ToInteractTransition extends DogTransition {
  /**
   * From Move he has arrived on foot; from DraggingIn he is set straight onto the furniture, and
   * DraggingInState then leaves out its PutDown line.
   */
  override from = [Move, DraggingIn];
  override to = Interact;
  override event = VQDogEvent.TO_INTERACT;
}

export class EndInteractTransition extends DogTransition {
  override from = Interact;
  override to = Idle;
  override event = VQDogEvent.END_INTERACT;
}

export class SickenTransition extends DogTransition {
  /**
   * Ill and Die are left out, so this event has no edge that would bring a fainted dog back to
   * being merely ill.
   */
  override from = [Idle, Move, DraggingIn, Interact];
  override to = Ill;
  override event = VQDogEvent.SICKEN;
}

/** Only an ill dog dies. */
export class DieTransition extends DogTransition {
  override from = Ill;
  override to = Die;
  override event = VQDogEvent.DEAD;
}

export class RecoverTransition extends DogTransition {
  /**
   * Both lead to Idle, whose onEnter takes him off the bed by seating him on None.
   */
  override from = [Ill, Die];
  override to = Idle;
  override event = VQDogEvent.RECOVER;
}

/**
 * Every call builds new instances, so two callers never share a transition object.
 */
export const dogTransitions = (): DogTransition[] => [
  new DragTransition(),
  new DraggingInToIdleTransition(),
  new DraggingInToMoveTransition(),
  new ToMoveTransition(),
  new ToShowerTransition(),
  new ToIdleTransition(),
  new ToInteractTransition(),
  new EndInteractTransition(),
  new SickenTransition(),
  new DieTransition(),
  new RecoverTransition(),
];
