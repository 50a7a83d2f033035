import {
  clock,
  DisplayNode,
  Picture,
  type Pointer,
  type PointLike,
  Rectangle,
  Skeleton,
  timer,
  tweenMs,
  type UIObject,
} from "../../../../engine";
import { eCmdType } from "../../../message/commands";
import {
  DogEventEm,
  DogFoodAction,
  DogHomeAction,
  DogTalkEm,
  PopupType,
  VQFurnitureType,
} from "../../../message/enums";
import type { InventoryAddGS2C } from "../../../message/game/Inventory";
import { type UI_Furniture, UI_VQDogHouse } from "../../../res/ui/VQDogHouseView";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { type ItemPair, VQFriendshipLedgerTbl, VQPartnerInteractActiveTbl } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { TileField } from "../fakeWorld/map/TileField";
import { FloatEffect } from "../floatText/FloatEffect";
import { FSM } from "../fsm/FSM";
import { DialogCtrl } from "../VQDialog/DialogCtrl";
import { type DogActor, dogStates } from "./fsm/states";
import { dogTransitions } from "./fsm/transitions";
import { HouseMap } from "./HouseMap";
import { isBoxDue, PLACES } from "./rules";
import { type DogKeeper } from "./VQDog";
import "./VQDog";
import { VQDogActionProxy } from "./VQDogActionProxy";
import type { VQDogDataBase } from "./VQDogDataBase";
import { VQDogDropEffect } from "./VQDogDropEffect";
import { VQDogMoveProxy } from "./VQDogMoveProxy";
import { type DogReply, gainsOf, inventoryOf, VQDogNet } from "./VQDogNet";
import { type Pos, VQDogBubble, VQDogCondition, VQDogEvent, VQDogState } from "./VQDogTypes";

const DOG_SCALE = 0.95;
const BOX_SPINE = "dynamic/skin/pet/jiayuan/dz_a_gouzikuaidi";
const BOX_SCALE = 0.9;
/** He is put onto a piece of furniture from so far. */
const DROP_REACH = 170;
/** The tiles in view change only after so long a way. */
const VIEW_STEP = 128;
/** He has settled down before he gives thanks for his furniture. */
const THANKS_MS = 1400;
/** A wet dog's soap bubbles. */
const FOAM_MS = 260;
/** `VQPartnerOrnament.ornament_type` */
const OrnamentType = { Collar: 1, Toy: 2 };
const TOY = "dynamic/skin/prop/ball";
const TOY_BESIDE = { x: -120, y: 70 };
const ANTIC = { petted: "idle2", found: "idle3" };
/** From his feet to the base line of what he has given while he speaks: over his head stand his words. */
const BENEATH = 100;

/** How high he is in what he gets into, and whether its front hides his feet. */
const SEATS: Partial<Record<VQFurnitureType, { height: number; isDeep?: boolean }>> = {
  [VQFurnitureType.Bed]: { height: 22 },
  [VQFurnitureType.Chair]: { height: 44 },
  [VQFurnitureType.Bathtub]: { height: 66, isDeep: true },
  [VQFurnitureType.Balcony]: { height: 50 },
};

type Place = UI_Furniture & { dragging_bubble?: UIObject };

/** The home with all that stands in it, and the dog who lives there. */
export class VQDogHouse extends UI_VQDogHouse.Base implements DogActor, DogKeeper {
  _state: VQDogCondition | undefined = undefined;
  _fsm: FSM<VQDogState, VQDogEvent> | undefined = undefined;
  _moveProxy: VQDogMoveProxy | undefined = undefined;
  _actionProxy: VQDogActionProxy | undefined = undefined;
  /** The dialog of the delivery box that is being opened. */
  gift_dialog = 0;
  gift_inv: InventoryAddGS2C | undefined = undefined;

