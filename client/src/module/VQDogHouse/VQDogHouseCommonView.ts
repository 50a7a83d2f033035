import {
  clamp,
  clock,
  Ease,
  type Pointer,
  type PointLike,
  NodeEvent,
  stage,
  timer,
  tweenMs,
  type UIComponent,
  type UIObject,
} from "../../../../engine";
import {
  FloatNumber,
  HOUSE,
  type UI_VQDogHouseView,
  type UI_VQDogHouseVisitView,
} from "../../../res/ui/VQDogHouseView";
import { VQFurnitureType } from "../../../message/enums";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase, FGUIManager, UINameConst } from "../../manager/FGUI";
import { ResManager } from "../../manager/ResManager";
import { SoundSceneName, SoundUtils } from "../../manager/SoundUtils";
import { Grove } from "./Grove";
import "./VQDogBars";
import type { VQDogDataBase } from "./VQDogDataBase";
import { FEED_ASKED } from "./VQDogHouse";
import { type DogChange, DogFigure, VQDogCondition } from "./VQDogTypes";

/** He is what one comes for. */
const ZOOM = 1.3;
/** Where he stands on the screen when it opens, of its height. */
const EYE = 0.515;
const BACK_MS = 320;
/** A batch of numbers follows the one before it. */
const BATCH_MS = 500;
/** Near the screen's edge a dog who is carried takes the view with him. */
const EDGE = { width: 110, speed: 620 };
/** The name of a button hangs so far below it. */
const CAPTION = 56;
/** His bowl reaches so high. */
const FOOT = 350;
/** There his buttons are free even in his bed, as high as the bars. */
const BESIDE_BARS = 130;

type CommonUI = UIComponent &
  Pick<
    UI_VQDogHouseView & UI_VQDogHouseVisitView,
    "m_house" | "m_bubble" | "m_showPos" | "m_deep" | "m_satiety" | "m_mood" | "m_mode"
  >;

/** The home on the screen, the own one or another's: it is dragged, and shows where the dog is. */
export abstract class VQDogHouseCommonView<UI extends CommonUI> extends FUIBase<UI> {
  override blockOther = true;

  _dataMgr: VQDogDataBase | undefined = undefined;
  /** The finger that drags the home, or -1. */
  _touchId = -1;
  _canDrag = true;
  protected _showPos: PointLike = { x: 0, y: 0 };
  /** So much of the screen's foot lies under a paper: there the home may end above it. */
  protected covered = 0;
  private sickbed: PointLike | undefined = undefined;
  private grove: Grove | undefined = undefined;
  private _dogHalfW = 0;
  private _dogHalfH = 0;
  private _bubbleHalfW = 0;
  private _bubbleHalfH = 0;
  private _moodNumChange: DogChange | undefined = undefined;
  private _iNumChange: DogChange | undefined = undefined;
  private _floatNumQueue: DogChange[][] = [];

  /** Runs when the own or the visited dog's record is known. */
  protected openHome(dataMgr: VQDogDataBase): void {
    const { ui } = this;
    const { m_house: house, m_bubble: bubble, m_showPos: marker } = ui;
    this._dataMgr = dataMgr;
    this._setUI();
    const { m_body: body } = house.m_dog;
    [this._dogHalfW, this._dogHalfH] = [(body.width * ZOOM) / 2, (body.height * ZOOM) / 2];
    [this._bubbleHalfW, this._bubbleHalfH] = [bubble.width / 2, bubble.height / 2];
    ResManager.getFguiRes(bubble.m_img_icon, "VQDogHouseView", "dogBubble");

    house.init(dataMgr);
    house.m_dog.m_c1.onChanged(this, this.onInteractShown);
    house.m_dog.m_feed.onClick(this, this.onFeed);
    house.m_dog.m_pet.onClick(this, this.onPet);
    house.on(FEED_ASKED, this, this.onFeed);
    house.on(NodeEvent.DOWN, this, this.onHousePress);
    bubble.setClick(() => this.showDog());
    E.ins.on(EventName.VQ_DOG_I_NUM_MOOD_NUM_CHANGE, this, this.onFigureChange);
    E.ins.on(EventName.VQ_SET_DOG_HOUSE_DRAGGABLE, this, (can: boolean) => (this._canDrag = can));
    E.ins.on(EventName.UI_DESTROYED, this, (uiName) => {
      if (uiName === UINameConst.VQDogFeedView.uiName) this.showFeeding(false);
    });

    this._showPos = { x: marker.x, y: marker.y };
    marker.visible = false;
    this.grove = ui.m_deep.addChild(new Grove());
    house.setScale(ZOOM);
    this.sickbed = this.findSickbed();
    const { x, y } = this.sickbed ?? house.m_dog;
    this.placeHouse(ui.width / 2 - x * ZOOM, ui.height * EYE - y * ZOOM);
    timer.frameLoop(1, this, this.onFrame);
    this.onFrame();
    // A visit may lie over the own home.
    SoundUtils.ins.changeScene(SoundSceneName.DogHouse, this);
  }

