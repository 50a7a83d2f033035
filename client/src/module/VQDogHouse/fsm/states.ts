import { chance } from "../../../../../engine/core";
import { DogTalkEm, VQFurnitureType } from "../../../../message/enums";
import type { VQPartnerInteractFurnitureTbl } from "../../../tbl";
import type { FSM } from "../../fsm/FSM";
import type { FSMContext, FSMState } from "../../fsm/FSMTypes";
import { WorldObjectDirEm } from "../../fakeWorld/FakeWorldDefines";
import type { VQDogActionProxy } from "../VQDogActionProxy";
import type { VQDogDataBase } from "../VQDogDataBase";
import { type VQDogMoveProxy, VQDogMoveResult } from "../VQDogMoveProxy";
import { type Pos, VQDogCondition, VQDogEvent, VQDogState } from "../VQDogTypes";

/** What the states do with him, and what they know. */
export interface DogActor {
  readonly dataMgr: VQDogDataBase;
  readonly moves: VQDogMoveProxy;
  readonly actions: VQDogActionProxy;
  say(talk: DogTalkEm): void;
  /** Puts him where he uses a piece of furniture. */
  setDogInInteractPos(type: VQFurnitureType): Pos | undefined;
  /** He has begun to use one, or has stopped. */
  usesFurniture(type: VQFurnitureType, isUsing: boolean): void;
  /** Raises him onto a piece of furniture, or with none puts him on the floor. */
  seat(type: VQFurnitureType): void;
  lift(isLifted: boolean): void;
}

/** Where an event sends him: to a point, or to a piece of furniture, which he then uses. */
export interface DogAim {
  pos?: Pos;
  furniture?: VQFurnitureType;
}

/** Seconds between two decisions, and of a single antic. */
const REST = [2.5, 6] as const;
const ANTIC_SECONDS = 4.2;
const CHANCE = { antic: 0.45, furniture: 0.35, talk: 0.3 };
/** What he does out of sheer good spirits: he greets, looks about, sits, stretches. */
const ANTICS = ["idle2", "idle3", "idle4", "idle1"];
const BEG = "idle2";
const ILL_TALK_SECONDS = 12;
const SKIN_ROOT = "dynamic/skin/";
/** He shows his back only on a way that climbs by more than this for each unit sideways. */
const STEEP = 0.35;

const { LeftUp, LeftDown, RightUp, RightDown } = WorldObjectDirEm;

abstract class DogState implements FSMState<VQDogState, VQDogEvent> {
  abstract id: VQDogState;
  stateMachine: FSM<VQDogState, VQDogEvent> | undefined = undefined;

  constructor(protected readonly dog: DogActor) {}

  protected raise(event: VQDogEvent, aim?: DogAim): void {
    this.stateMachine?.triggerEvent(event, aim);
  }
}

/** He stands, shows off, begs while he is hungry, and then goes for a walk or to his furniture. */
class IdleState extends DogState {
  override id = VQDogState.Idle;
  private left = 0;

  onEnter(): void {
    this.left = chance.between(...REST);
    this.dog.seat(VQFurnitureType.None);
    void this.dog.actions.playIdle();
    this.dog.actions.turnToFront();
  }

  onUpdate({ showInteractComp }: FSMContext, seconds: number): void {
    // He waits for what he is about to be given.
    if (showInteractComp) return;
    this.left -= seconds;
    if (this.left <= 0) this.decide();
  }

  private decide(): void {
    const { actions, dataMgr } = this.dog;
    const isHungry = dataMgr.getDogState() === VQDogCondition.Hungry;
    if (chance.random() < CHANCE.antic) {
      this.left = ANTIC_SECONDS;
      actions.playAction(actions.idleOrRunPath, isHungry ? BEG : chance.pick(ANTICS));
      if (isHungry) this.dog.say(DogTalkEm.Hungry);
      else if (chance.random() < CHANCE.talk) this.dog.say(DogTalkEm.Bored);
      return;
    }
    const aim = this.aim();
    if (aim) this.raise(VQDogEvent.TO_MOVE, aim);
    else this.onEnter();
  }

  private aim(): DogAim | undefined {
    const { moves, dataMgr } = this.dog;
    if (chance.random() < CHANCE.furniture) {
      // What he has just got up from can wait.
      const usable = moves._interactPosArr.filter(
        (pos) => pos !== moves._curPos && dataMgr.checkFurnitureCanUse(pos.furniture ?? 0),
      );
      // He takes a bath only when somebody sends him.
      const pos = chance.weighted(usable, ({ furniture = 0 }) =>
        furniture === VQFurnitureType.Bathtub
          ? 0
          : (dataMgr.getFurnitureCfgByType(furniture)?.furniture_weight ?? 0),
      );
      if (pos) return { pos, furniture: pos.furniture };
    }
    const others = moves._idlePosArr.filter((pos) => pos !== moves._curPos);
    return others.length > 0 ? { pos: chance.pick(others) } : undefined;
  }
}