  /** By type. */
  readonly _interactMap = new Map<VQFurnitureType, Place>();
  private _dataMgr: VQDogDataBase | undefined = undefined;
  private _furnitureArr: Place[] | undefined = undefined;
  private toy: Skeleton | undefined = undefined;
  private seated = VQFurnitureType.None;
  private readonly field = new TileField();
  private readonly seen = new Rectangle();
  /** Where he is being carried, on the stage. */
  finger: PointLike | undefined = undefined;

  get dataMgr(): VQDogDataBase {
    return existing(this._dataMgr);
  }

  get fsm(): FSM<VQDogState, VQDogEvent> {
    return existing(this._fsm);
  }

  get moves(): VQDogMoveProxy {
    return existing(this._moveProxy);
  }

  get actions(): VQDogActionProxy {
    return existing(this._actionProxy);
  }

  /** The nine places, each with the mark that shows over it while he is carried. */
  get furnitureArr(): readonly Place[] {
    return (this._furnitureArr ??= this.findFurniture());
  }

  init(dataMgr: VQDogDataBase): void {
    this._dataMgr = dataMgr;
    this.placeChildren();
    this.drawGround();
    for (const type of [1, 2, 3, 4, 5, 9]) this._interactMap.set(type, this.furnitureArr[type - 1]);
    for (const [type, place] of this._interactMap)
      place.m_icon.setClick(() => this.onFurniture(type));

    const dog = this.m_dog;
    dog.keeper = this;
    this._moveProxy = new VQDogMoveProxy(dog, HouseMap.ins.markers);
    this._actionProxy = new VQDogActionProxy(dog.m_box);
    dog.m_box.scale = DOG_SCALE;
    this._setDogPos();
    this._state = dataMgr.getDogState();
    this.refreshIdleOrRunPath();
    void this.actions.playIdle();
    this._fsm = new FSM({
      states: dogStates(this),
      transitions: dogTransitions(),
      initialState: this.firstState(),
      context: { isDestroyed: false, showInteractComp: false },
    });
    dog.init(dataMgr);

    E.ins.on(EventName.VQ_DOG_INTERACT_MSG, this, this.onReply);
    E.ins.on(EventName.VQ_DOG_INTERACT_INIT, this, this.onRecord);
    E.ins.on(EventName.DIALOG_VIEW_SHOW_COMPLETED, this, this.onDialogCompleted);
    timer.frameLoop(1, this, this.update);
    timer.loop(FOAM_MS, this, this.foam);
    // It stands there until its sender has spoken.
    this.m_box_reward.m_body.setClick(() => this.gift_inv || VQDogNet.openBox());
    this.startBoxTimer();
  }

  /** Draws what lies in this part of the home. */
  showWithin(x: number, y: number, width: number, height: number): void {
    const { seen } = this;
    const isNear = Math.abs(seen.x - x) < VIEW_STEP && Math.abs(seen.y - y) < VIEW_STEP;
    if (isNear && seen.width === width && seen.height === height) return;
    seen.setTo(x, y, width, height);
    const { origin, tiles } = HouseMap.ins;
    const view = new Rectangle(
      x - origin.x - VIEW_STEP,
      y - origin.y - VIEW_STEP,
      width + 2 * VIEW_STEP,
      height + 2 * VIEW_STEP,
    );
    this.field.showWithin(view, [tiles]);
  }

  /** By the look that his condition and his mood give him. */
  refreshIdleOrRunPath(updateAction = false): void {
    const { path, idle, run } = this.dataMgr.getIdleOrRunPath();
    const { actions } = this;
    actions.idleOrRunPath = path;
    actions.idleActionName = idle;
    actions.runActionName = run;
    if (!updateAction) return;
    const state = this._fsm?.getCurrentState();
    if (state === VQDogState.Idle) void actions.playIdle();
    else if (state === VQDogState.Move) actions.playRun();
  }