  override onDisable(): void {
    SoundUtils.ins.recoverChapterMusic(SoundSceneName.DogHouse, this);
    this.grove?.dispose();
    this.grove = undefined;
    this._dataMgr = undefined;
    this._floatNumQueue = [];
  }

  protected _setUI(): void {}

  protected abstract onFeed(): void;
  protected abstract onPet(): void;

  /** Never beyond its edges. */
  protected placeHouse(x: number, y: number): void {
    const { ui } = this;
    ui.m_house.setXY(
      clamp(x, Math.min(ui.width - HOUSE.width * ZOOM, 0), 0),
      clamp(y, Math.min(ui.height - this.covered - HOUSE.height * ZOOM, 0), 0),
    );
  }

  /** The point of the home that is in the middle of the screen. */
  protected middle(): PointLike {
    const { m_house: house, width, height } = this.ui;
    return { x: (width / 2 - house.x) / ZOOM, y: (height / 2 - house.y) / ZOOM };
  }

  /** The home glides until this point of it is in the middle of the screen. */
  protected glideTo({ x, y }: PointLike): void {
    const { ui } = this;
    const { m_house: house } = ui;
    const from = { x: house.x, y: house.y };
    const to = { x: ui.width / 2 - x * ZOOM, y: ui.height / 2 - y * ZOOM };
    tweenMs.value(
      0,
      1,
      BACK_MS,
      (share) => {
        this.placeHouse(from.x + (to.x - from.x) * share, from.y + (to.y - from.y) * share);
      },
      { owner: this, ease: Ease.quadOut },
    );
  }