class MoveState extends DogState {
  override id = VQDogState.Move;
  private furniture: VQFurnitureType | undefined = undefined;

  onEnter(_context: FSMContext, _event?: VQDogEvent, aim?: unknown): void {
    const { pos, furniture } = (aim ?? {}) as DogAim;
    const { moves, actions } = this.dog;
    const end = pos ?? moves.getInteractPos(furniture ?? 0) ?? moves._curPos;
    this.furniture = furniture;
    void moves.moveToTarget(end);
    actions.playRun();
  }

  onUpdate(_context: FSMContext, seconds: number): void {
    const { moves, actions } = this.dog;
    const result = moves.updateMove(seconds);
    if (result !== VQDogMoveResult.PathEmpty) actions.setDir(directionOf(moves.heading));
    if (result === VQDogMoveResult.Normal) return;
    if (this.furniture) this.raise(VQDogEvent.TO_INTERACT, { furniture: this.furniture });
    else this.raise(VQDogEvent.TO_IDLE);
  }

  onExit(): void {
    this.dog.moves.clear();
  }
}

class DraggingInState extends DogState {
  override id = VQDogState.DraggingIn;

  onEnter(): void {
    this.dog.lift(true);
    this.dog.actions.turnToFront();
    this.dog.actions.playRun();
    this.dog.say(DogTalkEm.Lifted);
  }

  onExit(_context: FSMContext, event?: VQDogEvent): void {
    this.dog.lift(false);
    if (event !== VQDogEvent.TO_INTERACT) this.dog.say(DogTalkEm.PutDown);
  }
}

class InteractState extends DogState {
  override id = VQDogState.Interact;
  private left = 0;
  private type = VQFurnitureType.None;

  onEnter(_context: FSMContext, _event?: VQDogEvent, aim?: unknown): void {
    const { dog } = this;
    this.type = (aim as DogAim | undefined)?.furniture ?? VQFurnitureType.None;
    const row = dog.dataMgr.getFurnitureCfgByType(this.type);
    this.left = row?.furniture_time ?? 0;
    dog.setDogInInteractPos(this.type);
    dog.actions.turnToFront();
    play(dog, row?.furniture_spine);
    dog.usesFurniture(this.type, true);
  }

  onUpdate(_context: FSMContext, seconds: number): void {
    this.left -= seconds;
    if (this.left <= 0) this.raise(VQDogEvent.END_INTERACT);
  }

  onExit(): void {
    this.dog.usesFurniture(this.type, false);
    if (this.type === VQFurnitureType.Bathtub) this.dog.say(DogTalkEm.Bathed);
  }
}

/** He keeps to his bed. */
class IllState extends DogState {
  override id = VQDogState.Ill;
  private left = 0;

  onEnter(): void {
    const bed = putToBed(this.dog);
    play(this.dog, bed?.sick_spine);
  }

  onUpdate(_context: FSMContext, seconds: number): void {
    this.left -= seconds;
    if (this.left > 0) return;
    this.left = ILL_TALK_SECONDS;
    this.dog.say(DogTalkEm.Ill);
  }
}

class DieState extends DogState {
  override id = VQDogState.Die;

  onEnter(): void {
    // A home may open on a dog who has fainted long ago.
    const bed = putToBed(this.dog);
    play(this.dog, bed?.die_spine, false);
  }
}

function putToBed(dog: DogActor): VQPartnerInteractFurnitureTbl | undefined {
  dog.setDogInInteractPos(VQFurnitureType.Bed);
  dog.seat(VQFurnitureType.Bed);
  dog.actions.turnToFront();
  return dog.dataMgr.getFurnitureCfgByType(VQFurnitureType.Bed);
}

function play(
  { actions }: DogActor,
  spine: VQPartnerInteractFurnitureTbl["furniture_spine"] | undefined,
  loops = true,
): void {
  const [skeleton, action] = spine ?? [];
  if (skeleton && action) actions.playAction(SKIN_ROOT + skeleton, action, loops);
  else void actions.playIdle();
}

export function directionOf({ x, y }: { x: number; y: number }): WorldObjectDirEm {
  const [left, right] = -y > STEEP * Math.abs(x) ? [LeftUp, RightUp] : [LeftDown, RightDown];
  return x < 0 ? left : right;
}

export const dogStates = (dog: DogActor): DogState[] =>
  [IdleState, MoveState, DraggingInState, InteractState, IllState, DieState].map(
    (State) => new State(dog),
  );