  /** The collar that he wears, and the toy that lies about. */
  showOrnaments(): void {
    const { fCfgIdDic = {} } = this.dataMgr.vq_partner;
    const collar = fCfgIdDic[OrnamentType.Collar];
    this.actions.collar = collar ? `dynamic/dogHouse/collar${collar}.png` : undefined;
    this.toy ??= this.m_ground.addChild(new Skeleton(TOY));
    this.toy.visible = fCfgIdDic[OrnamentType.Toy] !== undefined;
    const { x, y } = HouseMap.ins.places.get("m_dog") ?? { x: 0, y: 0 };
    this.toy.setXY(x + TOY_BESIDE.x, y + TOY_BESIDE.y);
  }

  // What his states do with him.

  say(talk: DogTalkEm): void {
    this.m_dog.say(talk);
  }

  setDogInInteractPos(type: VQFurnitureType): Pos | undefined {
    const pos = this.moves.getInteractPos(type);
    if (!pos) return undefined;
    const { x, y } = pos.playInteractPos ?? pos;
    this.moves._curPos = pos;
    if (pos.playInteractPos) this.m_dog.setXY(x, y);
    return pos;
  }

  usesFurniture(type: VQFurnitureType, isUsing: boolean): void {
    this.seat(isUsing ? type : VQFurnitureType.None);
    this.letAsk(isUsing);
    if (!isUsing || !this.dataMgr.isSelf) return;
    timer.once(THANKS_MS, this, () => {
      const event = this.dataMgr.eventOf([DogEventEm.Furniture], type);
      if (event !== undefined) VQDogNet.homeInteract(DogHomeAction.Play, event);
    });
  }

  /** While he uses a piece of his furniture he asks for nothing more, but still hands over his heart. */
  private letAsk(isUsing: boolean): void {
    const hasHeart = (this.dataMgr.vq_partner.t_iNum ?? 0) > 0;
    E.ins.event(EventName.VQ_DOG_BUBBLE_UPDATE, !isUsing || hasHeart);
  }

  lift(isLifted: boolean): void {
    this.m_dog.lift(isLifted);
    // Down again he asks no more for it. Whoever falls ill in the hand is in his bed already.
    if (!isLifted) {
      this.finger = undefined;
      this.m_dog.endTalk();
    }
    for (const [type, { dragging_bubble }] of this._interactMap)
      if (dragging_bubble)
        dragging_bubble.visible = isLifted && this.dataMgr.checkFurnitureCanUse(type);
  }

  // How he is touched.

  tapped(): void {
    const { dataMgr, m_dog: dog } = this;
    if (dataMgr.isDie || this.fsm.getCurrentState() === VQDogState.DraggingIn) return;
    dog.m_moodBar.value = dataMgr.vq_partner.moodNum;
    dog.m_c1.selectedIndex = 1;
    dog.endTalk();
    dog._refreshBubble();
    this.fsm.triggerEvent(VQDogEvent.TO_IDLE);
    this.fsm.updateContext({ showInteractComp: true });
  }

  lifted(): boolean {
    if (!this.dataMgr.isSelf) return false;
    // In the hand he is not to be fed or stroked.
    this.m_dog.m_c1.selectedIndex = 0;
    this.fsm.triggerEvent(VQDogEvent.DRAGGING_DOG);
    return this.fsm.getCurrentState() === VQDogState.DraggingIn;
  }

  carried({ stageX, stageY }: Pointer): void {
    if (this.fsm.getCurrentState() !== VQDogState.DraggingIn) return;
    this.finger = { x: stageX, y: stageY };
    this.followFinger();
  }

  dropped(): void {
    if (this.fsm.getCurrentState() !== VQDogState.DraggingIn) return;
    const { m_dog: dog, moves } = this;
    const [nearest] = [...this._interactMap]
      .filter(([type]) => this.dataMgr.checkFurnitureCanUse(type))
      .map(([type, place]) => ({ type, far: Math.hypot(place.x - dog.x, place.y - dog.y) }))
      .filter(({ far }) => far < DROP_REACH)
      .sort((a, b) => a.far - b.far);
    if (nearest) return this.fsm.triggerEvent(VQDogEvent.TO_INTERACT, { furniture: nearest.type });
    const pos = moves.standAtNearest();
    if (HouseMap.ins.isFloor(dog.x, dog.y))
      return this.fsm.triggerEvent(VQDogEvent.BACK_TO_MOVE, { pos });
    // Beside the house there is nothing to stand on: he lands on its edge.
    tweenMs.to(dog, { x: pos.x, y: pos.y }, 220);
    this.fsm.triggerEvent(VQDogEvent.BACK_TO_IDLE);
  }