  /** Opens the feeding screen over the home, whose bars and dog would shine through its own. */
  protected openFeeding(): void {
    this.closeInteract();
    if (!this._dataMgr || this._dataMgr.isDie) return;
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQDogFeedView, {
      args: [this._dataMgr],
      completeCallback: () => this.isOpening && this.showFeeding(true),
    });
  }

  private showFeeding(isOpen: boolean): void {
    this.ui.m_mode.selectedIndex = isOpen ? 1 : 0;
    this.ui.m_house.m_dog.visible = !isOpen;
  }

  protected closeInteract(): void {
    this.ui.m_house.m_dog.m_c1.selectedIndex = 0;
  }

  /** Where a number of this figure flies to, on the screen. */
  protected targetOf(type: DogFigure): PointLike | undefined {
    if (type !== DogFigure.Mood) return undefined;
    const { m_icon } = this.ui.m_mood;
    return m_icon.localToGlobal(m_icon.width / 2, m_icon.height / 2);
  }

  protected onFigureChange(change: DogChange): void {
    if (!this._dataMgr?.isSelf) return;
    if (change.type === DogFigure.Mood) this._moodNumChange = change;
    else if (change.type === DogFigure.Intimacy && change.newVal > change.old)
      this._iNumChange = change;
    else return;
    timer.callLater(this, this.gatherChanges);
  }

  /** One batch a frame: the latest change of each figure. */
  private gatherChanges(): void {
    const batch = [this._moodNumChange, this._iNumChange].filter((change) => change !== undefined);
    this._moodNumChange = this._iNumChange = undefined;
    // The feeding screen above shows them itself.
    if (batch.length === 0 || this.ui.m_mode.selectedIndex === 1) return;
    this._floatNumQueue.push(batch);
    if (this._floatNumQueue.length === 1) this.showBatch();
  }

  private showBatch(): void {
    const [batch] = this._floatNumQueue;
    if (!batch) return;
    batch.forEach((change, at) => this.flyNumber(change, at));
    timer.once(BATCH_MS, this, () => {
      this._floatNumQueue.shift();
      this.showBatch();
    });
  }

  /** From over the dog to the figure that it changes. */
  private flyNumber({ type, old, newVal }: DogChange, at: number): void {
    const target = this.targetOf(type);
    if (!target) return;
    const { ui } = this;
    const { m_dog: dog } = ui.m_house;
    const number = FloatNumber.create();
    const gain = newVal - old;
    const from = ui.globalToLocal(...pair(dog.localToGlobal(0, -180)));
    const to = ui.globalToLocal(target.x, target.y);
    number.m_title.text = gain < 0 ? `${gain}` : `+${gain}`;
    number.m_icon.icon = `dynamic/sign/${type === DogFigure.Mood ? "smile" : "affinity"}.png`;
    ui.addChild(number).setXY(from.x + at * 90 - 45, from.y);
    tweenMs.to(number, { x: to.x, y: to.y, scale: 0.7 }, 620, {
      delay: 260,
      ease: Ease.cubicIn,
      onComplete: () => number.dispose(),
    });
  }

  private onFrame(): void {
    const { ui, grove } = this;
    const { m_house: house } = ui;
    this.followCarried();
    this.attend();
    const [left, top, width, height] = [-house.x, -house.y, ui.width, ui.height];
    house.showWithin(left / ZOOM, top / ZOOM, width / ZOOM, height / ZOOM);
    grove?.show(house.x, house.y);
    house.m_dog.turnTalk(
      this.signs,
      this.things.filter(({ isShowing }) => isShowing),
    );
    this.keepBubble();
  }

  /** The bars and buttons over the upper part of the home. */
  private get signs(): UIObject[] {
    const { children, m_house, m_bubble, height } = this.ui;
    return children
      .slice(children.indexOf(m_house) + 1)
      .filter((one): one is UIObject => one !== m_bubble && one.visible && one.y < height / 2);
  }

  /** What is tapped in the home itself. */
  private get things(): UIObject[] {
    const { m_turntable, m_compendiumBtn, m_furniture1, m_box_reward } = this.ui.m_house;
    return [m_turntable, m_compendiumBtn, m_furniture1.m_diaryBtn, m_box_reward.m_body];
  }

  /** Whoever falls ill is looked at. */
  private attend(): void {
    const bed = this.findSickbed();
    if (bed && !this.sickbed) this.glideTo(bed);
    this.sickbed = bed;
  }

  private findSickbed(): PointLike | undefined {
    const state = this._dataMgr?.getDogState();
    const isDown = state === VQDogCondition.Ill || state === VQDogCondition.Die;
    return isDown ? this.ui.m_house._interactMap.get(VQFurnitureType.Bed) : undefined;
  }

  /** The bubble lies at the edge behind which he is. */
  private keepBubble(): void {
    const { ui, _bubbleHalfW: halfW, _bubbleHalfH: halfH, _showPos } = this;
    const { m_bubble: bubble, m_house: house } = ui;
    const x = house.x + house.m_dog.x * ZOOM;
    const y = house.y + house.m_dog.y * ZOOM - this._dogHalfH;
    const isSeen =
      x > -this._dogHalfW &&
      x < ui.width + this._dogHalfW &&
      y > -this._dogHalfH &&
      y < ui.height - FOOT / 2;
    bubble.visible = !isSeen && ui.m_mode.selectedIndex === 0;
    if (isSeen) return;
    const left = clamp(x - halfW, _showPos.x, ui.width - 2 * halfW - _showPos.x);
    const edge = clamp(y - halfH, _showPos.y, ui.height - FOOT - 2 * halfH);
    const top = this.besideThings(left, edge);
    bubble.setXY(left, top);
    bubble.m_arrow.set({ visible: true, pivot: 0.5 });
    const angle = Math.atan2(y - top - halfH, x - left - halfW);
    bubble.m_arrow.set({
      rotation: (angle * 180) / Math.PI,
      offsetX: (Math.cos(angle) - 1) * (halfW + 10),
      offsetY: Math.sin(angle) * (halfH + 10),
    });
  }

  /** The bubble covers nothing that is tapped: it moves towards the middle of the screen. */
  private besideThings(left: number, edge: number): number {
    const { ui, _bubbleHalfW: halfW, _bubbleHalfH: halfH } = this;
    const isLow = edge + halfH > ui.height / 2;
    let top = edge;
    for (const thing of [...this.signs, ...this.things]) {
      const { x, y, width, height } = thing.boundsIn(ui);
      const bottom = y + height + CAPTION;
      const isBeside = x > left + 2 * halfW || x + width < left;
      if (isBeside || y > top + 2 * halfH || bottom < top) continue;
      top = isLow ? y - 2 * halfH : bottom;
    }
    return top;
  }

  /** Neither beyond the edge nor under the bars. */
  private isInReach(part: UIObject): boolean {
    const { x, y, width } = part.localToGlobalRect();
    const { x: left, y: top } = this.ui.globalToLocal(x, y);
    return left >= 0 && left + width <= this.ui.width && top >= this._showPos.y;
  }

  /** `aside`: so far right of the middle. */
  private showDog(aside = 0): void {
    const { m_dog: dog } = this.ui.m_house;
    this.glideTo({ x: dog.x - aside / ZOOM, y: dog.y });
  }

  private followCarried(): void {
    const { finger } = this.ui.m_house;
    if (!finger) return;
    const { m_house: house } = this.ui;
    const at = this.ui.globalToLocal(finger.x, finger.y);
    const step = (EDGE.speed * clock.delta) / 1000;
    const push = (place: number, end: number) =>
      place < EDGE.width ? step : place > end - EDGE.width ? -step : 0;
    const [dx, dy] = [push(at.x, this.ui.width), push(at.y, this.ui.height)];
    if (dx !== 0 || dy !== 0) this.placeHouse(house.x + dx, house.y + dy);
  }

  private onHousePress(pointer: Pointer): void {
    if (this._touchId !== -1 || !this._canDrag) return;
    const { m_house: house } = this.ui;
    this._touchId = pointer.id;
    const start = { x: house.x, y: house.y };
    pointer.follow(
      this,
      (moved) => {
        if (this._touchId !== pointer.id) return;
        if (moved.isDrag) pointer.cancelClick();
        this.placeHouse(start.x + moved.movedX, start.y + moved.movedY);
      },
      () => {
        if (this._touchId === pointer.id) this._touchId = -1;
      },
    );
  }

  /** The next press anywhere but on the buttons puts them away. */
  private onInteractShown(): void {
    const { m_house: house } = this.ui;
    const { m_dog: dog } = house;
    const isShown = dog.m_c1.selectedIndex === 1;
    if (isShown) {
      timer.callLater(this, () => stage.once(NodeEvent.DOWN, this, this.onNextPress));
      if (!this.isInReach(dog.m_interactComp)) this.showDog(BESIDE_BARS);
      return;
    }
    stage.off(NodeEvent.DOWN, this, this.onNextPress);
    house._fsm?.updateContext({ showInteractComp: false });
    dog._refreshBubble();
  }

  private onNextPress(pointer: Pointer): void {
    const { m_dog: dog } = this.ui.m_house;
    if (dog.m_interactComp.contains(pointer.target))
      stage.once(NodeEvent.DOWN, this, this.onNextPress);
    else this.closeInteract();
  }
}

const pair = ({ x, y }: PointLike): [number, number] => [x, y];

declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_SET_DOG_HOUSE_DRAGGABLE]: [can: boolean];
  }
}