  asked(bubble: VQDogBubble): void {
    const { dataMgr } = this;
    if (bubble === VQDogBubble.Friendship) return VQDogNet.satietyFood(DogFoodAction.Intimacy);
    if (bubble === VQDogBubble.Food) return void this.event(FEED_ASKED);
    if (bubble === VQDogBubble.Mood) {
      const event = dataMgr.eventOf([DogEventEm.Find, DogEventEm.Present, DogEventEm.Stroke]);
      if (event !== undefined) VQDogNet.homeInteract(DogHomeAction.Play, event);
      return;
    }
    const event = dataMgr.eventOf([DogEventEm.Furniture]) ?? 0;
    const type = VQPartnerInteractActiveTbl.getCfg(Math.floor(event / PLACES))?.para1;
    if (type === VQFurnitureType.Bathtub) this._onBubble();
    else if (type) this.send(VQDogEvent.TO_MOVE, type);
  }

  /** Sends him to bathe. */
  _onBubble(): void {
    this.send(VQDogEvent.TO_SHOWER, VQFurnitureType.Bathtub);
  }

  // The delivery box.

  checkBoxReward(): void {
    if (!this.dataMgr.isSelf) {
      this.m_c3.selectedIndex = 0;
      return timer.clear(this, this.checkBoxReward);
    }
    const isDue = isBoxDue(this.dataMgr.vq_partner, ServerTime.serverTime);
    this.m_c3.selectedIndex = Number(isDue);
    if (!isDue) return;
    timer.clear(this, this.checkBoxReward);
    this._showSpine(BOX_SPINE, this.m_box_reward.m_spine, BOX_SCALE);
  }

  /** The reward is booked already: it is shown after the sender's words, or at once without any. */
  onBoxRewardRes(cfgId: number, _mrTime: number, isFirst: boolean, inv: InventoryAddGS2C): void {
    const row = VQFriendshipLedgerTbl.getCfg(cfgId);
    const first = isFirst ? (row?.first_gift_dialog ?? 0) : 0;
    this.gift_inv = inv;
    this.gift_dialog = first > 0 ? first : (row?.gift_dialog ?? 0);
    if (this.gift_dialog === 0) return this.settleBox();
    DialogCtrl.ins.owe(this.gift_dialog);
    E.ins.event(EventName.START_POPUP, [PopupType.VQDialog, this.gift_dialog]);
  }

  onDialogCompleted(id: number): void {
    if (this.gift_dialog !== 0 && id === this.gift_dialog) this.settleBox();
  }

  /** What he was stroked or thanked for falls out beside him. */
  _showPetReward(rewards: readonly ItemPair[] | undefined, speaks = false): void {
    const { x, y } = this.m_dog;
    const pos = this.localToGlobal(x, y + BENEATH);
    rewards?.forEach(([key, count], index) => {
      VQDogDropEffect.createDropItem(this, x, y, key);
      if (speaks) FloatEffect.upItems3(key, count, index, undefined, { pos });
      else FloatEffect.upItems2(key, count, index);
    });
  }

  _showSpine(path: string, component: DisplayNode, scale: number): void {
    const [shown] = component.children;
    // One that moves already goes on as it is.
    if (shown instanceof Skeleton && shown.templet?.url === path) return;
    component.removeChildren(true);
    component.addChild(new Skeleton(path)).setScale(scale).play(0, true);
  }

  override dispose(): void {
    if (this.destroyed) return;
    // Whoever leaves before the sender has spoken to the end sees the gift all the same.
    if (this.gift_inv) E.ins.event(EventName.START_POPUP, [PopupType.Settlement, this.gift_inv]);
    this._moveProxy?.clear();
    this._actionProxy?.clear();
    this._fsm?.updateContext({ isDestroyed: true });
    this._fsm?.clear();
    this._fsm = this._moveProxy = this._actionProxy = undefined;
    timer.clearAll(this);
    E.ins.offAllCaller(this);
    super.dispose();
  }

  private findFurniture(): Place[] {
    const places: Place[] = [];
    for (const child of this.children) {
      const index = Number(/^furniture(\d+)$/.exec(child.name)?.[1] ?? -1);
      if (index < 0) continue;
      const place = child as Place;
      const bubble = place.customData && JSON.parse(place.customData).bubble;
      if (bubble) place.dragging_bubble = this.getChild(bubble) ?? undefined;
      places[index] = place;
    }
    return places;
  }

  /** What stands lower in the room is drawn in front. */
  private placeChildren(): void {
    for (const [name, { x, y, data }] of HouseMap.ins.places) {
      const child = this.getChild(name);
      if (!child) continue;
      child.set({ x, y }); // A hidden one would forget a mere move.
      child.customData = data;
      if (data && JSON.parse(data).isOrder) child.sortingOrder = Math.round(y);
      else if (name.startsWith("m_bubble")) child.sortingOrder = this.height;
    }
    this.m_drops.sortingOrder = this.height + 1;
  }

  private drawGround(): void {
    const { origin, lights } = HouseMap.ins;
    this.m_ground.addChild(this.field.setXY(origin.x, origin.y));
    for (const { x, y, url, alpha, scale } of lights) {
      const light = this.m_ground.addChild(new Picture(url));
      light.anchorX = light.anchorY = 0.5;
      light.setXY(x, y).setScale(scale);
      light.alpha = alpha;
    }
  }

  private _setDogPos(): void {
    const { markers, places } = HouseMap.ins;
    const place = places.get("m_dog") ?? markers[0];
    this.m_dog.setXY(place.x, place.y);
    this.moves.standAtNearest();
  }

  private firstState(): VQDogState {
    if (this._state === VQDogCondition.Die) return VQDogState.Die;
    return this._state === VQDogCondition.Ill ? VQDogState.Ill : VQDogState.Idle;
  }

  private update(): void {
    this.followFinger();
    this.followCondition();
    this._fsm?.update(clock.delta / 1000);
    const dog = this.m_dog;
    const isCarried = this.finger !== undefined;
    dog.sortingOrder = isCarried ? this.height : Math.round(dog.y) + this.inFurniture();
  }

  /** He is drawn before what he sits on, and behind the front of what he sits in. */
  private inFurniture(): number {
    if (this.seated === VQFurnitureType.None) return 0;
    return SEATS[this.seated]?.isDeep ? -10 : 40;
  }

  seat(type: VQFurnitureType): void {
    const { m_dog: dog } = this;
    this.seated = type;
    dog.m_box.offsetY = -(SEATS[type]?.height ?? 0);
    dog.m_shadow.visible = SEATS[type] === undefined;
  }

  private followFinger(): void {
    if (!this.finger) return;
    const { x, y } = this.globalToLocal(this.finger.x, this.finger.y);
    this.m_dog.setXY(x, y + 110);
  }

  private followCondition(): void {
    const state = this.dataMgr.getDogState();
    if (state === this._state) return;
    this._state = state;
    this.refreshIdleOrRunPath(true);
    const { fsm } = this;
    const isDown = [VQDogState.Ill, VQDogState.Die].includes(fsm.getCurrentState()!);
    if (state === VQDogCondition.Die || state === VQDogCondition.Ill) {
      fsm.triggerEvent(VQDogEvent.SICKEN);
      if (state === VQDogCondition.Die) fsm.triggerEvent(VQDogEvent.DEAD);
    } else if (isDown) fsm.triggerEvent(VQDogEvent.RECOVER);
    this.m_dog._refreshBubble();
  }

  private onFurniture(type: VQFurnitureType): void {
    if (!this.dataMgr.isSelf || this.m_c1.selectedIndex === 1) return;
    if (type === VQFurnitureType.Bathtub) this._onBubble();
    else this.send(VQDogEvent.TO_MOVE, type);
  }

  /** Sends him to a piece of his furniture, if he can and will go. */
  private send(event: VQDogEvent, furniture: VQFurnitureType): void {
    const state = this.fsm.getCurrentState();
    if (this.dataMgr.isDie) return;
    if (this.dataMgr.isIll) return FloatEffect.upItems("狗子生病了不想互动");
    if (state !== VQDogState.Idle && state !== VQDogState.Move)
      return FloatEffect.upItems("等等，别急");
    if (this.dataMgr.checkFurnitureCanUse(furniture)) this.fsm.triggerEvent(event, { furniture });
  }

  private onReply(command: eCmdType, { value1, value2 }: DogReply): void {
    if (!this.dataMgr.isSelf) return;
    const gains = () => gainsOf(value1[2]);
    if (command === eCmdType.piPet) {
      this.thank(ANTIC.petted, gains());
      this.say(DogTalkEm.Stroked);
    } else if (command === eCmdType.piHomeActive && value2[1] === DogHomeAction.Play) {
      this.thank(ANTIC.found, gains());
    } else if (command === eCmdType.piBox) {
      const [, mrTime = 0, row = 0, isFirst] = value2;
      if (value1[1]) this.onBoxRewardRes(row, mrTime, isFirst === 1, inventoryOf(value1[1]));
    } else if (command === eCmdType.piSatietyFood) {
      if (value2[1] === DogFoodAction.Feed) this.thank(ANTIC.petted, []);
      else this.letAsk(this.fsm.getCurrentState() === VQDogState.Interact);
    }
  }

  /** What has been taken without an answer is no longer offered. */
  private onRecord(): void {
    if (!this.gift_inv) this.startBoxTimer();
    this.m_dog._refreshBubble();
  }

  thank(antic: string, gains: ItemPair[]): void {
    const { fsm, actions } = this;
    if (fsm.getCurrentState() === VQDogState.Idle) actions.playAction(actions.idleOrRunPath, antic);
    this._showPetReward(gains, antic === ANTIC.petted);
  }

  private settleBox(): void {
    const { gift_inv } = this;
    this.gift_dialog = 0;
    this.gift_inv = undefined;
    this.m_c3.selectedIndex = 0;
    if (gift_inv) E.ins.event(EventName.START_POPUP, [PopupType.Settlement, gift_inv]);
    this.startBoxTimer();
  }

  private startBoxTimer(): void {
    timer.loop(1000, this, this.checkBoxReward);
    this.checkBoxReward();
  }

  /** Soap bubbles rise for as long as he sits in the tub. */
  private foam(): void {
    if (this._fsm?.getCurrentState() !== VQDogState.Interact) return;
    const tub = this.moves.getInteractPos(VQFurnitureType.Bathtub);
    if (!tub || this.moves._curPos !== tub) return;
    const { x, y } = this.m_dog;
    const bubble = this.m_drops.addChild(new Picture("dynamic/dogHouse/foam.png"));
    bubble.anchorX = bubble.anchorY = 0.5;
    const size = 18 + ((x + clock.elapsed) % 26);
    bubble.setSize(size, size).setXY(x - 70 + ((clock.elapsed * 0.37) % 140), y - 40);
    tweenMs.to(bubble, { y: y - 230, alpha: 0 }, 1500, { onComplete: () => bubble.dispose() });
  }
}
UI_VQDogHouse.bind(VQDogHouse);

/** Raised by the home on itself: he wants to eat. */
export const FEED_ASKED = "feedAsked";

function existing<T>(part: T | undefined): T {
  if (part === undefined) throw new Error("the dog's home is not set up, or has ended");
  return part;
}
